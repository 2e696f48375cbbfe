/*
 * Merges the checks of single costs into one answer, in which a missing cost outweighs an unknown
 * one.
 */
#include "framework/Vantor/Economy/Affordability.h"

namespace Aldoran::Vantor::Economy {

// The costs must not be empty, and each needs an amount. With 5 owned, costs of 3 and 4 require 7,
// so one new cost of 2 is reported.
void Affordability::Check(const EconomicAmount& amount, std::span<const Operation* const> costs) {
  std::int64_t required = 0;
  for (const Operation* cost : costs) required += *cost->GetAmount();
  const EconomicAmount::Value missing = amount.GetMissing(required, _temporality);
  const Operation& first = *costs.front();
  if (!missing)
    AddUnknown();
  else if (*missing > 0 && costs.size() == 1 && first.GetAmount() == missing)
    AddMissing(first);
  else if (*missing > 0)
    AddMissing(Cost(first.GetItemType(), first.GetItemId(), missing));
}

void Affordability::AddMissing(const Operation& cost) {
  _answer = false;
  if (_missingCosts) _missingCosts->push_back(*cost.As<Cost>());
}

void Affordability::AddUnknown() {
  if (_answer == true) _answer = std::nullopt;
}

}  // namespace Aldoran::Vantor::Economy
