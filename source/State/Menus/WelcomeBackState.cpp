/*
 * Shows the welcome back calendars that are available to the player, and lets him claim days, buy
 * calendars and make up for missed days. On entry the calendars are filtered and sorted; if none
 * remains, the state goes back at once. Claims for the present day and for missed days both end in
 * ClaimDayAsync(), which compares the player's data before and after the request. Coroutines that
 * must finish after the player has left keep their own copy of the services and check IsActive()
 * before they touch the view.
 */
#include "State/Menus/WelcomeBackState.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Requests/WelcomeBack.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "State/Menus/ClaimedRewards.h"
#include "State/Menus/MissingCurrency.h"
#include "State/Navigation/GoToController.h"
#include "State/Store/AdManager.h"
#include "State/Store/StoreController.h"
#include "State/Store/StoreDisplayController.h"
#include "Utilities/Collections/MergeSort.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Challenges/WelcomeBackView.h"
#include "View/Popups/PopupController.h"
#include "View/Shop/NotEnoughCurrencyPopup.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/UI/Analytics/Events.h"

namespace Tessarin {

static constexpr const char* kCatchUpButtonName = "restore_welcome_day";
static constexpr const char* kCatchUpButtonTarget = "reward_summary";
static constexpr const char* kCatchUpButtonMenuName = "welcome_back_catch_up_popup";

// ---- The available calendars

void WelcomeBackState::OnEnter() {
  const SessionServices& services = GetServices();
  WelcomeBackController& calendars = services.userDataController->GetWelcomeBackController();
  Calendars shown;
  if (services.gameDefinitionDataController->GetGameContent().WelcomeBackCalendars.empty()) {
    logError("No calendar has been found in the game content");
  } else {
    // Done before the filter, so that the tabs are chosen from up-to-date calendar data.
    calendars.UpdateHighestPriorityCalendar();
    shown = FilterCalendarTabs();
    if (shown.empty()) logWarning("None of the calendars can be shown now");
  }
  if (shown.empty())
    GoBack();
  else
    OpenView(std::move(shown));
  calendars.HandleWelcomeBackWasShown();  // In both cases, or the map would lead here again and again.
}

void WelcomeBackState::OpenView(Calendars calendars) {
  const SessionServices& services = GetServices();
  WelcomeBackController& controller = services.userDataController->GetWelcomeBackController();
  // The list must not be empty, which OnEnter() ensures. The costs are copied before the list is
  // moved into the view's parameters. They come from the first calendar after sorting, and apply
  // to the whole view.
  const List<WelcomeBackCatchUpCosts> catchUpCosts = calendars.front()->catchUpCosts;
  _welcomeBackView = services.sessionUI->ShowView<WelcomeBackView>(
      {{.Calendars = std::move(calendars),
        .CatchUpCosts = catchUpCosts,
        .FocusCalendarId = GetTessarinStateMachine().GetTargetContext().Focus},
       &services.storeController->GetStoreOffers()});
  _welcomeBackView->OnClaimDayRequested.add(this, &WelcomeBackState::HandleClaimDayRequested);
  _welcomeBackView->OnBackRequested.add(this, &WelcomeBackState::GoBack);
  _welcomeBackView->OnPurchaseCalendarRequested.add(this, &WelcomeBackState::HandlePurchaseCalendarRequested);
  // Calendars may end and others begin. The answer updates the player's data.
  _welcomeBackView->OnNewDay.add(this, [this] {
    const auto& core = GetServices().backendCore;
    forget(core->ManagedSend(core->CreateRequest<VerifyExpiredCalendarsRequest>()));
  });
  // Added only once the view exists, because the handler uses it without a check.
  controller.OnDataUpdated.add(this, &WelcomeBackState::HandleDataUpdated);
}

void WelcomeBackState::OnExit() { GetServices().sessionUI->CloseView(_welcomeBackView.get()); }

WelcomeBackState::Calendars WelcomeBackState::FilterCalendarTabs() const {
  Calendars shown;
  // The list holds pointers into the game content, not copies of the calendars.
  for (const auto& [id, calendar] :
       GetServices().gameDefinitionDataController->GetGameContent().WelcomeBackCalendars)
    if (IsCalendarShown(GetServices(), calendar)) shown.push_back(&calendar);
  // Ascending: calendars with the priorities 3, 1 and 2 are shown in the order 1, 2, 3.
  MergeSort(std::span(shown), [](const WelcomeBackCalendar* a, const WelcomeBackCalendar* b) {
    return a->priority < b->priority;
  });
  return shown;
}

bool WelcomeBackState::IsCalendarShown(const SessionServices& services, const WelcomeBackCalendar& calendar) {
  const WelcomeBackController& calendars = services.userDataController->GetWelcomeBackController();
  // A calendar that is sold needs its offer to exist in the store. If that offer is no longer
  // available, the calendar disappears only while it is locked; a player who has unlocked it keeps
  // it.
  if (!isBlank(calendar.shopOfferId)) {
    const auto* offer = services.storeController->GetStoreOffers().find(calendar.shopOfferId);
    if (!offer) return false;
    if (calendars.IsCalendarLocked(calendar.id, calendar.shopOfferId) &&
        !services.storeController->IsStoreOfferAvailable(**offer))
      return false;
  }
  // A calendar that starts again after its completion isn't tested for expiry.
  if (!calendar.isLoopingAfterCompletion &&
      calendars.IsCalendarExpired(calendar.id, VantorTimeExtensions::NowInSeconds(*services.vantorTime)))
    return false;
  return !calendar.isHidden &&
         RequirementsUtils::Evaluate(calendar.displayRequirements, *services.userDataController,
                                     services.gameDefinitionDataController->GetGameContent());
}

bool WelcomeBackState::IsGiftWaiting(const SessionServices& services) {
  const WelcomeBackController& calendars = services.userDataController->GetWelcomeBackController();
  // A gift counts only if its calendar would also get a tab, so that a notice never leads to a
  // screen without it.
  return std::ranges::any_of(services.gameDefinitionDataController->GetGameContent().WelcomeBackCalendars,
                             [&](const auto& entry) {
                               const WelcomeBackCalendar& calendar = entry.value;
                               return calendars.IsCalendarClaimable(calendar.id, calendar.shopOfferId) &&
                                      IsCalendarShown(services, calendar);
                             });
}

void WelcomeBackState::HandleDataUpdated() { _welcomeBackView->UpdateWelcomeBackCalendar(true); }

// ---- The day's gift

void WelcomeBackState::HandleClaimDayRequested(int indexDay, WelcomeBackDayState state) {
  // Days in other states are ignored here; missed ones go through HandleCatchUpRequested().
  if (state == WelcomeBackDayState::CanBeCollected)
    forget(ClaimDayAsync(_welcomeBackView->GetSelectedCalendarId(), indexDay));
}

// When every answer was lost, the player's data tells whether he has got the gift.
Task<> WelcomeBackState::ClaimDayAsync(Text calendarId, int indexDay) {
  // A copy, because the claim has to be completed even after the player has left, when the state's
  // own services can't be asked for any more.
  const SessionServices services = GetServices();
  // A calendar without a record counts as one with no claimed days.
  const auto countClaims = [&] {
    const auto* days = services.userDataController->GetWelcomeBackController().TryGetClaimedDays(calendarId);
    return days ? days->size() : 0;
  };
  // Has to be taken before the request is sent. If there were 3 claims before and there are 4
  // afterwards, the gift has arrived even without a successful answer.
  const std::size_t claimsBefore = countClaims();
  List<Reward> rewards = noItems;
  // The reward that the day displays stands in when the answer is lost. It is read now, since the
  // view may be closed after the wait.
  if (const WelcomeBackDayWidget* day = _welcomeBackView->GetDayWidget(indexDay); day && day->GetReward())
    rewards.push_back(*day->GetReward());
  const auto request = services.backendCore->CreateRequest<ClaimWelcomeBackDayRequest>();
  // The request names only the calendar. The index of the day serves to find its widget and reward
  // in the view.
  request->data.body.calendarId = calendarId;
  {
    // The block ends the waiting screen before the sound is played and the rewards are shown.
    const WaitingScreen waiting(*services.sessionUI);
    co_await services.backendCore->ManagedSend(request);
  }
  const TessarinRequestResponse* answer = request->GetSuccess();
  if (answer) rewards = answer->rewards;
  const bool isClaimed = answer || countClaims() > claimsBefore;
  // After the player has left, the view is no longer used. Rewards that were received are still
  // released, though without a presentation.
  if (!IsActive()) {
    if (isClaimed) ReleaseRewards(services, rewards);
    co_return;
  }
  const EventAudio& sounds = AudioUtils::GetEvent();
  AudioController::PostEvent(isClaimed ? sounds.PurchaseSuccess : sounds.PurchaseFailed,
                             &_welcomeBackView->object());
  if (!isClaimed) co_return;
  // Looked up again, because the widgets may have changed during the wait. Without a widget the
  // rewards are shown with no starting point.
  const WelcomeBackDayWidget* day = _welcomeBackView->GetDayWidget(indexDay);
  ShowClaimedRewards(services,
                     {rewards, "welcome_back", day ? &day->transform() : nullptr, _welcomeBackView});
  _welcomeBackView->RefreshCurrentTabNotifier();
}

// ---- Calendars that are sold as offers

void WelcomeBackState::HandlePurchaseCalendarRequested(const Offer& offer,
                                                       bool canBePurchasedInTheWelcomeBackView) {
  // A calendar that can't be bought here leads to its offer in the shop, with the offer's id as
  // the focus.
  if (canBePurchasedInTheWelcomeBackView)
    forget(PurchaseCalendarAsync(offer));
  else
    GetServices().goToController->GoToLocation({.location = "Shop", .focus = offer->GetId()});
}

Task<> WelcomeBackState::PurchaseCalendarAsync(Offer offer) {
  const SessionServices services = GetServices();  // The map shows the calendar's state too.
  const std::optional<StorePurchaseResult> result =
      co_await services.storeDisplayController->PurchaseSequenceAsync(
          _welcomeBackView, nullptr, offer->GetId(), /*showGachaSequence=*/true);
  // Without a successful purchase the calendars haven't changed, so nothing is fetched.
  if (!result || !result->Success) co_return;
  const auto& backendCore = services.backendCore;
  // Sent even if the player has left meanwhile; only the refresh of the view below depends on the
  // active state.
  co_await backendCore->ManagedSend(backendCore->CreateRequest<GetCalendarSplinteredStatesRequest>());
  if (IsActive()) _welcomeBackView->UpdateNewShownCalendar();
}

// ---- Missed days

void WelcomeBackState::HandleCatchUpRequested(WelcomeBackCatchUpPopupData& popup, const List<Cost>& costs) {
  const SessionServices& services = GetServices();
  services.analyticsDispatcher->LogEvent(Aldoran::UI::Analytics::ButtonInteractionEvent(
      kCatchUpButtonName, kCatchUpButtonMenuName, kCatchUpButtonTarget));
  // Only the first cost is looked at for an advert. An empty list gives null and goes on as a
  // payment without an advert.
  const Cost* cost = costs.empty() ? nullptr : &costs.front();
  const bool isPaidWithAdvert = cost && cost->type == Constants::RewardTypes::kAdvert;
  // An advert isn't paid from the balance, so the check is skipped for it. The popup is still open
  // at this point, and stays so when only a message is shown.
  if (!isPaidWithAdvert && !UserDataUtils::CanAfford(costs, *services.userDataController))
    return HandleCannotAffordCosts(popup, costs);
  CloseCatchUpPopup(popup);
  // Read before any wait and passed on by value, so that a later change of the tab can't redirect
  // the claim to another calendar.
  const Text calendarId = _welcomeBackView->GetSelectedCalendarId();
  if (isPaidWithAdvert)
    forget(CatchUpWithAdvertAsync(*cost, calendarId, popup.IndexDay));
  else
    forget(ClaimDayAsync(calendarId, popup.IndexDay));
}

Task<> WelcomeBackState::CatchUpWithAdvertAsync(Cost cost, Text calendarId, int indexDay) {
  // The day is claimed only after the advert has reported success; otherwise no request is sent.
  if (co_await GetServices().adManager->TryShowAdAsync("WelcomeBackState", cost))
    co_await ClaimDayAsync(calendarId, indexDay);
}

void WelcomeBackState::CloseCatchUpPopup(WelcomeBackCatchUpPopupData& popup) {
  // Removed before the popup is cancelled, so that another tap while it closes doesn't start a
  // second claim.
  popup.OnCatchUpRequested.remove(this);
  GetServices().popupController->TryToCancelPopup(
      std::static_pointer_cast<PopupData>(popup.shared_from_this()));
}

void WelcomeBackState::HandleCannotAffordCosts(WelcomeBackCatchUpPopupData& popup, const List<Cost>& costs) {
  const auto [offeredCurrencyId, messageKey] = AnswerMissingCurrency(GetTessarinStateMachine(), costs);
  if (offeredCurrencyId) {
    // The catch-up popup gives way before the offer is shown. With a message instead, it stays
    // open and the text appears over the view.
    CloseCatchUpPopup(popup);
    GetServices().popupController->ShowPopup<NotEnoughCurrencyPopup>(
        MakeCurrencyOffer(GetTessarinStateMachine(), offeredCurrencyId, costs));
  } else if (messageKey) {
    _welcomeBackView->DisplayFloatingText(messageKey);
  }
}

}  // namespace Tessarin
