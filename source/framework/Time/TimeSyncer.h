#pragma once
#include "engine/time/DateTime.h"
#include "framework/Time/IMonotonicTimeProvider.h"

namespace Aldoran::Time {

// Carries on the time that somebody trustworthy has told, such as a server, by a clock that the player can't
// set.
class TimeSyncer {
 public:
  explicit TimeSyncer(std::shared_ptr<IMonotonicTimeProvider> monotonicTimeProvider)
      : _monotonicTimeProvider(std::move(monotonicTimeProvider)) {}

  // The estimate goes on from the new time, but never goes back unless the caller allows it.
  void Sync(DateTime sourceTime, bool allowDecrement = false);

  bool IsSynced() const { return _lastSyncTime.has_value(); }
  double GetEstimatedTimestamp() const;  // Unix seconds; -1 before the first Sync()
  DateTime GetEstimatedTime() const { return DateTime::fromUnixSeconds(GetEstimatedTimestamp()); }

  // As it was told.
  DateTime GetLastSyncTime() const { return _lastSyncTime.value_or(DateTime()); }
  double GetLastSyncTimestamp() const { return _lastSyncTime ? _lastSyncTime->toUnixSeconds() : unsynced; }

 private:
  static constexpr double unsynced = -1;

  std::shared_ptr<IMonotonicTimeProvider> _monotonicTimeProvider;
  std::optional<DateTime> _lastSyncTime;
  double _lastSyncAdjustedTimestamp = unsynced;
  double _lastSyncMonotonicTime = 0;
};

}  // namespace Aldoran::Time
