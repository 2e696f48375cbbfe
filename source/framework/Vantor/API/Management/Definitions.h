#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ActionQueues.h"
#include "framework/Vantor/API/Models/Catalog.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/API/Models/Management/Definitions.h"
#include "framework/Vantor/API/Models/Progression.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetAchievement {
  static constexpr Endpoint endpoint{Get, "/management/achievement"};
  using Success = List<Models::Achievement>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementInsertAchievement {
  static constexpr Endpoint endpoint{Put, "/management/achievement"};
  struct Query {
    Text variant;
    std::optional<bool> overwrite;
  } query;
  Shared<Models::Achievements> body;
};

struct ManagementGetActionTypes {
  static constexpr Endpoint endpoint{Get, "/management/actionTypes"};
  using Success = Models::ActionTypes;
};

struct ManagementGetActionQueueTypes {
  static constexpr Endpoint endpoint{Get, "/management/actionQueueTypes"};
  using Success = Models::ActionQueueTypes;
};

struct ManagementGetActionQueuesForUser {
  static constexpr Endpoint endpoint{Get, "/management/actionQueue/all"};
  using Success = Models::ActionQueueInstanceList;
  struct Query {
    Required<Text> userId;
  } query;
};

struct ManagementPutActionQueuesForUser {
  static constexpr Endpoint endpoint{Put, "/management/actionQueue"};
  using Success = Models::ActionQueueInstanceList;
  Shared<Models::PutActionQueueForUseParam> body;
};

struct ManagementGetCatalog {
  static constexpr Endpoint endpoint{Get, "/management/catalog"};
  using Success = List<Models::Item>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementInsertCatalog {
  static constexpr Endpoint endpoint{Put, "/management/catalog"};
  struct Query {
    Text variant;
    std::optional<bool> overwrite;
  } query;
  Shared<Models::Catalog> body;
};

struct ManagementDeleteCatalog {
  static constexpr Endpoint endpoint{Delete, "/management/catalog"};
  struct Query {
    Text variant;
  } query;
};

struct ManagementCreateCommunityGoal {
  static constexpr Endpoint endpoint{Post, "/management/goal"};
  Shared<Models::CommunityGoal> body;
};

struct ManagementFindOneCommunityGoal {
  static constexpr Endpoint endpoint{Get, "/management/goal/{id}"};
  using Success = Models::CommunityGoal;
  struct Path {
    Required<Text> id;
  } path;
};

struct ManagementFindCommunityGoalByStatus {
  static constexpr Endpoint endpoint{Get, "/management/goal"};
  using Success = Models::CommunityGoalEntries;
  struct Query {
    Required<Text> status;
    std::optional<std::int32_t> limit;
    Text page;
  } query;
};

struct ManagementGetConsent {
  static constexpr Endpoint endpoint{Get, "/management/consent"};
  using Success = List<Models::Consent>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementCreateCounter {
  static constexpr Endpoint endpoint{Post, "/management/counter"};
  using Success = Models::CounterDefinition;
  Shared<Models::CounterCreationBody> body;
};

struct ManagementModifyCounter {
  static constexpr Endpoint endpoint{Put, "/management/counter"};
  using Success = Models::CounterDefinition;
  Shared<Models::CounterModificationBody> body;
};

struct ManagementDeleteCounter {
  static constexpr Endpoint endpoint{Delete, "/management/counter/{counterId}"};
  using Success = Models::CounterDefinition;
  struct Path {
    Required<Text> counterId;
  } path;
};

struct ManagementListCounters {
  static constexpr Endpoint endpoint{Get, "/management/counter"};
  using Success = Models::CounterDefinition;
  struct Query {
    Text page;
    std::optional<float> limit;
  } query;
};

struct ManagementInsertEvent {
  static constexpr Endpoint endpoint{Put, "/management/event"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::EventUpsertInfo> body;
};

struct ManagementFindAllEvents {
  static constexpr Endpoint endpoint{Get, "/management/events"};
  struct Query {
    Text variant;
  } query;
};

struct ManagementGetEvent {
  static constexpr Endpoint endpoint{Get, "/management/event/{eventId}"};
  struct Path {
    Required<Text> eventId;
  } path;
};

struct ManagementDeleteEvent {
  static constexpr Endpoint endpoint{Delete, "/management/event/{eventId}"};
  struct Path {
    Required<Text> eventId;
  } path;
};

struct ManagementGetHappyhours {
  static constexpr Endpoint endpoint{Get, "/management/happyHour"};
  using Success = List<Models::HappyHour>;
};

struct ManagementInsertHappyHours {
  static constexpr Endpoint endpoint{Put, "/management/happyHour"};
  struct Query {
    std::optional<bool> overwrite;
  } query;
  Shared<Models::HappyHour> body;
};

struct ManagementDeleteHappyHours {
  static constexpr Endpoint endpoint{Delete, "/management/happyHour"};
  Shared<Models::HappyHourIds> body;
};

struct ManagementGetLootTables {
  static constexpr Endpoint endpoint{Get, "/management/lootTable"};
  using Success = List<Models::LootTable>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementGetLootTableById {
  static constexpr Endpoint endpoint{Get, "/management/lootTable/{lootTableId}"};
  using Success = Models::LootTable;
  struct Path {
    Required<Text> lootTableId;
  } path;
  struct Query {
    Text variant;
  } query;
};

struct ManagementInsertLootTable {
  static constexpr Endpoint endpoint{Put, "/management/lootTable"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::LootTableList> body;
};

struct ManagementDeleteLootTable {
  static constexpr Endpoint endpoint{Delete, "/management/lootTable"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::LootTableIds> body;
};

struct GetRetentionRewardCalendars {
  static constexpr Endpoint endpoint{Get, "/management/calendars"};
  using Success = Json;
  struct Query {
    Text variant;
  } query;
};

struct InsertRetentionRewardCalendars {
  static constexpr Endpoint endpoint{Put, "/management/calendars"};
  struct Query {
    Text variant;
  } query;
  Shared<Models::RetentionRewardCalendars> body;
};

struct DeleteRetentionRewardCalendar {
  static constexpr Endpoint endpoint{Delete, "/management/calendars"};
  struct Query {
    Text calendarId;
    Text variant;
  } query;
};

struct ManagementGetScenarioDefinitions {
  static constexpr Endpoint endpoint{Get, "/management/scenario"};
  using Success = List<Models::ScenarioDefinition>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementGetScenarioDefinitionById {
  static constexpr Endpoint endpoint{Get, "/management/scenario/{scenarioId}"};
  using Success = Models::ScenarioDefinition;
  struct Path {
    Required<Text> scenarioId;
  } path;
  struct Query {
    Text variant;
  } query;
};

struct ManagementInsertScenarioDefinition {
  static constexpr Endpoint endpoint{Put, "/management/scenario"};
  struct Query {
    Text variant;
    std::optional<bool> overwrite;
  } query;
  Shared<Models::ScenarioDefinition> body;
};

}  // namespace Aldoran::Vantor::API::Management
