#pragma once
#include "framework/Vantor/Economy/EconomicAmount.h"
#include "framework/Vantor/Economy/Operation.h"

namespace Aldoran::Vantor::Economy {

// The operations of one call that no handler has taken yet. They belong to the caller.
using OperationsLeft = std::vector<const Operation*>;

// Carries out operations on one kind of things, such as the wallet's currencies. VantorEconomy offers the
// operations of each call to its handlers, one after the other. A handler removes those that it carries out
// from the list, and leaves all others.
//
// Changes of amounts raise events, so another call may come while one is still running. Don't keep data of a
// call in the handler.
class IOperationHandler {
 public:
  virtual ~IOperationHandler() = default;

  // Whether the player has enough for the costs that this handler takes; nullopt when the backend hasn't sent
  // the amounts yet. Missing costs are added to missingCosts, unless that is null.
  virtual std::optional<bool> HasSufficientAmounts(Temporality temporality, OperationsLeft& costs,
                                                   std::vector<Cost>* missingCosts) = 0;

  // For the costs of a request that is being sent. When it has failed, call it again with `foresee` false.
  virtual void ForeseeCosts(OperationsLeft& costs, bool foresee) = 0;
  // Ends the foreseen costs and subtracts the confirmed ones.
  virtual void ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) = 0;

  // The rewards then wait for the player's acknowledgement.
  virtual void ApplyRewards(OperationsLeft& rewards) = 0;
  virtual void AcknowledgeRewards(OperationsLeft& rewards) = 0;
};

}  // namespace Aldoran::Vantor::Economy
