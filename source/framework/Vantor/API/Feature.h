#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

namespace Aldoran::Vantor::API::Feature {

struct GetFeatureStatus {
  static constexpr Endpoint endpoint{Get, "/feature/status/{feature}"};
  using Success = Models::FeatureStatus;
  struct Path {
    Required<Text> feature;
  } path;
};

struct ListFeatureStatus {
  static constexpr Endpoint endpoint{Get, "/feature/status"};
  using Success = Models::FeatureStatusList;
};

}  // namespace Aldoran::Vantor::API::Feature
