#pragma once
#include "GameData/Rewards.h"

namespace DataModels {

struct LeaderboardRewardCriteria {
  // Either "numerical" for a rank or "percentage" of the league's size, in any letter case.
  Text thresholdType;
  std::int32_t threshold = 0;
  List<Reward> rewards;
};
struct LeaderboardRewardMessageData {
  Text title;
  Text body;
};
struct LeaderboardSegment {
  std::int32_t maxUsers = 0;  // The most players in one league.
};
struct LeaderboardRefreshSettings {
  std::int32_t duration = 0;
  std::int32_t cooldown = 0;
};
struct LeaderboardDefinitionCustomData {
  bool isLeagueLeaderboard = false;
  std::int32_t leagueMaxSize = 0;
  List<Text> leagueBackgroundSpriteLocations;  // By league.
};

struct Leaderboard {
  Text id;
  Text name;
  Text recordingMode;
  Text order;
  Text postOnly;
  Text permission;
  std::int32_t startDate = 0;
  std::int32_t endDate = 0;
  std::int32_t expireAt = 0;
  List<Reward> defaultRewards;
  List<LeaderboardRewardCriteria> rewardsCriteria;  // The first entry that fits is used.
  Text rewardsMode;
  LeaderboardRewardMessageData rewardsMessageData;
  LeaderboardSegment segment;
  LeaderboardRefreshSettings refreshSetting;
  LeaderboardDefinitionCustomData gameSpecificData;
};

}  // namespace DataModels
