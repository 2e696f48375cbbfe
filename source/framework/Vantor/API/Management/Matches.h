#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Matches.h"
#include "framework/Vantor/API/Models/Matches.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementPlayerStatus {
  static constexpr Endpoint endpoint{Get, "/management/player/{playerId}/matchmaking"};
  using Success = Models::QueueStatusData;
  struct Path {
    Required<Text> playerId;
  } path;
};

struct ManagementUpdateMatchData {
  static constexpr Endpoint endpoint{Put, "/management/match/{matchId}"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
  } path;
  Shared<Models::ManagementMatchPutData> body;
};

struct ManagementGetMatchData {
  static constexpr Endpoint endpoint{Get, "/management/match/{matchId}"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
  } path;
};

struct ManagementKillMatch {
  static constexpr Endpoint endpoint{Post, "/management/match/{matchId}/kill"};
  using Success = Models::MatchData;
  struct Path {
    Required<Text> matchId;
  } path;
};

struct ManagementListActiveQueues {
  static constexpr Endpoint endpoint{Get, "/management/queues"};
  using Success = List<Models::ManagementActiveQueue>;
};

struct ManagementResetQueue {
  static constexpr Endpoint endpoint{Post, "/management/queue/reset/{queueName}"};
  struct Path {
    Required<Text> queueName;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
