#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// One daily objective of the player.
struct UserObjective {
  Text id;
  Text status;
  Json completion;
  bool instant = false;
};

// The player's current daily objectives.
struct UserDailyObjectives {
  std::int64_t endsAt = 0;
  std::int64_t numOfInstantRefreshes = 0;
  List<UserObjective> objectives;
};

// Reports progress on one objective.
struct UserObjectiveProgress {
  Json progress;
};

// The rewards of a claimed objective and the objective after the claim.
struct DailyObjectiveClaimResponse {
  List<ReceivedReward> rewards;
  Shared<UserObjective> objective;
};

// The rewards claimed and the new objectives after a refresh.
struct DailyObjectiveClaimAndRefresh {
  List<Reward> rewards;
  Shared<UserDailyObjectives> dailyObjectives;
};

}  // namespace Aldoran::Vantor::API::Models
