#pragma once
#include "Data/Missions/BossFightPoints.h"

namespace Tessarin {

// What gives points in a boss fight. The content says it with achievements, which count for a leaderboard: one for each
// loop and source.
struct BossFightScoring {
  std::map<std::int32_t, BossFightPointsData> PointsByLoop;
  float PointsForMissionCompletion = 0;

  // An achievement that says this only in part is skipped.
  static BossFightScoring Read(const Map<AchievementDefinition>& achievements, std::string_view missionId);
};

}  // namespace Tessarin
