/*
 * Fills a shop card from one offer and keeps it right as time passes. Initialize() brings the
 * services, SetItemInfo() the offer, and UpdateOffer() redraws the card from them. The redraw
 * leaves the amount left and two flags, running and needless, in members, from which
 * IsLimitReached() answers for the button, the background and the picture. onUpdate() moves the
 * countdowns and redraws the card when a running offer ends or a cooldown renews the amount.
 * Purchases and expiry are only reported as events.
 */
#include "View/Shop/BaseShopItemWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Shop/ShopItemWidgetButton.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/services/PurchaseStore.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<Tessarin::BaseShopItemWidget, engine::Component,
                               Tessarin::BaseShopItemWidgetFields>;

namespace Tessarin {

void BaseShopItemWidget::Initialize(const Offer& storeOffer, ShopItemServices services,
                                    bool forcePurchaseButton) {
  _services = std::move(services);
  // Built from the member, because the parameter has just been moved from.
  _countdowns = {{_timeLimitSection, _timeLimitText, _cooldownText},
                 _services.userDataController,
                 _services.localizationProvider};
  if (storeOffer) SetItemInfo(storeOffer, forcePurchaseButton);
}

// Needs Initialize() first and an offer that isn't null, as it uses both without a check.
void BaseShopItemWidget::SetItemInfo(const Offer& storeOffer, bool forcePurchaseButton) {
  _storeOffer = storeOffer;
  _forcePurchaseButton = forcePurchaseButton;
  const Text eventId = storeOffer->GetEventId();
  // A blank id means that the offer belongs to no event. An unknown id is only logged, and the
  // card goes on without a definition.
  _eventDefinition =
      isBlank(eventId) ? nullptr : _services.gameDefinitions->GetGameContent().Events.find(eventId);
  if (!isBlank(eventId) && !_eventDefinition)
    logWarning("The offer " + storeOffer->GetId() + " belongs to the unknown event " + eventId);
  _packName->setText(ShopOfferUtils::GetLocalizedName(*storeOffer, *_services.localizationProvider));
  UpdateOffer();
}

void BaseShopItemWidget::UpdateOffer() {
  UpdateCommonParts();
  TellUXId();
}

// The order matters. UpdateAmountLeft() has to precede UpdatePurchaseButton(), which sets the two
// flags and asks IsLimitReached(); the background and the picture ask the same afterwards. The
// purchase limit section also has to come before the button, which may force it off; the other way
// round it would be shown again.
void BaseShopItemWidget::UpdateCommonParts() {
  _countdowns.Restart();
  UpdatePromoSection();
  UpdateNotifier();
  UpdateBadge();
  UpdateDescription();
  UpdatePurchaseLimitSection(/*forceDisable=*/false);
  UpdateAmountLeft();
  UpdatePurchaseButton();
  UpdateBackground();
  UpdatePackIcon();
}

// Stops a running download and drops one that is still due, so that no picture arrives in a card
// that has been cleared. The offer itself stays set.
void BaseShopItemWidget::Clear() {
  _wwwSprite.Stop();
  _isPictureDue = false;
  OnUXIdSubstringCleared();
  for (const Ref<ShopItemWidgetButton>& button : _shopItemWidgetButtons) button->Clear();
}

void BaseShopItemWidget::onEnabled() {
  if (_isPictureDue) LoadPackIcon();
  _purchaseButton->onClicked.add(this, [this] { HandlePurchaseClicked(); });
}

// When the card is activated again, it reloads its picture.
void BaseShopItemWidget::onDisabled() {
  // IsInUse() is asked before Stop(). The |= keeps a picture that was already due, and hadn't
  // started loading, from being forgotten.
  _isPictureDue |= _wwwSprite.IsInUse();
  _wwwSprite.Stop();
  _purchaseButton->onClicked.remove(this);
}

void BaseShopItemWidget::HandlePurchaseClicked() {
  const Offer offer = _storeOffer;  // The card may be given another one meanwhile.
  if (offer) OnPurchaseRequested(offer);
}

std::optional<Text> BaseShopItemWidget::TryGetUXIdSubstring() const {
  return _storeOffer ? std::optional(_storeOffer->GetId()) : std::nullopt;
}

void BaseShopItemWidget::TellUXId() {
  OnUXIdSubstringUpdated(_storeOffer->GetId());
  for (const Ref<ShopItemWidgetButton>& button : _shopItemWidgetButtons) button->Setup(_storeOffer->GetId());
}

// ---- Values of the offer

std::string BaseShopItemWidget::GetText(std::string_view key, FormatArguments values) const {
  return _services.localizationProvider->GetText(key, values);
}

const Cost* BaseShopItemWidget::GetFirstCost() const { return ShopOfferUtils::GetFirstCost(*_storeOffer); }

// Uses the product without a check, so callers must know that it isn't null.
// UpdatePurchaseButton() and ShowPremiumPrice() test for it beforehand.
std::string BaseShopItemWidget::GetPremiumPrice(const IStoreOffer& offer) const {
  return offer.GetPremiumProduct()->localizedPriceText;
}

// A premium offer never counts as free, even if it has no cost. UpdatePurchaseButton() uses the
// answer to choose between "collected" and "sold out".
bool BaseShopItemWidget::IsFree() const {
  const Cost* cost = GetFirstCost();
  return !_storeOffer->IsPremium() &&
         (!cost || cost->amount == 0 || ShopOfferUtils::IsPaidWithAdverts(*_storeOffer));
}

Ref<Sprite> BaseShopItemWidget::GetCurrencySprite(std::string_view currencyId) const {
  return _services.spritesContainer ? _services.spritesContainer->GetCurrencySprite(currencyId) : nullptr;
}

// ---- Tags and texts

void BaseShopItemWidget::UpdatePromoSection() {
  // The text comes from the offer's own key if it has one, otherwise from a discount against the
  // overridden offer, and failing that from a general promo text.
  const IStoreOffer& offer = *_storeOffer;
  _promoSection->setActive(offer.IsPromo());
  if (!offer.IsPromo()) return _promoText->setText("");
  if (const Text key = offer.GetPromoLocKey()) {
    if (!key.empty()) return _promoText->setText(GetText(key));
  }
  const std::shared_ptr<IStoreOffer> overridden = offer.GetOverridenOffer();
  const Cost* now = GetFirstCost();
  const Cost* before = overridden ? ShopOfferUtils::GetFirstCost(*overridden) : nullptr;
  // A percentage makes sense only between amounts of the same id and only if the price has fallen.
  // The check for more than 0 also keeps the division below valid.
  if (now && before && now->id == before->id && before->amount > 0 && now->amount < before->amount) {
    // 75 instead of 100 gives 25. 7 instead of 8 gives 12.5, which is shown as 12.
    const float percentOff = 100 - static_cast<float>(now->amount) / static_cast<float>(before->amount) * 100;
    const int rounded = static_cast<int>(std::nearbyint(percentOff));  // Halves go to the even number.
    return _promoText->setText(
        GetText("discount_offer_tag", {_services.localizationProvider->GetInt(rounded)}));
  }
  _promoText->setText(GetText("promo_offer_tag"));
}

void BaseShopItemWidget::UpdateNotifier() { _notifier->setActive(ShopOfferUtils::HasNotifier(*_storeOffer)); }

// Changes only the stored mark; the notifier on the card stays as it is until UpdateNotifier()
// runs.
void BaseShopItemWidget::ClearNotifier() const {
  if (_storeOffer)
    KeyValueStoreUtils::SetInt(
        format(Constants::PlayerPrefStrings::ShopOfferIsNewlyUpdated, _storeOffer->GetId()), 0);
}

void BaseShopItemWidget::UpdateBadge() {
  const Text badge = _storeOffer->GetBadge();
  _badgeObject->setActive(!isBlank(badge));
  if (!isBlank(badge)) _badgeText->setText(GetText(badge));
}

void BaseShopItemWidget::UpdateDescription() {
  // If a character needs no more of what is offered, this message replaces the offer's own
  // description. The name's key is built from the id, so "abc" becomes "abc_name".
  if (const auto* satisfied = FindWhoNeedsNoMore())
    return _descriptionText->setText(GetText("shop_enoughDNA", {GetText(format("{0}_name", satisfied->id))}));
  _descriptionText->setText(ShopOfferUtils::GetLocalizedDesc(*_storeOffer, *_services.localizationProvider));
}

// ---- The purchase limit

void BaseShopItemWidget::SetPurchaseLimitHidden(bool isHidden) {
  // Kept in a member, because each redraw works out the section's visibility anew and would undo a
  // hiding that wasn't remembered.
  _isPurchaseLimitHidden = isHidden;
  UpdatePurchaseLimitSection(/*forceDisable=*/false);
}

void BaseShopItemWidget::UpdatePurchaseLimitSection(bool forceDisable) {
  // The check for an offer lets SetPurchaseLimitHidden() be called before the card has one.
  _purchaseLimitSection->setActive(!forceDisable && !_isPurchaseLimitHidden && _storeOffer &&
                                   _storeOffer->GetPurchaseLimit().enabled);
}

// The cooldown counts from the limit's timestamp. With a timestamp of 1000, a cooldown of 300 and
// the time at 1100, 200 seconds remain. Once it is over, the result is 0 or less.
double BaseShopItemWidget::GetRemainingCooldown() const {
  return VantorTimeExtensions::SecondsUntil(_services.userDataController->GetTime(),
                                            static_cast<double>(_storeOffer->GetPurchaseLimitTimestamp() +
                                                                _storeOffer->GetPurchaseLimit().cooldown));
}

void BaseShopItemWidget::UpdateAmountLeft() {
  const StoreOfferPurchaseLimit limit = _storeOffer->GetPurchaseLimit();
  // After the cooldown the full amount counts again, although the offer still carries the old
  // purchase count. With an amount of 3 and a count of 2, 1 is left during the cooldown and 3
  // after it. Without a cooldown the amount is never renewed here.
  const bool isRenewed = limit.cooldown > 0 && GetRemainingCooldown() <= 0;
  _maximumAmount = limit.amount;
  _amountLeft = isRenewed ? _maximumAmount : _maximumAmount - _storeOffer->GetPurchaseLimitCount();
  const ILocalizationProvider& texts = *_services.localizationProvider;
  _amountAvailableText->object().setActive(true);
  _amountAvailableText->setText(
      GetText("shop_Counter_Left", {texts.GetInt(_amountLeft), texts.GetInt(_maximumAmount)}));
}

// Answers from the members of the last redraw, not from the offer, so it is only as fresh as they
// are. An enabled limit with a maximum of 0 doesn't count as reached, though nothing is left there
// either.
bool BaseShopItemWidget::IsLimitReached() const {
  return _isRunning || _isNeedless ||
         (_storeOffer->GetPurchaseLimit().enabled && _amountLeft == 0 && _maximumAmount > 0);
}

// ---- The price

bool BaseShopItemWidget::CanBeBought() const {
  return !IsLimitReached() && (!_storeOffer->IsPremium() || _storeOffer->GetPremiumProduct());
}

void BaseShopItemWidget::UpdatePurchaseButton() {
  // Both flags must be set before the first call of IsLimitReached() below, which would otherwise
  // answer for the previous state or offer.
  _isRunning = FindRunningEnd().has_value();
  _isNeedless = FindWhoNeedsNoMore() != nullptr;
  if (_isRunning || _isNeedless) UpdatePurchaseLimitSection(/*forceDisable=*/true);
  const bool isPremium = _storeOffer->IsPremium();
  const bool isKnown = !isPremium || _storeOffer->GetPremiumProduct();
  // Exactly one of the two buttons is shown, except for a premium offer whose product isn't known
  // yet: without a price, neither is.
  _purchaseButton->object().setActive(isKnown && !IsLimitReached());
  _disabledButton->setActive(isKnown && IsLimitReached());
  if (_soldOutText) {
    _soldOutText->object().setActive(!_isRunning);  // Then the line below says that it is his.
    _soldOutText->setText(GetText(_isNeedless ? "shop_notNeeded"
                                  : IsFree()  ? "shop_collected"
                                              : "shop_soldOut"));
  }
  if (isKnown) isPremium ? ShowPremiumPrice() : ShowCurrencyPrice();
}

void BaseShopItemWidget::ShowPremiumPrice() {
  StyleButton(*_premiumPurchaseButtonData, GetPremiumPrice(*_storeOffer), {});
  const std::shared_ptr<IStoreOffer> overridden = _storeOffer->GetOverridenOffer();
  const bool hasPriceBefore = overridden && overridden->IsPremium() && overridden->GetPremiumProduct();
  const std::string now = GetPremiumPrice(*_storeOffer);
  // Without an earlier price, both texts are the same, which hides the strike price below.
  // Comparing the localized texts also hides it when the overridden offer costs the same.
  const std::string before = hasPriceBefore ? GetPremiumPrice(*overridden) : now;
  before == now ? HideStrikePrice() : ShowStrikePrice(before, {});
}

// Owning exactly the amount counts as enough: 80 of 80 gives the usual fraction text, 50 of 80 the
// other one.
std::string BaseShopItemWidget::GetOwnedAgainst(const Cost& cost) const {
  const int balance = UserDataUtils::GetForeseenBalance(_services.userDataController->GetWallet(), cost.id);
  return GetText(balance < cost.amount ? "shop_SecondaryCost" : "genericProgressBar_GoalFraction_desc",
                 {balance, cost.amount});
}

void BaseShopItemWidget::ShowCurrencyPrice() {
  const ILocalizationProvider& texts = *_services.localizationProvider;
  // The type is checked before the amount, so adverts and the offerwall show a call to act in
  // place of a number. No cost at all reads as free.
  const Cost* cost = ShopOfferUtils::ChoosePrice(*_storeOffer, _services.userDataController->GetEconomy());
  if (cost && cost->type == Constants::RewardTypes::kAdvert)
    StyleButton(*_freePurchaseButtonData, GetText("btn_Watch"), cost->id);
  else if (cost && cost->type == Constants::RewardTypes::kOfferwall)
    StyleButton(*_freePurchaseButtonData, GetText("btn_Go"), {});
  else if (!cost)
    StyleButton(*_freePurchaseButtonData, GetText("btn_Free"), {});
  else
    StyleButton(*_regularPurchaseButtonData, texts.GetInt(cost->amount), cost->id);

  // An overridden offer that was premium, had no cost or was paid with an advert leaves nothing to
  // strike through.
  const std::shared_ptr<IStoreOffer> overridden = _storeOffer->GetOverridenOffer();
  const Cost* before =
      overridden && !overridden->IsPremium() ? ShopOfferUtils::GetFirstCost(*overridden) : nullptr;
  if (before && before->type != Constants::RewardTypes::kAdvert)
    ShowStrikePrice(texts.GetInt(before->amount), before->id);
  else
    HideStrikePrice();
}

void BaseShopItemWidget::StyleButton(const ShopPurchaseButtonData& look, const std::string& text,
                                     const Text& costId) {
  _purchaseText->setText(text);
  _purchaseText->setColor(look.TextColor);
  _purchaseButtonBackground->setSprite(look.BackgroundSprite);
  _purchaseButtonBackground->setColor(look.BackgroundColor);
  ShowOrHide(*_purchaseIcon, costId ? GetCurrencySprite(costId) : nullptr);
}

void BaseShopItemWidget::ShowStrikePrice(const std::string& text, const Text& costId) {
  _strikePriceContainer->setActive(true);
  _strikePriceText->setText(text);
  ShowOrHide(*_strikePriceIcon, costId ? GetCurrencySprite(costId) : nullptr);
}

void BaseShopItemWidget::HideStrikePrice() {
  // Clears the old text through ShowStrikePrice(), which also activates the container. That is why
  // it is switched off only afterwards.
  ShowStrikePrice("", {});
  _strikePriceContainer->setActive(false);
}

// ---- The look

void BaseShopItemWidget::UpdateBackground() {
  // Without any entry there is no default to fall back on, and the disabled objects are left alone
  // too.
  if (_backgrounds.empty()) return;
  const bool isReached = IsLimitReached();
  const auto show = [](const Ref<SceneObject>& object, bool isShown) {
    if (object) object->setActive(isShown);
  };
  show(_disabledBackground, isReached);
  show(_disabledGradientTop, isReached);
  show(_disabledGradientBottom, isReached);
  // The first entry is the default for a highlight that matches no name. If several entries match,
  // the last one wins.
  const ShopBackgroundData* chosen = &_backgrounds[0];
  for (const ShopBackgroundData& each : _backgrounds)
    if (each.NameText == _storeOffer->GetHighlight()) chosen = &each;
  for (const ShopBackgroundData& each : _backgrounds) {
    // Compared by address, so a repeated name can't show two entries. Once the limit is reached,
    // none is shown and the disabled objects take their place.
    const bool isShown = !isReached && &each == chosen;
    show(each.BackgroundObject, isShown);
    show(each.GradientTop, isShown);
    show(each.GradientBottom, isShown);
  }
}

void BaseShopItemWidget::SetPackIconActive(bool isActive) {
  // Remembered for ShowPackIcon(), which runs on each redraw and when a download arrives, and
  // would otherwise bring the icon back.
  _isPackIconHidden = !isActive;
  _packIcon->object().setActive(isActive);
}

void BaseShopItemWidget::UpdatePackIcon() {
  const Text name = _storeOffer->GetSprite();
  const SpritesContainer* sprites = _services.spritesContainer.get();
  // Emptied first, so that the check for the placeholder below sees what this call has found and
  // not the previous picture.
  _packIcon->setSprite(nullptr);
  // A name that is a valid key is downloaded; any other is looked up among the sprites, with the
  // offer's id standing in for an empty name. On an inactive card the flag stays set, and
  // onEnabled() starts the download later.
  _isPictureDue = WwwSpritesController::IsStringValidWwwSpriteKey(name.view());
  if (!_isPictureDue) {
    _wwwSprite.Stop();
    if (sprites) _packIcon->setSprite(sprites->GetSprite(name.empty() ? _storeOffer->GetId() : name));
  } else if (activeAndEnabled()) {
    LoadPackIcon();
  }
  // Covers both a sprite that wasn't found and a download that hasn't delivered yet.
  if (!_packIcon->sprite() && sprites)
    _packIcon->setSprite(
        sprites->GetSprite(format("OfferVisual_Placeholder_{0}", _storeOffer->GetItemSize())));
  ShowPackIcon(_packIcon->sprite());
  _packIcon->setColor(IsLimitReached() ? _disabledColor : _enabledColor);
}

void BaseShopItemWidget::LoadPackIcon() {
  // No longer due, as the load starts now. If the card is switched off before it ends,
  // onDisabled() sets the flag again.
  _isPictureDue = false;
  if (!_services.wwwSpritesController) return _wwwSprite.Stop();
  // The callback holds a bare pointer to this card, so the load has to be stopped before the card
  // goes away.
  _wwwSprite.Start(_services.wwwSpritesController, std::string(_storeOffer->GetSprite().view()),
                   [this](const Ref<Sprite>& sprite) { ShowPackIcon(sprite); });
}

void BaseShopItemWidget::ShowPackIcon(const Ref<Sprite>& sprite) {
  _packIcon->setSprite(sprite);
  _packIcon->object().setActive(sprite && !_isPackIconHidden);
}

// ---- The countdowns

void BaseShopItemWidget::onUpdate() {
  if (!_storeOffer) return;
  // Both results are fetched before they are combined. A direct && would skip UpdateCooldown()
  // once the time limit has passed, and its countdown would stand still.
  const bool isInTime = UpdateTimeLimit();
  const bool isAvailable = UpdateCooldown();
  _purchaseButton->setInteractable(isInTime && isAvailable);
}

bool BaseShopItemWidget::UpdateTimeLimit() {
  // Read before ShowTimeLimit() can change the section. Expiry is reported only if the section was
  // still showing, so an offer whose section is already hidden isn't reported on each update.
  const bool wasShown = _timeLimitSection->activeSelf();
  if (_countdowns.ShowTimeLimit(*_storeOffer, _eventDefinition)) return true;
  // Keeps the offer alive during the event, even if a listener gives the card another one.
  const Offer offer = _storeOffer;
  if (wasShown) OnOfferExpired(offer);
  return false;
}

std::optional<double> BaseShopItemWidget::FindRunningEnd() const {
  return ShopOfferUtils::FindRunningEnd(*_storeOffer, *_services.userDataController,
                                        _services.gameDefinitions->GetGameContent());
}

const DataModels::Character* BaseShopItemWidget::FindWhoNeedsNoMore() const {
  return ShopOfferUtils::FindWhoNeedsNoMore(*_storeOffer, *_services.userDataController,
                                            _services.gameDefinitions->GetGameContent());
}

bool BaseShopItemWidget::UpdateCooldown() {
  // A running offer goes before any cooldown. Once it has no end any more, the redraw renews
  // _isRunning, and the checks below go on with the fresh state.
  if (_isRunning) {
    if (const std::optional<double> end = FindRunningEnd()) {
      _countdowns.ShowRunning(*end);
      return false;
    }
    UpdateOffer();  // It can be bought again.
  }
  const StoreOfferPurchaseLimit limit = _storeOffer->GetPurchaseLimit();
  if (_isNeedless || !limit.enabled || limit.cooldown <= 0) {
    _countdowns.HideCooldown();
    return true;
  }
  const double remaining = GetRemainingCooldown();
  // The cooldown blocks the purchase only when the amount is used up. With an amount of 3 and a
  // count of 2, the player can still buy while it runs; with a count of 3, the countdown appears
  // and the button is locked.
  if (remaining > 0 && _storeOffer->GetPurchaseLimitCount() >= limit.amount) {
    _countdowns.ShowCooldown(remaining);
    return false;
  }
  _countdowns.HideCooldown();
  // The redraw sets the amount left to the maximum, so the next update finds them equal and
  // doesn't redraw again. Without the comparison, the card would be rebuilt on each update.
  if (remaining <= 0 && _amountLeft != _maximumAmount) UpdateOffer();  // All of them can be bought again.
  return true;
}

}  // namespace Tessarin
