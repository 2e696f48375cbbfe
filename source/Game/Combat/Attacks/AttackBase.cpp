/*
 * Turns a contact into its consequences: a shield's reaction, effects on a character, the visible
 * impact and sub-projectiles. SetAttackData() arms the attack by storing projectile data;
 * onContactEnter() then filters contacts and passes them either to ProcessShieldHit() or through
 * ApplyEffectToDamageable() to ApplyOnHitEffects() and FinalizeEffectProcessing(). An effect can
 * end the attack in the middle of this, so the steps hold on to the data they need and ask
 * IsArmed() again. Clear() undoes the changes to the collider, because the object may be used
 * again from a pool.
 */
#include "Game/Combat/Attacks/AttackBase.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Pooling/Poolable.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "Utilities/Scene/Layers.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Physics.h"

template struct reflect::Class<Tessarin::AttackBase, engine::Component, Tessarin::AttackBaseFields>;
template struct reflect::Class<Tessarin::DeflectiveColliderTag, engine::Component>;

namespace Tessarin {
namespace {

// ReflectDamage is not among these modes: ApplyOnHitEffects() registers it as a hit, too, but
// never marks it as critical.
bool IsDamageMode(EffectMode mode) {
  return mode == EffectMode::DirectDamage || mode == EffectMode::AttackDamage ||
         mode == EffectMode::HealthRatioDamage || mode == EffectMode::CollisionDamage;
}

// The collider's own radius is not scaled with the object.
float GetBlastRadius(const Collider& collider) {
  if (const auto* sphere = dynamic_cast<const SphereCollider*>(&collider)) return sphere->radius();
  if (const auto* capsule = dynamic_cast<const CapsuleCollider*>(&collider)) return capsule->radius();
  // Other shapes count as a circle around their horizontal bounds: extents of 3 and 4 give a
  // radius of 5.
  return MathUtils::XZ(collider.bounds().extents).length();
}

// Returns a random side, but not one with a wall if there is room at the other.
Vec3 ChooseSide(const CharacterBase& character, float distance) {
  const Vec3 position = character.transform().position(), right = character.transform().right();
  const Vec3 side = Random::global().floatIn(0, 1) > 0.5f ? right : -right;
  const auto isBlocked = [&](Vec3 direction) {
    return Navigation::cast(position, position + direction * distance, character.GetNavMeshQueryFilter())
        .stopped;
  };
  // The random side is given up only if it is blocked and the other is free. If both are blocked,
  // it stays, and the push goes towards a wall.
  return isBlocked(side) && !isBlocked(-side) ? -side : side;
}

}  // namespace

// ---- Loading and ending

void AttackBase::validate() {
  // References that are already set are kept. An attack must have a collider by the time it is
  // armed, because SetAttackData() and Clear() use it without a test.
  if (!_collider) _collider = object().findBelow<Collider>(Search::All);
  if (!_rigidbody) _rigidbody = object().findBelow<Body>(Search::All);
}

void AttackBase::onCreated() {
  // As a trigger, the collider reports what it touches without pushing it away.
  if (_collider) _collider->setTrigger(true);
  PreloadVFXs();
}

Task<> AttackBase::PreloadVFXsAsync() {
  std::vector<Task<>> loads;
  for (const auto* fx :
       {&_projectileFX, &_onCharacterHitFX, &_onEnvironmentHitFX, &_onSpawnFX, &_onDeflectedHitFX})
    if (*fx) loads.push_back(FxHelper::PreloadFXAsync(**fx));
  return whenAll(loads);
}

void AttackBase::SetAttackData(const AttackData& attackData) {
  // Checked before anything is changed, so a call that throws leaves the previous state as it was.
  if (!attackData.ProjectileData)
    throw ArgumentError("\"" + object().name() + "\" is armed without projectile data");
  _attackData = attackData;
  const Ref<CharacterBase>& attacker = _attackData.Attacker;
  _attackerData = attacker ? attacker->GetCharacterData() : nullptr;
  // Clear() switched it off at the end of the previous use.
  _collider->setEnabled(true);

  for (const auto* fx : {&_projectileFX, &_onSpawnFX})
    if (*fx)
      FxHelper::TriggerFX(**fx, &transform(), transform().position(),
                          {.Character = attacker, .Forward = transform().forward()});
  if (_attackData.ProjectileTemplate && attacker)
    _attackData.ProjectileTemplate->SoundEvents.PostFireEvent(&attacker->object());
  // The scale is written in both cases, because a pooled attack may still have the size of an
  // earlier attacker.
  transform().setLocalScale(_isScalingToAttackerSize && attacker ? attacker->transform().localScale()
                                                                 : Vec3{1, 1, 1});
}

void AttackBase::Clear() {
  // Restored before the list is emptied; otherwise the next user of this pooled object would pass
  // through these colliders. A reference is null here if its collider was destroyed in the
  // meantime.
  for (const Ref<Collider>& ignored : _ignoredColliders)
    if (ignored) _collider->ignore(*ignored, false);
  _ignoredColliders.clear();
  _collider->setEnabled(false);
  _charactersAffected.clear();
  // Taking the pointer away is what disarms the attack. The data itself belongs to the caller as
  // well, so its count is set back for the next use; a second Clear() finds null and skips this.
  // The attacker stays in _attackData, and effects that are still being applied can go on using
  // it.
  if (const ProjectileDataPtr data = std::exchange(_attackData.ProjectileData, nullptr)) data->HitCount = 0;
  _attackerData = nullptr;
  for (Poolable* poolable : object().findAllBelow<Poolable>(Search::All)) poolable->ReturnToPool();
}

void AttackBase::IgnoreRigidbody(const Body& rigidbody) {
  // The attack may itself be below this body, so its own collider is left out.
  for (Collider* collider : rigidbody.object().findAllBelow<Collider>())
    if (collider != _collider.get()) IgnoreCollider(*collider);
}

void AttackBase::IgnoreCollider(Collider& collider) {
  // Recorded so that Clear() can undo it. A collider that is added twice is merely restored twice.
  _ignoredColliders.emplace_back(&collider);
  _collider->ignore(collider);
}

// ---- Contacts

void AttackBase::onContactEnter(Collider& other) {
  if (!IsArmed() || !_collider->enabled() || GameObjectExtensions::IsPartOf(other.object(), _layersToIgnore))
    return;
  // The shields of both sides share one layer, so every attack touches those of allies, too. One that may
  // hurt allies also touches their bodies.
  if (const auto* touched = other.object().find<HeavyShield>(); touched && IsAllysShield(*touched)) return;
  Impact impact{other.bounds().closestPoint(transform().position()), &other.object()};

  HeavyShield* shield = nullptr;
  // HasHitShield() can find a shield and still return false, namely when the attack ignores
  // shields. The contact then goes on as a normal hit.
  if (HasHitShield(other, shield)) return ProcessShieldHit(shield, impact.Position);
  if (shield && GetProjectileData().IgnoreShield) shield->TriggerOnShieldIgnoredFX();

  const Body* body = other.body();
  DamageableBase* damageable = body ? body->object().find<DamageableBase>() : nullptr;
  // A critical area is searched only if the body has nothing damageable. It supplies the
  // damageable even when the hit isn't critical, so such a hit still has its normal effects.
  if (!damageable) impact.IsOnCriticalArea = HasHitCriticalArea(other, damageable);
  // Decided first, because the hit may switch the other collider off.
  const bool isLastContact = EndsAt(other);
  // Keeps an attack with several targets from touching this collider again before Clear(). It has
  // to come before the effects, because they can call Clear(), which would not undo a later entry.
  IgnoreCollider(other);
  ApplyEffectToDamageable(damageable, impact);

  if (!IsArmed()) return;  // What the hit set off has ended this attack.
  // Counted after the effects, because ApplyEffectToDamageable() recognises the first hit by a
  // count of 0.
  ++_attackData.ProjectileData->HitCount;
  if (isLastContact) Clear();
}

// An item stays until the hero picks it up.
bool AttackBase::EndsAt(const Collider& other) const {
  // The flag for several targets is tested first and wins: an item that has both flags doesn't end
  // even at the hero.
  const ProjectileModifier modifiers = GetProjectileData().ProjectileModifiers;
  if (HasFlag(modifiers, ProjectileModifier::AffectsMultipleTargets)) return false;
  return !HasFlag(modifiers, ProjectileModifier::PickableItem) ||
         (other.body() && other.body()->object().find<Hero>());
}

// A melee attack may reach around a shield, so for these it is checked whether a shield is between the two
// characters.
bool AttackBase::HasHitShield(const Collider& collider, HeavyShield*& shield) {
  shield = nullptr;
  const Ref<CharacterBase>& attacker = _attackData.Attacker;
  if (_attackData.AbilityType == AbilityType::Melee && attacker) {
    // The ray starts at the struck body's centre of mass instead of the touched point, so the
    // result doesn't depend on which of its colliders was reached.
    const Vec3 struck = collider.body() ? collider.body()->centerOfMass() : collider.bounds().center;
    return IsShieldInLineOfSight(struck, attacker->GetRigidbody()->centerOfMass(), shield);
  }
  if (collider.object().layer() != LayerIds::Shield) return false;
  shield = collider.object().find<HeavyShield>();
  // True with a null shield is possible, if an object on the shield layer has no HeavyShield.
  // ProcessShieldHit() then only ends the attack.
  return !GetProjectileData().IgnoreShield;
}

bool AttackBase::IsShieldInLineOfSight(Vec3 origin, Vec3 target, HeavyShield*& shield) {
  // The list is a member that is reused, and a hit left from an earlier contact would be taken for
  // a shield in this line.
  _shieldColliderHits.clear();
  const TargetingResult result = TargetingUtils::Raycast(origin, target, ShiftedLayerIds::Shield,
                                                         {.ColliderHits = &_shieldColliderHits});
  shield = _shieldColliderHits.empty() ? nullptr
                                       : _shieldColliderHits.front().Collider->object().find<HeavyShield>();
  return result.HasHit();
}

void AttackBase::ProcessShieldHit(HeavyShield* shield, Vec3 impactLocation) {
  if (shield) {
    // onContactEnter() tests only the touched object, while the ray of a melee attack can find a
    // different shield. For an ally's, the attack stays armed.
    if (IsAllysShield(*shield)) return;
    shield->AbsorbAttack(_attackData.Attacker.get(), impactLocation, _attackData.ProjectileTemplate.get());
    // The carrier counts as the character hit for the impact and for sub-projectiles that attach
    // to a target, but the on-hit effects are not applied to it. This needs the projectile data
    // and so comes before Clear().
    FinalizeEffectProcessing({impactLocation, &shield->object()}, shield->GetCarrier().get());
  }
  Clear();
}

bool AttackBase::IsAllysShield(const HeavyShield& shield) const {
  const Ref<CharacterBase>& carrier = shield.GetCarrier();
  // A shield without a carrier, or an attack without attacker data, is not treated as allied, so
  // the shield absorbs the attack.
  return carrier && _attackerData && FactionUtils::IsAllyOf(carrier->GetFaction(), _attackerData->Faction);
}

bool AttackBase::HasHitCriticalArea(const Collider& collider, DamageableBase*& damageable) const {
  const CriticalArea* area = collider.object().find<CriticalArea>();
  const bool isOpen = area && area->IsValid();
  // A closed area yields neither a damageable nor a critical hit. For an open one that is
  // restricted to the hero, an enemy's attack gets the damageable, but the result is false.
  damageable = isOpen ? area->GetDamageable().get() : nullptr;
  const bool isFromHero = _attackerData && _attackerData->CharacterType == CharacterType::Hero;
  return isOpen && (isFromHero || !area->IsCriticalDamageRestrictedToHero());
}

// ---- Effects

void AttackBase::ApplyEffectToDamageable(DamageableBase* damageable, const Impact& impact, Repeats repeats) {
  if (!IsArmed()) return;
  // Held here because the effects below can call Clear(), and the modifiers and the count are
  // still read afterwards.
  const ProjectileDataPtr data = _attackData.ProjectileData;
  auto* character = dynamic_cast<CharacterBase*>(damageable);
  // A character that can't take effects, or was hit before through another collider, is treated
  // from here on like scenery: no effects, and the impact for the environment.
  if (character &&
      (!character->GetEffectsController() || std::ranges::count(_charactersAffected, character) > 0))
    character = nullptr;

  // HandleEffectMaxStackReached() reads this while the effects are being applied, so it must be
  // set before them.
  _characterHit = character;
  if (character) {
    // Entered before the effects are applied, so a contact that they cause can't hit the same
    // character a second time.
    if (repeats == Repeats::Never) _charactersAffected.emplace_back(character);
    ApplyOnHitEffects(*character, impact.IsOnCriticalArea);
  }
  // An attack that passes through many shows only its first hit.
  if (!HasFlag(data->ProjectileModifiers, ProjectileModifier::AffectsMultipleTargets) || data->HitCount == 0)
    FinalizeEffectProcessing(impact, character);
}

void AttackBase::ApplyOnHitEffects(CharacterBase& character, bool isOnCriticalArea) {
  // These two are held because a hit can end the attack, by knocking out the carrier of an aura for instance.
  const ProjectileDataPtr data = _attackData.ProjectileData;
  const std::shared_ptr<EffectsController> effects = character.GetEffectsController();
  // Decides on the whole list: if it refuses, none of the effects is tried. The character still
  // counts as hit and gets no second attempt from a later contact.
  if (!effects->CanApplyEffects(data->OnHitEffects)) return;

  // Subscribed only while this attack applies its own effects. The guard below also removes it
  // when an exception leaves the loop; otherwise stacks filled by others would call this attack.
  effects->OnEffectMaxStacksReached.add(this, &AttackBase::HandleEffectMaxStackReached);
  const OnExit unsubscribe{[&] { effects->OnEffectMaxStacksReached.remove(this); }};
  const float damageRatio = GetDamageRatioFromImpactDistance(character);
  for (const EffectDataPtr& effect : data->OnHitEffects) {
    // The effect objects belong to the projectile data and serve for every character hit, so the
    // values that depend on the target are written anew before each application.
    effect->Result.TargetCharacterData = character.GetCharacterData().get();
    effect->Direction = GetImpactDirection(character, effect->Value);
    effect->DamageRatioFromImpactDistance = damageRatio;
    effect->IsAffectingCriticalArea = isOnCriticalArea && IsDamageMode(effect->Mode);
    // An effect that is refused neither registers a hit nor draws attention, but the following
    // ones are still tried.
    if (!character.TryApplyEffect(effect, _attackData.Attacker.get())) continue;

    if (IsDamageMode(effect->Mode) || effect->Mode == EffectMode::ReflectDamage)
      character.RegisterHit(_attackData.Attacker.get(), effect);
    DrawAttention(character);
  }
}

// An enemy without a target that is hit by a trap attacks the hero.
void AttackBase::DrawAttention(CharacterBase& character) const {
  if (_attackData.Attacker) return character.EvaluateSettingAttackerAsTarget(*_attackData.Attacker);
  // From here on there is no attacker. Characters that aren't controlled by AI, and those of the
  // player's faction, don't react.
  if (!dynamic_cast<AICharacter*>(&character) || character.GetFaction() == Faction::Player) return;

  const Hero* hero =
      _attackData.CharactersController ? _attackData.CharactersController->GetHero().get() : nullptr;
  if (hero && !character.GetTargetingBehaviour()->HasTarget())
    character.GetTargetingBehaviour()->SetTarget(&hero->transform(), TargetAcquisitionType::Natural);
}

Vec3 AttackBase::GetImpactDirection(const CharacterBase& character, float distance) const {
  // Only Lateral uses the distance, to look for walls. Natural returns the plain offset, so its
  // length varies: a character 3 to the side and 4 ahead gives a length of 5.
  switch (_impactDirection) {
    case ImpactDirection::Natural: return character.transform().position() - transform().position();
    case ImpactDirection::Reverse: return -character.transform().forward();
    case ImpactDirection::Lateral: return ChooseSide(character, distance);
    default: return transform().forward();
  }
}

float AttackBase::GetDamageRatioFromImpactDistance(const CharacterBase& character) const {
  const ActionModeProjectileData& data = GetProjectileData();
  if (!HasFlag(data.ProjectileModifiers, ProjectileModifier::IsDamageAffectedByImpactDistance)) return 1;
  const float radius = GetBlastRadius(*_collider);
  const float distance = MathUtils::XZ(character.transform().position() - transform().position()).length();
  // Height is ignored, and the distance is limited to the range between the thresholds and then
  // expressed as a share of the radius. With radius 5, thresholds 0.2 and 0.8 and damage ratios 1
  // and 0.5, a distance of 2 gives the share 0.4 and the ratio 0.8. At 0.5 the distance is raised
  // to 1, which gives 0.2 and 0.9.
  const float share =
      MathUtils::Clamp(distance, radius * data.SmallerRadiusThreshold, radius * data.LargerRadiusThreshold) /
      radius;
  return lerp(data.SmallerRadiusDamageRatio, data.LargerRadiusDamageRatio, share);
}

// Removes the complete stack of the effect, and triggers the attacker's abilities for this event.
void AttackBase::HandleEffectMaxStackReached(const EffectDataPtr& effect) {
  if (!_attackData.Attacker || !_characterHit) return;
  // The event passes only the effect, so the character comes from _characterHit. That is the right
  // one because the subscription lasts only while this character's effects are applied.
  _characterHit->GetEffectsController()->RemoveAllEffectsWithId(effect->EffectId);
  _attackData.Attacker->GetAbilityBehaviour()->TriggerPassiveAbility(
      AbilityTrigger::OnEffectMaxStacksReached);
}

// ---- After a hit

void AttackBase::FinalizeEffectProcessing(const Impact& impact, CharacterBase* characterHit) {
  // The impact is shown even if the hit has already ended the attack; sub-projectiles are not
  // fired then, because their list went with the projectile data.
  ProcessOnHitFXs(impact, characterHit);
  if (IsArmed()) SpawnSubProjectiles(characterHit);
}

void AttackBase::ProcessOnHitFXs(const Impact& impact, CharacterBase* characterHit) {
  SceneObject* struck = impact.CollidedObject.get();
  const bool isDeflected = _onDeflectedHitFX && struck && struck->find<DeflectiveColliderTag>();
  // A deflecting object takes precedence over a character. If the chosen effect isn't set, nothing
  // is shown instead, except that a missing deflection effect falls back to the other two.
  if (const auto& fx = isDeflected    ? _onDeflectedHitFX
                       : characterHit ? _onCharacterHitFX
                                      : _onEnvironmentHitFX)
    FxHelper::TriggerFX(*fx, struck ? &struck->transform() : nullptr, impact.Position,
                        {.Character = characterHit});

  if (!_attackData.ProjectileTemplate) return;
  // The switch must be set on this object before the event is posted on it, since it selects the
  // sound for the material.
  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().ProjectileImpact, characterHit ? "Humans" : "Env",
                             &object());
  _attackData.ProjectileTemplate->SoundEvents.PostImpactEvent(&object());
}

void AttackBase::SpawnSubProjectiles(CharacterBase* characterHit) {
  // Copies are taken because firing or removing attacks may end this one and send its object back
  // to the pool. The position is fixed for the same reason.
  const ProjectileDataPtr data = _attackData.ProjectileData;
  const Ref<AbilityBehaviourBase> firer = _attackData.AbilityBehaviour;
  const Vec3 position = transform().position();
  for (const ProjectileDataPtr& subProjectile : data->SubProjectiles) {
    if (!firer) return;
    if (subProjectile->SpawnMode == ProjectileSpawnMode::Target) {
      if (!characterHit) continue;
      // The old attack goes before its successor is fired, so repeated hits replace it instead of
      // piling up.
      RemoveAttachedAttacks(*characterHit, subProjectile->ProjectileTemplateId);
      subProjectile->Parent = &characterHit->transform();
    }
    // Not awaited: the loop goes on at once, and Clear() may run before the burst is finished. The
    // origin is therefore passed as a value.
    forget(firer->SpawnBurstAsync({.ProjectileData = subProjectile,
                                   .AbilityType = AbilityType::Passive,
                                   .IsSubProjectile = true,
                                   .OriginOverride = position}));
  }
}

// A character can have only one attached attack of each template.
void AttackBase::RemoveAttachedAttacks(const CharacterBase& character, const Text& templateId) {
  // Looks only at direct children of the character, and skips attacks that have no template to
  // compare.
  for (SceneObject* child : character.object().children()) {
    AttackBase* attack = child->find<AttackBase>();
    if (!attack || !attack->_attackData.ProjectileTemplate ||
        attack->_attackData.ProjectileTemplate->Id != templateId)
      continue;
    attack->Clear();
    // Clear() has already returned a poolable object to its pool; one without a pool would
    // otherwise stay attached, unarmed.
    if (!child->find<Poolable>()) child->destroy();
  }
}

}  // namespace Tessarin
