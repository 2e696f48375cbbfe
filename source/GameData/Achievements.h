#pragma once
#include "GameData/Common.h"
#include "GameData/Rewards.h"

namespace DataModels {

struct TessarinEvent;

struct Tier {
  std::int32_t nbRepetitions = 0;
  List<Reward> rewards;
};

// Conditions on the parameters of an event, which decide whether it counts: "missionId", "missionState",
// "characterType", "loopCount".
struct FilterParameter {
  Text operator_;  // "isIn", or "equal" to the first value.
  List<Text> values;
};
struct Filter {
  Text trigger;
  Map<FilterParameter> filterParameters;
};

struct AchievementMessageData {
  Text title;
  Text body;
  std::int64_t secondsUntilExpiry = 0;
  std::int64_t secondsAfterReadUntilExpiry = 0;
};

struct AchievementGameSpecificData {
  GoToData goToData;
  List<Filter> filters;
  Id<TessarinEvent> eventId;
  bool isActive = false;
  bool sendRewardsOnExpiration = false;
  Text expirationRewardsMessageTitle;
  Text expirationRewardsMessageBody;
  Text expirationRewardsMessageSummary;
  Text expirationRewardsMessageFooterImage = "";
  Text expirationRewardsMessageHeaderImage = "";
  Text titleOverridenLocKey = "";
  Text descOverridenLocKey = "";
  Id<FindData> findDataId = "";
  bool autoClaim = false;
};

// The backend counts the player's progress.
struct AchievementDefinition {
  Text id;
  bool resetOnComplete = false;
  Text progressionSaveStrategy;
  Text onAchievementEnd;
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  std::int64_t duration = 0;
  Text permission;
  List<Tier> tiers;  // They are completed one after the other.
  Text rewardsMode;
  AchievementMessageData rewardsMessageData;
  AchievementGameSpecificData gameSpecificData;
};

}  // namespace DataModels
