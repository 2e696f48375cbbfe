#pragma once
#include "Data/Combat/CameraShakeTemplate.h"
#include "engine/camera/RigCamera.h"

namespace Tessarin {

struct CameraShakePlayerFields {
  Ref<RigCamera> _virtualCamera;  // The one on the same object, unless the file names another.
};

// Shakes a rig camera by raising the gains of its noise for a while. FxHelper plays each shake on every enabled player,
// so whichever camera is live shakes. Disabling it ends all shakes.
class CameraShakePlayer : public Component, CameraShakePlayerFields {
 public:
  // Sequences that run at the same time add up their gains, with the noise profile of the latest.
  void Trigger(const CameraShakeTemplate& cameraShake);

 protected:
  void validate() override;
  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;

 private:
  Steps PlaySequence(CameraShakeTemplateFields shake);
  RigNoise& GetNoise();
  void Rest();

  int _runningShakes = 0;
};

}  // namespace Tessarin
