/*
 * Defines the input actions of the action mode with their default bindings, and connects them to
 * the methods of a receiver. The constructor hands the whole definition to InputControls, and
 * SetCallbacks later pairs each action with one method of IActionModeMapActions. A new action
 * therefore needs an entry among the actions, at least one binding to be triggered by a device,
 * and a pair in SetCallbacks.
 */
#include "Game/Input/ActionModeControls.h"

namespace Tessarin {
namespace {

ActionMapDefinition DefineActionModeMap() {
  const auto value = [](const char* name) {
    return ActionMapDefinition::Action{name, InputAction::Kind::Value, true};
  };
  // Only the name is given, so a button takes its kind and its other settings from the defaults of
  // Action.
  const auto button = [](const char* name) { return ActionMapDefinition::Action{name}; };
  // Bindings refer to actions by name and to schemes by group, both as plain strings, so the
  // compiler doesn't notice a misspelt one. An action may have several bindings: HeroMove takes
  // four keys as one binding and the left stick as another. On the gamepad, each ability and the
  // interaction have both a face button and the direction of the d-pad on the same side, such as
  // west and left for Ability1Press. ShootTrigger is the only binding that sets performsOnRelease.
  return {
      .name = "ActionModeMap",
      .actions = {value("FirstTouchMove"), button("FirstTouchPress"), value("SecondTouchMove"),
                  button("SecondTouchPress"), value("HeroMove"), value("ShootMove"), button("ShootPress"),
                  button("ShootTrigger"), value("MouseMove"), button("MousePress"), button("Ability1Press"),
                  button("Ability2Press"), button("Ability3Press"), button("InteractPress")},
      .bindings = {{"FirstTouchMove", {"<Touchscreen>/touch0/position"}, "Touchscreen"},
                   {"HeroMove", {"<Keyboard>/w", "<Keyboard>/s", "<Keyboard>/a", "<Keyboard>/d"}, "Keyboard"},
                   {"HeroMove", {"<Gamepad>/leftStick"}, "Gamepad"},
                   {"SecondTouchMove", {"<Touchscreen>/touch1/position"}, "Touchscreen"},
                   {"MouseMove", {"<Mouse>/position"}, "Mouse"},
                   {"MousePress", {"<Mouse>/press"}, "Mouse"},
                   {"ShootMove", {"<Gamepad>/rightStick"}, "Gamepad"},
                   {"ShootPress", {"<Gamepad>/rightShoulder"}, "Gamepad"},
                   {"Ability1Press", {"<Gamepad>/buttonWest"}, "Gamepad"},
                   {"Ability1Press", {"<Gamepad>/dpad/left"}, "Gamepad"},
                   {"Ability2Press", {"<Gamepad>/dpad/up"}, "Gamepad"},
                   {"Ability2Press", {"<Gamepad>/buttonNorth"}, "Gamepad"},
                   {"Ability3Press", {"<Gamepad>/buttonEast"}, "Gamepad"},
                   {"Ability3Press", {"<Gamepad>/dpad/right"}, "Gamepad"},
                   {"ShootTrigger", {"<Gamepad>/rightTrigger"}, "Gamepad", /*performsOnRelease=*/true},
                   {"InteractPress", {"<Gamepad>/buttonSouth"}, "Gamepad"},
                   {"InteractPress", {"<Gamepad>/dpad/down"}, "Gamepad"},
                   {"SecondTouchPress", {"<Touchscreen>/touch1/press"}, "Touchscreen"},
                   {"FirstTouchPress", {"<Touchscreen>/touch0/press"}, "Touchscreen"}},
      .schemes = {{"Keyboard", "Keyboard", InputDevice::Keyboard},
                  {"Gamepad", "Gamepad", InputDevice::Gamepad},
                  {"Touchscreen", "Touchscreen", InputDevice::Touchscreen},
                  {"Mouse", "Mouse", InputDevice::Mouse}}};
}

}  // namespace

ActionModeControls::ActionModeControls() : InputControls(DefineActionModeMap()) {}

void ActionModeControls::SetCallbacks(IActionModeMapActions* receiver) {
  using Receiver = IActionModeMapActions;
  // The pairs are in the same order as the actions in the map, which makes it easy to compare the
  // two lists. Mixing up two methods would still compile if their signatures are the same.
  SetReceiver<Receiver>(receiver, {{FirstTouchMove, &Receiver::OnFirstTouchMove},
                                   {FirstTouchPress, &Receiver::OnFirstTouchPress},
                                   {SecondTouchMove, &Receiver::OnSecondTouchMove},
                                   {SecondTouchPress, &Receiver::OnSecondTouchPress},
                                   {HeroMove, &Receiver::OnHeroMove},
                                   {ShootMove, &Receiver::OnShootMove},
                                   {ShootPress, &Receiver::OnShootPress},
                                   {ShootTrigger, &Receiver::OnShootTrigger},
                                   {MouseMove, &Receiver::OnMouseMove},
                                   {MousePress, &Receiver::OnMousePress},
                                   {Ability1Press, &Receiver::OnAbility1Press},
                                   {Ability2Press, &Receiver::OnAbility2Press},
                                   {Ability3Press, &Receiver::OnAbility3Press},
                                   {InteractPress, &Receiver::OnInteractPress}});
}

}  // namespace Tessarin
