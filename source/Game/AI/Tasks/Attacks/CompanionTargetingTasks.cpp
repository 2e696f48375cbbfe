// Strategies by which companions choose an enemy. Each sets the target of the targeting behaviour, copies it
// to the tree's variables, and succeeds while there is a target.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/TasksWithTarget.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Missions/CharactersController.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/physics/Body.h"

namespace Tessarin {

enum class AttackerType { Companion, Hero, Any };

namespace {

constexpr float kAnyDistance = std::numeric_limits<float>::infinity();

bool IsAttackerOfType(const Ref<TargetingBehaviour>& targeter, AttackerType type) {
  const CharacterBase* attacker = targeter ? targeter->GetCharacterBase().get() : nullptr;
  switch (type) {
    case AttackerType::Companion: return dynamic_cast<const Companion*>(attacker);
    case AttackerType::Hero: return dynamic_cast<const Hero*>(attacker);
    default: return attacker;
  }
}

float GetSqrGroundDistance(const Body& body, Vec3 point) {
  return MathUtils::XZ(body.transform().position() - point).squaredLength();
}

}  // namespace

struct BaseCompanionTargetingFields {
  SharedBool FoundTarget;
  OffscreenBufferRatios
      _offscreenBufferRatios;  // So far beyond the screen an enemy still counts as being on it.
};

// Base of these strategies with the searches that they share. Enemies are left out if no complete path leads
// to them or if the targeting behaviour ignores them. Distances are measured on the ground.
class BaseCompanionTargeting : public CharacterTask<ConditionalWithTarget>,
                               protected BaseCompanionTargetingFields {
 public:
  enum class TargetingOriginType { Hero, Self };

 protected:
  using Candidates = std::span<const Ref<Body>>;
  struct Cluster {
    Body* Candidate = nullptr;
    bool IsCandidateInCloseCluster = false;
  };

  void onAwake() override {
    ConditionalWithTarget::onAwake();
    FoundTarget.set(false);
  }

  Vec3 GetHeroPosition() const {
    return GetCharacter().GetCharactersController()->GetHero()->transform().position();
  }
  bool IsLocked() const { return GetTargeting().IsLocked(); }
  TreeStatus GetResultByTarget() const { return successIf(GetTargeting().HasTarget()); }

  // Null clears the target. An enemy that is ignored from now on is not chosen a second time.
  void SetTarget(Body* rigidbody, bool shouldIgnoreInFutureEvaluations) {
    if (rigidbody && shouldIgnoreInFutureEvaluations) GetTargeting().AddRigidbodyToIgnore(rigidbody);
    GetTargeting().SetTarget(rigidbody ? &rigidbody->transform() : nullptr, TargetAcquisitionType::Natural);
    Publish(rigidbody ? &rigidbody->object() : nullptr);
  }
  void Publish(SceneObject* target) {
    Target.set(target);
    FoundTarget.set(target != nullptr);
  }
  void StopIgnoringEnemies() {
    GetTargeting().ClearRigidBodiesToIgnore();
    GetTargeting().IgnoreOwnRigidBody();
  }

  Body* GetTargetClosestToOriginOnScreen(Vec3 origin, float maxDistanceFromOrigin) {
    return GetClosest(FindEnemiesOnScreen(), origin, maxDistanceFromOrigin);
  }

  Body* GetTargetClosestToOriginInSphere(Vec3 origin, float radius) {
    return GetClosest(GetTargeting().FindRigidbodies(SearchArea::Sphere{origin, radius}, GetEnemyLayers()),
                      origin, kAnyDistance);
  }

  Body* GetTargetFarthestFromOriginOnScreen(Vec3 origin) {
    Body* farthest = nullptr;
    for (const Ref<Body>& body : FindEnemiesOnScreen() | std::views::reverse)
      if ((!farthest || GetSqrGroundDistance(*body, origin) > GetSqrGroundDistance(*farthest, origin)) &&
          CanReach(origin, *body))
        farthest = body.get();
    return Evaluated(farthest);
  }

  // An enemy only takes the place of another when it is both as dangerous and closer to the hero.
  Body* GetMostDangerousTargetAgainstHeroOnScreen(float minThreatValue) {
    const Vec3 hero = GetHeroPosition();
    Body* pick = nullptr;
    float pickDanger = 0, pickDistance = kAnyDistance;
    for (const Ref<Body>& body : FindEnemiesOnScreen() | std::views::reverse) {
      const auto* enemy = body->object().find<CharacterBase>();
      if (!enemy || !enemy->IsAlive()) continue;
      const float danger =
          enemy->GetHealthRatio() * std::max(enemy->GetCharacterData()->Threat, minThreatValue);
      const float distance = GetSqrGroundDistance(*body, hero);
      if (danger < pickDanger || distance >= pickDistance || !CanReach(hero, *body)) continue;
      pick = body.get();
      pickDanger = danger;
      pickDistance = distance;
    }
    return Evaluated(pick);
  }

  // The first enemy that has a close neighbour, or else the one that is nearest to all the others.
  Cluster GetMostClusteredTargetOnScreen(float minDistanceToCluster) {
    const Candidates enemies = FindEnemiesOnScreen();
    Body* best = nullptr;
    float bestSum = kAnyDistance;
    for (const Ref<Body>& body : enemies | std::views::reverse) {
      if (!CanReach(GetHeroPosition(), *body)) continue;
      float sum = 0;
      for (const Ref<Body>& other : enemies) {
        if (other == body) continue;
        const float distance = GetSqrGroundDistance(*other, body->transform().position());
        if (distance < minDistanceToCluster * minDistanceToCluster) return {body.get(), true};
        sum += distance;
        if (sum > bestSum) break;
      }
      if (sum > bestSum) continue;
      best = body.get();
      bestSum = sum;
    }
    return {Evaluated(best), false};
  }

  // These need not be reachable.
  void FindTargetWithoutAttackerOnScreen(AttackerType attackerType, std::vector<Ref<Body>>& targets) {
    targets.clear();
    for (const Ref<Body>& body : FindEnemiesOnScreen()) {
      const auto* target = body->object().find<Tessarin::Target>();
      const auto isOfType = [&](const Ref<TargetingBehaviour>& each) {
        return IsAttackerOfType(each, attackerType);
      };
      if (!target || std::ranges::none_of(target->GetTargeters(), isOfType)) targets.push_back(body);
    }
  }

  float _lastTargetEvaluationTime = 0;

 private:
  Candidates FindEnemiesOnScreen() const {
    return GetTargeting().FindRigidbodies(
        SearchArea::CameraView{GetCharacter().GetMainCamera().get(), _offscreenBufferRatios, GetPosition()},
        GetEnemyLayers());
  }
  bool CanReach(Vec3 origin, const Body& body) {
    return Navigation::findPath(origin, body.transform().position(), GetCharacter().GetNavMeshQueryFilter(),
                                _path) &&
           _path.complete();
  }
  Body* GetClosest(Candidates candidates, Vec3 origin, float maxDistance) {
    Body* closest = nullptr;
    for (const Ref<Body>& body : candidates | std::views::reverse) {
      const float distance = GetSqrGroundDistance(*body, origin);
      const bool isCloser =
          closest ? distance < GetSqrGroundDistance(*closest, origin) : distance <= maxDistance * maxDistance;
      if (isCloser && CanReach(origin, *body)) closest = body.get();
    }
    return Evaluated(closest);
  }
  Body* Evaluated(Body* result) {
    _lastTargetEvaluationTime = Loop::gameTime();
    return result;
  }

  NavPath _path;  // Kept only to reuse its memory.
};

struct AoECrowdControlCompanionTargetingFields {
  float _minTimeToSetNextTarget = 3;
  float _maxDistanceFromOrigin = 16;  // From the hero.
};

// Protects the hero: chooses the enemy that is closest to the hero, but doesn't change its choice too often.
class AoECrowdControlCompanionTargeting : public BaseCompanionTargeting,
                                          AoECrowdControlCompanionTargetingFields {
  TreeStatus onUpdate() override {
    if (IsLocked()) return TreeStatus::Success;
    Body* closest = GetTargetClosestToOriginOnScreen(GetHeroPosition(), _maxDistanceFromOrigin);
    if (!closest) {
      Publish(nullptr);
    } else if (!Target.get()) {
      _previousTarget = closest;
      Assign(*closest);
    } else if (_previousTarget != closest &&
               Loop::gameTime() - _lastTargetAssignedTime >= _minTimeToSetNextTarget) {
      Assign(*closest);
    }
    return successIf(bool(Target.get()));
  }

  void Assign(Body& target) {
    SetTarget(&target, false);
    _lastTargetAssignedTime = Loop::gameTime();
  }

  Ref<Body> _previousTarget;
  float _lastTargetAssignedTime = 0;
};

struct BruiserCompanionTargetingFields {
  float _minDistanceToCluster = 1.5f;
  float _maxDistanceTargetToSelf = 16;
};

// Chooses an enemy in the middle of others, and a different one each time. When it has chosen all of them, it
// takes the closest.
class BruiserCompanionTargeting : public BaseCompanionTargeting, BruiserCompanionTargetingFields {
  void onStart() override { Publish(GetAimedObject()); }
  TreeStatus onUpdate() override {
    if (IsLocked()) return TreeStatus::Success;
    if (!IsTargetedCharacterValid()) Choose();
    return GetResultByTarget();
  }

  void Choose() {
    if (Body* clustered = GetMostClusteredTargetOnScreen(_minDistanceToCluster).Candidate)
      return SetTarget(clustered, true);
    StopIgnoringEnemies();
    SetTarget(GetTargetClosestToOriginOnScreen(GetPosition(), _maxDistanceTargetToSelf), false);
  }
};

struct DamageOverTimeTargetingFields {
  float _reevaluationTime = 1;  // Seconds between searches while it has no target.
  float _minDistanceToCluster = 1.5f;
  bool _onlyUseCloseClustering =
      false;  // When nobody stands close together, it takes the farthest from the hero.
};

// Chooses a target at each start, at the place where the attack hits most enemies.
class DamageOverTimeTargeting : public BaseCompanionTargeting, DamageOverTimeTargetingFields {
  void onStart() override { Choose(); }
  TreeStatus onUpdate() override {
    if (IsLocked()) return TreeStatus::Success;
    if (!IsTargetedCharacterValid() && Loop::gameTime() - _lastTargetEvaluationTime >= _reevaluationTime)
      Choose();
    return GetResultByTarget();
  }

  void Choose() {
    const Cluster cluster = GetMostClusteredTargetOnScreen(_minDistanceToCluster);
    const bool takesFarthest = _onlyUseCloseClustering && !cluster.IsCandidateInCloseCluster;
    SetTarget(takesFarthest ? GetTargetFarthestFromOriginOnScreen(GetHeroPosition()) : cluster.Candidate,
              false);
  }
};

struct DPSCompanionTargetingFields {
  bool _successOnAbility = true;  // It doesn't look for another target in the middle of an ability.
};

// Chooses the enemy that is most dangerous to the hero, and keeps it.
class DPSCompanionTargeting : public BaseCompanionTargeting, DPSCompanionTargetingFields {
  void onStart() override { Publish(GetAimedObject()); }
  TreeStatus onUpdate() override {
    constexpr float kMinThreat = 1;
    if (IsLocked() || (_successOnAbility && GetAbilityBehaviour().IsUsingAbility()))
      return TreeStatus::Success;
    if (!IsTargetedCharacterValid()) SetTarget(GetMostDangerousTargetAgainstHeroOnScreen(kMinThreat), false);
    return GetResultByTarget();
  }
};

struct FocusedDPSTargetingFields {
  SharedInt AttacksCounter = 0;  // Something else has to count it up, such as an effect of the attack.
  SharedInt MaxAttacksToSwitchTarget = 2;
};

// Attacks one enemy after the other, a few times each. Starts with the one farthest from the hero.
class FocusedDPSTargeting : public BaseCompanionTargeting, FocusedDPSTargetingFields {
  void onAwake() override {
    BaseCompanionTargeting::onAwake();
    AttacksCounter.set(0);
  }
  void onStart() override {
    if (SceneObject* target = GetAimedObject()) Target.set(target);
    if (!IsTargetedCharacterValid()) Choose();
  }
  TreeStatus onUpdate() override {
    if (IsLocked()) return TreeStatus::Success;
    if (!IsTargetedCharacterValid() || AttacksCounter.get() >= MaxAttacksToSwitchTarget.get()) {
      AttacksCounter.set(0);
      GetTargeting().ClearTarget();
      Choose();
    }
    return GetResultByTarget();
  }

  void Choose() {
    Body* farthest = GetTargetFarthestFromOriginOnScreen(GetHeroPosition());
    if (!farthest) {
      StopIgnoringEnemies();
      farthest = GetTargetFarthestFromOriginOnScreen(GetHeroPosition());
    }
    SetTarget(farthest, true);
  }
};

struct GlassCanonCompanionTargetingFields {
  float _maxDistanceTargetToOrigin = 16;
  BaseCompanionTargeting::TargetingOriginType _originType = BaseCompanionTargeting::TargetingOriginType::Hero;
};

// Chooses the closest enemy that it has not chosen yet.
class GlassCanonCompanionTargeting : public BaseCompanionTargeting, GlassCanonCompanionTargetingFields {
  void onStart() override { Publish(GetAimedObject()); }
  TreeStatus onUpdate() override {
    if (IsLocked()) return TreeStatus::Success;
    if (!IsTargetedCharacterValid())
      Choose(_originType == TargetingOriginType::Self ? GetPosition() : GetHeroPosition());
    return GetResultByTarget();
  }

  void Choose(Vec3 origin) {
    if (Body* closest = GetTargetClosestToOriginOnScreen(origin, _maxDistanceTargetToOrigin))
      return SetTarget(closest, true);
    StopIgnoringEnemies();
    SetTarget(GetTargetClosestToOriginOnScreen(origin, _maxDistanceTargetToOrigin), false);
  }
};

struct FindTargetWithoutAttackerFields {
  AttackerType _attackerType = AttackerType::Companion;
};

// Chooses a random enemy that no character of a certain type is targeting. If there is none, it keeps the
// target and fails. It chooses only at its start, so don't use it under a composite that evaluates it
// repeatedly.
class FindTargetWithoutAttacker : public BaseCompanionTargeting, FindTargetWithoutAttackerFields {
  void onStart() override {
    FindTargetWithoutAttackerOnScreen(_attackerType, _candidates);
    if (_candidates.empty()) return;
    SetTarget(GetRandomElement(_candidates).get(), false);
    FoundTarget.set(false);
  }
  TreeStatus onUpdate() override { return successIf(!_candidates.empty() && Target.get()); }
  void onEnd() override { _candidates.clear(); }

  std::vector<Ref<Body>> _candidates;
};

struct FindTargetWhileEnragedFields {
  float _enrageProjection = 1.5f;  // How far ahead the middle of its search lies.
  float _enrageRadius = 3;
};

// Chooses an enemy right in front of the character, but never the same one twice.
class FindTargetWhileEnraged : public BaseCompanionTargeting, FindTargetWhileEnragedFields {
  void onStart() override {
    Body* closest = GetTargetClosestToOriginInSphere(
        GetPosition() + transform().forward() * _enrageProjection, _enrageRadius);
    _isEnraged = closest != nullptr;
    if (closest) SetTarget(closest, true);
  }
  TreeStatus onUpdate() override { return _isEnraged ? GetResultByTarget() : TreeStatus::Failure; }

  bool _isEnraged = false;
};

struct IsTargetAlreadyAttackedFields {
  SharedInt AttackersCount = 0;  // Receives how many it has found.
  AttackerType _attackerType =
      AttackerType::Companion;  // Any counts the character itself too, and asks for no tags.
  List<Text> _attackersTags;    // The latest of the attackers needs all of these.
};

// Succeeds if another character has the same target.
class IsTargetAlreadyAttacked : public CharacterConditional, IsTargetAlreadyAttackedFields {
  TreeStatus onUpdate() override {
    const Ref<Target>& target = GetTargeting().GetTarget();
    if (!target || !target->IsValid()) return TreeStatus::Failure;
    const bool countsAll = _attackerType == AttackerType::Any;
    int count = 0;
    bool hasTags = true;
    for (const Ref<TargetingBehaviour>& targeter : target->GetTargeters()) {
      if (!IsAttackerOfType(targeter, _attackerType) || (!countsAll && targeter == &GetTargeting())) continue;
      ++count;
      hasTags = countsAll || DoesAttackerHaveRequestedTags(*targeter->GetCharacterBase());
    }
    AttackersCount.set(count);
    return successIf(count > 0 && hasTags);
  }

  bool DoesAttackerHaveRequestedTags(const CharacterBase& attacker) const {
    return std::ranges::all_of(_attackersTags, [&](const Text& tag) { return attacker.HasTag(tag); });
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::BaseCompanionTargeting, Tessarin::ConditionalWithTarget,
                               Tessarin::BaseCompanionTargetingFields>;
template struct reflect::Class<Tessarin::AoECrowdControlCompanionTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::AoECrowdControlCompanionTargetingFields>;
template struct reflect::Class<Tessarin::BruiserCompanionTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::BruiserCompanionTargetingFields>;
template struct reflect::Class<Tessarin::DamageOverTimeTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::DamageOverTimeTargetingFields>;
template struct reflect::Class<Tessarin::DPSCompanionTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::DPSCompanionTargetingFields>;
template struct reflect::Class<Tessarin::FocusedDPSTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::FocusedDPSTargetingFields>;
template struct reflect::Class<Tessarin::GlassCanonCompanionTargeting, Tessarin::BaseCompanionTargeting,
                               Tessarin::GlassCanonCompanionTargetingFields>;
template struct reflect::Class<Tessarin::FindTargetWithoutAttacker, Tessarin::BaseCompanionTargeting,
                               Tessarin::FindTargetWithoutAttackerFields>;
template struct reflect::Class<Tessarin::FindTargetWhileEnraged, Tessarin::BaseCompanionTargeting,
                               Tessarin::FindTargetWhileEnragedFields>;
template struct reflect::Class<Tessarin::IsTargetAlreadyAttacked, engine::ConditionalTask,
                               Tessarin::IsTargetAlreadyAttackedFields>;
