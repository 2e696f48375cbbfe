/*
 * Sorts economy operations by the balance or tier index they concern and carries them out on the
 * wallet's currencies. Each public method starts with empty groups, moves the operations that
 * belong to the wallet out of the caller's list, and then works through the groups. What remains
 * in the list is left for others to handle. The changing methods only sum up deltas while they
 * sort, and Apply() hands each sum to its currency at the end.
 */
#include "framework/Vantor/Wallet/EconomyOperationHandler.h"

#include "engine/reflection/Class.h"
#include "framework/Vantor/Economy/Affordability.h"

namespace Aldoran::Vantor::Wallet {

using Economy::ItemType;

static bool IsOfWallet(const Operation& operation) {
  return operation.GetItemType() == ItemType::Currency || operation.GetItemType() == ItemType::CurrencyTier;
}

EconomyOperationHandler::Group* EconomyOperationHandler::FindGroup(Groups& groups,
                                                                   const Operation& operation) const {
  // An operation without an amount gets no group either, so Take() leaves it in the caller's list.
  if (!IsOfWallet(operation) || !operation.GetAmount()) return nullptr;
  auto currency = _wallet->GetCurrency(operation.GetItemId());
  if (!currency) return nullptr;
  const auto group = std::ranges::find_if(groups, [&](const Group& each) {
    // The type is part of the key, because the balance and the tier index of one currency are
    // changed by different calls.
    return each.currency == currency && each.type == operation.GetItemType();
  });
  if (group != groups.end()) return &*group;
  // The pointer is good only until the next group is added, since the vector may then move its
  // elements. Callers use it at once and don't keep it.
  return &groups.emplace_back(std::move(currency), operation.GetItemType());
}

template <class Add>
void EconomyOperationHandler::Take(OperationsLeft& operations, Groups& groups, const Add& addDelta) const {
  std::erase_if(operations, [&](const Operation* operation) {
    Group* group = FindGroup(groups, *operation);
    if (group) addDelta(group->deltas, *operation->GetDelta());
    return group != nullptr;
  });
}

void EconomyOperationHandler::Apply(const Groups& groups) {
  for (const Group& group : groups) {
    if (group.type == ItemType::Currency)
      group.currency->ApplyDeltas(group.deltas);
    else
      group.currency->ApplyTierDeltas(group.deltas);
  }
}

void EconomyOperationHandler::ForeseeCosts(OperationsLeft& costs, bool foresee) {
  Groups groups;
  // The same costs passed with true and later with false cancel out: a delta of -5 first adds -5
  // to the foreseen change, then +5.
  Take(costs, groups,
       [&](AmountDeltas& deltas, std::int64_t delta) { deltas.foresee += foresee ? delta : -delta; });
  Apply(groups);
}

void EconomyOperationHandler::ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) {
  Groups groups;
  // Both lists share the groups, so taking back the foreseen cost and booking the real one reach
  // the currency in one call. A foreseen and then applied delta of -5 gives foresee +5 and sync
  // -5.
  Take(foreseenCosts, groups, [](AmountDeltas& deltas, std::int64_t delta) { deltas.foresee -= delta; });
  Take(costs, groups, [](AmountDeltas& deltas, std::int64_t delta) { deltas.sync += delta; });
  Apply(groups);
}

void EconomyOperationHandler::ApplyRewards(OperationsLeft& rewards) {
  Groups groups;
  Take(rewards, groups, [](AmountDeltas& deltas, std::int64_t delta) {
    // A reward of 10 gives sync +10 and acknowledge -10. AcknowledgeRewards() later adds the 10 to
    // acknowledge, which evens it out.
    deltas.sync += delta;
    deltas.acknowledge -= delta;
  });
  Apply(groups);
}

void EconomyOperationHandler::AcknowledgeRewards(OperationsLeft& rewards) {
  Groups groups;
  Take(rewards, groups, [](AmountDeltas& deltas, std::int64_t delta) { deltas.acknowledge += delta; });
  Apply(groups);
}

std::optional<bool> EconomyOperationHandler::HasSufficientAmounts(Temporality temporality,
                                                                  OperationsLeft& costs,
                                                                  std::vector<Cost>* missingCosts) {
  Economy::Affordability affordability(temporality, missingCosts);
  Groups groups;
  std::erase_if(costs, [&](const Operation* cost) {
    if (!IsOfWallet(*cost)) return false;
    // A wallet cost whose currency is unknown, or that has no amount, counts as missing. It still
    // leaves the list, because the answer already covers it.
    if (Group* group = FindGroup(groups, *cost))
      group->operations.push_back(cost);
    else
      affordability.AddMissing(*cost);
    return true;
  });
  // All costs of one balance are checked in one call, so they aren't each compared with the full
  // balance on their own.
  for (const auto& [currency, type, operations, deltas] : groups)
    affordability.Check(type == ItemType::Currency ? currency->GetBalance() : currency->GetTierIndex(),
                        operations);
  return affordability.GetAnswer();
}

}  // namespace Aldoran::Vantor::Wallet

template struct reflect::Class<Aldoran::Vantor::Wallet::EconomyOperationHandler>;
