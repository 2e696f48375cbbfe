#pragma once
#include "framework/Vantor/Economy/IOperationHandler.h"
#include "framework/Vantor/Inventory/VantorInventory.h"

namespace Aldoran::Vantor::Inventory {

// Carries out costs and rewards of items. All operations of a call on the same item change its amount only
// once.
class EconomyOperationHandler final : public Service, public Economy::IOperationHandler {
 public:
  void RegisterInventory(VantorInventory& inventory) { _inventory = &inventory; }

  std::optional<bool> HasSufficientAmounts(Economy::Temporality temporality, Economy::OperationsLeft& costs,
                                           std::vector<Economy::Cost>* missingCosts) override;
  void ForeseeCosts(Economy::OperationsLeft& costs, bool foresee) override;
  void ApplyCosts(Economy::OperationsLeft& costs, Economy::OperationsLeft& foreseenCosts) override;
  void ApplyRewards(Economy::OperationsLeft& rewards) override;
  void AcknowledgeRewards(Economy::OperationsLeft& rewards) override;

 private:
  class Batch;

  Ref<VantorInventory> _inventory;
};

}  // namespace Aldoran::Vantor::Inventory
