#pragma once
#include "Data/Player/WelcomeBackController.h"
#include "Data/Store/StoreOffer.h"
#include "View/Challenges/WelcomeBackDayWidget.h"

namespace Tessarin {

class GameObjectPoolerComponent;
class IPlayerState;
class WelcomeBackPurchaseWidget;

// The services that the layouts need.
struct WelcomeBackServices : RewardWidgetServices {
  Ref<const Tessarin::WelcomeBackController> welcomeBackController;
  Ref<const IPlayerState> player;
  Ref<const GameDefinitions> gameDefinitions;
  Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime;
};

struct WelcomeBackLayoutFields {
  Ref<GameObjectPoolerComponent> _welcomeBackDayPool;
  Ref<SceneObject> _lockedLook, _unlockedLook;  // Each may be null.
  List<Ref<WelcomeBackPurchaseWidget>> _purchaseWidgets;
};

// Shows the days of one calendar with their states, and offers the calendar for sale while it is locked.
//
//   layout.Setup(services);
//   layout.UpdateCalendarLayout(calendar, claimedDays, storeOffers);
//   …
//   layout.ClearWelcomeBackDays();    // Before it shows another calendar.
class WelcomeBackLayout : public Component, protected WelcomeBackLayoutFields {
 public:
  using ClaimedDays = WelcomeBackController::ClaimedDays;

  Event<int, WelcomeBackDayState> OnClaimDayRequested;  // Passes the day's index and state.
  // See WelcomeBackPurchaseWidget.
  Event<const std::shared_ptr<const IStoreOffer>&, bool> OnPurchaseRequested;

  virtual WelcomeBackDayWidget* GetWelcomeBackWidget(int indexDay) const = 0;  // Null beyond the last day.
  virtual void Setup(WelcomeBackServices services) { _services = std::move(services); }
  virtual void UpdateCalendarLayout(const WelcomeBackCalendar& calendar, const ClaimedDays& claimedDays,
                                    const StoreOffers& storeOffers);
  virtual void ClearWelcomeBackDays();

  // Returns the number of days that this class itself has made. When it differs from the calendar's, the
  // screen builds the layout anew.
  int GetWelcomeBackDayWidgetsCount() const { return static_cast<int>(_welcomeBackDayWidgets.size()); }

 protected:
  // Returns nullopt for a day without rewards, which is an error in the content and is logged.
  std::optional<Reward> GetReward(const WelcomeBackCalendarDay& day) const;
  WelcomeBackDayState GetDayState(const WelcomeBackCalendar& calendar, int indexDay,
                                  const ClaimedDays& claimedDays) const;
  const WelcomeBackServices& GetServices() const { return _services; }
  void ListenTo(WelcomeBackDayWidget& day);

  std::vector<Ref<WelcomeBackDayWidget>> _welcomeBackDayWidgets;

 private:
  WelcomeBackServices _services;
  bool _isCalendarLocked = false;
};

struct WelcomeBackDefaultLayoutFields {
  Ref<SceneObject> _defaultContainer;
};

// Shows all days in a row, or as their container arranges them.
class WelcomeBackDefaultLayout final : public WelcomeBackLayout, WelcomeBackDefaultLayoutFields {
 public:
  WelcomeBackDayWidget* GetWelcomeBackWidget(int indexDay) const override;
  void UpdateCalendarLayout(const WelcomeBackCalendar& calendar, const ClaimedDays& claimedDays,
                            const StoreOffers& storeOffers) override;
  void ClearWelcomeBackDays() override;
};

}  // namespace Tessarin
