#include "Core/Notifications/NotificationUtils.h"

#include "Data/Models/NotificationGoToData.h"
#include "Utilities/Constants.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Records.h"
#include "engine/text/Format.h"

namespace Tessarin::NotificationUtils {

std::string GetIsOnKey(std::string_view identifier) {
  return format(Constants::PlayerPrefStrings::NotificationIsToggledOn, identifier);
}

bool NotificationIsEnabled(std::string_view identifier) {
  const Preferences& preferences = Device::preferences();
  return preferences.getInt(Constants::PlayerPrefStrings::NotificationsAreEnabled, 1) == 1 &&
         preferences.getInt(GetIsOnKey(identifier), 1) == 1;
}

NotificationData CreateGoTo(const std::string& identifier, DateTime fireTime, Text location) {
  NotificationGoToData goTo;
  goTo.location = std::move(location);
  goTo.focus = {};
  goTo.notificationName = identifier;
  return {.Identifier = identifier, .FireTime = fireTime, .Data = reflect::toJson(goTo)};
}

}  // namespace Tessarin::NotificationUtils
