#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Aldoran::Notifications {

// A feature of the game that may have notifications for the time when the player is away. It is asked each
// time the game goes to the background.
class INotificationSource {
 public:
  virtual ~INotificationSource() = default;
  virtual std::optional<NotificationData> GetNotificationData() = 0;
};

class INotificationsSource {
 public:
  virtual ~INotificationsSource() = default;
  virtual std::vector<NotificationData> GetNotificationsData() = 0;
};

}  // namespace Aldoran::Notifications
