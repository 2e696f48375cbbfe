/*
 * Follows a target in steps of one frame. PlayDoober() notes the start and makes the first step,
 * and onUpdate() then checks the arrival and makes the next one from the target's present
 * position. Each step is a short tween that replaces the one before. SetDooberProperties() has to
 * be called before PlayDoober(), which uses the configuration and the target without a check.
 */
#include "TechnicalArt/Tweeners/DooberTransformTweener.h"

#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::DooberTransformTweener, engine::Component,
                               Tessarin::DooberTransformTweenerFields>;

namespace Tessarin {

void DooberTransformTweener::SetDooberProperties(Ref<TransformTweenerConfiguration> config,
                                                 Ref<Transform> endTransform) {
  _config = std::move(config);
  _endTransform = std::move(endTransform);
}

void DooberTransformTweener::PlayDoober() {
  if (_currentDooberTween.active()) return;
  _isBeingCollected = true;
  _collectionDuration = 0;
  _startPosition = transform().position();
  UpdateMovement();
}

void DooberTransformTweener::KillDoober() {
  _isBeingCollected = false;
  _currentDooberTween.kill();
}

void DooberTransformTweener::ResetDoober() {
  KillDoober();
  // Before the first play there is no start position, and the object stays where it is.
  if (_startPosition) transform().setPosition(*_startPosition);
}

void DooberTransformTweener::onUpdate() {
  if (!_isBeingCollected) return;
  if (!_endTransform) return KillDoober();
  const float squaredArrivalRadius = _config->ArrivalRadius * _config->ArrivalRadius;
  if ((_endTransform->position() - transform().position()).squaredLength() <= squaredArrivalRadius) {
    // Has to come before the event: a listener may call PlayDoober() again, which is ignored while
    // the tween is active, and a later kill would stop the new movement.
    KillDoober();
    OnEndTransformReached();
    return;
  }
  // Once the duration is over, progress stays at 1, and the object goes on at the curve's last
  // speed until it arrives.
  _collectionDuration = std::min(_collectionDuration + Loop::delta(), _config->Duration);
  UpdateMovement();
}

void DooberTransformTweener::UpdateMovement() {
  const float progress = _config->Duration > 0 ? _collectionDuration / _config->Duration : 1;
  // A Speed of 10 and a curve value of 0.5 give a stride of 0.1 in a frame of 0.02 seconds.
  const float stride = _config->Speed * _config->SpeedCurve.at(progress) * Loop::delta();
  _currentDooberTween.kill();
  // A stride past the target could jump to and fro across the arrival radius for ever.
  const Vec3 next = moveTowards(transform().position(), _endTransform->position(), stride);
  _currentDooberTween = tweenPosition(transform(), next, Loop::delta());
}

}  // namespace Tessarin
