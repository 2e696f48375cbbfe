#pragma once
#include "Data/Presentation/CharacterTemplate.h"
#include "engine/canvas/Pointers.h"
#include "engine/maths/Curve.h"

namespace engine {
class Graphic;
class Material;
class RigCamera;
}  // namespace engine

namespace Tessarin {

class AssetLoaderController;

struct PrefabPreviewWidgetFields {
  float _dragSensitivity = 0.3f;         // Degrees for each pixel.
  Ref<Transform> _main3DSceneTransform;  // Moved on screens with the format of a tablet. May be null.
  Ref<Transform> _targetTransform;       // The turntable on which the model stands.
  Ref<Transform> _pedestalTransform;     // Turns with the model. May be null.
  Ref<RigCamera> _camera;                // Looks at the turntable.
  Ref<SceneObject> _loadingWidget;       // Shown while there is no model.
  float _moveCameraDuration = 0;         // Seconds.
  Curve _moveCameraCurve;                // Runs from 0 to 1 over that time. Without keys the camera jumps.
  Ref<Graphic> _interactImage;           // The area in which the player drags.
};

// Shows a character's model on a turntable, which the player can turn by dragging. Its template is
// `ui/roster/Stage`. Set another layer there for each screen, so that two open screens don't show each
// other's models.
//
//   _preview->ClearPreview();
//   _preview->UpdateCharacterPreview(*model, character.PreviewCameraSettings, assetLoader, lockedMaterial, true);
class PrefabPreviewWidget : public Component, public DragListener, PrefabPreviewWidgetFields {
 public:
  static constexpr float kDefaultCameraAimComposerScreenX = 0.7f;

  void ClearPreview();
  // Shows a copy of the model until the next call of this function or of ClearPreview(). The asset loader
  // loads its animations.
  void SetPreviewGameObject(const SceneObject& model, std::shared_ptr<AssetLoaderController> assetLoader,
                            bool isPlayingPoseBreakAnimations);
  void SetCameraSettings(const CameraSettings& settings);
  // Does the same as the two functions above, and shows the model as a hologram if there is a material.
  void UpdateCharacterPreview(const SceneObject& model, const CameraSettings& settings,
                              std::shared_ptr<AssetLoaderController> assetLoader,
                              const Ref<Material>& lockedMaterial, bool isPlayingPoseBreakAnimations);

  void SetCameraPosition(Vec3 position);            // Relative to the camera's parent.
  void SetCameraAimComposerScreenX(float screenX);  // The model's position on the screen, from 0 to 1.
  // Moves the whole scene on screens with the format of a tablet, and the model to its default position on
  // the screen.
  void SetSceneOffsetFromAspectRatio(Vec3 tabletRatioOffset);
  // Also turns the model, so that the camera sees the same side of it.
  void MoveCameraPosition(Vec3 newPosition, bool shouldAnimate);

  void SetTargetRotation(float rotationAngle);  // Degrees about the vertical.
  // Gives the model the shader and the three textures of a hologram. Does nothing if the material lacks one
  // of them.
  void SetLockedMaterial(const Ref<Material>& material);
  void SetInteractable(bool isInteractable);

 protected:
  void onCreated() override;
  void onDrag(const PointerEvent& event) override;

 private:
  void UpdatePositionAndRotation(Vec3 newPosition);
  Steps AnimateCamera(Vec3 target);

  Ref<SceneObject> _previewedGameObject;
  Vec3 _cameraPosition;
};

}  // namespace Tessarin
