#pragma once
#include "Core/Notifications/NotificationSources.h"
#include "Core/Notifications/SquadMissionSchedulers.h"
#include "framework/Notifications/NotificationsController.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

// What the game adds to a controller that is initialised: news of stamina and squad missions, and the schedulers
// that are no authored ones. The session keeps it as long as the controller. Without a time at which the
// squad missions are refreshed, nobody is told of new ones.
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
