#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

namespace NotificationUtils {

// The player's switches are numbers in Device::preferences(): one for all, and one for each template. One that
// was never set is on.
std::string GetIsOnKey(std::string_view identifier);  // of one template
bool NotificationIsEnabled(std::string_view identifier);

// One that leads the player to a place of the game when he opens it.
NotificationData CreateGoTo(const std::string& identifier, DateTime fireTime, Text location);

}  // namespace NotificationUtils
}  // namespace Tessarin
