/*
 * Moves the world map's camera by finger, by the glide after a swipe, or along a curve. The input
 * handlers drag the camera and start the glide, onUpdate() advances the glide or the curve by one
 * frame, and the LookAt methods either jump or start a curve that can be awaited. All of them move
 * it through TranslateTo(), which can hold it within the map. Setup() comes first, as it supplies
 * the bounds and the plane on which finger positions are measured.
 */
#include "Game/WorldMap/WorldMapCameraController.h"

#include "Game/Input/WorldMapInputProcessor.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/camera/RigCamera.h"
#include "engine/physics/Collider.h"

template struct reflect::Class<Tessarin::WorldMapCameraController, engine::Component,
                               Tessarin::WorldMapCameraControllerFields>;

namespace Tessarin {

void WorldMapCameraController::Setup(Ref<WorldMapInputProcessor> inputProcessor) {
  _inputProcessor = std::move(inputProcessor);
  _inputProcessor->OnInteractionStarted.add(this, &WorldMapCameraController::HandlePanStarted);
  _inputProcessor->OnPanPerformed.add(this, &WorldMapCameraController::HandlePanPerformed);
  _inputProcessor->OnPanEnded.add(this, &WorldMapCameraController::HandlePanEnded);
  const float height = _xzAlignedMap->transform().position().y;
  // A level plane at the map's height. Finger movements on the screen are turned into distances on
  // it.
  _hitPlane = {Vec3::up, height};
  // Worked out once, from the camera and map as they are at this moment.
  _cameraBounds = CameraUtils::XZBoundsForPlane(*_camera, _xzAlignedMap->bounds(), height);
}

void WorldMapCameraController::Teardown() {
  // Lets it be called twice, or without a Setup().
  if (!_inputProcessor) return;
  _inputProcessor->OnInteractionStarted.remove(this);
  _inputProcessor->OnPanPerformed.remove(this);
  _inputProcessor->OnPanEnded.remove(this);
  _inputProcessor = nullptr;
}

// ---- The finger

void WorldMapCameraController::HandlePanStarted() {
  if (!IsMapInteractable()) return;
  // A touch stops the glide where it is.
  _isEaseOutAnimationInProgress = false;
  _isCameraPanningInProgress = false;
}

std::optional<Vec3> WorldMapCameraController::GetWorldDelta(const IInputFrameData& previousFrame,
                                                            const IInputFrameData& currentFrame) const {
  return CameraUtils::WorldSpaceDeltaFromScreenSpacePoints(*_camera, previousFrame.Position,
                                                           currentFrame.Position, _hitPlane);
}

void WorldMapCameraController::HandlePanPerformed(const IInputFrameData& previousFrame,
                                                  const IInputFrameData& currentFrame) {
  if (!IsMapInteractable()) return;
  _isCameraPanningInProgress = true;
  // The camera goes against the finger, so that the map seems to move with it: a drag of 2 units
  // to the right takes the camera 2 to the left. Without a delta this frame's movement is dropped.
  if (const auto delta = GetWorldDelta(previousFrame, currentFrame)) TranslateTo(GetPosition() - *delta);
}

void WorldMapCameraController::HandlePanEnded(const IInputFrameData& previousFrame,
                                              const IInputFrameData& currentFrame) {
  if (!IsMapInteractable()) return;
  const auto delta = GetWorldDelta(previousFrame, currentFrame);
  const double seconds = currentFrame.Timestamp - previousFrame.Timestamp;
  // Two frames with the same timestamp give no speed, and would divide by zero.
  if (!delta || seconds == 0) return;
  const Vec3 velocity = *delta / static_cast<float>(seconds);
  // A slow release leaves the camera where it is. A last movement of 3 units in 0.5 seconds is a
  // speed of 6; with a minimum of 4 it starts a glide.
  if (velocity.length() <= _configuration->MinSpeedToTriggerCameraEasing) return;
  // Against the finger, as in HandlePanPerformed().
  _easingVelocity = -velocity;
  _isEaseOutAnimationInProgress = true;
}

// ---- Movement

Vec3 WorldMapCameraController::GetPosition() const { return _virtualCamera->transform().position(); }

// With the constraint on, a target outside the bounds ends at their edge: an x of 12 with a
// maximum of 10 becomes 10. A curve that leads further out runs on for its full time, while the
// camera rests at the edge.
void WorldMapCameraController::TranslateTo(Vec3 position) {
  if (_configuration->ConstrainCameraToMap)
    position = MathUtils::Clamped(position, _cameraBounds.min(), _cameraBounds.max());
  _virtualCamera->transform().setPosition(position);
}

// A glide goes before a curve, which stands still meanwhile because its time grows only in
// FollowCurve().
void WorldMapCameraController::onUpdate() {
  if (_isEaseOutAnimationInProgress)
    Glide();
  else if (_curveAnimation)
    FollowCurve();
}

void WorldMapCameraController::Glide() {
  // The squared speed, against a limit that designers have set with that in mind.
  if (_easingVelocity.squaredLength() <= _configuration->EaseOutEndSpeed) {
    _isEaseOutAnimationInProgress = false;
    return;
  }
  // Slows towards zero over several frames. As the limit above is compared with the square, a
  // value of 0.25 ends the glide at a speed of 0.5.
  _easingVelocity = smoothDamp(_easingVelocity, {}, _easingDeceleration,
                               _configuration->EaseOutDurationSeconds, Loop::delta());
  // The height is left out, so a glide never changes the zoom.
  TranslateTo(GetPosition() + MathUtils::WithY(_easingVelocity * Loop::delta(), 0));
}

void WorldMapCameraController::FollowCurve() {
  const std::shared_ptr<CurveAnimation> animation = _curveAnimation;
  const float time = animation->Duration > 0 ? animation->Time / animation->Duration : 1;
  // Drawn before the time advances, so the first frame is the start of the curve. With a duration
  // of 1 and frames of 0.4 seconds the curve is read at 0, 0.4, 0.8 and 1.2, and dropped after the
  // last.
  TranslateTo(animation->InitialPosition + animation->DistanceToTravel * animation->AnimationCurve.at(time));
  animation->Time += Loop::delta();
  if (time >= 1) _curveAnimation.reset();
}

void WorldMapCameraController::CancelCameraAnimations() {
  _isEaseOutAnimationInProgress = false;
  // This also ends the wait in DoCurveBasedAnimationAsync(), which finds its animation gone in the
  // next frame.
  _curveAnimation.reset();
}

// The camera is tilted, and the positions are made for its usual height. It comes down along its view, so that the same
// place stays in the middle.
Vec3 WorldMapCameraController::GetZoomedInPosition(Vec3 positionOnMap) const {
  const Vec3 usual = MathUtils::WithY(positionOnMap, _configuration->DefaultFixedHeight);
  const Vec3 view = _virtualCamera->transform().forward();
  // From a height of 20 to one of 8 with a view of (0, -0.8, 0.6), the factor is -12 / -0.8 = 15,
  // which moves the camera 12 down and 9 forward. The view must not be level, or this divides by
  // zero.
  return usual + view * ((_configuration->ZoomedHeight - usual.y) / view.y);
}

void WorldMapCameraController::LookAtZoomedIn(Vec3 positionOnMap) {
  CancelCameraAnimations();
  TranslateTo(GetZoomedInPosition(positionOnMap));
}

void WorldMapCameraController::LookAtZoomedOut(Vec3 positionOnMap) {
  CancelCameraAnimations();
  TranslateTo(MathUtils::WithY(positionOnMap, _configuration->DefaultFixedHeight));
}

// Starts from wherever the camera is and returns when the curve has ended, was cancelled or
// replaced, or the component is disabled. The caller isn't told which.
Task<> WorldMapCameraController::DoCurveBasedAnimationAsync(Vec3 finalPosition, Curve animationCurve,
                                                            float duration) {
  _isEaseOutAnimationInProgress = false;
  const Vec3 start = GetPosition();
  const auto animation = std::make_shared<CurveAnimation>(
      CurveAnimation{std::move(animationCurve), duration, start, finalPosition - start});
  // Replaces a curve that is still running. Its waiter compares pointers, so it ends without
  // taking the new curve for its own.
  _curveAnimation = animation;
  // Without a duration the camera jumps at once, and the loop below isn't entered.
  if (duration <= 0) {
    _curveAnimation.reset();
    TranslateTo(finalPosition);
  }
  while (_curveAnimation == animation && activeAndEnabled()) co_await nextFrame();
}

Task<> WorldMapCameraController::LookAtZoomInAnimationAsync(Vec3 positionOnMap, Curve animationCurve,
                                                            float duration) {
  return DoCurveBasedAnimationAsync(GetZoomedInPosition(positionOnMap), std::move(animationCurve), duration);
}
Task<> WorldMapCameraController::LookAtZoomOutAnimationAsync(Vec3 positionOnMap, Curve animationCurve,
                                                             float duration) {
  return DoCurveBasedAnimationAsync(MathUtils::WithY(positionOnMap, _configuration->DefaultFixedHeight),
                                    std::move(animationCurve), duration);
}
Task<> WorldMapCameraController::LookAtAnimationAsync(Vec3 positionOnMap, Curve animationCurve,
                                                      float duration) {
  // A pan is a zoom-out to another place: it ends at the usual height, even when it starts zoomed
  // in.
  return LookAtZoomOutAnimationAsync(positionOnMap, std::move(animationCurve), duration);
}

Task<> WorldMapCameraController::LookAtZoomInAnimationAsync(Vec3 positionOnMap) {
  return LookAtZoomInAnimationAsync(positionOnMap, _configuration->DefaultZoomAnimationCurve,
                                    _configuration->DefaultZoomDurationSeconds);
}
Task<> WorldMapCameraController::LookAtZoomOutAnimationAsync(Vec3 positionOnMap) {
  return LookAtZoomOutAnimationAsync(positionOnMap, _configuration->DefaultZoomAnimationCurve,
                                     _configuration->DefaultZoomDurationSeconds);
}
// Pans have a configured curve and duration of their own, apart from those shared by the two
// zooms.
Task<> WorldMapCameraController::LookAtAnimationAsync(Vec3 positionOnMap) {
  return LookAtAnimationAsync(positionOnMap, _configuration->DefaultLookAtAnimationCurve,
                              _configuration->DefaultLookAtDurationSeconds);
}

}  // namespace Tessarin
