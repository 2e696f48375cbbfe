/*
 * Shows the amount of one currency together with a countdown to its next refill. Setup() binds the
 * widget to a currency, and each new displayed value also refreshes the countdown, so the two
 * don't drift apart. Teardown() undoes the binding, after which the widget can be set up for
 * another currency.
 */
#include "View/WorldMap/CurrencyTrackerWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/WorldMap/RefillCountdown.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::CurrencyTrackerWidget, Tessarin::ItemAmountWidget,
                               Tessarin::CurrencyTrackerWidgetFields>;

namespace Tessarin {

void CurrencyTrackerWidget::onCreated() {
  ItemAmountWidget::onCreated();
  _button->OnClick.add(this, [this] { OnButtonClicked(_currencyId); });
}

void CurrencyTrackerWidget::Setup(const CurrencyWidgetServices& services, Text currencyId) {
  _services = services;
  _currencyId = std::move(currencyId);
  _currency = services.UserData->GetWallet().GetCurrency(_currencyId);
  SetItemSprite(services.Sprites->GetCurrencySprite(_currencyId));
  // Must follow the assignment of _currencyId, from which TryGetUXIdSubstring() gets its answer.
  OnUXIdSubstringUpdated(_currencyId);
  // Teardown() removes this handler, so the two calls belong in pairs.
  _currencyRefillTimer->OnTimerExpired.add(this, [this] {
    OnTimerExpired();
    _currencyTimerGroup->setActive(false);
  });
}

void CurrencyTrackerWidget::Teardown() {
  ItemAmountWidget::Teardown();
  _currencyRefillTimer->ClearTimer();
  _currencyRefillTimer->OnTimerExpired.remove(this);
  _currency = nullptr;
  _currencyId = "";
  OnUXIdSubstringCleared();
}

void CurrencyTrackerWidget::SetDisplayedValue(int value, const AmountDisplay& display) {
  ItemAmountWidget::SetDisplayedValue(value, display);
  UpdateRefillTimer();
}
// Both overloads are overridden so that whole and fractional amounts refresh the countdown alike.
void CurrencyTrackerWidget::SetDisplayedValue(float value, const AmountDisplay& display) {
  ItemAmountWidget::SetDisplayedValue(value, display);
  UpdateRefillTimer();
}

void CurrencyTrackerWidget::UpdateRefillTimer() {
  ShowNextRefill(_currency.get(), _currencyTimerGroup, *_currencyRefillTimer, _services.LocalizationProvider,
                 _services.VantorTime);
}

void CurrencyTrackerWidget::SetButtonNotifier(bool isOn) { _button->SetNotifier(isOn); }

std::optional<Text> CurrencyTrackerWidget::TryGetUXIdSubstring() const {
  // The id is blank before Setup() and after Teardown(), and then there is no substring.
  return isBlank(_currencyId) ? std::nullopt : std::optional(_currencyId);
}

}  // namespace Tessarin
