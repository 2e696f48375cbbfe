#pragma once
#include "Data/Configurations/TweenerConfigurations.h"
#include "TechnicalArt/Tweeners/IDooberTweener.h"
#include "engine/tweens/Tween.h"

namespace Tessarin {

struct DooberTransformTweenerFields {
  Ref<Transform> _endTransform;
  Ref<TransformTweenerConfiguration> _config;
};

// Moves its object towards a target that may itself move, at a speed that follows a curve, until it is within
// the arrival radius. When the target is destroyed, it stops without raising the event.
class DooberTransformTweener : public Component, public IDooberTweener, DooberTransformTweenerFields {
 public:
  Event<> OnEndTransformReached;

  void SetDooberProperties(Ref<TransformTweenerConfiguration> config, Ref<Transform> endTransform);

  void PlayDoober() override;  // Ignored while the object is moving.
  void KillDoober() override;
  void ResetDoober() override;  // Returns the object to the place where the last play began.

 protected:
  void onUpdate() override;
  void onDestroyed() override { KillDoober(); }

 private:
  void UpdateMovement();

  bool _isBeingCollected = false;
  float _collectionDuration = 0;  // Seconds since the start, at most the length of the speed curve.
  std::optional<Vec3> _startPosition;
  Tween _currentDooberTween;  // The movement in the present frame.
};

}  // namespace Tessarin
