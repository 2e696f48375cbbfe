/*
 * Puts a copy of a model on a turntable and moves a camera around it. UpdateCharacterPreview()
 * makes the copy first, because the rotation and the hologram are applied to that copy and do
 * nothing without it. The last camera position is kept as shared state: animations start from it,
 * and the angle by which the model turns along is measured from it. Dragging turns the turntable,
 * while SetTargetRotation() turns the copy that stands on it.
 */
#include "View/Roster/PrefabPreviewWidget.h"

#include "Core/AssetLoader/AssetLoaderControllerLinker.h"
#include "Game/Characters/CharacterPreview.h"
#include "Utilities/Device/DeviceRatioUtils.h"
#include "engine/camera/RigCamera.h"
#include "engine/canvas/Graphic.h"
#include "engine/maths/Scalar.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::PrefabPreviewWidget, engine::Component,
                               Tessarin::PrefabPreviewWidgetFields>;

namespace Tessarin {
namespace {

constexpr std::array kHologramTextures{"_ColorOverlay", "_ScanLines", "_HologramTex"};

// Returns the angle from one direction to the other in degrees, positive to the right.
float SignedAngleAboutVertical(Vec3 from, Vec3 to) {
  const float lengths = std::sqrt(dot(from, from) * dot(to, to));
  // A position at the origin has no direction, and the division below would fail.
  if (lengths < 1e-15f) return 0;
  // Rounding can push the quotient just past 1, where acos() gives no number. Differences in
  // height count towards the angle too; only its sign comes from the vertical.
  const float angle = toDegrees(std::acos(std::clamp(dot(from, to) / lengths, -1.0f, 1.0f)));
  // From (0, 0, 1) to (1, 0, 0) the cross product has y = 1, so the result is +90; the way back
  // gives -90.
  return cross(from, to).y >= 0 ? angle : -angle;
}

void SetLayerOfAll(SceneObject& object, int layer) {
  object.setLayer(layer);
  for (SceneObject* child : object.children()) SetLayerOfAll(*child, layer);
}

// Ignores whether the model itself is active: it may be inactive while its animations are loaded.
bool IsSwitchedOnWithin(const SceneObject& model, const SceneObject& part) {
  for (const SceneObject* each = &part; each && each != &model; each = each->parent())
    if (!each->activeSelf()) return false;
  return true;
}

}  // namespace

void PrefabPreviewWidget::onCreated() {
  // SetCameraAimComposerScreenX() writes to the aim without a check, so it has to exist from the
  // start.
  if (!_camera->aim) _camera->aim.emplace();
  // Keeps its place in the world, so the pedestal doesn't jump when it becomes a child of the
  // turntable.
  if (_pedestalTransform) _pedestalTransform->object().setParent(&_targetTransform->object(), Keep::World);
}

void PrefabPreviewWidget::ClearPreview() {
  _loadingWidget->setActive(true);
  if (_previewedGameObject) _previewedGameObject->destroy();
  // The other methods take null to mean that there is no model to turn or recolour.
  _previewedGameObject = nullptr;
}

void PrefabPreviewWidget::SetPreviewGameObject(const SceneObject& model,
                                               std::shared_ptr<AssetLoaderController> assetLoader,
                                               bool isPlayingPoseBreakAnimations) {
  ClearPreview();
  // ClearPreview() has just switched the loading widget on.
  _loadingWidget->setActive(false);
  SceneObject& copy = instantiate(model, &_targetTransform->object());
  _previewedGameObject = &copy;
  copy.transform().setLocalPosition({});
  // The copy brings along the layers of its source, but must be on the layer chosen for this
  // screen's turntable.
  SetLayerOfAll(copy, _targetTransform->object().layer());
  if (auto* preview = copy.find<ICharacterPreview>())
    preview->SetIsPlayingPoseBreakAnimations(isPlayingPoseBreakAnimations);
  if (auto* linker = copy.find<AssetLoaderControllerLinker>()) linker->Initialize(std::move(assetLoader));
}

void PrefabPreviewWidget::SetCameraSettings(const CameraSettings& settings) {
  stopRoutines();  // The camera may still be on its way to where it saw the model before.
  SetCameraPosition(settings.CameraPosition);
  SetTargetRotation(settings.InitialRotation);
}

void PrefabPreviewWidget::UpdateCharacterPreview(const SceneObject& model, const CameraSettings& settings,
                                                 std::shared_ptr<AssetLoaderController> assetLoader,
                                                 const Ref<Material>& lockedMaterial,
                                                 bool isPlayingPoseBreakAnimations) {
  SetPreviewGameObject(model, std::move(assetLoader), isPlayingPoseBreakAnimations);
  SetCameraSettings(settings);
  if (lockedMaterial) SetLockedMaterial(lockedMaterial);
}

// ---- The camera

void PrefabPreviewWidget::SetCameraPosition(Vec3 position) {
  _cameraPosition = position;
  _camera->transform().setLocalPosition(position);
}

void PrefabPreviewWidget::SetCameraAimComposerScreenX(float screenX) {
  _camera->aim->screenPosition.x = screenX;
}

void PrefabPreviewWidget::SetSceneOffsetFromAspectRatio(Vec3 tabletRatioOffset) {
  // Without a scene to move, the model's position on the screen stays unchanged as well.
  if (!_main3DSceneTransform) return;
  _main3DSceneTransform->setLocalPosition(DeviceRatioUtils::HasTabletRatio() ? tabletRatioOffset : Vec3{});
  SetCameraAimComposerScreenX(kDefaultCameraAimComposerScreenX);
}

void PrefabPreviewWidget::MoveCameraPosition(Vec3 newPosition, bool shouldAnimate) {
  stopRoutines();
  if (shouldAnimate && !_moveCameraCurve.keys.empty())
    startRoutine(AnimateCamera(newPosition));
  else
    UpdatePositionAndRotation(newPosition);
}

Steps PrefabPreviewWidget::AnimateCamera(Vec3 target) {
  const Vec3 start = _cameraPosition;
  // Each pass changes _cameraPosition, so the loop ends as soon as the camera arrives, even if the
  // curve reaches 1 before the time is over.
  for (float time = 0; (target - _cameraPosition).length() > 1e-5f;) {
    time += Loop::delta();
    // A duration of 0 skips the division and arrives in the first frame. With 0.5 seconds,
    // progress is 0.5 after 0.25 seconds.
    const float progress = _moveCameraDuration > 0 ? time / _moveCameraDuration : 1;
    // A curve that never gets to 1 would move it for ever.
    UpdatePositionAndRotation(progress < 1 ? lerp(start, target, clamp01(_moveCameraCurve.at(progress)))
                                           : target);
    co_yield frame;
  }
  // Covers the last tiny distance that the loop tolerates.
  UpdatePositionAndRotation(target);
}

void PrefabPreviewWidget::UpdatePositionAndRotation(Vec3 newPosition) {
  // Must run before the new position is stored, since it compares the two. If the camera goes from
  // (0, 0, 1) to (1, 0, 0), the angle from new to old is -90, so a model at 30 degrees turns to
  // 120 and follows the camera.
  if (_previewedGameObject)
    SetTargetRotation(_previewedGameObject->transform().rotation().eulerAngles().y -
                      SignedAngleAboutVertical(newPosition, _cameraPosition));
  SetCameraPosition(newPosition);
}

// ---- The model

void PrefabPreviewWidget::onDrag(const PointerEvent& event) {
  // At the default sensitivity, a movement of 10 pixels in x turns the table by -3 degrees.
  if (_previewedGameObject) _targetTransform->turn({0, -event.movement.x * _dragSensitivity, 0});
}

void PrefabPreviewWidget::SetTargetRotation(float rotationAngle) {
  if (_previewedGameObject)
    _previewedGameObject->transform().setRotation(Quaternion::about(Vec3::up, rotationAngle));
}

void PrefabPreviewWidget::SetLockedMaterial(const Ref<Material>& material) {
  const auto has = [&material](const char* texture) { return material->has(texture); };
  // The null checks come first because the texture test uses the material.
  if (!_previewedGameObject || !material || !std::ranges::all_of(kHologramTextures, has)) return;
  for (Renderer* renderer : _previewedGameObject->findAllBelow<Renderer>(Search::All)) {
    // Parts that the model keeps switched off stay as they are.
    if (!renderer->enabled() || !IsSwitchedOnWithin(*_previewedGameObject, renderer->object())) continue;
    Material& own = renderer->ownMaterial();
    // Takes over only the shader and the three textures; no other value is copied from the locked
    // material.
    own.setShader(material->shader());
    for (const char* texture : kHologramTextures) own.setTexture(texture, material->texture(texture));
  }
}

void PrefabPreviewWidget::SetInteractable(bool isInteractable) {
  _interactImage->setCatchesTouches(isInteractable);
}

}  // namespace Tessarin
