#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Input/InputInfo.h"
#include "engine/scene/Component.h"

namespace engine {
class InputAction;
}

namespace Tessarin {

class ActionModeControls;

// Flags for the events that the processor raises.
enum class InputEvent {
  None = 0,
  LeftSideMove = 1,
  RightSideMove = 2,
  Shoot = 4,
  Interact = 8,
  Ability1 = 16,
  Ability2 = 32,
  Ability3 = 64,
  Everything = -1
};

struct ActionModeInputProcessorFields {
  float _ratioOfScreenWidthUsedForLeftSideInputs = 0.5f;
  InputEvent _sentEvents = InputEvent::Everything;
  Ref<JoystickConfiguration> _joystickConfiguration;
};

// Converts touches and the input of mouse, keyboard and gamepad to two virtual joysticks and the buttons of a
// fight. The left joystick moves the hero and the right one aims. A touch controls the joystick on the side
// of the screen on which it starts. The mouse, W A S D and the gamepad's left stick control the left
// joystick, and the gamepad's right stick the right one.
//
// Each joystick is controlled by one input at a time. An input that starts while its joystick is in use, or
// that starts on the interface, is ignored until it ends.
class ActionModeInputProcessor : public Component, ActionModeInputProcessorFields {
 public:
  ActionModeInputProcessor();
  ~ActionModeInputProcessor() override;

  // These pass the processor's own record, which changes later. "Updated" is also raised in each frame in
  // which the joystick's centre follows the input. "Ended" is raised before the record is reset.
  Event<const InputInfo&> OnLeftSideMoveStarted, OnLeftSideMoveUpdated, OnLeftSideMoveEnded;
  Event<const InputInfo&> OnRightSideMoveStarted, OnRightSideMoveUpdated, OnRightSideMoveEnded;
  // These pass true when the button is pressed, and false when it is released.
  Event<bool> OnShootPressed, OnInteractPressed, OnAbility1Pressed, OnAbility2Pressed, OnAbility3Pressed;

  InputInfo LeftSideInputInfo, RightSideInputInfo;
  const JoystickConfiguration& GetJoystickConfiguration() const { return *_joystickConfiguration; }

  bool IsShootButtonPressed() const { return _shootButtonPressedCount > 0; }
  bool IsInteractButtonPressed() const { return _isInteractButtonPressed; }
  bool IsAbility1ButtonPressed() const { return _isAbility1ButtonPressed; }
  bool IsAbility2ButtonPressed() const { return _isAbility2ButtonPressed; }
  bool IsAbility3ButtonPressed() const { return _isAbility3ButtonPressed; }

 protected:
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onUpdate() override;

 private:
  struct Side {
    InputInfo& Info;
    InputEvent Flag;
    const Event<const InputInfo&>&OnStarted, &OnUpdated, &OnEnded;
  };

  void BindTouch(InputAction& press, InputAction& move);
  void BindMouse(InputAction& press, InputAction& move);
  void BindStick(InputAction& stick, const Side& side);
  void BindShootButton(InputAction& button);
  void BindButton(InputAction& button, bool& isPressed, InputEvent flag, const Event<bool>& event);

  void HandleMoveStarted(Vec2 position, const Side& side, InputType type);
  void HandleMoveUpdated(Vec2 position, const Side& side, InputType type);
  void HandleMoveEnded(const Side& side, InputType type);
  void UpdateTargetedStartPosition(const Side& side);
  const Side& GetSideHeldBy(InputType touch) const;
  bool IsSent(InputEvent flag) const;

  const Side _left{LeftSideInputInfo, InputEvent::LeftSideMove, OnLeftSideMoveStarted, OnLeftSideMoveUpdated,
                   OnLeftSideMoveEnded};
  const Side _right{RightSideInputInfo, InputEvent::RightSideMove, OnRightSideMoveStarted,
                    OnRightSideMoveUpdated, OnRightSideMoveEnded};
  std::unique_ptr<ActionModeControls> _actionModeControls;
  int _shootButtonPressedCount = 0;  // The gamepad's shoulder button and its trigger both shoot.
  bool _isInteractButtonPressed = false;
  bool _isAbility1ButtonPressed = false, _isAbility2ButtonPressed = false, _isAbility3ButtonPressed = false;
};

}  // namespace Tessarin
