/*
 * Works out refills from the time of the last one and the length of a period. Update() stores that
 * time and derives the next refill from the current rules, so SetRules() has to come first, and
 * new rules move the countdown only with the next Update().
 */
#include "framework/Vantor/Wallet/RefillableComponent.h"

#include "framework/Vantor/Core/Utils.h"

namespace Aldoran::Vantor::Wallet {

void RefillableComponent::SetRules(const RefillInfo& rules, Timestamp globalStart) {
  _rules = rules;
  _globalStartTimestamp = globalStart;
}

void RefillableComponent::Update(Balance balance, Timestamp lastRefillTimestamp) {
  _lastRefillTimestamp = lastRefillTimestamp;
  _nextRefillTimestamp.reset();
  if (balance && lastRefillTimestamp && !IsFull(*balance))
    _nextRefillTimestamp = *lastRefillTimestamp + _rules.periodInSec;
}

std::int64_t RefillableComponent::CountPeriodsUntil(std::int64_t now) const {
  if (!_lastRefillTimestamp || _rules.periodInSec <= 0) return 0;
  // A clock before the last refill counts as no time, and a period that has only begun isn't
  // counted. With a last refill at 100, periods of 60 and now at 250, the result is 2.
  return std::max<std::int64_t>(now - *_lastRefillTimestamp, 0) / _rules.periodInSec;
}

void RefillableComponent::ApplyBalanceChange(Balance oldBalance, Balance newBalance, std::int64_t now) {
  Timestamp lastRefill = _lastRefillTimestamp;
  // Leaving the full state starts the countdown. With the last refill at 100, periods of 60 and
  // now at 250, a global start gives 220, which stays in step with the shared periods. Without
  // one, it is 250.
  if (lastRefill && oldBalance && newBalance && IsFull(*oldBalance) && !IsFull(*newBalance))
    lastRefill = _globalStartTimestamp ? *lastRefill + CountPeriodsUntil(now) * _rules.periodInSec : now;
  Update(newBalance, lastRefill);
}

std::int32_t RefillableComponent::UpdatePrediction(std::int32_t balance, std::int64_t now) {
  const std::int64_t periods = _nextRefillTimestamp ? CountPeriodsUntil(now) : 0;
  if (periods == 0) return 0;
  std::int64_t refilled = periods * _rules.amountPerPeriod;
  // Three periods of 5 would add 15, but a balance of 18 with a maximum of 20 only gets 2.
  if (_rules.maxAmount) refilled = std::min<std::int64_t>(refilled, *_rules.maxAmount - balance);
  const std::int32_t newBalance = Core::ConvertUnsupportedLong(balance + refilled);
  // Moving on by whole periods, not to now, keeps the time already spent in the current one.
  Update(newBalance, *_lastRefillTimestamp + periods * _rules.periodInSec);
  return newBalance - balance;
}

}  // namespace Aldoran::Vantor::Wallet
