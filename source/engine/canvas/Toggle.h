#pragma once
#include "engine/canvas/Control.h"

namespace engine {

class Toggle;

struct ToggleGroupFields {
  bool allowsNone = false;  // Otherwise a tap can't switch off the toggle that is on.
};

// Of the toggles that name it, at most one is on.
class ToggleGroup : public Component, public ToggleGroupFields {
 public:
  Toggle* activeToggle() const;  // The one that is on, or null.

 private:
  friend class Toggle;
  std::vector<Ref<Toggle>> members_;
};

struct ToggleFields {
  bool on_ = false;
  Ref<ToggleGroup> group_;
  // Both may be absent. The first is active while the toggle is on, the second while it is off.
  Ref<SceneObject> whileOn_, whileOff_;
  Text sound_;  // The event that a tap posts.
};

// A switch, a check box or a tab, which a tap turns on or off.
class Toggle : public Control, ToggleFields {
 public:
  bool isOn() const { return on_; }
  void setOn(bool on);          // Switches the others of its group off first.
  void setOnSilently(bool on);  // The same without the event, for the others too.
  Event<bool> onValueChanged;   // Inside the call that changes it.

  const Ref<ToggleGroup>& group() const { return group_; }
  void setGroup(Ref<ToggleGroup> group);  // If it is on, it switches the others there off.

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
