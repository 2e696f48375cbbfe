/*
 * Applies attacks at once in ForceExecuteAttack(), to enemies from a search or to a given target
 * instead of on contact. The on-screen attack collects the bodies in the camera's view and hits
 * those that are alive. The single-target attack first asks TryHitShield(), which passes the hit
 * to a shield if one blocks, and otherwise hits the target. Both finish with Clear(), even when
 * nothing was hit.
 */
#include "Game/Combat/Attacks/PredictedProjectiles.h"

#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/FactionUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/camera/Camera.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::PredictedOnScreenProjectile, Tessarin::AttackBase,
                               Tessarin::PredictedOnScreenProjectileFields>;
template struct reflect::Class<Tessarin::PredictedSingleTargetProjectile, Tessarin::AttackBase,
                               Tessarin::PredictedSingleTargetProjectileFields>;

namespace Tessarin {
namespace {

DamageableBase* FindDamageableOf(const Target& target) {
  // The target can be a critical area itself, refer to a valid one, or be a plain object. The
  // first two name their damageable, and only the last is searched for one.
  if (const auto* area = dynamic_cast<const CriticalArea*>(&target)) return area->GetDamageable().get();
  if (target.IsCriticalAreaValid()) return target.GetCriticalArea()->GetDamageable().get();
  return target.object().find<DamageableBase>();
}

}  // namespace

void PredictedOnScreenProjectile::ForceExecuteAttack(Target*) {
  _rigidbodies.clear();
  if (const Ref<CharacterBase>& attacker = GetAttacker(); attacker && attacker->GetMainCamera()) {
    const auto found = attacker->GetTargetingBehaviour()->FindRigidbodies(
        SearchArea::CameraView{attacker->GetMainCamera().get(), _softZonePercentage},
        FactionUtils::GetLayerMask(attacker->GetEnemyFactions()));
    _rigidbodies.assign(found.rbegin(), found.rend());
  }
  for (const Ref<Body>& body : _rigidbodies) {
    // Tested right before each hit, so an enemy that an earlier hit of this loop has killed is
    // skipped.
    DamageableBase* enemy = body ? body->object().find<DamageableBase>() : nullptr;
    if (enemy && enemy->IsAlive())
      ApplyEffectToDamageable(enemy, {body->closestPoint(transform().position()), &enemy->object()});
  }
  Clear();
}

void PredictedSingleTargetProjectile::ForceExecuteAttack(Target* target) {
  if (DamageableBase* damageable = target ? FindDamageableOf(*target) : nullptr) {
    const Vec3 impactPosition = damageable->GetRigidbody()->closestPoint(transform().position());
    if (!TryHitShield(*damageable, impactPosition))
      ApplyEffectToDamageable(damageable, {impactPosition, &damageable->object()});
  }
  Clear();
}

bool PredictedSingleTargetProjectile::TryHitShield(const DamageableBase& damageable, Vec3 impactPosition) {
  const Ref<CharacterBase>& attacker = GetAttacker();
  if (!attacker) return false;

  HeavyShield* shield = nullptr;
  if (!GetProjectileData().IgnoreShield &&
      IsShieldInLineOfSight(damageable.GetRigidbody()->centerOfMass(),
                            attacker->GetRigidbody()->centerOfMass(), shield)) {
    ProcessShieldHit(shield, impactPosition);
    return true;
  }

  // One who faces the attacker blocks even a strike that ignores shields.
  const float facing =
      dot(MathUtils::XZ(damageable.transform().forward()), MathUtils::XZ(attacker->transform().forward()));
  // Opposite directions give -1. With a limit of -0.75, a target turned 30 degrees away from that
  // (-0.87) still blocks, but at 45 degrees (-0.71) it doesn't.
  shield = facing < _dotProductUsedForShieldBlock ? damageable.object().findBelow<HeavyShield>() : nullptr;
  // A shield without a collider doesn't block here, and the target is hit instead.
  const Collider* shieldCollider = shield ? shield->object().find<Collider>() : nullptr;
  if (shieldCollider) ProcessShieldHit(shield, shieldCollider->bounds().center);
  return shieldCollider != nullptr;
}

}  // namespace Tessarin
