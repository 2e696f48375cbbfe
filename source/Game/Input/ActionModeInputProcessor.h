#pragma once
#include "Data/Configurations/CombatConfigurations.h"
#include "Game/Input/InputInfo.h"
#include "engine/scene/Component.h"

namespace engine {
class InputAction;
}

namespace Tessarin {

class ActionModeControls;

// Flags: which of its events the processor raises.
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

// Turns touches, the mouse, keys and a game pad into the two floating joysticks and the buttons of a fight, while it is
// enabled. The left side moves the hero and the right side aims. A touch takes the side of the screen on which it
// starts; the mouse, W A S D and the left stick take the left side, and the right stick the right one.
//
// A side is held by one input at a time. An input that finds its side taken, or starts on the interface, is ignored
// until it ends.
class ActionModeInputProcessor : public Component, ActionModeInputProcessorFields {
 public:
  ActionModeInputProcessor();
  ~ActionModeInputProcessor() override;

  // They pass the processor's own record, which changes afterwards. Updated also comes in every frame in which the
  // joystick's centre trails after the input; Ended comes before the record is reset.
  Event<const InputInfo&> OnLeftSideMoveStarted, OnLeftSideMoveUpdated, OnLeftSideMoveEnded;
  Event<const InputInfo&> OnRightSideMoveStarted, OnRightSideMoveUpdated, OnRightSideMoveEnded;
  // True at a press, false at a release.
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
  int _shootButtonPressedCount = 0;  // The shoulder button and the trigger both shoot.
  bool _isInteractButtonPressed = false;
  bool _isAbility1ButtonPressed = false, _isAbility2ButtonPressed = false, _isAbility3ButtonPressed = false;
};

}  // namespace Tessarin
