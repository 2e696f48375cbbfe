#pragma once
#include "Data/Combat/CameraShakeTemplate.h"
#include "engine/camera/RigCamera.h"

namespace Tessarin {

struct CameraShakePlayerFields {
  Ref<RigCamera> _virtualCamera;  // If null, the one on the same object.
};

// Shakes a rig camera by increasing the gains of its noise for a while. FxHelper plays a shake on all enabled
// players, so that the active camera is always shaken. Disabling the component ends all shakes.
class CameraShakePlayer : public Component, CameraShakePlayerFields {
 public:
  // The gains of simultaneous shakes are added. They use the noise profile of the latest one.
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
