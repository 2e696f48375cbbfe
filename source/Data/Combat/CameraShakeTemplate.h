/*
 * Describes a camera shake as data: the noise to play, its gains, and how long and how often it
 * runs.
 */
#pragma once
#include "Data/Templates/Template.h"
#include "engine/camera/CameraNoiseProfile.h"

namespace Tessarin {

struct CameraShakeTemplateFields {
  Ref<CameraNoiseProfile> NoiseProfile;
  float AmplitudeGain = 1;
  float FrequencyGain = 1;
  float ShakeDuration = 0.5f;  // Seconds.
  std::int32_t QuantityOfShakes = 1;
  float SecondsBetweenShakes = 1;
};
// The fields have their own struct, which the reflection registration names next to the template.
struct CameraShakeTemplate : Template, CameraShakeTemplateFields {};

}  // namespace Tessarin
