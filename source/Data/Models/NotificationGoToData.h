#pragma once
#include "GameData/Common.h"
#include "engine/reflection/Members.h"
#include "framework/Notifications/NotificationData.h"

namespace Tessarin {

// The place to which a notification leads. It is stored as JSON in the notification's data, without an absent
// location or focus.
struct NotificationGoToData : GoToData {
  Text notificationName;  // The name of the notification's template.
  using Fields = reflect::Derived<GoToData, &NotificationGoToData::notificationName>;
};

// Creates a notification that leads the player to a place in the game when he opens it. The time is local.
Aldoran::Notifications::NotificationData CreateGoToNotification(const std::string& identifier,
                                                                DateTime fireTime, Text location,
                                                                Text focus = {});

}  // namespace Tessarin
