/*
 * Turns the content's definitions of abilities, effects and projectiles into the objects that a
 * fight works with. Building is recursive: abilities, projectiles and effects of the mode
 * ApplyEffect name further lists by id, and these are built on the spot. Each such list passes
 * through ForEachUnlocked, which leaves out locked entries and stops a list that leads back to
 * itself. The factory's character decides what is unlocked, supplies the number for progressive
 * formulas and is recorded as the source of each effect.
 */
#include "Game/Combat/FightDataFactory.h"

#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Rules/Formulas.h"
#include "Data/Templates/Databases.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeConditionUtils.h"
#include "Game/Combat/ActionModeEffectData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/ContentReading.h"
#include "GameData/GameContent.h"
#include "engine/text/Parse.h"

namespace Tessarin {
namespace {

// Reflection only supports small values and single bits of an enumeration, so the other names are handled
// here.
AbilityType ParseAbilityType(const Ability& definition) {
  AbilityType type = AbilityType::None;
  // The names are combined as flags, so their order and repetitions make no difference.
  for (const std::string_view name : split(definition.type, ","))
    type = type | (trim(name) == "AnyActive" ? AbilityType::AnyActive
                                             : ContentReading::ParseName<AbilityType>(name, definition.id));
  return type;
}

AttributeType ParseAttribute(const Effect& definition) {
  const std::string_view name = trim(definition.affectedAttribute);
  if (name == "ConditionalAttackerDamageRatio") return AttributeType::ConditionalAttackerDamageRatio;
  if (name == "ConditionalAttackerDefenseRatio") return AttributeType::ConditionalAttackerDefenseRatio;
  if (name == "ConditionalDefenderDamageRatio") return AttributeType::ConditionalDefenderDamageRatio;
  if (name == "ConditionalDefenderDefenseRatio") return AttributeType::ConditionalDefenderDefenseRatio;
  return ContentReading::ParseName<AttributeType>(name, definition.effectId);
}

ProjectileModifier GetModifiers(const Projectile& definition) {
  using enum ProjectileModifier;
  return (definition.canAffectMultipleTargets ? AffectsMultipleTargets : None) |
         (definition.isDamageAffectedByImpactDistance ? IsDamageAffectedByImpactDistance : None) |
         (definition.canBePickedUp ? PickableItem : None);
}

void SetFiring(ActionModeProjectileData& projectile, const Projectile& definition) {
  projectile.ProjectileCount = definition.projectileCount;
  projectile.SubProjectileCount = definition.subProjectileCount;
  projectile.SetAmmoCount(definition.ammoCount);
  projectile.SetBurstCount(definition.burstCount);
  projectile.BurstDelay = definition.burstDelay;
  projectile.TimeToShootAllAmmo = definition.timeToShootAllAmmo;
  projectile.ForeshadowDisplayDuration = definition.foreshadowDisplayDuration;
  projectile.ProjectileFormation =
      ContentReading::ParseName<AbilityProjectileFormation>(definition.projectileFormation, definition.id);
  projectile.ProjectileFormationAngle = definition.projectileFormationAngle;
  projectile.IsProjectileFormationDistributedRandomly = definition.isProjectileFormationDistributedRandomly;
  projectile.IsUsingAccuracy = definition.isUsingAccuracy;
  // A spawn mode that cannot be parsed is accepted and means Unparented.
  projectile.SpawnMode = ContentReading::TryParseName<ProjectileSpawnMode>(definition.spawnMode)
                             .value_or(ProjectileSpawnMode::Unparented);
}

void SetFlightAndImpact(ActionModeProjectileData& projectile, const Projectile& definition) {
  projectile.Lifetime = definition.lifetime;
  projectile.Range = definition.range;
  projectile.RangeRandomModifier = definition.rangeRandomModifier;
  projectile.Speed = definition.speed;
  projectile.TriggerType =
      ContentReading::ParseName<ProjectileTriggerType>(definition.triggerType, definition.id);
  projectile.DetonationTriggerDuration = definition.detonationTriggerDuration;
  projectile.DetonationCount = definition.detonationCount;
  projectile.ProjectileModifiers = GetModifiers(definition);
  projectile.IgnoreShield = definition.ignoreShield;
  projectile.SmallerRadiusThreshold = definition.smallerRadiusThreshold;
  projectile.SmallerRadiusDamageRatio = definition.smallerRadiusDamageRatio;
  projectile.LargerRadiusThreshold = definition.largerRadiusThreshold;
  projectile.LargerRadiusDamageRatio = definition.largerRadiusDamageRatio;
}

}  // namespace

AbilityDataPtr FightDataFactory::MakeAbility(const Ability& definition) {
  auto ability = std::make_shared<ActionModeAbilityData>();
  ability->Id = definition.id;
  ability->Cooldown = definition.cooldown;
  ability->AIWeight = definition.aiWeight;
  ability->MinimumAttackRange = definition.minAttackRange;
  ability->MaximumAttackRange = definition.maxAttackRange;
  ability->ForeshadowDisplayDuration = definition.foreshadowDisplayDuration;
  ability->Conditions = definition.conditions;
  ability->Targeting =
      reflect::valueOf<AbilityTargeting>(definition.abilityTargeting).value_or(AbilityTargeting::Self);
  ability->Trigger = ContentReading::ParseName<AbilityTrigger>(definition.trigger, definition.id);
  ability->Type = ParseAbilityType(definition);
  // This needs both the trigger and the type, so it comes after them. The type is compared as a
  // whole: an ability that combines Passive with another flag keeps the trigger Active.
  if (ability->Type == AbilityType::Passive && ability->Trigger == AbilityTrigger::Active)
    ability->Trigger = AbilityTrigger::OnSpawn;

  const AbilityDatabase* database = _databases.AbilityDatabase.get();
  // Without a database or an entry for this id, the ability keeps its default behavior tree and
  // effects data. FXData points into the database's entry and is not a copy, so that entry has to
  // outlive the ability.
  if (const AbilityData* authored = database ? database->TryGetAbilityData(definition.id) : nullptr) {
    ability->BehaviorTree = authored->BehaviorTree;
    ability->FXData = &authored->FXData;
  }
  ability->EffectsToApply = MakeEffects(definition.effectsArrayId);
  ability->ProjectilesData = MakeProjectiles(definition.projectilesDataId);
  return ability;
}

// A scaling value that is passed in takes precedence over the character's own, but only for this
// effect. Sub-effects are built without it and take their number from the character.
EffectDataPtr FightDataFactory::MakeEffect(const Effect& definition,
                                           std::optional<std::int32_t> scalingValue) {
  auto effect = std::make_shared<ActionModeEffectData>();
  effect->EffectId = definition.effectId;
  effect->Mode = reflect::valueOf<EffectMode>(definition.mode).value_or(EffectMode::DirectDamage);
  effect->Targeting =
      reflect::valueOf<EffectTargeting>(definition.effectTargeting).value_or(EffectTargeting::Target);
  effect->MaxStack = definition.maxStack;
  effect->Cycles = definition.cycles;
  effect->CyclesDelay = definition.cyclesDelay;
  effect->Duration = definition.duration;
  effect->AttackDamageCoefficient = definition.attackDamageCoefficient;
  effect->Conditions = definition.conditions;
  effect->GoesThroughImmunity = definition.goesThroughImmunity;
  effect->IsReflectable = definition.isReflectable;
  effect->Result.SourceCharacterData = _character;
  // SetValues chooses by the mode, so the mode has to be set before this call.
  SetValues(*effect, definition, scalingValue);

  // The lookup follows SetValues because that stores the text of an AddTag effect. The flag is set
  // even if there is no database, so a null template then also counts as looked up.
  effect->IsTagTemplateInitialized = true;
  if (const EffectTagDatabase* tags = _databases.EffectTagDatabase.get())
    effect->TagTemplate = tags->GetTemplateById(effect->GetTagId());
  return effect;
}

void FightDataFactory::SetValues(ActionModeEffectData& effect, const Effect& definition,
                                 std::optional<std::int32_t> scalingValue) {
  // These two words are recognized in any mode and any case of letters, before the value is tried
  // as a list, a tag or a number: "True" gives 1 and "false" gives 0.
  const bool isTrue = equalsIgnoringCase(definition.effectValue, "true");
  if (isTrue || equalsIgnoringCase(definition.effectValue, "false")) {
    effect.Value = isTrue ? 1 : 0;
    return;
  }
  switch (effect.Mode) {
    // What effectValue means depends on the mode: here it is the id of a list, and for AddTag the
    // tag itself. Both cases return, because there is no amount to read. The cases that break go
    // on to GetAmount.
    case EffectMode::ApplyEffect: effect.SubEffects = MakeEffects(definition.effectValue); return;
    case EffectMode::AddTag: effect.StringValue = definition.effectValue; return;
    case EffectMode::ModifyAttribute: effect.AffectedAttribute = ParseAttribute(definition); break;
    case EffectMode::IncrementAIInt:
    // For these modes affectedAttribute is kept as plain text and is not parsed as an
    // AttributeType.
    case EffectMode::IncrementAIFloat: effect.StringValue = definition.affectedAttribute; break;
    default: break;
  }
  effect.Value = GetAmount(definition, scalingValue);
}

float FightDataFactory::GetAmount(const Effect& definition, std::optional<std::int32_t> scalingValue) const {
  // A progressive effect names a formula in effectValue. If no formula has that name, the text is
  // read as a plain number, so a progressive effect with "12" still gives 12.
  const Formula* formula =
      definition.isProgressive ? _gameContent.Formulas.find(definition.effectValue) : nullptr;
  if (!formula) {
    // An effect's number has no separators of thousands: "1,5" is a slip, not 15.
    if (definition.effectValue.view().find(',') != std::string_view::npos) return 0;
    // Text that cannot be parsed counts as 0. The invariant culture keeps the result independent
    // of the player's language: "1.5" is one and a half everywhere.
    return parseFloat(definition.effectValue, invariantCulture).value_or(0);
  }
  // The character is asked only if the caller has given no value. With neither, the formula is
  // evaluated at 0.
  if (!scalingValue && _character)
    scalingValue =
        ActionModeConditionUtils::GetScalingValue(definition.progressionType, *_character, _gameContent);
  return Evaluate(*formula, static_cast<float>(scalingValue.value_or(0)));
}

ProjectileDataPtr FightDataFactory::MakeProjectile(const Projectile& definition) {
  auto projectile = std::make_shared<ActionModeProjectileData>();
  projectile->Id = definition.id;
  projectile->ProjectileTemplateId = definition.projectileTemplateId;
  projectile->Conditions = definition.conditions;
  SetFiring(*projectile, definition);
  SetFlightAndImpact(*projectile, definition);
  projectile->OnHitEffects = MakeEffects(definition.onHitEffectsArrayId);
  // Sub-projectiles are built by the same function, so they can have their own hit effects and
  // sub-projectiles to any depth.
  projectile->SubProjectiles = MakeProjectiles(definition.subProjectilesArrayId);
  return projectile;
}

template <class Definitions, class Visit>
void FightDataFactory::ForEachUnlocked(const Definitions& definitions, const Text& listId, Visit visit) {
  // _openLists holds the addresses of the lists now being visited, outermost first. If list A
  // applies list B and B applies A again, A is found here, and the inner effect gets no
  // sub-effects instead of recursing without end. A list that is used twice side by side is built
  // twice, since it has been closed in between.
  if (std::ranges::count(_openLists, &definitions) > 0)
    return logError("The list \"" + listId + "\" contains itself; the repetition is skipped.");
  _openLists.push_back(&definitions);
  // Closes the list even if a visit throws; otherwise later uses of it would be taken for a
  // repetition. It is declared after the push, so the early return above does not close a list
  // that an outer call has opened.
  const OnExit close{[this] { _openLists.pop_back(); }};
  for (const auto& [key, definition] : definitions)
    if (ActionModeConditionUtils::IsUnlocked(definition.unlock, _character, _gameContent)) visit(definition);
}

std::vector<EffectDataPtr> FightDataFactory::MakeEffects(const Text& listId) {
  std::vector<EffectDataPtr> effects;
  // An id without a list gives an empty result, as does a list that is skipped as a repetition or
  // has only locked entries.
  if (const EffectList* list = ContentReading::FindList(_gameContent.Effects, listId))
    ForEachUnlocked(list->effects, listId, [&](const Effect& each) { effects.push_back(MakeEffect(each)); });
  return effects;
}

std::vector<ProjectileDataPtr> FightDataFactory::MakeProjectiles(const Text& listId) {
  std::vector<ProjectileDataPtr> projectiles;
  if (const ProjectileList* list = ContentReading::FindList(_gameContent.Projectiles, listId))
    ForEachUnlocked(list->projectiles, listId,
                    [&](const Projectile& each) { projectiles.push_back(MakeProjectile(each)); });
  return projectiles;
}

}  // namespace Tessarin
