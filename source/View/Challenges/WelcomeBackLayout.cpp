/*
 * Builds the view of a calendar: the base class handles the lock, the sale, and the rules for a
 * day's reward and state, and the default layout adds pooled day widgets. An update first settles
 * whether the calendar is locked, since the states of the days depend on it, then fills and
 * connects the widgets. Clicks on days and purchase buttons are passed on as the layout's own
 * events. Clearing disconnects the listeners and returns the day widgets to the pool; it must come
 * before the next update, which otherwise appends to the days already there.
 */
#include "View/Challenges/WelcomeBackLayout.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Rules/WelcomeBackUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Challenges/WelcomeBackPurchaseWidget.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::WelcomeBackLayout, engine::Component,
                               Tessarin::WelcomeBackLayoutFields>;
template struct reflect::Class<Tessarin::WelcomeBackDefaultLayout, Tessarin::WelcomeBackLayout,
                               Tessarin::WelcomeBackDefaultLayoutFields>;

namespace Tessarin {

// ---- Common to all layouts

void WelcomeBackLayout::UpdateCalendarLayout(const WelcomeBackCalendar& calendar, const ClaimedDays&,
                                             const StoreOffers& storeOffers) {
  const bool isFree = calendar.shopOfferId.empty();
  _isCalendarLocked =
      !isFree && _services.welcomeBackController->IsCalendarLocked(calendar.id, calendar.shopOfferId);
  if (_lockedLook) _lockedLook->setActive(_isCalendarLocked);
  if (_unlockedLook) _unlockedLook->setActive(!_isCalendarLocked);
  // The offer is looked up only while the calendar is locked, so an unlocked one hides the
  // purchase widgets and returns early below.
  const auto* offer = _isCalendarLocked ? storeOffers.find(calendar.shopOfferId) : nullptr;
  // Without an offer they would go on selling the calendar that was shown before.
  for (const Ref<WelcomeBackPurchaseWidget>& widget : _purchaseWidgets)
    widget->object().setActive(offer != nullptr);
  if (!offer) return;
  for (const Ref<WelcomeBackPurchaseWidget>& widget : _purchaseWidgets) {
    widget->Setup(calendar, *offer, *_services.localizationProvider, *_services.spritesContainer);
    // An update may run again on the same widgets; removing the listener first keeps one click
    // from raising the event twice.
    widget->OnPurchaseButtonClicked.remove(this);
    widget->OnPurchaseButtonClicked.add(
        this, [this](const std::shared_ptr<const IStoreOffer>& chosen, bool canBePurchasedHere) {
          OnPurchaseRequested(chosen, canBePurchasedHere);
        });
  }
}

void WelcomeBackLayout::ClearWelcomeBackDays() {
  for (const Ref<WelcomeBackPurchaseWidget>& widget : _purchaseWidgets)
    widget->OnPurchaseButtonClicked.remove(this);
}

std::optional<Reward> WelcomeBackLayout::GetReward(const WelcomeBackCalendarDay& day) const {
  const GameContent& content = _services.gameDefinitions->GetGameContent();
  if (content.ProgressionRewards.contains(day.progressiveRewardsArrayId)) {
    // Only the first reward of the list is used. An unknown id and an empty list both end in the
    // warning below.
    const List<Reward> rewards = UserDataUtils::GetProgressiveMissionRewards(day.progressiveRewardsArrayId,
                                                                             *_services.player, content, {});
    if (!rewards.empty()) return rewards.front();
  }
  logWarning("the day " + day.id + " of a calendar has no reward");
  return std::nullopt;
}

WelcomeBackDayState WelcomeBackLayout::GetDayState(const WelcomeBackCalendar& calendar, int indexDay,
                                                   const ClaimedDays& claimedDays) const {
  using enum WelcomeBackDayState;
  if (_isCalendarLocked) return UpComingDay;
  // Claims are keyed by the day's index as text, and their number gives the last index, which
  // relies on days being claimed in order without gaps. Claims "0" and "1" give 1. No claims give
  // -1, which finds nothing, so nextMidnight is 0 and day 0 need not wait.
  const int lastClaimed = static_cast<int>(claimedDays.size()) - 1;
  const WelcomeBackDay* lastClaim = claimedDays.find(std::to_string(lastClaimed));
  const double now = VantorTimeExtensions::NowInSeconds(*_services.vantorTime);
  const double nextMidnight =
      lastClaim ? WelcomeBackUtils::GetNextMidnight(static_cast<double>(lastClaim->claimedTimestamp)) : 0;
  if (!calendar.allowMissedDays &&
      indexDay >= _services.welcomeBackController->GetLastMissedDay(calendar, now, nextMidnight))
    return Missed;
  if (claimedDays.contains(std::to_string(indexDay))) return Collected;
  // Only the day after the last claim can open, and not before nextMidnight. With days 0 and 1
  // claimed, day 2 is UpComingDay until then and CanBeCollected afterwards, while day 3 stays
  // UpComingDay.
  return now >= nextMidnight && indexDay == lastClaimed + 1 ? CanBeCollected : UpComingDay;
}

void WelcomeBackLayout::ListenTo(WelcomeBackDayWidget& day) {
  day.OnClaimDayRequested.remove(this);
  day.OnClaimDayRequested.add(
      this, [this](int indexDay, WelcomeBackDayState state) { OnClaimDayRequested(indexDay, state); });
}

// ---- All days in a row

WelcomeBackDayWidget* WelcomeBackDefaultLayout::GetWelcomeBackWidget(int indexDay) const {
  // A negative index turns into a huge unsigned value, so the one comparison below rejects it as
  // well.
  const auto index = static_cast<std::size_t>(indexDay);
  return index < _welcomeBackDayWidgets.size() ? _welcomeBackDayWidgets[index].get() : nullptr;
}

void WelcomeBackDefaultLayout::UpdateCalendarLayout(const WelcomeBackCalendar& calendar,
                                                    const ClaimedDays& claimedDays,
                                                    const StoreOffers& storeOffers) {
  // Must run first: it sets the lock flag that GetDayState() reads for each day.
  WelcomeBackLayout::UpdateCalendarLayout(calendar, claimedDays, storeOffers);
  for (const WelcomeBackCalendarDay& day : calendar.days) {
    // The number of widgets so far is the next index: 0 for the first day after a clear, then 1.
    // The widget must therefore join the list only at the end of the pass.
    const int indexDay = GetWelcomeBackDayWidgetsCount();
    auto& widget = _welcomeBackDayPool->SpawnFromPool<WelcomeBackDayWidget>(_defaultContainer.get(), true,
                                                                            Vec3{}, Vec3{1, 1, 1});
    widget.Initialize(GetReward(day), indexDay, day.isHighlight, GetServices());
    widget.SetState(GetDayState(calendar, indexDay, claimedDays));
    ListenTo(widget);
    _welcomeBackDayWidgets.emplace_back(&widget);
  }
}

void WelcomeBackDefaultLayout::ClearWelcomeBackDays() {
  WelcomeBackLayout::ClearWelcomeBackDays();
  while (!_welcomeBackDayWidgets.empty()) {
    if (WelcomeBackDayWidget* widget = _welcomeBackDayWidgets.back().get()) {
      // Disconnected before it goes back, or the widget would still report clicks here when the
      // pool hands it out again.
      widget->OnClaimDayRequested.remove(this);
      _welcomeBackDayPool->ReturnToPool(widget->object());
    }
    // The entry goes even if its widget was null, or the loop would never end.
    _welcomeBackDayWidgets.pop_back();
  }
}

}  // namespace Tessarin
