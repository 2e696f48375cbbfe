#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

namespace NotificationUtils {

// The player's switches for notifications: numbers in Device::preferences(), one for all notifications and
// one for each template. A switch that was never set is on.
std::string GetIsOnKey(std::string_view identifier);  // The key of one template's switch.
bool NotificationIsEnabled(std::string_view identifier);

}  // namespace NotificationUtils
}  // namespace Tessarin
