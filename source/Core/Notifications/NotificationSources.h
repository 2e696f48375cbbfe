#pragma once
#include <functional>

#include "framework/Notifications/INotificationSource.h"

namespace Tessarin {

class IFTUEController;

// The stamina is full again. When that is, the StaminaRefillScheduler works out.
class StaminaRefillNotificationsSource final : public Aldoran::Notifications::INotificationsSource {
 public:
  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;
};

// There are new squad missions. A player who doesn't know squad missions yet isn't told.
class SquadMissionsNotificationsSource final : public Aldoran::Notifications::INotificationsSource {
 public:
  using GetNextRefreshTime = std::function<std::int64_t()>;  // of the squad missions, in Unix seconds

  SquadMissionsNotificationsSource(std::shared_ptr<const IFTUEController> ftueController,
                                   GetNextRefreshTime getNextRefreshTime)
      : _ftueController(std::move(ftueController)), _getNextRefreshTime(std::move(getNextRefreshTime)) {}

  std::vector<Aldoran::Notifications::NotificationData> GetNotificationsData() override;

 private:
  std::shared_ptr<const IFTUEController> _ftueController;
  GetNextRefreshTime _getNextRefreshTime;
};

}  // namespace Tessarin
