// The part of MovementBehaviour for dashes, pushes, stuns and fears. Each plays three clips: "in", "perform"
// and "out". A phase without a clip is skipped.
#include "Data/Animation/AnimationTemplate.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Target.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// ---- Dash and push

void MovementBehaviour::StartDash() {
  // The other overload checks this too, but too late, as GetData() is already needed for its
  // arguments.
  if (!_character->GetCharacterData()) return;
  StartDash(IsUsingMovementInputs() ? _movementInputs : MathUtils::XZ(transform().forward()),
            GetData().DashSpeed, GetData().DashDuration);
}

void MovementBehaviour::StartDash(Vec2 direction, float speed, float duration) {
  if (!_character->GetCharacterData() || _character->IsIncapacitated()) return;
  // CanSpendEndurance() also covers the lock, and it refuses a dash out of a sprint because the
  // state has to be Running or lower.
  if (_stateData.GetDashState() != DashState::Ready || !CanSpendEndurance()) return;
  ActionModeCharacterData& data = GetData();
  data.SetEndurance(data.GetEndurance() - data.DashEnduranceCost);
  ClearTakeover();

  // Set before the events below, so that a listener can already end the dash. What is set up from
  // here on, ClearTakeover() has to undo.
  _takeover = Takeover::Dash;
  direction = direction.normalized();
  _stateData.SetMovementState(MovementState::Dashing);
  _stateData.SetDashState(DashState::InUse);
  // A counter rather than a flag, so that the end of the dash doesn't take away an immunity from
  // another source.
  data.SetIsImmuneToEffectsCounter(data.GetIsImmuneToEffectsCounter() + 1);
  HoldOrientation(direction, /*switchesOn=*/false);
  PlayFX(_onDashFX);
  OnDash(true);
  RunTakeover(Takeover::Dash,
              Slide(MathUtils::X0Y(direction) * speed, duration, AnimationClipSelector::Dash));
}

void MovementBehaviour::StartPush(Vec2 direction, float speed, float duration) {
  if (IsLocked()) return;
  StopSprinting();  // Otherwise the sprint would never give its lock on the targeting back.
  ClearTakeover();

  _takeover = Takeover::Push;
  direction = direction.normalized();
  _stateData.SetMovementState(MovementState::Pushed);
  // A push against the facing direction is a backward one: facing (0, 1) and pushed along (0, -1),
  // the dot product is -1. The character then looks against the push, along (0, 1), and so doesn't
  // turn round.
  _isPushedBackward = dot(MathUtils::XZ(transform().forward()), direction) < 0;
  HoldOrientation(_isPushedBackward ? -direction : direction, /*switchesOn=*/true);
  PlayFX(_onPushedFX);
  OnPushed(true);
  const auto selector =
      _isPushedBackward ? AnimationClipSelector::PushedBackward : AnimationClipSelector::PushedForward;
  RunTakeover(Takeover::Push, Slide(MathUtils::X0Y(direction) * speed, duration, selector));
}

void MovementBehaviour::StopDash() {
  // Only raises a flag, which the "perform" phase reads. If it is raised during the "in" clip,
  // that clip still ends normally and "perform" is left at once.
  if (IsDashing()) SetUnlessLocked(_isMovementInterrupted, true);
}

void MovementBehaviour::StopPush() {
  if (IsPushed()) SetUnlessLocked(_isMovementInterrupted, true);
}

// The parameters are values because the coroutine goes on after its caller has returned, when
// references could dangle.
Steps MovementBehaviour::Slide(Vec3 velocity, float duration, AnimationClipSelector selector) {
  const AnimationClipInfo* in = AnimateTakeover(_takeover, AnimationClipPhase::In);
  const float inLength = in ? in->GetDefaultDuration() : 0;
  co_yield HoldVelocity(velocity, inLength, /*endsWhenInterrupted=*/false);

  const Ref<AnimationTemplate>& animations = _character->GetAnimationBehaviour()->GetAnimationTemplate();
  if (!animations) co_return;  // The fight has ended meanwhile.
  // Looked up before it is played, since the length of "perform" depends on it.
  const AnimationClipInfo* out = animations->GetRandomClipInfo(
      AnimationClipType::Interrupted, CharacterStance::Combat, selector, AnimationClipPhase::Out);
  const float outLength = out ? out->GetDefaultDuration() : 0;
  // "Perform" fills what the other two clips leave of the duration: 1 s with 0.2 s in and 0.3 s
  // out leaves 0.5 s. A longer clip is still played in full, so one of 0.6 s stretches the whole
  // to 1.1 s.
  if (const AnimationClipInfo* perform = AnimateTakeover(_takeover, AnimationClipPhase::Perform))
    co_yield HoldVelocity(velocity, std::max(perform->GetDefaultDuration(), duration - inLength - outLength),
                          /*endsWhenInterrupted=*/true);

  if (AnimateTakeover(_takeover, AnimationClipPhase::Out))
    for (const float start = Loop::gameTime(); Loop::gameTime() < start + outLength;) {
      // A push follows the curve, by default still at full speed after 0.2 of the clip and at rest
      // at 0.3. A dash keeps its speed unless it was interrupted. A length of 0 never gets here,
      // so the division is defined.
      const float share = _takeover == Takeover::Push
                              ? _velocityRatioInPushOutAnimation.at((Loop::gameTime() - start) / outLength)
                          : _isMovementInterrupted ? 0
                                                   : 1;
      _agent->setVelocity(velocity * share);
      co_yield frame;
    }

  _agent->setVelocity({});
  _character->GetAnimationBehaviour()->SetNormalizedMovementSpeed({});
  // Has to remain the last step, because it stops the very routine that is running this code.
  ClearTakeover();
}

Steps MovementBehaviour::HoldVelocity(Vec3 velocity, float duration, bool endsWhenInterrupted) {
  for (const float end = Loop::gameTime() + duration; Loop::gameTime() < end;) {
    // Tested before the velocity is set, so an obstacle noticed after the previous frame, or
    // already during "in", doesn't cause another push against it.
    if (endsWhenInterrupted && _isMovementInterrupted) break;
    _agent->setVelocity(velocity);
    co_yield frame;
    // An agent that has had no turn yet, as in a pause, has met no obstacle.
    if (!_agent->velocityPending()) CheckForMovementInterruptionsFromEnvironment(velocity.squaredLength());
  }
}

// A dash or push that is slower than it should be has run into something.
void MovementBehaviour::CheckForMovementInterruptionsFromEnvironment(float squaredSpeed) {
  // The share applies to the squares: at a speed of 10 the limit is 95 of 100, so anything below
  // about 9.75 counts as an obstacle.
  if (_agent->velocity().squaredLength() < _kThresholdForMovementInterruption * squaredSpeed)
    SetUnlessLocked(_isMovementInterrupted, true);
}

void MovementBehaviour::HoldOrientation(Vec2 direction, bool switchesOn) {
  constexpr float kTurnAtOnce = 100;
  OrientationBehaviour& orientation = *_character->GetOrientationBehaviour();
  // There is room for one set of values, so the previous takeover must have ended before.
  // Otherwise the temporary values of its hold would be saved and later restored as the
  // character's own.
  _orientationBehaviourActivityToRestore = orientation.IsActive();
  _maxRotationSpeedMultiplierToRestore = orientation.GetMaxRotationSpeedMultiplier();
  if (switchesOn) orientation.SetIsActive(true);
  orientation.SetLookAtMode(LookAtMode::Direction);
  orientation.SetLookAtDirection(direction);
  orientation.SetMaxRotationSpeedMultiplier(kTurnAtOnce);
  // Comes last, as the locked orientation would ignore the calls above. RestoreOrientation()
  // unlocks first for the same reason.
  orientation.Lock();
}

void MovementBehaviour::RestoreOrientation() {
  OrientationBehaviour& orientation = *_character->GetOrientationBehaviour();
  const TargetingBehaviour& targeting = *_character->GetTargetingBehaviour();
  orientation.Unlock();
  orientation.SetMaxRotationSpeedMultiplier(_maxRotationSpeedMultiplierToRestore);
  orientation.SetIsActive(_orientationBehaviourActivityToRestore);
  // The mode isn't the one from before but follows from whether there is a target now.
  orientation.SetLookAtMode(targeting.HasTarget() ? LookAtMode::Transform : LookAtMode::MovementInputs);
  // The target may have changed while the orientation was locked.
  if (targeting.HasTarget() && targeting.IsControllingOrientation)
    orientation.SetLookAtTransform(&targeting.GetTarget()->transform());
}

// ---- Stun and fear

void MovementBehaviour::StartFear() {
  // Asked before StartSuffering() clears the current takeover, so without a clip a running dash or
  // push simply continues.
  if (_character->GetAnimationBehaviour()->HasAnimation(AnimationClipType::Interrupted,
                                                        AnimationClipSelector::Fear))
    StartSuffering(Takeover::Fear);
}

void MovementBehaviour::StartSuffering(Takeover takeover) {
  ClearTakeover();
  // The flag is reset before the event, so that a listener which stops the stun or fear right away
  // is still heard by Suffer().
  _takeover = takeover;
  const bool isStun = takeover == Takeover::Stun;
  (isStun ? _isStunInterrupted : _isFearInterrupted) = false;
  (isStun ? OnStunned : OnFeared)(true);
  RunTakeover(takeover, Suffer());
}

bool MovementBehaviour::CanSuffer() const { return _character->IsAlive() && !_character->IsLeavingScreen(); }

Steps MovementBehaviour::Suffer() {
  const auto goesOn = [this] {
    return CanSuffer() && !(_takeover == Takeover::Stun ? _isStunInterrupted : _isFearInterrupted);
  };
  // Doesn't look at the interruption, so a stun that is stopped early still finishes "in", skips
  // "perform" and plays "out". Death or leaving the screen cuts all three short.
  co_yield SufferClip(AnimationClipPhase::In);
  if (goesOn() && AnimateTakeover(_takeover, AnimationClipPhase::Perform))
    while (goesOn()) co_yield frame;
  co_yield SufferClip(AnimationClipPhase::Out);
  ClearTakeover();
}

Steps MovementBehaviour::SufferClip(AnimationClipPhase phase) {
  const AnimationClipInfo* clip = CanSuffer() ? AnimateTakeover(_takeover, phase) : nullptr;
  if (!clip) co_return;
  for (const float end = Loop::gameTime() + clip->GetDefaultDuration();
       Loop::gameTime() < end && CanSuffer();)
    co_yield frame;
}

// ---- All four

// The phase None ends the animation.
const AnimationClipInfo* MovementBehaviour::AnimateTakeover(Takeover takeover, AnimationClipPhase phase) {
  // The takeover is a parameter because ClearTakeover() has already reset _takeover when it ends
  // the animation. The result is null if the phase has no clip.
  AnimationBehaviour& animation = *_character->GetAnimationBehaviour();
  const bool isRunning = phase != AnimationClipPhase::None;
  switch (takeover) {
    case Takeover::Dash: return animation.SetIsDashing(isRunning, phase);
    case Takeover::Push: return animation.SetIsPushed(isRunning, _isPushedBackward, phase);
    case Takeover::Stun: return animation.SetIsStunned(isRunning, phase);
    case Takeover::Fear: return animation.SetIsFeared(isRunning, phase);
    case Takeover::None: break;
  }
  return nullptr;
}

void MovementBehaviour::RunTakeover(Takeover takeover, Steps steps) {
  // A routine that is already there belongs to a takeover of the same kind which a listener has
  // started meanwhile. It keeps running, and these steps are dropped.
  if (_takeover != takeover || _takeoverRoutine) return;  // Somebody who heard of its start has ended it.
  // The steps can be over before this returns, having cleared the takeover themselves. Such a
  // routine must not be stored, or the check above would refuse the next takeover.
  const std::shared_ptr<Routine> routine = startRoutine(std::move(steps));
  if (!routine)
    ClearTakeover();
  else if (!routine->ended())
    _takeoverRoutine = routine;
}

void MovementBehaviour::ClearTakeover() {
  // Reset first, so that a second call, for example from a listener, finds None and does nothing.
  // Each event comes last, when everything is restored, so a listener can start a new takeover
  // without it being undone here.
  const Takeover takeover = std::exchange(_takeover, Takeover::None);
  if (takeover == Takeover::None) return;
  stopRoutine(std::exchange(_takeoverRoutine, nullptr));
  AnimateTakeover(takeover, AnimationClipPhase::None);
  // Stun and fear have changed neither the orientation nor the movement state, so there is nothing
  // more to restore.
  if (takeover == Takeover::Stun) return OnStunned(false);
  if (takeover == Takeover::Fear) return OnFeared(false);

  _effectObjects.Remove();
  RestoreOrientation();
  _stateData.SetMovementState(MovementState::Idle);
  // A flag left over would cut the "perform" phase of the next dash or push short.
  _isMovementInterrupted = false;
  if (takeover == Takeover::Push) return OnPushed(false);

  ActionModeCharacterData& data = GetData();
  data.SetIsImmuneToEffectsCounter(data.GetIsImmuneToEffectsCounter() - 1);
  // The cooldown counts from the end of the dash: ended at 5 s with a cooldown of 2 s,
  // UpdateEnduranceState() makes it ready once the time is past 7 s.
  _dashEndOfCooldownTimestamp = Loop::gameTime() + data.DashCooldown;
  _stateData.SetDashState(DashState::OnCooldown);
  OnDash(false);
}

}  // namespace Tessarin
