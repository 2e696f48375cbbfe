/*
 * Turns a request into a payment, a raised count and goods. Both kinds of purchase look up the
 * item and go through pay(), which checks amount, price and limit before it charges the wallet;
 * only then do the inventories hand out the item or its rewards. The counts in counts_ limit later
 * purchases. countOf() restarts a count whose period is over, so code that decides by a count must
 * get it there.
 */
#include "backend/Purchases.h"

#include "engine/text/Parse.h"
#include "engine/text/Unicode.h"

namespace backend {
namespace {

// The first event in the list that is running now decides, even when a later one matches too. The
// start belongs to an event and the end doesn't, so of two events that meet at midnight only one
// applies. An event with an unreadable date is skipped.
List<Models::CatalogCost> pricesOf(const Models::Item& item, DateTime now) {
  for (const Models::CatalogEventCostList& event : item.eventCostList) {
    const auto start = parseDate(event.startDate, invariantCulture);
    const auto end = parseDate(event.endDate, invariantCulture);
    if (start && end && *start <= now && now < *end) return event.cost;
  }
  // An empty list leaves the item without a price, so pay() refuses it.
  return item.hideIfNotInEventCost.value_or(false) ? noItems : item.defaultCost;
}

}  // namespace

Purchases::Purchases(Backend& backend, Wallets& wallets, Inventories& inventories)
    : wallets_(wallets), inventories_(inventories) {
  backend.keep("purchases", counts_);
  backend.answer(this, &Purchases::giveAll);
  backend.answer(this, &Purchases::giveRemaining);
  backend.answer(this, &Purchases::purchaseAndConsume);
  backend.answer(this, &Purchases::purchase);
}

PurchaseCount& Purchases::countOf(const Models::Item& item, Call& call) {
  PurchaseCount& count = call.recordIn(counts_)[item.id];
  // A period that ends at 4600 is already over at 4600. The end is cleared along with the count,
  // so that the next purchase can begin a new period.
  if (count.end && *count.end <= call.seconds()) count = {};
  return count;
}

Shared<Models::PurchaseRemaining> Purchases::remainingOf(const Models::Item& item, Call& call) {
  // Null stands for an item without a limit, which giveRemaining() leaves out of its list.
  if (!item.purchaseCap) return nullptr;
  const auto& [count, end] = countOf(item, call);
  return Models::PurchaseRemaining{item.id, item.purchaseCap->limit - count, count, end};
}

List<Models::CostItem> Purchases::pay(const Models::Item& item, const Shared<Models::PurchasePost>& wanted,
                                      Call& call) {
  if (!wanted || wanted->wantedQuantity <= 0) throw Refusal::ofInput("Amount should be positive");
  const std::int64_t quantity = wanted->wantedQuantity;
  const auto prices = pricesOf(item, call.time);
  const auto price = std::ranges::find(prices, wanted->currencyType, &Models::CatalogCost::currencyId);
  if (!item.purchasable || item.premium.value_or(false) || price == prices.end())
    throw Refusal::ofInput(item.id + " isn't sold for " + wanted->currencyType);
  PurchaseCount& count = countOf(item, call);
  // With a limit of 5 and a count of 3, a quantity of 2 passes and 3 is refused.
  if (item.purchaseCap && count.count + quantity > item.purchaseCap->limit)
    throw Refusal::ofInput("the purchase limit is reached");

  try {
    wallets_.change(price->currencyId, -price->price * quantity, call);
  } catch (const Refusal& refusal) {
    // Only a conflict is reworded for the shop. Other refusals, such as the 404 for an unknown
    // currency, pass through unchanged.
    if (refusal.status != 409) throw;
    throw Refusal(409, {"ConflictException", "insufficientFunds", "Not enough balance"});
  }
  // Reached only once the wallet has paid, so a refused payment doesn't use up the limit.
  count.count += quantity;
  // The period starts with its first purchase, and later ones don't extend it. With a cooldown of
  // 3600, a purchase at 1000 sets the end to 4600.
  if (!count.end && item.purchaseCap && item.purchaseCap->cooldown)
    count.end = call.seconds() + *item.purchaseCap->cooldown;
  return {{"currency", price->price * quantity, price->currencyId}};
}

// NOLINTBEGIN(clang-analyzer-cplusplus.NewDeleteLeaks): it loses track of the answer, which owns the memory
Models::Purchase Purchases::purchase(const API::Purchases::Purchase& asked, Call& call) {
  const Models::Item item = inventories_.definitionOf(asked.path.objectId);
  const auto costs = pay(item, asked.body, call);
  // The body can't be null here, since pay() refuses a request without one.
  const std::int64_t quantity = asked.body->wantedQuantity;
  return {.data = Models::PurchaseData{.playerId = call.userId(),
                                       .objectId = item.id,
                                       .quantity = quantity,
                                       .costs = costs,
                                       .receivedRewards = inventories_.give(item, quantity, call),
                                       .remainingPurchaseCap = remainingOf(item, call)}};
}

Models::PurchaseWithConsume Purchases::purchaseAndConsume(const API::Purchases::PurchaseWithConsume& asked,
                                                          Call& call) {
  const Models::Item item = inventories_.definitionOf(asked.path.objectId);
  Inventories::checkConsumable(item);
  const auto costs = pay(item, asked.body, call);
  return {.data = Models::PurchaseWithConsumeData{
              .receivedRewards = inventories_.giveRewardsOf(item, asked.body->wantedQuantity, call),
              .costs = costs,
              .remainingPurchaseCap = remainingOf(item, call)}};
}
// NOLINTEND(clang-analyzer-cplusplus.NewDeleteLeaks)

Models::PurchaseRemainingList Purchases::giveRemaining(const API::Purchases::PurchaseRemaining& asked,
                                                       Call& call) {
  Models::PurchaseRemainingList remaining{noItems};
  const Text& ids = asked.query.itemIds;
  for (const std::string_view id : split(ids, ","))
    if (const auto each = remainingOf(inventories_.definitionOf(id), call)) remaining.list.push_back(*each);
  return remaining;
}

Models::PurchaseStatusList Purchases::giveAll(const API::Purchases::PurchaseStatuses&, Call& call) {
  constexpr std::int64_t never = 253'402'300'799;  // the end of the year 9999
  Models::PurchaseStatusList statuses{noItems};
  // Counts of ended periods are skipped but not reset, which is left to countOf().
  for (const auto& [id, count] : counts_[call.userId()])
    if (!count.end || *count.end > call.seconds())
      statuses.list.push_back({id, count.count, count.end.value_or(never)});
  return statuses;
}

}  // namespace backend
