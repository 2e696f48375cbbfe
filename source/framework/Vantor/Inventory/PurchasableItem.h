#pragma once
#include "framework/Vantor/API/Models/Purchases.h"
#include "framework/Vantor/Inventory/InventoryItem.h"
#include "framework/Vantor/Inventory/VirtualCurrencyPrices.h"

namespace Aldoran::Vantor::Inventory {

class DefinitionBasedInventoryItem;

// The limit for purchases of an item. Times are Unix seconds.
struct PurchaseCap {
  std::int32_t limit = 0;  // The number of purchases allowed in each period.
  std::optional<std::int32_t> cooldown;
  std::optional<std::int64_t> initialRecurrence;

  std::optional<std::int32_t> count;  // The purchases in this period; absent until the backend has sent it.
  std::optional<std::int64_t> expiration;  // After this time the count isn't known any more.
};

// The functions for purchasing an item:
//
//   const auto purchasable = item->GetPurchasable();
//   const Prices prices = purchasable->GetPrices()->GetAvailableAt(now).prices.value();
//   const PurchaseResult result = co_await purchasable->Purchase(prices[0], 2);
class PurchasableItem final : public Service {
 public:
  explicit PurchasableItem(DefinitionBasedInventoryItem& item);
  void UpdateDefinition();

  // Absent for an item that is sold for real money.
  const std::optional<VirtualCurrencyPrices>& GetPrices() const { return _prices; }

  // `price` is one of the prices above, for a single item. With `consume`, the player gets the item's rewards
  // at once instead of the item.
  Task<PurchaseResult> Purchase(Economy::Cost price, std::int32_t amount, bool consume = false);

  const std::optional<PurchaseCap>& GetPurchaseCap() const { return _cap; }  // Absent when there is no limit.
  // Returns nullopt when only the backend knows.
  std::optional<bool> WillExceedLimit(std::int32_t additionalAmount) const;
  std::optional<bool> IsPurchaseLimitReached() const { return WillExceedLimit(1); }

  Task<FetchResult> FetchPurchaseState();
  std::optional<double> GetLastPurchaseStateFetchTimestamp() const { return _lastFetch; }

  void ApplyPurchaseState(std::int64_t purchaseCount, std::optional<std::int64_t> expiration);

 private:
  template <class TEndpoint>
  Task<PurchaseResult> SendPurchase(std::string currency, std::vector<Economy::Cost> costs,
                                    std::int32_t amount);
  void ApplyRemaining(const API::Models::PurchaseRemaining* remaining);
  std::shared_ptr<DefinitionBasedInventoryItem> GetItem() const;

  Ref<DefinitionBasedInventoryItem> _item;
  std::shared_ptr<InventoryServices> _services;
  std::optional<PurchaseCap> _cap;
  std::optional<VirtualCurrencyPrices> _prices;
  std::optional<double> _lastFetch;
};

}  // namespace Aldoran::Vantor::Inventory
