#pragma once
#include "framework/Vantor/Economy/IOperationHandler.h"

namespace Aldoran::Vantor::Economy {

// A handler's answer to HasSufficientAmounts(), cost by cost.
class Affordability {
 public:
  // Adds what is missing to the list, unless there is none.
  Affordability(Temporality temporality, std::vector<Cost>* missingCosts)
      : _temporality(temporality), _missingCosts(missingCosts) {}

  // All costs concern the same amount.
  void Check(const EconomicAmount& amount, std::span<const Operation* const> costs);
  void AddMissing(const Operation& cost);
  void AddUnknown();  // Only the backend knows whether there is enough.

  std::optional<bool> GetAnswer() const { return _answer; }

 private:
  Temporality _temporality;
  std::vector<Cost>* _missingCosts;
  std::optional<bool> _answer = true;
};

}  // namespace Aldoran::Vantor::Economy
