#pragma once
#include "View/Rewards/ItemAmountWidget.h"
#include "View/WorldMap/StaminaWidget.h"

namespace Tessarin {

class ButtonWithNotifier;

struct CurrencyTrackerWidgetFields {
  Ref<ButtonWithNotifier> _button;
  Ref<UITimer> _currencyRefillTimer;
  Ref<SceneObject> _currencyTimerGroup;
};

// The player's amount of a currency, with a button to the shop.
class CurrencyTrackerWidget final : public ItemAmountWidget, CurrencyTrackerWidgetFields {
 public:
  Event<const Text&> OnButtonClicked;  // Passes the currency's id.
  Event<> OnTimerExpired;              // Raised when the currency has refilled itself by one step.

  void Setup(const CurrencyWidgetServices& services, Text currencyId);
  void Teardown() override;
  void SetDisplayedValue(int value, const AmountDisplay& display = {}) override;
  void SetDisplayedValue(float value, const AmountDisplay& display = {}) override;
  void SetButtonNotifier(bool isOn);

  const Text& GetCurrencyId() const { return _currencyId; }
  std::optional<Text> TryGetUXIdSubstring() const override;

 protected:
  void onCreated() override;

 private:
  void UpdateRefillTimer();

  CurrencyWidgetServices _services;
  std::shared_ptr<Aldoran::Vantor::Wallet::Currency> _currency;
  Text _currencyId;
};

}  // namespace Tessarin
