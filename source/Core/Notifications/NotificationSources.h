#pragma once
#include <functional>

#include "framework/Notifications/INotificationSource.h"

namespace Tessarin {

class IFTUEController;

// Requests a notification for when the stamina is full again. The StaminaRefillScheduler computes the time.
class StaminaRefillNotificationsSource final : public Aldoran::Notifications::INotificationsSource {
 public:
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;
};

// Requests a notification about new squad missions, unless the player doesn't know squad missions yet.
class SquadMissionsNotificationsSource final : public Aldoran::Notifications::INotificationsSource {
 public:
  // Returns when the squad missions are refreshed, in Unix seconds.
  using GetNextRefreshTime = std::function<std::int64_t()>;

  SquadMissionsNotificationsSource(std::shared_ptr<const IFTUEController> ftueController,
                                   GetNextRefreshTime getNextRefreshTime)
      : _ftueController(std::move(ftueController)), _getNextRefreshTime(std::move(getNextRefreshTime)) {}

  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

 private:
  std::shared_ptr<const IFTUEController> _ftueController;
  GetNextRefreshTime _getNextRefreshTime;
};

}  // namespace Tessarin
