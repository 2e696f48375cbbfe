/*
 * Hits enemies that touch the aura, with a pause for each enemy. Contacts lead to TryHit(), which
 * applies the effect and stores the enemy with an end time in _hitsTimestamps. While that entry
 * exists the enemy isn't hit again; onUpdate() removes it once its time has come. Clear() drops
 * the entries, so a new use starts without pauses.
 */
#include "Game/Combat/Attacks/PermanentOnSelfProjectile.h"

#include "Data/Animation/AnimationEventData.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Presentation/FxHelper.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::PermanentOnSelfProjectile, Tessarin::AttackBase,
                               Tessarin::PermanentOnSelfProjectileFields>;

namespace Tessarin {

void PermanentOnSelfProjectile::Clear() {
  AttackBase::Clear();
  _hitsTimestamps.clear();
}

void PermanentOnSelfProjectile::onUpdate() {
  std::erase_if(_hitsTimestamps,
                [](const HitTimestampInfo& hit) { return hit.ResetTime <= Loop::gameTime(); });
}

void PermanentOnSelfProjectile::onContactStay(Collider& other) {
  if (_reApplyDamageOnStay) TryHit(other);
}

void PermanentOnSelfProjectile::onContactExit(Collider& other) {
  const DamageableBase* enemy = FindEnemy(other);
  // The exit effect needs an entry that still exists, so it plays only for an enemy that was hit
  // within about the last _resetTime seconds.
  if (enemy && WasHitLately(*enemy)) PlayOnAttacker(_triggerExitFXToActivateOnAttacker);
}

void PermanentOnSelfProjectile::TryHit(Collider& other) {
  DamageableBase* enemy = FindEnemy(other);
  if (!enemy || WasHitLately(*enemy) || HasIgnoredTag(*enemy)) return;
  // A hit at game time 10 with a _resetTime of 0.25 blocks this enemy until the first update at
  // 10.25 or later.
  _hitsTimestamps.push_back({enemy, Loop::gameTime() + _resetTime});
  // Repeats are allowed because _hitsTimestamps already spaces the hits.
  ApplyEffectToDamageable(enemy, {other.closestPoint(transform().position()), &other.object()},
                          Repeats::Allowed);
  PlayOnAttacker(_triggerEnterFXToActivateOnAttacker);
}

DamageableBase* PermanentOnSelfProjectile::FindEnemy(const Collider& other) const {
  const Body* body = other.body();
  if (!body || !IsArmed() || !GetAttacker()) return nullptr;
  // The search starts at the body, so several colliders of one body lead to the same enemy and
  // share one pause.
  DamageableBase* damageable = body->object().find<DamageableBase>();
  return damageable && FactionUtils::IsEnemyOf(damageable->GetFaction(), GetAttacker()->GetFaction())
             ? damageable
             : nullptr;
}

bool PermanentOnSelfProjectile::WasHitLately(const DamageableBase& damageable) const {
  return std::ranges::any_of(_hitsTimestamps,
                             [&](const HitTimestampInfo& hit) { return hit.Damageable == &damageable; });
}

bool PermanentOnSelfProjectile::HasIgnoredTag(const DamageableBase& damageable) const {
  const auto* character = dynamic_cast<const CharacterBase*>(&damageable);
  return character &&
         std::ranges::any_of(_tagsToIgnore, [&](const Text& tag) { return character->HasTag(tag); });
}

void PermanentOnSelfProjectile::PlayOnAttacker(const Ref<FXEventData>& fx) const {
  if (const Ref<CharacterBase>& attacker = GetAttacker(); fx && attacker)
    FxHelper::TriggerFX(fx->Data, &attacker->transform(), attacker->transform().position(),
                        {.Character = attacker});
}

}  // namespace Tessarin
