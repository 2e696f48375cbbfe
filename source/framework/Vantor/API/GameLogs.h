#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Analytics.h"

namespace Aldoran::Vantor::API::GameLogs {

struct GameLogsBatchSend {
  static constexpr Endpoint endpoint{Post, "/gameLogs/batch"};
  using Success = Models::FirehoseRequestResponse;
  Shared<Models::GameLogsBatchBody> body;
};

}  // namespace Aldoran::Vantor::API::GameLogs
