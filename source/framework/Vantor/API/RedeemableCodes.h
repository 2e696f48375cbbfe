#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/RedeemableCodes.h"

namespace Aldoran::Vantor::API::RedeemableCodes {

struct RedeemRedeemableCode {
  static constexpr Endpoint endpoint{Post, "/redeemableCodes/{codeId}"};
  using Success = Models::RedeemedCodeResponse;
  struct Path {
    Required<Text> codeId;
  } path;
};

}  // namespace Aldoran::Vantor::API::RedeemableCodes
