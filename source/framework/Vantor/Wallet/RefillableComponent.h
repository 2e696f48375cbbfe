#pragma once
#include "framework/Vantor/Wallet/CurrencyTier.h"

namespace Aldoran::Vantor::Wallet {

// Predicts when a currency refills itself, so that its balance and countdown advance between two answers of
// the backend. The currency calls it after each change.
//
// Timestamps are Unix seconds of the backend's clock.
class RefillableComponent {
 public:
  using Balance = std::optional<std::int32_t>;  // Absent until the backend has sent it.
  using Timestamp = std::optional<std::int64_t>;

  std::int32_t GetPeriodDuration() const { return _rules.periodInSec; }
  std::int32_t GetAmountPerPeriod() const { return _rules.amountPerPeriod; }
  const std::optional<std::int32_t>& GetMaxAmount() const { return _rules.maxAmount; }

  const Timestamp& GetGlobalStartTimestamp() const { return _globalStartTimestamp; }
  const Timestamp& GetLastRefillTimestamp() const { return _lastRefillTimestamp; }
  const Timestamp& GetNextRefillTimestamp() const {
    return _nextRefillTimestamp;
  }  // Absent when there is nothing to refill.

  // With a global start, the periods of all players begin at the same times. Without one, the first period
  // begins when the player takes something from a full balance.
  void SetRules(const RefillInfo& rules, Timestamp globalStart);
  void Update(Balance balance, Timestamp lastRefillTimestamp);
  void ApplyBalanceChange(Balance oldBalance, Balance newBalance, std::int64_t now);

  // Returns how much the currency has refilled in the periods that are over.
  std::int32_t UpdatePrediction(std::int32_t balance, std::int64_t now);

 private:
  bool IsFull(std::int32_t balance) const { return _rules.maxAmount && balance >= *_rules.maxAmount; }
  std::int64_t CountPeriodsUntil(std::int64_t now) const;  // Counted from the last refill.

  RefillInfo _rules;
  Timestamp _globalStartTimestamp;
  Timestamp _lastRefillTimestamp, _nextRefillTimestamp;
};

}  // namespace Aldoran::Vantor::Wallet
