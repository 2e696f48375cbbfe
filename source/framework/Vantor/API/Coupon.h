#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Inventories.h"

namespace Aldoran::Vantor::API::Coupon {

struct RedeemCoupon {
  static constexpr Endpoint endpoint{Get, "/coupon/redeem/{couponId}"};
  using Success = Models::RedeemCouponList;
  struct Path {
    Required<Text> couponId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Coupon
