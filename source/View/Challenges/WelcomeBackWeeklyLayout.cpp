/*
 * Draws a calendar as rows of seven days, with the rows and their cells taken from pools. The
 * layout spawns a row for each full week and hands it the cell pools; the row then picks a pool
 * and a grid for each day and keeps its cells in day order. Lookups rely on that order, in the
 * rows as well as in the cells. Setup must come before the first drawing, and clearing gives
 * everything back to the pools.
 */
#include "View/Challenges/WelcomeBackWeeklyLayout.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "engine/canvas/GridLayout.h"

template struct reflect::Class<Tessarin::WelcomeBackWeekWidget, engine::Component,
                               Tessarin::WelcomeBackWeekWidgetFields>;
template struct reflect::Class<Tessarin::WelcomeBackWeeklyLayout, Tessarin::WelcomeBackLayout,
                               Tessarin::WelcomeBackWeeklyLayoutFields>;

namespace Tessarin {

// ---- One week

void WelcomeBackWeekWidget::Initialize(RewardWidgetServices services,
                                       Ref<GameObjectPoolerComponent> regularDayPool,
                                       Ref<GameObjectPoolerComponent> highlightDayPool) {
  // The pools are kept because ClearCalendarDays returns the cells to them later.
  _services = std::move(services);
  _regularDayPool = std::move(regularDayPool);
  _highlightDayPool = std::move(highlightDayPool);
}

// The highlight flag picks both the grid and the pool. It is also passed to the cell, since
// ClearCalendarDays asks the cell which pool it came from. The cell is returned so that the layout
// can listen to it.
WelcomeBackDayWidget& WelcomeBackWeekWidget::AddCalendarDay(const WeekDayDefinition& definition) {
  const bool isHighlight = definition.Day.isHighlight;
  GridLayout& group = isHighlight ? *_highlightDayGridLayoutGroup : *_normalDayGridLayoutGroup;
  auto& widget = (isHighlight ? _highlightDayPool : _regularDayPool)
                     ->SpawnFromPool<WelcomeBackDayWidget>(&group.object(), true, Vec3{}, Vec3{1, 1, 1});
  widget.Initialize(definition.Reward, definition.DayIndex, isHighlight, _services);
  widget.SetState(definition.State);
  _dayWidgets.emplace_back(&widget);
  return widget;
}

void WelcomeBackWeekWidget::ClearCalendarDays(const Tracked& listener) {
  while (!_dayWidgets.empty()) {
    // A cell that no longer exists is just dropped from the list. The others lose the listener
    // before they go back, or a reused cell could still report to it.
    if (WelcomeBackDayWidget* widget = _dayWidgets.back().get()) {
      widget->OnClaimDayRequested.remove(&listener);
      (widget->IsHighlightWidget() ? _highlightDayPool : _regularDayPool)->ReturnToPool(widget->object());
    }
    _dayWidgets.pop_back();
  }
}

WelcomeBackDayWidget* WelcomeBackWeekWidget::GetDayWidget(int index) const {
  // A negative index becomes huge in the cast and so gives null too.
  return static_cast<std::size_t>(index) < _dayWidgets.size()
             ? _dayWidgets[static_cast<std::size_t>(index)].get()
             : nullptr;
}

// ---- All weeks

void WelcomeBackWeeklyLayout::Setup(WelcomeBackServices services) {
  WelcomeBackLayout::Setup(std::move(services));
  _welcomeBackDayPool->Initialize();
  _welcomeBackLargeDayPool->Initialize();
  _weeklyWidgetPool->Initialize();
}

void WelcomeBackWeeklyLayout::UpdateCalendarLayout(const WelcomeBackCalendar& calendar,
                                                   const ClaimedDays& claimedDays,
                                                   const StoreOffers& storeOffers) {
  WelcomeBackLayout::UpdateCalendarLayout(calendar, claimedDays, storeOffers);
  // The division drops the remainder: 17 days give 2 rows with days 0 to 13, and fewer than 7 days
  // give none.
  const int numberOfWeeks = static_cast<int>(calendar.days.size()) / kDaysInWeek;
  for (int week = 0; week < numberOfWeeks; ++week) {
    auto& row = _weeklyWidgetPool->SpawnFromPool<WelcomeBackWeekWidget>(_defaultContainer.get(), true, Vec3{},
                                                                        Vec3{1, 1, 1});
    row.Initialize(GetServices(), _welcomeBackDayPool, _welcomeBackLargeDayPool);
    // A row's place in this list must equal its week number, so rows of an earlier calendar have
    // to be cleared before new ones are added.
    _weeklyWidgets.emplace_back(&row);
    // The index runs through the whole calendar, not the week: week 1 covers days 7 to 13.
    for (int indexDay = week * kDaysInWeek; indexDay < (week + 1) * kDaysInWeek; ++indexDay) {
      const WelcomeBackCalendarDay& day = calendar.days[static_cast<std::size_t>(indexDay)];
      ListenTo(row.AddCalendarDay({.Day = day,
                                   .DayIndex = indexDay,
                                   .Reward = GetReward(day),
                                   .State = GetDayState(calendar, indexDay, claimedDays)}));
    }
  }
}

WelcomeBackDayWidget* WelcomeBackWeeklyLayout::GetWelcomeBackWidget(int indexDay) const {
  // Day 9 is in row 9 / 7 = 1 at place 9 % 7 = 2. For -1 the row is 0 and the place -1, for which
  // the row returns null.
  const auto week = static_cast<std::size_t>(indexDay / kDaysInWeek);
  return week < _weeklyWidgets.size() ? _weeklyWidgets[week]->GetDayWidget(indexDay % kDaysInWeek) : nullptr;
}

void WelcomeBackWeeklyLayout::ClearWelcomeBackDays() {
  WelcomeBackLayout::ClearWelcomeBackDays();
  // The exchange empties the member before the loop starts, so a lookup made meanwhile finds no
  // half-cleared row.
  for (const Ref<WelcomeBackWeekWidget>& row : std::exchange(_weeklyWidgets, {})) {
    if (!row) continue;
    // The cells sit inside the row's grids, so they are returned before the row; otherwise they
    // would go into the pool with it.
    row->ClearCalendarDays(*this);
    _weeklyWidgetPool->ReturnToPool(row->object());
  }
}

}  // namespace Tessarin
