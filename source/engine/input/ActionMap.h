#pragma once
#include "engine/input/InputAction.h"
#include "engine/tasks/Service.h"

namespace engine {

struct InputBinding {
  std::string action;
  // Either one control (InputControl.cpp lists them), or four keys for up, down, left and right, which
  // together read as a unit vector.
  std::vector<std::string> paths;
  std::string group;
  bool performsOnRelease = false;  // A button is performed again when it is released.
};

// A way to control the game: the bindings of one group, on one device.
struct ControlScheme {
  std::string name, bindingGroup;
  InputDevice device = InputDevice::None;
  bool isDeviceOptional = false;
};

struct ActionMapDefinition {
  struct Action {
    std::string name;
    InputAction::Kind kind = InputAction::Kind::Button;
    // When true, a control that is held while the map is being enabled is reported in the next frame.
    bool checksInitialState = false;
  };
  std::string name;
  std::vector<Action> actions;
  std::vector<InputBinding> bindings;
  std::vector<ControlScheme> schemes;
};

// Turns the input of a frame into events of actions, at its start and before the canvases get the same
// touches. It works while it is enabled, also during a pause and while the Pointers are off. It must be held
// by a std::shared_ptr.
class ActionMap : public Service {
 public:
  // Throws NotFoundError for an unknown action or control.
  explicit ActionMap(ActionMapDefinition definition);
  const ActionMapDefinition& definition() const { return definition_; }

  std::span<InputAction> actions() { return actions_; }
  InputAction* findAction(std::string_view name);
  InputAction& action(std::string_view name);  // Throws NotFoundError.

  bool enabled() const { return enabled_; }
  void enable();
  void disable();  // Cancels, inside the call, all actions that are under way.

  // When these are set, only the bindings of this group and on these devices count.
  const std::optional<std::string>& bindingMask() const { return bindingMask_; }
  void setBindingMask(std::optional<std::string> group);
  const std::optional<std::vector<InputDevice>>& devices() const { return devices_; }
  void setDevices(std::optional<std::vector<InputDevice>> devices);

 private:
  static void updateAll();
  void bind(const InputBinding& binding);
  void applyRestrictions();

  static const LoopHook atFrame_;
  ActionMapDefinition definition_;
  std::vector<InputAction> actions_;
  std::optional<std::string> bindingMask_;
  std::optional<std::vector<InputDevice>> devices_;
  bool enabled_ = false;
};

}  // namespace engine
