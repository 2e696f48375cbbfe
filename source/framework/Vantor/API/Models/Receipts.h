#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// An Apple purchase receipt to validate.
struct ReceiptIos {
  Text receipt;
  Text transactionId;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// A Google Play purchase to validate: the purchase's JSON and its signature.
struct ReceiptAndroid {
  Text data;       // The purchase's JSON.
  Text signature;  // Signs the data.
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// A Microsoft Store receipt to validate.
struct ReceiptMicrosoft {
  Text receipt;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// An Amazon receipt to validate, with the customer id; also the body of the Amazon subscription check.
struct ReceiptAmazon {
  Text receipt;
  Text amazonCustomerId;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// A PlayStation entitlement to validate.
struct ReceiptPsn {
  Text entitlement;
  float service = 0;
  std::int64_t count = 0;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// A Facebook payment receipt to validate.
struct ReceiptFacebook {
  Text receipt;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

struct ReceiptValidationResponse {
  bool valid = false;
};

// A Google Play subscription to validate.
struct SubscriptionAndroid {
  Text receipt;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text packageName;
  Text productId;
  Json customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// An Apple subscription to validate.
struct SubscriptionIos {
  Text receipt;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text transactionId;
  Json customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// A Facebook subscription to validate.
struct SubscriptionFacebook {
  Text subscriptionId;
  Text analyticsUserId;
  float userLocalPrice = 0;
  Text userLocalCurrency;
  Text customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
};

// The result of a subscription check.
struct SubscriptionValidation {
  std::optional<std::int64_t> expiration;
  std::optional<bool> valid;
};

// An active subscription of the player.
struct PlayerSubscription {
  Text playerId;
  Text subscriptionId;
  Text platform;
  Text receipt;
  Text status;
  std::int64_t expiration = 0;
  std::int64_t lastCheckedAt = 0;
};

// Where a receipt came from.
struct ReceiptAnalyticData {
  Text ip;
  Text userAgent;
};

// A stored receipt with its validation state, as the administration lists it.
struct Receipt {
  std::optional<bool> logged;
  std::optional<bool> purchaseSuccess;
  List<Text> analytics;
  std::optional<std::int64_t> nextAvailableClaimAt;
  Text receipt;
  Text analyticsUserId;
  Text platform;
  std::optional<std::int64_t> lastUpdate;
  Json customData;
  Shared<CustomDataPerAnalytic> customDataPerAnalytic;
  Json transactionStatus;
  Text userId;
  Text userLocalCurrency;
  std::optional<float> userLocalPrice;
  Json storeResponse;
  Shared<ReceiptAnalyticData> analyticData;
  Json storeOptions;
};

struct NintendoPurchaseResponse {
  Text right_id;
  Text nsa_id;
  Text item_id;
  std::optional<std::int64_t> purchased_date_time;
  Text status;
  Text country;
};

struct StadiaPurchaseEntitlement {
  Text name;
  Text playerId;
  Text productId;
  std::optional<std::int64_t> entitlementTransactionId;
  Text itemType;
  Text applicationId;
};

// A Microsoft Store purchase to register.
struct MicrosoftPurchasePost {
  Text pwid;
  Text transactionId;
  Text transactionContext;
  Text objectId;
  std::int64_t quantity = 0;
  Text providerName;
};

// A Microsoft Store purchase to conclude, with its price.
struct MicrosoftConcludePurchasePost {
  Text pwid;
  Text transactionId;
  Text transactionContext;
  Text objectId;
  std::int64_t quantity = 0;
  Text providerName;
  Text currencyCode;
  float localPrice = 0;
};

// The provider's extra data of a transaction; the keys are the provider's own spellings.
struct Gas3ConcludeTransactionExtraData {
  Text aid;
  Text privatparam;
  Text paychanel;
  Text appchanel;
  Text paymetod;
  Text platfom;
  Text udid;
  float paymoney = 0;
  float freemoney = 0;
  Text paycurrency;
  float deduct = 0;
  float deductpercent = 0;
  Text deductreason;
  Text jsondata;
  float inittime = 0;
  float uinistest = 0;
  float istest = 0;
  float free_yuanbao = 0;
  float pay_yuanbao = 0;
  Json point_balance;
  Json goodscart;
};

// A purchase transaction of the gas3 provider to conclude. The keys are the provider's own spellings.
struct Gas3ConcludeTransactionPayload {
  Text deviceid;
  Text gameid;
  float hostid = 0;
  Text roleid;
  Text goodsid;
  Text username;
  Text sn;
  Text consumesn;
  Shared<Gas3ConcludeTransactionExtraData> extradata;
};

}  // namespace Aldoran::Vantor::API::Models
