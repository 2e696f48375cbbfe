/*
 * Switches toggles and keeps at most one of a group on. setOn(), setOnSilently() and taps all pass
 * through change(), which stores the value, updates the shown objects, switches the others off and
 * only then raises this toggle's event.
 */
#include "engine/canvas/Toggle.h"

#include "engine/audio/Audio.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::ToggleGroup, engine::Component, engine::ToggleGroupFields>;
template struct reflect::Class<engine::Toggle, engine::Control, engine::ToggleFields>;

namespace engine {

Toggle* ToggleGroup::activeToggle() const {
  const auto found =
      std::ranges::find_if(members_, [](const Ref<Toggle>& each) { return each && each->isOn(); });
  return found == members_.end() ? nullptr : found->get();
}

void Toggle::onCreated() {
  Control::onCreated();
  // The field may already name a group whose members_ lack this toggle. Setting the same group
  // again enters it, and the removal in setGroup() prevents a double entry.
  setGroup(group_);
  showValue();
}

void Toggle::setGroup(Ref<ToggleGroup> group) {
  if (group_) std::erase(group_->members_, this);
  group_ = std::move(group);
  if (group_) group_->members_.emplace_back(this);
  if (on_) switchOthersOff(Notice::Raised);
}

void Toggle::setOn(bool on) { change(on, Notice::Raised); }
void Toggle::setOnSilently(bool on) { change(on, Notice::Silent); }

void Toggle::change(bool on, Notice notice) {
  // An unchanged value ends the call, which also stops toggles from switching each other
  // endlessly.
  if (std::exchange(on_, on) == on) return;
  showValue();
  if (on) switchOthersOff(notice);
  if (notice == Notice::Raised) onValueChanged(on);
}

void Toggle::switchOthersOff(Notice notice) {
  if (!group_) return;
  for (const Ref<Toggle>& other : std::vector(group_->members_))  // Listeners may change the group.
    if (other && other != this) other->change(false, notice);
}

void Toggle::onClick(const PointerEvent&) {
  // This restricts taps only; setOn(false) can still leave the group with none on.
  const bool mustStayOn = on_ && group_ && !group_->allowsNone;
  if (!interactable() || mustStayOn) return;
  Audio::postEvent(sound_, &object());
  setOn(!on_);
}

void Toggle::showValue() const {
  if (whileOn_) whileOn_->setActive(on_);
  if (whileOff_) whileOff_->setActive(!on_);
}

}  // namespace engine
