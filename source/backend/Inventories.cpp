/*
 * Keeps the stock of each player and answers the requests to list, drop and consume it. The work
 * on a player's items goes through stocksOf, which fills in the initial items at the first access.
 * Consuming looks up the definition, checks it, removes the item and then gives its rewards; these
 * go to the wallets or back into give, depending on their type. Plain items are counted in one
 * entry, while items with initial custom data get an entry for each instance.
 */
#include "backend/Inventories.h"

#include "framework/Vantor/API/Models/ItemType.h"

namespace backend {
namespace {

// Returns "item" for "item:instance".
Text itemOf(const Text& id) { return id.view().substr(0, id.view().rfind(':')); }

// Without a stock the account has just its id, so asking for an item that the player lacks is no
// error.
Models::Inventory accountOf(const Text& id, const Stock* stock) {
  if (!stock) return {.objectId = id};
  return {.objectId = id,
          .quantity = stock->quantity,
          .lastUpdateAt = stock->lastUpdate,
          .customData = stock->customData};
}

}  // namespace

Inventories::Inventories(Backend& backend, Wallets& wallets)
    : largestPage_(backend.settings().largestPage), documents_(backend.documents()), wallets_(wallets) {
  backend.keep("inventories", stocks_);
  backend.keep("instancesMade", instancesMade_);
  backend.answer(this, &Inventories::giveAll);
  backend.answer(this, &Inventories::giveOne);
  backend.answer(this, &Inventories::drop);
  backend.answer(this, &Inventories::consume);
}

const List<Models::Item>& Inventories::definitions() const {
  return documents_.read<List<Models::Item>>("catalog");
}

Models::Item Inventories::definitionOf(const Text& itemId) const {
  for (const Models::Item& item : definitions())
    if (item.id == itemId) return item;
  throw Refusal::ofUnknown("Item not found");
}

Map<Stock>& Inventories::stocksOf(Call& call) {
  Map<Stock>& stocks = call.recordIn(stocks_);
  // A record that is present has had its initial items, even if it is empty by now, so a player
  // who has used them up doesn't get them again.
  if (stocks.present()) return stocks;
  // This has to come before the loop: give calls stocksOf again, and without a present record that
  // would start over endlessly.
  stocks = noItems;
  for (const Models::Item& item : definitions())
    if (item.initialQuantity.value_or(0) > 0) give(item, *item.initialQuantity, call);
  return stocks;
}

List<Models::ReceivedReward> Inventories::give(const Models::Item& item, std::int64_t quantity, Call& call) {
  Map<Stock>& stocks = stocksOf(call);
  if (item.initialCustomData.isNull()) {
    Stock& stock = stocks[item.id];
    stock.quantity += quantity;
    stock.lastUpdate = call.seconds();
    return {{.id = item.id, .type = "inventory", .amount = static_cast<std::int32_t>(quantity)}};
  }
  List<Models::ReceivedReward> instances = noItems;
  for (; quantity > 0; --quantity) {
    // The counter belongs to the player, not to the item, and doesn't go down when an instance is
    // removed, so an id isn't used twice. If it stands at 3, giving two instances creates "item:4"
    // and "item:5".
    const Text id = item.id + ":" + std::to_string(++call.recordIn(instancesMade_));
    stocks[id] = {1, call.seconds(), item.initialCustomData};
    instances.push_back(
        {.id = id, .type = "inventory", .amount = 1, .itemSpecificData = item.initialCustomData});
  }
  return instances;
}

void Inventories::remove(const Text& id, std::int64_t quantity, Call& call) {
  // A negative amount would pass the comparison with the stock below and add items instead of
  // removing them.
  if (quantity <= 0) throw Refusal::ofInput("Amount should be positive");
  Map<Stock>& stocks = stocksOf(call);
  Stock* stock = stocks.find(id);
  if (!stock || stock->quantity < quantity)
    throw Refusal(409, {"ConflictException", "insufficientItems", "there is too little of " + id});
  stock->quantity -= quantity;
  stock->lastUpdate = call.seconds();
  // Used-up entries are erased, so accounts and giveAll don't list items with a quantity of 0. The
  // pointer stock is invalid from here on.
  if (stock->quantity == 0) stocks.erase(id);
}

Models::Inventory Inventories::account(const Text& id, Call& call) {
  return accountOf(id, stocksOf(call).find(id));
}

List<Models::Inventory> Inventories::accounts(Call& call) {
  List<Models::Inventory> all = noItems;
  for (const auto& [id, stock] : stocksOf(call)) all.push_back(accountOf(id, &stock));
  return all;
}

// Has to run before remove, so that an item which is refused here stays in the player's stock. An
// item that doesn't say whether it is consumable counts as not consumable.
void Inventories::checkConsumable(const Models::Item& item) {
  if (!item.consumable.value_or(false)) throw Refusal::ofInput(item.id + " can't be consumed");
  if (!item.consumptionLootItemsList.empty() || !item.consumptionRecurring.empty())
    throw Refusal(501, {"NotImplementedException", "notImplemented",
                        "the local backend can't draw or repeat what " + item.id + " gives"});
}

List<Models::ReceivedReward> Inventories::giveRewardsOf(const Models::Item& item, std::int64_t quantity,
                                                        Call& call) {
  List<Models::ReceivedReward> rewards = noItems;
  // Books one reward and notes it. Currencies go to the wallet, while other types are looked up in
  // the catalogue and given as items, which can yield several entries when they are stored as
  // instances.
  const auto reward = [&](const Text& type, const Text& id, std::int64_t amount) {
    if (Models::ItemType::IsCurrency(type)) {
      wallets_.change(id, amount, call);
      rewards.push_back({.id = id, .type = type, .amount = static_cast<std::int32_t>(amount)});
    } else {
      for (const auto& received : give(definitionOf(id), amount, call)) rewards.push_back(received);
    }
  };
  // The amounts are for one consumed item: consuming 3 that hold 50 coins each gives 150.
  for (const auto& each : item.consumptionCurrenciesList)
    reward("currency", each.currencyId, each.quantity * quantity);
  for (const auto& each : item.consumptionObjectList)
    reward("inventory", each.objectId, each.quantity * quantity);
  // These entries name their own type, so one list can mix currencies and items.
  for (const auto& each : item.consumptionReward) reward(each.type, each.id, each.amount * quantity);
  return rewards;
}

Models::InventoryGet Inventories::giveAll(const API::Inventories::InventoryGet& asked, Call& call) {
  const auto& [page, limit, category] = asked.query;
  // A missing limit means the largest page, and a greater one is cut down to it: with a largest
  // page of 100, a limit of 500 gives 100.
  const int number = page.value_or(1), size = std::min(limit.value_or(largestPage_), largestPage_);
  if (number < 1 || size < 1) throw Refusal::ofInput("pages count from 1, and have at least 1 entry");
  const List<Models::Item>& items = definitions();
  // Instances are matched by the categories of their item. Without a category everything matches,
  // even an entry that the catalogue no longer defines; with one, such an entry is left out.
  const auto isAskedFor = [&items, category = category](const Text& id) {
    const auto item = std::ranges::find(items, itemOf(id), &Models::Item::id);
    return !category || (item != items.end() && std::ranges::count(item->categories, category) > 0);
  };
  Models::InventoryGetMultiple answer{.playerId = call.userId(), .inventory = noItems};
  // Page 3 with 10 entries skips 20. The multiplication is done in 64 bits because a high page
  // number could overflow an int.
  std::int64_t toSkip = std::int64_t{number - 1} * size;
  for (const auto& [id, stock] : stocksOf(call)) {
    // The category is tested first, so entries that don't match aren't counted as skipped.
    if (!isAskedFor(id) || toSkip-- > 0) continue;
    // The page is full and yet another match has turned up, which proves that there is a next
    // page. If the last page is exactly full, the loop ends without setting nextPage.
    if (std::ssize(answer.inventory) == size) {
      answer.nextPage = number + 1;
      break;
    }
    answer.inventory.push_back(accountOf(id, &stock));
  }
  return {.data = answer};
}

Models::InventoryGetByItemId Inventories::giveOne(const API::Inventories::GetInventoryItem& asked,
                                                  Call& call) {
  const Text& id = asked.path.itemId;
  // Called just for its refusal when the catalogue doesn't define the item. For "item:2" it looks
  // up "item"; an id without a colon is used whole.
  definitionOf(itemOf(id));
  return {.data = Models::InventoryGetSingle{call.userId(), account(id, call)}};
}

Models::InventoryDrop Inventories::drop(const API::Inventories::DropInventory& asked, Call& call) {
  if (!asked.body) throw Refusal::ofInput("nothing says how many to drop");
  const Text& id = asked.path.itemId;
  // Throws for an amount that isn't positive or exceeds the stock, so the answer below is reached
  // only when exactly that amount has been dropped.
  remove(id, asked.body->quantity, call);
  return {.data = Models::InventoryWithPlayerId{call.userId(), id, asked.body->quantity}};
}

Models::InventoryConsumeV2 Inventories::consume(const API::Inventories::ConsumeInventoryV2& asked,
                                                Call& call) {
  if (!asked.body) throw Refusal::ofInput("nothing says what to consume");
  // Without a quantity one is consumed. An instance has a stock of 1, so remove refuses any
  // greater quantity for it.
  const std::int64_t quantity = asked.body->quantity.value_or(1);
  const Models::Item item = definitionOf(itemOf(asked.body->objectId));
  checkConsumable(item);
  // The definition was looked up by item, but the removal uses the full id, so "item:2" takes away
  // that very instance.
  remove(asked.body->objectId, quantity, call);
  return {.data = Models::InventoryConsumeDataV2{.inventory = noItems,
                                                 .currency = noItems,
                                                 .receivedRewards = giveRewardsOf(item, quantity, call)}};
}

}  // namespace backend
