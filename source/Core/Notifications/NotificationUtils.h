#pragma once
#include "framework/Notifications/NotificationData.h"

namespace Tessarin {

using Aldoran::Notifications::NotificationData;

namespace NotificationUtils {

// The player's switches are numbers in Device::preferences(): one for all, and one for each template. One that
// was never set is on.
std::string GetIsOnKey(std::string_view identifier);  // of one template
bool NotificationIsEnabled(std::string_view identifier);

}  // namespace NotificationUtils
}  // namespace Tessarin
