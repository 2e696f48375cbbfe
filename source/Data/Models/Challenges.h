#pragma once

namespace Tessarin {

// The player's progress in one achievement.
struct AchievementStateData {
  std::int32_t progress = 0;
  std::optional<std::int32_t> lastCompletedTier;
  std::optional<std::int32_t> lastClaimedTier;
  std::optional<std::int32_t> loopCurrent;
  std::optional<std::int32_t> loopLastClaimed;
};
struct AchievementProgressData {
  Text achievementId;
  AchievementStateData achievementState;
};

// The daily objectives of the present day.
struct DailyObjectiveCompletionData {
  std::int32_t goal = 0;
};
struct DailyObjectiveData {
  Text id;
  Text status;  // See Models::DailyObjectiveDefinition::CompletionStatus.
  DailyObjectiveCompletionData completion;
  bool instant = false;
};
struct DailyObjectivesData {
  std::int64_t endsAt = 0;  // Unix seconds.
  std::int32_t numOfInstantRefreshes = 0;
  List<DailyObjectiveData> objectives;
};

}  // namespace Tessarin
