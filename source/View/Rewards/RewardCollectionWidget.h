#pragma once
#include "Data/Rules/RewardDisplay.h"
#include "View/Rewards/ItemAmountWidget.h"

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

class ItemAmountClickableWidget;
class RewardController;

struct RewardCollectionWidgetFields {
  Ref<ItemAmountWidget> _rewardWidgetTemplate;
  Ref<ItemAmountClickableWidget> _crateWidgetTemplate;
  bool _shouldHighlightVIPRewards = false;
};

// Options for showing rewards in a RewardCollectionWidget.
struct RewardCollectionDisplay {
  bool ShouldAggregateAmounts = false;   // Shows one cell for each item instead of one for each reward.
  bool EndMission = false;               // Crates get another kind of cell.
  bool ShowThereAreMoreRewards = false;  // Marks the last cell, unless amounts are aggregated.
  bool HaveAlreadyBeenRewarded = false;  // Whether the wallet contains the rewards already.
  bool IsMultipleRewards = false;        // Cells show their descriptions.
  List<Text> VipPerkSources;
};

// A row or grid with all rewards that are worth showing. The cells become children of its object, whose
// layout arranges them.
class RewardCollectionWidget final : public Component, RewardCollectionWidgetFields {
 public:
  Event<ItemAmountWidget&, bool> OnTooltipToggled;  // Raised for the tooltip of each cell.

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer,
                  Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet,
                  Ref<const RewardController> rewardController);

  // Replaces the shown rewards. Returns the number of cells with crates.
  int FillRewards(const List<Reward>& rewards, const RewardCollectionDisplay& display = {});
  void ClearRewards();
  void SetRewardsActive(bool isActive);  // Shows or hides all cells.
  void Reveal();  // Lets the hidden cells appear one after the other, and their amounts count up from 0.

  ItemAmountWidget* GetRewardWidget(std::string_view rewardId) const;  // Returns null for a crate.
  // Returns them by the ids of the rewards. Empty unless the last rewards were aggregated.
  const Map<DisplayedReward>& GetAggregatedRewards() const { return _aggregatedRewards; }

 private:
  struct RewardCell {
    Text RewardId;
    Ref<ItemAmountWidget> Widget;
  };

  void AddCell(const Reward& reward, int amount, bool enableStackContainer,
               const RewardCollectionDisplay& display);
  void AddCrateCell(const Text& crateId, int amount);

  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<Aldoran::Vantor::Wallet::VantorWallet> _vantorWallet;
  Ref<const RewardController> _rewardController;
  Map<DisplayedReward> _aggregatedRewards = noItems;
  std::vector<RewardCell> _rewardWidgets;
  std::vector<Ref<ItemAmountClickableWidget>> _crateWidgets;
};

}  // namespace Tessarin
