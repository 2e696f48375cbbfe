#pragma once
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/Wallet.h"

namespace Aldoran::Vantor::Wallet {

// The backend's state of one of the player's currencies. It sends two different payloads for that.
struct RawCurrencyState {
  Text id;
  std::int32_t balance = 0;
  std::optional<std::int64_t> lastRefillTimestamp;  // Unix seconds.
  std::optional<std::int32_t> tier;

  RawCurrencyState() = default;
  explicit RawCurrencyState(const API::Models::WalletAccount& account)
      : id(account.currency),
        balance(account.balance),
        lastRefillTimestamp(account.lastRefillTimestamp),
        tier(account.tier) {}
  explicit RawCurrencyState(const API::Models::WalletEntry& entry)
      : id(entry.currency),
        balance(entry.balance.value_or(0)),
        lastRefillTimestamp(entry.lastRefillTimestamp),
        tier(entry.tier) {}
};

}  // namespace Aldoran::Vantor::Wallet
