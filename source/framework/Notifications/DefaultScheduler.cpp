#include "framework/Notifications/DefaultScheduler.h"

#include "engine/device/Clock.h"

namespace Aldoran::Notifications {

bool DefaultScheduler::Schedule(const NotificationData& data) {
  const NotificationData* latest = _latest.find(data.Identifier);
  if (!latest || data.FireTime > latest->FireTime) _latest[data.Identifier] = data;
  return true;
}

void DefaultScheduler::GetNotifications(std::vector<NotificationData>& notifications) {
  for (const auto& [identifier, data] : _latest)
    if (data.FireTime > Clock::localNow()) notifications.push_back(data);
}

}  // namespace Aldoran::Notifications
