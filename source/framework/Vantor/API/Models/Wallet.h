#pragma once

namespace Aldoran::Vantor::API::Models {

// One wallet account: the balance of one currency, with its group and refill state.
struct WalletAccount {
  std::int32_t balance = 0;
  Text currency;
  Text currencyGroup;
  std::optional<std::int64_t> lastRefillTimestamp;
  Json providerBalances;
  std::optional<std::int32_t> tier;  // Absent unless the currency has tiers.
};

// All wallet accounts of the player.
struct WalletAccounts {
  List<WalletAccount> list;
};

// Converts an amount of one currency into another.
struct WalletConvertBody {
  Text originCurrency;
  std::int32_t originAmount = 0;
  Text targetCurrency;
};

// Both wallet accounts after a conversion.
struct WalletConvertFundsV2Response {
  Shared<WalletAccount> originWallet;
  Shared<WalletAccount> targetWallet;
};

// Adds an amount to, or takes it from, one wallet account.
struct WalletDepositOrWithdraw {
  Text currency;
  std::int32_t amount = 0;
  Text reason;
};

// A wallet account after a deposit or withdrawal.
struct Balance {
  Text currency;
  std::int32_t balance = 0;
  Text userId;
};

// Both balances after a conversion.
struct ConversionBalance {
  std::optional<std::int32_t> originBalance;
  std::optional<std::int32_t> targetBalance;
};

// An amount of a currency that expires at a time.
struct WalletCurrencyToExpire {
  std::int32_t amount = 0;
  std::int64_t timestamp = 0;
  Text itemId;
};

struct WalletCurrencyToExpireResponse {
  List<WalletCurrencyToExpire> list;
};

}  // namespace Aldoran::Vantor::API::Models
