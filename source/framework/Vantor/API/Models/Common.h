#pragma once

namespace Aldoran::Vantor::API::Models {

// An amount of one currency or item granted or charged.
struct Reward {
  Text type;  // See ItemType.
  std::int64_t amount = 0;
  Text id;  // The id of the currency or item.
};

// A reward in the form in which the backend reports it after granting it.
struct ReceivedReward {
  Text id;    // The id of the currency or item.
  Text type;  // See ItemType.
  std::int32_t amount = 0;
  Json gameSpecificData;
  Json itemSpecificData;
};

// An amount of one currency or item that an operation costs.
struct CostItem {
  Text type;  // See ItemType.
  std::int64_t amount = 0;
  Text id;  // The id of the currency or item.
};

// One inventory account: how many of one item the player holds.
struct Inventory {
  Text objectId;
  std::int64_t quantity = 0;
  std::optional<std::int64_t> lastUpdateAt;
  Json customData;
};

// One wallet account of the player: the balance of one currency.
struct WalletEntry {
  std::optional<std::int32_t> balance;
  Text userId;
  Text currency;
  std::optional<std::int64_t> lastRefillTimestamp;
  std::optional<std::int32_t> tier;  // Absent unless the currency has tiers.
};

// A wallet account changed by an operation.
struct UpdateWallet {
  Text id;
  float balance = 0;
  float debited = 0;
};

// Text and lifetime of the inbox message that goes with rewards.
struct RewardsMessageData {
  Text title;
  Text body;
  std::optional<std::int32_t> secondsUntilExpiry;
  std::optional<std::int32_t> secondsAfterReadUntilExpiry;
  List<Text> tag;
};

// What to forward with a purchase to each outside analytics service.
struct CustomDataPerAnalytic {
  Json kochava;
  Json deltadna;
  Json adjust;
  Json swrve;
  Json wb;
  Json appsflyer;
};

// One account provider linked to a backend account.
struct Provider {
  Text providerName;
  Text providerId;
};

// A player's display name.
struct PlayerNameResponse {
  Text userId;
  Text playerName;
  Json providerPlayerNames;
  std::optional<bool> unchanged;
};

}  // namespace Aldoran::Vantor::API::Models
