#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Analytics.h"

namespace Aldoran::Vantor::API::GameDataAnalytics {

struct GameDataAnalyticsSend {
  static constexpr Endpoint endpoint{Post, "/gameDataAnalytics"};
  using Success = Models::FirehoseRecordId;
  Shared<Models::GameDataAnalyticsBody> body;
};

struct GameDataAnalyticsBatchSend {
  static constexpr Endpoint endpoint{Post, "/gameDataAnalytics/batch"};
  using Success = Models::FirehoseRequestResponse;
  List<Models::GameDataAnalyticsBody> body;
};

struct GameDataAnalyticsBatchV2Send {
  static constexpr Endpoint endpoint{Post, "/gameDataAnalytics/v2/batch"};
  Shared<Models::GameDataAnalyticsBatchBody> body;
};

struct GameDataAnalyticsBinarySend {
  static constexpr Endpoint endpoint{Post, "/gameDataAnalytics/binary"};
  using Success = Models::FirehoseRecordId;
  Text body;
};

struct GameDataAnalyticsBatchBinarySend {
  static constexpr Endpoint endpoint{Post, "/gameDataAnalytics/binary/batch"};
  using Success = Models::FirehoseRequestResponse;
  List<Text> body;
};

struct GameDataAnalyticsEventTypes {
  static constexpr Endpoint endpoint{Get, "/gameDataAnalytics/eventTypes"};
  using Success = Models::AnalyticsEventTypeConfig;
};

}  // namespace Aldoran::Vantor::API::GameDataAnalytics
