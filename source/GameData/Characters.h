#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct AbilityList;
struct Barks;
struct CostList;
struct Currency;
struct EffectList;
struct EquipmentList;
struct Mastery;
struct ProgressionCostList;
struct Rank;
struct XpProgressionList;

// A number in the text that describes an ability.
struct DisplaySource {
  Text id;
  // The text parameter that the value fills; sources with the same index are added up.
  std::int32_t index = 0;
  Text type;       // Either "Effect" or "Condition".
  Text contentId;  // The effect or condition that has the value.
  bool isPercentage = false;
  bool shouldPredictUnlockValue = false;  // Shows the value after the next unlock.
  Text localizationKey = "";              // The text key of the number's format.
  Text maxLevelLocalizationKey = "";      // The number's format at the highest level.
  bool shouldShowOnIcon = false;
};

// A line of the text that describes an ability or a piece of equipment. It is shown while the ability, effect
// or projectile that it names is unlocked.
struct AbilityDisplay {
  Text id;
  Text unlockType;  // "Ability", "Projectile" or "Effect".
  Text unlockSourceId;
  List<DisplaySource> displaySources;
  Text localizationKey = "";
};

// An ability as the roster shows it.
struct MetaAbility {
  Text id;
  Text type;        // "Active", "Passive" or "RosterDisplay".
  Text unlockType;  // "Ability", "Projectile" or "Effect".
  Text unlockSourceId;
  Text iconId;
  Text localizationKey = "";
  List<AbilityDisplay> abilityDisplays;
  std::int32_t sortingOrder = 0;
};

// The data of everything that fights: heroes, companions, enemies and bosses. Durations are seconds, angles
// degrees, odds and ratios 0 to 1.
struct Character {
  Text id;
  Text type;    // "Hero", "Companion", "Boss", "Mob" or "MiniBoss".
  Text rarity;  // "Common", "Uncommon", "Rare", "Epic", "Legendary" or "Ultimate".
  Id<Mastery> master;
  std::int32_t warpointCost = 0;  // The part of its wave's budget that an enemy uses.
  float acceleration = 0;
  float baseSpeed = 0;
  float walkSpeedModifier = 0;
  float runSpeedModifier = 0;
  float sprintSpeedModifier = 0;
  float sprintOnHitPenaltySpeedModifier = 0;
  float orientationSpeedInDegreesPerSecond = 0;
  float evadeOdds = 0;
  float evadeDamageRatio = 0;  // The share of its damage that an evaded hit still does.
  std::int32_t baseMaxHealth = 0;
  float healthRegenFromValue = 0;       // Health per second; a negative value drains.
  float healthRegenFromMaxHPRatio = 0;  // The share of the maximum health that comes back per second.
  float detectRange = 0;
  float overrideRange = 0;
  float followRange = 0;
  float trackerRange = 0;
  float meleeDetectionMaxDegreeAngle = 0;  // Half the angle of the cone.
  float meleeDetectionDistance = 0;
  std::int32_t attack = 0;
  float attackRate = 0;
  float accuracy = 0;
  float criticalOdds = 0;
  float criticalDamageRatio = 0;
  std::int32_t defense = 0;
  Id<AbilityList> abilitiesArrayId;
  Id<EffectList> effectsArrayId;  // The effects that the character spawns with.
  // Effects that many characters share, applied after the character's own.
  Id<EffectList> sharedEffectsArrayId = "";
  Id<EquipmentList> equipmentArrayId;
  Id<Rank> ranksArrayId;
  Id<Currency> dnaCurrencyId = "";  // The shards with which it is unlocked and its rank is raised.
  Id<XpProgressionList> levelsArrayId;
  Id<CostList> costsArrayId;  // The costs of unlocking the character.
  Id<Barks> barksArrayId = "";
  float powerRatio = 0;
  float windDownTime = 0;  // The pause after an ability.
  float threat = 0;
  List<Text> tags;  // Such as "Human".
  List<MetaAbility> metaAbilities;
  // The lowest mission level at which the character appears in enemy waves.
  std::int32_t playerProgressionLevel = 0;
  float maxEndurance = 0;
  float naturalEnduranceReplenishmentSpeed = 0;  // Endurance per second.
  float secondsToWaitForNaturalEnduranceReplenishment = 0;
  float forcedEnduranceReplenishmentSpeed = 0;  // The speed that applies after exhaustion.
  float ratioOfMaxEnduranceToExitForcedEnduranceReplenishment = 0;
  float secondsToWaitForForcedEnduranceReplenishment = 0;
  float dashSpeed = 0;
  float dashDuration = 0;
  float dashCooldown = 0;
  float dashEnduranceCost = 0;
  float sprintEnduranceCost = 0;  // The endurance that starting a sprint takes.
  float sprintEnduranceCostPerSecond = 0;
  float sprintOnHitPenaltyDuration = 0;
};

// How a companion is summoned. Its key is "Comp_" and the id of its character.
struct CompanionData {
  Text identifier;
  std::int32_t summonCost = 0;  // In ability points.
  float cooldown = 0;
  std::int32_t targetCount = 0;
  float minLifetime = 0;
  float maxLifetime = 0;
  // How far outside the screen the companion may appear, as a share of the screen's size.
  float offscreenBufferRatioUp = 0;
  float offscreenBufferRatioDown = 0;
  float offscreenBufferRatioLeft = 0;
  float offscreenBufferRatioRight = 0;
  Text spawnType;
  float spawnAngle = 0;
  float spawnDeadAngle = 0;  // The angle of the sector in which the companion never appears.
  Text synergy;              // The companion's faction.
  bool isEnabled = false;
};

struct Equipment {
  Text id;
  Text type;
  Text unlockType;  // "Ability", "Projectile" or "Effect".
  Text unlockSourceId;
  Id<ProgressionCostList> progressionCostsArrayId = "";
  List<AbilityDisplay> abilityDisplays;
  float powerRatio = 0;
  std::int32_t maxLevel = 0;
};
struct EquipmentList {
  List<Equipment> equipments;  // By slot: the level of the first one is "Equipment01Level".
};

// Strengthens the companions that name this mastery.
struct Mastery {
  Text master;
  Id<XpProgressionList> xpProgression;
  Id<EffectList> effectsArrayId;
  List<MetaAbility> metaAbilities;
};

// What a character says in a speech bubble.
struct Bark {
  Text barkId;
  std::int32_t weight = 0;
  float duration = 0;
  Text localizationKeyId;  // A bark without a text is not played.
};
struct Barks {
  Map<Bark> values;  // The keys are unique among all lists.
};

}  // namespace DataModels
