#pragma once
#include "Data/Missions/BossFightPoints.h"

namespace Tessarin {

// The rules for points in a boss fight. The content defines them as achievements that count for a
// leaderboard: one for each loop and source.
struct BossFightScoring {
  std::map<std::int32_t, BossFightPointsData> PointsByLoop;
  float PointsForMissionCompletion = 0;

  // Ignores achievements with incomplete data.
  static BossFightScoring Read(const Map<AchievementDefinition>& achievements, std::string_view missionId);
};

}  // namespace Tessarin
