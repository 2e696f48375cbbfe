/*
 * Works out how many attempts are left from a store offer's purchase limit and the estimated time,
 * and shows the number, the button's state and a countdown. Setup stores its arguments, subscribes
 * and calls SetDisplayedValues, which can be called again later to refresh the display.
 */
#include "View/MissionSetup/FreeAttemptButtonWidget.h"

#include "Data/Store/IStoreOffer.h"
#include "Utilities/Time/UITimer.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Time/VantorTime.h"

template struct reflect::Class<Tessarin::FreeAttemptButtonWidget, engine::Component,
                               Tessarin::FreeAttemptButtonWidgetFields>;

namespace Tessarin {

void FreeAttemptButtonWidget::Setup(std::shared_ptr<const IStoreOffer> storeOffer, bool isPaid,
                                    bool isMissionPlayable,
                                    Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
                                    Ref<const ILocalizationProvider> localization) {
  // Removes the subscriptions of an earlier Setup, so that one click isn't reported twice.
  Cleanup();
  _attemptStoreOffer = std::move(storeOffer);
  _isPaid = isPaid;
  _vantorTime = std::move(vantorTime);
  _localizationProvider = std::move(localization);
  _button->onClicked.add(this, [this] { OnButtonPressed(); });
  _attemptRefillTimer->OnTimerExpired.add(this, [this] { OnTimerExpired(); });
  SetDisplayedValues(isMissionPlayable);
}

void FreeAttemptButtonWidget::SetDisplayedValues(bool isMissionPlayable) {
  const StoreOfferPurchaseLimit limit = _attemptStoreOffer->GetPurchaseLimit();
  const std::int64_t refill = _attemptStoreOffer->GetPurchaseLimitTimestamp() + limit.cooldown;
  const bool isRefilled = static_cast<double>(refill) <= _vantorTime->GetEstimatedTimestamp();
  const int unpaid = isRefilled ? limit.amount : limit.amount - _attemptStoreOffer->GetPurchaseLimitCount();
  // With a limit of 3 and 3 used, a paid attempt still leaves 1. After a refill the sum would be
  // 4, and the cap brings it back to 3.
  const int remaining = std::min(unpaid + (_isPaid ? 1 : 0), limit.amount);
  _attemptUsageText->setText(
      _localizationProvider->GetText("dailySupply_Purchase_Attempt_title", {remaining, limit.amount}));
  _button->setInteractable(isMissionPlayable && remaining > 0);
  _attemptRefillTimer->ClearTimer();
  // A refilled offer has the full amount, so fewer than that means that the refill time is still
  // ahead and can be counted down to.
  _attemptRefillTimerGroup->setActive(remaining < limit.amount);
  if (remaining < limit.amount)
    _attemptRefillTimer->Initialize(refill, _localizationProvider, _vantorTime, {},
                                    LocalizationUtils::kTwoUnits);
}

void FreeAttemptButtonWidget::Cleanup() {
  _button->onClicked.remove(this);
  _attemptRefillTimer->OnTimerExpired.remove(this);
}

}  // namespace Tessarin
