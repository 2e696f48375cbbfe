#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/API/Models/Receipts.h"

namespace Aldoran::Vantor::API::Purchases {

struct Purchase {
  static constexpr Endpoint endpoint{Post, "/purchases/{objectId}"};
  using Success = Models::Purchase;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::PurchasePost> body;
};

struct PurchaseWithConsume {
  static constexpr Endpoint endpoint{Post, "/purchases/consume/{objectId}"};
  using Success = Models::PurchaseWithConsume;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::PurchasePost> body;
};

struct PurchaseRemaining {
  static constexpr Endpoint endpoint{Get, "/purchases/statuses"};
  using Success = Models::PurchaseRemainingList;
  struct Query {
    Required<Text> itemIds;
  } query;
};

struct PurchaseStatuses {
  static constexpr Endpoint endpoint{Get, "/purchases/statuses/all"};
  using Success = Models::PurchaseStatusList;
};

struct NintendoPurchases {
  static constexpr Endpoint endpoint{Get, "/purchases/premium/nintendo"};
  using Success = List<Models::NintendoPurchaseResponse>;
  struct Query {
    Required<Text> nsaId;
    Required<Text> nsaIdToken;
    Text status;
    Text sort;
    std::optional<float> page;
    std::optional<float> perPage;
  } query;
};

struct StadiaPurchases {
  static constexpr Endpoint endpoint{Get, "/purchases/premium/stadia"};
  using Success = List<Models::StadiaPurchaseEntitlement>;
  struct Query {
    Required<Text> playerId;
    Required<Text> playerToken;
    Text type;
  } query;
};

struct PremiumPurchase {
  static constexpr Endpoint endpoint{Post, "/purchases/premium/{objectId}"};
  using Success = Models::Purchase;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::PremiumPurchasePost> body;
};

struct PremiumPurchaseWithConsume {
  static constexpr Endpoint endpoint{Post, "/purchases/consume/premium/{objectId}"};
  using Success = Models::PremiumPurchaseWithConsume;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::PremiumPurchasePost> body;
};

struct SubscriptionPurchase {
  static constexpr Endpoint endpoint{Post, "/purchases/subscription/{objectId}"};
  using Success = Models::SubscriptionData;
  struct Path {
    Required<Text> objectId;
  } path;
  Shared<Models::SubscriptionPurchasePost> body;
};

}  // namespace Aldoran::Vantor::API::Purchases
