#pragma once
#include "Data/Popups/PopupData.h"
#include "View/Popups/Popup.h"
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

class RewardAndOddsDetailWidget;
class SizedShopItems;

struct ShopRewardDetailPopupData : PopupData {
  BaseShopItemWidget::Offer StoreOffer;
  BaseShopItemWidget::PurchaseRequest OnPurchaseRequested;  // May have no listener.
};

struct ShopRewardDetailPopupFields {
  Ref<Button> _closeButton;
  Ref<RewardAndOddsDetailWidget> _rewardAndOddsDetailWidget;
  Ref<SizedShopItems> _shopItemWidgets;
};

// Shows the contents of an offer with the chances of its crates, beside the offer's card.
class ShopRewardDetailPopup final : public Popup,
                                    public IUserDataView,
                                    public IGameContentView,
                                    public ISessionSpriteView,
                                    public IRewardView,
                                    public ITooltipControllerView,
                                    ShopRewardDetailPopupFields {
 public:
  using Parameters = std::shared_ptr<ShopRewardDetailPopupData>;

  // Call it before the popup is shown.
  void Initialize(std::shared_ptr<WwwSpritesController> wwwSpritesController);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnStartClosing() override;

 private:
  using Popup::Initialize;
  void HandlePurchaseRequested(const BaseShopItemWidget::Offer& storeOffer);

  Parameters _data;
};

}  // namespace Tessarin
