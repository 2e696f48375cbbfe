/*
 * Shows the shop buttons of an event as a row sorted by price. The row keeps the definitions and
 * services, sorts the definitions and hands them to its widgets by position. Each widget looks up
 * an offer in the store's current list and derives the price, the picture and the ready badge from
 * it. A click travels from the inner button through the widget's OnClicked to the row's own event.
 * Setup() may be repeated on both, as widgets are reused for other definitions.
 */
#include "View/Shop/EventShopButtonWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/ShopOfferUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/MergeSort.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/services/PurchaseStore.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EventShopButtonWidget, engine::Component,
                               Tessarin::EventShopButtonWidgetFields>;
template struct reflect::Class<Tessarin::EventShopButtonCollectionWidget, engine::Component,
                               Tessarin::EventShopButtonCollectionWidgetFields>;

namespace Tessarin {

using StoreOfferList = std::vector<std::shared_ptr<const IStoreOffer>>;

// Returns null if no offer has the id. The list itself must not contain null, since the offers are
// asked for their ids.
static std::shared_ptr<const IStoreOffer> FindOffer(const StoreOfferList& offers, const Text& id) {
  const auto found = std::ranges::find(offers, id, [](const auto& offer) { return offer->GetId(); });
  return found == offers.end() ? nullptr : *found;
}

// ---- A button

void EventShopButtonWidget::Setup(const EventShopButton& eventShopButton,
                                  const EventShopButtonServices& services) {
  _eventShopButtonDefinition = eventShopButton;
  _currentStoreOffer = nullptr;
  // The first reference that the store has wins: if a button lists A, B and C and the store has
  // only B and C, the button stands for B.
  for (const auto& reference : eventShopButton.shopOffers)
    if (!_currentStoreOffer) _currentStoreOffer = FindOffer(services.currentStoreOffers, reference.offerId);
  // Without an offer this is false, which keeps the badge off.
  _isOfUse =
      _currentStoreOffer && !ShopOfferUtils::FindWhoNeedsNoMore(
                                *_currentStoreOffer, *services.userDataController, *services.gameContent);
  // Has to come before UpdateUI(), which compares the cost and the balance that are stored here.
  ShowPrice(services);
  ShowPicture(services);
  if (_buttonWithNotifier) {
    // Setup() may run again without Teardown() in between. Removing the old handler first keeps a
    // click from being reported twice.
    _buttonWithNotifier->OnClick.remove(this);
    _buttonWithNotifier->OnClick.add(this, &EventShopButtonWidget::HandleClicked);
  }
  if (const std::optional<Text> id = TryGetUXIdSubstring()) OnUXIdSubstringUpdated(*id);
  UpdateUI();
}

void EventShopButtonWidget::ShowPrice(const EventShopButtonServices& services) {
  // The widget may have shown another offer before. Only the branch for a currency price sets
  // these two again, so an old cost could otherwise light the badge for a premium or missing
  // offer.
  _cost.reset();
  _ownedCurrencyAmount = 0;
  const IStoreOffer* offer = _currentStoreOffer.get();
  const bool isPremium = offer && offer->IsPremium();
  // At most one of the two containers is shown. Neither is when there is no offer, or when an
  // offer that isn't premium has no costs.
  const bool hasPrice = offer && !isPremium && !offer->GetCosts().empty();
  _premiumCurrencyContainer->setActive(isPremium);
  _currencyContainer->setActive(hasPrice);
  if (isPremium) {
    const std::shared_ptr<IStoreOffer> overridden = offer->GetOverridenOffer();
    const StoreProduct* product =
        overridden && overridden->IsPremium() ? overridden->GetPremiumProduct() : offer->GetPremiumProduct();
    _premiumCostText->setText(product ? product->localizedPriceText : "");
  } else if (hasPrice) {
    // Only the first cost counts, for the text as well as for the badge.
    _cost = offer->GetCosts()[0];
    _ownedCurrencyAmount =
        UserDataUtils::GetForeseenBalance(services.userDataController->GetWallet(), _cost->id);
    _costText->setText(services.localizationProvider->GetInt(_cost->amount));
    _ownedCurrencyText->setText(services.localizationProvider->GetInt(_ownedCurrencyAmount));
    const Ref<Sprite> icon = services.spritesContainer->GetCurrencySprite(_cost->id);
    // A currency without a sprite of its own gets the default one, so the icon never keeps that of
    // an earlier currency.
    _currencyIcon->setSprite(icon ? icon : _defaultCurrencySprite);
  }
}

void EventShopButtonWidget::ShowPicture(const EventShopButtonServices& services) {
  // Switches between the offer's picture and the default icon, so that exactly one of them is
  // meant to be seen. It serves both the reset below and the loaded picture.
  const auto show = [this](const Ref<Sprite>& picture) {
    ShowOrHide(*_offerIcon, picture);
    _defaultIcon->setActive(!picture);
  };
  const Text& key = _eventShopButtonDefinition->offerIcon;
  // Shows the default icon until the picture arrives. This also removes the picture of the
  // definition that the widget had before.
  show(nullptr);
  if (isBlank(key) || !services.wwwSpritesController)
    _wwwSprite.Stop();
  else
    _wwwSprite.Start(services.wwwSpritesController, std::string(key.view()), show);
}

void EventShopButtonWidget::UpdateUI() {
  // Premium offers and those without costs have no _cost, so they never count as ready. For a cost
  // of 100, a balance of 100 is enough.
  const bool isReady = _cost && _isOfUse && _eventShopButtonDefinition &&
                       !_eventShopButtonDefinition->shopOffers.empty() &&
                       _ownedCurrencyAmount >= _cost->amount;
  _readyBanner->setActive(isReady);
  _readyEffects->setActive(isReady);
}

// Can be called repeatedly, and runs once more on destruction. Afterwards a click does nothing and
// there is no id to report, because both depend on the definition. The texts and icons stay as
// they are until the next Setup().
void EventShopButtonWidget::Teardown() {
  _cost.reset();
  _eventShopButtonDefinition.reset();
  _currentStoreOffer = nullptr;
  _ownedCurrencyAmount = 0;
  _wwwSprite.Stop();
  if (_buttonWithNotifier) _buttonWithNotifier->OnClick.remove(this);
  OnUXIdSubstringCleared();
}

void EventShopButtonWidget::onDestroyed() { Teardown(); }

void EventShopButtonWidget::HandleClicked() {
  if (!_eventShopButtonDefinition) return;
  const EventShopButton clicked = *_eventShopButtonDefinition;  // The row may be set up anew meanwhile.
  OnClicked(clicked);
}

// Returns the button's first offer, even if the store doesn't offer it at the moment.
std::optional<Text> EventShopButtonWidget::TryGetUXIdSubstring() const {
  if (!_eventShopButtonDefinition || _eventShopButtonDefinition->shopOffers.empty()) return std::nullopt;
  return _eventShopButtonDefinition->shopOffers[0].offerId;
}

// ---- The row

void EventShopButtonCollectionWidget::onCreated() {
  // Subscribes here rather than in Setup(), which may run many times. Teardown() leaves these
  // handlers in place, so a widget can be set up again without a new subscription.
  for (const Ref<EventShopButtonWidget>& widget : _eventShopButtonWidgets)
    if (widget)
      widget->OnClicked.add(this,
                            [this](const EventShopButton& clicked) { OnEventShopButtonClicked(clicked); });
}

// Keeps the list and the services, so that RefreshShopButtons() can sort and fill the row again
// without arguments.
void EventShopButtonCollectionWidget::Setup(List<EventShopButton> eventShopButtons,
                                            EventShopButtonServices services) {
  _eventShopButtonsData = std::move(eventShopButtons);
  _services = std::move(services);
  RefreshShopButtons();
}

std::optional<int> EventShopButtonCollectionWidget::GetPrice(const EventShopButton& button) const {
  if (button.shopOffers.empty()) return std::nullopt;
  const auto offer = FindOffer(_services.currentStoreOffers, button.shopOffers[0].offerId);
  return offer && !offer->GetCosts().empty() ? std::optional(offer->GetCosts()[0].amount) : std::nullopt;
}

// The cheapest offer comes first. Those without a known price follow in the content's order.
void EventShopButtonCollectionWidget::RefreshShopButtons() {
  // Prices of none, 30, none and 10 become 10, 30, none, none. Two buttons without a price, or
  // with equal ones, compare as equivalent, and the merge sort leaves them in their order. The
  // stored list itself is sorted, so a later refresh starts from the order of this one.
  MergeSort(std::span(_eventShopButtonsData.data(), _eventShopButtonsData.size()),
            [this](const EventShopButton& a, const EventShopButton& b) {
              const std::optional<int> first = GetPrice(a), second = GetPrice(b);
              return first && (!second || *first < *second);
            });
  // Widget i shows definition i. With five definitions and three widgets the last two definitions
  // aren't shown; with fewer definitions than widgets the remaining widgets are hidden.
  for (std::size_t i = 0; i < _eventShopButtonWidgets.size(); ++i) {
    const Ref<EventShopButtonWidget>& widget = _eventShopButtonWidgets[i];
    if (!widget) continue;
    const bool isUsed = i < _eventShopButtonsData.size();
    widget->object().setActive(isUsed);
    if (isUsed) widget->Setup(_eventShopButtonsData[i], _services);
  }
}

// Also reaches hidden widgets, which may still hold a definition from an earlier refresh. The
// row's own list and services stay, so RefreshShopButtons() can fill the widgets again.
void EventShopButtonCollectionWidget::TeardownEventShopButtons() {
  for (const Ref<EventShopButtonWidget>& widget : _eventShopButtonWidgets)
    if (widget) widget->Teardown();
}

}  // namespace Tessarin
