#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

namespace Aldoran::Vantor::API::Healthcheck {

struct Check {
  static constexpr Endpoint endpoint{Get, "/healthcheck"};
  using Success = Models::HealthCheck;
};

struct Checkfull {
  static constexpr Endpoint endpoint{Get, "/healthcheck/full"};
  using Success = Models::FullHealthCheck;
};

}  // namespace Aldoran::Vantor::API::Healthcheck
