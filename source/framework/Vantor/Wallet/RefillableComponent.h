#pragma once
#include "framework/Vantor/Wallet/CurrencyTier.h"

namespace Aldoran::Vantor::Wallet {

// Foresees when a currency refills itself, so that balance and countdown go on between two answers of the
// backend. Its currency tells it what changes.
//
// Timestamps are Unix seconds, by the backend's time.
class RefillableComponent {
 public:
  using Balance = std::optional<std::int32_t>;  // Empty: the backend hasn't told it yet.
  using Timestamp = std::optional<std::int64_t>;

  std::int32_t GetPeriodDuration() const { return _rules.periodInSec; }
  std::int32_t GetAmountPerPeriod() const { return _rules.amountPerPeriod; }
  const std::optional<std::int32_t>& GetMaxAmount() const { return _rules.maxAmount; }

  const Timestamp& GetGlobalStartTimestamp() const { return _globalStartTimestamp; }
  const Timestamp& GetLastRefillTimestamp() const { return _lastRefillTimestamp; }
  const Timestamp& GetNextRefillTimestamp() const {
    return _nextRefillTimestamp;
  }  // None: nothing to refill.

  // With a global start, all players' refills come in the same beat. Without one, the first period begins
  // when the player takes something from a full balance.
  void SetRules(const RefillInfo& rules, Timestamp globalStart);
  void Update(Balance balance, Timestamp lastRefillTimestamp);
  void ApplyBalanceChange(Balance oldBalance, Balance newBalance, std::int64_t now);

  // How much the periods that are over have brought.
  std::int32_t UpdatePrediction(std::int32_t balance, std::int64_t now);

 private:
  bool IsFull(std::int32_t balance) const { return _rules.maxAmount && balance >= *_rules.maxAmount; }
  std::int64_t CountPeriodsUntil(std::int64_t now) const;  // Counted from the last refill.

  RefillInfo _rules;
  Timestamp _globalStartTimestamp;
  Timestamp _lastRefillTimestamp, _nextRefillTimestamp;
};

}  // namespace Aldoran::Vantor::Wallet
