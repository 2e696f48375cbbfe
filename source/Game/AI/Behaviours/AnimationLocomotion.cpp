// The part of AnimationBehaviour that converts the character's movement to the animator's parameters in each
// frame.
#include "Data/Animation/AnimationTemplate.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"

namespace Tessarin {

namespace Anim = CharacterAnimationUtils;

namespace {

// Returns the value after one frame, for a value that takes that many seconds to change by 1.
template <class T>
T Approach(T value, T goal, float transitionTime) {
  // With a transition time of 0.3 s and a frame of 0.03 s, the value moves by at most 0.1. A time
  // of 0 or less jumps straight to the goal, which also avoids dividing by zero.
  return transitionTime > 0 ? moveTowards(value, goal, Loop::delta() / transitionTime) : goal;
}

}  // namespace

// The order matters: movement and turning are written to the animator first, because UpdateIdling
// reads these parameters back to decide whether the character stands still.
void AnimationBehaviour::onUpdate() {
  if (!_character->GetCharacterData()) return;
  UpdateLocomotion();
  UpdateTurning();
  UpdateLayers();
  // The flag is exchanged only once the clip has ended, so the event is raised in the first such
  // frame and not in the following ones.
  if (HasPlayedThrough(Anim::State::KnockedOut) && !std::exchange(_isKnockedOutCompletedEventSent, true))
    OnKnockedOutCompleted();
  UpdateIdling();
}

Vec2 AnimationBehaviour::GetTargetedLocomotion() const {
  const MovementBehaviour& movement = *_character->GetMovementBehaviour();
  const ActionModeCharacterData& data = *_character->GetCharacterData();
  const auto [blendValue, speedModifier] =
      movement.IsWalking()     ? std::pair(Anim::kWalkBlendTreeValue, data.WalkSpeedModifier)
      : movement.IsRunning()   ? std::pair(Anim::kRunBlendTreeValue, data.RunSpeedModifier)
      : movement.IsSprinting() ? std::pair(Anim::kSprintBlendTreeValue, data.SprintSpeedModifier)
                               : std::pair(0.f, 0.f);
  // The speed at which the blend value is reached. With a base speed of 4 and a walking modifier
  // of 0.5 it is 2, so walking to the right at 2 gives (0.5, 0).
  const float fullSpeed = speedModifier * movement.GetBaseSpeed();
  // A character in none of the three gaits has a modifier of 0 and ends here, before the division.
  if (fullSpeed <= 0 || !movement.IsMoving()) return {};

  const Vec2 forward = MathUtils::XZ(transform().forward()).normalized(), right{forward.y, -forward.x};
  return Vec2{dot(movement.GetSpeed(), right), dot(movement.GetSpeed(), forward)} * (blendValue / fullSpeed);
}

void AnimationBehaviour::UpdateLocomotion() {
  // The animator's parameters hold the smoothed value themselves, so a speed set from outside is
  // where the next frame continues.
  const Vec2 current{_animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeedX),
                     _animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeedY)};
  SetNormalizedMovementSpeed(Approach(current, GetTargetedLocomotion(), _moveTransitionTimeInSeconds));
}

void AnimationBehaviour::SetNormalizedMovementSpeed(Vec2 speed) {
  _animator->setFloat(Anim::FloatParameter::NormalizedMovementSpeed, speed.length());
  _animator->setFloat(Anim::FloatParameter::NormalizedMovementSpeedX, speed.x);
  _animator->setFloat(Anim::FloatParameter::NormalizedMovementSpeedY, speed.y);
}

void AnimationBehaviour::UpdateTurning() {
  float turning = 0;
  if (_hasIdleRotateAnimations || _hasRunRotateAnimations) {
    const float yaw = transform().rotation().eulerAngles().y;
    const float change = yaw - std::exchange(_previousRotationAngle, yaw);
    // Wrapping finds the direction when the yaw passes 0: from 350 to 10 the change is -340, which
    // wraps to 20 and counts as right (1). From 10 to 350 it wraps to 340 and counts as left (-1).
    if (std::abs(change) > _minRotationDegreeAngle) turning = repeat(change, 360) > 180 ? -1 : 1;
  }
  SetNormalizedRotationSpeed(Approach(_animator->getFloat(Anim::FloatParameter::NormalizedRotationSpeed),
                                      turning, _rotationTransitionTimeInSeconds));
}

void AnimationBehaviour::SetNormalizedRotationSpeed(float speed) {
  _animator->setFloat(Anim::FloatParameter::NormalizedRotationSpeed, speed);
}

void AnimationBehaviour::UpdateLayers() {
  using enum AnimationLayer;
  const auto setWeight = [this](AnimationLayer layer, float weight) {
    _animator->setLayerWeight(static_cast<int>(layer), weight);
  };
  const float legs = IsTakingControlOfLowerBody ? 0 : 1;
  const float relaxed = Approach(_animator->layerWeight(static_cast<int>(RelaxedSync)),
                                 _character->GetStance() == CharacterStance::Relaxed ? 1.f : 0.f,
                                 _stanceTransitionTimeInSeconds);
  setWeight(CombatBaseMoveOverride, legs);
  setWeight(RelaxedSync, relaxed);
  setWeight(RelaxedSyncDamagedAdditive, relaxed);
  // The product keeps this layer off while the lower body is taken over, and otherwise lets it
  // fade with the stance. The legs switch at once, without a transition.
  setWeight(RelaxedSyncMoveOverride, legs * relaxed);
}

void AnimationBehaviour::UpdateIdling() {
  const bool isStanding = _animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeed) == 0;
  if (_hasIdleBreaks && IsIn(Anim::State::Move) && isStanding &&
      _animator->getFloat(Anim::FloatParameter::NormalizedRotationSpeed) == 0) {
    // The waiting time is drawn once per rest and kept until it has passed. Moving, turning or
    // leaving the state discards it, so the next rest starts a new wait.
    if (!_nextIdleBreakTimeStamp)
      _nextIdleBreakTimeStamp =
          Loop::gameTime() + Random::global().floatIn(_animationTemplate->MinIdleBreakWaitingInSeconds,
                                                      _animationTemplate->MaxIdleBreakWaitingInSeconds);
    if (Loop::gameTime() >= *_nextIdleBreakTimeStamp) {
      _nextIdleBreakTimeStamp.reset();
      TriggerIdleBreak();
    }
  } else {
    _nextIdleBreakTimeStamp.reset();
  }

  const Ref<FXEventData>& fx = isStanding ? _enterIdleFX : _exitIdleFX;
  if (fx && _isIdleEnteredEventSent != isStanding) {
    _isIdleEnteredEventSent = isStanding;
    FxHelper::TriggerFX(fx->Data, *_character);
  }
}

const AnimationClipInfo* AnimationBehaviour::GetCurrentMoveBlendClipInfo(CharacterStance stance) const {
  return _equippedClips.Get(stance, GetMoveBlendClipType());
}

AnimationClipType AnimationBehaviour::GetMoveBlendClipType() const {
  using enum AnimationClipType;
  const float speed = _animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeed);
  const float turning = _animator->getFloat(Anim::FloatParameter::NormalizedRotationSpeed);
  if (speed < _idleToWalkThreshold)
    return turning < -_idleToRotateThreshold  ? RotateLeft
           : turning < _idleToRotateThreshold ? Idle
                                              : RotateRight;
  if (speed > _runToSprintThreshold) return Sprint;
  if (speed > _walkToRunThreshold)
    return turning < -_runToRunRotateThreshold  ? RunForwardLeft
           : turning < _runToRunRotateThreshold ? RunForward
                                                : RunForwardRight;

  // Eight sectors of 45 degrees, counterclockwise from the character's left. A border belongs to the sector before it.
  static constexpr AnimationClipType kWalks[] = {WalkStrafeLeft,    WalkBackwardLeft, WalkBackward,
                                                 WalkBackwardRight, WalkStrafeRight,  WalkForwardRight,
                                                 WalkForward,       WalkForwardLeft};
  const float angle =
      toDegrees(std::atan2(_animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeedY),
                           _animator->getFloat(Anim::FloatParameter::NormalizedMovementSpeedX)));
  // Forward is 90 degrees: (90 + 157.5) / 45 = 5.5, rounded up to 6. Left can be 180 or -180,
  // which give 8 and 0, and the modulo maps both to the first entry.
  return kWalks[toInt(std::ceil((angle + 157.5f) / 45)) % std::ssize(kWalks)];
}

}  // namespace Tessarin
