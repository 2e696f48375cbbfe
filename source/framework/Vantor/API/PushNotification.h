#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/PushNotifications.h"

namespace Aldoran::Vantor::API::PushNotification {

struct PushNotificationActivated {
  static constexpr Endpoint endpoint{Get, "/pushNotification/activated"};
  struct Query {
    Required<Text> seedId;
  } query;
};

struct RegisterDeviceToken {
  static constexpr Endpoint endpoint{Post, "/pushNotification/registerDeviceToken"};
  Shared<Models::DeviceToken> body;
};

struct SendMessage {
  static constexpr Endpoint endpoint{Post, "/pushNotification/sendMessage"};
  Shared<Models::PushNotificationMessagePayload> body;
};

struct SendBatchScheduledMessage {
  static constexpr Endpoint endpoint{Post, "/pushNotification/message/scheduled/range"};
  Shared<Models::PushNotificationSendScheduledMessageToRangeBody> body;
};

}  // namespace Aldoran::Vantor::API::PushNotification
