#pragma once
#include "framework/Vantor/Economy/IOperationHandler.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Aldoran::Vantor::Wallet {

using Economy::Cost;
using Economy::Operation;
using Economy::OperationsLeft;

// Carries out operations on the wallet's currencies and their tiers. Each call changes a balance at most
// once, however many operations concern it.
class EconomyOperationHandler final : public Service, public Economy::IOperationHandler {
 public:
  void RegisterWallet(const std::shared_ptr<VantorWallet>& wallet) { _wallet = wallet.get(); }

  std::optional<bool> HasSufficientAmounts(Temporality temporality, OperationsLeft& costs,
                                           std::vector<Cost>* missingCosts) override;
  void ForeseeCosts(OperationsLeft& costs, bool foresee) override;
  void ApplyCosts(OperationsLeft& costs, OperationsLeft& foreseenCosts) override;
  void ApplyRewards(OperationsLeft& rewards) override;
  void AcknowledgeRewards(OperationsLeft& rewards) override;

 private:
  // The operations on one balance or tier index.
  struct Group {
    VantorWallet::CurrencyPointer currency;
    Economy::ItemType type;
    OperationsLeft operations;
    AmountDeltas deltas;
  };
  using Groups = std::vector<Group>;

  // Returns null when the wallet doesn't have the currency.
  Group* FindGroup(Groups& groups, const Operation& operation) const;
  template <class Add>
  void Take(OperationsLeft& operations, Groups& groups, const Add& addDelta) const;
  static void Apply(const Groups& groups);

  Ref<VantorWallet> _wallet;
};

}  // namespace Aldoran::Vantor::Wallet
