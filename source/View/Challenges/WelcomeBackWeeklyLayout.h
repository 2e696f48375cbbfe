#pragma once
#include "View/Challenges/WelcomeBackLayout.h"

namespace engine {
class GridLayout;
}

namespace Tessarin {

// One day for a WelcomeBackWeekWidget.
struct WeekDayDefinition {
  WelcomeBackCalendarDay Day;
  int DayIndex = 0;  // The day's place in the calendar, from 0.
  std::optional<DataModels::Reward> Reward;
  WelcomeBackDayState State = WelcomeBackDayState::None;
};

struct WelcomeBackWeekWidgetFields {
  Ref<GridLayout> _normalDayGridLayoutGroup, _highlightDayGridLayoutGroup;
};

// The row of a week. Highlighted days have cells and a place of their own.
class WelcomeBackWeekWidget final : public Component, WelcomeBackWeekWidgetFields {
 public:
  void Initialize(RewardWidgetServices services, Ref<GameObjectPoolerComponent> regularDayPool,
                  Ref<GameObjectPoolerComponent> highlightDayPool);
  WelcomeBackDayWidget& AddCalendarDay(const WeekDayDefinition& definition);
  void ClearCalendarDays(const Tracked& listener);      // The listener is removed from the cells.
  WelcomeBackDayWidget* GetDayWidget(int index) const;  // In the week; null beyond its end.

 private:
  RewardWidgetServices _services;
  Ref<GameObjectPoolerComponent> _regularDayPool, _highlightDayPool;
  std::vector<Ref<WelcomeBackDayWidget>> _dayWidgets;
};

struct WelcomeBackWeeklyLayoutFields {
  Ref<SceneObject> _defaultContainer;
  Ref<GameObjectPoolerComponent> _welcomeBackLargeDayPool, _weeklyWidgetPool;
};

// A row for each whole week. Days after the last one aren't shown.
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
