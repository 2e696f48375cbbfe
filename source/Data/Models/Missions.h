#pragma once
#include "GameData/Chapters.h"

namespace Tessarin {

// The player's results in one mission during one period.
struct DifficultyHistory {
  Text difficultyId;
  bool difficultyCompleted = false;
  std::int32_t repetitionCount = 0;
  std::int32_t levelGenerationSeed = 0;
};
struct MissionHistory {
  List<DifficultyHistory> difficultyHistories;
  List<Text> seenDialogs;
  std::int32_t repetitionCount = 0;
  std::int64_t resetTime = 0;  // Unix seconds.
};

struct GeneratedMissionDifficultyData {
  Text id;
  Text type;
  List<Reward> rewards;
  List<Reward> failureRewards;
  std::int32_t enemyPower = 0;
  std::int32_t playerProgressionLevel = 0;
  CostList costList;
};

struct ClaimableReward : Reward {
  bool isClaimed = false;
  using Fields = reflect::Derived<Reward, &ClaimableReward::isClaimed>;
};
struct TessarinReward : Reward {
  Text source;
  using Fields = reflect::Derived<Reward, &TessarinReward::source>;
};

struct ObjectiveRewardsInfo {
  Id<Objective> objectiveId;
  List<List<ClaimableReward>> rewards;
};
struct InteractiveObjectInfo {
  Text id;
  List<ClaimableReward> possibleRewards;
};

// The mission that is being played.
struct MissionInfo {
  Text missionUniqueId;
  Id<Chapter> chapterId;
  Id<Mission> missionId;
  Text difficultyId;
  bool completed = false;
  List<Reward> missionRewards;
  List<Reward> missionFailedRewards;
  List<ObjectiveRewardsInfo> objectiveRewards;
  List<InteractiveObjectInfo> interactiveObjects;
  List<ClaimableReward> crateRewards;
};

// The state of a character when it entered the present room of the mission.
struct EffectInfo {
  Text effectId;
  float elapsed = 0;  // Seconds.
  std::int32_t cyclesElapsed = 0;
};
struct CharacterInfo {
  Text id;
  std::int32_t currentHealth = 0;
  List<EffectInfo> effects;
};

}  // namespace Tessarin
