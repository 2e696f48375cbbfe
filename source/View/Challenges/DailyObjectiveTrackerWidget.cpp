/*
 * Shows one progress bar with a row of reward cells, one for each tracker objective. Setup() lets
 * the base class draw the bar for the last objective, and SetupCells() fills the cells at once or,
 * after a moving bar, when it has arrived. A click on a cell goes out as a claim from the tracker.
 */
#include "View/Challenges/DailyObjectiveTrackerWidget.h"

#include "View/Rewards/ItemAmountClickableWidget.h"

template struct reflect::Class<Tessarin::DailyObjectiveTrackerWidget, Tessarin::DailyObjectiveWidget,
                               Tessarin::DailyObjectiveTrackerWidgetFields>;

namespace Tessarin {

void DailyObjectiveTrackerWidget::Setup(std::vector<TrackerObjective> trackers,
                                        const DailyObjectiveServices& services, bool usePreviousValue) {
  // SetupCells() uses one index for both lists, so their sizes must match. Otherwise the widget
  // keeps its earlier contents.
  if (trackers.empty() || trackers.size() != _clickableRewards.size()) return;
  _trackers = std::move(trackers);
  _services = services;
  DailyObjectiveWidget::Setup(*_trackers.back().Definition, _trackers.back().Progress, services,
                              usePreviousValue);
  // Setup() runs again after each change, but the flag lets the handlers be added only once until
  // Teardown() resets it.
  if (!std::exchange(_areClicksRegistered, true)) {
    for (const Ref<ItemAmountClickableWidget>& cell : _clickableRewards) {
      cell->OnItemClicked.add(this, &DailyObjectiveTrackerWidget::HandleClaimRequest);
      // A bar that was hidden on its way has not brought them up to date.
      cell->OnShownAgain.add(this, &DailyObjectiveTrackerWidget::SetupCells);
    }
  }
  if (!usePreviousValue) SetupCells();
}

// The backend may not have sent progress for an objective of the content yet. Its cell shows the reward all
// the same.
void DailyObjectiveTrackerWidget::SetupCells() {
  for (std::size_t i = 0; i < _trackers.size(); ++i) {
    const auto& [definition, progress] = _trackers[i];
    const auto shown = progress ? progress
                                : std::make_shared<DailyObjectiveProgress>(
                                      DailyObjectiveData{.id = definition->id}, *definition);
    // A cell whose objective has no rewards isn't touched.
    if (!definition->rewards.empty())
      _clickableRewards[i]->Initialize(shown, _services.localizationProvider, _services.spritesContainer,
                                       _services.tooltipController, definition->rewards);
  }
}

void DailyObjectiveTrackerWidget::HandleHolisticBarMoveCompleted() {
  // The base class ends the fill effect first, then the cells change to the new progress.
  DailyObjectiveWidget::HandleHolisticBarMoveCompleted();
  SetupCells();
}

void DailyObjectiveTrackerWidget::HandleClaimRequest(const std::shared_ptr<DailyObjectiveProgress>& progress,
                                                     SceneObject& startTarget) {
  InvokeClaimRequest(progress, startTarget, /*isFromTracker=*/true);
}

void DailyObjectiveTrackerWidget::Teardown() {
  // Does nothing without an earlier registration, so a second call has no effect.
  if (!std::exchange(_areClicksRegistered, false)) return;
  for (const Ref<ItemAmountClickableWidget>& cell : _clickableRewards) {
    cell->OnItemClicked.remove(this);
    cell->OnShownAgain.remove(this);
  }
}

}  // namespace Tessarin
