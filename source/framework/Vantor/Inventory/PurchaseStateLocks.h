#pragma once
#include "framework/NetworkService/Lock.h"

namespace Aldoran::Vantor::Inventory {

// The locks of requests that fetch how often items were purchased. A request for all items runs alone;
// requests for single items run at the same time.
struct PurchaseStateLocks {
  static Network::LockRegistrations AnyOverrides() {
    using enum Network::LockRegistrationFlag;
    return {{any, Exclusive}, {specific, BlockedBy}};
  }
  static Network::LockRegistrations SpecificOverride(std::string_view itemId) {
    using enum Network::LockRegistrationFlag;
    return {
        {specific, Activate},
        {any, BlockedBy},
        {{"VantorInventory.InventoryLocks.SpecificItemLocks.PurchaseState.Override." + std::string(itemId)},
         Exclusive}};
  }

 private:
  static inline const Network::Lock any{"VantorInventory.InventoryLocks.AnyPurchaseStateOverridesLock"};
  static inline const Network::Lock specific{
      "VantorInventory.InventoryLocks.SpecificItemLocks.GlobalPurchaseStateOverrideLock"};
};

}  // namespace Aldoran::Vantor::Inventory
