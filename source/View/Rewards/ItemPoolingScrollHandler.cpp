/*
 * Turns rewards into a flat list of item data that pooled cells show by index. SetRewards filters
 * and adds up the rewards and passes the result to SetData, which rebuilds _data, sets the cell
 * count and may animate the cells in view. UpdateShownItem fills a cell from _data, and
 * UpdateHiddenItem undoes that. Initialize has to come first, as these steps rely on _services.
 */
#include "View/Rewards/ItemPoolingScrollHandler.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Widgets/PopIn.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ItemPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

void ItemPoolingScrollHandler::SetData(const Map<DisplayedReward>& itemsList, bool shouldHighlightVIPRewards,
                                       const List<Text>& vipPerkSources) {
  _data.clear();
  for (const auto& [key, item] : itemsList)
    _data.push_back(
        {.Id = item.Reward.id,
         .Type = item.Reward.type,
         .Amount = item.Amount,
         .IsVIPItem = shouldHighlightVIPRewards &&
                      _services.rewardController->IsRewardAffectedByVIP(item.Reward, vipPerkSources)});
  EmptyScroll();  // Cells that stay in view would keep showing the old items.
  // Has to follow the refill of _data: UpdateShownItem looks items up with at(), which throws for
  // an index beyond the list.
  SetCount(static_cast<int>(_data.size()));
  if (!IsAnimated) return;
  // Collected after SetCount, so that only cells now in view pop in. Those scrolled into view
  // later appear without it.
  std::vector<SceneObject*> cells;
  for (const ShownItem& shown : GetShownItems()) cells.push_back(shown.Item.get());
  PopInOneByOne(cells);
}

void ItemPoolingScrollHandler::SetRewards(const List<Reward>& rewards,
                                          Aldoran::Vantor::Wallet::VantorWallet& wallet,
                                          bool haveAlreadyBeenRewarded) {
  List<Reward> displayed = noItems;
  _services.rewardController->GetRewardsToDisplay(rewards, displayed, /*openGacha=*/false);
  Map<DisplayedReward> aggregated = noItems;
  AggregateRewardsForDisplay(displayed, aggregated, wallet, haveAlreadyBeenRewarded);
  // Uses the defaults of SetData, so no cell is marked as a VIP item on this path.
  SetData(aggregated);
}

void ItemPoolingScrollHandler::UpdateShownItem(ItemAmountWidget& cell, int index) {
  const ItemData& item = _data.at(index);
  cell.Initialize(_services.localizationProvider);
  cell.ShowItem(item.Id, item.Type, item.Type == Constants::RewardTypes::kCollection,
                *_services.spritesContainer);
  // A wallet tier puts its amount into the text for a raised maximum. Other types show the number
  // alone, so 5 of an item goes through "int_number" with 5.
  const bool raisesALimit = item.Type == Constants::RewardTypes::kWalletTier;
  cell.SetItemAmountLocalizedText(_services.localizationProvider->GetText(
      raisesALimit ? "missionEnd_Max_Increase_title" : "int_number", {item.Amount}));
  cell.SetRarity(ItemAmountWidget::IsRare(item.Id), item.IsVIPItem);
  // Removing first keeps a cell that is filled twice in a row from showing its tooltip through two
  // handlers.
  cell.OnTooltipToggled.remove(this);
  cell.OnTooltipToggled.add(this, [this](const ItemAmountWidget& widget, bool isActive) {
    ViewUtils::ShowBasicTooltip(widget, isActive, *_services.tooltipController);
  });
}

void ItemPoolingScrollHandler::UpdateHiddenItem(ItemAmountWidget& cell, int) {
  cell.OnTooltipToggled.remove(this);
  cell.Teardown();
}

}  // namespace Tessarin
