#pragma once
#include "engine/camera/CameraNoiseProfile.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

class RigCamera;

// Where a rig camera wants the real one to be in this frame.
struct CameraState {
  Vec3 rawPosition;
  Vec3 positionCorrection;  // Set by noise and extensions. Each frame begins without one.
  Quaternion rotation;
  float fieldOfView = 60;  // Vertical, in degrees.
  float aspect = 1;

  Vec3 correctedPosition() const { return rawPosition + positionCorrection; }
};

enum class RigStage : std::uint8_t { Body, Aim, Noise, Final };

// A component beside a RigCamera that may change its state after each stage, while it is enabled.
class RigExtension : public Component {
 public:
  virtual void afterStage(const RigCamera& camera, RigStage stage, CameraState& state, float seconds) = 0;
};

// Keeps the follow target in the middle of the picture, without turning the camera.
struct RigFraming {
  float distance = 10;
  Vec3 offset;        // From the target to the point that is framed.
  float damping = 0;  // Seconds by which the camera lags behind.
};

// Turns the camera so that its target appears at a point of the viewport.
struct RigAim {
  Vec2 screenPosition{0.5f, 0.5f};
  Vec3 offset;  // From the target to the point that is looked at.
};

struct RigNoise {
  Ref<CameraNoiseProfile> profile;
  float amplitudeGain = 1, frequencyGain = 1;
};

struct RigCameraFields {
  int priority = 0;
  float fieldOfView = 60;
  Ref<Transform> follow, lookAt;
  std::optional<RigFraming> framing;
  std::optional<RigAim> aim;
  std::optional<RigNoise> noise;
};

// A virtual camera: a point of view that a CameraRig can give to a real camera. It works out its state once
// in each frame, after the late updates, stage by stage. Framing and aim move and turn its own object;
// without them, or without their targets, the object stays as it is.
class RigCamera : public Component, public RigCameraFields {
 public:
  const CameraState& state() const { return state_; }
  // Call it when its target was put elsewhere: it jumps there instead of lagging.
  void cut() { framed_ = {}; }

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  friend class CameraRig;
  static void updateAll(float seconds);
  static RigCamera* liveAmong(std::uint32_t layers);

  void update(float seconds);
  void frameTarget(float seconds);
  void aimAtTarget();
  void addNoise(float seconds);

  CameraState state_;
  // The target of the last frame. The camera jumps to a new target, and is damped only from then on.
  Ref<Transform> framed_;
  Vec3 velocity_;
  double noiseTime_ = 0;
};

}  // namespace engine
