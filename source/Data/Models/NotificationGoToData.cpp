/*
 * Builds a notification that carries its template name twice, as the identifier and inside the
 * JSON data, where it stands beside the location and the focus.
 */
#include "Data/Models/NotificationGoToData.h"

#include "engine/reflection/Records.h"

namespace Tessarin {

Aldoran::Notifications::NotificationData CreateGoToNotification(const std::string& identifier,
                                                                DateTime fireTime, Text location,
                                                                Text focus) {
  const NotificationGoToData goTo{{std::move(location), std::move(focus)}, identifier};
  return {.Identifier = identifier, .FireTime = fireTime, .Data = reflect::toJson(goTo)};
}

}  // namespace Tessarin
