#pragma once
#include "Data/Rules/RewardDisplay.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace Tessarin {

// A scrolling list of item cells.
class ItemPoolingScrollHandler final : public PoolingScrollHandler<ItemAmountWidget> {
 public:
  // Whether new cells appear one after the other with an animation.
  bool IsAnimated = false;

  void Initialize(RewardWidgetServices services) { _services = std::move(services); }
  // Shows a cell for each entry. The sources are those of the perks that turn rewards into VIP rewards.
  void SetData(const Map<DisplayedReward>& itemsList, bool shouldHighlightVIPRewards = false,
               const List<Text>& vipPerkSources = {});
  // Shows the rewards that are worth showing. The amounts of the same item are added up.
  void SetRewards(const List<Reward>& rewards, Aldoran::Vantor::Wallet::VantorWallet& wallet,
                  bool haveAlreadyBeenRewarded);

 protected:
  void UpdateShownItem(ItemAmountWidget& cell, int index) override;
  void UpdateHiddenItem(ItemAmountWidget& cell, int index) override;

 private:
  struct ItemData {
    Text Id, Type;
    std::int32_t Amount = 0;
    bool IsVIPItem = false;
  };

  std::vector<ItemData> _data;
  RewardWidgetServices _services;
};

}  // namespace Tessarin
