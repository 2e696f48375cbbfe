#pragma once

namespace Aldoran::Vantor::API::Models {

struct BanInfo {
  std::int64_t banPeriod = 0;
  Text banReason;
  std::optional<std::int64_t> banStart;
  std::optional<std::int64_t> banEnd;
  bool confirmed = false;  // Whether the player has confirmed the ban message.
  std::optional<bool> pending;
};

// Whether the player is banned.
struct BanResponse {
  bool isBanned = false;
  Shared<BanInfo> banInfo;
};

// The player's id at one analytics service.
struct AnalyticState {
  Text analyticUserId;
  Text platform;
  Text analyticName;
};

// The player's ids at several analytics services.
struct MultipleAnalyticState {
  List<AnalyticState> list;
};

// Information on the player's device.
struct AddUserDeviceInfoBody {
  Json deviceInfo;
};

// Binds the player's deltaDNA id to the account.
struct BindThirdPartyAnalyticsPayload {
  Text deltaDnaId;
};

struct BindThirdPartyAnalyticsResponse {
  Text userId;
  Text deltaDnaId;
};

// The deltaDNA id bound to an account.
struct DeltaDnaIdFromPlayerIdResponse {
  Text deltaDnaId;
};

}  // namespace Aldoran::Vantor::API::Models
