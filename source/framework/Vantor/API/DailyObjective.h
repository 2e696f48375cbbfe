#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/DailyObjectives.h"

namespace Aldoran::Vantor::API::DailyObjective {

struct GetObjectivesInfo {
  static constexpr Endpoint endpoint{Get, "/dailyObjective"};
  using Success = Models::UserDailyObjectives;
};

struct InstantRefresh {
  static constexpr Endpoint endpoint{Put, "/dailyObjective/refresh"};
  using Success = Models::UserDailyObjectives;
};

struct InstantRefreshWithClaim {
  static constexpr Endpoint endpoint{Put, "/dailyObjective/claim/refresh"};
  using Success = Models::DailyObjectiveClaimAndRefresh;
};

struct ProgressObjective {
  static constexpr Endpoint endpoint{Put, "/dailyObjective/{objectiveId}"};
  using Success = Models::UserObjective;
  struct Path {
    Required<Text> objectiveId;
  } path;
  Shared<Models::UserObjectiveProgress> body;
};

struct ClaimObjectiveReward {
  static constexpr Endpoint endpoint{Put, "/dailyObjective/{objectiveId}/claim"};
  using Success = List<Models::ReceivedReward>;
  struct Path {
    Required<Text> objectiveId;
  } path;
};

struct ClaimObjectiveRewardv2 {
  static constexpr Endpoint endpoint{Put, "/dailyObjective/v2/{objectiveId}/claim"};
  using Success = Models::DailyObjectiveClaimResponse;
  struct Path {
    Required<Text> objectiveId;
  } path;
};

}  // namespace Aldoran::Vantor::API::DailyObjective
