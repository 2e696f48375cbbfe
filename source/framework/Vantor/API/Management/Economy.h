#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Currencies.h"
#include "framework/Vantor/API/Models/Management/Economy.h"
#include "framework/Vantor/API/Models/Receipts.h"
#include "framework/Vantor/API/Models/Wallet.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementGetCostTypes {
  static constexpr Endpoint endpoint{Get, "/management/cost/types"};
  using Success = List<Text>;
};

struct ManagementGetCostValues {
  static constexpr Endpoint endpoint{Get, "/management/cost/{type}/values"};
  using Success = List<Models::CostValue>;
  struct Path {
    Required<Text> type;
  } path;
};

struct ManagementGetEntryFee {
  static constexpr Endpoint endpoint{Get, "/management/entryfees/{type}"};
  using Success = Models::GetEntryFee;
  struct Path {
    Required<Text> type;
  } path;
};

struct ManagementCreateEntryFee {
  static constexpr Endpoint endpoint{Post, "/management/entryfees"};
  using Success = Json;
  Shared<Models::EntryFeePost> body;
};

struct ManagementUpdateEntryFee {
  static constexpr Endpoint endpoint{Put, "/management/entryfees/{type}"};
  struct Path {
    Required<Text> type;
  } path;
  Shared<Models::EntryFeePut> body;
};

struct ManagementDeleteEntryFee {
  static constexpr Endpoint endpoint{Delete, "/management/entryfees/{type}"};
  struct Path {
    Required<Text> type;
  } path;
};

struct ManagementGetLedger {
  static constexpr Endpoint endpoint{Get, "/management/ledger/id/{playerId}"};
  using Success = Models::LedgerEntries;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    std::optional<float> limit;
    Text offset;
    Text category;
    std::optional<float> start;
    std::optional<float> end;
    Text contains;
    Text platform;
  } query;
};

struct ManagementExportExcelLedger {
  static constexpr Endpoint endpoint{Get, "/management/ledger/excel/{playerId}"};
  using Success = Text;
  struct Path {
    Required<Text> playerId;
  } path;
  struct Query {
    std::optional<float> limit;
    Text offset;
    Text category;
    std::optional<float> start;
    std::optional<float> end;
    Text contains;
    Text platform;
  } query;
};

struct ManagementGetLedgerCategories {
  static constexpr Endpoint endpoint{Get, "/management/ledger/categories"};
  using Success = Models::LedgerCategories;
};

struct ManagementGetLedgerPlatforms {
  static constexpr Endpoint endpoint{Get, "/management/ledger/platforms"};
  using Success = Models::LedgerPlatforms;
};

struct ManagementGetInventory {
  static constexpr Endpoint endpoint{Get, "/management/inventory/{userId}"};
  using Success = Models::InventoryGetManagement;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetInventoryItem {
  static constexpr Endpoint endpoint{Get, "/management/inventory/{userId}/items/{itemId}"};
  using Success = Models::Inventory;
  struct Path {
    Required<Text> itemId;
    Required<Text> userId;
  } path;
};

struct ManagementPostInventoryItem {
  static constexpr Endpoint endpoint{Post, "/management/inventory/{userId}"};
  using Success = Models::InventoryPost;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::InventoryPost> body;
};

struct ManagementDropInventoryItem {
  static constexpr Endpoint endpoint{Delete, "/management/inventory/{userId}/items/{itemId}"};
  using Success = Models::Inventory;
  struct Path {
    Required<Text> itemId;
    Required<Text> userId;
  } path;
  struct Query {
    Required<float> quantity;
  } query;
};

struct ManagementRetryFailedReceiptTransactions {
  static constexpr Endpoint endpoint{Get, "/management/receipt/retry"};
  using Success = List<Models::Receipt>;
};

struct ManagementGetReceiptsByTransactionStatus {
  static constexpr Endpoint endpoint{Get, "/management/receipt/status/{transactionStatus}"};
  using Success = List<Models::Receipt>;
  struct Path {
    Required<Text> transactionStatus;
  } path;
};

struct ManagementGetRewardTypes {
  static constexpr Endpoint endpoint{Get, "/management/reward/types"};
  using Success = List<Text>;
};

struct ManagementGetRewardValues {
  static constexpr Endpoint endpoint{Get, "/management/reward/{type}/values"};
  using Success = List<Text>;
  struct Path {
    Required<Text> type;
  } path;
};

struct ManagementListCurrencies {
  static constexpr Endpoint endpoint{Get, "/management/wallet/currency"};
  using Success = List<Models::CurrencyForComponent>;
  struct Query {
    Text variant;
  } query;
};

struct ManagementAddCurrency {
  static constexpr Endpoint endpoint{Post, "/management/wallet/currency"};
  using Success = Models::Currency;
  Shared<Models::Currency> body;
};

struct ManagementAddCurrencies {
  static constexpr Endpoint endpoint{Post, "/management/wallet/currencies"};
  using Success = Models::CurrencyList;
  struct Query {
    Text variant;
  } query;
  Shared<Models::CurrencyList> body;
};

struct ManagementGetActiveAccounts {
  static constexpr Endpoint endpoint{Get, "/management/wallet/users/{userId}/currencies"};
  using Success = Models::WalletAccounts;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementDepositFunds {
  static constexpr Endpoint endpoint{Post, "/management/wallet/{userId}/deposit"};
  using Success = Models::WalletEntry;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::ManagementWalletDeposit> body;
};

struct ManagementWithdrawFunds {
  static constexpr Endpoint endpoint{Post, "/management/wallet/{userId}/withdraw"};
  using Success = Models::Balance;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::WalletDepositOrWithdraw> body;
};

struct ManagementIncrementTier {
  static constexpr Endpoint endpoint{Post, "/management/wallet/{userId}/incrementTier"};
  using Success = Models::WalletAccountTier;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::WalletCurrencyBody> body;
};

struct ManagementDecrementTier {
  static constexpr Endpoint endpoint{Post, "/management/wallet/{userId}/decrementTier"};
  using Success = Models::WalletAccountTier;
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::WalletCurrencyBody> body;
};

struct ManagementGetExpiredAmount {
  static constexpr Endpoint endpoint{Get, "/management/wallet/currencies/expiredAmount/sum"};
  using Success = Models::WalletTotalExpiredAmountResponse;
  struct Query {
    Required<float> startDate;
    Required<float> endDate;
  } query;
};

}  // namespace Aldoran::Vantor::API::Management
