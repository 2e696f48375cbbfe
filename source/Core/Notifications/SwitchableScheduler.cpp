/*
 * Sorts requests in Schedule: refused, accepted and dropped, or passed to Keep. What Keep stores
 * in _data stays there until Clear.
 */
#include "Core/Notifications/SwitchableScheduler.h"

#include "Core/Notifications/NotificationUtils.h"

namespace Tessarin {

bool SwitchableScheduler::Schedule(const NotificationData& data) {
  if (!CanSchedule(data)) return false;
  return !NotificationUtils::NotificationIsEnabled(data.Identifier) || Keep(data);
}

bool SwitchableScheduler::Keep(const NotificationData& data) {
  _data.push_back(data);
  return true;
}

void SwitchableScheduler::GetNotifications(std::vector<NotificationData>& notifications) {
  // Appends, so that entries already in the caller's list remain.
  notifications.insert(notifications.end(), _data.begin(), _data.end());
}

}  // namespace Tessarin
