/*
 * Checks the two ways of reworking lists of operations. Flatten merges those that concern the same
 * thing, and Multiply scales the amounts. Both treat an item instance, written with a colon as in
 * "sword:1", as a single thing that is neither added up nor multiplied. The results are compared
 * as text, one line for each operation.
 */
#include "framework/Vantor/Economy/Operation.h"

#include <gtest/gtest.h>

#include "framework/Vantor/Economy/DescribeOperations.h"

namespace Aldoran::Vantor::Economy {
namespace {

using enum ItemType;

struct Rules {
  std::int32_t power = 0;
};

TEST(EconomyOperationTest, SumsUpWhatConcernsTheSameThing) {
  // Twelve operations become ten. The gold costs 5 and 3 merge into 8 at the place of the first,
  // though gems stand between them, and the swords 1 and 2 become 3. Rewards, unknown amounts and
  // tiers stay apart from the gold cost, and instances and custom operations are not merged even
  // with their equals.
  const std::vector<Operation> operations{
      Cost(Currency, "gold", 5),     Cost(Currency, "gems", 2),   Cost(Currency, "gold", 3),
      Reward(Currency, "gold", 4),   Cost(Currency, "gold", {}),  Cost(CurrencyTier, "gold", 1),
      Cost(Inventory, "sword:1", 1), Cost(Inventory, "sword", 1), Cost(Inventory, "sword:1", 1),
      Cost(Custom, "reputation", 1), Cost(Inventory, "sword", 2), Cost(Custom, "reputation", 1),
  };
  EXPECT_EQ(Describe(Flatten(operations)),
            "CurrencyCost {Cost of 8 Currency 'gold'}\n"
            "CurrencyCost {Cost of 2 Currency 'gems'}\n"
            "CurrencyReward {Reward of 4 Currency 'gold'}\n"
            "CurrencyCost {Cost of unknown amount of Currency 'gold'}\n"
            "CurrencyTierCost {Cost of 1 CurrencyTier 'gold'}\n"
            "InventoryCost {Cost of 1 Inventory 'sword:1'}\n"
            "InventoryCost {Cost of 3 Inventory 'sword'}\n"
            "InventoryCost {Cost of 1 Inventory 'sword:1'}\n"
            "CustomCost {Cost of 1 Custom 'reputation'}\n"
            "CustomCost {Cost of 1 Custom 'reputation'}\n");
}

TEST(EconomyOperationTest, MultipliesAllButInstances) {
  const OperationData data{.gameSpecific = Map<Json>{{"power", 7}}, .itemCustom = Map<Json>{{"power", 8}}};
  // 5 × 3 gives 15 and the instance stays at 1. 2,000,000,000 × 3 would leave the 32-bit range and
  // is capped at 2147483647.
  const std::vector<Reward> rewards = Multiply<Reward>(
      {{Inventory, "sword", 5, data}, {Inventory, "sword:1", 1, data}, {Currency, "gold", 2'000'000'000}}, 3);
  EXPECT_EQ(Describe(rewards),
            "InventoryReward {Reward of 15 Inventory 'sword'}\n"
            "InventoryReward {Reward of 1 Inventory 'sword:1'}\n"
            "CurrencyReward {Reward of 2147483647 Currency 'gold'}\n");
  EXPECT_EQ(rewards[0].GetGameSpecificData<Rules>()->power, 7);
  // Both swords were given the same data. After multiplying, the item custom data is found on the
  // instance but not on the plural item.
  EXPECT_FALSE(rewards[0].GetItemCustomData<Rules>());
  EXPECT_EQ(rewards[1].GetItemCustomData<Rules>()->power, 8);
}

}  // namespace
}  // namespace Aldoran::Vantor::Economy
