#pragma once
#include "View/Challenges/DailyObjectiveWidget.h"

namespace Tessarin {

class ItemAmountClickableWidget;

// An objective whose goal is a number of claimed daily objectives.
struct TrackerObjective {
  const DailyObjectiveDefinition* Definition = nullptr;
  std::shared_ptr<DailyObjectiveProgress> Progress;  // May be null.
};

struct DailyObjectiveTrackerWidgetFields {
  List<Ref<ItemAmountClickableWidget>> _clickableRewards;  // One for each objective of the set "DOSet".
};

// The progress bar above the daily objectives. Each claimed objective moves it on, and at certain numbers of
// them the player can claim a reward.
class DailyObjectiveTrackerWidget final : public DailyObjectiveWidget, DailyObjectiveTrackerWidgetFields {
 public:
  // The last objective has the highest goal, which is the length of the bar. Shows nothing unless there are
  // as many cells as objectives. With `usePreviousValue` the bar moves from the last shown value, and the
  // cells change when it has arrived.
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
