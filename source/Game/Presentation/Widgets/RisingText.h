#pragma once
#include "Game/Presentation/Widgets/WorldSpaceTransformFollower.h"
#include "engine/canvas/Label.h"
#include "engine/maths/Random.h"
#include "engine/tweens/Tweens.h"
#include "framework/Names.h"

namespace Tessarin {

struct RisingTextFields {
  Ref<WorldSpaceTransformFollower> _transformFollower;
  Ref<Label> _text;
};

// Base of the pooled texts that rise from a character, grow and fade out. Both kinds of configuration have
// the same names for distances and durations.
class RisingText : public Component, protected RisingTextFields {
 public:
  float GetTextAlpha() const { return _text->color().a; }
  void SetTextAlpha(float alpha);
  void KillTweens();

 protected:
  void onDestroyed() override { KillTweens(); }

  // Clears the text.
  void Reset(Ref<Transform> anchor, Ref<const ILocalizationProvider> localizationProvider);
  void ShowText(Text text, Color color, int fontSize);  // Keeps the opacity, which is being animated.

  template <class Configuration>
  static Vec3 DrawFinalLocalPosition(const Configuration& config) {
    const float x = Random::cosmetic().floatIn(-config.FloatXMaxDistance, config.FloatXMaxDistance);
    return {x, Random::cosmetic().floatIn(config.FloatYMinDistance, config.FloatYMaxDistance), 0};
  }

  template <class Configuration>
  void Rise(Transform& visual, const Configuration& config) {
    ResetVisual(visual);
    const float duration = config.DisplayDuration, scale = config.FinalScaleSize;
    _tweens.push_back(
        tweenLocalPosition(visual, DrawFinalLocalPosition(config), duration).ease(config.MoveEase));
    _tweens.push_back(tweenScale(visual, {scale, scale, scale}, duration));
    FadeOut([this](float alpha) { SetTextAlpha(alpha); }, duration, config.FadeDuration);
  }
  // Fades out from opaque, during the last part of the display duration.
  void FadeOut(std::function<void(float)> setAlpha, float displayDuration, float fadeDuration);

  Ref<const ILocalizationProvider> _localizationProvider;

 private:
  void ResetVisual(Transform& visual);

  std::vector<Tween> _tweens;
};

}  // namespace Tessarin
