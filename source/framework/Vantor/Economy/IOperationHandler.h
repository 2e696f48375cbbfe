#pragma once
#include "framework/Vantor/Economy/EconomicAmount.h"
#include "framework/Vantor/Economy/Operation.h"

namespace Aldoran::Vantor::Economy {

// The operations of one call that nobody has handled yet. They belong to the caller.
using OperationsLeft = std::vector<const Operation*>;

// Carries out the operations on one kind of things, such as the wallet's currencies. VantorEconomy offers
// each call's operations to its handlers, one after the other. A handler removes those that it takes from the
// list, and leaves the others: those of another kind, and those that it can't carry out.
//
// Changes of amounts raise events, so the next call may come while one is still under way. Keep nothing of a
// call in the handler.
class IOperationHandler {
 public:
  virtual ~IOperationHandler() = default;

  // Whether the player has enough for the costs that it takes; none: the backend hasn't told the amounts yet.
  // What is missing goes into missingCosts, unless that is null.
  virtual std::optional<bool> HasSufficientAmounts(Temporality temporality, OperationsLeft& costs,
                                                   std::vector<Cost>* missingCosts) = 0;

  // Of a request that is under way. When it has failed, they are no longer foreseen.
  virtual void ForeseeCosts(OperationsLeft& costs, bool foresee) = 0;
  // What was foreseen isn't any more, and the confirmed costs are taken.
  virtual void ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) = 0;

  virtual void ApplyRewards(OperationsLeft& rewards) = 0;  // They wait for acknowledgement.
  virtual void AcknowledgeRewards(OperationsLeft& rewards) = 0;
};

}  // namespace Aldoran::Vantor::Economy
