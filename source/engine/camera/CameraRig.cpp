#include "engine/camera/CameraRig.h"

#include "engine/camera/Camera.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::CameraRig, engine::Component, engine::CameraRigFields>;

namespace engine {
namespace {

EnabledList<CameraRig> enabledRigs;

CameraState blended(const CameraState& from, const CameraState& to, float fraction) {
  const float eased = fraction * fraction * (3 - 2 * fraction);
  return {.rawPosition = lerp(from.correctedPosition(), to.correctedPosition(), eased),
          .rotation = slerp(from.rotation, to.rotation, eased),
          .fieldOfView = lerp(from.fieldOfView, to.fieldOfView, eased),
          .aspect = to.aspect};
}

}  // namespace

const LoopHook CameraRig::updateAll_(LoopPlace::RigCameras, [] {
  RigCamera::updateAll(Loop::delta());
  enabledRigs.forEach([](CameraRig& rig) { rig.update(Loop::delta()); });
});

void CameraRig::onEnabled() { enabledRigs.add(*this); }

void CameraRig::onDisabled() {
  enabledRigs.remove(*this);
  live_ = nullptr;
  shown_.reset();
}

// A blend starts from what was last shown, so one that is interrupted by the next doesn't jump.
void CameraRig::update(float seconds) {
  RigCamera* const live = RigCamera::liveAmong(layers);
  if (std::exchange(live_, live) != live) {
    blendFrom_ = shown_;
    blendedSeconds_ = 0;
  }
  if (!live) return;
  blendedSeconds_ += seconds;
  if (blendedSeconds_ >= blendSeconds) blendFrom_.reset();
  show(blendFrom_ ? blended(*blendFrom_, live->state(), blendedSeconds_ / blendSeconds) : live->state());
}

void CameraRig::show(const CameraState& state) {
  shown_ = state;
  transform().setPosition(state.correctedPosition());
  transform().setRotation(state.rotation);
  if (Camera* camera = object().find<Camera>()) camera->setFieldOfView(state.fieldOfView);
}

}  // namespace engine
