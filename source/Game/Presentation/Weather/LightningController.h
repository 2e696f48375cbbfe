#pragma once
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"
#include "engine/tweens/Tween.h"

namespace engine {
class PostProcessVolume;
struct ColorGrading;
}  // namespace engine

namespace Tessarin {

// Each range consists of the lowest and the highest value. Times are in seconds. An intensity of 1 doubles
// the light.
struct LightningControllerFields {
  Vec2 _minMaxFlashesIntensity{1.2f, 2};
  Vec2 _minMaxDelayBetweenFlashes{3, 7};
  Vec2 _lightningMinMaxDuration{0.13f, 0.2f};
  float _doubleFlashesProbability = 0.66f;
  Vec2 _doubleFlashesMinMaxInterval{0.16f, 0.2f};
};

// Creates thunder and flashes of the whole screen at random times. The flashes need colour grading in the
// scene's global volume. Without it there is only thunder, and the first thunder comes at once.
class LightningController : public Component, LightningControllerFields {
 public:
  void TriggerLightning();  // Ends a flash that is still running.

 protected:
  void onStart() override;
  void onUpdate() override;
  void onDestroyed() override;

 private:
  struct Flash {
    float Duration = 0;
    float Intensity = 0;
  };

  Flash DrawFlash() const;
  void AppendFlash(Flash flash);
  Tween TweenExposure(float to, float seconds);
  void UpdateFlashAnimation();
  void OnFlashCompleted();
  void SetPostExposure(float value);
  ColorGrading* FindColorGrading() const;

  Ref<PostProcessVolume> _volume;
  float _remainingTime = 0;  // The time until the next lightning.
  float _exposureValue = 0;
  Tween _currentLightingSequence;
};

}  // namespace Tessarin
