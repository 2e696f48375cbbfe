#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Aldoran::Notifications {

// Chooses what the player is really told, and when. An authored one is an Asset, listed in the Settings.
class INotificationScheduler {
 public:
  virtual ~INotificationScheduler() = default;

  // Whether this kind of notification is the scheduler's business.
  virtual bool CanSchedule(const NotificationData& data) const = 0;
  // True when this scheduler takes charge of it, be it to drop it; false to let the next one try.
  virtual bool Schedule(const NotificationData& data) = 0;
  // Adds what shall be shown now. It may add something that nobody asked for.
  virtual void GetNotifications(std::vector<NotificationData>& notifications) = 0;
  virtual void Clear() = 0;  // Called when the player is back.
};

}  // namespace Aldoran::Notifications
