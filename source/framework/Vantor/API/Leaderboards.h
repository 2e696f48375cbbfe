#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/API/Models/Leaderboards.h"

namespace Aldoran::Vantor::API::Leaderboards {

struct ListLeaderboards {
  static constexpr Endpoint endpoint{Get, "/leaderboards"};
  using Success = List<Models::LeaderboardInfo>;
};

struct GetLeaderboard {
  static constexpr Endpoint endpoint{Get, "/leaderboards/{leaderboardId}"};
  using Success = Models::LeaderboardInfo;
  struct Path {
    Required<Text> leaderboardId;
  } path;
};

struct ListLeaderboardScores {
  static constexpr Endpoint endpoint{Get, "/leaderboards/{leaderboardId}/scores/{collection}"};
  using Success = Models::LeaderboardGetScoresResponse;
  struct Path {
    Required<Text> collection;
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> limit;
    std::optional<std::int32_t> offset;
    Text socialType;
    Text groupMemberId;
    Required<bool> keepRanking;
    Required<bool> showPlayerNames;
    Required<bool> showSize;
    std::optional<std::int32_t> specificInstanceId;
    std::optional<std::int32_t> timeForInstance;
  } query;
};

struct ListWindows {
  static constexpr Endpoint endpoint{Get, "/leaderboards/{leaderboardId}/window/{collection}"};
  using Success = Models::LeaderboardGetScoresResponse;
  struct Path {
    Required<Text> collection;
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> totalSize;
    std::optional<std::int32_t> score;
    Text socialType;
    Text groupMemberId;
    Required<bool> keepRanking;
    Required<bool> showPlayerNames;
    Required<bool> showSize;
    std::optional<std::int32_t> specificInstanceId;
    std::optional<std::int32_t> timeForInstance;
  } query;
};

struct SubmitLeaderboardScore {
  static constexpr Endpoint endpoint{Post, "/leaderboards/{leaderboardId}/scores"};
  using Success = Models::PlayerScoreResponse;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> score;
  } query;
};

struct ClaimLeaderboardScore {
  static constexpr Endpoint endpoint{Put, "/leaderboards/{leaderboardId}/claim"};
  using Success = Models::LeaderboardClaim;
  struct Path {
    Required<Text> leaderboardId;
  } path;
  struct Query {
    std::optional<std::int32_t> specificInstanceId;
    std::optional<std::int32_t> timeForInstance;
  } query;
};

}  // namespace Aldoran::Vantor::API::Leaderboards
