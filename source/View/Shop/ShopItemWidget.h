#pragma once
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

class GameObjectPoolerComponent;
class ItemAmountWidget;

struct ShopItemWidgetFields {
  Ref<SceneObject> _rewardsSection;
  Ref<GameObjectPoolerComponent> _rewardPooler;  // Contains ItemAmountWidgets.
  // For packs of one currency, instead of the name and the description.
  Ref<Label> _baseRewardText, _bonusRewardText;
  Ref<SceneObject> _secondaryCostContainer;
  Ref<Label> _secondaryCostText;
  Ref<Picture> _secondaryCostIcon;
  Ref<SceneObject> _infosButtonContainer;
  List<Ref<Button>> _infosButtons;  // The second one is in the place of the purchase button.
  Ref<Label> _infosCostText;
  Ref<Picture> _infosCostIcon;
};

// The usual card of an offer. If the offer contains crates, a click first shows its contents and their
// chances.
class ShopItemWidget final : public BaseShopItemWidget, ShopItemWidgetFields {
 public:
  void UpdateOffer() override;

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void HandlePurchaseClicked() override;

 private:
  void HandleInfosClicked();
  void UpdateRewards();
  void AddReward(const Reward& reward);
  void ShowSimpleReward(const Reward& reward);
  void UpdateSecondaryCost();
  void UpdateInfosButtons();
  void ShowInfosPrice();

  std::vector<Ref<ItemAmountWidget>> _activeRewards;
  bool _shouldPurchaseButtonShowInfos = false;
};

}  // namespace Tessarin
