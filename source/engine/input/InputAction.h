#pragma once
#include "engine/input/InputControl.h"

namespace engine {

class InputAction;

struct ActionEvent {
  const InputAction& action;
  Vec2 value;  // Zero when the action is cancelled.
  InputDevice device = InputDevice::None;
  double time = 0;  // Real seconds.

  bool pressed() const { return value != Vec2{}; }
};

// Something that the player can do, whichever control he uses for it. An ActionMap owns it and binds the
// controls.
//
// A button is started and performed when it is pressed, and cancelled when the last of its controls is
// released. A value is started when it leaves zero, performed then and at each change, and cancelled when it
// is back at zero; until then only the control that started it counts. A position has no rest and is started
// only once.
class InputAction {
 public:
  enum class Kind : std::uint8_t { Button, Value };

  InputAction(std::string name, Kind kind, bool checksInitialState)
      : name_(std::move(name)), kind_(kind), checksInitialState_(checksInitialState) {}
  const std::string& name() const { return name_; }
  Vec2 value() const { return value_; }  // Zero while its map is disabled.

  Event<const ActionEvent&> onStarted, onPerformed, onCanceled;

 private:
  friend class ActionMap;
  // One binding: a control, or the four keys that stand for up, down, left and right.
  struct Source {
    std::vector<const InputControl*> controls;
    std::string group;
    bool performsOnRelease = false;
    bool allowed = true;  // Whether the map's mask and devices allow it.
    Vec2 seen;            // The value at the last check.

    Vec2 read(const DeviceState& state) const;
    bool isPosition() const { return controls.front()->kind == InputControl::Kind::Position; }
  };

  void enable(const DeviceState& state);
  void disable();
  void look(const DeviceState& state);
  void followDriver(const DeviceState& state);
  void start(std::size_t source, Vec2 value);
  void cancel();
  void tell(const Event<const ActionEvent&>& event, std::size_t source, Vec2 value) const;

  std::string name_;
  Kind kind_;
  bool checksInitialState_;
  std::vector<Source> sources_;
  bool enabled_ = false;
  std::optional<std::size_t> driver_;  // The source that has started the action.
  Vec2 value_;
};

}  // namespace engine
