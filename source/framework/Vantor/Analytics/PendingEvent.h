#pragma once
#include "engine/reflection/Text.h"

namespace Aldoran::Vantor::Analytics {

// An event from before the user or the backend's time was known. Tags hold the place of what its text lacks.
struct PendingEvent {
  static constexpr const char* userIdTag = "##UNK_UID##";
  static constexpr const char* timestampTag = "##TS##";
  static constexpr const char* timestampReliableTag = "##TS_RELIABLE##";

  bool pendingUser = false;
  bool pendingTime = false;
  Text mtTimeSession;               // When it was made, by the steady clock.
  std::int64_t mtTime = 0;          // Seconds.
  std::int64_t unreliableTime = 0;  // By the device's clock; Unix seconds.
  Text serializedEvent;

  bool IsReady() const { return !pendingUser && !pendingTime; }
  void SetUser(const Text& userId);
  void SetTime(std::int64_t timestamp, bool isReliable);
};

}  // namespace Aldoran::Vantor::Analytics
