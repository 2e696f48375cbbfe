/*
 * Turns orders into motion of the navigation agent. Each frame measures the speed, updates the
 * endurance and then, if the character can be controlled, chooses a movement state, derives the
 * agent's speed from it and steers. Endurance takes a detour: costs and gains are written to the
 * character's data, whose change event leads to HandleEnduranceChanged(), and that sets the
 * waiting times which UpdateEnduranceState() reads. Initialize() has to run before the character
 * can move normally, since the base speed starts at 0. The movement state is shared with the
 * takeovers, which set it for dashes and pushes.
 */
#include "Game/AI/Behaviours/MovementBehaviour.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/AI/Behaviours/AnimationRiggingBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

template struct reflect::Class<Tessarin::MovementBehaviour, engine::Component,
                               Tessarin::MovementBehaviourFields>;

namespace Tessarin {

void MovementBehaviour::validate() {
  LinkRequired(*this, _agent, "_agent");
  LinkRequired(*this, _character, "_character");
}

void MovementBehaviour::Initialize() {
  ActionModeCharacterData& data = GetData();
  _baseSpeed = data.BaseSpeed;
  // Remembered because SetAutoRotationActive(false) overwrites the agent's value with 0.
  _angularSpeed = _agent->angularSpeed;
  _agent->acceleration = data.Acceleration;
  // The mask has to be widened before the filter is taken in the next line, so that queries with
  // the filter include this area too.
  _agent->areaMask |= NavMeshAreas::kReachable;
  _navMeshQueryFilter = _agent->filter();

  // Removing the handler before adding it keeps a repeated call from registering it twice, which
  // would start each stun twice.
  data.OnIsStunnedChanged.remove(this);
  data.OnIsStunnedChanged.add(this, &MovementBehaviour::HandleIsStunnedChanged);
  data.OnIsFearedChanged.remove(this);
  data.OnIsFearedChanged.add(this, &MovementBehaviour::HandleIsFearedChanged);
}

// Writes the fields directly, since the commands would do nothing under a lock. The lock count
// itself stays as it is.
void MovementBehaviour::ForgetOrders() {
  _baseSpeed = std::max(GetData().BaseSpeed, 0.f);
  _contextualSpeedModifier = 0;
  _movementInputs = {};
  _agent->clearPath();
  _agent->stopped = false;
}

void MovementBehaviour::onEnabled() {
  _agent->setEnabled(true);
  _character->OnActivityUpdated.add(this, &MovementBehaviour::HandleActivityUpdated);
  // Being knocked out or leaving the screen ends a takeover at once, without its "out" clip. The
  // lambda only drops the event's arguments.
  _character->OnKnockedOut.add(this,
                               [this](CharacterBase&, const ActionModeCharacterData*) { ClearTakeover(); });
  _character->OnLeavingScreen.add(this, &MovementBehaviour::ClearTakeover);
  _stateData.OnChanged.add(this, &MovementBehaviour::HandleMovementStateChanged);
}

void MovementBehaviour::onDisabled() {
  // A character that is hidden in the middle of a push would otherwise come back still being pushed.
  if (!object().beingDestroyed()) ClearTakeover();
  if (_agent) _agent->setEnabled(false);
  if (_character) {
    _character->OnActivityUpdated.remove(this);
    _character->OnKnockedOut.remove(this);
    _character->OnLeavingScreen.remove(this);
  }
  _stateData.OnChanged.remove(this);
  _effectObjects.Remove();
}

// Requires loaded data, as the pointer isn't checked here. Code that can run earlier, such as
// onUpdate(), tests GetCharacterData() first.
ActionModeCharacterData& MovementBehaviour::GetData() const { return *_character->GetCharacterData(); }

// A null effect leaves the current one playing, while any other replaces it.
void MovementBehaviour::PlayFX(const Ref<FXEventData>& fx) {
  if (!fx) return;
  _effectObjects.Remove();
  forget(_effectObjects.PlayAsync(fx->Data, *_character));
}

// ---- Commands

void MovementBehaviour::SetMovementInputs(Vec2 movementInputs) {
  if (IsLocked()) return;
  // Even zero inputs drop a path. While the character can't be controlled the path is kept, so
  // that a forced move isn't cancelled by inputs that still arrive.
  if (_agent->hasPath() && CanControlMovement()) _agent->clearPath();
  _movementInputs = movementInputs.normalized();
}

// The result is the agent's answer. The inputs are gone even if it refuses the destination.
bool MovementBehaviour::MoveToDestination(Vec3 destination, bool isForced) {
  if (!isForced && (IsLocked() || !CanControlMovement())) return false;
  _movementInputs = {};
  return _agent->setDestination(destination);
}

bool MovementBehaviour::Warp(Vec3 destination, std::optional<Vec3> forward) {
  if (IsLocked()) return false;
  if (forward) transform().lookAlong(*forward);
  return _agent->warp(destination);
}

void MovementBehaviour::StopMovement() {
  if (IsLocked()) return;
  _agent->clearPath();
  _movementInputs = {};
}

void MovementBehaviour::PauseMovement() { SetUnlessLocked(_agent->stopped, true); }

void MovementBehaviour::ResumeMovement() {
  // Off the mesh the agent stays paused, and another call is needed once it is back on it.
  if (_agent->onMesh()) SetUnlessLocked(_agent->stopped, false);
}

void MovementBehaviour::SetIsActive(bool isActive) {
  if (!IsLocked()) _agent->movesObject = _agent->turnsObject = isActive;
}

void MovementBehaviour::SetAutoRotationActive(bool isActive) {
  SetUnlessLocked(_agent->angularSpeed, isActive ? _angularSpeed : 0);
}

// ---- State

float MovementBehaviour::GetAcceleration() const { return _agent->acceleration; }
Vec3 MovementBehaviour::GetSteeringTarget() const { return _agent->nextCorner(); }
bool MovementBehaviour::IsUsingNavMeshPath() const { return _agent->hasPath(); }

bool MovementBehaviour::IsOnNavMeshArea(std::uint32_t shiftedNavMeshArea) const {
  constexpr float kNavmeshAreaQueryMaxDistance = 0.1f;
  // Searches that area alone, so a point of it within 0.1 units counts as standing on it. Near a
  // border, two areas can therefore both return true.
  return Navigation::nearestPoint(transform().position(), kNavmeshAreaQueryMaxDistance,
                                  {_agent->agentKind, shiftedNavMeshArea})
      .has_value();
}

bool MovementBehaviour::CanControlMovement() const {
  // Leaving the screen outweighs the rest, so that even a dead or incapacitated character still
  // gets its speed and steering for the way out.
  return _character->IsLeavingScreen() || (_character->IsAlive() && !_character->IsIncapacitated());
}

// ---- Each frame

void MovementBehaviour::onUpdate() {
  if (!_character->GetCharacterData()) return;
  // Speed and endurance are updated even without control, so cooldowns and waiting times also run
  // out during a takeover.
  _speed = MathUtils::XZ(_agent->velocity());
  UpdateEnduranceState();
  // Without this return, the steps below would overwrite the state, speed and velocity that a dash
  // or push sets.
  if (!CanControlMovement()) return;

  if (IsMoving()) GetData().LastMoveTimestamp = Loop::gameTime();
  // The order matters: the state decides the speed factor, and Steer() multiplies the direction by
  // the agent speed that was just set.
  UpdateMovementState();
  LeanIntoTurn();
  UpdateAgentSpeed();
  Steer();
}

void MovementBehaviour::UpdateMovementState() {
  // The states after Running are left to the methods that start and end them. Otherwise a sprint
  // would turn into a run in the next frame.
  if (_stateData.GetMovementState() > MovementState::Running) return;
  // A character without orders that is still slowing down isn't idle yet.
  if (!IsUsingNavMeshPath() && !IsUsingMovementInputs() && !IsMoving())
    return _stateData.SetMovementState(MovementState::Idle);

  // Whoever looks elsewhere than where he goes can only walk.
  const OrientationBehaviour& orientation = *_character->GetOrientationBehaviour();
  const LookAtMode mode = orientation.GetLookAtMode();
  const bool looksElsewhere =
      orientation.IsActive() && mode != LookAtMode::MovementInputs && mode != LookAtMode::Forward;
  _stateData.SetMovementState(looksElsewhere ? MovementState::Walking : MovementState::Running);
}

void MovementBehaviour::LeanIntoTurn() {
  AnimationRiggingBehaviour* rigging = _character->GetAnimationRiggingBehaviour().get();
  if (!rigging) return;
  constexpr float kRollDegreesPerSecond = 180;
  const Vec3 way = (GetSteeringTarget() - transform().position()).normalized(),
             forward = transform().forward();
  // On the ground this is the sine of the angle to the next corner, times the multiplier. Facing
  // (0, 1) with the corner at (1, 0), the bracket is 0 * 0 - 1 * 1 = -1, so the roll is +1. A
  // corner straight ahead gives 0.
  rigging->SetNormalizedRoll(-_rollIntensityMultiplier * (way.z * forward.x - way.x * forward.z),
                             kRollDegreesPerSecond);
}

float MovementBehaviour::GetStateSpeedFactor() const {
  const ActionModeCharacterData& data = GetData();
  switch (_stateData.GetMovementState()) {
    case MovementState::Idle: return 0;
    case MovementState::Walking: return data.WalkSpeedModifier;
    case MovementState::Running: return data.RunSpeedModifier;
    case MovementState::Sprinting:
      // Being hit slows a sprint for a while: after a hit at 10 s with a penalty of 2 s, the full
      // modifier is back once the time is past 12 s.
      return Loop::gameTime() > _character->LastHitTimestamp + data.SprintOnHitPenaltyDuration
                 ? data.SprintSpeedModifier
                 : data.SprintOnHitPenaltySpeedModifier;
    default: return _speedModifier;
  }
}

// The speed increases with the acceleration, but decreases at once.
void MovementBehaviour::UpdateAgentSpeed() {
  const ActionModeCharacterData& data = GetData();
  float factor = GetStateSpeedFactor() * std::max(data.SpeedRatio, 0.f);
  // Starts from the data's value in each frame, so that the factors of mud and ice don't pile up
  // in the agent's acceleration.
  float acceleration = data.Acceleration;
  if (!data.IsImmuneToCrowdControls()) {
    // Mud is tested first, so it wins where both areas are in range.
    if (!_isImmuneToMud && IsOnNavMeshArea(NavMeshAreas::kMud)) {
      acceleration *= ActionModeGameConstants::GetMudAccelerationModifier();
      factor *= ActionModeGameConstants::GetMudSpeedModifier();
    } else if (!_isImmuneToIce && IsOnNavMeshArea(NavMeshAreas::kIce)) {
      acceleration *= ActionModeGameConstants::GetIceAccelerationModifier();
      factor *= ActionModeGameConstants::GetIceSpeedModifier();
    }
  }
  _speedModifier = factor;
  _agent->acceleration = acceleration;
  // With a target speed of 5, a current 3, an acceleration of 10 and a frame of 0.02 s, the result
  // is min(5, 3.2) = 3.2. If the target falls to 2, it is 2 at once. The contextual modifier is
  // added after the factor, so the ground and the state don't scale it.
  _agent->speed =
      std::min(factor * _baseSpeed + _contextualSpeedModifier, _agent->speed + acceleration * Loop::delta());
}

void MovementBehaviour::Steer() {
  // On a path the agent finds its own direction, and a velocity set here would compete with it.
  if (IsUsingNavMeshPath()) return;
  if (IsUsingMovementInputs())
    _agent->setVelocity(MathUtils::X0Y(_movementInputs) * _agent->speed);
  else if (IsSprinting())
    _agent->setVelocity(MathUtils::X0Z(transform().forward()) * _agent->speed);
}

void MovementBehaviour::HandleMovementStateChanged(const MovementStateData& stateData) {
  if (stateData.GetPreviousMovementState() == MovementState::Idle) PlayFX(_onMoveStartedFX);
}

// ---- Sprinting and endurance

bool MovementBehaviour::CanSpendEndurance() const {
  // Any endurance above 0 is enough, even if the sprint or dash costs more. Once it has been used
  // up, both forced states refuse until HandleEnduranceChanged() returns to the natural
  // replenishment.
  const EnduranceState state = _stateData.GetEnduranceState();
  return !IsLocked() && _stateData.GetMovementState() <= MovementState::Running &&
         state != EnduranceState::WaitForForcedReplenishment &&
         state != EnduranceState::ForcedReplenishment && GetData().GetEndurance() > 0;
}

void MovementBehaviour::StartSprinting() {
  if (!_character->IsAlive() || !CanSpendEndurance()) return;
  GetData().SetEndurance(GetData().GetEndurance() - GetData().SprintEnduranceCost);
  _stateData.SetMovementState(MovementState::Sprinting);
  // The target has to be cleared before the lock, because locked targeting would ignore the call.
  _character->GetTargetingBehaviour()->ClearTarget();
  _character->GetTargetingBehaviour()->Lock();
  PlayFX(_onSprintFX);
  OnSprint(true);
}

void MovementBehaviour::StopSprinting() {
  // Returning unless a sprint is running also keeps the Unlock() below paired with the Lock() in
  // StartSprinting(). An extra one would take away a lock that somebody else holds.
  if (!IsSprinting() || IsLocked()) return;
  _stateData.SetMovementState(MovementState::Idle);
  _character->GetTargetingBehaviour()->Unlock();
  _effectObjects.Remove();
  OnSprint(false);
}

void MovementBehaviour::UpdateEnduranceState() {
  using enum EnduranceState;
  ActionModeCharacterData& data = GetData();
  const auto is = [this](EnduranceState state) { return _stateData.GetEnduranceState() == state; };
  // Goes through the data, so each gain also reaches HandleEnduranceChanged(). A negative rate
  // spends endurance.
  const auto gain = [&](float perSecond) {
    data.SetEndurance(data.GetEndurance() + perSecond * Loop::delta());
  };

  // The timestamp is shared by both waits, and the state tells which replenishment follows.
  if (Loop::gameTime() >= _enduranceReplenishementStartTimestamp) {
    if (is(WaitForNaturalReplenishment)) _stateData.SetEnduranceState(NaturalReplenishment);
    if (is(WaitForForcedReplenishment)) _stateData.SetEnduranceState(ForcedReplenishment);
  }
  if (!_character->IsControlledByScriptedSequence()) {
    if (is(NaturalReplenishment))
      gain(data.NaturalEnduranceReplenishmentSpeed);
    else if (is(ForcedReplenishment))
      gain(data.ForcedEnduranceReplenishmentSpeed);
  }
  if (IsSprinting()) {
    const float fullSpeed =
        _contextualSpeedModifier + data.SprintSpeedModifier * _baseSpeed * std::max(data.SpeedRatio, 0.f);
    // With a base speed of 4, a sprint modifier of 1.5 and a ratio of 1, the full speed is 6, and
    // below 5.7 the sprint is free, as when running against a wall. Mud, ice and the penalty for a
    // hit aren't part of the full speed, so they can make it free too.
    if (GetSpeedMagnitude() >= _kThresholdForMovementInterruption * fullSpeed)
      gain(-data.SprintEnduranceCostPerSecond);
  }
  if (_stateData.GetDashState() == DashState::OnCooldown && Loop::gameTime() > _dashEndOfCooldownTimestamp)
    _stateData.SetDashState(DashState::Ready);
}

void MovementBehaviour::HandleActivityUpdated(bool isActive) {
  if (!_character->GetCharacterData()) return;
  // Removed in both cases, so that being activated twice doesn't register the handler twice.
  GetData().OnEnduranceChanged.remove(this);
  if (isActive) GetData().OnEnduranceChanged.add(this, &MovementBehaviour::HandleEnduranceChanged);
}

void MovementBehaviour::HandleEnduranceChanged(float oldEndurance, float newEndurance) {
  const ActionModeCharacterData& data = GetData();
  const auto waitFor = [this](EnduranceState state, float duration) {
    _stateData.SetEnduranceState(state);
    _enduranceReplenishementStartTimestamp = Loop::gameTime() + duration;
  };
  // Zero has to be tested before the general loss, since it leads to the forced wait, during which
  // neither sprint nor dash can start.
  if (newEndurance == 0) {
    StopSprinting();
    waitFor(EnduranceState::WaitForForcedReplenishment, data.SecondsToWaitForForcedEnduranceReplenishment);
  } else if (newEndurance < oldEndurance) {
    // Each loss starts the wait anew: with 2 s to wait, costs at 10 s and 11 s delay the gain
    // until 13 s. A sprint at full speed thus never replenishes meanwhile.
    waitFor(EnduranceState::WaitForNaturalReplenishment, data.SecondsToWaitForNaturalEnduranceReplenishment);
  } else if (newEndurance / data.GetMaxEndurance() >=
             data.RatioOfMaxEnduranceToExitForcedEnduranceReplenishment) {
    // With a maximum of 100 and a ratio of 0.3, a forced replenishment turns into a natural one at
    // 30, and sprints and dashes are possible again. Below that share a gain leaves the state
    // alone.
    _stateData.SetEnduranceState(EnduranceState::NaturalReplenishment);
  }
}

}  // namespace Tessarin
