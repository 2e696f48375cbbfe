#pragma once
#include "GameData/Common.h"
#include "engine/reflection/Members.h"
#include "framework/Notifications/NotificationData.h"

namespace Tessarin {

// Where a notification leads, kept as JSON in its data. An absent location or focus is left out there.
struct NotificationGoToData : GoToData {
  Text notificationName;  // The name of the notification's template.
  using Fields = reflect::Derived<GoToData, &NotificationGoToData::notificationName>;
};

// A notification that leads the player to a place of the game when he opens it. The time is local.
Aldoran::Notifications::NotificationData CreateGoToNotification(const std::string& identifier,
                                                                DateTime fireTime, Text location,
                                                                Text focus = {});

}  // namespace Tessarin
