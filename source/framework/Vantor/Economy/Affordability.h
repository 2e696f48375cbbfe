#pragma once
#include "framework/Vantor/Economy/IOperationHandler.h"

namespace Aldoran::Vantor::Economy {

// Collects a handler's answer to HasSufficientAmounts(), one cost after the other.
class Affordability {
 public:
  // Adds missing costs to the list, unless that is null.
  Affordability(Temporality temporality, std::vector<Cost>* missingCosts)
      : _temporality(temporality), _missingCosts(missingCosts) {}

  // All costs must concern this amount.
  void Check(const EconomicAmount& amount, std::span<const Operation* const> costs);
  void AddMissing(const Operation& cost);
  void AddUnknown();  // For a cost about which only the backend can decide.

  std::optional<bool> GetAnswer() const { return _answer; }

 private:
  Temporality _temporality;
  std::vector<Cost>* _missingCosts;
  std::optional<bool> _answer = true;
};

}  // namespace Aldoran::Vantor::Economy
