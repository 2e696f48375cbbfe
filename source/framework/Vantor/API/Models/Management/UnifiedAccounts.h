#pragma once

namespace Aldoran::Vantor::API::Models {

// One change of a mapping.
struct UnifiedAccountMappingHistoryItem {
  Text action;
  std::int64_t timestamp = 0;
};

// How one provider identity maps to a unified account, with its history.
struct UnifiedAccountMapping {
  Text unifiedAccountId;
  Text providerName;
  Text providerId;
  Text zeltId;
  Text vantorId;
  bool currentlyLinked = false;
  std::int64_t lastUpdateTimestamp = 0;
  List<UnifiedAccountMappingHistoryItem> history;
};

// The number of unified-account tasks waiting.
struct UnifiedAccountTaskQueueMetrics {
  float count = 0;
};

// Why a unified-account task failed.
struct UnifiedAccountTaskError {
  Text message;
  float code = 0;
  Text localizationCode;
};

struct UnifiedAccountTask {
  Text taskId;
  Text status;
  std::optional<bool> firstMerge;
  Shared<UnifiedAccountTaskError> error;
};

// A provider identity of an account.
struct AuthEntity {
  Text userId;
  Text providerId;
  Text providerName;
  Text country;
};

// The unified account found by a Zelt account id.
struct GetUnifiedAccountByZeltIdResponse {
  Shared<AuthEntity> user;
};

}  // namespace Aldoran::Vantor::API::Models
