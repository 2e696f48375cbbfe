#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Scheduler.h"

namespace Aldoran::Vantor::API::Management {

struct ScheduleRequest {
  static constexpr Endpoint endpoint{Post, "/management/requestScheduler/schedule"};
  using Success = Models::ScheduleRequestResponse;
  Shared<Models::ScheduleRequestBody> body;
};

struct GetScheduledRequestsV2 {
  static constexpr Endpoint endpoint{Get, "/management/requestScheduler/scheduledRequests"};
  using Success = Models::GetAllScheduledRequestsResponse;
  struct Query {
    std::optional<float> limit;
    Text exclusiveStartKey;
  } query;
};

struct GetScheduledRequestsLogs {
  static constexpr Endpoint endpoint{Get, "/management/requestScheduler/scheduledRequestsLogs"};
  using Success = Models::GetAllScheduledRequestsLogsResponse;
  struct Query {
    std::optional<float> limit;
    Text nextToken;
    Text logStreamNamePrefix;
    std::optional<float> startTime;
    std::optional<float> endTime;
    Text filterPattern;
    std::optional<bool> interleaved;
  } query;
};

struct DeleteScheduledRequest {
  static constexpr Endpoint endpoint{Delete, "/management/requestScheduler/{scheduledRequestId}"};
  struct Path {
    Required<Text> scheduledRequestId;
  } path;
};

struct CancelScheduledRequest {
  static constexpr Endpoint endpoint{Put, "/management/requestScheduler/{scheduledRequestId}/cancel"};
  using Success = Models::GetAllScheduledRequestsResponseItem;
  struct Path {
    Required<Text> scheduledRequestId;
  } path;
};

struct GetScheduledRequests {
  static constexpr Endpoint endpoint{Get, "/management/scheduledRequests"};
  using Success = Models::ScheduledRequests;
};

struct ScheduledRequestsWithPagination {
  static constexpr Endpoint endpoint{Get, "/management/scheduledRequestsV2"};
  using Success = Models::ScheduledRequestsWithPagination;
  struct Query {
    std::optional<std::int32_t> limit;
    Text statusKey;
    Text requestId;
    Text lastEvaluatedKey;
  } query;
};

}  // namespace Aldoran::Vantor::API::Management
