#pragma once
#include "framework/NetworkService/Lock.h"

// The locks of requests that concern the wallet or the inventory. There are two kinds of requests:
//
// - An override loads the backend's state: of everything, of one currency, of some categories of items, of
// one item, or of one instance. It never runs together with another override of the same data.
// - An operation changes amounts, as a purchase does. Operations run at the same time, but not together with
// overrides.
namespace Aldoran::Vantor::Economy {

using Network::LockRegistrations;

struct WalletLocks {
  static LockRegistrations AnyOverrides();
  static LockRegistrations SpecificOverride();  // Doesn't include the lock of a single currency.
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
  static LockRegistrations AnyOperations();  // For the wallet and the inventory.
};

}  // namespace Aldoran::Vantor::Economy
