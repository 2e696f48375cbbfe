#include "framework/Time/TimeSyncer.h"

namespace Aldoran::Time {

void TimeSyncer::Sync(DateTime sourceTime, bool allowDecrement) {
  double timestamp = sourceTime.toUnixSeconds();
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
