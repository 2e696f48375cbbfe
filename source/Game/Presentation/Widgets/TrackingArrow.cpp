/*
 * Places an arrow at the edge of the screen, in the direction of an object outside it. After
 * Initialize, onLateUpdate compares the positions of camera and object with the last ones, and on
 * a change first moves the arrow and then decides whether it is shown. The base class leaves
 * hiding to the listeners of its event, while TrackingArrowMob switches the arrow itself.
 */
#include "Game/Presentation/Widgets/TrackingArrow.h"

#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "engine/camera/Camera.h"
#include "engine/maths/Rect.h"

template struct reflect::Class<Tessarin::TrackingArrow, engine::Component, Tessarin::TrackingArrowFields>;
template struct reflect::Class<Tessarin::TrackingArrowMob, Tessarin::TrackingArrow>;

namespace Tessarin {
namespace {

// Returns where on the screen the object is, as shares of it. What lies so far below the screen that it is behind the
// camera would appear mirrored, so it only gets its direction.
Vec2 FindOnScreen(const SceneObject& object, const Camera& camera) {
  const Vec3 seen = camera.worldToViewport(object.transform().position());
  const Vec2 middle{0.5f, 0.5f}, offset = Vec2{seen.x, seen.y} - middle;
  // Behind the camera the direction is reversed and gets the length 2. The corners are only about
  // 0.71 from the middle, so the result is outside the screen: (0.5, 0.9) becomes (0.5, -1.5).
  return seen.z > 0 ? middle + offset : middle - offset.normalized() * 2;
}

// With margins of 0.02, -1.5 becomes 0.02 and 1.3 becomes 0.98, while 0.4 stays.
float KeepInsideMargins(float fraction, float lowMargin, float highMargin) {
  return fraction < lowMargin ? lowMargin : std::min(fraction, 1 - highMargin);
}

}  // namespace

void TrackingArrow::Initialize(Ref<const GameScreenCanvasController> canvasController,
                               Ref<const Camera> mainCamera, CharacterDataPtr heroData) {
  _canvasController = std::move(canvasController);
  _camera = std::move(mainCamera);
  _heroData = std::move(heroData);
  _lastCameraPosition = _lastTrackedObjectPosition = {};
  UpdatePosition();
  UpdateVisibility();
}

void TrackingArrow::onLateUpdate() {
  if (!_camera) return;
  // Without an object ShouldShow is false, so the base class raises its event if the arrow is
  // shown, and a mob's arrow disappears.
  if (!_objectToFollow) return UpdateVisibility();
  const Vec3 cameraPosition = _camera->transform().position(),
             trackedPosition = _objectToFollow->transform().position();
  if (cameraPosition == _lastCameraPosition && trackedPosition == _lastTrackedObjectPosition) return;
  UpdatePosition();
  UpdateVisibility();
  _lastCameraPosition = cameraPosition;
  _lastTrackedObjectPosition = trackedPosition;
}

void TrackingArrow::UpdatePosition() {
  if (!_objectToFollow || !_camera) return;
  const Vec2 seen = FindOnScreen(*_objectToFollow, *_camera);
  const float x = KeepInsideMargins(seen.x, _leftOffsetPercent, _rightOffsetPercent);
  const float y = KeepInsideMargins(seen.y, _bottomOffsetPercent, _topOffsetPercent);
  // Measured from the middle to the limited position, so 0 is the right edge and 90 the top.
  const float angle = toDegrees(std::atan2(y - 0.5f, x - 0.5f));
  const float cameraPitch = _camera->transform().rotation().eulerAngles().x;
  Transform& arrow = _arrowObject->transform();
  arrow.setPosition(_camera->viewportToWorld({x, y, _canvasController->GetPlaneDistance()}));
  // At the right edge z is -90. At the top it is -180, which the half turn about x turns upright
  // again.
  arrow.setRotation(Quaternion::fromEuler({cameraPitch + 180, 0, -90 - angle}));
}

void TrackingArrow::UpdateVisibility() {
  const bool isShown = _arrowObject->activeSelf(), shouldShow = ShouldShow();
  if (isShown && !shouldShow) OnShouldHideTrackingObject();
  if (isShown || !shouldShow) return;
  // The arrow may still be where it was last shown, so it is moved before it appears.
  UpdatePosition();
  SetVisibility(true);
}

bool TrackingArrow::ArrowShouldBeVisible(const SceneObject& objectToFollow, const Camera& camera) const {
  // Tests the whole screen without the margins, so an object close to the edge has no arrow yet.
  return !Rect{0, 0, 1, 1}.contains(FindOnScreen(objectToFollow, camera));
}

bool TrackingArrowMob::ArrowShouldBeVisible(const SceneObject& objectToFollow, const Camera& camera) const {
  return TrackingArrow::ArrowShouldBeVisible(objectToFollow, camera) && objectToFollow.active();
}

void TrackingArrowMob::SetVisibility(bool isVisible) {
  if (!_arrowObject) return;
  // A disabled component gets no onLateUpdate, which could otherwise show the arrow again at the
  // next movement.
  setEnabled(isVisible);
  _arrowObject->setActive(isVisible);
}

}  // namespace Tessarin
