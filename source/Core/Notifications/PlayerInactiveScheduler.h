#pragma once
#include "engine/reflection/References.h"
#include "framework/Notifications/INotificationScheduler.h"
#include "framework/Notifications/NotificationTemplate.h"

namespace Tessarin {

// A reminder for a player who has left: after how many days, and with which texts.
struct NotificationFireInfo {
  std::int32_t Seconds = 0;
  std::int32_t Minutes = 0;
  std::int32_t Hours = 0;
  std::int32_t Days = 0;  // At most 90.
  Ref<Aldoran::Notifications::NotificationTemplate> Template;
};
struct PlayerInactiveSchedulerFields {
  List<NotificationFireInfo> _fireInfo;
};

// Asks the player to come back. It handles no other notifications, and the player's switches don't affect it.
class PlayerInactiveScheduler final : public Asset,
                                      public Aldoran::Notifications::INotificationScheduler,
                                      PlayerInactiveSchedulerFields {
 public:
  using NotificationData = Aldoran::Notifications::NotificationData;

  bool CanSchedule(const NotificationData&) const override { return false; }
  bool Schedule(const NotificationData&) override { return false; }
  void GetNotifications(std::vector<NotificationData>& notifications) override;
  void Clear() override {}

 protected:
  void validate() override;
};

}  // namespace Tessarin
