#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// A possible cost value of a cost type.
struct CostValue {
  Text id;
  Text displayName;
};

// Deposits an amount into a player's wallet.
struct ManagementWalletDeposit {
  Text currency;
  std::int32_t amount = 0;
  Text reason;
  Text providerNameOverride;
};

struct WalletCurrencyBody {
  Text currency;
};

// A wallet account's tier.
struct WalletAccountTier {
  std::optional<std::int32_t> tier;
};

// The expired amount of one currency.
struct WalletExpiredAmount {
  Text currency;
  std::int32_t total = 0;
};

// The expired amounts per currency.
struct WalletTotalExpiredAmountResponse {
  List<WalletExpiredAmount> list;
};

// A player's inventory accounts.
struct InventoryGetManagement {
  Text playerId;
  List<Inventory> inventory;
};

// Adds a quantity of an item to a player.
struct InventoryPost {
  Text itemId;
  std::int64_t quantity = 0;
};

// An entry fee in one currency.
struct EntryFee {
  Text currencyId;
  std::optional<float> amount;
};

// The entry fees of a type.
struct GetEntryFee {
  Text type;
  List<EntryFee> fees;
};

// Creates the entry fees of a type.
struct EntryFeePost {
  Text type;
  List<EntryFee> fees;
};

// Replaces the entry fees of a type.
struct EntryFeePut {
  List<EntryFee> fees;
};

// One ledger entry.
struct Ledger {
  std::int64_t timestamp = 0;
  Json item;
  Text category;
  Text comment;
};

// One page of a player's economy ledger.
struct LedgerEntries {
  Text playerId;
  List<Ledger> list;
  Text nextPage;
  std::optional<std::int32_t> total;
};

struct LedgerCategory {
  Text name;
};

// The ledger's categories.
struct LedgerCategories {
  List<LedgerCategory> list;
};

struct LedgerPlatform {
  Text name;
};

// The ledger's platforms.
struct LedgerPlatforms {
  List<LedgerPlatform> list;
};

}  // namespace Aldoran::Vantor::API::Models
