/*
 * Declares the actions of the fight's map as named references and forwards their events to a
 * single receiver. The base class creates the map first, then each reference is looked up in it by
 * name, so later code reaches an action without a search. SetCallbacks connects a whole receiver
 * at once, while code that needs only some phases of an action can subscribe to that action
 * directly.
 */
#pragma once
#include "Game/Input/InputControls.h"

namespace Tessarin {

// Receives the start, the performance and the end of each action in the fight's action map.
class IActionModeMapActions {
 public:
  virtual ~IActionModeMapActions() = default;
  // SetReceiver adds the same function to the start, performance and cancel events of an action,
  // so an implementation must tell these phases apart by the context.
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

// The input actions of a fight, with the touches, keys and gamepad buttons that are bound to them.
class ActionModeControls : public InputControls {
 public:
  ActionModeControls();
  ActionMap& GetActionModeMap() const { return GetMap(); }

  // The scheme names are keys into the map's definition and must match it exactly.
  const ControlScheme& GetKeyboardScheme() const { return GetScheme("Keyboard"); }
  const ControlScheme& GetGamepadScheme() const { return GetScheme("Gamepad"); }
  const ControlScheme& GetTouchscreenScheme() const { return GetScheme("Touchscreen"); }
  const ControlScheme& GetMouseScheme() const { return GetScheme("Mouse"); }

  void SetCallbacks(IActionModeMapActions* receiver);

  // These initializers run after the base constructor, which is why GetMap() can already be used
  // here. The references point into the base's map and are valid only as long as that map exists.
  InputAction& FirstTouchMove = GetMap().action("FirstTouchMove");
  InputAction& FirstTouchPress = GetMap().action("FirstTouchPress");
  InputAction& SecondTouchMove = GetMap().action("SecondTouchMove");
  InputAction& SecondTouchPress = GetMap().action("SecondTouchPress");
  InputAction& HeroMove = GetMap().action("HeroMove");
  InputAction& ShootMove = GetMap().action("ShootMove");
  InputAction& ShootPress = GetMap().action("ShootPress");
  InputAction& ShootTrigger = GetMap().action("ShootTrigger");
  InputAction& MouseMove = GetMap().action("MouseMove");
  InputAction& MousePress = GetMap().action("MousePress");
  InputAction& Ability1Press = GetMap().action("Ability1Press");
  InputAction& Ability2Press = GetMap().action("Ability2Press");
  InputAction& Ability3Press = GetMap().action("Ability3Press");
  InputAction& InteractPress = GetMap().action("InteractPress");
};

}  // namespace Tessarin
