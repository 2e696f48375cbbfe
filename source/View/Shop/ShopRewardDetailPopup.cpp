/*
 * Lists the rewards of an offer next to its card and passes a purchase request on to the popup
 * data. Initialize comes first and gives the widgets their services, UpdateData then fills in the
 * offer, and OnStartOpening connects the buttons. Closing clears the cards and drops the data.
 */
#include "View/Shop/ShopRewardDetailPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/RewardAndOddsDetailWidget.h"
#include "View/Shop/ShopItemWidget.h"
#include "View/Shop/SizedShopItems.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"

template struct reflect::Class<Tessarin::ShopRewardDetailPopup, Tessarin::Popup,
                               Tessarin::ShopRewardDetailPopupFields>;

namespace Tessarin {

void ShopRewardDetailPopup::Initialize(std::shared_ptr<WwwSpritesController> wwwSpritesController) {
  _rewardAndOddsDetailWidget->InitializeWidget(RewardServicesOf(*this));
  // The cards get their services here without an offer, so UpdateData needs to pass no more than
  // the offer itself.
  for (const Ref<ShopItemWidget>& card : _shopItemWidgets->GetAll())
    card->Initialize(nullptr, ShopItemServicesOf(*this, wwwSpritesController),
                     /*forcePurchaseButton=*/false);
}

void ShopRewardDetailPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  _rewardAndOddsDetailWidget->FillRewards(_data->StoreOffer->GetRewards());
  // The purchase button is forced because the contents, which a click might otherwise open first,
  // are already on view here.
  _shopItemWidgets->ShowFor(*_data->StoreOffer).SetItemInfo(_data->StoreOffer, /*forcePurchaseButton=*/true);
}

void ShopRewardDetailPopup::OnStartOpening() {
  Popup::OnStartOpening();
  Listen(_closeButton->onClicked, &ShopRewardDetailPopup::RequestClose);
  // Listens to all cards, since UpdateData may choose another one for an offer of a different
  // size.
  for (const Ref<ShopItemWidget>& card : _shopItemWidgets->GetAll())
    Listen(card->OnPurchaseRequested, &ShopRewardDetailPopup::HandlePurchaseRequested);
}

void ShopRewardDetailPopup::OnStartClosing() {
  Popup::OnStartClosing();
  _rewardAndOddsDetailWidget->OnClose();
  for (const Ref<ShopItemWidget>& card : _shopItemWidgets->GetAll()) card->Clear();
  _data = nullptr;
}

void ShopRewardDetailPopup::HandlePurchaseRequested(const BaseShopItemWidget::Offer& storeOffer) {
  const Parameters data = _data;
  data->OnPurchaseRequested(storeOffer);
  // If the callback has closed the popup or given it other data, the pointers differ and nothing
  // more is closed.
  if (data == _data) RequestClose();
}

bool ShopRewardDetailPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // An open tooltip uses up the back request. The popup itself handles it when there was none to
  // hide.
  return GetTooltipController()->TryHideTooltip() || Popup::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
