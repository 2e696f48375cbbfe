// Tasks by which a character finds, keeps, shares and clears its target. The targeting behaviour stores the
// target; the tree's variable is only a copy for other tasks.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Missions/CharactersController.h"
#include "engine/physics/Physics.h"

namespace Tessarin {

struct FindTargetFields {
  SharedObject Target;  // Receives what it finds.
  Tessarin::TargetingRange TargetingRange = Tessarin::TargetingRange::Detect;
  SharedBool CanForgetTarget =
      true;  // Otherwise a character that finds nobody goes back to its previous target.
  bool _shouldUseDebugRange = false;  // Each scan first takes the closest enemy within the next two ranges.
  float _debugMaxRange = 0, _debugMinRange = 0;
  bool _useLineOfSight = true;
  SharedInt FramesToSkipUntilTargetScan = 0;
  SharedFloat TargetingDelay = 0.f;  // For so many seconds after finding a new target it still fails.
  bool _skipIfTargetIsValid = false;
};

// Succeeds while the character has a target, and searches for one if it has none.
class FindTarget : public CharacterConditional, FindTargetFields {
  void onStart() override {
    _framesCounter = 0;
    _detectionEnd = 0;
  }
  TreeStatus onUpdate() override {
    if (_skipIfTargetIsValid && GetTargeting().HasTarget() && GetTargeting().GetTarget()->IsValid())
      return TreeStatus::Success;
    if (_framesCounter >= FramesToSkipUntilTargetScan.get()) Scan();
    ++_framesCounter;
    return successIf(Target.get() && Loop::gameTime() >= _detectionEnd);
  }

  void Scan() {
    _framesCounter = 0;
    if (_shouldUseDebugRange) TargetClosestInDebugRange();
    if (!GetTargeting().HasTarget()) GetCharacter().FindTarget(TargetingRange, _useLineOfSight);
    SceneObject* found = GetAimedObject();
    if (found && Target.get() != found) _detectionEnd = Loop::gameTime() + TargetingDelay.get();
    if (found || CanForgetTarget.get())
      Target.set(found);
    else
      ReturnToPreviousTarget();
  }

  void TargetClosestInDebugRange() {
    TargetingBehaviour& targeting = GetTargeting();
    Body* closest =
        _useLineOfSight
            ? targeting.GetClosestRigidbodyInLineOfSight(
                  SearchArea::Shell{GetPosition(), _debugMinRange, _debugMaxRange}, GetEnemyLayers())
            : targeting.GetClosestRigidbody(SearchArea::Sphere{GetPosition(), _debugMaxRange},
                                            GetEnemyLayers());
    if (closest) targeting.SetTarget(&closest->transform(), TargetAcquisitionType::Natural);
  }

  // Whoever has lost sight of a companion goes for the hero instead.
  void ReturnToPreviousTarget() {
    const Ref<Tessarin::Target> previous = GetTargeting().GetPreviousTarget();
    if (!previous) {
      GetTargeting().ClearTarget();
      return Target.set(nullptr);
    }
    if (!previous->IsValid()) return;
    const Ref<Hero>& hero = GetCharacter().GetCharactersController()->GetHero();
    const bool takesHero = hero && previous->object().layer() == LayerIds::Companion;
    GetTargeting().SetTarget(takesHero ? &hero->transform() : &previous->transform(),
                             TargetAcquisitionType::Natural);
    Target.set(GetAimedObject());
  }

  int _framesCounter = 0;
  float _detectionEnd = 0;  // The game time from which the found target counts.
};

struct FocusTargetFields {
  SharedObject Target;
  SharedFloat DetectionDelay = 1.f;      // Seconds.
  std::uint32_t DetectionLayerMask = 0;  // The target's layer, and those that can hide it.
};

// Succeeds when the target has been straight ahead for a certain time without interruption. Doesn't rotate
// the character.
class FocusTarget : public CharacterAction, FocusTargetFields {
  void onStart() override { _detectionTime.reset(); }
  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    if (!IsTargetStraightAhead())
      _detectionTime.reset();
    else if (!_detectionTime)
      _detectionTime = Loop::gameTime() + DetectionDelay.get();
    return RunningUntil(_detectionTime && Loop::gameTime() >= *_detectionTime);
  }

  bool IsTargetStraightAhead() const {
    Vec3 origin = GetPosition();
    origin.y = GetAbilityBehaviour().GetProjectileOrigin().position().y;
    const std::optional<RayHit> hit = Physics::castNearest(
        {origin, transform().forward()}, std::numeric_limits<float>::infinity(), DetectionLayerMask);
    const auto* wanted = Target.get()->find<Tessarin::Target>();
    // The collider may stand on a child of the target, such as a damage area.
    return hit && wanted && hit->collider->object().findAbove<Tessarin::Target>() == wanted;
  }

  std::optional<float> _detectionTime;  // When it succeeds; none while the target is out of line.
};

struct ForgetTargetFields {
  SharedObject Target;
  SharedBool ResetIgnoredTargets =
      false;  // Enemies that the character has been ignoring can be chosen again.
};

// Always succeeds.
class ForgetTarget : public CharacterConditional, ForgetTargetFields {
  TreeStatus onUpdate() override {
    GetTargeting().ClearTarget();
    Target.set(nullptr);
    if (ResetIgnoredTargets.get()) {
      GetTargeting().ClearRigidBodiesToIgnore();
      GetTargeting().IgnoreOwnRigidBody();
    }
    return TreeStatus::Success;
  }
};

// Locks are counted. UnlockTarget, the end of a SubTree and despawning remove one lock each.
class LockTarget : public CharacterAction {
  void onStart() override { GetTargeting().Lock(); }
};

class UnlockTarget : public CharacterAction {
  void onStart() override { GetTargeting().Unlock(); }
};

struct ToggleTargetLockFields {
  bool _isTargetLocked = false;
};

class ToggleTargetLock : public CharacterAction, ToggleTargetLockFields {
  void onStart() override { _isTargetLocked ? GetTargeting().Lock() : GetTargeting().Unlock(); }
};

struct OverrideTargetFields {
  SharedObject NewTarget;
  SharedObject SharedTarget;  // Receives the new target.
};

// Changes the target even if it is locked once, and keeps that lock.
class OverrideTarget : public CharacterAction, OverrideTargetFields {
  TreeStatus onUpdate() override {
    const Ref<SceneObject> target = NewTarget.get();
    if (!target) return TreeStatus::Failure;
    const bool wasLocked = GetTargeting().IsLocked();
    if (wasLocked) GetTargeting().Unlock();
    GetTargeting().SetTarget(&target->transform(), TargetAcquisitionType::Natural);
    SharedTarget.set(target);
    if (wasLocked) GetTargeting().Lock();
    return TreeStatus::Success;
  }
};

struct RedirectAggroFields {
  SharedObject Target;
};

// Makes all characters that target this one attack the target instead.
class RedirectAggro : public CharacterAction, RedirectAggroFields {
  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    // A copy, because each of them leaves the list as it turns away.
    const auto targeters = GetCharacter().GetOwnTarget()->GetTargeters();
    for (const Ref<TargetingBehaviour>& targeter : std::vector(targeters.rbegin(), targeters.rend()))
      if (targeter) targeter->SetTarget(&Target.get()->transform(), TargetAcquisitionType::Natural);
    return TreeStatus::Success;
  }
};

struct SwitchAggroToTargetFields {
  SharedObject Target;
  SharedObject NewAttackerOfTarget;
};

// Makes the target attack the new attacker.
class SwitchAggroToTarget : public ActionTask, SwitchAggroToTargetFields {
  TreeStatus onUpdate() override {
    if (!Target.get() || !NewAttackerOfTarget.get()) return TreeStatus::Failure;
    if (auto* targeting = Target.get()->find<TargetingBehaviour>())
      targeting->SetTarget(&NewAttackerOfTarget.get()->transform(), TargetAcquisitionType::Natural);
    return TreeStatus::Success;
  }
};

struct BroadcastTargetToAlliesFields {
  SharedInt MaxLifetimeBroadcastCount = 1;  // Runs that reach nobody count, too.
  SharedInt MaxBroadcastedAllies = 3;
  SharedFloat BroadcastRadius = 3.f;
  List<Text> _requiredTags;         // Unless it is empty, an ally needs one of these.
  bool _isAlwaysRepeating = false;  // There is no limit to the runs.
  bool _convertToNaturalAcquisitionOnEnd =
      false;  // A target that it was told of can be passed on by the next run.
};

// Passes the target on to the nearest allies that have none of their own. Fails if there are none. A target
// that the character got from an ally itself is not passed on, so that an alarm doesn't spread through the
// whole room.
class BroadcastTargetToAllies : public CharacterAction, BroadcastTargetToAlliesFields {
  void onAwake() override { _lifetimeBroadcastCount = 0; }
  void onStart() override {
    _alliesAffectedCount = 0;
    const Ref<SceneObject> target = GetAimedObject();
    if (!target || WasTold() ||
        (!_isAlwaysRepeating && _lifetimeBroadcastCount >= MaxLifetimeBroadcastCount.get()))
      return;
    GetCharacter().SetIsAlerted(true);
    for (const Ref<Body>& body : FindAlliesNearestFirst()) {
      if (_alliesAffectedCount >= MaxBroadcastedAllies.get()) break;
      auto* ally = body->object().find<AICharacter>();
      if (!ally || ally->GetTargetingBehaviour()->HasTarget() || !HasRequiredTag(*ally)) continue;
      ally->GetTargetingBehaviour()->SetTarget(&target->transform(), TargetAcquisitionType::Broadcast);
      ally->SetIsAlerted(true);
      ++_alliesAffectedCount;
    }
  }
  TreeStatus onUpdate() override {
    ++_lifetimeBroadcastCount;
    return successIf(_alliesAffectedCount > 0);
  }
  void onEnd() override {
    if (_convertToNaturalAcquisitionOnEnd && WasTold())
      GetTargeting().SetTargetAcquisitionType(TargetAcquisitionType::Natural);
  }

  bool WasTold() const {
    return GetTargeting().GetTargetAcquisitionType() == TargetAcquisitionType::Broadcast;
  }
  bool HasRequiredTag(const AICharacter& ally) const {
    return _requiredTags.empty() ||
           std::ranges::any_of(_requiredTags, [&](const Text& tag) { return ally.HasTag(tag); });
  }
  std::vector<Ref<Body>> FindAlliesNearestFirst() const {
    const auto found =
        GetTargeting().FindRigidbodies(SearchArea::Sphere{GetPosition(), BroadcastRadius.get()},
                                       FactionUtils::GetLayerMask(GetCharacter().GetAlliedFactions()));
    std::vector allies(found.begin(), found.end());
    TargetingUtils::SortByClosestToPosition(std::span(allies), GetPosition());
    return allies;
  }

  int _alliesAffectedCount = 0;
  int _lifetimeBroadcastCount = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FindTarget, engine::ConditionalTask, Tessarin::FindTargetFields>;
template struct reflect::Class<Tessarin::FocusTarget, engine::ActionTask, Tessarin::FocusTargetFields>;
template struct reflect::Class<Tessarin::ForgetTarget, engine::ConditionalTask, Tessarin::ForgetTargetFields>;
template struct reflect::Class<Tessarin::LockTarget, engine::ActionTask>;
template struct reflect::Class<Tessarin::UnlockTarget, engine::ActionTask>;
template struct reflect::Class<Tessarin::ToggleTargetLock, engine::ActionTask,
                               Tessarin::ToggleTargetLockFields>;
template struct reflect::Class<Tessarin::OverrideTarget, engine::ActionTask, Tessarin::OverrideTargetFields>;
template struct reflect::Class<Tessarin::RedirectAggro, engine::ActionTask, Tessarin::RedirectAggroFields>;
template struct reflect::Class<Tessarin::SwitchAggroToTarget, engine::ActionTask,
                               Tessarin::SwitchAggroToTargetFields>;
template struct reflect::Class<Tessarin::BroadcastTargetToAllies, engine::ActionTask,
                               Tessarin::BroadcastTargetToAlliesFields>;
