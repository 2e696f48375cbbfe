/*
 * Presents the offer for a calendar and reports a click on its button together with that offer.
 * Setup() starts with Reset(), which hides the button and drops the old listener and offer, then
 * sets the icon and texts and leaves the button to SetupButton(). The calendar's flag decides
 * whether the button shows a price or leads to the shop. The event carries the same flag, and the
 * purchase or the way to the shop is left to the listener.
 */
#include "View/Challenges/WelcomeBackPurchaseWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Store/IStoreOffer.h"
#include "GameData/WelcomeBackCalendars.h"
#include "View/Challenges/OverridableText.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/services/PurchaseStore.h"

template struct reflect::Class<Tessarin::WelcomeBackPurchaseWidget, engine::Component,
                               Tessarin::WelcomeBackPurchaseWidgetFields>;

namespace Tessarin {

void WelcomeBackPurchaseWidget::Reset() {
  // Without this, each further Setup() would add another listener, and one click would raise the
  // event several times.
  _purchaseButton->onClicked.remove(this);
  _purchaseButton->object().setActive(false);
  _storeOffer = nullptr;
  _canBePurchasedInTheWelcomeBackView = false;
  _purchaseButtonIcon->object().setActive(false);
  if (_eventTimer) _eventTimer->setActive(false);
}

void WelcomeBackPurchaseWidget::Setup(const WelcomeBackCalendar& calendar,
                                      std::shared_ptr<const IStoreOffer> storeOffer,
                                      const ILocalizationProvider& texts, const SpritesContainer& sprites) {
  Reset();
  _storeOffer = std::move(storeOffer);
  _canBePurchasedInTheWelcomeBackView = calendar.canBePurchasedInTheWelcomeBackView;
  _calendarTypeIcon->setSprite(sprites.GetSprite(calendar.unlockedSpriteId));
  // Unless the calendar names its own key, an id of "spring" gives the key "spring_locked_title".
  _title->setText(
      GetOverridableText(texts, calendar.lockedTitleLocIdOverride, "{0}_locked_title", calendar.id));
  _description->setText(
      GetOverridableText(texts, calendar.lockedDescriptionLocIdOverride, "{0}_locked_desc", calendar.id));
  SetupButton(texts, sprites);
}

// A calendar can be bought here only with real money. For any other price the button leads to the shop.
void WelcomeBackPurchaseWidget::SetupButton(const ILocalizationProvider& texts,
                                            const SpritesContainer& sprites) {
  if (_canBePurchasedInTheWelcomeBackView) {
    const StoreProduct* product = _storeOffer->IsPremium() ? _storeOffer->GetPremiumProduct() : nullptr;
    // Reset() has hidden the button, so returning here keeps it hidden: without a product there is
    // no price to show.
    if (!product) return;
    _purchaseButtonText->setText(product->localizedPriceText);
  } else {
    _purchaseButtonText->setText(texts.GetText("btn_Shop"));
    _purchaseButtonIcon->setSprite(sprites.GetSprite("UI_MapMenu_Icon_Shop"));
    _purchaseButtonIcon->object().setActive(true);
  }
  _purchaseButton->object().setActive(true);
  // The lambda reads the members at the time of the click, so it passes what the latest Setup()
  // stored.
  _purchaseButton->onClicked.add(
      this, [this] { OnPurchaseButtonClicked(_storeOffer, _canBePurchasedInTheWelcomeBackView); });
}

}  // namespace Tessarin
