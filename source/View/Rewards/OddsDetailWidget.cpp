/*
 * Lists the drops of a crate, each in a pooled OddsDropWidget that gets its cells from a second
 * pool. FillRewards replaces the widgets of the previous crate, and ClearChildren returns them.
 * InitializeWidget has to supply the services before that.
 */
#include "View/Rewards/OddsDetailWidget.h"

#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Rewards/OddsDropWidget.h"
#include "engine/canvas/ScrollView.h"

template struct reflect::Class<Tessarin::OddsDetailWidget, engine::Component,
                               Tessarin::OddsDetailWidgetFields>;

namespace Tessarin {

void OddsDetailWidget::FillRewards(const Reward& crate) {
  RewardController::Drops drops;
  if (!_services.rewardController->ValidateRewardRequirements(crate) ||
      !_services.rewardController->TryGetSortedOdds(crate, drops))
    return;
  ClearChildren();
  for (LootTableSummary& drop : drops) {
    // Orders the items within a drop. The order of the drops comes from TryGetSortedOdds.
    MergeSort(std::span(drop.Items), std::less<>());
    auto& widget = _poolOddsDropWidget->SpawnFromPool<OddsDropWidget>(_oddsDropContent.get(), true, Vec3{},
                                                                      Vec3{1, 1, 1});
    // The size before the widget is added serves as its index from 0: the first drop gets 0, the
    // second 1.
    widget.SetOddsItemList(_services, *_poolItemAmountOddsWidget, drop,
                           static_cast<int>(_oddsDropWidgets.size()), false);
    _oddsDropWidgets.emplace_back(&widget);
  }
}

void OddsDetailWidget::ClearChildren() {
  for (const Ref<OddsDropWidget>& drop : std::exchange(_oddsDropWidgets, {})) {
    // Returns the drop's cells first, so that they don't go into the pool along with it.
    drop->ClearChildren();
    _poolOddsDropWidget->ReturnToPool(drop->object());
  }
  _scrollRect->setNormalizedPosition({0, 1});
}

}  // namespace Tessarin
