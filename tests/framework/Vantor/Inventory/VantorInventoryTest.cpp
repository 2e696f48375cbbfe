/*
 * Checks the inventory as a whole: finding items, following content updates, fetching, consuming,
 * discarding and letting go of a player who logs out. An amount is empty until something tells
 * what the player has, and only an answer known to be complete turns a missing item into 0.
 * Consuming and discarding change the foreseen amount first and the synched one after the
 * backend's answer. The last test covers how a full id is split into item and instance.
 */
#include "framework/Vantor/Inventory/VantorInventory.h"

#include "framework/Vantor/API/Inventories.h"
#include "framework/Vantor/Inventory/InventoryTest.h"

namespace Aldoran::Vantor::Inventory {
namespace {

// Custom data is what gives the gem separate instances, so its initial quantity of 2 becomes gem:1
// and gem:2. The apple has no initial quantity, which lets the tests tell 0 from unknown.
constexpr const char* catalogue = R"([
  {"id": "potion", "categories": ["food", "magic"], "consumable": true, "initialQuantity": 5,
   "consumptionObjectList": [{"objectId": "bottle", "quantity": 2}]},
  {"id": "bottle", "categories": ["glass"], "purchasable": true},
  {"id": "gem", "categories": ["magic"], "initialQuantity": 2, "initialCustomData": {"level": 1}},
  {"id": "apple", "categories": ["food"]}])";

struct VantorInventoryTest : InventoryTest {
  VantorInventoryTest() : InventoryTest(catalogue) {}

  static std::string IdsOf(const VantorInventory::Items& items) {
    std::string ids;
    for (const auto& item : items) ids += item->GetId() + " ";
    return ids;
  }
  // Looks the item up on each call, because a logout replaces the object.
  std::shared_ptr<BasicInventoryItem> potion() { return inventory->GetBasicItem("potion"); }
};

// A blank category filters nothing, and categories are listed once, in the order in which the
// items first name them. An instance id finds something only if its item has instances and that
// instance is held, so gem:1 appears only after the fetch.
TEST_F(VantorInventoryTest, FindsItems) {
  EXPECT_EQ(IdsOf(inventory->GetItems()), "potion bottle gem apple ");
  EXPECT_EQ(IdsOf(inventory->GetItems("magic")), "potion gem ");
  EXPECT_EQ(IdsOf(inventory->GetPurchasableItems(" ")), "bottle ");
  EXPECT_EQ(inventory->GetCategories(), (List<Text>{"food", "magic", "glass"}));
  EXPECT_FALSE(inventory->GetBasicItem("gem"));
  EXPECT_FALSE(inventory->GetItem("potion:1"));
  EXPECT_FALSE(inventory->GetItem("gem:1"));
  EXPECT_EQ(resultOf(inventory->FetchAll()).ToString(), "Success = True");
  EXPECT_TRUE(inventory->GetItemInstance("gem:1"));
}

// Items that the new catalogue lacks are kept but no longer active, and fetching one fails with
// ItemDisabled. An item that stays keeps its object and gets the new definition, so pointers held
// elsewhere remain valid. Empty custom data does not turn the potion into an item with instances.
TEST_F(VantorInventoryTest, FollowsTheContent) {
  const auto first = potion();
  Publish(
      "1.0.0.2-1",
      {{"catalog", R"([{"id": "potion", "initialCustomData": {}, "purchasable": true}, {"id": "new"}])"}});
  resultOf(content->Update({.useContentPatches = false}));
  EXPECT_EQ(IdsOf(inventory->GetItems({}, true)), "potion new ");
  EXPECT_EQ(IdsOf(inventory->GetItems({}, false)), "bottle gem apple ");
  EXPECT_EQ(potion(), first);
  EXPECT_TRUE(first->GetPurchasable());
  EXPECT_EQ(resultOf(inventory->GetBasicItem("apple")->Fetch()).error, FetchError::ItemDisabled);
}

TEST_F(VantorInventoryTest, FetchesWhatThePlayerHas) {
  EXPECT_EQ(Amount("potion"), std::nullopt);
  std::vector<bool> fetching;
  potion()->OnStatusChanged.add(inventory.get(), [&](InventoryItem&, const auto&, const auto& status) {
    fetching.push_back(status.fetching);
  });
  EXPECT_TRUE(resultOf(inventory->FetchAll("food")).success);
  // These are notifications, not changes of this one flag: the second arrives while the fetch is
  // still running.
  EXPECT_EQ(fetching, (std::vector<bool>{true, true, false}));
  EXPECT_TRUE(potion()->GetStatus().fetched);
  EXPECT_EQ(Amount("potion"), 5);
  // The apple belongs to the fetched category, so its absence from the answer means 0. The gem is
  // outside "food" and stays unknown.
  EXPECT_EQ(Amount("apple"), 0);
  EXPECT_EQ(Amount("gem"), std::nullopt);

  EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  EXPECT_EQ(Amount("gem"), 2);

  // With false the list is partial and touches only what it names. Of the two potion states the
  // later one wins, a state of 0 removes gem:1 and leaves one gem, and the id that is not in the
  // catalogue is skipped.
  inventory->ApplyFetchedStates({{"potion", 4}, {"gem:1", 0}, {"unknown", 1}, {"potion", 3}}, false);
  EXPECT_EQ(Amount("potion"), 3);
  EXPECT_EQ(Amount("gem"), 1);
  // With true the list is complete, so the potion drops to 0 and gem:2 disappears.
  inventory->ApplyFetchedStates({{"gem:7", 1}}, true);
  EXPECT_EQ(Amount("potion"), 0);
  EXPECT_FALSE(inventory->GetItem("gem:2"));
  EXPECT_TRUE(inventory->GetItem("gem:7"));
}

TEST_F(VantorInventoryTest, ConsumesAndDiscards) {
  EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  // The foreseen amount falls to 3 immediately, while the synched one stays at 5 until the result
  // is there. Two potions give 2 × 2 = 4 bottles, which remain unacknowledged.
  const auto consuming = potion()->Consume(2);
  EXPECT_EQ(Amount("potion"), 3);
  EXPECT_EQ(potion()->GetAmount().GetSynched(), 5);
  EXPECT_EQ(resultOf(consuming).rewards.at(0).ToString(), "InventoryReward {Reward of 4 Inventory 'bottle'}");
  EXPECT_EQ(potion()->GetAmount().GetSynched(), 3);
  EXPECT_EQ(Amount("bottle"), 4);
  EXPECT_EQ(inventory->GetItem("bottle")->GetAmount().GetAcknowledged(), 0);

  EXPECT_EQ(resultOf(potion()->Consume(4)).error, ConsumeError::InsufficientItems);
  EXPECT_EQ(resultOf(potion()->Consume(-1)).error, ConsumeError::InvalidAmount);
  // Whether the item can be consumed is decided before the amount is looked at, hence a different
  // error than for the potion with the same -1.
  EXPECT_EQ(resultOf(inventory->GetBasicItem("apple")->Consume(-1)).error, ConsumeError::ItemNotConsumable);
  EXPECT_TRUE(resultOf(potion()->Consume(0)).success);

  // The refused discard lowers the amount to 2 while it runs and restores 3 afterwards. The next
  // one is not refused and makes the 2 permanent.
  backend.refuseNext<API::Inventories::DropInventory>({500, {"", "", "no"}});
  const auto discarding = potion()->Discard(1);
  EXPECT_EQ(Amount("potion"), 2);
  EXPECT_TRUE(potion()->GetStatus().discarding);
  EXPECT_FALSE(resultOf(discarding).success);
  EXPECT_EQ(Amount("potion"), 3);
  EXPECT_FALSE(potion()->GetStatus().discarding);
  EXPECT_TRUE(resultOf(potion()->Discard(1)).success);
  EXPECT_EQ(Amount("potion"), 2);
}

// Pages of two entries are too small for the potion and the two gems of a new player.
struct PagedInventoryTest : InventoryTest {
  PagedInventoryTest() : InventoryTest(catalogue, {.largestPage = 2}) {}
};
// An incomplete answer must not be read as "the player has nothing else": the apple stays unknown
// instead of becoming 0, and the gem:2 applied beforehand is kept.
TEST_F(PagedInventoryTest, OnePageDoesNotTellWhatIsOnTheNextOne) {
  inventory->ApplyFetchedStates({{"gem:2", 1}}, false);
  EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  EXPECT_EQ(Amount("potion"), 5);
  EXPECT_EQ(Amount("apple"), std::nullopt);
  EXPECT_TRUE(inventory->GetItem("gem:1"));
  EXPECT_TRUE(inventory->GetItem("gem:2"));
}

TEST_F(VantorInventoryTest, ForgetsThePlayerWhoLogsOut) {
  EXPECT_TRUE(resultOf(inventory->FetchAll()).success);
  const auto old = potion();
  // Left unfinished on purpose, so that the logout finds a running operation. It ends as Aborted
  // instead of changing anything for the next player.
  const auto consuming = old->Consume(1);
  login->OnLoggedOut("player");
  EXPECT_EQ(resultOf(consuming).failureReason, Core::VantorResult::FailureReasonType::Aborted);
  // The inventory has a fresh object with an unknown amount, and the old one throws when it is
  // used.
  EXPECT_NE(potion(), old);
  EXPECT_EQ(Amount("potion"), std::nullopt);
  EXPECT_THROW(resultOf(old->Fetch()), StateError);

  session->Dispose();
  // Disposing the session must also remove its listener from the content, which outlives it here.
  EXPECT_EQ(content->OnUpdated.size(), 0);
  EXPECT_THROW(inventory->GetItems(), StateError);
}

// A colon counts only with text on both sides. In "a:b:" the last colon has nothing after it, so
// the one before it splits the id into "a" and "b:". Without a usable colon there is no id, which
// the table writes as an empty string.
TEST(InstanceIdTest, SplitsAtTheLastColonThatHasBothSides) {
  for (const auto& [fullId, instanceId] :
       std::initializer_list<std::pair<const char*, const char*>>{{"gem:7", "7"},
                                                                  {"a:b:c", "c"},
                                                                  {"a:b:", "b:"},
                                                                  {"gem", ""},
                                                                  {"gem:", ""},
                                                                  {":7", ""},
                                                                  {":", ""}}) {
    const auto id = InstanceId::TryParse(fullId);
    EXPECT_EQ(id ? id->instanceId : "", instanceId);
    if (id) EXPECT_EQ(id->GetFullId(), fullId);
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::Inventory
