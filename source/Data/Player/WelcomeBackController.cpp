/*
 * Keeps the player's calendar states by id and answers from them whether a calendar is locked,
 * claimable or expired. Received and simulated states both enter through UpdateData, which raises
 * OnDataUpdated. The default calendar is a separate copy that UpdateHighestPriorityCalendar takes
 * from the stored states, so a later UpdateData does not change it until that method runs again.
 * The timestamps and CanShowWelcomeBack read this copy, while the queries by id read the stored
 * states.
 */
#include "Data/Player/WelcomeBackController.h"

#include "Data/Rules/ContentChoice.h"
#include "Data/Rules/WelcomeBackUtils.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Time.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "engine/device/Clock.h"

namespace Tessarin {

void WelcomeBackController::UpdateData(const WelcomeBackSplinteredState& receivedData) {
  _calendars[receivedData.objectId] = receivedData.Clone();
  OnDataUpdated();
}

void WelcomeBackController::DeleteData(const WelcomeBackSplinteredState& receivedData) {
  _calendars.erase(receivedData.objectId);
  OnDataUpdated();
}

void WelcomeBackController::UpdateHighestPriorityCalendar() {
  const WelcomeBackCalendar& calendar =
      GetDefaultCalendar(_gameDefinitions.GetGameContent().WelcomeBackCalendars);
  // The at() below needs an entry; the simulated state is stored under this same id, so it is
  // found.
  if (!_calendars.contains(calendar.id))
    SimulateBackEndNewCycle(calendar.id, std::ssize(calendar.days) * Constants::Time::kSecondsInDay);
  _defaultCalendar = _calendars.at(calendar.id);
}

void WelcomeBackController::SimulateBackEndNewCycle(const Text& calendarId, std::int64_t calendarDuration) {
  const double now = VantorTimeExtensions::NowInSeconds(_time);
  // Without a default calendar the cycle starts now: less than a second has elapsed, so no whole
  // cycle is added.
  const std::int64_t origin =
      _defaultCalendar ? _defaultCalendar->data.originTimestamp : static_cast<std::int64_t>(now);
  // Single precision is part of the rule, although it moves the start by up to a minute.
  const auto elapsed = static_cast<float>(now - static_cast<double>(origin));
  const auto duration = static_cast<float>(calendarDuration);
  // Rounds the elapsed time down to whole cycles. With origin 1700000000, duration 604800 and
  // 864000 seconds elapsed, floor(1.43) gives one cycle and the start becomes 1700604800. A
  // duration of zero or less skips the division and adds nothing to the origin.
  const float wholeCycles = calendarDuration > 0 ? std::floor(elapsed / duration) * duration : 0;
  const auto start = static_cast<std::int64_t>(wholeCycles + static_cast<float>(origin));
  UpdateData(
      {{.objectId = calendarId, .data = {.originTimestamp = origin, .currentCalendarTimestamp = start}}});
}

DateTime WelcomeBackController::GetOriginTimestamp() const {
  if (!_defaultCalendar) return Clock::localNow();
  return DateTime::fromUnixSeconds(static_cast<double>(_defaultCalendar->data.originTimestamp));
}

DateTime WelcomeBackController::GetCurrentCalendarTimestamp() const {
  if (!_defaultCalendar) return Clock::localNow();
  return DateTime::fromUnixSeconds(static_cast<double>(_defaultCalendar->data.currentCalendarTimestamp));
}

bool WelcomeBackController::CanShowWelcomeBack() {
  if (_lastDayShown >= GetToday()) return false;
  // The default must be chosen before it is dereferenced below. This can store a simulated state
  // and raise OnDataUpdated, so a mere query may notify listeners.
  if (!_defaultCalendar) UpdateHighestPriorityCalendar();
  return WelcomeBackUtils::IsLastClaimBeforeToday(_defaultCalendar->data,
                                                  VantorTimeExtensions::NowInSeconds(_time));
}

void WelcomeBackController::HandleWelcomeBackWasShown() { _lastDayShown = GetToday(); }

std::int32_t WelcomeBackController::GetLastMissedDay(const WelcomeBackCalendar& calendar, double currentTime,
                                                     double nextMidnight) const {
  const WelcomeBackSplinteredState* state = _calendars.find(calendar.id);
  if (!state) return static_cast<std::int32_t>(calendar.days.size());
  return WelcomeBackUtils::GetLastMissedDay(calendar, state->data, currentTime, nextMidnight);
}

bool WelcomeBackController::AreAllDaysClaimed(const WelcomeBackCalendar& calendarDefinition,
                                              const WelcomeBackSplinteredState& calendarData,
                                              double currentTime) const {
  const double nextMidnight = WelcomeBackUtils::GetMidnightAfterLastClaim(calendarData.data);
  // The claims are counted in calendarData, but GetLastMissedDay looks up the stored state by the
  // definition's id, so both arguments must belong to the same calendar. Without a stored state,
  // the count is compared with the calendar's full length.
  return std::ssize(calendarData.data.claimedDays) ==
         GetLastMissedDay(calendarDefinition, currentTime, nextMidnight);
}

bool WelcomeBackController::IsCalendarExpired(std::string_view calendarId, double currentTime) const {
  const WelcomeBackCalendar* calendar =
      _gameDefinitions.GetGameContent().WelcomeBackCalendars.find(calendarId);
  const WelcomeBackSplinteredState* state = _calendars.find(calendarId);
  // A calendar that is missing from the content or has no state counts as not expired.
  return calendar && state && WelcomeBackUtils::IsExpired(*calendar, state->data, currentTime);
}

const WelcomeBackController::ClaimedDays* WelcomeBackController::TryGetClaimedDays(
    std::string_view calendarId) const {
  const WelcomeBackSplinteredState* state = _calendars.find(calendarId);
  return state ? &state->data.claimedDays : nullptr;
}

const WelcomeBackController::ClaimedDays* WelcomeBackController::TryGetDefaultCalendarClaimedDays() const {
  // Uses only the id from the copy, so the result follows later updates and is null once the state
  // is deleted.
  return _defaultCalendar ? TryGetClaimedDays(_defaultCalendar->objectId) : nullptr;
}

bool WelcomeBackController::IsCalendarLocked(std::string_view calendarId,
                                             std::string_view shopOfferId) const {
  const WelcomeBackSplinteredState* state = _calendars.find(calendarId);
  return !state || (!state->data.isOwned && !shopOfferId.empty());
}

bool WelcomeBackController::IsCalendarClaimable(std::string_view calendarId,
                                                std::string_view shopOfferId) const {
  const WelcomeBackSplinteredState* state = _calendars.find(calendarId);
  // Has to come before IsCalendarLocked, which reports even a free calendar as locked when it has
  // no state.
  if (!state) return shopOfferId.empty();
  return !IsCalendarLocked(calendarId, shopOfferId) &&
         WelcomeBackUtils::IsLastClaimBeforeToday(state->data, VantorTimeExtensions::NowInSeconds(_time));
}

DateTime WelcomeBackController::GetToday() const { return VantorTimeExtensions::GetTime(_time).date(); }

}  // namespace Tessarin
