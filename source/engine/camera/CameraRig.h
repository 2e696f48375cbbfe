#pragma once
#include "engine/camera/RigCamera.h"

namespace engine {

struct CameraRigFields {
  float blendSeconds = 0;      // Of game time, from one rig camera to the next. With 0 it cuts.
  std::uint32_t layers = ~0u;  // It looks only at the rig cameras whose objects are on these layers.
};

// Stands beside a Camera, and gives it the place and the field of view of the live RigCamera in every frame. That is
// the enabled one with the highest priority, and of several such the one that was enabled last.
class CameraRig : public Component, public CameraRigFields {
 public:
  RigCamera* live() const { return live_.get(); }  // As of the last frame.

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void update(float seconds);
  void show(const CameraState& state);

  static const LoopHook updateAll_;
  Ref<RigCamera> live_;
  std::optional<CameraState> shown_, blendFrom_;
  float blendedSeconds_ = 0;
};

}  // namespace engine
