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

// The player's calendars of daily gifts: free ones, and those that are sold as offers. Days are UTC days of
// the backend's clock; Data/Rules/WelcomeBackUtils.h counts them.
class WelcomeBackController final : public Tracked, public IServerDataReceiver<WelcomeBackSplinteredState> {
 public:
  using ClaimedDays = Map<WelcomeBackDay>;

  WelcomeBackController(const Aldoran::Vantor::Time::VantorTime& time, const GameDefinitions& gameDefinitions)
      : _time(time), _gameDefinitions(gameDefinitions) {}

  // The last state that arrives counts, whatever its version.
  void UpdateData(const WelcomeBackSplinteredState& receivedData) override;
  void DeleteData(const WelcomeBackSplinteredState& receivedData) override;

  // Makes the content's calendar with the lowest priority the default one, with its present state. When the
  // player has no state for it, one is simulated.
  void UpdateHighestPriorityCalendar();
  // Stores the state that the backend would create for a new cycle of this many seconds.
  void SimulateBackEndNewCycle(const Text& calendarId, std::int64_t calendarDuration);
  // Belongs to the default calendar; the device's present time until one is chosen.
  DateTime GetOriginTimestamp() const;
  DateTime GetCurrentCalendarTimestamp() const;

  // The screen opens by itself once in each day and session, unless the default calendar was claimed today.
  bool CanShowWelcomeBack();
  void HandleWelcomeBackWasShown();

  std::int32_t GetLastMissedDay(const WelcomeBackCalendar& calendar, double currentTime,
                                double nextMidnight) const;
  bool AreAllDaysClaimed(const WelcomeBackCalendar& calendarDefinition,
                         const WelcomeBackSplinteredState& calendarData, double currentTime) const;
  bool IsCalendarExpired(std::string_view calendarId, double currentTime) const;

  // Returns null when the player has no state for the calendar. Valid until the next change.
  const ClaimedDays* TryGetClaimedDays(std::string_view calendarId) const;
  const ClaimedDays* TryGetDefaultCalendarClaimedDays() const;

  // The offer's id is empty for a free calendar. A calendar without a state is locked; a free one without a
  // state can also be claimed.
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
