#pragma once

namespace Aldoran::Vantor::API::Models {

struct AggregationQuery {
  Text query;
};

struct AggregationInfoResponse {};

// The aggregation names by event type.
struct AggregationNamesResponse {
  Json aggregationsByEventType;
};

struct AvailablePropertiesByEventTypeResponse {};

// The aggregation instructions by event type.
struct AggregationsByEventType {};

// One aggregation of an event property.
struct AggregationInstruction {
  Text property;
  Text aggregationType;
  Text aggregationResultName;
};

// Whether to aggregate earlier events too.
struct ProcessHistorical {
  bool loadHistorical = false;
  List<float> tableVersions;
};

struct EventTypeAggregationsItem {
  Text eventType;
  float fromVersion = 0;
  List<AggregationInstruction> aggregations;
  Shared<ProcessHistorical> processHistorical;
};

// The event types whose aggregations changed.
struct UpdatedEventTypeAggregations {
  List<EventTypeAggregationsItem> updatedEventTypesAggregations;
};

// Starts a report of a segment.
struct CreateReportBody {
  Text segmentId;
};

// The id of the report's query.
struct CreateReportResponse {
  Text queryExecutionId;
};

// The state of a report's query.
struct ReportQueryExecutionStatus {
  Text queryExecutionId;
  Text outputLocation;
  Text state;
  Text submissionDateTime;
  Text completionDateTime;
};

struct ReportsResponse {
  Text resultSet;
};

// The earlier queries of a segment.
struct ReportsHistoryResponse {
  List<ReportQueryExecutionStatus> queryExecutionHistory;
};

}  // namespace Aldoran::Vantor::API::Models
