#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

namespace Aldoran::Vantor::API::Version {

struct GetVersion {
  static constexpr Endpoint endpoint{Get, "/version"};
  using Success = Models::Version;
};

}  // namespace Aldoran::Vantor::API::Version
