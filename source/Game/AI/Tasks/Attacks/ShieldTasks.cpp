// Tasks of a character that protects others with its shield.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Tasks/AIContext.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Missions/Room/Cover.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {
namespace {

// Also finds an inactive shield, as it is hidden while the character is stunned.
HeavyShield* FindHeavyShield(const SceneObject& bearer) { return bearer.findBelow<HeavyShield>(Search::All); }

CoverArea* FindShieldedCoverArea(const SceneObject& bearer) {
  const HeavyShield* shield = FindHeavyShield(bearer);
  return shield ? shield->GetCoverArea().get() : nullptr;
}

}  // namespace

struct ShieldFields {
  SharedAIContext AIContext;
  bool _shouldAdaptToTerrain = true;     // Otherwise it fails when it can't walk straight to its place.
  float _minRadius = 2, _maxRadius = 4;  // Each run draws its distance from the hero between these.
  float _maxStepDistance = 1;            // How far its place may be moved to get it onto the navigation mesh.
  // It stays put while it is between these distances from the hero, and the ally hasn't gone round by more degrees.
  float _minDistanceFromHeroToMove = 1.5f, _maxDistanceFromHeroToMove = 10;
  float _minAngleDifferenceToMove = 15;
};

// Keeps the character between the hero and its target, which is an ally. Never succeeds, and fails when one
// of them no longer exists.
class Shield : public CharacterTask<Move>, ShieldFields {
  void onStart() override {
    Move::onStart();
    _previousMovementAngle.reset();
    _radius = Random::global().floatIn(_minRadius, _maxRadius);
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!Target.get() || !AIContext.get() || !AIContext.get()->Hero) return TreeStatus::Failure;
    const Vec3 hero = AIContext.get()->Hero->transform().position(),
               ally = Target.get()->transform().position();
    const float bearing = MathUtils::CartesianAngle(MathUtils::XZ(hero), MathUtils::XZ(ally));
    if (IsWellPlaced(hero, bearing)) return TreeStatus::Running;
    _previousMovementAngle = bearing;

    // A step to the side leaves the ally a line of fire.
    const Vec3 place = hero + MathUtils::X0Z(ally - hero).normalized() * _radius + GetTargetPerpendicular();
    const std::optional<Vec3> onMesh =
        Navigation::nearestPoint(place, _maxStepDistance, GetCharacter().GetNavMeshQueryFilter());
    if (!onMesh) return TreeStatus::Running;
    if (!_shouldAdaptToTerrain && GetAgent().cast(place).stopped) return TreeStatus::Failure;
    GetAnimation().SetIsClipLooped(false);
    SetDestination(*onMesh, false);
    return TreeStatus::Running;
  }

  bool IsWellPlaced(Vec3 hero, float bearing) const {
    const float distance = GetDistanceTo(hero);
    return _previousMovementAngle &&
           std::abs(bearing - *_previousMovementAngle) <= _minAngleDifferenceToMove &&
           distance >= _minDistanceFromHeroToMove && distance <= _maxDistanceFromHeroToMove;
  }

  float _radius = 0;
  std::optional<float>
      _previousMovementAngle;  // The ally's bearing from the hero when it last chose a place.
};

struct IsHeavyShieldHitFields {
  SharedBool IsAbsorbingHit = false;
};

// Sets the variable when the shield absorbs an attack, and succeeds until the tree has reset it.
class IsHeavyShieldHit : public ConditionalTask, IsHeavyShieldHitFields {
  void onAwake() override {
    _heavyShield = FindHeavyShield(object());
    if (_heavyShield) _heavyShield->OnAttackAbsorbed.add(this, [this] { IsAbsorbingHit.set(true); });
  }
  TreeStatus onUpdate() override { return successIf(IsAbsorbingHit.get()); }
  void onBehaviorComplete() override {
    if (_heavyShield) _heavyShield->OnAttackAbsorbed.remove(this);
  }

  Ref<HeavyShield> _heavyShield;
};

// Succeeds while an ally is in cover behind the shield.
class IsShieldedCoverAreaOccupied : public ConditionalTask {
  void onAwake() override { _coverArea = FindShieldedCoverArea(object()); }
  TreeStatus onUpdate() override { return successIf(_coverArea && _coverArea->IsOccupied()); }

  Ref<CoverArea> _coverArea;
};

struct SetHeavyShieldCoverAreaAvailableFields {
  SharedBool IsCoverAreaAvailable;
};

// Sets whether allies may take cover behind the shield. Fails while one is there.
class SetHeavyShieldCoverAreaAvailable : public ActionTask, SetHeavyShieldCoverAreaAvailableFields {
  void onAwake() override { _coverArea = FindShieldedCoverArea(object()); }
  TreeStatus onUpdate() override {
    if (!_coverArea || _coverArea->IsOccupied()) return TreeStatus::Failure;
    _coverArea->setEnabled(IsCoverAreaAvailable.get());
    return TreeStatus::Success;
  }

  Ref<CoverArea> _coverArea;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Shield, Tessarin::Move, Tessarin::ShieldFields>;
template struct reflect::Class<Tessarin::IsHeavyShieldHit, engine::ConditionalTask,
                               Tessarin::IsHeavyShieldHitFields>;
template struct reflect::Class<Tessarin::IsShieldedCoverAreaOccupied, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::SetHeavyShieldCoverAreaAvailable, engine::ActionTask,
                               Tessarin::SetHeavyShieldCoverAreaAvailableFields>;
