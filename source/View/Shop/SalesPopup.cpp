/*
 * Presents one sale on a shop card that the popup reuses, and turns each way of accepting it into
 * the same callback of the popup data. PrepareOpening fills the card and the subtitle, then calls
 * ShowOverridePicture, which may start loading a picture in the background. OnStartClosing ends
 * that load and undoes the changes made to the cards. The data must hold both a sale and an offer.
 */
#include "View/Shop/SalesPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rewards/RewardController.h"
#include "View/Shop/ShopItemWidget.h"
#include "View/Shop/SizedShopItems.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SalesPopup, Tessarin::Popup, Tessarin::SalesPopupFields>;

namespace Tessarin {

void SalesPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  _salesPopupData = args.Read<Parameters>();
  const DataModels::Sale& sale = *_salesPopupData->Sale;
  const IStoreOffer& offer = *_salesPopupData->StoreOffer;
  Listen(_closeButton->onClicked, &SalesPopup::RequestClose);
  Listen(_gotoButton->onClicked, &SalesPopup::HandleCallToAction);
  _gotoButton->object().setActive(!sale.isDirectPurchase);

  ShopItemWidget& card = _shopItemWidgets->ShowFor(offer);
  card.SetPackIconActive(false);
  card.Initialize(_salesPopupData->StoreOffer,
                  ShopItemServicesOf(*this, _salesPopupData->WwwSpritesController), sale.isDirectPurchase);
  // The buttons of the card end in the same callback as _gotoButton, so the receiver learns which
  // sale was accepted but not which button was clicked.
  Listen(card.OnPurchaseRequested, [this](const auto&) { HandleCallToAction(); });
  Listen(card.OnInfosClicked, [this](const auto&, const auto&) { HandleCallToAction(); });
  card.SetPurchaseLimitHidden(true);
  ShowOverridePicture();

  // A limit of 0 hides the line. Otherwise it shows what is left: a limit of 5 with 2 purchases
  // made gives 3.
  const int limit = offer.GetPurchaseLimit().amount;
  _subTitle->object().setActive(limit != 0);
  _subTitle->setText(
      GetLocalizationProvider()->GetText("SalePopup_PurchaseLimit", {limit - offer.GetPurchaseLimitCount()}));
}

// Shows the picture of the sale, or that of its offer if the sale has none.
void SalesPopup::ShowOverridePicture() {
  const Text offerSprite = _salesPopupData->StoreOffer->GetSprite();
  const Text& saleSprite = _salesPopupData->Sale->overrideSprite;
  const Text key = isBlank(saleSprite) ? offerSprite : saleSprite;
  // Without a sprite this falls back to the offer's own one, and if that is missing too, the
  // picture is hidden. The name is captured by value because the function may run after
  // ShowOverridePicture has returned.
  const auto show = [this, offerSprite](const Ref<Sprite>& sprite) {
    _overrideImage->setSprite(sprite ? sprite : GetSessionSpritesContainer()->GetSprite(offerSprite));
    _overrideImage->object().setActive(static_cast<bool>(_overrideImage->sprite()));
  };
  if (WwwSpritesController::IsStringValidWwwSpriteKey(key.view())) {
    // Fills the picture with the offer's own sprite until the load delivers the requested one.
    show(nullptr);
    _wwwSprite.Start(_salesPopupData->WwwSpritesController, std::string(key.view()), show);
  } else {
    show(GetSessionSpritesContainer()->GetSprite(key));
  }
}

void SalesPopup::HandleCallToAction() {
  const Parameters data = _salesPopupData;  // The popup may close meanwhile.
  data->OnCallToActionRequested(*data->Sale);
}

void SalesPopup::OnStartClosing() {
  Popup::OnStartClosing();
  // The pending function writes to _overrideImage, so the load must end with the popup.
  _wwwSprite.Stop();
  // PrepareOpening changed one card, but resetting them all saves remembering which one ShowFor
  // chose.
  for (const Ref<ShopItemWidget>& card : _shopItemWidgets->GetAll()) {
    card->Clear();
    card->SetPackIconActive(true);
    card->SetPurchaseLimitHidden(false);
  }
}

}  // namespace Tessarin
