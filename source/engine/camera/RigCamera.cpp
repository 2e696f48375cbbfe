#include "engine/camera/RigCamera.h"

#include "engine/camera/Camera.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::RigCamera, engine::Component, engine::RigCameraFields>;

namespace engine {
namespace {

EnabledList<RigCamera> enabledRigCameras;

// The rotation without any roll that turns a direction of the camera's own space onto one in the world.
Quaternion levelRotation(Vec3 seen, Vec3 direction) {
  const float reach = std::hypot(seen.y, seen.z);
  const float elevation = std::asin(std::clamp(direction.y / reach, -1.0f, 1.0f));
  const float pitch = std::atan2(seen.y, seen.z) - elevation;
  const float yaw = std::atan2(direction.x, direction.z) - std::atan2(seen.x, reach * std::cos(elevation));
  return Quaternion::fromEuler({toDegrees(pitch), toDegrees(yaw), 0});
}

}  // namespace

void RigCamera::onEnabled() {
  enabledRigCameras.add(*this);
  framed_ = nullptr;
}

void RigCamera::onDisabled() { enabledRigCameras.remove(*this); }

void RigCamera::updateAll(float seconds) {
  enabledRigCameras.forEach([seconds](RigCamera& camera) {
    try {
      camera.update(seconds);
    } catch (...) {
      logError(std::current_exception(), "the rig camera \"" + camera.object().name() + "\" failed", &camera);
    }
  });
}

RigCamera* RigCamera::liveAmong(std::uint32_t layers) {
  RigCamera* live = nullptr;
  enabledRigCameras.forEach([&](RigCamera& camera) {
    if (layers >> camera.object().layer() & 1 && (!live || camera.priority >= live->priority)) live = &camera;
  });
  return live;
}

void RigCamera::update(float seconds) {
  const std::vector<RigExtension*> extensions = object().findAll<RigExtension>();
  const auto finish = [&](RigStage stage) {
    for (RigExtension* extension : extensions)
      if (extension->enabled()) extension->afterStage(*this, stage, state_, seconds);
  };
  state_ = {transform().position(), {}, transform().rotation(), fieldOfView, Camera::aspect()};
  if (framing && follow) frameTarget(seconds);
  finish(RigStage::Body);
  if (aim && lookAt) aimAtTarget();
  finish(RigStage::Aim);
  if (noise && noise->profile) addNoise(seconds);
  finish(RigStage::Noise);
  finish(RigStage::Final);
}

void RigCamera::frameTarget(float seconds) {
  const Vec3 goal =
      follow->position() + framing->offset - state_.rotation * Vec3::forward * framing->distance;
  if (std::exchange(framed_, follow) != follow || framing->damping <= 0) {
    state_.rawPosition = goal;
    velocity_ = {};
  } else if (seconds > 0) {
    state_.rawPosition = smoothDamp(state_.rawPosition, goal, velocity_, framing->damping, seconds);
  }
  transform().setPosition(state_.rawPosition);
}

void RigCamera::aimAtTarget() {
  const Vec3 direction = (lookAt->position() + aim->offset - state_.correctedPosition()).normalized();
  if (direction == Vec3{}) return;
  const float height = std::tan(toRadians(state_.fieldOfView) / 2);
  const Vec2 point = aim->screenPosition * 2 - Vec2{1, 1};
  state_.rotation =
      levelRotation(Vec3{point.x * height * state_.aspect, point.y * height, 1}.normalized(), direction);
  transform().setRotation(state_.rotation);
}

// The time is summed up, so that a change of the frequency doesn't make the picture jump.
void RigCamera::addNoise(float seconds) {
  noiseTime_ += seconds * noise->frequencyGain;
  if (noise->amplitudeGain == 0) return;
  const CameraNoiseProfile::Sample sample = noise->profile->at(noiseTime_);
  state_.positionCorrection += state_.rotation * sample.position * noise->amplitudeGain;
  state_.rotation = state_.rotation * Quaternion::fromEuler(sample.angles * noise->amplitudeGain);
}

}  // namespace engine
