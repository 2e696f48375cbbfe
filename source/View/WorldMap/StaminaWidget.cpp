/*
 * Shows the balance, the maximum and the refill countdown of one currency from the player's
 * wallet. Setup() attaches the listeners and starts a routine that waits for the store's offers;
 * Cleanup() undoes both, so that the widget can be given another currency. Balances come in
 * through SetDisplayedValue(), while a change of the currency's tier leads to UpdateMaxAmount(). A
 * new balance and an expired timer both set up the countdown again.
 */
#include "View/WorldMap/StaminaWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Time/UITimer.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/WorldMap/RefillCountdown.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/text/Unicode.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::StaminaWidget, engine::Component, Tessarin::StaminaWidgetFields>;

namespace Tessarin {
namespace {

bool IsTierRaised(const VIP& subscription, std::string_view currencyId) {
  return std::ranges::any_of(subscription.perks, [&](const SubscriptionPerk& perk) {
    return perk.type == "IncreaseTier" && perk.currencyId == currencyId;
  });
}

}  // namespace

void StaminaWidget::Setup(const CurrencyWidgetServices& services, Text currencyId,
                          const StoreOffers* storeOffers) {
  _services = services;
  _storeOffers = storeOffers;
  _currencyId = std::move(currencyId);
  _currency = services.UserData->GetWallet().GetCurrency(_currencyId);
  // The maximum is read again when the tier changes. The bar keeps its fill until the next
  // SetDisplayedValue().
  if (_currency)
    _currency->GetTierIndex().OnForeseenValueUpdated.add(this, [this](auto&&...) { UpdateMaxAmount(); });
  SetDisplayedValue(UserDataUtils::GetForeseenBalance(_currency.get()));
  UpdateMaxAmount();
  _currencyImage->setSprite(services.Sprites->GetCurrencySprite(_currencyId));
  _staminaRefillButton->onClicked.add(this, [this] { OnRefillRequested(_currencyId); });
  _setupAddButton = startRoutine(SetupAddButton());
  _staminaRefillTimer->OnTimerExpired.add(this, &StaminaWidget::HandleTimerExpired);
  OnUXIdSubstringUpdated(_currencyId);
}

void StaminaWidget::Cleanup() {
  if (_currency) _currency->GetTierIndex().OnForeseenValueUpdated.remove(this);
  _currency = nullptr;
  _staminaRefillTimer->ClearTimer();
  _staminaRefillTimer->OnTimerExpired.remove(this);
  _staminaRefillButton->onClicked.remove(this);
  // The routine reads the caller's map of offers, so it must not run on after Cleanup().
  stopRoutine(std::exchange(_setupAddButton, nullptr));
  _currencyId = "";
  OnUXIdSubstringCleared();
}

void StaminaWidget::SetDisplayedValue(int balance) {
  _staminaValueText->setText(_services.LocalizationProvider->GetText("int_number", {balance}));
  // The maximum is the one that UpdateMaxAmount() stored last; it isn't read again here.
  _staminaProgressBar->UpdateProgressBarFill(static_cast<float>(balance), static_cast<float>(_maxAmount), 0);
  ShowRefillTime();
}

void StaminaWidget::ShowRefillTime() {
  ShowNextRefill(_currency.get(), _staminaTimerGroup, *_staminaRefillTimer, _services.LocalizationProvider,
                 _services.VantorTime);
}

void StaminaWidget::HandleTimerExpired() {
  // If a listener calls Cleanup(), the currency is null afterwards and the next line merely hides
  // the countdown.
  OnTimerExpired(*this);
  ShowRefillTime();
}

// A subscription may have raised the maximum.
void StaminaWidget::UpdateMaxAmount() {
  TryApplyVIPColors();
  const auto* refill = _currency ? _currency->GetRefillable() : nullptr;
  // A currency that is missing, has no refill or has no maximum counts as 0.
  _maxAmount = refill ? refill->GetMaxAmount().value_or(0) : 0;
  const ILocalizationProvider& texts = *_services.LocalizationProvider;
  _staminaMaxValueText->setText(
      texts.GetText("partial_fraction_number", {texts.GetText("int_number", {_maxAmount})}));
}

void StaminaWidget::TryApplyVIPColors() {
  const List<Text> active = _services.UserData->GetSubscriptionDataController().GetActiveSubscriptionIds();
  bool isRaised = false;
  // A subscription counts if it is active and also has an IncreaseTier perk for this very
  // currency. An active one that raises another currency leaves the standard colour.
  for (const auto& [id, subscription] : _services.Definitions->GetGameContent().VIPs)
    isRaised |= std::ranges::count(active, subscription.id) > 0 && IsTierRaised(subscription, _currencyId);
  _staminaMaxValueText->setColor(isRaised ? _vipTextColor : _standardTextColor);
}

// Waits until the store has any offer of stamina. Only then is it known whether this one can be refilled.
Steps StaminaWidget::SetupAddButton() {
  // Without a map the buttons keep the state that they have.
  if (!_storeOffers) co_return;
  bool isKnown = false, isSold = false;
  while (!isKnown) {
    // A pass goes through the whole map before its result is used. If the first offer of stamina
    // is for another currency, a later one can still set isSold.
    for (const auto& [id, offer] : *_storeOffers) {
      isKnown |= !isBlank(offer->GetStaminaId());
      isSold |= offer->GetStaminaId() == _currencyId;
    }
    // An empty map, or one without any offer of stamina, is looked through again in the next
    // frame.
    if (!isKnown) co_yield frame;
  }
  _addButton->setEnabled(isSold);
  _staminaRefillButton->setEnabled(isSold);
}

std::optional<Text> StaminaWidget::TryGetUXIdSubstring() const {
  return isBlank(_currencyId) ? std::nullopt : std::optional(_currencyId);
}

}  // namespace Tessarin
