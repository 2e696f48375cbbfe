#pragma once
#include "View/Popups/Popup.h"
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

struct ShopPurchasePopupData;

// The card for offers of one size.
struct ShopItemElement {
  Ref<SceneObject> Template;
  Text Type;
};

struct ShopPurchasePopupFields {
  Ref<Button> _backButton;
  Ref<SceneObject> _shopItemContainer;
  List<ShopItemElement> _shopItemElements;  // The first one also serves all sizes that are not listed.
};

// Shows an offer once more before the player buys it.
class ShopPurchasePopup final : public Popup,
                                public IUserDataView,
                                public IGameContentView,
                                public ISessionSpriteView,
                                public IRewardView,
                                ShopPurchasePopupFields {
 public:
  using Parameters = std::shared_ptr<ShopPurchasePopupData>;

  // The player's choice, which the device remembers.
  bool GetShowGachaSequence() const { return _showGachaSequence; }
  void SetShowGachaSequence(bool isShown);

 protected:
  void PrepareOpening(const Args& args) override;
  void UpdateData(const Args& args) override;
  void OnStartClosing() override;

 private:
  void HandlePurchaseRequested();
  void HandleOfferExpired();
  void HandleBackClicked();
  void RemoveCard();

  Parameters _purchasePopupData;
  Ref<BaseShopItemWidget> _shopItemWidget;
  bool _showGachaSequence = true;
};

}  // namespace Tessarin
