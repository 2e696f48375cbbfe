#pragma once
#include "engine/time/DateTime.h"
#include "framework/Names.h"

namespace Aldoran::Notifications {

// A notification that a feature of the game requests for the time when the player is away:
//
//   NotificationData{"StaminaRefillTemplate", refillTime}
struct NotificationData {
  std::string Identifier;  // The name of the NotificationTemplate with the texts.
  DateTime FireTime;       // Local time.
  // Values for the placeholders of the texts.
  std::vector<std::string> TitleParams{}, SubtitleParams{}, MessageParams{};
  std::string Data{};  // Passed to the game when the player opens it through this notification.
};

}  // namespace Aldoran::Notifications
