#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Leaderboards.h"

namespace Aldoran::Vantor::API::LeaderboardState {

struct GetLeaderboardState {
  static constexpr Endpoint endpoint{Get, "/leaderboardState/{leaderboardId}"};
  using Success = Models::LeaderboardState;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> specificInstanceId;
    std::optional<std::int32_t> timeForInstance;
  } query;
};

}  // namespace Aldoran::Vantor::API::LeaderboardState
