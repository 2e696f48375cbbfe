#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// One page of inventory accounts.
struct InventoryGetMultiple {
  Text playerId;
  List<Inventory> inventory;
  std::optional<std::int32_t> nextPage;
};

// One page of the player's inventory accounts.
struct InventoryGet {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryGetMultiple> data;
};

// One inventory account of a player.
struct InventoryGetSingle {
  Text playerId;
  Shared<Inventory> inventory;
};

// One inventory account.
struct InventoryGetByItemId {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryGetSingle> data;
};

// Removes a quantity of one item.
struct InventoryDropBody {
  std::int64_t quantity = 0;
};

// An inventory account with its owner.
struct InventoryWithPlayerId {
  Text playerId;
  Text objectId;
  std::int64_t quantity = 0;
};

// The inventory account after a drop.
struct InventoryDrop {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryWithPlayerId> data;
};

// Consumes a quantity of one item.
struct InventoryConsumeBody {
  Text objectId;
  std::optional<std::int64_t> quantity;
};

// Results of the triggers that an operation ran.
struct InventoryTriggerResults {
  List<Text> success;
  List<Text> error;
};

// A currency amount changed by a consumption.
struct ConsumeWalletEntry {
  Text currencyId;
  std::int64_t quantity = 0;
};

// Inventory accounts, currency amounts and rewards that a consumption produced, with the results of the
// triggers it ran.
struct InventoryConsumeDataV2 {
  Shared<InventoryTriggerResults> triggerResults;
  List<Inventory> inventory;
  List<ConsumeWalletEntry> currency;
  List<ReceivedReward> receivedRewards;
};

// The result of a consumption, second form.
struct InventoryConsumeV2 {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryConsumeDataV2> data;
};

// Inventory accounts and currency amounts changed by a consumption.
struct InventoryConsumeData {
  List<Inventory> inventory;
  List<ConsumeWalletEntry> currency;
};

// The result of a consumption.
struct InventoryConsume {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryConsumeData> data;
};

// Gives items to another player.
struct InventoryGiftBody {
  Text destination;
  List<Inventory> tradingObjects;
};

struct InventoryGiftData {
  Text message;
};

// The result of a gift.
struct InventoryGift {
  std::optional<std::int64_t> code;  // Above 399: refused, for the reason in message.
  Text message;
  Shared<InventoryGiftData> data;
};

// How many to craft by one recipe of an item.
struct CraftingBody {
  std::int64_t quantity = 0;
};

// An inventory account that an operation consumed from.
struct ConsumedInventory {
  Text objectId;
  std::int64_t quantity = 0;
  bool destroyed = false;
  std::optional<std::int64_t> lastUpdateAt;
};

// A currency amount that an operation consumed.
struct ConsumedCurrency {
  Text objectId;
  std::int64_t amount = 0;
};

// What a crafting consumed and changed.
struct Crafting {
  List<ConsumedInventory> consumedInventory;
  List<ConsumedCurrency> consumedCurrency;
  List<Inventory> updatedInventory;
  List<WalletEntry> updatedWallet;
};

struct RedeemCoupon {
  Text objectId;
  std::int32_t quantity = 0;
};

// The items obtained by redeeming a coupon.
struct RedeemCouponList {
  List<RedeemCoupon> items;
};

}  // namespace Aldoran::Vantor::API::Models
