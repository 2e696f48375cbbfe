#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Moderation.h"
#include "framework/Vantor/API/Models/Moderation.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementUpdateBatchFeedback {
  static constexpr Endpoint endpoint{Put, "/management/feedback/updateBatch"};
  using Success = Models::FeedbackUpdateList;
  Shared<Models::FeedbackUpdateList> body;
};

struct ManagementSetAllToStateFeedback {
  static constexpr Endpoint endpoint{Put, "/management/feedback/setAllToState"};
  using Success = Models::FeedbackStatePayload;
  Shared<Models::FeedbackStatePayload> body;
};

struct ManagementUpdateFeedback {
  static constexpr Endpoint endpoint{Put, "/management/feedback/{feedbackId}"};
  using Success = Models::Feedback;
  struct Path {
    Required<Text> feedbackId;
  } path;
  Shared<Models::FeedbackUpdatePayload> body;
};

struct ManagementSearchAllFeedback {
  static constexpr Endpoint endpoint{Get, "/management/feedback/search"};
  using Success = Models::FeedbackList;
  struct Query {
    Text type;
    Text userId;
    Text entityId;
    Text platformId;
    Text reason;
    Text state;
    std::optional<float> startDate;
    std::optional<float> endDate;
    std::optional<float> limit;
    std::optional<float> offset;
  } query;
};

struct ManagementGetAllMostReportedFeedback {
  static constexpr Endpoint endpoint{Get, "/management/feedback/mostReported"};
  using Success = Models::FeedbackMostReported;
  struct Query {
    Text type;
    Text reason;
    Text platformId;
    std::optional<float> startDate;
    std::optional<float> endDate;
    Text state;
    std::optional<float> limit;
  } query;
};

struct ManagementGetFeedback {
  static constexpr Endpoint endpoint{Get, "/management/feedback/{feedbackId}"};
  using Success = Models::Feedback;
  struct Path {
    Required<Text> feedbackId;
  } path;
};

struct ManagementSearchFeedback {
  static constexpr Endpoint endpoint{Get, "/management/feedback/{type}/search"};
  using Success = Models::FeedbackList;
  struct Path {
    Required<Text> type;
  } path;
  struct Query {
    Text userId;
    Text entityId;
    Text platformId;
    Text reason;
    Text state;
    std::optional<float> startDate;
    std::optional<float> endDate;
    std::optional<float> limit;
    std::optional<float> offset;
  } query;
};

struct ManagementGetMostReportedFeedback {
  static constexpr Endpoint endpoint{Get, "/management/feedback/{type}/getMostReported"};
  using Success = Models::FeedbackMostReported;
  struct Path {
    Required<Text> type;
  } path;
  struct Query {
    Text reason;
    std::optional<float> startDate;
    std::optional<float> endDate;
    std::optional<float> limit;
  } query;
};

struct GetProfanityLists {
  static constexpr Endpoint endpoint{Get, "/management/{componentName}/profanityFilters"};
  using Success = Models::ProfanityData;
  struct Path {
    Required<Text> componentName;
  } path;
  struct Query {
    Text language;
  } query;
};

struct PutProfanityLists {
  static constexpr Endpoint endpoint{Put, "/management/{componentName}/profanityFilters"};
  using Success = List<Models::ProfanityData>;
  struct Path {
    Required<Text> componentName;
  } path;
  List<Models::ProfanityData> body;
};

}  // namespace Aldoran::Vantor::API::Management
