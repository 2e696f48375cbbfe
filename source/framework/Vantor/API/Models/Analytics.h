#pragma once

namespace Aldoran::Vantor::API::Models {

// One analytics event.
struct GameDataAnalyticsBody {
  std::int64_t timestamp = 0;
  Text eventType;
  std::int32_t eventTypeVersion = 0;
  Text userId;
  Text sessionId;
  Text eventId;
  std::optional<bool> timestampReliable;
  Json data;
};

// The id under which the delivery stream stored one event.
struct FirehoseRecordId {
  Text RecordId;
};

// The delivery stream's answer to a batch.
struct FirehoseRequestResponse {
  std::optional<std::int64_t> FailedPutCount;  // Events that were not stored.
  List<FirehoseRecordId> RequestResponses;     // One for each event, in the order sent.
};

// A batch of events, second form.
struct GameDataAnalyticsBatchBody {
  List<GameDataAnalyticsBody> events;
};

// A batch of log entries.
struct GameLogsBatchBody {
  List<Json> data;
};

struct AnalyticsEventTypeConfig {
  std::int64_t version = 0;
  std::optional<bool> mergeWithExisting;
  std::optional<bool> allowOverwrite;
  Json events;
};

// The definition of one analytics event type.
struct EventTypeDefinition {
  bool enabled = false;
  bool vantorEvent = false;
  bool serverSideEvent = false;
  std::optional<bool> deprecatedOnServer;
  List<Json> schemas;
};

}  // namespace Aldoran::Vantor::API::Models
