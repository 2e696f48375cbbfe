/*
 * Shows a titled group of items in cells from a pool that the caller provides. Both
 * SetOddsItemList overloads store the services, set the title and let FillChildren replace the
 * cells; the one for a drop sets its percentage too. The pool is remembered, because ClearChildren
 * needs it later to return the cells. Tooltip events of the cells are handled here and passed on
 * to listeners of this widget.
 */
#include "View/Rewards/OddsDropWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "View/Rewards/ItemAmountWidget.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::OddsDropWidget, engine::Component, Tessarin::OddsDropWidgetFields>;

namespace Tessarin {

void OddsDropWidget::SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                                     const RewardController::Lines& itemList, const Text& titleKey,
                                     bool shouldHighlightVIPRewards) {
  _services = services;
  _title->setText(_services.localizationProvider->GetText(titleKey));
  FillChildren(pool, itemList, shouldHighlightVIPRewards);
}

void OddsDropWidget::SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                                     const LootTableSummary& drop, int index,
                                     bool shouldHighlightVIPRewards) {
  _services = services;
  // The index counts from 0 but the title from 1, so index 0 reads as drop number 1.
  _title->setText(_services.localizationProvider->GetText("Offer_Gacha_Info_DropNumber", {index + 1}));
  _percentage->setText(GetPercentage(drop.Odds));
  FillChildren(pool, drop.Items, shouldHighlightVIPRewards);
}

void OddsDropWidget::FillChildren(GameObjectPoolerComponent& pool, const RewardController::Lines& itemList,
                                  bool shouldHighlightVIPRewards) {
  // Has to run before _pool changes, since the old cells belong to the pool that they came from.
  ClearChildren();
  _pool = &pool;
  for (const LootItemSummary& line : itemList) {
    auto& cell = pool.SpawnFromPool<ItemAmountWidget>(_container.get(), true, Vec3{}, Vec3{1, 1, 1});
    FillCell(cell, line, shouldHighlightVIPRewards);
    _cells.emplace_back(&cell);
  }
}

void OddsDropWidget::FillCell(ItemAmountWidget& cell, const LootItemSummary& line,
                              bool shouldHighlightVIPRewards) {
  cell.Initialize(_services.localizationProvider);
  cell.OnTooltipToggled.add(this, &OddsDropWidget::HandleTooltipToggled);
  cell.ShowItem(line.Item.id, line.Item.type, _services.rewardController->IsRewardAGacha(line.Item),
                *_services.spritesContainer);
  cell.SetItemAmountLocalizedText(_services.localizationProvider->GetText("int_number", {line.Amount}));
  cell.SetRarity(line.GroupId == Constants::Currencies::kDNA, shouldHighlightVIPRewards && line.IsVIPReward);
  // The kind of cell in the pool decides whether chances appear. A cell with chances always shows
  // its amount container, a plain one only if _alwaysShowAmountContainer is set.
  auto* withOdds = dynamic_cast<ItemAmountOddsWidget*>(&cell);
  cell.SetAmountContainerVisibility(withOdds || _alwaysShowAmountContainer);
  if (withOdds) withOdds->SetOddAmountLocalizedText(GetPercentage(line.Odds));
}

// Takes a fraction, not a percentage: 0.125 is formatted as 12.5, while 0.005 is below one percent
// and gets a fixed text without a number.
std::string OddsDropWidget::GetPercentage(float odds) const {
  constexpr float onePercent = 0.01f;
  if (odds < onePercent) return _services.localizationProvider->GetText("gacha_percentage_LessThanOne");
  const ILocalizationProvider& texts = *_services.localizationProvider;
  return texts.GetText("gacha_percentage_number",
                       {formatValue(odds * 100, "#.0", LocalizationUtils::GetNumberFormat(texts))});
}

// Reports the toggle and, if a tooltip has opened, waits for one more toggle of the tooltip widget
// itself to report that as well. A cell that reports a closed tooltip causes a single event.
void OddsDropWidget::HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive) {
  ViewUtils::ShowBasicTooltip(cell, isActive, *_services.tooltipController);
  OnTooltipToggled(isActive);
  if (!isActive) return;
  // The cell doesn't tell when its tooltip closes.
  Event<bool>& onToggled = _services.tooltipController->GetWidget().OnTooltipToggled;
  onToggled.add(this, [this, &onToggled](bool isShown) {
    onToggled.remove(this);
    OnTooltipToggled(isShown);
  });
}

void OddsDropWidget::ClearChildren() {
  // Before the first fill _pool is null, but then there are no cells either and the loop doesn't
  // touch it. The exchange empties the list up front, so a repeated call can't return a cell
  // twice.
  for (const Ref<ItemAmountWidget>& cell : std::exchange(_cells, {})) {
    // The pool may hand the cell to another widget next, which must not trigger this one's
    // handler.
    cell->OnTooltipToggled.remove(this);
    cell->Teardown();
    _pool->ReturnToPool(cell->object());
  }
}

}  // namespace Tessarin
