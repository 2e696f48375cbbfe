#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Analytics.h"
#include "framework/Vantor/API/Models/Management/Analytics.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetAnalyticsEventTypeConfig {
  static constexpr Endpoint endpoint{Get, "/management/gameDataAnalytics/eventTypeConfig"};
  using Success = Models::AnalyticsEventTypeConfig;
};

struct ManagementUpdateAnalyticsEventTypeConfig {
  static constexpr Endpoint endpoint{Put, "/management/gameDataAnalytics/eventTypeConfig"};
  Shared<Models::AnalyticsEventTypeConfig> body;
};

struct ManagementCreateAnalyticsEventTypeTable {
  static constexpr Endpoint endpoint{Put, "/management/gameDataAnalytics/eventTypeTable"};
  Shared<Models::AnalyticsEventTypeVersion> body;
};

struct ManagementEnableAnalyticEventsForPlayer {
  static constexpr Endpoint endpoint{Post, "/management/gameDataAnalytics/liveDebugging/{userId}/enable"};
  using Success = Models::LiveDebuggingResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementDisableAnalyticEventsForPlayer {
  static constexpr Endpoint endpoint{Post, "/management/gameDataAnalytics/liveDebugging/{userId}/disable"};
  using Success = Models::LiveDebuggingResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementAnalyticEventsForPlayerIsEnabled {
  static constexpr Endpoint endpoint{Get, "/management/gameDataAnalytics/liveDebugging/{userId}/isEnabled"};
  using Success = Models::LiveDebuggingResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetAnalyticEvents {
  static constexpr Endpoint endpoint{Get, "/management/gameDataAnalytics/liveDebugging/{userId}"};
  using Success = Models::LiveDebuggingEntities;
  struct Path {
    Required<Text> userId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
