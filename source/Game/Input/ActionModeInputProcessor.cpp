/*
 * Subscribes to the fight's input actions and turns them into joystick records and button states,
 * then raises events for both. Touch, mouse and stick input all end up in HandleMoveStarted,
 * HandleMoveUpdated and HandleMoveEnded, which claim, change and release the record of one side.
 * The input type stored in that record decides who may change it. onUpdate then moves the centres
 * of the joysticks that have been pulled beyond their radius. _sentEvents mutes events but never
 * the records or button states, so these can be polled either way.
 */
#include "Game/Input/ActionModeInputProcessor.h"

#include "Game/Input/ActionModeControls.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Device.h"

template struct reflect::Class<Tessarin::ActionModeInputProcessor, engine::Component,
                               Tessarin::ActionModeInputProcessorFields>;

namespace Tessarin {
namespace {

float GetScreenWidthInPixels() { return static_cast<float>(Device::facts().screenWidth); }

bool IsScreenPositionCollidingWithUI(Vec2 position) { return !Pointers::hitTest(position).empty(); }

// The device alone does not tell two fingers apart, so a touch is identified by its action's name:
// FirstTouchPress and FirstTouchMove both give FirstTouch, and other touchscreen actions give
// SecondTouch. Renaming those actions would break the match between a press and its moves.
InputType GetInputType(const ActionEvent& context) {
  switch (context.device) {
    case InputDevice::Keyboard: return InputType::Keyboard;
    case InputDevice::Gamepad: return InputType::Gamepad;
    case InputDevice::Mouse: return InputType::Mouse;
    case InputDevice::Touchscreen:
      return context.action.name().find("First") != std::string::npos ? InputType::FirstTouch
                                                                      : InputType::SecondTouch;
    case InputDevice::None: break;
  }
  return InputType::None;
}

}  // namespace

// The constructor and destructor are defined here because the header only declares
// ActionModeControls, and std::unique_ptr needs the complete type to delete it.
ActionModeInputProcessor::ActionModeInputProcessor() = default;
ActionModeInputProcessor::~ActionModeInputProcessor() = default;

// The subscriptions are made once, and enabling or disabling only switches the map. The controls
// must be created here first, because onEnabled and onDisabled dereference them.
void ActionModeInputProcessor::onCreated() {
  _actionModeControls = std::make_unique<ActionModeControls>();
  ActionModeControls& controls = *_actionModeControls;
  BindTouch(controls.FirstTouchPress, controls.FirstTouchMove);
  BindTouch(controls.SecondTouchPress, controls.SecondTouchMove);
  BindMouse(controls.MousePress, controls.MouseMove);
  BindStick(controls.HeroMove, _left);
  BindStick(controls.ShootMove, _right);
  BindShootButton(controls.ShootPress);
  BindShootButton(controls.ShootTrigger);
  BindButton(controls.Ability1Press, _isAbility1ButtonPressed, InputEvent::Ability1, OnAbility1Pressed);
  BindButton(controls.Ability2Press, _isAbility2ButtonPressed, InputEvent::Ability2, OnAbility2Pressed);
  BindButton(controls.Ability3Press, _isAbility3ButtonPressed, InputEvent::Ability3, OnAbility3Pressed);
  BindButton(controls.InteractPress, _isInteractButtonPressed, InputEvent::Interact, OnInteractPressed);
}

void ActionModeInputProcessor::onEnabled() { _actionModeControls->Enable(); }
void ActionModeInputProcessor::onDisabled() { _actionModeControls->Disable(); }

// HandleMoveUpdated only sets a target for the centre. The movement happens here, so that it goes
// on in frames in which the input itself holds still.
void ActionModeInputProcessor::onUpdate() {
  UpdateTargetedStartPosition(_left);
  UpdateTargetedStartPosition(_right);
}

// ---- Assigning inputs to sides and buttons

void ActionModeInputProcessor::BindTouch(InputAction& press, InputAction& move) {
  // The position is read from the move action, since the press only tells that the finger is down.
  // The side is chosen once, at this moment.
  press.onStarted.add(this, [this, &move](const ActionEvent& context) {
    if (IsScreenPositionCollidingWithUI(move.value())) return;
    // With a ratio of 0.5 and a screen 2000 pixels wide, x = 1000 still belongs to the left side
    // and x = 1001 to the right one.
    const bool isLeft = move.value().x <= _ratioOfScreenWidthUsedForLeftSideInputs * GetScreenWidthInPixels();
    HandleMoveStarted(move.value(), isLeft ? _left : _right, GetInputType(context));
  });
  // The side is looked up by the finger that holds it and not by the position, so a finger that
  // crosses the middle of the screen keeps its joystick.
  move.onPerformed.add(this, [this](const ActionEvent& context) {
    HandleMoveUpdated(context.value, GetSideHeldBy(GetInputType(context)), GetInputType(context));
  });
  press.onCanceled.add(this, [this](const ActionEvent& context) {
    HandleMoveEnded(GetSideHeldBy(GetInputType(context)), GetInputType(context));
  });
}

void ActionModeInputProcessor::BindMouse(InputAction& press, InputAction& move) {
  press.onStarted.add(this, [this, &move](const ActionEvent&) {
    if (!IsScreenPositionCollidingWithUI(move.value()))
      HandleMoveStarted(move.value(), _left, InputType::Mouse);
  });
  // Moves without a pressed button also arrive here. HandleMoveUpdated drops them, because the
  // left side is then not held by the mouse.
  move.onPerformed.add(this, [this](const ActionEvent& context) {
    HandleMoveUpdated(context.value, _left, InputType::Mouse);
  });
  press.onCanceled.add(this, [this](const ActionEvent&) { HandleMoveEnded(_left, InputType::Mouse); });
}

void ActionModeInputProcessor::BindStick(InputAction& stick, const Side& side) {
  // The first reading of the stick becomes the start position. Two readings of length 1 or less
  // are at most 2 apart, so the centre follows a stick only if the configured radius is below 2.
  stick.onStarted.add(this, [this, &side](const ActionEvent& context) {
    HandleMoveStarted(context.value, side, GetInputType(context));
  });
  stick.onPerformed.add(this, [this, &side](const ActionEvent& context) {
    HandleMoveUpdated(context.value, side, GetInputType(context));
  });
  stick.onCanceled.add(
      this, [this, &side](const ActionEvent& context) { HandleMoveEnded(side, GetInputType(context)); });
}

void ActionModeInputProcessor::BindShootButton(InputAction& button) {
  const auto handle = [this](const ActionEvent& context) {
    // Counts the buttons that are down: pressing both gives 2, and releasing one leaves 1, so
    // IsShootButtonPressed() stays true. This relies on each start being followed by one cancel.
    _shootButtonPressedCount += context.pressed() ? 1 : -1;
    if (IsSent(InputEvent::Shoot)) OnShootPressed(context.pressed());
  };
  button.onStarted.add(this, handle);
  button.onCanceled.add(this, handle);
}

void ActionModeInputProcessor::BindButton(InputAction& button, bool& isPressed, InputEvent flag,
                                          const Event<bool>& event) {
  const auto handle = [this, &isPressed, flag, &event](const ActionEvent& context) {
    // The state is stored before the event is raised, so a listener that polls the button sees the
    // new value, and the state stays correct while the event is muted.
    isPressed = context.pressed();
    if (IsSent(flag)) event(isPressed);
  };
  button.onStarted.add(this, handle);
  button.onCanceled.add(this, handle);
}

// A touch that controls neither side is assigned to the right one, which ignores it.
const ActionModeInputProcessor::Side& ActionModeInputProcessor::GetSideHeldBy(InputType touch) const {
  return LeftSideInputInfo.InputType == touch ? _left : _right;
}

// Tests one bit of the mask. LeftSideMove and Shoot together are 5, so Shoot (4) is sent and
// RightSideMove (2) is not. Everything is -1, which has all bits set.
bool ActionModeInputProcessor::IsSent(InputEvent flag) const {
  return (static_cast<int>(_sentEvents) & static_cast<int>(flag)) != 0;
}

// ---- One side

void ActionModeInputProcessor::HandleMoveStarted(Vec2 position, const Side& side, InputType type) {
  InputInfo& info = side.Info;
  // The first input keeps the side. A later one leaves the record untouched, and its moves and its
  // end are then dropped by the type checks in the other two handlers.
  if (info.InputType != InputType::None) return;
  info.InputType = type;
  info.TargetedStartPosition.reset();
  info.IsNormalized = type == InputType::Keyboard || type == InputType::Gamepad;
  info.StartPosition = info.MovePosition = position;
  if (IsSent(side.Flag)) side.OnStarted(info);
}

void ActionModeInputProcessor::HandleMoveUpdated(Vec2 position, const Side& side, InputType type) {
  InputInfo& info = side.Info;
  if (info.InputType != type) return;
  info.MovePosition = position;
  const float radius = _joystickConfiguration->MaxRadiusInPixels;
  // The target is the point from which the input is exactly one radius away. With a radius of 100,
  // a centre at (0, 0) and an input at (250, 0), it is (150, 0). Once the input is back within the
  // radius, the centre stops where it is.
  const Vec2 offset = position - info.StartPosition;
  if (offset.length() > radius)
    info.TargetedStartPosition = position - offset.normalized() * radius;
  else
    info.TargetedStartPosition.reset();
  if (IsSent(side.Flag)) side.OnUpdated(info);
}

void ActionModeInputProcessor::HandleMoveEnded(const Side& side, InputType type) {
  InputInfo& info = side.Info;
  if (info.InputType != type) return;
  // A listener that fails must not leave the side taken for the rest of the fight.
  const OnExit release([&info] {
    info.IsNormalized = false;
    info.InputType = InputType::None;
  });
  // The listeners still see the input type and the last positions, because the release runs when
  // the function is left. It also runs when the event is muted.
  if (IsSent(side.Flag)) side.OnEnded(info);
}

// The centre follows the input, faster the farther away it is. The event is raised regardless of _sentEvents.
void ActionModeInputProcessor::UpdateTargetedStartPosition(const Side& side) {
  InputInfo& info = side.Info;
  if (info.InputType == InputType::None || !info.TargetedStartPosition) return;
  const float distance = distanceBetween(info.StartPosition, *info.TargetedStartPosition);
  // The centre has arrived. Clearing the target ends the updates that are otherwise raised in each
  // frame.
  if (distance < epsilon) return info.TargetedStartPosition.reset();
  const JoystickConfiguration& joystick = *_joystickConfiguration;
  // The distance is taken as a share of the screen's width. With speeds from 100 to 1100, a
  // distance of 200 on a width of 2000 gives 0.1 and thus 200 pixels per second, or 4 pixels in a
  // frame of 0.02 seconds.
  const float speed = lerp(joystick.MinJoystickFollowSpeed, joystick.MaxJoystickFollowSpeed,
                           distance / GetScreenWidthInPixels());
  info.StartPosition = moveTowards(info.StartPosition, *info.TargetedStartPosition, speed * Loop::delta());
  side.OnUpdated(info);
}

}  // namespace Tessarin
