#pragma once
#include "GameData/Rewards.h"

namespace DataModels {
struct Chapter;
struct ChapterGroup;
struct Mission;
}  // namespace DataModels

namespace Tessarin {

// What the world map hears about the mission that the player comes from.
struct LastPlayedMissionData {
  bool WasMissionSuccessful = false;
  const DataModels::Mission* Mission = nullptr;
  const DataModels::Chapter* Chapter = nullptr;
  const DataModels::ChapterGroup* ChapterGroup = nullptr;
  List<Reward> CollectedRewards;
  std::int32_t PlayerLevelBefore = 0;  // 0 when it isn't known.
  // The mission that this victory has unlocked, if any.
  const DataModels::Mission* NewlyUnlockedMission = nullptr;
};

}  // namespace Tessarin
