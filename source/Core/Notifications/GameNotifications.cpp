/*
 * Connects the game's notification sources and schedulers with the controller, all in the
 * constructor. The two squad mission schedulers are members that are registered by address, so
 * this object must not be destroyed while the controller still uses them.
 */
#include "Core/Notifications/GameNotifications.h"

#include "Core/Notifications/StaminaRefillScheduler.h"

namespace Tessarin {

GameNotifications::GameNotifications(
    Aldoran::Notifications::NotificationsController& controller,
    const std::shared_ptr<Aldoran::Vantor::Wallet::VantorWallet>& wallet,
    std::shared_ptr<const IFTUEController> ftueController,
    SquadMissionsNotificationsSource::GetNextRefreshTime getNextRefreshTime) {
  controller.RegisterScheduler(&_squadMissionCompleted);
  controller.RegisterScheduler(&_squadMissionsRefreshed);
  if (getNextRefreshTime)
    controller.RegisterNotificationsSource(std::make_shared<SquadMissionsNotificationsSource>(
        std::move(ftueController), std::move(getNextRefreshTime)));
  controller.RegisterNotificationsSource(std::make_shared<StaminaRefillNotificationsSource>());
  // The stamina scheduler comes from the settings, already built, so it gets its wallet here. Only
  // the first one found receives it.
  for (const auto& scheduler : controller.GetSettings()->GetSchedulers())
    if (auto* stamina = dynamic_cast<StaminaRefillScheduler*>(scheduler.get())) {
      stamina->SetVantorWallet(wallet);
      break;
    }
}

}  // namespace Tessarin
