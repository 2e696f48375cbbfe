#pragma once
#include "Data/Popups/PlayerPopupData.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace DataModels {
struct WelcomeBackCalendar;
}

namespace Tessarin {

class IStoreOffer;
class WelcomeBackView;
enum class WelcomeBackDayState;

// The calendars of daily gifts. The player collects the gift of the day, and buys calendars that are sold as
// offers.
class WelcomeBackState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::WelcomeBack, {}}; }
  // Whether the player can collect something on this screen now.
  static bool IsGiftWaiting(const SessionServices& services);

  // For code that offers a missed day in a WelcomeBackCatchUpPopup: call it when the player agrees.
  void HandleCatchUpRequested(WelcomeBackCatchUpPopupData& popup, const List<Cost>& costs);

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  using Offer = std::shared_ptr<const IStoreOffer>;
  using Calendars = std::vector<const DataModels::WelcomeBackCalendar*>;

  Calendars FilterCalendarTabs() const;
  static bool IsCalendarShown(const SessionServices& services,
                              const DataModels::WelcomeBackCalendar& calendar);
  void OpenView(Calendars calendars);
  void HandleDataUpdated();

  void HandleClaimDayRequested(int indexDay, WelcomeBackDayState state);
  Task<> ClaimDayAsync(Text calendarId, int indexDay);

  void HandlePurchaseCalendarRequested(const Offer& offer, bool canBePurchasedInTheWelcomeBackView);
  Task<> PurchaseCalendarAsync(Offer offer);

  Task<> CatchUpWithAdvertAsync(Cost cost, Text calendarId, int indexDay);
  void HandleCannotAffordCosts(WelcomeBackCatchUpPopupData& popup, const List<Cost>& costs);
  void CloseCatchUpPopup(WelcomeBackCatchUpPopupData& popup);

  Ref<WelcomeBackView> _welcomeBackView;  // Null when there is no calendar to show.
};

}  // namespace Tessarin
