#pragma once
#include "engine/camera/RigCamera.h"

namespace engine {

struct CameraRigFields {
  float blendSeconds = 0;      // Seconds of game time from one rig camera to the next; 0 cuts.
  std::uint32_t layers = ~0u;  // Only the rig cameras on these layers count.
};

// Stands beside a Camera and gives it, in every frame, the place and the field of view of the live RigCamera:
// the enabled one with the highest priority and, among equals, the one that was enabled last.
class CameraRig : public Component, public CameraRigFields {
 public:
  // Call it when what it shows was put elsewhere: it goes there at once, not in a blend.
  void cut() {
    shown_.reset();
    blendFrom_.reset();
  }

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
