/*
 * Checks which economy requests may run side by side. The lock helpers return registrations, which
 * are put into RequestLocks and compared pair by pair. Overrides wait for requests about the same
 * thing or about a wider group that contains it, while purchases wait for overrides of any kind
 * but not for each other.
 */
#include "framework/Vantor/Economy/EconomyLocks.h"

#include <gtest/gtest.h>

#include "framework/NetworkService/RequestLocks.h"

namespace Aldoran::Vantor::Economy {
namespace {

// Each line is one kind of request: which of those before it, and of its own kind, it has to wait for.
struct Case {
  std::string name;
  LockRegistrations locks;
  std::vector<std::string> waitsFor;
};

void ExpectWaits(const std::vector<Case>& cases) {
  // Builds the locks anew for each comparison, from nothing but the registrations of that one
  // case.
  const auto locksOf = [](const Case& request) {
    Network::RequestLocks locks;
    for (const auto& registration : request.locks) locks.Register(registration);
    return locks;
  };
  for (std::size_t i = 0; i < cases.size(); ++i) {
    std::vector<std::string> waitsFor;
    // Running up to and including i also compares a request with another of its own kind. Later
    // cases are left out, so their order in the list matters.
    for (std::size_t j = 0; j <= i; ++j)
      if (locksOf(cases[i]).ConflictsWith(locksOf(cases[j]))) waitsFor.push_back(cases[j].name);
    EXPECT_EQ(waitsFor, cases[i].waitsFor) << cases[i].name;
  }
}

TEST(EconomyLocksTest, WalletRequestsWaitForThoseAboutTheSame) {
  // Gold and gems don't hold each other up. The purchase is missing from its own list, so two
  // purchases can run at the same time.
  ExpectWaits({
      {"all", WalletLocks::AnyOverrides(), {"all"}},
      {"gold", WalletLocks::SpecificOverride("gold"), {"all", "gold"}},
      {"gems", WalletLocks::SpecificOverride("gems"), {"all", "gems"}},
      {"purchase", EconomyLocks::AnyOperations(), {"all", "gold", "gems"}},
  });
}

TEST(EconomyLocksTest, InventoryRequestsWaitForThoseAboutTheSame) {
  const std::vector<Text> weapons{"weapons"}, clothes{"clothes"};
  // An instance waits along its own path: for "sword:1" that is all, weapons, sword and itself.
  // The axe, the clothes and "sword:2" don't concern it.
  ExpectWaits({
      {"all", InventoryLocks::AnyOverrides(), {"all"}},
      {"weapons", InventoryLocks::SpecificCategoryOverrides(weapons), {"all", "weapons"}},
      {"clothes", InventoryLocks::SpecificCategoryOverrides(clothes), {"all", "clothes"}},
      {"sword", InventoryLocks::SpecificItemOverride("sword", weapons), {"all", "weapons", "sword"}},
      {"axe", InventoryLocks::SpecificItemOverride("axe", weapons), {"all", "weapons", "axe"}},
      {"sword:1",
       InventoryLocks::SpecificItemInstanceOverride("sword", "1", weapons),
       {"all", "weapons", "sword", "sword:1"}},
      {"sword:2",
       InventoryLocks::SpecificItemInstanceOverride("sword", "2", weapons),
       {"all", "weapons", "sword", "sword:2"}},
      {"purchase",
       EconomyLocks::AnyOperations(),
       {"all", "weapons", "clothes", "sword", "axe", "sword:1", "sword:2"}},
  });
}

}  // namespace
}  // namespace Aldoran::Vantor::Economy
