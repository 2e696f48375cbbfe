#pragma once
#include "engine/reflection/Map.h"
#include "framework/Notifications/INotificationScheduler.h"

namespace Aldoran::Notifications {

// Accepts all notifications that no other scheduler accepts. Of those with the same identifier it shows only
// the latest.
class DefaultScheduler final : public INotificationScheduler {
 public:
  bool CanSchedule(const NotificationData&) const override { return true; }
  bool Schedule(const NotificationData& data) override;
  void GetNotifications(std::vector<NotificationData>& notifications) override;
  void Clear() override { _latest.clear(); }

 private:
  Map<NotificationData> _latest;  // By identifier.
};

}  // namespace Aldoran::Notifications
