#pragma once
#include "backend/Wallets.h"
#include "framework/Vantor/API/Inventories.h"
#include "framework/Vantor/API/Models/Catalog.h"

namespace backend {

// How many of an item a player has, or one instance of it.
struct Stock {
  std::int64_t quantity = 0;
  std::int64_t lastUpdate = 0;  // Unix seconds.
  Json customData;
};

// The players' items, which the document "catalog" defines. An item with initial custom data is stored as
// separate instances: "item:1", "item:2" and so on.
class Inventories {
 public:
  Inventories(Backend& backend, Wallets& wallets);

  Models::Item definitionOf(const Text& itemId) const;

  // Returns what the player has got: the item itself, or the rewards for which it is consumed at once.
  List<Models::ReceivedReward> give(const Models::Item& item, std::int64_t quantity, Call& call);
  List<Models::ReceivedReward> giveRewardsOf(const Models::Item& item, std::int64_t quantity, Call& call);
  static void checkConsumable(const Models::Item& item);
  // Refuses the request when the player has too few.
  void remove(const Text& id, std::int64_t quantity, Call& call);

  Models::Inventory account(const Text& id, Call& call);
  List<Models::Inventory> accounts(Call& call);

 private:
  Models::InventoryGet giveAll(const API::Inventories::InventoryGet& asked, Call& call);
  Models::InventoryGetByItemId giveOne(const API::Inventories::GetInventoryItem& asked, Call& call);
  Models::InventoryDrop drop(const API::Inventories::DropInventory& asked, Call& call);
  Models::InventoryConsumeV2 consume(const API::Inventories::ConsumeInventoryV2& asked, Call& call);

  const List<Models::Item>& definitions() const;
  Map<Stock>& stocksOf(Call& call);

  const int largestPage_;
  const Documents& documents_;
  Wallets& wallets_;
  Map<Map<Stock>> stocks_;           // By user id, and item or instance.
  Map<std::int64_t> instancesMade_;  // The number of instances ever created, by user id.
};

}  // namespace backend
