/*
 * Anchors a source's time to the monotonic clock. A synchronisation stores both readings, and the
 * estimate is the stored time plus what the clock has counted since. The synchronising
 * constructors and the public overloads end in the private Sync().
 */
#include "framework/Time/TimeSyncer.h"

namespace Aldoran::Time {

TimeSyncer::TimeSyncer(Provider monotonicTimeProvider, double unixTimestamp,
                       std::shared_ptr<IAldoranLogger> logger)
    : TimeSyncer(std::move(monotonicTimeProvider), std::move(logger)) {
  Sync(unixTimestamp);
}

TimeSyncer::TimeSyncer(Provider monotonicTimeProvider, DateTime sourceTime,
                       std::shared_ptr<IAldoranLogger> logger)
    : TimeSyncer(std::move(monotonicTimeProvider), std::move(logger)) {
  Sync(sourceTime);
}

void TimeSyncer::Sync(DateTime sourceTime, bool allowDecrement) {
  Sync(sourceTime, sourceTime.toUnixSeconds(), allowDecrement);
}

void TimeSyncer::Sync(double unixTimestamp, bool allowDecrement) {
  Sync(DateTime::fromUnixSeconds(unixTimestamp), unixTimestamp, allowDecrement);
}

void TimeSyncer::Sync(DateTime sourceTime, double timestamp, bool allowDecrement) {
  _lastSyncTimestamp = timestamp;
  // This must come before the anchor changes, because the estimate is computed from the old one.
  // With an estimate of 1010 and a source time of 1005, the new anchor is 1010, while
  // GetLastSyncTimestamp() gives 1005.
  if (IsSynced() && !allowDecrement) timestamp = std::max(timestamp, GetEstimatedTimestamp());
  _lastSyncAdjustedTimestamp = timestamp;
  _lastSyncMonotonicTime = _monotonicTimeProvider->GetElapsedTime();
  _lastSyncTime = sourceTime;
}

double TimeSyncer::GetEstimatedTimestamp() const {
  if (!IsSynced()) return unsynced;
  return _lastSyncAdjustedTimestamp + (_monotonicTimeProvider->GetElapsedTime() - _lastSyncMonotonicTime);
}

}  // namespace Aldoran::Time
