#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Aldoran::Notifications {

// Features of the game that have something to tell while the player is away. They are asked each time the game
// goes to the background.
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
