#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/Reports.h"
#include "framework/Vantor/API/Models/Management/Segmentation.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetCampaignConfig {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/campaigns"};
  using Success = Models::CampaignConfig;
};

struct ManagementGetCampaign {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/campaigns/{campaignId}"};
  using Success = Models::OneCampaignConfigResponse;
  struct Path {
    Required<Text> campaignId;
  } path;
};

struct ManagementGetSegmentationEnabled {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/enabled"};
  using Success = Models::SegmentationEnabled;
};

struct ManagementUpdateCampaign {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/campaign"};
  using Success = Models::NewVersion;
  Shared<Models::Campaign> body;
};

struct ManagementDeleteCampaign {
  static constexpr Endpoint endpoint{Delete, "/management/segmentation/campaigns/{campaignId}"};
  using Success = Models::Campaign;
  struct Path {
    Required<Text> campaignId;
  } path;
  Shared<Models::DeleteCampaign> body;
};

struct ManagementGetSegmentConfig {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/segments"};
  using Success = Models::SegmentConfig;
};

struct ManagementUpdateSegmentConfig {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/segment"};
  using Success = Models::NewVersion;
  Shared<Models::SegmentDefinition> body;
};

struct ManagementDeleteSegmentConfig {
  static constexpr Endpoint endpoint{Delete, "/management/segmentation/segments/{segmentId}"};
  using Success = Models::SegmentDefinition;
  struct Path {
    Required<Text> segmentId;
  } path;
  Shared<Models::SegmentationVersion> body;
};

struct ManagementPostTargetedUsersIntoS3File {
  static constexpr Endpoint endpoint{Post, "/management/segmentation/segment/targeted-users"};
  Shared<Models::SetTargetedUserIdsBody> body;
};

struct ManagementGetTargetedUsersFromS3File {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/segment/targeted-users/{filename}"};
  using Success = List<Text>;
  struct Path {
    Required<Text> filename;
  } path;
};

struct ManagementGetActionsConfig {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/actions"};
  using Success = Models::ActionConfig;
};

struct ManagementUpdateActionConfig {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/action"};
  using Success = Models::NewVersion;
  Shared<Models::ActionDefinition> body;
};

struct ManagementDeleteActionConfig {
  static constexpr Endpoint endpoint{Delete, "/management/segmentation/actions/{actionId}"};
  using Success = Models::ActionDefinition;
  struct Path {
    Required<Text> actionId;
  } path;
  Shared<Models::SegmentationVersion> body;
};

struct GetAggregationInfo {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/aggregation/info"};
  using Success = List<Models::AggregationInfoResponse>;
  Shared<Models::AggregationQuery> body;
};

struct ManagementGetActionNames {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/actionNames"};
  using Success = Models::ActionNamesResponse;
};

struct ManagementGetTriggerNames {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/triggerNames"};
  using Success = Models::TriggerNamesResponse;
};

struct ManagementGetTriggerDefinitions {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/triggerDefinitions"};
  using Success = Models::TriggerDefinitions;
};

struct ManagementGetSegmentationEvents {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/events"};
  using Success = Models::EventDefinitions;
};

struct ManagementSynchronizeCampaign {
  static constexpr Endpoint endpoint{Post, "/management/segmentation/campaigns/synchronize"};
  using Success = Models::ManagementSynchronizeCampaignResponse;
  struct Query {
    std::optional<bool> confirmation;
  } query;
  Shared<Models::SegmentationCampaignSynchBody> body;
};

struct ManagementRollbackSynch {
  static constexpr Endpoint endpoint{
      Post, "/management/segmentation/campaigns/{campaignId}/synchs/{synchId}/rollback"};
  struct Path {
    Required<Text> synchId;
    Required<Text> campaignId;
  } path;
};

struct ManagementListSynch {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/campaigns/{campaignId}/synchs"};
  using Success = Models::ManagementListSynchResponse;
  struct Path {
    Required<Text> campaignId;
  } path;
  struct Query {
    Text nextPageAfter;
    std::optional<float> limit;
  } query;
};

struct ManagementGetSegmentsForUser {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/user/{userId}/segments"};
  using Success = Models::UserSegmentsResponse;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementSetSegmentsForUser {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/user/{userId}/segments"};
  using Success = Models::UserSegmentsResponse;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::UpdateUserSegmentsBody> body;
};

struct ManagementClearIsInSegmentStatus {
  static constexpr Endpoint endpoint{Delete, "/management/segmentation/user/{userId}/segments"};
  using Success = Models::UserSegmentsResponse;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::ClearUserSegmentsBody> body;
};

struct ManagementGetAggregationNames {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/aggregations"};
  using Success = Models::AggregationNamesResponse;
};

struct ManagementGetEventTypesProperties {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/eventTypes/properties"};
  using Success = Models::AvailablePropertiesByEventTypeResponse;
};

struct ManagementGetAggregationInstructions {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/aggregations/instructions"};
  using Success = Models::AggregationsByEventType;
};

struct ManagementPutAggregationInstructions {
  static constexpr Endpoint endpoint{Put, "/management/segmentation/eventTypes/aggregations"};
  using Success = Models::UpdatedEventTypeAggregations;
  Shared<Models::AggregationsByEventType> body;
};

struct ManagementPostCreateReport {
  static constexpr Endpoint endpoint{Post, "/management/segmentation/report"};
  using Success = Models::CreateReportResponse;
  Shared<Models::CreateReportBody> body;
};

struct ManagementGetReportStatus {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/query/{queryExecutionId}/status"};
  using Success = Models::ReportQueryExecutionStatus;
  struct Path {
    Required<Text> queryExecutionId;
  } path;
};

struct ManagementGetPresignedUrl {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/query/{queryExecutionId}/presignedUrl"};
  struct Path {
    Required<Text> queryExecutionId;
  } path;
};

struct ManagementGetReports {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/query/{queryExecutionId}/reports"};
  using Success = Models::ReportsResponse;
  struct Path {
    Required<Text> queryExecutionId;
  } path;
};

struct ManagementGetQueryExecutionHistory {
  static constexpr Endpoint endpoint{Get, "/management/segmentation/query/{segmentId}/queryExecutionHistory"};
  using Success = Models::ReportsHistoryResponse;
  struct Path {
    Required<Text> segmentId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
