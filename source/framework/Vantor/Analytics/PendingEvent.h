#pragma once
#include "engine/reflection/Text.h"

namespace Aldoran::Vantor::Analytics {

// An event from before the user or the backend's time was known. Its text has tags in the places of the
// missing values.
struct PendingEvent {
  static constexpr const char* userIdTag = "##UNK_UID##";
  static constexpr const char* timestampTag = "##TS##";
  static constexpr const char* timestampReliableTag = "##TS_RELIABLE##";

  bool pendingUser = false;
  bool pendingTime = false;
  Text mtTimeSession;       // The session of the steady clock in which it was created.
  std::int64_t mtTime = 0;  // When it was created: seconds of the steady clock.
  // When it was created: Unix seconds of the device's clock, which the player can change.
  std::int64_t unreliableTime = 0;
  Text serializedEvent;

  bool IsReady() const { return !pendingUser && !pendingTime; }
  void SetUser(const Text& userId);
  void SetTime(std::int64_t timestamp, bool isReliable);
};

}  // namespace Aldoran::Vantor::Analytics
