#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Matches.h"

namespace Aldoran::Vantor::API::Queue {

struct QueueInfo {
  static constexpr Endpoint endpoint{Get, "/queue/info"};
  using Success = Models::QueueInfoData;
  struct Query {
    Text platform;
    Text category;
    Text gameMode;
    Text region;
    std::optional<float> countA;
    std::optional<float> countB;
    Text serverProvider;
  } query;
};

struct QueueForMatch {
  static constexpr Endpoint endpoint{Post, "/queue"};
  using Success = Models::QueueStatusData;
  Shared<Models::QueueParams> body;
};

struct QueueIssueToken {
  static constexpr Endpoint endpoint{Post, "/queue/token/issue"};
  using Success = Text;
};

struct CancelQueue {
  static constexpr Endpoint endpoint{Post, "/queue/cancel"};
  using Success = Models::QueueStatusData;
};

}  // namespace Aldoran::Vantor::API::Queue
