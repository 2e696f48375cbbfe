#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Leaderboards.h"

namespace Aldoran::Vantor::API::LeaderboardStates {

struct GetLeaderboardStates {
  static constexpr Endpoint endpoint{Get, "/leaderboardStates"};
  using Success = Models::LeaderboardStates;
};

}  // namespace Aldoran::Vantor::API::LeaderboardStates
