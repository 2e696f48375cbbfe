/*
 * Checks how costs and rewards on inventory items move amounts and instance lists through their
 * stages: foreseen while an operation is pending, synched once applied, and acknowledged when the
 * player is told. Operations returned by ForeseeCosts are handed to ApplyCosts, which settles the
 * real costs against them, so that nothing is taken twice. Rewards count as foreseen at once but
 * need AcknowledgeRewards to become acknowledged. The tests share one fixture whose starting state
 * is applied locally, so the backend does not know about it.
 */
#include "framework/Vantor/Inventory/EconomyOperationHandler.h"

#include "engine/text/Format.h"
#include "framework/Vantor/Inventory/InstancesModification.h"
#include "framework/Vantor/Inventory/InventoryTest.h"

namespace Aldoran::Vantor::Inventory {
namespace {

using Economy::Cost;
using Economy::Reward;
using enum Economy::ItemType;

constexpr const char* catalogue = R"([
  {"id": "potion"}, {"id": "apple"}, {"id": "gem", "initialCustomData": {"level": 1}}])";

// The body of the constructor runs after economy and gem are initialised, so gem is looked up
// before it has instances. The tests rely on this same object receiving the states. Passing true
// marks the list as complete, which turns the unlisted apple into a known 0 rather than an unknown
// amount.
struct InventoryOperationsTest : InventoryTest {
  InventoryOperationsTest() : InventoryTest(catalogue) {
    inventory->ApplyFetchedStates({{"potion", 6}, {"gem:a", 1}, {"gem:b", 1}}, true);
  }
  // Joins the held, foreseen and acknowledged ids, each list followed by a space, and then the
  // amount. An empty list leaves just its space, so "ab   2" means that a and b are held while the
  // other two lists are empty.
  std::string Lists() {
    std::string text;
    for (const auto* list :
         {&gem->GetInstances(), &gem->GetForeseenInstances(), &gem->GetAcknowledgedInstances()}) {
      for (const auto& instance : *list) text += instance->GetInstanceId();
      text += ' ';
    }
    return text + gem->GetAmount().ToString();
  }

  const std::shared_ptr<Economy::VantorEconomy> economy = session->GetInstance<Economy::VantorEconomy>();
  const std::shared_ptr<InstanciableInventoryItem> gem = inventory->GetInstanciableItem("gem");
};

// Costs of the same item are added up before they are compared: 3 + 4 potions against the 6 held
// leave 1 missing. Missing costs come in the order of the costs asked for. An instance that is not
// held and an id outside the catalogue both count as 0, and a cost without an amount is reported
// as missing without one.
TEST_F(InventoryOperationsTest, KnowsWhatIsMissing) {
  const struct {
    std::vector<Cost> costs;
    std::optional<bool> answer;
    std::string missing;
  } cases[] = {
      {{{Inventory, "potion", 6}, {Inventory, "gem:a", 1}}, true, ""},
      {{{Inventory, "potion", 3}, {Inventory, "potion", 4}}, false, "1 potion "},
      {{{Inventory, "apple", 7}, {Inventory, "potion", 8}}, false, "7 apple 2 potion "},
      {{{Inventory, "potion", 8}, {Inventory, "apple", 7}}, false, "2 potion 7 apple "},
      {{{Inventory, "gem:c", 1}, {Inventory, "sword", 2}}, false, "1 gem:c 2 sword "},
      {{{Inventory, "potion", {}}}, false, "? potion "},
  };
  for (const auto& [costs, answer, expected] : cases) {
    std::vector<Cost> missing;
    EXPECT_EQ(economy->HasSufficientAmounts(costs), answer);
    EXPECT_EQ(economy->HasSufficientAmounts(costs, missing), answer);
    std::string text;
    for (const Cost& cost : missing)
      text += (cost.GetAmount() ? std::to_string(*cost.GetAmount()) : "?") + " " + cost.GetItemId() + " ";
    EXPECT_EQ(text, expected);
  }
}

// The foreseen amount goes from 6 to 3 to 8 and must be announced just once per step, although the
// costs are first foreseen in two parts and then applied as one.
TEST_F(InventoryOperationsTest, ChangeEachAmountOnce) {
  const auto& amount = inventory->GetItem("potion")->GetAmount();
  std::string changes;
  amount.OnForeseenValueUpdated.add(
      inventory.get(), [&](const auto&, auto, auto now) { changes += std::to_string(*now) + " "; });
  const std::vector<Cost> costs{{Inventory, "potion", 2}, {Inventory, "potion", 1}};
  // Both parts, 2 and 1, are already taken from the foreseen amount here. The result has to reach
  // ApplyCosts, which then lowers the synched amount to 3 and leaves the foreseen one alone.
  const auto foreseen = economy->ForeseeCosts(costs, true);
  EXPECT_EQ(economy->ApplyCosts({{Inventory, "potion", 3}}, foreseen).size(), 1);
  EXPECT_EQ(amount.GetSynched(), 3);
  // The reward of a bare "gem" names no instance and therefore yields no operation. The 5 potions
  // raise the foreseen amount to 8, while the acknowledged one waits at 3 for AcknowledgeRewards.
  const auto rewards = economy->ApplyRewards({{Inventory, "potion", 5}, {Inventory, "gem", 1}});
  EXPECT_EQ(rewards.size(), 1) << "a gem needs an instance";
  EXPECT_EQ(amount.GetAcknowledged(), 3);
  economy->AcknowledgeRewards(rewards);
  EXPECT_EQ(amount.GetAcknowledged(), 8);
  EXPECT_EQ(changes, "3 8 ");
}

// Follows the three instance lists through a cost, a reward and a full fetch. OnInstancesChanged
// reports changes of the held list only: foreseeing and acknowledging add no entry to the text.
TEST_F(InventoryOperationsTest, InstancesComeAndGo) {
  std::string changes;
  gem->OnInstancesChanged.add(
      inventory.get(), [&](auto&, const auto& added, const auto& updated, const auto& removed) {
        changes += format("+{0} ={1} -{2}, ", added.size(), updated.size(), removed.size());
      });
  EXPECT_EQ(Lists(), "ab ab ab 2 (Foreseen 2, Acknowl. 2, L. Fetc. 2)");

  const std::vector<Cost> costs{{Inventory, "gem:a", 1}, {Inventory, "gem:b", 1}};
  const auto foreseen = economy->ForeseeCosts(costs, true);
  EXPECT_EQ(Lists(), "ab   2 (Foreseen 0, Acknowl. 0, L. Fetc. 2)");
  // Both instances have already left the foreseen list, so the same costs create no second
  // operation.
  EXPECT_EQ(economy->ForeseeCosts(costs, true).size(), 0) << "they are about to go already";
  // Holds on to the instance before it is removed, because its amount is still read afterwards.
  const auto gone = gem->GetInstance("a");
  // Two instances were foreseen to go but only a is really charged. Settling the difference brings
  // b back into the foreseen and acknowledged lists.
  economy->ApplyCosts({costs[0]}, foreseen);
  EXPECT_EQ(Lists(), "b b b 1 (Foreseen 1, Acknowl. 1, L. Fetc. 2)");
  EXPECT_EQ(gone->GetAmount().GetForeseen(), 0);

  const std::vector<Reward> rewards{{Inventory, "gem:c", 1, {.itemCustom = Json::parse(R"({"level": 9})")}}};
  economy->ApplyRewards(rewards);
  EXPECT_EQ(Lists(), "bc bc b 2 (Foreseen 2, Acknowl. 1, L. Fetc. 2)");
  struct GemData {
    std::int32_t level = 0;
  };
  // The instance takes its level 9 from the reward, while the definition keeps the level 1 of the
  // catalogue.
  EXPECT_EQ(gem->GetInstance("c")->GetCustomData<GemData>()->level, 9);
  EXPECT_EQ(gem->GetDefinition().GetGameSpecificInitialCustomData<GemData>()->level, 1);
  economy->AcknowledgeRewards(rewards);
  EXPECT_EQ(Lists(), "bc bc bc 2 (Foreseen 2, Acknowl. 2, L. Fetc. 2)");

  // The complete list adds d, updates c and drops the unlisted b, which gives the last entry "+1
  // =1 -1". Instance c keeps its place before d although the states name d first.
  inventory->ApplyFetchedStates({{"gem:d", 1}, {"gem:c", 1}}, true);
  EXPECT_EQ(Lists(), "cd cd cd 2 (Foreseen 2, Acknowl. 2, L. Fetc. 2)");
  EXPECT_EQ(changes, "+0 =0 -1, +1 =0 -0, +1 =1 -1, ");
}

// Each delta is the given state minus what the player has: 4 - 6 = -2 potions, 3 - 0 apples, 0 - 1
// for gem:a and 1 - 0 for the new gem:z. An item that no state mentions, such as gem:b, gets no
// operation.
TEST_F(InventoryOperationsTest, CompareStatesWithWhatThePlayerHas) {
  const List<API::Models::Inventory> states{{"potion", 4}, {"apple", 3}, {"gem:a", 0}, {"gem:z", 1}};
  std::string text;
  for (const auto& operation : economy->CreateOperations(states))
    text += operation.GetItemId() + " " + std::to_string(*operation.GetDelta()) + ", ";
  EXPECT_EQ(text, "potion -2, apple 3, gem:a -1, gem:z 1, ");
}

TEST_F(InventoryOperationsTest, AnInstanceIsUsedUpAsAWhole) {
  // The backend gives this player no gems, so a successful fetch clears the two that the fixture
  // applied locally.
  EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  EXPECT_EQ(Lists(), "   0 (Foreseen 0, Acknowl. 0, L. Fetc. 0)");
  inventory->ApplyFetchedStates({{"gem:a", 1}}, false);
  // The instance leaves the foreseen and acknowledged lists as soon as Discard is called, before
  // its result is awaited. When the backend refuses, both lists get it back.
  const auto discarding = gem->GetInstance("a")->Discard();
  EXPECT_EQ(Lists(), "a   1 (Foreseen 0, Acknowl. 0, L. Fetc. 0)");
  EXPECT_FALSE(resultOf(discarding).success) << "the backend doesn't know it";
  EXPECT_EQ(Lists(), "a a a 1 (Foreseen 1, Acknowl. 1, L. Fetc. 0)");
  // Fetching an instance that the backend does not have succeeds and removes it locally.
  EXPECT_TRUE(resultOf(gem->FetchInstance("a")).success);
  EXPECT_EQ(Lists(), "   0 (Foreseen 0, Acknowl. 0, L. Fetc. 0)");
  EXPECT_FALSE(resultOf(gem->DiscardInstance("unknown")).success);
  EXPECT_EQ(resultOf(gem->ConsumeInstance("unknown")).error, ConsumeError::ItemNotConsumable);
}

TEST_F(InventoryOperationsTest, ASingleCostThatIsCoveredHasNoMissingCost) {
  std::optional<Cost> missing;
  EXPECT_EQ(economy->HasSufficientAmount({Inventory, "potion", 6}), true);
  EXPECT_EQ(economy->HasSufficientAmount({Inventory, "potion", 8}, missing), false);
  EXPECT_EQ(missing.value().GetAmount(), 2);
  // The variable still holds the 2 missing potions of the previous call and has to be emptied by
  // this one. For a covered cost this overload answers with an empty optional, whereas the one
  // without the second argument answers true.
  EXPECT_EQ(economy->HasSufficientAmount({Inventory, "potion", 6}, missing), std::nullopt);
  EXPECT_FALSE(missing);
}

TEST_F(InventoryOperationsTest, AFullFetchRemovesFromTheLastInstanceToTheFirst) {
  // A copy is needed, since Apply changes the list that the item holds.
  const InstanciableInventoryItem::Instances held = gem->GetInstances();
  InstancesModification modification(*gem, InstancesModification::Mode::FullFetch);
  // Instance c is not held, so there is nothing to update. Because a and b are not updated either,
  // a full fetch treats both as gone and removes b before a.
  EXPECT_FALSE(modification.UpdateInstance("c", {}));
  modification.Apply();
  EXPECT_EQ(modification.GetRemovedInstances(), (std::vector{held[1], held[0]}));
}

}  // namespace
}  // namespace Aldoran::Vantor::Inventory
