#pragma once

// The enumerations of a fight, and the names of its data for headers that only pass it on. The content spells
// the values by these names.
namespace Tessarin {

class ActionModeAbilityData;
class ActionModeCharacterData;
class ActionModeProjectileData;
struct ActionModeEffectData;

// Fight data is never copied: every list that holds an ability, effect or projectile shares the one object.
using AbilityDataPtr = std::shared_ptr<ActionModeAbilityData>;
using CharacterDataPtr = std::shared_ptr<ActionModeCharacterData>;
using EffectDataPtr = std::shared_ptr<ActionModeEffectData>;
using ProjectileDataPtr = std::shared_ptr<ActionModeProjectileData>;

enum class Faction { Player, Mob, Count };
enum class Diplomacy { Ally, Enemy };

enum class EffectMode {
  DirectDamage,       // Exactly its value.
  AttackDamage,       // By the damage formula.
  HealthRatioDamage,  // A share of the maximum health.
  CollisionDamage,    // Like AttackDamage, but never critical.
  Healing,
  HealingPercentage,
  ModifyAttribute,
  ApplyEffect,  // Applies its sub-effects.
  AddTag,
  IncrementAIInt,
  IncrementAIFloat,
  GainAP,
  Push,
  ReflectDamage
};
enum class EffectTargeting { Target, Source };
enum class EffectResultType { Normal, Critical, Evade };

enum class AttributeType {
  None,
  Speed,
  EvadeOdds,
  EvadeRatio,
  BaseMaxHealth,
  MaxHealthRatio,
  HealRatio,
  DetectRange,
  FollowRange,
  Attack,
  AttackRate,
  DamageRatio,
  DamageRatioPerHealthPercentageLost,
  CriticalOdds,
  CriticalRatio,
  Defense,
  DefenseRatio,
  IsStunned,
  IsInvincible,
  MinAttackRange,
  MaxAttackRange,
  Accuracy,
  TrackerRange,
  Endurance,
  MaxEndurance,
  HealthRegenFromMaxHPRatio,
  HealthRegenFromValue,
  SpeedRatio,
  ConditionalAttackerDamageRatio = 200,
  ConditionalAttackerDefenseRatio,
  ConditionalDefenderDamageRatio,
  ConditionalDefenderDefenseRatio
};

// Active abilities are chosen by the player or the AI. All others fire by themselves.
enum class AbilityTrigger {
  Active,
  OnSpawn,
  OnReceivedDamage,
  OnTargetDeath,
  OnKillingBlowDealt,
  OnBreakableDestroyed,
  OnHideoutEntered,
  OnHideoutExited,
  OnVictory,
  OnEnrage,
  OnCompanionSpawn,
  OnCompanionKillingBlowDealt,
  OnEffectMaxStacksReached,
  OnDeath,
  OnReceivedHit,
  OnHitDealt
};

// The slots of an ability, as flags.
enum class AbilityType : std::int32_t {
  None = 0,
  Passive = 1,
  Melee = 2,
  First = 4,
  Second = 8,
  Third = 16,
  Fourth = 32,
  Fifth = 64,
  AnyActive = 124,
  Everything = -1
};
constexpr AbilityType operator|(AbilityType a, AbilityType b) {
  return static_cast<AbilityType>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
// Whether the type has no flag outside the mask. None lies inside every mask.
constexpr bool IsInside(AbilityType type, AbilityType mask) { return (type | mask) == mask; }

// Who receives the effects of an ability.
enum class AbilityTargeting {
  AllAllies,
  AllAlliesExcludingSelf,
  AllCharacters,
  AllCharactersExcludingSelf,
  AllEnemies,
  Contextual,  // The character that caused the trigger.
  Self,
  Target
};

enum class ProjectileModifier : std::int32_t {
  None = 0,
  AffectsMultipleTargets = 1,
  IsDamageAffectedByImpactDistance = 2,
  PickableItem = 8
};
constexpr ProjectileModifier operator|(ProjectileModifier a, ProjectileModifier b) {
  return static_cast<ProjectileModifier>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr bool HasFlag(ProjectileModifier modifiers, ProjectileModifier flag) {
  return (modifiers | flag) == modifiers;
}

enum class ProjectileTriggerType { None, OnHit, TimedTrigger, RepeatTrigger };
enum class AbilityProjectileFormation { Linear, Circular, Static };
enum class ProjectileSpawnMode { Unparented, Source, Target };  // What a projectile is attached to.

}  // namespace Tessarin
