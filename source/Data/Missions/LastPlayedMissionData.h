#pragma once
#include "GameData/Rewards.h"

namespace DataModels {
struct Chapter;
struct ChapterGroup;
struct Mission;
}  // namespace DataModels

namespace Tessarin {

// The result of the last mission, for the world map.
struct LastPlayedMissionData {
  bool WasMissionSuccessful = false;
  const DataModels::Mission* Mission = nullptr;
  const DataModels::Chapter* Chapter = nullptr;
  const DataModels::ChapterGroup* ChapterGroup = nullptr;
  bool WasChapterCompletedBefore = false;  // Then the mission can't have completed it.
  List<Reward> CollectedRewards;
  std::int32_t PlayerLevelBefore = 0;  // 0 when it isn't known.
  // The mission that this victory has unlocked, or null.
  const DataModels::Mission* NewlyUnlockedMission = nullptr;
};

}  // namespace Tessarin
