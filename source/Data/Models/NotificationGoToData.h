#pragma once
#include "GameData/Common.h"
#include "engine/reflection/Members.h"

namespace Tessarin {

// Where a notification leads, kept as JSON in its data. An absent location or focus is left out there.
struct NotificationGoToData : GoToData {
  Text notificationName;  // The name of the notification's template.
  using Fields = reflect::Derived<GoToData, &NotificationGoToData::notificationName>;
};

}  // namespace Tessarin
