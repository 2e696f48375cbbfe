/*
 * Tells whether the player can pay, and what he lacks, from the foreseen balances of his wallet
 * and inventory. Several costs are added up first; then the shortfall of each sum is taken, and
 * the answer is yes when none is left. The shortfalls go to the caller through an optional
 * pointer. A currency or item that isn't found counts as a balance of 0.
 */
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Currencies.h"
#include "Utilities/Constants/Rewards.h"
#include "engine/maths/Scalar.h"
#include "framework/Vantor/Inventory/VantorInventory.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin::UserDataUtils {
namespace {

// Returns how much the player lacks to pay an amount; 0 when he has enough.
std::int32_t GetShortfall(std::string_view type, std::string_view id, std::int64_t amount,
                          const UserDataController& userData) {
  // A type that is neither a currency nor an inventory item keeps this value, so it gives no
  // shortfall.
  std::int64_t owned = amount;
  if (type == Constants::RewardTypes::kCurrency) owned = GetForeseenBalance(userData.GetWallet(), id);
  if (type == Constants::RewardTypes::kInventory) owned = GetForeseenBalance(userData.GetInventory(), id);
  return owned < amount ? toInt(static_cast<double>(amount - owned)) : 0;
}

}  // namespace

std::int32_t GetForeseenBalance(Aldoran::Vantor::Wallet::VantorWallet& wallet, std::string_view currencyId) {
  return GetForeseenBalance(wallet.GetCurrency(currencyId).get());
}

std::int32_t GetForeseenBalance(Aldoran::Vantor::Inventory::VantorInventory& inventory,
                                std::string_view itemId) {
  return GetForeseenBalance(inventory.GetItem(itemId).get());
}

std::int32_t GetForeseenBalance(const Aldoran::Vantor::Wallet::Currency* currency) {
  return currency ? currency->GetBalance().GetForeseen().value_or(0) : 0;
}

std::int32_t GetForeseenBalance(const Aldoran::Vantor::Inventory::InventoryItem* item) {
  return item ? item->GetAmount().GetForeseen().value_or(0) : 0;
}

const CatalogMetaData* GetMetaData(const Aldoran::Vantor::Inventory::InventoryItem& item) {
  return item.GetDefinition().GetGameSpecificDefinition<CatalogMetaData>();
}

bool CanAfford(const List<Cost>& costs, const UserDataController& userData,
               Map<std::int32_t>* missingResources) {
  Map<Map<std::int64_t>> sumsByType;
  // Two costs may draw on one balance: 60 and 60 of a currency against 100 pass one by one, but
  // their sum of 120 lacks 20. Costs of 0 are left out, so they are never reported as missing.
  for (const Cost& cost : costs)
    if (cost.amount != 0) sumsByType[cost.type][cost.id] += cost.amount;

  Map<std::int32_t> missing = noItems;
  for (const auto& [type, sums] : sumsByType)
    for (const auto& [id, sum] : sums)
      if (const std::int32_t shortfall = GetShortfall(type, id, sum, userData)) missing[id] = shortfall;
  const bool isAffordable = missing.empty();
  // The answer is taken before this move, which may empty the local map. The caller's map is
  // overwritten even when nothing is missing.
  if (missingResources) *missingResources = std::move(missing);
  return isAffordable;
}

bool CanAfford(const CostList& costs, const UserDataController& userData,
               Map<std::int32_t>* missingResources) {
  return CanAfford(costs.costs, userData, missingResources);
}

bool CanAfford(const Cost& cost, const UserDataController& userData, std::optional<Cost>* missingResource) {
  const std::int32_t shortfall =
      cost.amount == 0 ? 0 : GetShortfall(cost.type, cost.id, cost.amount, userData);
  if (missingResource)
    *missingResource = shortfall > 0 ? std::optional(Cost{cost.id, shortfall, cost.type}) : std::nullopt;
  return shortfall == 0;
}

}  // namespace Tessarin::UserDataUtils
