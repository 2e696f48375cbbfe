#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Inventories.h"

namespace Aldoran::Vantor::API::Models {

struct UpdateProgressionGroupsBody {
  std::int32_t version = 0;
  Json metadata;
};

struct UpdateProgressionGroupResponse {
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

struct ResetProgressionGroupBody {
  std::optional<std::int32_t> version;
};

struct ResetProgressionGroupResponse {
  Text objectId;
  Text version;
  Text schemaVersion;
  Json data;
};

struct UpdateExperienceProgressionGroupBody {
  Text objectId;
  std::int32_t experience = 0;
  std::int32_t version = 0;
};

// Adds experience to several progression groups.
struct UpdateExperienceProgressionGroupsBody {
  List<UpdateExperienceProgressionGroupBody> groupExperiences;
};

struct UpdateExperienceProgressionGroupResponse {
  Text objectId;
  std::int64_t version = 0;
  std::optional<std::int64_t> schemaVersion;
  Json data;
};

struct UpdateExperienceProgressionGroupsResponse {
  List<UpdateExperienceProgressionGroupResponse> list;
};

// A counter of the backend.
struct CounterDefinition {
  Text id;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  std::optional<bool> secure;
  bool persistent = false;
  std::int64_t count = 0;
  std::optional<std::int64_t> maximum;
};

// Adds a quantity to a goal.
struct ContributeGoal {
  std::int64_t quantity = 0;
};

// Starts an objective of a scenario.
struct ScenarioStart {
  Json customData;
};

// What starting the objective cost, and the scenario's state.
struct StartScenarioResponse {
  List<UpdateWallet> updatedWallet;
  List<ConsumedInventory> updatedInventory;
  Json scenario;
};

// Completes an objective of a scenario.
struct ScenarioComplete {
  Json customData;
  std::optional<bool> success;
};

// The scenario's state after the completion.
struct CompleteScenarioResponse {
  Json scenario;
};

}  // namespace Aldoran::Vantor::API::Models
