#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Progression.h"

namespace Aldoran::Vantor::API::Progression {

struct UpdateProgressionGroup {
  static constexpr Endpoint endpoint{Post, "/progression/groups/{objectId}"};
  using Success = Models::UpdateProgressionGroupResponse;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::UpdateProgressionGroupsBody> body;
};

struct ResetProgressionGroup {
  static constexpr Endpoint endpoint{Delete, "/progression/groups/{objectId}"};
  using Success = Models::ResetProgressionGroupResponse;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::ResetProgressionGroupBody> body;
};

struct UpdateExperience {
  static constexpr Endpoint endpoint{Post, "/progression/experience"};
  using Success = Models::UpdateExperienceProgressionGroupsResponse;
  Shared<Models::UpdateExperienceProgressionGroupsBody> body;
};

}  // namespace Aldoran::Vantor::API::Progression
