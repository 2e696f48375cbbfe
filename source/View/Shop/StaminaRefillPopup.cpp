/*
 * Shows up to two refill offers and a text that counts down to the next, or the required, amount
 * of stamina. UpdateData() pairs each offer with its button and label and draws everything once,
 * so it has to run before OnStartOpening() attaches the buttons. From then on onUpdate() drives
 * the countdowns, and each rewrites its text only when its own next update is due. A tap on an
 * offer is passed on through the event in the popup data. Closing drops that data, which also ends
 * the updates.
 */
#include "View/Shop/StaminaRefillPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/ShopOfferUtils.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Shop/PopupClosure.h"
#include "View/Widgets/CostWidgets.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::StaminaRefillPopup, Tessarin::Popup,
                               Tessarin::StaminaRefillPopupFields>;

namespace Tessarin {

void StaminaRefillPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _popupData = args.Read<Parameters>();
  _refills = {
      Refill{.Offer = _popupData->StoreOffer1, .Button = _refillButton1, .LeftText = _refillsLeft1Text},
      Refill{.Offer = _popupData->StoreOffer2, .Button = _refillButton2, .LeftText = _refillsLeft2Text}};
  _titleText->setText(GetLocalizationProvider()->GetText(_popupData->TitleKey));
  // Zero lets UpdateRefillTime() write the description at once, even if earlier data had stopped
  // it with the maximum value.
  _nextStaminaUpdate = 0;
  for (Refill& refill : _refills) ShowOffer(refill);
  // This also sets the target time through SetTargetTime(), so it has to come before
  // UpdateRefillTime(), which counts down to it.
  ShowRefillAmount();
  UpdateRefillTime();
}

// ---- The offers

void StaminaRefillPopup::ShowOffer(Refill& refill) {
  refill.Button->object().setActive(refill.Offer != nullptr);
  refill.LeftText->object().setActive(false);
  if (!refill.Offer) return;
  // The button goes first, because UpdatePurchaseCount() hides the counter if the button has been
  // deactivated here, as happens to advert offers while adverts are disabled.
  UpdatePurchaseButton(refill);
  UpdatePurchaseCount(refill);
}

// The result is zero or less once the cooldown is over. With a limit timestamp of 1000 and a
// cooldown of 600, the end is 1600, so at 1500 there are 100 seconds left.
double StaminaRefillPopup::GetRemainingCooldown(const IStoreOffer& offer) const {
  return VantorTimeExtensions::SecondsUntil(
      *GetVantorTime(),
      static_cast<double>(offer.GetPurchaseLimitTimestamp() + offer.GetPurchaseLimit().cooldown));
}

void StaminaRefillPopup::UpdatePurchaseButton(const Refill& refill) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  refill.Button->Init(GetSessionSpritesContainer());
  const StoreOfferPurchaseLimit limit = refill.Offer->GetPurchaseLimit();
  // The tier is reset before the cost is read below, so that the button shows the cost that
  // applies after the reset.
  if (limit.enabled && limit.resetTierWhenCooldownReached && GetRemainingCooldown(*refill.Offer) <= 0)
    refill.Offer->ResetTier();

  const Cost* cost = ShopOfferUtils::GetFirstCost(*refill.Offer);
  if (ShopOfferUtils::IsPaidWithAdverts(*refill.Offer)) {
    if (_popupData->AreAdsEnabled)
      refill.Button->UpdateButton(*_freePurchaseButtonData, texts.GetText("btn_Watch"), cost->id);
    else
      refill.Button->object().setActive(false);
  } else if (cost) {
    refill.Button->UpdateButton(*_regularPurchaseButtonData, texts.GetInt(cost->amount), cost->id);
  } else {
    refill.Button->UpdateButton(*_freePurchaseButtonData, texts.GetText("btn_Free"), {});
  }
}

void StaminaRefillPopup::UpdatePurchaseCount(Refill& refill) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const int limit = refill.Offer->GetPurchaseLimit().amount;
  // Purchases count only while the cooldown runs, and a limit of 0 means unlimited. With a limit
  // of 3 and 1 purchase the label gets 2 and 3; after the cooldown it gets 3 and 3.
  const int bought = GetRemainingCooldown(*refill.Offer) > 0 ? refill.Offer->GetPurchaseLimitCount() : 0;
  const bool isLeft = limit == 0 || bought < limit;
  refill.Button->SetInteractable(isLeft);
  refill.ShouldUpdateCountdown = !isLeft;
  // For a used-up offer the label stays visible without a new text here. Zero makes
  // UpdatePurchaseCountdown() fill it on the next update.
  refill.NextUpdate = 0;
  refill.LeftText->object().setActive(limit > 0 && refill.Button->object().activeSelf());
  if (!isLeft || limit <= 0) return;
  refill.LeftText->setText(
      texts.GetText("shop_Counter_Left", {texts.GetInt(limit - bought), texts.GetInt(limit)}));
}

void StaminaRefillPopup::UpdatePurchaseCountdown(Refill& refill) {
  if (!refill.Offer || !refill.ShouldUpdateCountdown) return;
  const double remaining = GetRemainingCooldown(*refill.Offer);
  // Drawing the offer again now counts 0 purchases, which enables the button and clears
  // ShouldUpdateCountdown, so this happens once per cooldown.
  if (remaining <= 0) return ShowOffer(refill);
  if (GetNow() < refill.NextUpdate) return;
  const auto [text, untilNextUpdate] = LocalizationUtils::FormatRemainingTime(
      Duration::fromSeconds(remaining), *GetLocalizationProvider(), LocalizationUtils::kTwoUnits);
  refill.LeftText->setText(text);
  refill.NextUpdate = GetNow() + untilNextUpdate.ticks();
}

void StaminaRefillPopup::ShowRefillAmount() {
  // The first offer that exists stands for both, and only its first reward is shown. Without a
  // reward the amount is hidden and the target time follows the stamina of the popup data.
  const IStoreOffer* offer =
      _popupData->StoreOffer1 ? _popupData->StoreOffer1.get() : _popupData->StoreOffer2.get();
  const bool hasReward = offer && !offer->GetRewards().empty();
  _staminaRefillAmount->object().setActive(hasReward);
  SetTargetTime(hasReward ? offer->GetRewards()[0].id : _popupData->StaminaId);
  if (!hasReward) return;
  const Reward& reward = offer->GetRewards()[0];
  _staminaRefillAmount->Initialize(GetLocalizationProvider());
  _staminaRefillAmount->UpdateValues(static_cast<float>(reward.amount), 0,
                                     GetSessionSpritesContainer()->GetCurrencySprite(reward.id), nullptr);
}

// ---- The time until stamina is full

std::int64_t StaminaRefillPopup::GetNow() const {
  // Ticks are the unit of untilNextUpdate.ticks() too, so the two can be added and compared
  // directly.
  return (VantorTimeExtensions::GetTime(*GetVantorTime()) - DateTime::unixEpoch).ticks();
}

void StaminaRefillPopup::SetTargetTime(const Text& staminaId) {
  _staminaTargetTime = _staminaRefreshRate = 0;
  const auto currency = GetUserDataController()->GetWallet().GetCurrency(staminaId);
  const auto* refill = currency ? currency->GetRefillable() : nullptr;
  if (!refill) return;
  const int amount = refill->GetAmountPerPeriod();
  _staminaRefreshRate = refill->GetPeriodDuration();
  const auto next = refill->GetNextRefillTimestamp();
  if (!next) return;
  _staminaTargetTime = static_cast<double>(*next);
  if (!_popupData->RequiredStamina || amount < 1) return;
  const int missing = *_popupData->RequiredStamina - UserDataUtils::GetForeseenBalance(currency.get());
  // The next refill already brings the first portion, hence the minus one. If 25 are missing and
  // each period of 300 seconds gives 10, three refills are needed, and the target is the next
  // refill plus 600 seconds.
  _staminaTargetTime += (std::ceil(static_cast<double>(missing) / amount) - 1) * _staminaRefreshRate;
}

void StaminaRefillPopup::UpdateRefillTime() {
  if (GetNow() < _nextStaminaUpdate) return;
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const auto currency = GetUserDataController()->GetWallet().GetCurrency(_popupData->StaminaId);
  const auto* refill = currency ? currency->GetRefillable() : nullptr;
  const int balance = UserDataUtils::GetForeseenBalance(currency.get());
  const std::optional<int> required = _popupData->RequiredStamina;
  // A currency that does not refill, or has no maximum, counts as full, because there is nothing
  // to wait for.
  const bool isFull = !refill || !refill->GetMaxAmount() || balance >= *refill->GetMaxAmount();
  if (isFull || (required && *required <= balance)) {
    _descriptionText->setText(texts.GetText("stamina_refilled_desc"));
    // No later time reaches this value, so the text stays until UpdateData() sets the field back
    // to 0.
    _nextStaminaUpdate = std::numeric_limits<std::int64_t>::max();
    return;
  }
  double remaining = VantorTimeExtensions::SecondsUntil(*GetVantorTime(), _staminaTargetTime);
  if (remaining <= 0) {
    // The target has passed but the balance is still too low, so the countdown goes on to the
    // refill one period later.
    _staminaTargetTime += _staminaRefreshRate;
    remaining = VantorTimeExtensions::SecondsUntil(*GetVantorTime(), _staminaTargetTime);
  }
  const auto [text, untilNextUpdate] = LocalizationUtils::FormatRemainingTime(
      Duration::fromSeconds(remaining), texts, LocalizationUtils::kTwoUnits);
  // With 30 required and a balance of 12, the text gets 18 and the time; without a requirement it
  // gets the time alone.
  _descriptionText->setText(required ? texts.GetText(_popupData->DescriptionKey, {*required - balance, text})
                                     : texts.GetText(_popupData->DescriptionKey, {text}));
  _nextStaminaUpdate = GetNow() + untilNextUpdate.ticks();
}

void StaminaRefillPopup::onUpdate() {
  if (!_popupData) return;
  for (Refill& refill : _refills) UpdatePurchaseCountdown(refill);
  UpdateRefillTime();
}

// ---- The buttons

void StaminaRefillPopup::OnStartOpening() {
  Popup::OnStartOpening();
  // It stays empty if the popup closes without a tap on one of its buttons, and OnStartClosing()
  // then leaves _context as it is.
  _closureSource = "";
  for (const Refill& refill : _refills)
    Listen(refill.Button->GetButton().onClicked, [this, offer = refill.Offer] { Purchase(offer); });
  for (const Ref<Button>& button : {_closeButton, _backgroundButton})
    Listen(button->onClicked, [this] {
      _closureSource = "close";
      RequestClose();
    });
}

void StaminaRefillPopup::Purchase(const std::shared_ptr<IStoreOffer>& offer) {
  // The handler may close the popup, which clears _popupData. The local copy keeps the data alive
  // until the call returns, and the source is set before the call for the same reason.
  const Parameters data = _popupData;
  _closureSource = ShopOfferUtils::IsPaidWithAdverts(*offer) ? "watch_ad" : "pay_hc";
  data->OnPurchaseRequested(*data, offer);
}

void StaminaRefillPopup::OnStartClosing() {
  Popup::OnStartClosing();
  if (!_closureSource.empty()) _context = ClosedBy(_closureSource, *this);
  _popupData = nullptr;
}

}  // namespace Tessarin
