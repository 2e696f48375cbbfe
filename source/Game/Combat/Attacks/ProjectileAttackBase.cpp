/*
 * Adds an owner, a collision layer and following to an attack. SetAttackData() calls the base
 * first, because the choice of the layer reads the attacker and the projectile's data.
 * FollowAsync() moves the projectile once a frame for as long as _isFollowingTransform holds, and
 * Clear() ends that by resetting the flag.
 */
#include "Game/Combat/Attacks/ProjectileAttackBase.h"

#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Utilities/Scene/Layers.h"
#include "engine/physics/Collider.h"

template struct reflect::Class<Tessarin::ProjectileAttackBase, Tessarin::AttackBase,
                               Tessarin::ProjectileAttackBaseFields>;

namespace Tessarin {

void ProjectileAttackBase::SetAttackData(const AttackData& attackData) {
  AttackBase::SetAttackData(attackData);
  _projectileOwner = attackData.TargetingBehaviour ? &attackData.TargetingBehaviour->object() : nullptr;
  if (attackData.AbilityBehaviour) SetProjectileLayer(attackData.AbilityBehaviour->IsFriendlyFireEnabled);
}

void ProjectileAttackBase::Clear() {
  _isFollowingTransform = false;
  AttackBase::Clear();
}

void ProjectileAttackBase::SetProjectileLayer(bool isFriendlyFireEnabled) {
  const auto chooseLayer = [&] {
    const Ref<CharacterBase>& attacker = GetAttacker();
    if (isFriendlyFireEnabled || !attacker || !IsArmed()) return LayerIds::ProjectileNeutral;
    // The order matters: a PickableItem gets the friendly layer even if its attacker panics or
    // belongs to the player's faction, but friendly fire takes precedence over it.
    if (HasFlag(GetProjectileData().ProjectileModifiers, ProjectileModifier::PickableItem))
      return LayerIds::ProjectileFriendly;
    if (attacker->HasTag("Panic")) return LayerIds::ProjectileNeutral;
    return attacker->GetFaction() == Faction::Player ? LayerIds::ProjectilePlayer : LayerIds::ProjectileMob;
  };
  GetCollider()->object().setLayer(chooseLayer());
}

Steps ProjectileAttackBase::FollowAsync(Ref<Transform> transPosition, Ref<Transform> transForward) {
  SetIsFollowingTransform(true);
  while (_isFollowingTransform && transPosition && transForward) {
    transform().setPosition(transPosition->position());
    transform().lookAlong(transForward->forward());
    co_yield frame;
  }
  // The flag is still set here only if one of the transforms is gone; after Clear() there is
  // nothing left to reset.
  if (_isFollowingTransform) SetIsFollowingTransform(false);
}

}  // namespace Tessarin
