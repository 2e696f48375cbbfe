#pragma once
#include "Game/Input/InputInfo.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class ActionModeInputProcessor;

struct ActionModeJoystickWidgetFields {
  // Set it while the widget is disabled. Without it the joystick doesn't react.
  Ref<ActionModeInputProcessor> InputProcessor;
  bool _isMonitoringLeftSideInputs = false;
  Ref<SceneObject> _inactiveVisuals;  // Shown while the joystick is not used.
  Ref<SceneObject> _activeVisuals;    // Shown while the joystick is used.
  Ref<Transform> _indicator;          // Its right side points to the knob.
  Ref<Transform> _handle;             // The knob. Its parent is the active joystick.
};

// Shows one of the two virtual joysticks of a fight. Its object is in the screen's lower corner on its side.
// A touch moves the joystick under the finger. Keys and a gamepad only move the knob.
class ActionModeJoystickWidget : public Component, public ActionModeJoystickWidgetFields {
 public:
  // Converts a position in pixels to one that is measured from the joystick's corner of the screen.
  Vec2 GetOffsetDueToAnchor() const;

  void HandleMoveStarted(const InputInfo& info);
  void HandleMoveUpdated(const InputInfo& info);
  void HandleMoveEnded(const InputInfo&) { ShowHeld(false); }

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void PlaceStick(const InputInfo& info);
  void ShowHeld(bool isHeld);
  Vec3 ToCanvasUnits(Vec2 pixels) const;
};

}  // namespace Tessarin
