#include "engine/canvas/Dropdown.h"

#include "engine/audio/Audio.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<engine::Dropdown, engine::Control, engine::DropdownFields>;

namespace engine {

void Dropdown::validate() {
  if (!caption_ || !list_ || !option_ || !option_->object().findBelow<Label>(Search::All))
    throw NotFoundError("a drop-down needs a caption, a list, and an option with a label");
}

void Dropdown::onCreated() {
  Control::onCreated();
  if (outside_) outside_->onClicked.add(this, &Dropdown::close);
  setValueSilently(value_);
}

void Dropdown::setOptions(List<Text> options) {
  close();
  options_ = std::move(options);
  setValueSilently(value_);
}

void Dropdown::setValue(int value) {
  const int before = value_;
  setValueSilently(value);
  if (value_ != before) onValueChanged(value_);
}

void Dropdown::setValueSilently(int value) {
  value_ = std::max(std::min(value, static_cast<int>(options_.size()) - 1), 0);
  caption_->setText(options_.empty() ? Text() : options_[value_]);
}

void Dropdown::onClick(const PointerEvent&) {
  if (!interactable()) return;
  Audio::postEvent(sound_, &object());
  isOpen() ? close() : open();
}

void Dropdown::open() {
  for (int index = 0; const Text& option : options_) {
    Button& button = instantiate(*option_, option_->object().parent());
    copies_.emplace_back(&button.object());
    button.object().setActive(true);
    button.object().findBelow<Label>(Search::All)->setText(option);
    button.onClicked.add(this, [this, index] {
      close();
      setValue(index);
    });
    ++index;
  }
  list_->setActive(true);
}

void Dropdown::close() {
  for (const Ref<SceneObject>& copy : std::exchange(copies_, {})) {
    if (!copy) continue;
    copy->setActive(false);  // It would take up room until the end of the frame.
    copy->destroy();
  }
  if (list_) list_->setActive(false);
}

}  // namespace engine
