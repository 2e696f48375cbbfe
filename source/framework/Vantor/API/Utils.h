#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"
#include "framework/Vantor/API/Models/Receipts.h"
#include "framework/Vantor/API/Models/RedeemableCodes.h"

namespace Aldoran::Vantor::API::Utils {

struct GetLatestSupportedVersion {
  static constexpr Endpoint endpoint{Get, "/utils/contentVersion/latest/{version}"};
  using Success = Models::LatestContentVersion;
  struct Path {
    Required<Text> version;
  } path;
};

struct GetAllAvailableVersions {
  static constexpr Endpoint endpoint{Get, "/utils/contentVersion/version"};
  using Success = Models::AvailableContentVersions;
  struct Query {
    Text versionPattern;
  } query;
};

struct Now {
  static constexpr Endpoint endpoint{Get, "/utils/time/utc/now"};
  using Success = Models::Time;
  struct Query {
    std::optional<bool> formatted;
  } query;
};

struct CronJobExecute {
  static constexpr Endpoint endpoint{Post, "/utils/cronJob/execute"};
  using Success = List<Models::TaskDescription>;
};

struct NotificationPaymentValidation {
  static constexpr Endpoint endpoint{Post, "/utils/{platform}/payment/notification"};
  struct Path {
    Required<Text> platform;
  } path;
  Json body;
};

struct NotificationPaymentEcho {
  static constexpr Endpoint endpoint{Get, "/utils/{platform}/payment/notification"};
  struct Path {
    Required<Text> platform;
  } path;
  struct Query {
    Text hub_mode;
    Text hub_challenge;
    Text hub_verify_token;
  } query;
};

struct QueueMetrics {
  static constexpr Endpoint endpoint{Get, "/utils/queue/metrics"};
  using Success = Text;
};

struct IosValidation {
  static constexpr Endpoint endpoint{Post, "/utils/ios/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptIos> body;
};

struct AndroidValidation {
  static constexpr Endpoint endpoint{Post, "/utils/android/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptAndroid> body;
};

struct MicrosoftValidation {
  static constexpr Endpoint endpoint{Post, "/utils/microsoft/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptMicrosoft> body;
};

struct AmazonValidation {
  static constexpr Endpoint endpoint{Post, "/utils/amazon/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptAmazon> body;
};

struct PsnValidation {
  static constexpr Endpoint endpoint{Post, "/utils/psn/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptPsn> body;
};

struct FacebookValidation {
  static constexpr Endpoint endpoint{Post, "/utils/facebook/receipt/validate"};
  using Success = Models::ReceiptValidationResponse;
  Shared<Models::ReceiptFacebook> body;
};

struct SubscriptionValidationAndroid {
  static constexpr Endpoint endpoint{Post, "/utils/android/subscription/validate"};
  using Success = Models::SubscriptionValidation;
  Shared<Models::SubscriptionAndroid> body;
};

struct SubscriptionIosValidationIos {
  static constexpr Endpoint endpoint{Post, "/utils/ios/subscription/validate"};
  using Success = Models::SubscriptionValidation;
  Shared<Models::SubscriptionIos> body;
};

struct SubscriptionAmazonValidation {
  static constexpr Endpoint endpoint{Post, "/utils/amazon/subscription/validate"};
  using Success = Models::SubscriptionValidation;
  Shared<Models::ReceiptAmazon> body;
};

struct SubscriptionValidationFacebook {
  static constexpr Endpoint endpoint{Post, "/utils/facebook/subscription/validate"};
  using Success = Models::SubscriptionValidation;
  Shared<Models::SubscriptionFacebook> body;
};

struct ActiveSubscriptionFacebook {
  static constexpr Endpoint endpoint{Get, "/utils/facebook/subscription"};
  using Success = Json;
};

struct NotificationSubscriptionValidation {
  static constexpr Endpoint endpoint{Post, "/utils/{platform}/subscription/notification"};
  struct Path {
    Required<Text> platform;
  } path;
  Json body;
};

struct NotificationSubscriptionEcho {
  static constexpr Endpoint endpoint{Get, "/utils/{platform}/subscription/notification"};
  struct Path {
    Required<Text> platform;
  } path;
  struct Query {
    Text hub_mode;
    Text hub_challenge;
    Text hub_verify_token;
  } query;
};

struct RedeemCode {
  static constexpr Endpoint endpoint{Get, "/utils/redeemable/{codeId}"};
  using Success = Models::RedeemableCode;
  struct Path {
    Required<Text> codeId;
  } path;
  struct Query {
    Text claimerId;
  } query;
};

struct CallPublic {
  static constexpr Endpoint endpoint{Post, "/utils/extensions/{extension_namespace}/{action}"};
  using Success = Json;
  struct Path {
    Required<Text> extension_namespace;
    Required<Text> action;
  } path;
  Shared<Models::ExtensionsBody> body;
};

}  // namespace Aldoran::Vantor::API::Utils
