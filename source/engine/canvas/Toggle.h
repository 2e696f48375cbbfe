#pragma once
#include "engine/canvas/Control.h"

namespace engine {

class Toggle;

struct ToggleGroupFields {
  bool allowsNone = false;  // When false, a tap can't switch off the toggle that is on.
};

// Makes sure that at most one of the toggles that name it is on.
class ToggleGroup : public Component, public ToggleGroupFields {
 public:
  Toggle* activeToggle() const;  // Returns the toggle that is on, or null.

 private:
  friend class Toggle;
  std::vector<Ref<Toggle>> members_;
};

struct ToggleFields {
  bool on_ = false;
  Ref<ToggleGroup> group_;
  // Both may be null. The first is active while the toggle is on, the second while it is off.
  Ref<SceneObject> whileOn_, whileOff_;
  Text sound_;  // The sound event that a tap posts.
};

// A switch, a check box or a tab, which a tap turns on or off.
class Toggle : public Control, ToggleFields {
 public:
  bool isOn() const { return on_; }
  void setOn(bool on);          // First switches off the others of its group.
  void setOnSilently(bool on);  // The same, but neither this toggle nor the others raise an event.
  Event<bool> onValueChanged;   // Raised inside the call that changes it.

  const Ref<ToggleGroup>& group() const { return group_; }
  void setGroup(Ref<ToggleGroup> group);  // If this toggle is on, those of the new group are switched off.

 protected:
  void onCreated() override;

 private:
  enum class Notice : std::uint8_t { Silent, Raised };

  void onClick(const PointerEvent&) override;
  void change(bool on, Notice notice);
  void switchOthersOff(Notice notice);
  void showValue() const;
};

}  // namespace engine
