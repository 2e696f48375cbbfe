#pragma once
#include "View/Challenges/WelcomeBackLayout.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"
#include "View/Widgets/NavigationTabWidget.h"

namespace Tessarin {

class ErrorFloatingTextWidget;

// The data that the screen shows.
struct WelcomeBackData {
  std::vector<const WelcomeBackCalendar*> Calendars;  // In the order of their tabs.
  List<WelcomeBackCatchUpCosts> CatchUpCosts;
  Text FocusCalendarId;  // The calendar to select first. If it is unknown, the first tab is selected.
};

// The row of tabs.
class WelcomeBackPoolingScrollHandler final : public PoolingScrollHandler<NavigationTabWidget> {
 public:
  // Passes the item and its index.
  Event<NavigationTabWidget&, int> OnShowShopTabWidget, OnHideShopTabWidget;

  void FillScroll(int count) { SetCount(count); }
  void SelectTabByIndex(int index);

 protected:
  void UpdateShownItem(NavigationTabWidget& tab, int index) override { OnShowShopTabWidget(tab, index); }
  void UpdateHiddenItem(NavigationTabWidget& tab, int index) override { OnHideShopTabWidget(tab, index); }
};

struct WelcomeBackLayoutDefinition {
  Text LayoutId;  // The id by which calendars name the layout.
  Ref<WelcomeBackLayout> Layout;
};

struct WelcomeBackViewFields {
  Ref<Label> _title, _subTitle;
  Ref<Button> _backButton;
  Ref<ErrorFloatingTextWidget> _errorMessageWidget;
  Ref<WelcomeBackPoolingScrollHandler> _tabScrollHandler;
  Ref<WelcomeBackLayout> _defaultLayout;  // For calendars whose layout is not in the list.
  List<WelcomeBackLayoutDefinition> _welcomeBackLayouts;
};

// The screen of the calendars with daily gifts, with a tab for each. A completed calendar starts again at the
// next midnight, UTC; the screen restarts it on the device without waiting for the backend.
class WelcomeBackView final : public TessarinView,
                              public ISessionSpriteView,
                              public ILocalizedView,
                              public IGameContentView,
                              public IUserDataView,
                              public ITimeView,
                              public IRewardView,
                              public ITooltipControllerView,
                              WelcomeBackViewFields {
 public:
  struct Parameters {
    WelcomeBackData Data;
    // All offers of the session. Null keeps the offers of the last opening.
    const Tessarin::StoreOffers* StoreOffers = nullptr;
  };

  Event<int, WelcomeBackDayState> OnClaimDayRequested;  // Passes the day's index and state.
  // See WelcomeBackPurchaseWidget.
  Event<const std::shared_ptr<const IStoreOffer>&, bool> OnPurchaseCalendarRequested;
  Event<> OnNewDay;  // Raised at midnight, UTC, while the screen is open.

  Text GetSelectedCalendarId() const;  // Empty without calendars.
  // Call it after a change of the player's calendars. With `true` all days are built anew.
  void UpdateWelcomeBackCalendar(bool hasActiveCalendarChanged);
  void UpdateNewShownCalendar();
  WelcomeBackDayWidget* GetDayWidget(int indexDay) const;  // Returns null for a day that is not shown.
  void DisplayFloatingText(const Text& messageLocKey);
  void RefreshCurrentTabNotifier();
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void onCreated() override;
  void onUpdate() override;
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndClosing() override;

 private:
  WelcomeBackController& GetCalendars() const;
  const WelcomeBackCalendar* FindSelectedCalendar() const;
  void BeginCycleIfNew(const WelcomeBackCalendar& calendar);
  void ShowLayout(const WelcomeBackCalendar& calendar, const WelcomeBackLayout::ClaimedDays& claimedDays);
  void ClearLayout();
  WelcomeBackLayout& FindLayout(const Text& id) const;

  void ShowTab(NavigationTabWidget& tab, int index);
  void HideTab(NavigationTabWidget& tab, int index);
  void HandleTabClicked(int index);
  void RefreshNotifier(const WelcomeBackCalendar& calendar);

  // The visible tabs, keyed by their calendars' ids.
  Map<Ref<NavigationTabWidget>> _welcomeBackTabWidgets = noItems;
  Ref<WelcomeBackLayout> _activeLayout;
  const StoreOffers* _storeOffers = nullptr;
  WelcomeBackData _data;
  int _currentTabIndex = 0;
  double _nextMidnight = 0;  // Unix seconds.
};

}  // namespace Tessarin
