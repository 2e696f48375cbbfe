#pragma once
#include "engine/time/DateTime.h"
#include "framework/Names.h"

namespace Aldoran::Notifications {

// What a feature of the game wants the player to be told while he is away:
//
//   NotificationData{"StaminaRefillTemplate", refillTime}
struct NotificationData {
  std::string Identifier;  // Names the NotificationTemplate that has the texts.
  DateTime FireTime;       // Local.
  // Values for the placeholders of the texts.
  std::vector<std::string> TitleParams{}, SubtitleParams{}, MessageParams{};
  std::string Data{};  // For the game, when the player comes back with this notification.
};

}  // namespace Aldoran::Notifications
