#pragma once
#include "engine/time/DateTime.h"
#include "framework/Time/IMonotonicTimeProvider.h"

namespace Aldoran::Time {

// Continues the time of a trustworthy source, such as a server, with a clock that the player can't set.
class TimeSyncer {
 public:
  using Provider = std::shared_ptr<IMonotonicTimeProvider>;

  explicit TimeSyncer(Provider monotonicTimeProvider, std::shared_ptr<IAldoranLogger> logger = {})
      : _monotonicTimeProvider(std::move(monotonicTimeProvider)), _logger(std::move(logger)) {}
  // These two synchronise at once.
  TimeSyncer(Provider monotonicTimeProvider, double unixTimestamp,
             std::shared_ptr<IAldoranLogger> logger = {});
  TimeSyncer(Provider monotonicTimeProvider, DateTime sourceTime,
             std::shared_ptr<IAldoranLogger> logger = {});

  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { _logger = std::move(logger); }

  // The estimate continues from the new time, but goes back only if the caller allows it.
  void Sync(DateTime sourceTime, bool allowDecrement = false);
  void Sync(double unixTimestamp, bool allowDecrement = false);

  bool IsSynced() const { return _lastSyncTime.has_value(); }
  double GetEstimatedTimestamp() const;  // Unix seconds; -1 before the first Sync().
  DateTime GetEstimatedTime() const { return DateTime::fromUnixSeconds(GetEstimatedTimestamp()); }

  // The time that the source gave.
  DateTime GetLastSyncTime() const { return _lastSyncTime.value_or(DateTime()); }
  double GetLastSyncTimestamp() const { return _lastSyncTimestamp; }

 private:
  static constexpr double unsynced = -1;

  void Sync(DateTime sourceTime, double timestamp, bool allowDecrement);

  Provider _monotonicTimeProvider;
  std::shared_ptr<IAldoranLogger> _logger;
  std::optional<DateTime> _lastSyncTime;
  double _lastSyncTimestamp = unsynced;
  double _lastSyncAdjustedTimestamp = unsynced;
  double _lastSyncMonotonicTime = 0;
};

}  // namespace Aldoran::Time
