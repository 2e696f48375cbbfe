#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"

namespace Aldoran::Vantor::API::Public {

struct GetAsyncApi {
  static constexpr Endpoint endpoint{Get, "/public/asyncapi-doc"};
};

struct ConsumeDeviceLinkCode {
  static constexpr Endpoint endpoint{Get, "/public/device/code/{code}"};
  using Success = Models::ConsumeDeviceLinkCode;
  struct Path {
    Required<Text> code;
  } path;
};

}  // namespace Aldoran::Vantor::API::Public
