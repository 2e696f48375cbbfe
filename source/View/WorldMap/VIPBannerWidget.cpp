/*
 * Shows a countdown to the end of the player's active subscription, and hides its object when
 * there is none. Initialize() stores the services and calls Refresh(), which also runs when the
 * timer expires. Refresh() dereferences these services, so Initialize() must come first.
 */
#include "View/WorldMap/VIPBannerWidget.h"

#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"

template struct reflect::Class<Tessarin::VIPBannerWidget, engine::Component, Tessarin::VIPBannerWidgetFields>;

namespace Tessarin {

// On expiry the search runs again, so the banner passes to another active subscription or
// disappears.
void VIPBannerWidget::onCreated() { _timer->OnTimerExpired.add(this, &VIPBannerWidget::Refresh); }

void VIPBannerWidget::Initialize(Ref<const GameDefinitions> gameDefinitions,
                                 Ref<const UserDataController> userDataController,
                                 Ref<const ILocalizationProvider> localizationProvider,
                                 Ref<const Timer::VantorTime> vantorTime) {
  _gameDefinitions = std::move(gameDefinitions);
  _userDataController = std::move(userDataController);
  _localizationProvider = std::move(localizationProvider);
  _vantorTime = std::move(vantorTime);
  Refresh();
}

void VIPBannerWidget::Refresh() {
  const SubscriptionDataController& subscriptions = _userDataController->GetSubscriptionDataController();
  const Map<VIP>& vips = _gameDefinitions->GetGameContent().VIPs;
  const auto* active =
      std::ranges::find_if(vips, [&](const auto& vip) { return subscriptions.IsSubscribed(vip.key); });
  object().setActive(active != vips.end());
  // The end iterator has no key, so the end date can be looked up only after this check.
  if (active == vips.end()) return;
  _timer->Initialize(subscriptions.GetSubscriptionEndDate(active->key).toUnixSeconds(), _localizationProvider,
                     _vantorTime, LocalizationUtils::FormatRemainingTime, LocalizationUtils::kNearestDay);
}

}  // namespace Tessarin
