#pragma once
#include "Core/Notifications/NotificationSources.h"
#include "Core/Notifications/SquadMissionSchedulers.h"
#include "framework/Notifications/NotificationsController.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

// Adds the game's part to an initialised notifications controller: notifications about stamina and squad
// missions, and those schedulers that are not authored. The session keeps it as long as the controller. When
// it isn't known when the squad missions are refreshed, there are no notifications about new ones.
class GameNotifications final : public Service {
 public:
  GameNotifications(Aldoran::Notifications::NotificationsController& controller,
                    const std::shared_ptr<Aldoran::Vantor::Wallet::VantorWallet>& wallet,
                    std::shared_ptr<const IFTUEController> ftueController,
                    SquadMissionsNotificationsSource::GetNextRefreshTime getNextRefreshTime);

 private:
  SquadMissionCompletedScheduler _squadMissionCompleted;
  SquadMissionsRefreshedScheduler _squadMissionsRefreshed;
};

}  // namespace Tessarin
