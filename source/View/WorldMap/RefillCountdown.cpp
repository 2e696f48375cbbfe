/*
 * Shows a countdown to a currency's next refill, or hides it when the currency is null, isn't
 * refillable or has no next refill.
 */
#include "View/WorldMap/RefillCountdown.h"

#include "Utilities/Time/UITimer.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin {

void ShowNextRefill(const Aldoran::Vantor::Wallet::Currency* currency, const Ref<SceneObject>& group,
                    UITimer& timer, const Ref<const ILocalizationProvider>& localizationProvider,
                    const Ref<const Aldoran::Vantor::Time::VantorTime>& vantorTime) {
  // The old countdown is cleared first, because the timer is started again only if there is a next
  // refill.
  timer.ClearTimer();
  const auto* refill = currency && currency->IsRefillable() ? currency->GetRefillable() : nullptr;
  const auto next = refill ? refill->GetNextRefillTimestamp() : std::nullopt;
  group->setActive(next.has_value());
  if (next)
    timer.Initialize(*next, localizationProvider, vantorTime, LocalizationUtils::FormatRemainingTime,
                     LocalizationUtils::kTwoUnits);
}

}  // namespace Tessarin
