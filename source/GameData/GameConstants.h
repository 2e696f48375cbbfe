#pragma once
#include "GameData/Rewards.h"

namespace DataModels {

struct Character;
struct ChapterGroup;
struct Currency;
struct Mission;
struct MissionDifficulty;
struct XpProgressionList;

struct AvailableLanguage {
  Text cultureCode;
  bool isLanguageAvailable = false;
};

// Numbers that belong to no single character, mission or offer. Times are seconds where nothing else is said.
struct GameConstants {
  Text identifier;
  float collisionImmunityTime = 0;
  float companionTargetRange = 0;
  float gameStartDelay = 0;
  List<Reward> initialRewards;                     // of a new player
  Id<XpProgressionList> sanctuaryXpProgressionId;  // the player's levels
  float timeToSwipe = 0;
  float timeToDoubleTap = 0;
  float millisecondsThresholdForSprint = 0;  // of holding the dash button
  std::int32_t aPCapValue = 0;               // the most ability points that a hero holds
  float companionToTargetSearchRadius = 0;
  float companionSpawnFallbackRadius = 0;
  bool supportsMultipleCompanions = false;  // at the same time
  float luckEffectRatio = 0;
  float targetLockDurationInSeconds = 0;
  float secondsBeforeAutoReload = 0;  // without a shot
  float missFireDurationInSeconds = 0;
  float durationOfCombatToRelaxedTransition = 0;
  float secondsBetweenTagRefreshes = 0;
  float secondsBetweenTagChanges = 0;
  Text fTUESequenceId;  // the tutorial; remote content is downloaded once it is completed
  Id<ChapterGroup> fTUEChapterId;
  Id<Mission> fTUEMissionId;
  Id<MissionDifficulty> fTUEDifficultyId;
  Id<Character> fTUEHeroId;
  Id<Character> fTUECompanionId;
  float fTUELowestHeroHealthPercentage = 0;  // below which the hero can't fall in the first mission
  float minimumHeroHealthRatioBeforeCameraDesaturationFX = 0;
  float cameraDesaturationFXFinalAmount = 0;
  Text dailyObjectiveBackgroundId;
  Text achievementBackgroundId;
  float performanceMonitorFPSTimeSecs = 0;  // of one measurement
  float performanceMonitorFPSMinThreshold = 0;
  std::int32_t performanceMonitorFPSMinThresholdHitCounter = 0;  // so many low ones lower the quality
  std::int32_t mobPowerMultiplier = 0;
  std::int32_t maxMobLevel = 0;
  std::int32_t squadRefreshCycleStartTimestamp = 0;
  std::int32_t squadRefreshCycleLengthSeconds = 0;
  Text customerSupportURL;
  Text forbiddenRequestCharacters;  // in the player's name
  Id<Character> dailyObjectiveDinoId;
  Id<Character> achievementDinoId;
  float mudAccelerationModifier = 0;
  float mudSpeedModifier = 0;
  float iceAccelerationModifier = 0;
  float iceSpeedModifier = 0;
  Text maxClaimableCurrency;
  float secondsToWaitBeforeDecaying = 0;  // of a body
  float decayDuration = 0;
  float decaySpeed = 0;
  std::int32_t rateAppDayCooldown = 0;
  Id<Mission> rateAppRequiredClearedMissionId;
  Text dailyObjectiveInboxHeaderImage;
  Text dailyObjectiveInboxFooterImage;
  List<Text> decisionPoints;
  Text offerwallPlacementName;
  bool offerwallShopAccess = false;
  bool offerwallMapAccess = false;
  std::int32_t maxCarouselNewsElements = 0;
  List<AvailableLanguage> availableLanguages;
};

// Weighs how strong a character is, and how hard a mission is for a squad.
struct CharacterRarityPowerParameters {
  Text rarity;
  float value = 0;
};
struct DifficultyRatingPowerParameters {
  Text difficulty;     // "Easy" for a strong squad, "Medium" for a normal one, any other name for a weak one
  float minRatio = 0;  // of the squad's power to the mission's
  float maxRatio = 0;
};
struct ScaleConstants {
  Text scaleId;
  float value = 0;
};
struct PowerParameters {
  Map<CharacterRarityPowerParameters> characterRarities;
  List<DifficultyRatingPowerParameters> difficultyRatings;
  Map<ScaleConstants> scaleConstants;  // "HealthScale", "DpsScale", "PassiveScale", "EquipmentScale"
};

// The price of skipping what is left of a timed action.
struct ActionParameters {
  Text id;
  std::int32_t skipCost = 0;  // for each skipTime
  std::int32_t skipTime = 0;  // seconds
  float skipRatio = 0;
  Id<Currency> currencyId;
};

}  // namespace DataModels
