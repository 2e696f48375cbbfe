#pragma once

namespace Tessarin {

class ActionModeInputProcessor;
class CameraScreenFX;

struct CommonRoomContainerFields {
  Ref<ActionModeInputProcessor> _inputProcessor;
  Ref<CameraScreenFX> _cameraScreenFX;
  Ref<Transform> _floorUITransform, _screenUITransform, _gameUITransform;
  Ref<Transform> _ammoContainer, _floatingCombatTextContainer;
  // Open place: the two floating text poolers, the GameScreenCanvasController, the joystick widgets, the CameraScreenFX.
};

// The interface that lies over every room: its input, and the places below which widgets are put.
class CommonRoomContainer : public Component, CommonRoomContainerFields {
 public:
  const Ref<ActionModeInputProcessor>& GetInputProcessor() const { return _inputProcessor; }
  const Ref<CameraScreenFX>& GetCameraScreenFX() const { return _cameraScreenFX; }
  const Ref<Transform>& GetFloorUITransform() const { return _floorUITransform; }
  const Ref<Transform>& GetScreenUITransform() const { return _screenUITransform; }
  const Ref<Transform>& GetGameUITransform() const { return _gameUITransform; }
  const Ref<Transform>& GetAmmoContainer() const { return _ammoContainer; }
  const Ref<Transform>& GetFloatingCombatTextContainer() const { return _floatingCombatTextContainer; }

 protected:
  void validate() override;
};

}  // namespace Tessarin
