/*
 * Each triggered sequence runs as its own routine, which adds its gains to the camera's noise,
 * waits, and takes them off again. The gains are shared, so a counter of the shakes in progress
 * tells when they must be back at zero. FxHelper knows the player only while it is enabled.
 */
#include "Game/Presentation/Cameras/CameraShakePlayer.h"

#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::CameraShakePlayer, engine::Component,
                               Tessarin::CameraShakePlayerFields>;

namespace Tessarin {

void CameraShakePlayer::validate() { LinkRequired(*this, _virtualCamera, "_virtualCamera"); }

void CameraShakePlayer::onCreated() { Rest(); }
void CameraShakePlayer::onEnabled() { FxHelper::AddCameraShakePlayer(this); }

void CameraShakePlayer::onDisabled() {
  FxHelper::RemoveCameraShakePlayer(this);
  // A routine stopped during a shake never takes its gains off, so Rest() must follow.
  stopRoutines();
  Rest();
}

RigNoise& CameraShakePlayer::GetNoise() {
  auto& noise = _virtualCamera->noise;
  return noise ? *noise : noise.emplace();
}

void CameraShakePlayer::Rest() {
  _runningShakes = 0;
  GetNoise().amplitudeGain = GetNoise().frequencyGain = 0;
}

void CameraShakePlayer::Trigger(const CameraShakeTemplate& cameraShake) {
  if (activeAndEnabled()) startRoutine(PlaySequence(cameraShake));
}

// Takes a copy, because the routine runs on after Trigger() has returned.
Steps CameraShakePlayer::PlaySequence(CameraShakeTemplateFields shake) {
  GetNoise().profile = shake.NoiseProfile;
  for (int played = 0; played < shake.QuantityOfShakes; ++played) {
    if (played > 0) co_yield seconds(shake.SecondsBetweenShakes);
    ++_runningShakes;
    // Overlapping gains of 0.5 and 0.3 give 0.8, then 0.3 once the first shake has ended.
    GetNoise().amplitudeGain += shake.AmplitudeGain;
    GetNoise().frequencyGain += shake.FrequencyGain;
    co_yield seconds(shake.ShakeDuration);
    GetNoise().amplitudeGain -= shake.AmplitudeGain;
    GetNoise().frequencyGain -= shake.FrequencyGain;
    if (--_runningShakes == 0) Rest();  // Rounding would leave a tremble.
  }
}

}  // namespace Tessarin
