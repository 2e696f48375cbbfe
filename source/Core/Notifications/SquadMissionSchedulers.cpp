/*
 * Selects the notification with the smallest fire time from those that were kept.
 */
#include "Core/Notifications/SquadMissionSchedulers.h"

#include "engine/device/Clock.h"

namespace Tessarin {

void EarliestScheduler::GetNotifications(std::vector<NotificationData>& notifications) {
  const auto earliest = std::ranges::min_element(_data, {}, &NotificationData::FireTime);
  // For an empty list min_element returns end(), which must not be dereferenced.
  if (earliest != _data.end() && earliest->FireTime > Clock::localNow()) notifications.push_back(*earliest);
}

}  // namespace Tessarin
