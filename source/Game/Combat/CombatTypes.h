#pragma once

// Enumerations for fights, and forward declarations of their data. The content uses the names of the
// enumerations' values.
namespace Tessarin {

class ActionModeAbilityData;
class ActionModeCharacterData;
class ActionModeProjectileData;
struct ActionModeEffectData;

// The data of a fight is never copied: all lists with the same ability, effect or projectile share one
// object.
using AbilityDataPtr = std::shared_ptr<ActionModeAbilityData>;
using CharacterDataPtr = std::shared_ptr<ActionModeCharacterData>;
using EffectDataPtr = std::shared_ptr<ActionModeEffectData>;
using ProjectileDataPtr = std::shared_ptr<ActionModeProjectileData>;

enum class Faction { Player, Mob, Count };
enum class Diplomacy { Ally, Enemy };

enum class EffectMode {
  DirectDamage,       // Exactly the effect's value.
  AttackDamage,       // Calculated by the damage formula.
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

// Active abilities are chosen by the player or the AI. All others are triggered by events.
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

// The slots for which an ability is meant, as flags.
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
// Returns whether all flags of the type are in the mask. This is always true for None.
constexpr bool IsInside(AbilityType type, AbilityType mask) { return (type | mask) == mask; }

// The characters that get an ability's effects.
enum class AbilityTargeting {
  AllAllies,
  AllAlliesExcludingSelf,
  AllCharacters,
  AllCharactersExcludingSelf,
  AllEnemies,
  Contextual,  // The character that has triggered the ability.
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
// The transform to which a projectile is attached.
enum class ProjectileSpawnMode { Unparented, Source, Target };

}  // namespace Tessarin
