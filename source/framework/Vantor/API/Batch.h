#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

// Several requests in one.
namespace Aldoran::Vantor::API::Batch {

struct Batch {
  static constexpr Endpoint endpoint{Post, "/batch"};
  Shared<Models::BatchBody> body;
};

}  // namespace Aldoran::Vantor::API::Batch
