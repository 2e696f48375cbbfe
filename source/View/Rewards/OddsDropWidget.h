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
  bool _alwaysShowAmountContainer = false;  // Also for cells with chances.
};

// A group of items that a reward may contain, with a title.
class OddsDropWidget final : public Component, OddsDropWidgetFields {
 public:
  // Raised when a cell's tooltip has opened or closed. This widget shows the tooltip itself.
  Event<bool> OnTooltipToggled;

  // Shows the items in the given order. The pool contains ItemAmountWidgets, or ItemAmountOddsWidgets to show
  // the chances as well.
  void SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                       const RewardController::Lines& itemList, const Text& titleKey,
                       bool shouldHighlightVIPRewards);
  // Shows a drop of a crate with its number and its own chance.
  void SetOddsItemList(const RewardWidgetServices& services, GameObjectPoolerComponent& pool,
                       const LootTableSummary& drop, int index, bool shouldHighlightVIPRewards);
  void ClearChildren();  // Returns the cells to their pool.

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
