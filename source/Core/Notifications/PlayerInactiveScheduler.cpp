/*
 * Creates one reminder for each authored entry that has a template, without any request from a
 * source. The delay counts from the moment when GetNotifications is called, so a later call moves
 * all the reminders.
 */
#include "Core/Notifications/PlayerInactiveScheduler.h"

#include "Core/Notifications/NotificationUtils.h"
#include "Data/Models/NotificationGoToData.h"
#include "engine/device/Clock.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::PlayerInactiveScheduler, engine::Asset,
                               Tessarin::PlayerInactiveSchedulerFields>;

namespace Tessarin {

void PlayerInactiveScheduler::validate() {
  // Limits each part by itself and carries nothing over: 90 seconds become 59 seconds, not 1
  // minute and 30 seconds.
  for (NotificationFireInfo& info : _fireInfo) {
    info.Seconds = std::clamp(info.Seconds, 0, 59);
    info.Minutes = std::clamp(info.Minutes, 0, 59);
    info.Hours = std::clamp(info.Hours, 0, 23);
    info.Days = std::clamp(info.Days, 0, 90);
  }
}

void PlayerInactiveScheduler::GetNotifications(std::vector<NotificationData>& notifications) {
  for (const NotificationFireInfo& info : _fireInfo) {
    if (!info.Template) continue;
    // The parts add up: 2 days and 3 hours give 51 hours from now.
    const Duration away = Duration::fromDays(info.Days) + Duration::fromHours(info.Hours) +
                          Duration::fromMinutes(info.Minutes) + Duration::fromSeconds(info.Seconds);
    notifications.push_back(CreateGoToNotification(std::string(info.Template->GetIdentifier()),
                                                   Clock::localNow() + away, "WorldMap"));
  }
}

}  // namespace Tessarin
