#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/PushNotifications.h"

namespace Aldoran::Vantor::API::RealTimeMessaging {

struct RealTimeMessagingGetUrl {
  static constexpr Endpoint endpoint{Get, "/realTimeMessaging/getUrl"};
  using Success = Models::RtmGetUrl;
};

struct RealTimeMessagingGetMetrics {
  static constexpr Endpoint endpoint{Get, "/realTimeMessaging/getMetrics"};
  using Success = Text;
};

struct RealTimeMessagingRebalanceInstances {
  static constexpr Endpoint endpoint{Post, "/realTimeMessaging/rebalance"};
  struct Query {
    Text instance;
    std::optional<float> percentage;
  } query;
};

struct RealTimeMessagingRebalanceUser {
  static constexpr Endpoint endpoint{Post, "/realTimeMessaging/rebalance/me"};
};

}  // namespace Aldoran::Vantor::API::RealTimeMessaging
