/*
 * Creates the requests that the schedulers turn into notifications. Each identifier has to match
 * the one that a scheduler compares in CanSchedule.
 */
#include "Core/Notifications/NotificationSources.h"

#include "Core/Notifications/NotificationUtils.h"
#include "Data/Models/NotificationGoToData.h"
#include "Data/Tutorial/IFTUEController.h"
#include "engine/device/Clock.h"

namespace Tessarin {

std::vector<NotificationData> StaminaRefillNotificationsSource::GetNotificationsData() {
  return {CreateGoToNotification("StaminaRefillTemplate", Clock::localNow(), "WorldMap")};
}

std::vector<NotificationData> SquadMissionsNotificationsSource::GetNotificationsData() {
  // Without a tutorial controller the check is skipped and the notification is requested.
  if (_ftueController && !_ftueController->IsSquadMissionLockSequenceCompleted()) return {};
  // Local time, because EarliestScheduler compares it with Clock::localNow().
  const DateTime refresh = DateTime::fromUnixSeconds(static_cast<double>(_getNextRefreshTime())).toLocal();
  return {CreateGoToNotification("SquadMissionsRefreshedTemplate", refresh, "SquadMissionList")};
}

}  // namespace Tessarin
