#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"
#include "GameData/WelcomeBackCalendars.h"
#include "engine/time/DateTime.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class GameDefinitions;

// The player's calendars of daily gifts, free ones and those that an offer sells. Days are UTC days by the backend's
// time; Data/Rules/WelcomeBackUtils.h counts them.
class WelcomeBackController final : public Tracked, public IServerDataReceiver<WelcomeBackSplinteredState> {
 public:
  using ClaimedDays = Map<WelcomeBackDay>;

  WelcomeBackController(const Aldoran::Vantor::Time::VantorTime& time, const GameDefinitions& gameDefinitions)
      : _time(time), _gameDefinitions(gameDefinitions) {}

  // The last one counts, whatever its version.
  void UpdateData(const WelcomeBackSplinteredState& receivedData) override;
  void DeleteData(const WelcomeBackSplinteredState& receivedData) override;

  // Makes the content's calendar with the lowest priority the default one, in the state that it has at this moment. If
  // the player has none for it, one is simulated.
  void UpdateHighestPriorityCalendar();
  // Stores the state that the backend would make for a new cycle of so many seconds.
  void SimulateBackEndNewCycle(const Text& calendarId, std::int64_t calendarDuration);
  // Of the default calendar; the device's present time before one is chosen.
  DateTime GetOriginTimestamp() const;
  DateTime GetCurrentCalendarTimestamp() const;

  // The screen opens by itself once in a day and session, unless the default calendar was claimed today.
  bool CanShowWelcomeBack();
  void HandleWelcomeBackWasShown();

  std::int32_t GetLastMissedDay(const WelcomeBackCalendar& calendar, double currentTime,
                                double nextMidnight) const;
  bool AreAllDaysClaimed(const WelcomeBackCalendar& calendarDefinition,
                         const WelcomeBackSplinteredState& calendarData, double currentTime) const;
  bool IsCalendarExpired(std::string_view calendarId, double currentTime) const;

  // Null when the player has no state for it. Valid until the next change.
  const ClaimedDays* TryGetClaimedDays(std::string_view calendarId) const;
  const ClaimedDays* TryGetDefaultCalendarClaimedDays() const;

  // The offer's id is empty for a free calendar. Without a state a calendar is locked, and a free one also claimable.
  bool IsCalendarLocked(std::string_view calendarId, std::string_view shopOfferId) const;
  bool IsCalendarClaimable(std::string_view calendarId, std::string_view shopOfferId) const;

 private:
  DateTime GetToday() const;

  const Aldoran::Vantor::Time::VantorTime& _time;
  const GameDefinitions& _gameDefinitions;
  Map<WelcomeBackSplinteredState> _calendars;  // By the calendar's id.
  std::optional<WelcomeBackSplinteredState> _defaultCalendar;
  DateTime _lastDayShown;
};

}  // namespace Tessarin
