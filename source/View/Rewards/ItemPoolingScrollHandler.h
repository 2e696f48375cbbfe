#pragma once
#include "Data/Rules/RewardDisplay.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace Tessarin {

class RewardController;
class TooltipControllerBehaviour;

// A scrolling list of item cells.
class ItemPoolingScrollHandler final : public PoolingScrollHandler<ItemAmountWidget> {
 public:
  // Cells that come into view for the first time after SetData() stay hidden. The owner reveals them.
  bool IsAnimated = false;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer,
                  Ref<TooltipControllerBehaviour> tooltipController,
                  Ref<const RewardController> rewardController);
  // Shows one cell for each entry. The sources are those of the perks that can make a reward a VIP's.
  void SetData(const Map<DisplayedReward>& itemsList, bool shouldHighlightVIPRewards = false,
               const List<Text>& vipPerkSources = {});

 protected:
  void UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems) override;
  void UpdateShownItem(ItemAmountWidget& cell, int index) override;
  void UpdateHiddenItem(ItemAmountWidget& cell, int index) override;

 private:
  struct ItemData {
    Text Id, Type;
    std::int32_t Amount = 0;
    bool IsVIPItem = false;
  };

  std::vector<ItemData> _data;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _sessionSpritesContainer;
  Ref<TooltipControllerBehaviour> _tooltipController;
  Ref<const RewardController> _rewardController;
  bool _hasAlreadyDoneAnimation = false;
};

}  // namespace Tessarin
