#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/API/Models/Leaderboards.h"
#include "framework/Vantor/API/Models/Management/Definitions.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementListLeaderboards {
  static constexpr Endpoint endpoint{Get, "/management/leaderboards"};
  using Success = List<Models::LeaderboardInfo>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementLeaderboard {
  static constexpr Endpoint endpoint{Get, "/management/leaderboards/{leaderboardId}"};
  using Success = Models::LeaderboardInfo;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    Text variant;
  } query;
};

struct ManagementListLeaderboardSegments {
  static constexpr Endpoint endpoint{Get, "/management/leaderboards/{leaderboardId}/segments"};
  using Success = List<Models::LeaderboardEntry>;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    Text variant;
  } query;
};

struct ManagementListLeaderboardScores {
  static constexpr Endpoint endpoint{Get, "/management/leaderboards/{leaderboardId}/scores"};
  using Success = List<Models::LeaderboardEntry>;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> limit;
    std::optional<std::int32_t> offset;
    std::optional<bool> showSize;
    Text variant;
    Text segment;
    std::optional<bool> hacker;
  } query;
};

struct ManagementGetUserScore {
  static constexpr Endpoint endpoint{Get, "/management/leaderboards/{leaderboardId}/user/{userId}/scores"};
  using Success = Models::LeaderboardEntry;
  struct Path {
    Required<Text> leaderboardId;
    Required<Text> userId;
  } path;
  struct Query {
    Text variant;
  } query;
};

struct ManagementSetLeaderboardScore {
  static constexpr Endpoint endpoint{Post, "/management/leaderboards/{leaderboardId}/user/{userId}/scores"};
  struct Path {
    Required<Text> leaderboardId;
    Required<Text> userId;
  } path;
  Shared<Models::LeaderboardScore> body;
};

struct ManagementinsertLeaderboard {
  static constexpr Endpoint endpoint{Put, "/management/leaderboards"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::BatchLeaderboardInfo> body;
};

struct ManagementoverwriteLeaderboard {
  static constexpr Endpoint endpoint{Put, "/management/overwriteLeaderboards"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::BatchLeaderboardInfo> body;
};

struct ManagementAddLeaderboard {
  static constexpr Endpoint endpoint{Post, "/management/leaderboards"};
  using Success = Models::LeaderboardInfo;
  struct Query {
    Text variant;
  } query;
  Shared<Models::LeaderboardInfo> body;
};

struct ManagementUpdateLeaderboard {
  static constexpr Endpoint endpoint{Put, "/management/leaderboards/{leaderboardId}"};
  using Success = Models::LeaderboardInfo;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  Shared<Models::LeaderboardInfo> body;
};

struct ManagementDeleteLeaderboard {
  static constexpr Endpoint endpoint{Delete, "/management/leaderboards/{leaderboardId}"};
  struct Path {
    Required<Text> leaderboardId;
  } path;
};

struct SendLeaderboardAnalytics {
  static constexpr Endpoint endpoint{Put, "/management/leaderboards/{leaderboardId}/sendAnalytics"};
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<float> instanceId;
  } query;
  Text body;
};

struct CollectInfoForLeaderboard {
  static constexpr Endpoint endpoint{Put, "/management/leaderboards/{leaderboardId}/collectInfo"};
  struct Path {
    Required<Text> leaderboardId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
