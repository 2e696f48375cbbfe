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

// Numbers that belong to no single character, mission or offer. Times are seconds unless stated otherwise.
struct GameConstants {
  Text identifier;
  float collisionImmunityTime = 0;
  float companionTargetRange = 0;
  float gameStartDelay = 0;
  List<Reward> initialRewards;                     // What a new player starts with.
  Id<XpProgressionList> sanctuaryXpProgressionId;  // The player's levels.
  float timeToSwipe = 0;
  float timeToDoubleTap = 0;
  float millisecondsThresholdForSprint = 0;  // How long the dash button must be held to sprint.
  std::int32_t aPCapValue = 0;               // The greatest number of ability points that a hero can have.
  float companionToTargetSearchRadius = 0;
  float companionSpawnFallbackRadius = 0;
  bool supportsMultipleCompanions = false;  // Whether several companions can be out at the same time.
  float luckEffectRatio = 0;
  float targetLockDurationInSeconds = 0;
  float secondsBeforeAutoReload = 0;  // The hero reloads after this long without a shot.
  float missFireDurationInSeconds = 0;
  float durationOfCombatToRelaxedTransition = 0;
  float secondsBetweenTagRefreshes = 0;
  float secondsBetweenTagChanges = 0;
  Text fTUESequenceId;  // The tutorial. Remote content is downloaded when it is completed.
  Id<ChapterGroup> fTUEChapterId;
  Id<Mission> fTUEMissionId;
  Id<MissionDifficulty> fTUEDifficultyId;
  Id<Character> fTUEHeroId;
  Id<Character> fTUECompanionId;
  float fTUELowestHeroHealthPercentage = 0;  // The hero's health can't fall below this in the first mission.
  float minimumHeroHealthRatioBeforeCameraDesaturationFX = 0;
  float cameraDesaturationFXFinalAmount = 0;
  Text dailyObjectiveBackgroundId;
  Text achievementBackgroundId;
  float performanceMonitorFPSTimeSecs = 0;  // The length of one frame rate measurement.
  float performanceMonitorFPSMinThreshold = 0;
  // After this many low measurements the quality is lowered.
  std::int32_t performanceMonitorFPSMinThresholdHitCounter = 0;
  std::int32_t mobPowerMultiplier = 0;
  std::int32_t maxMobLevel = 0;
  std::int32_t squadRefreshCycleStartTimestamp = 0;
  std::int32_t squadRefreshCycleLengthSeconds = 0;
  Text customerSupportURL;
  Text forbiddenRequestCharacters;  // Characters that the player's name must not contain.
  Id<Character> dailyObjectiveDinoId;
  Id<Character> achievementDinoId;
  float mudAccelerationModifier = 0;
  float mudSpeedModifier = 0;
  float iceAccelerationModifier = 0;
  float iceSpeedModifier = 0;
  Text maxClaimableCurrency;
  float secondsToWaitBeforeDecaying = 0;  // How long a dead body lies before it decays.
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

// The weights for the power of a character, and for the difficulty of a mission for a squad.
struct CharacterRarityPowerParameters {
  Text rarity;
  float value = 0;
};
struct DifficultyRatingPowerParameters {
  Text difficulty;     // "Easy" for a strong squad, "Medium" for a normal one, any other name for a weak one.
  float minRatio = 0;  // The squad's power divided by the mission's.
  float maxRatio = 0;
};
struct ScaleConstants {
  Text scaleId;
  float value = 0;
};
struct PowerParameters {
  Map<CharacterRarityPowerParameters> characterRarities;
  List<DifficultyRatingPowerParameters> difficultyRatings;
  Map<ScaleConstants> scaleConstants;  // "HealthScale", "DpsScale", "PassiveScale", "EquipmentScale".
};

// The price for skipping the remaining time of an action.
struct ActionParameters {
  Text id;
  std::int32_t skipCost = 0;  // The price for each skipTime that is skipped.
  std::int32_t skipTime = 0;  // Seconds.
  float skipRatio = 0;
  Id<Currency> currencyId;
};

}  // namespace DataModels
