#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Management/RedeemableCodes.h"
#include "framework/Vantor/API/Models/RedeemableCodes.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementCreateCoupon {
  static constexpr Endpoint endpoint{Post, "/management/coupon"};
  using Success = Models::CreateCoupon;
  Shared<Models::CouponPost> body;
};

struct ManagementGetPlayerCoupons {
  static constexpr Endpoint endpoint{Get, "/management/coupon/player/{playerId}"};
  using Success = List<Models::GetCoupon>;
  struct Path {
    Required<Text> playerId;
  } path;
};

struct ManagementGetCoupon {
  static constexpr Endpoint endpoint{Get, "/management/coupon/{couponId}"};
  using Success = Models::GetCoupon;
  struct Path {
    Required<Text> couponId;
  } path;
};

struct ManagementDeleteCoupon {
  static constexpr Endpoint endpoint{Delete, "/management/coupon/{couponId}"};
  struct Path {
    Required<Text> couponId;
  } path;
};

struct ManagementGetCode {
  static constexpr Endpoint endpoint{Get, "/management/redeemable/{codeId}"};
  using Success = Models::GetRedeemableCodeResponse;
  struct Path {
    Required<Text> codeId;
  } path;
};

struct ManagementCreateCode {
  static constexpr Endpoint endpoint{Post, "/management/redeemable"};
  using Success = Models::CreateRedeemableCodeResponse;
  Required<Shared<Models::RedeemableCode>> body;
};

struct ManagementDeleteCode {
  static constexpr Endpoint endpoint{Delete, "/management/redeemable/{codeId}"};
  using Success = Models::GetRedeemableCodeResponse;
  struct Path {
    Required<Text> codeId;
  } path;
};

struct ManagementGetRedeemableCodeBatches {
  static constexpr Endpoint endpoint{Get, "/management/redeemableCodes/batches"};
  using Success = Models::ManagementGetRedeemableCodeBatchesResponse;
};

struct ManagementGetAllRedeemableCodeOfBatchPath {
  static constexpr Endpoint endpoint{Get, "/management/redeemableCodes/batches/{batchName}/codes"};
  using Success = Models::ManagementGetAllRedeemableCodeOfBatchResponse;
  struct Path {
    Required<Text> batchName;
  } path;
};

struct FindOneRedeemableCode {
  static constexpr Endpoint endpoint{Get, "/management/redeemableCodes/{codeId}"};
  using Success = Models::RedeemableCode;
  struct Path {
    Required<Text> codeId;
  } path;
};

struct ManagementFindAllRedeemableCodes {
  static constexpr Endpoint endpoint{Get, "/management/redeemableCodes"};
  using Success = Models::ManagementGetAllRedeemableCodeResponse;
  struct Query {
    std::optional<float> limit;
    Text offset;
    Text codeId;
  } query;
};

struct ManagementCreateRedeemableCode {
  static constexpr Endpoint endpoint{Post, "/management/redeemableCodes"};
  using Success = Models::CreateRedeemableCodeResponseV2;
  struct Query {
    Text variant;
  } query;
  Shared<Models::CreateRedeemableCodeBody> body;
};

struct ManagementUpdateOneRedeemableCode {
  static constexpr Endpoint endpoint{Put, "/management/redeemableCodes/codes/{codeId}"};
  using Success = Models::RedeemableCodeEntityResponse;
  struct Path {
    Required<Text> codeId;
  } path;
  struct Query {
    Text variant;
  } query;
  Shared<Models::RedeemableCodeUpdateOneBody> body;
};

struct ManagementDeleteRedeemableCodeDeprecated {
  static constexpr Endpoint endpoint{Put, "/management/redeemableCodes/delete"};
  Required<Shared<Models::RedeemableCodesMassActionBody>> body;
};

struct ManagementDisableRedeemableCodeDeprecated {
  static constexpr Endpoint endpoint{Put, "/management/redeemableCodes/disable"};
  using Success = Models::CreateRedeemableCodeResponse;
  Required<Shared<Models::RedeemableCodesMassActionBody>> body;
};

struct ManagementEnableRedeemableCodeDeprecated {
  static constexpr Endpoint endpoint{Put, "/management/redeemableCodes/enable"};
  using Success = Models::CreateRedeemableCodeResponse;
  Required<Shared<Models::RedeemableCodesMassActionBody>> body;
};

struct ManagementMassActionRedeemableCode {
  static constexpr Endpoint endpoint{Put, "/management/redeemableCodes/codes"};
  Shared<Models::RedeemableCodesMassActionBody> body;
};

}  // namespace Aldoran::Vantor::API::Management
