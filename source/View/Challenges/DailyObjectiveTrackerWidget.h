#pragma once
#include "View/Challenges/DailyObjectiveWidget.h"

namespace Tessarin {

class ItemAmountClickableWidget;

// An objective that counts how many others were claimed.
struct TrackerObjective {
  const DailyObjectiveDefinition* Definition = nullptr;
  std::shared_ptr<DailyObjectiveProgress> Progress;  // May be null.
};

struct DailyObjectiveTrackerWidgetFields {
  List<Ref<ItemAmountClickableWidget>> _clickableRewards;  // One for each objective of the set "DOSet".
};

// The bar over the objectives of the day. Each that the player claims moves it on, and rewards wait along the way.
class DailyObjectiveTrackerWidget final : public DailyObjectiveWidget, DailyObjectiveTrackerWidgetFields {
 public:
  // The last objective, with the highest goal, is the length of the bar. It draws nothing when it has another number of
  // cells. With `usePreviousValue` the bar moves there, and the cells follow when it has arrived.
  void Setup(std::vector<TrackerObjective> trackers, const DailyObjectiveServices& services,
             bool usePreviousValue);
  void Teardown() override;

 protected:
  void HandleHolisticBarMoveCompleted() override;
  void HandleClaimRequest(const std::shared_ptr<DailyObjectiveProgress>& progress,
                          SceneObject& startTarget) override;

 private:
  using DailyObjectiveWidget::Setup;
  void SetupCells();

  std::vector<TrackerObjective> _trackers;
  DailyObjectiveServices _services;
  bool _areClicksRegistered = false;
};

}  // namespace Tessarin
