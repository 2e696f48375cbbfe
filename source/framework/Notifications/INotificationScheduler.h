#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Aldoran::Notifications {

// Decides which notifications the player really gets, and when. An authored one is an Asset, listed in the
// Settings.
class INotificationScheduler {
 public:
  virtual ~INotificationScheduler() = default;

  // Whether this scheduler handles this kind of notification.
  virtual bool CanSchedule(const NotificationData& data) const = 0;
  // Returns true when this scheduler accepts the notification, even if it drops it, and false to let the next
  // one try.
  virtual bool Schedule(const NotificationData& data) = 0;
  // Adds the notifications that have to be shown. The scheduler may add some of its own.
  virtual void GetNotifications(std::vector<NotificationData>& notifications) = 0;
  virtual void Clear() = 0;  // Called when the player is back.
};

}  // namespace Aldoran::Notifications
