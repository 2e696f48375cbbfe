/*
 * Builds the lock lists that decide which wallet and inventory requests may run side by side. Two
 * kinds of request that must not overlap are linked by a lock that one of them holds, as Exclusive
 * or Activate, and the other lists as BlockedBy, and the lists do this in both directions. Locks
 * that overlapping requests both hold are held as Activate. A new kind of request therefore needs
 * its own list and an entry in the list of each kind it conflicts with.
 */
#include "framework/Vantor/Economy/EconomyLocks.h"

namespace Aldoran::Vantor::Economy {

using Network::Lock;
using enum Network::LockRegistrationFlag;

namespace wallet {

static const Lock anyOverrides{"VantorEconomy.WalletLocks.AnyOverridesLock"};
static const Lock specificOverride{"VantorEconomy.WalletLocks.SpecificOverrideLock"};
static const Lock anyOperations{"VantorEconomy.WalletLocks.AnyOperationsLock"};

}  // namespace wallet

LockRegistrations WalletLocks::AnyOverrides() {
  return {{wallet::anyOverrides, Exclusive},
          {wallet::specificOverride, BlockedBy},
          {wallet::anyOperations, BlockedBy}};
}

LockRegistrations WalletLocks::SpecificOverride() {
  return {{wallet::anyOverrides, BlockedBy},
          {wallet::specificOverride, Activate},
          {wallet::anyOperations, BlockedBy}};
}

// Requests for two different currencies both hold SpecificOverrideLock as Activate and can
// overlap, while two for "gold" meet at the Exclusive lock
// "VantorEconomy.WalletLocks.SpecificOverrideLock.Currency.gold".
LockRegistrations WalletLocks::SpecificOverride(std::string_view currencyId) {
  LockRegistrations locks = SpecificOverride();
  locks.push_back({{wallet::specificOverride.id + ".Currency." + std::string(currencyId)},
                   Network::LockRegistrationFlag::Exclusive});
  return locks;
}

LockRegistrations WalletLocks::AnyOperations() {
  return {{wallet::anyOverrides, BlockedBy},
          {wallet::specificOverride, BlockedBy},
          {wallet::anyOperations, Activate}};
}

namespace inventory {

static const Lock anyOverrides{"VantorEconomy.InventoryLocks.AnyOverridesLock"};
static const Lock anyOperations{"VantorEconomy.InventoryLocks.AnyOperationsLock"};

// The locks for one kind of override: one lock for everything, and one for each category, item or instance.
struct Group {
  // The prefix of each lock id in the group. The groups need different prefixes, or an item's lock
  // would get the same id in two of them.
  std::string name;

  Lock All() const { return {name + ".GlobalLock"}; }
  Lock Category(std::string_view category) const { return {name + ".Category." + std::string(category)}; }
  Lock Item(std::string_view id) const { return {name + ".Item." + std::string(id)}; }
  // Extends the id of the item's lock, so instance "42" of "sword" gets an id that ends in
  // ".Item.sword.42".
  Lock Instance(std::string_view itemId, std::string_view instanceId) const {
    return {Item(itemId).id + '.' + std::string(instanceId)};
  }
};
static const Group categories{"VantorEconomy.InventoryLocks.SpecificCategoryOverridesLocks"};
static const Group items{"VantorEconomy.InventoryLocks.SpecificItemOverrideLocks"};
static const Group instances{"VantorEconomy.InventoryLocks.SpecificItemInstanceOverrideLocks"};

// The part that the three specific overrides have in common. The group's global lock is held as
// Activate, so it stops AnyOverrides and AnyOperations, which list it as BlockedBy, but not
// another override of the same group.
static LockRegistrations OverridesOf(const Group& group) {
  return {{anyOverrides, BlockedBy}, {anyOperations, BlockedBy}, {group.All(), Activate}};
}

}  // namespace inventory

LockRegistrations InventoryLocks::AnyOverrides() {
  return {{inventory::anyOverrides, Exclusive},
          {inventory::anyOperations, BlockedBy},
          {inventory::categories.All(), BlockedBy},
          {inventory::items.All(), BlockedBy},
          {inventory::instances.All(), BlockedBy}};
}

// With no categories only the common part remains, which conflicts with no other specific
// override.
LockRegistrations InventoryLocks::SpecificCategoryOverrides(Categories categories) {
  LockRegistrations locks = inventory::OverridesOf(inventory::categories);
  for (const Text& category : categories) {
    locks.push_back({inventory::categories.Category(category), Exclusive});
    // Item and instance overrides hold these two locks for each category passed to them, so they
    // can't overlap with an override of that category.
    locks.push_back({inventory::items.Category(category), BlockedBy});
    locks.push_back({inventory::instances.Category(category), BlockedBy});
  }
  return locks;
}

// itemCategories must name the item's categories: they are the only link to a category override,
// and if one is left out, both requests could load the same item at once.
LockRegistrations InventoryLocks::SpecificItemOverride(std::string_view itemId, Categories itemCategories) {
  LockRegistrations locks = inventory::OverridesOf(inventory::items);
  locks.push_back({inventory::items.Item(itemId), Exclusive});
  // Instance overrides hold this lock as Activate, so an override of "sword" waits for those of
  // its instances, while two different instances of "sword" can load together.
  locks.push_back({inventory::instances.Item(itemId), BlockedBy});
  for (const Text& category : itemCategories) {
    locks.push_back({inventory::items.Category(category), Activate});
    locks.push_back({inventory::categories.Category(category), BlockedBy});
  }
  return locks;
}

LockRegistrations InventoryLocks::SpecificItemInstanceOverride(std::string_view instanciableId,
                                                               std::string_view instanceId,
                                                               Categories itemCategories) {
  LockRegistrations locks = inventory::OverridesOf(inventory::instances);
  locks.push_back({inventory::instances.Instance(instanciableId, instanceId), Exclusive});
  locks.push_back({inventory::instances.Item(instanciableId), Activate});
  // The other half of the link with SpecificItemOverride, which holds this lock as Exclusive.
  locks.push_back({inventory::items.Item(instanciableId), BlockedBy});
  for (const Text& category : itemCategories) {
    locks.push_back({inventory::instances.Category(category), Activate});
    locks.push_back({inventory::categories.Category(category), BlockedBy});
  }
  return locks;
}

LockRegistrations InventoryLocks::AnyOperations() {
  return {{inventory::anyOverrides, BlockedBy},
          {inventory::anyOperations, Activate},
          {inventory::categories.All(), BlockedBy},
          {inventory::items.All(), BlockedBy},
          {inventory::instances.All(), BlockedBy}};
}

// Joins the three wallet registrations and the five of the inventory, so that one request is kept
// apart from the overrides of both.
LockRegistrations EconomyLocks::AnyOperations() {
  LockRegistrations locks = WalletLocks::AnyOperations();
  for (const auto& registration : InventoryLocks::AnyOperations()) locks.push_back(registration);
  return locks;
}

}  // namespace Aldoran::Vantor::Economy
