#pragma once
#include "engine/input/ActionMap.h"

namespace Tessarin {

// Hears every action of the fight's map start, perform and cancel.
class IActionModeMapActions {
 public:
  virtual ~IActionModeMapActions() = default;
  virtual void OnFirstTouchMove(const ActionEvent& context) = 0;
  virtual void OnFirstTouchPress(const ActionEvent& context) = 0;
  virtual void OnSecondTouchMove(const ActionEvent& context) = 0;
  virtual void OnSecondTouchPress(const ActionEvent& context) = 0;
  virtual void OnHeroMove(const ActionEvent& context) = 0;
  virtual void OnShootMove(const ActionEvent& context) = 0;
  virtual void OnShootPress(const ActionEvent& context) = 0;
  virtual void OnShootTrigger(const ActionEvent& context) = 0;
  virtual void OnMouseMove(const ActionEvent& context) = 0;
  virtual void OnMousePress(const ActionEvent& context) = 0;
  virtual void OnAbility1Press(const ActionEvent& context) = 0;
  virtual void OnAbility2Press(const ActionEvent& context) = 0;
  virtual void OnAbility3Press(const ActionEvent& context) = 0;
  virtual void OnInteractPress(const ActionEvent& context) = 0;
};

// The actions of a fight, and the touches, keys and pad buttons that are bound to them. It begins disabled.
class ActionModeControls {
  std::shared_ptr<ActionMap> _map;

 public:
  ActionModeControls();

  // The bindings, the schemes, the list of actions and the restrictions to a group or to devices are the map's.
  ActionMap& GetActionModeMap() const { return *_map; }
  void Enable() { _map->enable(); }
  void Disable() { _map->disable(); }

  bool Contains(const InputAction& action) const { return _map->findAction(action.name()) == &action; }
  InputAction* FindAction(std::string_view name) const { return _map->findAction(name); }
  // The first binding that lists the control, or null.
  const InputBinding* FindBinding(std::string_view path) const;

  const ControlScheme& GetKeyboardScheme() const { return GetScheme("Keyboard"); }
  const ControlScheme& GetGamepadScheme() const { return GetScheme("Gamepad"); }
  const ControlScheme& GetTouchscreenScheme() const { return GetScheme("Touchscreen"); }
  const ControlScheme& GetMouseScheme() const { return GetScheme("Mouse"); }

  // Takes the place of the last receiver; it may be null. It must be Tracked, and is forgotten when it is destroyed.
  void SetCallbacks(IActionModeMapActions* receiver);

  InputAction& FirstTouchMove = _map->action("FirstTouchMove");
  InputAction& FirstTouchPress = _map->action("FirstTouchPress");
  InputAction& SecondTouchMove = _map->action("SecondTouchMove");
  InputAction& SecondTouchPress = _map->action("SecondTouchPress");
  InputAction& HeroMove = _map->action("HeroMove");
  InputAction& ShootMove = _map->action("ShootMove");
  InputAction& ShootPress = _map->action("ShootPress");
  InputAction& ShootTrigger = _map->action("ShootTrigger");
  InputAction& MouseMove = _map->action("MouseMove");
  InputAction& MousePress = _map->action("MousePress");
  InputAction& Ability1Press = _map->action("Ability1Press");
  InputAction& Ability2Press = _map->action("Ability2Press");
  InputAction& Ability3Press = _map->action("Ability3Press");
  InputAction& InteractPress = _map->action("InteractPress");

 private:
  const ControlScheme& GetScheme(std::string_view name) const;

  std::unique_ptr<Tracked>
      _receiverSubscription;  // The receiver's handlers are called as long as this lives.
};

}  // namespace Tessarin
