#pragma once
#include "engine/reflection/References.h"
#include "framework/Notifications/INotificationScheduler.h"
#include "framework/Notifications/NotificationTemplate.h"

namespace Tessarin {

// How long after the player has left he is reminded of the game, and with which texts.
struct NotificationFireInfo {
  std::int32_t Seconds = 0;
  std::int32_t Minutes = 0;
  std::int32_t Hours = 0;
  std::int32_t Days = 0;  // at most 90
  Ref<Aldoran::Notifications::NotificationTemplate> Template;
};
struct PlayerInactiveSchedulerFields {
  List<NotificationFireInfo> _fireInfo;
};

// Asks the player to come back. Nobody else's notifications are its business, nor are the player's switches.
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
