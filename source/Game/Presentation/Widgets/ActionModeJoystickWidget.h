#pragma once
#include "Game/Input/InputInfo.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class ActionModeInputProcessor;

struct ActionModeJoystickWidgetFields {
  // Set it while the widget is switched off. Without one it rests.
  Ref<ActionModeInputProcessor> InputProcessor;
  bool _isMonitoringLeftSideInputs = false;
  Ref<SceneObject> _inactiveVisuals;  // The resting stick.
  Ref<SceneObject> _activeVisuals;    // The stick under the finger.
  Ref<Transform> _indicator;          // Its right direction is turned towards the knob.
  Ref<Transform> _handle;             // The knob, a child of the active stick.
};

// Draws one of the two sticks of a fight. Its object stands in the screen's bottom corner on its side. A touch moves
// the stick under the finger; keys and a game pad move the knob of a stick that stays where it rests.
class ActionModeJoystickWidget : public Component, public ActionModeJoystickWidgetFields {
 public:
  // Pixels from a point of the screen to the same point counted from its corner.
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
