#pragma once
#include "Data/Rules/RewardDisplay.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace Tessarin {

// A scrolling list of item cells.
class ItemPoolingScrollHandler final : public PoolingScrollHandler<ItemAmountWidget> {
 public:
  // The cells pop up one after the other when their data has come.
  bool IsAnimated = false;

  void Initialize(RewardWidgetServices services) { _services = std::move(services); }
  // Shows one cell for each entry. The sources are those of the perks that can make a reward a VIP's.
  void SetData(const Map<DisplayedReward>& itemsList, bool shouldHighlightVIPRewards = false,
               const List<Text>& vipPerkSources = {});
  // The same for rewards, of which only those worth showing get a cell. Their amounts are added up for each item.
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
