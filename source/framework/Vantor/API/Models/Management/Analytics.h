#pragma once
#include "framework/Vantor/API/Models/Analytics.h"

namespace Aldoran::Vantor::API::Models {

// Sets the version of an event type.
struct AnalyticsEventTypeVersion {
  Text eventType;
  std::int64_t version = 0;
};

// Whether live debugging of a player's events is on, and until when.
struct LiveDebuggingResponse {
  bool isEnabled = false;
  std::optional<std::int64_t> expirationDate;
};

// The validation of an event against its schema.
struct GameDataAnalyticsValidation {
  Shared<GameDataAnalyticsBody> event;
  bool valid = false;
  Text errors;
};

// A captured event with its validation.
struct LiveDebuggingGameDataAnalyticsBody {
  std::int64_t timestamp = 0;
  Text eventType;
  std::int32_t eventTypeVersion = 0;
  Text userId;
  Text sessionId;
  Text eventId;
  std::optional<bool> timestampReliable;
  Json data;
  Shared<GameDataAnalyticsValidation> validation;
};

// How an event was sent.
struct AnalyticsRequestOptions {
  std::optional<bool> isSentFromClient;
};

// One captured event with its options.
struct LiveDebuggingEntity {
  Shared<LiveDebuggingGameDataAnalyticsBody> event;
  Shared<AnalyticsRequestOptions> options;
};

// The events captured by live debugging.
struct LiveDebuggingEntities {
  List<LiveDebuggingEntity> list;
};

}  // namespace Aldoran::Vantor::API::Models
