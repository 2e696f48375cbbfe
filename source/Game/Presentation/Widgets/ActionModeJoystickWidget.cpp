/*
 * Turns the input events of one screen side into the picture of a joystick. Enabling subscribes to
 * the start, update and end events of that side, and disabling unsubscribes. A start shows the
 * active joystick with a centred knob, updates move the knob and turn the indicator, and the end
 * brings back the inactive picture. Positions are calculated in pixels and converted to canvas
 * units last.
 */
#include "Game/Presentation/Widgets/ActionModeJoystickWidget.h"

#include "Game/Input/ActionModeInputProcessor.h"
#include "engine/canvas/Canvas.h"

template struct reflect::Class<Tessarin::ActionModeJoystickWidget, engine::Component,
                               Tessarin::ActionModeJoystickWidgetFields>;

namespace Tessarin {

void ActionModeJoystickWidget::onEnabled() {
  if (!InputProcessor) return;
  ActionModeInputProcessor& input = *InputProcessor;
  const bool isLeft = _isMonitoringLeftSideInputs;
  (isLeft ? input.OnLeftSideMoveStarted : input.OnRightSideMoveStarted)
      .add(this, &ActionModeJoystickWidget::HandleMoveStarted);
  (isLeft ? input.OnLeftSideMoveUpdated : input.OnRightSideMoveUpdated)
      .add(this, &ActionModeJoystickWidget::HandleMoveUpdated);
  (isLeft ? input.OnLeftSideMoveEnded : input.OnRightSideMoveEnded)
      .add(this, &ActionModeJoystickWidget::HandleMoveEnded);
  ShowHeld(false);

  // The start event of an input that is already held has passed, so it is made up for from the
  // stored state.
  const InputInfo& held = isLeft ? input.LeftSideInputInfo : input.RightSideInputInfo;
  if (held.InputType == InputType::None) return;
  HandleMoveStarted(held);
  if (held.IsNormalized) HandleMoveUpdated(held);  // A held key moves no further.
}

// Uses the current processor, so replacing it while the widget is enabled would leave the handlers
// on the former one.
void ActionModeJoystickWidget::onDisabled() {
  if (!InputProcessor) return;
  ActionModeInputProcessor& input = *InputProcessor;
  // Covers both sides, so it works even if the side was changed since onEnabled.
  for (auto* event :
       {&input.OnLeftSideMoveStarted, &input.OnLeftSideMoveUpdated, &input.OnLeftSideMoveEnded,
        &input.OnRightSideMoveStarted, &input.OnRightSideMoveUpdated, &input.OnRightSideMoveEnded})
    event->remove(this);
}

Vec2 ActionModeJoystickWidget::GetOffsetDueToAnchor() const {
  // If the canvas is 1920 pixels wide, a touch at x = 1800 becomes -120 for the right joystick:
  // 120 pixels left of its corner.
  return {_isMonitoringLeftSideInputs ? 0 : -Canvas::pixelSize().x, 0};
}

void ActionModeJoystickWidget::HandleMoveStarted(const InputInfo& info) {
  PlaceStick(info);
  _handle->setLocalPosition({});
  ShowHeld(true);
  // Hidden until the first update, because a centred knob has no direction.
  _indicator->object().setActive(false);
}

void ActionModeJoystickWidget::HandleMoveUpdated(const InputInfo& info) {
  PlaceStick(info);
  const float radius = InputProcessor->GetJoystickConfiguration().MaxRadiusInPixels;
  // Normalized input is a share of the radius: 0.5 at a radius of 100 gives 50 pixels. A touch is
  // measured in pixels from its start: 150 to the right is cut to 100 in the same direction.
  const Vec2 knob = info.IsNormalized ? info.MovePosition * radius
                                      : moveTowards(Vec2{}, info.MovePosition - info.StartPosition, radius);
  _handle->setLocalPosition(ToCanvasUnits(knob));
  _indicator->object().setActive(true);
  // A knob straight above the centre gives 90 degrees. Pixels will do here, since a uniform scale
  // doesn't change the angle.
  _indicator->setLocalRotation(Quaternion::fromEuler({0, 0, toDegrees(std::atan2(knob.y, knob.x))}));
}

void ActionModeJoystickWidget::PlaceStick(const InputInfo& info) {
  _activeVisuals->transform().setLocalPosition(
      info.IsNormalized ? _inactiveVisuals->transform().localPosition()
                        : ToCanvasUnits(info.StartPosition + GetOffsetDueToAnchor()));
}

void ActionModeJoystickWidget::ShowHeld(bool isHeld) {
  _activeVisuals->setActive(isHeld);
  _inactiveVisuals->setActive(!isHeld);
}

// Converts pixels, so that the knob stays under the finger on all screens.
Vec3 ActionModeJoystickWidget::ToCanvasUnits(Vec2 pixels) const {
  const Canvas* canvas = object().findAbove<Canvas>();
  // At a scale factor of 2, 100 pixels become 50 units.
  return Vec3{pixels.x, pixels.y, 0} / (canvas ? canvas->scaleFactor() : 1);
}

}  // namespace Tessarin
