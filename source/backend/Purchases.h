#pragma once
#include "backend/Inventories.h"
#include "framework/Vantor/API/Purchases.h"

namespace backend {

// How often a player has purchased an item in the present period, which ends at `end`. Without an end there
// is only one period.
struct PurchaseCount {
  std::int64_t count = 0;
  std::optional<std::int64_t> end;  // Unix seconds.
};

// Sells the items of the document "catalog" for currencies, at their present prices and within their purchase
// limits.
class Purchases {
 public:
  Purchases(Backend& backend, Wallets& wallets, Inventories& inventories);

 private:
  Models::Purchase purchase(const API::Purchases::Purchase& asked, Call& call);
  Models::PurchaseWithConsume purchaseAndConsume(const API::Purchases::PurchaseWithConsume& asked,
                                                 Call& call);
  Models::PurchaseRemainingList giveRemaining(const API::Purchases::PurchaseRemaining& asked, Call& call);
  Models::PurchaseStatusList giveAll(const API::Purchases::PurchaseStatuses& asked, Call& call);

  // Subtracts the price and returns what was paid.
  List<Models::CostItem> pay(const Models::Item& item, const Shared<Models::PurchasePost>& wanted,
                             Call& call);
  PurchaseCount& countOf(const Models::Item& item, Call& call);
  Shared<Models::PurchaseRemaining> remainingOf(const Models::Item& item, Call& call);

  Wallets& wallets_;
  Inventories& inventories_;
  Map<Map<PurchaseCount>> counts_;  // By user id and item.
};

}  // namespace backend
