#pragma once

namespace Aldoran::Vantor::API::Models {

// Whether segmentation is on.
struct SegmentationEnabled {
  bool segmentationEnabled = false;
};

struct ActionInSubdivision {
  Text id;
};

struct EventInSubdivision {
  Text id;
};

// A share of a segment with its actions and events.
struct Subdivision {
  List<ActionInSubdivision> actions;
  List<EventInSubdivision> events;
  std::optional<float> percentage;
};

// A segment of a campaign, split into subdivisions.
struct Segment {
  Text id;
  Text name;
  Text seed;
  List<Subdivision> subdivisions;
};

// A segmentation campaign: its time window, recurrence, segments and priority.
struct Campaign {
  Text category;
  Text id;
  Text name;
  std::int64_t startDate = 0;
  std::optional<std::int64_t> duration;
  std::optional<std::int64_t> previewDuration;
  std::optional<std::int64_t> expirationDuration;
  bool recurrent = false;
  std::optional<std::int64_t> cooldown;
  bool serverTime = false;
  Text clientStartDate;
  Text clientStartDateTimePreference;
  List<Segment> segments;
  std::int64_t priority = 0;
  std::int64_t version = 0;
  std::optional<bool> paused;
};

struct CampaignConfig {
  List<Campaign> campaigns;
};

struct OneCampaignConfigResponse {
  Shared<Campaign> campaign;
};

// The configuration version after a change.
struct NewVersion {
  float newVersion = 0;
};

// Names a configuration entry at a version.
struct ConfigIdentifier {
  Text id;
  float version = 0;
};

// Deletes a campaign with its segments and actions, at a configuration version.
struct DeleteCampaign {
  float version = 0;
  List<ConfigIdentifier> segments;
  List<ConfigIdentifier> actions;
};

// The configuration version a change applies to.
struct SegmentationVersion {
  float version = 0;
};

// A segment definition: how its players are chosen.
struct SegmentDefinition {
  Text category;
  Text id;
  Text name;
  Text segmentType;
  Text targetedUsersS3Filename;
  std::optional<std::int64_t> maxSize;
  Text query;
  Json queryBuilderData;
  std::int64_t version = 0;
  std::optional<bool> default_;
  Json jsonLogicRule;  // In the form of JSON Logic.
  List<Text> queryExecutionIds;
};

// The segment definitions.
struct SegmentConfig {
  List<SegmentDefinition> segments;
};

// Stores the targeted account ids of a segment.
struct SetTargetedUserIdsBody {
  List<Text> userIds;
  Text filename;
};

// A trigger of segmentation actions.
struct TriggerDefinition {
  Text triggerName;
  std::optional<bool> isCustomArgumentSupported;
};

// A segmentation action: what it does, when it fires and with what data.
struct ActionDefinition {
  Text category;
  Text id;
  Text name;
  bool onlyOnce = false;
  Shared<TriggerDefinition> trigger;
  Text customArgument;
  Text actionToExecute;
  Json data;
  std::int64_t priority = 0;
  std::int64_t version = 0;
};

// The segmentation actions.
struct ActionConfig {
  List<ActionDefinition> actions;
};

struct TriggerDefinitions {
  List<TriggerDefinition> triggerDefinitions;
};

struct TriggerNamesResponse {
  List<Text> triggers;
};

struct ActionNamesResponse {
  List<Text> actions;
};

// The inbox message at an event's start or end.
struct EventMessage {
  Text body;
  Text title;
  List<Text> tag;
  std::optional<std::int32_t> secondsUntilExpiry;
  std::optional<std::int32_t> secondsAfterReadUntilExpire;
  std::optional<std::int64_t> received;
  Text flag;
};

// An event of segmentation: its time window, messages and components.
struct EventDefinition {
  Text id;
  Text groupId;
  std::int64_t startDate = 0;
  std::int64_t endDate = 0;
  Shared<EventMessage> messageUponStart;
  Shared<EventMessage> messageUponEnd;
  Json components;
  Json gameSpecificData;
  std::optional<bool> isForContentModifier;
};

// The event definitions of segmentation.
struct EventDefinitions {
  List<EventDefinition> eventDefinitions;
};

// Copies a campaign with its segments and actions from another environment.
struct SegmentationCampaignSynchBody {
  Text sourceEnv;
  Shared<Campaign> campaign;
  List<SegmentDefinition> segments;
  List<ActionDefinition> actions;
};

// One synchronisation of a campaign.
struct SynchSnapshot {
  Text campaignId;
  float campaignVersion = 0;
  Text filename;
  Text synchId;
  Text email;
  std::int64_t createdAt = 0;
  Text sourceEnv;
};

// The snapshot taken by a synchronisation.
struct ManagementSynchronizeCampaignResponse {
  Shared<SynchSnapshot> snapshot;
};

// The synchronisations of a campaign.
struct ManagementListSynchResponse {
  List<SynchSnapshot> items;
  std::int64_t total = 0;
  Text nextPageToken;
};

// Whether a player is in one segment, and whether the administration set it.
struct UserIsInSegment {
  bool isInSegment = false;
  Text name;
  Text id;
  bool setByManagement = false;
};

struct UserSegmentsResponse {
  List<UserIsInSegment> userSegments;
};

// Puts a player in or out of one segment.
struct UserSegmentOverride {
  Text id;
  bool isInSegment = false;
};

// Puts a player in or out of segments.
struct UpdateUserSegmentsBody {
  List<UserSegmentOverride> updates;
};

// Removes a player's segment overrides.
struct ClearUserSegmentsBody {
  List<Text> segmentIds;
};

}  // namespace Aldoran::Vantor::API::Models
