#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

struct LeaderboardEntry {
  Text id;
  std::int32_t score = 0;
  std::int32_t rank = 0;
  Text playerName;
};

// A page or window of entries.
struct LeaderboardGetScoresResponse {
  List<LeaderboardEntry> result;
  std::optional<std::int32_t> size;
};

// The player's score after a submission.
struct PlayerScoreResponse {
  Text leaderboardId;
  std::int32_t score = 0;
  Text segment;
};

// The result of claiming a leaderboard's rewards.
struct LeaderboardClaim {
  List<LeaderboardEntry> leaderboardUserData;
  List<Inventory> updatedInventory;
  List<WalletEntry> updatedWallet;
  List<ReceivedReward> receivedRewardList;
  Json receivedRewards;
};

// The player's state in one leaderboard.
struct LeaderboardState {
  std::optional<bool> claimed;
};

// The player's state in one leaderboard, with its id.
struct LeaderboardStatesEntry {
  Text leaderboardId;
  Shared<LeaderboardState> value;
};

// The player's state in every leaderboard.
struct LeaderboardStates {
  List<LeaderboardStatesEntry> list;
};

}  // namespace Aldoran::Vantor::API::Models
