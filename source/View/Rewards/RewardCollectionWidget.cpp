/*
 * Builds cells for rewards by copying one of two templates under its own object. FillRewards
 * clears the old cells, filters the rewards and adds cells either for summed amounts or reward by
 * reward. AddCell passes crates at the end of a mission to AddCrateCell, so item cells and crate
 * cells end up in separate lists, which the methods for hiding, revealing and clearing go through
 * in turn. Initialize has to run before FillRewards.
 */
#include "View/Rewards/RewardCollectionWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Rewards/ItemAmountClickableWidget.h"
#include "View/Widgets/PopIn.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::RewardCollectionWidget, engine::Component,
                               Tessarin::RewardCollectionWidgetFields>;

namespace Tessarin {

void RewardCollectionWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                        Ref<const SpritesContainer> spritesContainer,
                                        Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet,
                                        Ref<const RewardController> rewardController) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  _vantorWallet = std::move(vantorWallet);
  _rewardController = std::move(rewardController);
}

int RewardCollectionWidget::FillRewards(const List<Reward>& rewards, const RewardCollectionDisplay& display) {
  ClearRewards();
  // Emptied in both modes, so that GetAggregatedRewards doesn't return the sums of an earlier
  // fill.
  _aggregatedRewards.clear();
  List<Reward> displayed = noItems;
  _rewardController->GetRewardsToDisplay(rewards, displayed, false);
  if (display.ShouldAggregateAmounts) {
    AggregateRewardsForDisplay(displayed, _aggregatedRewards, *_vantorWallet,
                               display.HaveAlreadyBeenRewarded);
    for (const auto& [id, item] : _aggregatedRewards) AddCell(item.Reward, item.Amount, false, display);
  } else {
    // Two rewards of the same item stay two cells here. The last one is found by its address, not
    // its value, so an equal reward earlier in the list isn't marked.
    for (const Reward& reward : displayed)
      AddCell(reward, reward.amount, display.ShowThereAreMoreRewards && &reward == &displayed.back(),
              display);
  }
  // Counts crate cells only: 3 item cells and 2 crate cells give 2. Without EndMission crates get
  // ordinary cells, and the result is 0.
  return static_cast<int>(_crateWidgets.size());
}

void RewardCollectionWidget::AddCell(const Reward& reward, int amount, bool enableStackContainer,
                                     const RewardCollectionDisplay& display) {
  // Crate cells skip all that follows: they have no tooltip handler or rarity, and GetRewardWidget
  // can't find them.
  if (display.EndMission && reward.type == Constants::RewardTypes::kCollection)
    return AddCrateCell(reward.id, amount);
  // Rewards of this type get no cell, so there may be fewer cells than rewards.
  if (reward.type == Constants::RewardTypes::kLeaderboard) return;

  ItemAmountWidget& cell = instantiate(*_rewardWidgetTemplate, &object());
  // Makes the copy visible even if the template itself is kept inactive.
  cell.object().setActive(true);
  cell.Initialize(_localizationProvider);
  cell.ShowItem(reward.id, reward.type, _rewardController->IsRewardAGacha(reward), *_spritesContainer);
  cell.SetDisplayedValue(amount, {.EnableStackContainer = enableStackContainer});
  // The VIP mark needs both this widget's own setting and a perk among the given sources that
  // affects the reward.
  cell.SetRarity(
      ItemAmountWidget::IsRare(reward.id),
      _shouldHighlightVIPRewards && _rewardController->IsRewardAffectedByVIP(reward, display.VipPerkSources));
  cell.SetActiveOnDescriptionText(display.IsMultipleRewards);
  cell.OnTooltipToggled.add(
      this, [this](ItemAmountWidget& widget, bool isActive) { OnTooltipToggled(widget, isActive); });
  _rewardWidgets.push_back({reward.id, &cell});
}

void RewardCollectionWidget::AddCrateCell(const Text& crateId, int amount) {
  ItemAmountClickableWidget& cell = instantiate(*_crateWidgetTemplate, &object());
  cell.object().setActive(true);
  cell.SetItemSprite(_spritesContainer->GetCurrencySprite(crateId));
  cell.SetItemAmountLocalizedText(_localizationProvider->GetText("int_number", {amount}));
  _crateWidgets.emplace_back(&cell);
}

void RewardCollectionWidget::ClearRewards() {
  // They are destroyed at the end of the frame, and would keep their places until then.
  SetRewardsActive(false);
  // The exchange empties the list before the cells go, so later calls such as GetRewardWidget
  // don't find cells that are about to be destroyed.
  for (const RewardCell& cell : std::exchange(_rewardWidgets, {})) {
    if (!cell.Widget) continue;
    // Has to come before destroy, while the cell can still be used.
    cell.Widget->Teardown();
    cell.Widget->object().destroy();
  }
  for (const Ref<ItemAmountClickableWidget>& crate : std::exchange(_crateWidgets, {}))
    if (crate) crate->object().destroy();
}

void RewardCollectionWidget::SetRewardsActive(bool isActive) {
  for (const RewardCell& cell : _rewardWidgets)
    if (cell.Widget) cell.Widget->object().setActive(isActive);
  for (const Ref<ItemAmountClickableWidget>& crate : _crateWidgets)
    if (crate) crate->object().setActive(isActive);
}

// Activates the cells first, then starts the counting and the animation. Items come before crates,
// whatever their order in the rewards, and crate amounts don't count up. Unlike SetRewardsActive
// it doesn't check for null, so the cells of the last fill must still exist.
void RewardCollectionWidget::Reveal() {
  SetRewardsActive(true);
  std::vector<SceneObject*> cells;
  for (const RewardCell& cell : _rewardWidgets) {
    cell.Widget->CountUp();
    cells.push_back(&cell.Widget->object());
  }
  for (const Ref<ItemAmountClickableWidget>& crate : _crateWidgets) cells.push_back(&crate->object());
  PopInOneByOne(cells);
}

// Returns the first match if several cells have the same reward id, and null if there is none. The
// cell remains this widget's own and is destroyed by the next FillRewards or ClearRewards, so
// callers shouldn't keep the pointer beyond that.
ItemAmountWidget* RewardCollectionWidget::GetRewardWidget(std::string_view rewardId) const {
  const auto cell =
      std::ranges::find_if(_rewardWidgets, [&](const RewardCell& each) { return each.RewardId == rewardId; });
  return cell == _rewardWidgets.end() ? nullptr : cell->Widget.get();
}

}  // namespace Tessarin
