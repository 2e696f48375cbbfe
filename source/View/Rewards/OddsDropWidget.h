#pragma once
#include "Data/Rewards/RewardController.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "engine/canvas/Label.h"

namespace Tessarin {

class GameObjectPoolerComponent;
class ItemAmountWidget;

struct OddsDropWidgetFields {
  Ref<Label> _title, _percentage;
  Ref<SceneObject> _container;              // The parent of the cells.
  bool _alwaysShowAmountContainer = false;  // Cells with odds always show it.
};

// A titled block of items that a reward can give.
class OddsDropWidget final : public Component, OddsDropWidgetFields {
 public:
  // The tooltip of a cell was asked for. It is shown already.
  Event<bool> OnTooltipToggled;

  // The items in the order of the list. The pool has ItemAmountWidgets, or ItemAmountOddsWidgets to show the chances.
  void SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                       const RewardController::Lines& itemList, const Text& titleKey,
                       bool shouldHighlightVIPRewards);
  // One drop of a crate, with its number and its own chance.
  void SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                       const LootTableSummary& drop, int index, bool shouldHighlightVIPRewards);
  void ClearChildren();  // Gives the cells back to their pool.

 private:
  void FillChildren(GameObjectPoolerComponent& pool, const RewardController::Lines& itemList,
                    bool shouldHighlightVIPRewards);
  void FillCell(ItemAmountWidget& cell, const LootItemSummary& line, bool shouldHighlightVIPRewards);
  std::string GetPercentage(float odds) const;
  void HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive);

  RewardWidgetServices _services;
  Ref<GameObjectPoolerComponent> _pool;
  std::vector<Ref<ItemAmountWidget>> _cells;
};

}  // namespace Tessarin
