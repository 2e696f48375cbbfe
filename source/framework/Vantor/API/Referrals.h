#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Rewards.h"

namespace Aldoran::Vantor::API::Referrals {

struct GetReferral {
  static constexpr Endpoint endpoint{Get, "/referrals/me"};
  using Success = Models::ReferralInfo;
};

struct PutReferrer {
  static constexpr Endpoint endpoint{Put, "/referrals/me"};
  using Success = Models::ReferralInfo;
  struct Query {
    Text referrer;
  } query;
};

}  // namespace Aldoran::Vantor::API::Referrals
