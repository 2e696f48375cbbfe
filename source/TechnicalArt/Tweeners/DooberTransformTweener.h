#pragma once
#include "Data/Configurations/TweenerConfigurations.h"
#include "TechnicalArt/Tweeners/IDooberTweener.h"
#include "engine/tweens/Tween.h"

namespace Tessarin {

struct DooberTransformTweenerFields {
  Ref<Transform> _endTransform;
  Ref<TransformTweenerConfiguration> _config;
};

// Homes its object in on a target that may move, at a speed that follows a curve, until it is within the arrival
// radius. It stops without a report when the target is destroyed.
class DooberTransformTweener : public Component, public IDooberTweener, DooberTransformTweenerFields {
 public:
  Event<> OnEndTransformReached;

  void SetDooberProperties(Ref<TransformTweenerConfiguration> config, Ref<Transform> endTransform);

  void PlayDoober() override;  // Ignored while a step is under way.
  void KillDoober() override;
  void ResetDoober() override;  // Back to where the last play began, if there was one.

 protected:
  void onUpdate() override;
  void onDestroyed() override { KillDoober(); }

 private:
  void UpdateMovement();

  bool _isBeingCollected = false;
  float _collectionDuration = 0;  // Seconds since the play began, up to the end of the speed curve.
  std::optional<Vec3> _startPosition;
  Tween _currentDooberTween;  // The step of one frame.
};

}  // namespace Tessarin
