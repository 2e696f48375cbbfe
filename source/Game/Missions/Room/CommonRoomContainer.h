/*
 * Stores links to scene objects and hands them out through getters that return the stored
 * reference itself, so a caller can't replace a link but sees a later change to it. Validation
 * demands only the input processor; the other links are handed out as they were set, without a
 * check. The joystick list has no getter, since the container's own methods work with it.
 */
#pragma once

namespace Tessarin {

class ActionModeInputProcessor;
class ActionModeJoystickWidget;
class CameraScreenFX;
class FloatingCombatTextPooler;
class FloatingRewardTextPooler;
class GameScreenCanvasController;

// Held in a struct of its own because the reflection template in the source file takes it as a
// parameter. The class inherits it privately, so outside code reaches the links through the
// getters.
struct CommonRoomContainerFields {
  Ref<ActionModeInputProcessor> _inputProcessor;
  Ref<CameraScreenFX> _cameraScreenFX;
  Ref<Transform> _floorUITransform, _screenUITransform, _gameUITransform;
  Ref<Transform> _ammoContainer, _floatingCombatTextContainer;
  Ref<FloatingCombatTextPooler> _floatingCombatTextPooler;
  Ref<FloatingRewardTextPooler> _floatingRewardTextPooler;
  Ref<GameScreenCanvasController> _gameScreenCanvasController;
  List<Ref<ActionModeJoystickWidget>> _joystickWidgets;  // Searched below the screen interface.
};

// The interface that all rooms share: the input, and the parents of widgets.
class CommonRoomContainer : public Component, CommonRoomContainerFields {
 public:
  const Ref<ActionModeInputProcessor>& GetInputProcessor() const { return _inputProcessor; }
  const Ref<CameraScreenFX>& GetCameraScreenFX() const { return _cameraScreenFX; }
  const Ref<Transform>& GetFloorUITransform() const { return _floorUITransform; }
  const Ref<Transform>& GetScreenUITransform() const { return _screenUITransform; }
  const Ref<Transform>& GetGameUITransform() const { return _gameUITransform; }
  const Ref<Transform>& GetAmmoContainer() const { return _ammoContainer; }
  const Ref<Transform>& GetFloatingCombatTextContainer() const { return _floatingCombatTextContainer; }
  const Ref<FloatingCombatTextPooler>& GetFloatingCombatTextPooler() const {
    return _floatingCombatTextPooler;
  }
  // Despite its name, this returns the pooler of the reward texts.
  const Ref<FloatingRewardTextPooler>& GetFloatingPickupTextPooler() const {
    return _floatingRewardTextPooler;
  }
  const Ref<GameScreenCanvasController>& GetGameScreenCanvasController() const {
    return _gameScreenCanvasController;
  }

 protected:
  void validate() override;
  // Called before its children are enabled, which is when the joysticks subscribe.
  void onCreated() override;
};

}  // namespace Tessarin
