#pragma once
#include "GameData/Common.h"
#include "GameData/Rewards.h"

namespace DataModels {

struct BossFight;
struct Character;
struct DialogList;
struct EffectList;
struct InteractiveObjectList;
struct Objective;
struct StoreOfferDefinition;
struct TessarinEvent;

// The records contain the names of these values as texts.
enum class ChapterCategory { Standard, Event, Daily };
enum class ChapterDifficultyState { Locked, Easy, Medium, Hard };  // How far a player has come.
enum class MissionType { Story, Squad, Daily, Content, EventGenerated };

struct LayoutOverride {
  Text layoutId;
};

// Where a mission takes place.
struct BiomeLocation {
  Text id;
  Text shellId;  // The scene in which the room is built.
  Location location;
  // The layouts from which one is chosen; when it is empty, all layouts of the shell.
  List<LayoutOverride> layoutOverrideList;
};

// A dialogue that replaces the usual one of its type.
struct DialogOverride {
  Text id;
  Text type;
  Id<DialogList> dialogId;
};

struct MissionObjectives {
  Text id;
  List<Reward> rewards;
  Id<Objective> objectiveId;
  bool isHidden = false;  // Whether it is left out of the list of objectives.
  Text ftueAnalyticsEventStepName = "";
  Text ftueAnalyticsEventSequence = "";
  Text objectiveTargetLocalizationKey = "";
  // The enemy template that has to be captured. When it is blank, the objective chooses one.
  Text objectiveMobIdOverride = "";
};
struct TagObjectives {
  Text id;
  List<Tag> missionTags;
  List<MissionObjectives> missionObjectives;
  std::int32_t playerProgressionLevelRequirement = 0;
};
struct Objective {
  Text id;
  bool isMandatory = false;
  Text type;
  std::int32_t count = 0;   // How often it has to be done.
  List<Tag> objectiveTags;  // Select its template.
};

// A condition for the character in one slot of the squad: 0 is the hero, 1 and up are the companions.
struct SlotRequirement {
  Text id;
  Text operator_;  // "AND" or "OR".
  std::int32_t slotId = 0;
  Id<ProgressionRewardList> progressiveRewardsArrayId = "";  // The rewards for meeting the requirement.
  List<Requirement> requirements;
};

struct MissionDifficulty {
  Text id;
  Text type;                    // "Easy", "Medium" or "Hard".
  std::int32_t enemyPower = 0;  // The power of the mission's enemies.
  std::int32_t missionSetupEnemyPowerOverride = 0;
  Id<ProgressionCostList> progressiveCostsArrayId = "";
  Id<ProgressionRewardList> progressiveRewardsArrayId = "";
  Id<ProgressionRewardList> progressiveSkipRewardsArrayId = "";
  bool skipIncludesIORewards = false;
  bool skipIncludesObjectiveRewards = false;
  Id<ProgressionRewardList> progressiveFailureRewardsArrayId = "";
  List<Requirement> requirements;
  Id<EffectList> enemyEffectsArrayId = "";
  std::int32_t maxRepetitions = 0;
  std::int32_t seed = 0;
  std::int32_t playerProgressionLevel = 0;  // Enemies with a higher level don't appear.
  Id<InteractiveObjectList> interactiveObjectsArrayId = "";
  bool keepSeedOnFail = false;
  List<SlotRequirement> slotRequirements;
  List<SlotRequirement> slotRecommandations;
  float calculatedPowerAdditionConstant = 0;
  float calculatedPowerMultiplicationConstant = 0;
  // Watching an advert at the end of the mission multiplies this currency.
  Id<Currency> multipliedCurrencyId = "";
  Id<StoreOfferDefinition> endMissionAdRewardOfferId = "";
  bool shouldGiveCollectedRewardsOnFail = false;

  // The power that is shown to players before the mission.
  std::int32_t GetShownPower() const {
    return missionSetupEnemyPowerOverride ? missionSetupEnemyPowerOverride : enemyPower;
  }
};

struct Mission {
  Text identifier;
  Text type;  // The name of a MissionType.
  List<BiomeLocation> biomeLocations;
  List<DialogOverride> dialogOverrides;
  List<MissionDifficulty> difficulties;
  List<Requirement> requirements;
  List<Requirement> skipRequirements;
  List<TagObjectives> tagObjectives;
  Text weatherId = "";
  // Plays allowed in a cycle; 0 means until it is won, a negative number means no limit.
  std::int32_t maxRepetitions = 0;
  std::int64_t startTimestamp = 0;  // The start of the first cycle, in Unix seconds.
  std::int64_t cycleDuration = 0;   // Seconds; 0 when there are no cycles.
  std::int64_t endTimestamp = 0;
  Text foregroundImage = "";
  Text backgroundImage = "";
  bool emphasizeImage = false;
  Text nodeSprite = "";
  Text ftueStartMissionAnalyticsEvent = "";
  Id<FindData> findDataId = "";
  std::int32_t minCompletionTime = 0;
  Id<BossFight> bossFightId = "";
  List<Text> enemyTypeTags;
  Id<StoreOfferDefinition> freeAttemptStoreOfferId = "";
  Id<Character> forceEquipHandlerId;  // When it is set, only this hero may play the mission.
  // The faction that the companions must have, or "UseTags" for the one in the tags.
  Text requiredDinoFactionSynergy;

  const MissionDifficulty* TryGetDifficulty(std::string_view id) const;
  const MissionDifficulty* TryGetDifficultyByType(std::string_view type) const;

  // Returns when its repetitions start again from 0, in Unix seconds; 0 for never. See NextReset.
  std::int64_t GetNextResetTime(double now) const;
};
struct MissionTable {  // No content document holds these yet.
  List<Mission> missionList;
};

// Returns the end of the cycle in which `now` lies, if one of the cycles begins at `start`; 0 without cycles.
// All values are Unix seconds. The end itself belongs to the next cycle, and there are cycles before `start`,
// too.
std::int64_t NextReset(std::int64_t start, std::int64_t cycleDuration, double now);

// The missions of a group at one difficulty.
struct Chapter {
  Text identifier;
  Text type;  // "Easy", "Medium" or "Hard".
  List<Mission> missions;
  List<Requirement> requirements;
  List<Requirement> visibilityRequirements;
  Text chapterSprite;
  List<Text> perkSources;  // A subscription with a perk for one of these sources changes the rewards.

  const Mission* TryGetMission(std::string_view id) const;
  // Returns the difficulty at which the chapter plays a mission: that of the chapter's type, or else the easy
  // one.
  const MissionDifficulty* TryGetDifficulty(const Mission&) const;
};

struct ChapterGroup {
  Text identifier;
  bool isEnabled = false;
  Text category;  // The name of a ChapterCategory.
  Id<TessarinEvent> eventId = "";
  List<Chapter> chapters;

  const Chapter* TryGetChapter(std::string_view id) const;
  const Chapter* TryGetChapterFromMissionId(std::string_view missionId) const;
  const Mission* TryGetMission(std::string_view id) const;
};

}  // namespace DataModels
