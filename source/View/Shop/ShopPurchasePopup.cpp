/*
 * Shows one offer on a newly created card and hands the player's answer to the callbacks in the
 * popup data. UpdateData picks the template that fits the offer's size, after RemoveCard has taken
 * away the card of the previous data. The choice about the gacha sequence is read from the device
 * on each update and passed on with the purchase.
 */
#include "View/Shop/ShopPurchasePopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::ShopPurchasePopup, Tessarin::Popup,
                               Tessarin::ShopPurchasePopupFields>;

namespace Tessarin {

void ShopPurchasePopup::SetShowGachaSequence(bool isShown) {
  _showGachaSequence = isShown;
  KeyValueStoreUtils::SetInt(Constants::PlayerPrefStrings::kPlayerPrefShowGachaSequenceKey, isShown ? 1 : 0);
}

void ShopPurchasePopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  Listen(_backButton->onClicked, &ShopPurchasePopup::HandleBackClicked);
}

void ShopPurchasePopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _purchasePopupData = args.Read<Parameters>();
  // Without a saved value the default of 1 turns the sequence on.
  _showGachaSequence =
      KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::kPlayerPrefShowGachaSequenceKey, 1) == 1;
  RemoveCard();
  if (_shopItemElements.empty()) return;

  const Text size = _purchasePopupData->StoreOffer->GetItemSize();
  const auto fitting =
      std::ranges::find(_shopItemElements, size, [](const ShopItemElement& each) { return each.Type; });
  const ShopItemElement& element = fitting == _shopItemElements.end() ? _shopItemElements[0] : *fitting;
  SceneObject& card = instantiate(*element.Template, _shopItemContainer.get());
  card.setActive(true);
  _shopItemWidget = card.find<BaseShopItemWidget>();
  _shopItemWidget->Initialize(_purchasePopupData->StoreOffer,
                              ShopItemServicesOf(*this, _purchasePopupData->WwwSpritesController),
                              /*forcePurchaseButton=*/true);
  _shopItemWidget->OnPurchaseRequested.add(this, [this](const auto&) { HandlePurchaseRequested(); });
}

void ShopPurchasePopup::HandlePurchaseRequested() {
  // This copy keeps the data alive if the callback closes the popup or gives it other data.
  const Parameters data = _purchasePopupData;
  data->OnPurchaseClicked(data, _showGachaSequence);
  // Closes the popup only if it still shows the same data. Otherwise the callback has already
  // closed it or reused it for another offer, which must stay open.
  if (data == _purchasePopupData) RequestClose();
}

void ShopPurchasePopup::HandleBackClicked() {
  const Parameters data = _purchasePopupData;
  data->OnBackClicked(data);
  if (data == _purchasePopupData) RequestClose();
}

void ShopPurchasePopup::OnStartClosing() {
  Popup::OnStartClosing();
  RemoveCard();
  // Also tells the click handlers, which compare this pointer after their callback, that the popup
  // is already closing.
  _purchasePopupData = nullptr;
}

// Each opening creates a new card.
void ShopPurchasePopup::RemoveCard() {
  // The member is emptied first, so calling this again without a new card does nothing.
  if (const Ref<BaseShopItemWidget> card = std::exchange(_shopItemWidget, nullptr)) {
    card->Clear();
    card->object().setActive(false);  // Until the end of the frame it would keep its place.
    card->object().destroy();
  }
}

}  // namespace Tessarin
