#pragma once
#include "framework/Vantor/API/Endpoint.h"

namespace Aldoran::Vantor::API::CustomModelsDocs {

struct CustomModelsDocs {
  static constexpr Endpoint endpoint{Get, "/customModelsDocs"};
  using Success = Json;
};

}  // namespace Aldoran::Vantor::API::CustomModelsDocs
