#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"

namespace Aldoran::Vantor::API::Usersampling {

struct GetMeInUserSamplingPool {
  static constexpr Endpoint endpoint{Get, "/usersampling/me/in-pool"};
  using Success = Models::UserHVSResponse;
};

}  // namespace Aldoran::Vantor::API::Usersampling
