#pragma once

namespace Aldoran::Vantor::API::Models {

// Schedules a request to the backend.
struct ScheduleRequestBody {
  std::int64_t schedule = 0;  // When to send it.
  Text route;
  Text method;
  List<Text> query;
  Json body;
  Json headers;
  std::optional<float> errorCode;
  List<float> expectedCodes;
  Text nickName;
};

// The id of the scheduled request.
struct ScheduleRequestResponse {
  Text scheduledRequestId;
};

// One scheduled request with its state.
struct GetAllScheduledRequestsResponseItem {
  Text scheduledRequestId;
  Text requestStatus;
  std::int64_t schedule = 0;
  Text route;
  Text method;
  List<Text> query;
  Json body;
  Json headers;
  std::optional<float> errorCode;
  List<float> expectedCodes;
  Text nickName;
};

struct GetAllScheduledRequestsResponse {
  List<GetAllScheduledRequestsResponseItem> items;
  Text lastEvaluatedKey;
};

// One log event.
struct GetAllScheduledRequestsLogsResponseItem {
  Text logStreamName;
  std::optional<float> timestamp;
  Text message;
  std::optional<float> ingestionTime;
  Text eventId;
};

// One page of the scheduler's log.
struct GetAllScheduledRequestsLogsResponse {
  List<GetAllScheduledRequestsLogsResponseItem> events;
  Text nextToken;
};

// The data of a scheduled request in the older form.
struct ScheduleDataRequest {
  float schedule = 0;
  Text route;
  Text method;
  List<Text> query;
  Text body;
  Json headers;
  std::optional<float> errorCode;
  Text errorMessage;
  List<Text> expectedCodes;
  Text nickname;
};

// One scheduled request in the older form.
struct ScheduleDataRequests {
  Text requestId;
  Shared<ScheduleDataRequest> data;
};

// The scheduled requests in the older form.
struct ScheduledRequests {
  List<ScheduleDataRequests> requestsArray;
};

// One page of scheduled requests in the older form.
struct ScheduledRequestsWithPagination {
  List<ScheduleDataRequests> list;
  Text lastEvaluatedKey;
};

// A scheduled job and its last run.
struct TaskLaunchInfo {
  Text taskId;
  Text created;
  Text status;
  Text lastUpdated;
  Text velmaroId;
  Text query;
  Text errorMessage;
};

}  // namespace Aldoran::Vantor::API::Models
