/*
 * Builds the preference key of a template's switch and combines that switch with the general one.
 */
#include "Core/Notifications/NotificationUtils.h"

#include "Utilities/Constants/StoredValues.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/text/Format.h"

namespace Tessarin::NotificationUtils {

std::string GetIsOnKey(std::string_view identifier) {
  return format(Constants::PlayerPrefStrings::NotificationIsToggledOn, identifier);
}

bool NotificationIsEnabled(std::string_view identifier) {
  const Preferences& preferences = Device::preferences();
  // Both numbers must be exactly 1. A stored 0 in either one turns the notification off.
  return preferences.getInt(Constants::PlayerPrefStrings::NotificationsAreEnabled, 1) == 1 &&
         preferences.getInt(GetIsOnKey(identifier), 1) == 1;
}

}  // namespace Tessarin::NotificationUtils
