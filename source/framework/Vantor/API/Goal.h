#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Progression.h"

namespace Aldoran::Vantor::API::Goal {

struct Contribute {
  static constexpr Endpoint endpoint{Post, "/goal/{goalId}"};
  struct Path {
    Required<Text> goalId;
  } path;
  Shared<Models::ContributeGoal> body;
};

struct GetTotal {
  static constexpr Endpoint endpoint{Get, "/goal/{goalId}"};
  struct Path {
    Required<Text> goalId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Goal
