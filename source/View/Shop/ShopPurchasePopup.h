#pragma once
#include "View/Popups/Popup.h"
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

struct ShopPurchasePopupData;

// The template of the cards for offers of one size.
struct ShopItemElement {
  Ref<SceneObject> Template;
  Text Type;
};

struct ShopPurchasePopupFields {
  Ref<Button> _backButton;
  Ref<SceneObject> _shopItemContainer;
  List<ShopItemElement> _shopItemElements;  // The first one is also used for sizes that are not listed.
};

// Shows an offer again for confirmation before the player buys it.
class ShopPurchasePopup final : public Popup,
                                public IUserDataView,
                                public IGameContentView,
                                public ISessionSpriteView,
                                public IRewardView,
                                ShopPurchasePopupFields {
 public:
  using Parameters = std::shared_ptr<ShopPurchasePopupData>;

  // The player's choice, which is saved on the device.
  bool GetShowGachaSequence() const { return _showGachaSequence; }
  void SetShowGachaSequence(bool isShown);

 protected:
  void PrepareOpening(const Args& args) override;
  void UpdateData(const Args& args) override;
  void OnStartClosing() override;

 private:
  void HandlePurchaseRequested();
  void HandleBackClicked();
  void RemoveCard();

  Parameters _purchasePopupData;
  Ref<BaseShopItemWidget> _shopItemWidget;
  bool _showGachaSequence = true;
};

}  // namespace Tessarin
