#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Progression.h"

namespace Aldoran::Vantor::API::Scenario {

struct StartScenario {
  static constexpr Endpoint endpoint{Post, "/scenario/{scenarioId}/objective/{objectiveId}/start"};
  using Success = Models::StartScenarioResponse;
  struct Path {
    Required<Text> scenarioId;
    Required<Text> objectiveId;
  } path;
  Shared<Models::ScenarioStart> body;
};

struct CompleteScenario {
  static constexpr Endpoint endpoint{Post, "/scenario/{scenarioId}/objective/{objectiveId}/complete"};
  using Success = Models::CompleteScenarioResponse;
  struct Path {
    Required<Text> scenarioId;
    Required<Text> objectiveId;
  } path;
  Shared<Models::ScenarioComplete> body;
};

}  // namespace Aldoran::Vantor::API::Scenario
