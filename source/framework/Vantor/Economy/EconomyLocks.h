#pragma once
#include "framework/NetworkService/Lock.h"

// What requests that concern the wallet or the inventory have to wait for. There are two kinds of them:
//
// - An override takes over the backend's state: of everything, of one currency, of some categories of items,
//   of one item, of one instance. It runs alone among those that take over any of the same.
// - An operation changes amounts, such as a purchase. Operations run side by side, but not with overrides.
namespace Aldoran::Vantor::Economy {

using Network::LockRegistrations;

struct WalletLocks {
  static LockRegistrations AnyOverrides();
  static LockRegistrations SpecificOverride();  // Without the lock of any one currency.
  static LockRegistrations SpecificOverride(std::string_view currencyId);
  static LockRegistrations AnyOperations();
};

struct InventoryLocks {
  using Categories = std::span<const Text>;

  static LockRegistrations AnyOverrides();
  static LockRegistrations SpecificCategoryOverrides(Categories categories);
  static LockRegistrations SpecificItemOverride(std::string_view itemId, Categories itemCategories);
  static LockRegistrations SpecificItemInstanceOverride(std::string_view instanciableId,
                                                        std::string_view instanceId,
                                                        Categories itemCategories);
  static LockRegistrations AnyOperations();
};

struct EconomyLocks {
  static LockRegistrations AnyOperations();  // Covers the wallet and the inventory.
};

}  // namespace Aldoran::Vantor::Economy
