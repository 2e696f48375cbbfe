#pragma once
#include "GameData/Requirements.h"

namespace DataModels {

struct EffectList;
struct ProjectileList;
struct Formula;

// What a character does in a fight. Durations are seconds.
struct Ability {
  Text id;    // Unique among all lists.
  Text type;  // One or several of "Passive", "Melee", "First" to "Fifth", separated by commas.
  float cooldown = 0;
  float minAttackRange = 0;
  float maxAttackRange = 0;
  std::int32_t aiWeight = 0;
  Text trigger;           // "Active" when blank, "OnSpawn", "OnReceivedDamage", "OnDeath" …
  Text abilityTargeting;  // "Self" when blank, "Target", "Contextual", "AllEnemies" …
  Id<ProjectileList> projectilesDataId = "";
  Id<EffectList> effectsArrayId = "";
  float foreshadowDisplayDuration = 0;
  List<Condition> conditions;
  Unlock unlock;
};
struct AbilityList {
  Map<Ability> abilities;
};

// What happens to a character: damage, healing, a changed attribute, a tag …
struct Effect {
  Text effectId;  // Copies of an effect stack when they have the same effectId.
  Unlock unlock;
  bool isProgressive = false;
  Text progressionType;  // The scaling value with which the formula of a progressive effect is computed.
  Text mode;             // "DirectDamage" when blank, "Healing", "ModifyAttribute", "ApplyEffect", "AddTag" …
  std::int32_t maxStack = 0;
  std::int32_t cycles = 0;  // How often the effect is applied; -1 means without end.
  float cyclesDelay = 0;
  float duration = 0;  // -1 means without end.
  // The attribute for "ModifyAttribute", or the variable for "IncrementAIInt" and "IncrementAIFloat".
  Text affectedAttribute;
  // A number, "true" or "false". For a progressive effect it is the id of a formula, for "ApplyEffect" that of an
  // effect list, for "AddTag" that of an effect tag.
  Text effectValue;
  float attackDamageCoefficient = 0;
  Text effectTargeting;  // "Target" when blank; "Source" sends it back.
  bool goesThroughImmunity = false;
  bool isReflectable = false;
  List<Condition> conditions;
};
struct EffectList {
  Map<Effect> effects;  // The keys are unique among all lists.
};
struct StatsProgressionEffectList {  // No content document contains these yet.
  Map<Effect> effects;
};

struct EffectTag {
  Text id;
  // Effects with this tag get weaker when they follow each other quickly.
  bool hasDiminishingReturns = false;
  Id<Formula> diminishingReturnsFormulaId = "";
  float diminishingReturnsDuration = 0;
};

// What an ability fires. Durations are seconds, angles degrees.
struct Projectile {
  Text id;
  Text projectileTemplateId;
  Unlock unlock;
  List<Condition> conditions;
  std::int32_t burstCount = 0;
  float burstDelay = 0;
  std::int32_t ammoCount = 0;        // The number of shots in a burst.
  std::int32_t projectileCount = 0;  // The number of projectiles in a shot.
  std::int32_t subProjectileCount = 0;
  float timeToShootAllAmmo = 0;
  Text projectileFormation;  // "Linear" when blank, "Circular" or "Static".
  float projectileFormationAngle = 0;
  bool isProjectileFormationDistributedRandomly = false;
  bool isUsingAccuracy = false;
  Text spawnMode;  // The object to which the projectile is attached: "Source", "Target", or none.
  bool ignoreShield = false;
  float scale = 0;
  float lifetime = 0;
  float range = 0;
  float rangeRandomModifier = 0;
  float speed = 0;
  bool isDamageAffectedByImpactDistance = false;
  float smallerRadiusThreshold = 0;
  float smallerRadiusDamageRatio = 0;
  float largerRadiusThreshold = 0;
  float largerRadiusDamageRatio = 0;
  bool canAffectMultipleTargets = false;
  bool canBePickedUp = false;
  Text triggerType;  // When it detonates: "None" when blank, "OnHit", "TimedTrigger" or "RepeatTrigger".
  float detonationTriggerDuration = 0;
  std::int32_t detonationCount = 0;
  Id<EffectList> onHitEffectsArrayId;
  Id<ProjectileList> subProjectilesArrayId = "";
  float foreshadowDisplayDuration = 0;
};
struct ProjectileList {
  Map<Projectile> projectiles;
};

}  // namespace DataModels
