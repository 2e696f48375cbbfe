#pragma once
#include "View/Challenges/WelcomeBackLayout.h"

namespace engine {
class GridLayout;
}

namespace Tessarin {

// A day for a WelcomeBackWeekWidget.
struct WeekDayDefinition {
  WelcomeBackCalendarDay Day;
  int DayIndex = 0;  // The day's place in the calendar, from 0.
  std::optional<DataModels::Reward> Reward;
  WelcomeBackDayState State = WelcomeBackDayState::None;
};

struct WelcomeBackWeekWidgetFields {
  Ref<GridLayout> _normalDayGridLayoutGroup, _highlightDayGridLayoutGroup;
};

// A row with the days of one week. Highlighted days have a cell of another kind, in a container of their own.
class WelcomeBackWeekWidget final : public Component, WelcomeBackWeekWidgetFields {
 public:
  void Initialize(RewardWidgetServices services, Ref<GameObjectPoolerComponent> regularDayPool,
                  Ref<GameObjectPoolerComponent> highlightDayPool);
  WelcomeBackDayWidget& AddCalendarDay(const WeekDayDefinition& definition);
  void ClearCalendarDays(const Tracked& listener);  // Removes the listener from all cells.
  // The index counts within the week. Returns null beyond its end.
  WelcomeBackDayWidget* GetDayWidget(int index) const;

 private:
  RewardWidgetServices _services;
  Ref<GameObjectPoolerComponent> _regularDayPool, _highlightDayPool;
  std::vector<Ref<WelcomeBackDayWidget>> _dayWidgets;
};

struct WelcomeBackWeeklyLayoutFields {
  Ref<SceneObject> _defaultContainer;
  Ref<GameObjectPoolerComponent> _welcomeBackLargeDayPool, _weeklyWidgetPool;
};

// Shows a row for each complete week. The days of an incomplete last week are not shown.
class WelcomeBackWeeklyLayout final : public WelcomeBackLayout, WelcomeBackWeeklyLayoutFields {
 public:
  static constexpr int kDaysInWeek = 7;

  WelcomeBackDayWidget* GetWelcomeBackWidget(int indexDay) const override;
  void Setup(WelcomeBackServices services) override;
  void UpdateCalendarLayout(const WelcomeBackCalendar& calendar, const ClaimedDays& claimedDays,
                            const StoreOffers& storeOffers) override;
  void ClearWelcomeBackDays() override;

 private:
  std::vector<Ref<WelcomeBackWeekWidget>> _weeklyWidgets;
};

}  // namespace Tessarin
