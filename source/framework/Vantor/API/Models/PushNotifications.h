#pragma once

namespace Aldoran::Vantor::API::Models {

// Registers the device's push-notification token.
struct DeviceToken {
  Text deviceToken;
};

// Sends a push notification to one player.
struct PushNotificationMessagePayload {
  Text userId;
  Text title;
  Text body;
};

struct PushNotificationSendScheduledMessageToRangeBody {
  Text startRange;
  Text endRange;
  Text query;
  Text taskId;
};

// Where to connect for real-time messaging.
struct RtmGetUrl {
  Text url;
  Text path;
};

}  // namespace Aldoran::Vantor::API::Models
