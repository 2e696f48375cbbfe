#pragma once
#include "engine/core/Guid.h"
#include "framework/Vantor/Analytics/IEvent.h"

namespace Aldoran::Vantor::Analytics {

// An event in the form in which it is sent.
struct SerializableEvent {
  Text eventId;
  Text eventType;
  std::int32_t eventTypeVersion = 0;
  Text sessionId;
  Text userId;
  Json timestamp;  // Unix seconds.
  Json timestampReliable;
  Json data;

  static SerializableEvent Of(const IEvent& event, const Text& sessionId) {
    return {.eventId = newGuid(),
            .eventType = event.GetType(),
            .eventTypeVersion = event.GetTypeVersion(),
            .sessionId = sessionId,
            .data = event.GetData()};
  }
};

}  // namespace Aldoran::Vantor::Analytics
