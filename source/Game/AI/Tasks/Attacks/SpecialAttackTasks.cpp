// Special attacks of single kinds of enemies. Each needs a certain behaviour on the character.
#include "Game/AI/Behaviours/GroundTremorBehaviour.h"
#include "Game/AI/Behaviours/JumpImpactBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/PillarSpawnerBehaviour.h"
#include "Game/AI/Behaviours/SwarmBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/Combat/EffectsController.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"

namespace Tessarin {

// ---- Swarms and packs. The leader of a swarm runs PrepareSwarm, SummonPack and StartSwarm. Each member
// follows its position until it may attack.

struct PrepareSwarmFields {
  SharedInt DesiredMembersToSpawn;
  SharedInt ValidMembersToSpawn = 0;  // Receives for how many there is a place around the target.
};

// Fails if there is no room, and while the previous swarm is in progress.
class PrepareSwarm : public CharacterAction, PrepareSwarmFields {
  void onStart() override {
    SwarmBehaviour& swarm = *GetCharacter().GetSwarmBehaviour();
    if (swarm.IsSwarmInProgress || GetCharacter().GetPackBehaviour()->IsPackSummoned)
      return ValidMembersToSpawn.set(0);
    swarm.PrepareSwarm(DesiredMembersToSpawn.get());
    ValidMembersToSpawn.set(static_cast<int>(swarm.SwarmAttacks.size()));
  }
  TreeStatus onUpdate() override { return successIf(ValidMembersToSpawn.get() >= 1); }
};

class StartSwarm : public CharacterAction {
  void onStart() override { GetCharacter().GetSwarmBehaviour()->StartSwarm(); }
};

class IsSwarmAttackReady : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetCharacter().GetSwarmBehaviour()->IsAttackReady); }
};

class IsSwarmCanceled : public CharacterConditional {
  TreeStatus onUpdate() override {
    const Ref<SwarmBehaviour>& swarm = GetCharacter().GetSwarmBehaviour();
    return successIf(swarm && swarm->IsSwarmCanceled);
  }
};

struct FollowSwarmOriginFields {
  float _pathReevaluationTime = 0.5f;
};

// Keeps a member at its position around the target. Never succeeds, and fails when the position no longer
// exists or can't be reached.
class FollowSwarmOrigin : public CharacterTask<Move>, FollowSwarmOriginFields {
  void onAwake() override {
    Move::onAwake();
    _nextReevaluationTime = 0;
  }
  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (Loop::gameTime() <= _nextReevaluationTime) return TreeStatus::Running;
    const Ref<Transform>& origin = GetCharacter().GetSwarmBehaviour()->AssignedSwarmAttack.AttackOrigin;
    if (!origin || !NavMeshUtils::CanReach(GetAgent(), origin->position())) return TreeStatus::Failure;
    SetDestination(MathUtils::X0Z(origin->position()), /*isForced=*/true);
    _nextReevaluationTime = Loop::gameTime() + _pathReevaluationTime;
    return TreeStatus::Running;
  }

  float _nextReevaluationTime = 0;
};

struct SummonPackFields {
  SharedInt MemberCountToSpawn;          // Below 1, the whole pack comes.
  bool _isMultipleSpawnAllowed = false;  // Otherwise it fails from its second run on.
};

class SummonPack : public CharacterAction, SummonPackFields {
  void onAwake() override { _taskRanOnce = false; }
  void onStart() override {
    const int count = MemberCountToSpawn.get();
    GetCharacter().GetPackBehaviour()->SummonPack(count >= 1 ? std::optional(count) : std::nullopt);
  }
  TreeStatus onUpdate() override {
    return successIf(_isMultipleSpawnAllowed || !std::exchange(_taskRanOnce, true));
  }

  bool _taskRanOnce = false;
};

// ---- Attacks on the ground

struct SpawnPillarsFields {
  SharedInt PillarsCount = 3;
  SharedFloat SpawnDelay = 1.f;  // Seconds from one to the next.
};

class SpawnPillars : public CharacterAction, SpawnPillarsFields {
  void onStart() override {
    GetCharacter().GetPillarSpawnerBehaviour()->ActivateMultiplePillars(PillarsCount.get(), SpawnDelay.get());
  }
};

class FracturePillars : public CharacterAction {
  void onStart() override { GetCharacter().GetPillarSpawnerBehaviour()->FracturePillars(); }
};

class SpawnGroundTremor : public CharacterAction {
  void onStart() override { GetCharacter().GetGroundTremorBehaviour()->SpawnBarrierUnit(); }
};

struct GroundPoundFields {
  SharedBool IsJumpReady = true;  // It waits for this before it takes off.
  Curve _speedCurve;  // What the character's base speed is multiplied by, over the task's seconds.
  float _minDistanceToTarget = 4;
  float _stopDistance = 1.5f;
};

// Marks the target's position at the start and jumps there. Fails if it is too near. The character keeps its
// last speed and destination.
class GroundPound : public CharacterAction, GroundPoundFields {
  void onStart() override {
    _isJumpStarted = false;
    _curveTime = 0;
    _impactDestination = FindImpactPoint();
    const Ref<JumpImpactBehaviour>& marker = GetCharacter().GetJumpImpactBehaviour();
    if (_impactDestination && marker) marker->ShowLandingAtPosition(*_impactDestination);
  }
  TreeStatus onUpdate() override {
    if (!_impactDestination) return TreeStatus::Failure;
    if (IsJumpReady.get() && !std::exchange(_isJumpStarted, true))
      GetMovement().MoveToDestination(*_impactDestination);
    if (GetGroundWayTo(*_impactDestination).length() <= _stopDistance) return TreeStatus::Success;
    _curveTime += Loop::delta();
    GetMovement().SetBaseSpeed(_speedCurve.at(_curveTime) * GetData().BaseSpeed);
    return TreeStatus::Running;
  }
  void onEnd() override {
    if (const Ref<JumpImpactBehaviour>& marker = GetCharacter().GetJumpImpactBehaviour())
      marker->HideLandingPosition();
  }

  std::optional<Vec3> FindImpactPoint() const {
    const SceneObject* target = GetAimedObject();
    if (!target) return std::nullopt;
    const NavRay way = GetAgent().cast(target->transform().position());
    const Vec3 point = way.stopped ? way.position : target->transform().position();
    return GetGroundWayTo(point).length() >= _minDistanceToTarget ? std::optional(point) : std::nullopt;
  }

  std::optional<Vec3> _impactDestination;
  float _curveTime = 0;
  bool _isJumpStarted = false;
};

// ---- Effects on the character itself

struct OverheatFields {
  Curve _degreesPerSecondCurve{{{0, 0}, {0.15f, 360}, {2.85f, 360}, {3, 0}}};  // Over the task's seconds.
};

// Spins on the spot until the branch ends.
class Overheat : public ActionTask, OverheatFields {
  void onStart() override { _curveTime = 0; }
  TreeStatus onUpdate() override {
    transform().turn({0, _degreesPerSecondCurve.at(_curveTime) * Loop::delta(), 0});
    _curveTime += Loop::delta();
    return TreeStatus::Running;
  }

  float _curveTime = 0;
};

struct HealOverTimeFields {
  SharedFloat HealthPercentageToHeal = 10.f;  // Percent of the maximum health.
  SharedFloat TimeToHealInSeconds = 4.f;
};

// Heals at a constant rate, and ends early at full health. The character is immune to crowd control
// meanwhile.
class HealOverTime : public CharacterAction, HealOverTimeFields {
  void onStart() override {
    const float seconds = TimeToHealInSeconds.get();
    _healthRecovered = 0;
    _endTime = Loop::gameTime() + seconds;
    _healthPercentagePerSecond = seconds > 0 ? HealthPercentageToHeal.get() / seconds : 0;
    GetData().SetIsImmuneToCrowdControlsCounter(GetData().GetIsImmuneToCrowdControlsCounter() + 1);
  }
  TreeStatus onUpdate() override {
    Heal(_healthPercentagePerSecond * Loop::delta());
    if (Loop::gameTime() <= _endTime && GetCharacter().GetHealth() != GetCharacter().GetMaxHealth())
      return TreeStatus::Running;
    // The frames don't add up to the exact amount. What is left may be negative.
    if (const float rest = HealthPercentageToHeal.get() - _healthRecovered; rest != 0) Heal(rest);
    return TreeStatus::Success;
  }
  void onEnd() override {
    GetData().SetIsImmuneToCrowdControlsCounter(GetData().GetIsImmuneToCrowdControlsCounter() - 1);
  }

  void Heal(float percentage) {
    _healthRecovered += percentage;
    _healEffect->Value = percentage;
    GetEffects().ApplyEffect(_healEffect);
  }

  const EffectDataPtr _healEffect =
      std::make_shared<ActionModeEffectData>(ActionModeEffectData{.EffectId = "HealOverTime",
                                                                  .Mode = EffectMode::HealingPercentage,
                                                                  .MaxStack = 1,
                                                                  .Cycles = 1,
                                                                  .GoesThroughImmunity = true});
  float _healthPercentagePerSecond = 0, _healthRecovered = 0;
  float _endTime = 0;
};

struct ConcussFields {
  SharedFloat ConcussDuration;  // Receives the seconds that it has drawn between the next two.
  float _minConcussDuration = 1, _maxConcussDuration = 2;
};

// Stuns the character itself, for example after it has run into a wall, and waits until the stun is over.
class Concuss : public CharacterAction, ConcussFields {
  void onStart() override {
    const float duration = Random::global().floatIn(_minConcussDuration, _maxConcussDuration);
    ConcussDuration.set(duration);
    _concussEndTimestamp = Loop::gameTime() + duration;
    GetEffects().ApplyEffect(std::make_shared<ActionModeEffectData>(
        ActionModeEffectData{.EffectId = "ConcussStun",
                             .Mode = EffectMode::AddTag,
                             .MaxStack = 1,
                             .Cycles = 1,
                             .Duration = duration,
                             .StringValue = "Stun",
                             .Result{.SourceCharacterData = &GetData(), .TargetCharacterData = &GetData()}}));
  }
  TreeStatus onUpdate() override { return RunningUntil(Loop::gameTime() >= _concussEndTimestamp); }

  float _concussEndTimestamp = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::PrepareSwarm, engine::ActionTask, Tessarin::PrepareSwarmFields>;
template struct reflect::Class<Tessarin::StartSwarm, engine::ActionTask>;
template struct reflect::Class<Tessarin::IsSwarmAttackReady, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsSwarmCanceled, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::FollowSwarmOrigin, Tessarin::Move,
                               Tessarin::FollowSwarmOriginFields>;
template struct reflect::Class<Tessarin::SummonPack, engine::ActionTask, Tessarin::SummonPackFields>;
template struct reflect::Class<Tessarin::SpawnPillars, engine::ActionTask, Tessarin::SpawnPillarsFields>;
template struct reflect::Class<Tessarin::FracturePillars, engine::ActionTask>;
template struct reflect::Class<Tessarin::SpawnGroundTremor, engine::ActionTask>;
template struct reflect::Class<Tessarin::GroundPound, engine::ActionTask, Tessarin::GroundPoundFields>;
template struct reflect::Class<Tessarin::Overheat, engine::ActionTask, Tessarin::OverheatFields>;
template struct reflect::Class<Tessarin::HealOverTime, engine::ActionTask, Tessarin::HealOverTimeFields>;
template struct reflect::Class<Tessarin::Concuss, engine::ActionTask, Tessarin::ConcussFields>;
