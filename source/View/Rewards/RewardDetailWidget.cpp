/*
 * Turns a crate or a list of rewards into one sorted drop widget taken from a pool. Both
 * FillRewards overloads choose what may be shown and hand it to ShowPossibleItems, which reduces
 * it to merged lines and replaces the previous drop. InitializeWidget has to run before them, as
 * it supplies the reward controller that they call. While a drop is on display, its tooltip event
 * switches the scroll view's directions, and ClearChildren restores them when the drop goes back
 * to the pool.
 */
#include "View/Rewards/RewardDetailWidget.h"

#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Rewards/OddsDropWidget.h"
#include "engine/canvas/ScrollView.h"

template struct reflect::Class<Tessarin::RewardDetailWidget, engine::Component,
                               Tessarin::RewardDetailWidgetFields>;

namespace Tessarin {

void RewardDetailWidget::InitializeWidget(const RewardWidgetServices& services) {
  // A null controller marks the first call, so it has to be tested before the services are
  // overwritten.
  const bool isFirstTime = !_services.rewardController;
  _services = services;
  if (!isFirstTime) return;  // An open tooltip may be holding the list still.
  _scrollsHorizontally = _scrollRect->horizontal();
  _scrollsVertically = _scrollRect->vertical();
}

void RewardDetailWidget::FillRewards(const List<Reward>& rewards, const List<Text>& vipPerkSources) {
  List<Reward> displayed = noItems;
  _services.rewardController->GetRewardsToDisplay(rewards, displayed, false);
  ShowPossibleItems(displayed, vipPerkSources);
}

void RewardDetailWidget::FillRewards(const Reward& crate) {
  ShowPossibleItems(
      _services.rewardController->ValidateRewardRequirements(crate) ? List<Reward>{crate} : noItems, {});
}

void RewardDetailWidget::ShowPossibleItems(const List<Reward>& rewards, const List<Text>& vipPerkSources) {
  RewardController::Lines items, merged;
  // If this fails, the previous drop stays on display, whereas an empty merged list further down
  // leaves the widget cleared.
  if (!_services.rewardController->TryGetSortedRewards(rewards, items, vipPerkSources)) return;
  ClearChildren();
  // What a crate may bring isn't added to what is certain, or the player would miss it afterwards.
  std::set<Text> certain;
  for (const LootItemSummary& line : items)
    if (line.Odds == 1) certain.insert(line.Item.id);
  // An item with one line at odds 1 and another at 0.3 keeps just the first. If all its lines are
  // below 1, they stay and go on to GroupEntries.
  std::erase_if(items, [&](const auto& line) { return line.Odds < 1 && certain.contains(line.Item.id); });
  RewardController::GroupEntries(items, merged);
  if (merged.empty()) return;
  MergeSort(std::span(merged), std::less<>());
  _drop = &_poolOddsDropWidget->SpawnFromPool<OddsDropWidget>(_rewardDropContainer.get(), true, Vec3{},
                                                              Vec3{1, 1, 1});
  _drop->OnTooltipToggled.add(this, &RewardDetailWidget::HandleTooltipToggled);
  _drop->SetOddsItemList(_services, *_poolItemAmountWidget, merged, "gacha_Possible_Rewards",
                         _shouldHighlightVIPRewards);
}

void RewardDetailWidget::HandleTooltipToggled(bool isActive) {
  // A direction comes back only if it was recorded as enabled: a purely vertical list never
  // becomes horizontal when its tooltip closes.
  _scrollRect->setHorizontal(_scrollsHorizontally && !isActive);
  _scrollRect->setVertical(_scrollsVertically && !isActive);
}

void RewardDetailWidget::ClearChildren() {
  // The field is emptied at once, so a second call finds no drop and just resets the scroll
  // position.
  if (const Ref<OddsDropWidget> drop = std::exchange(_drop, nullptr)) {
    drop->OnTooltipToggled.remove(this);
    HandleTooltipToggled(false);  // A tooltip may still be open.
    drop->ClearChildren();
    _poolOddsDropWidget->ReturnToPool(drop->object());
  }
  _scrollRect->setNormalizedPosition({0, 1});
}

}  // namespace Tessarin
