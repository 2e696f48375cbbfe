/*
 * Pins down which events a server response raises and in what order. The fixture's listeners each
 * append a word to one shared list. Told() empties that list, parses the JSON, hands the response
 * to the dispatcher and returns what was collected, so a missing, additional or misplaced event
 * shows up as a difference between two lists.
 */
#include "Data/Backend/ServerDataDispatcher.h"

#include <gtest/gtest.h>

#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"

namespace Tessarin {
namespace {

class ServerDataDispatcherTest : public testing::Test, public Tracked {
 protected:
  ServerDataDispatcherTest() {
    // The inner listener accepts any number of arguments, so one helper serves events with
    // different signatures. It keeps its own copy of the word, because the parameter is gone once
    // the helper returns.
    const auto tell = [this](auto& event, const std::string& what) {
      event.add(this, [this, what](const auto&...) { told.push_back(what); });
    };
    tell(dispatcher.OnActionQueueUpdated, "action queue");
    tell(dispatcher.OnWalletAccountsUpdated, "wallet");
    tell(dispatcher.OnInventoryAccountsUpdated, "inventory");
    tell(dispatcher.OnCharacterUpdated, "character");
    tell(dispatcher.OnCharacterDeleted, "no character");
    // Writes down the level and the first reward, as in "player 7 gold", which shows that the
    // rewards of the response arrive together with the player. A response that updates the player
    // must therefore carry at least one reward here.
    dispatcher.OnPlayerUpdated.add(
        this, [this](const PlayerSplinteredState& player, const List<Reward>& rewards) {
          told.push_back("player " + std::to_string(player.data.sanctuary.level) + " " + rewards[0].id);
        });
    tell(dispatcher.OnMissionHistoryUpdated, "history");
    tell(dispatcher.OnGeneratedMissionUpdated, "generated mission");
    tell(dispatcher.OnAdWatchedUpdated, "ad");
    tell(dispatcher.OnWelcomeBackUpdated, "calendar");
    tell(dispatcher.OnSquadMissionsUpdated, "squad missions");
    tell(dispatcher.OnSubscriptionUpdated, "subscription");
    tell(dispatcher.OnAssignmentUpdated, "assignment");
    tell(dispatcher.OnAssignmentDeleted, "no assignment");
    tell(dispatcher.OnMissionInfoUpdated, "mission");
    tell(dispatcher.OnMessagesUpdated, "messages");
    tell(dispatcher.OnMessagesDeleted, "no messages");
    tell(dispatcher.OnAchievementsUpdated, "achievements");
    // Deleted and updated objectives raise the same event, so the end time is what tells them
    // apart in the list.
    dispatcher.OnDailyObjectivesUpdated.add(this, [this](const DailyObjectivesData& objectives, const auto&) {
      told.push_back("objectives until " + std::to_string(objectives.endsAt));
    });
    tell(dispatcher.OnStoreOffersUpdated, "offers");
    dispatcher.OnPlayerNameUpdated.add(this, [this](const Text& name) { told.push_back(name); });
    tell(dispatcher.OnLeaderboardScoresUpdated, "scores");
  }

  // Returns a copy of the list. If a listener throws, nothing is returned, but the member still
  // holds what was told up to then.
  std::vector<std::string> Told(std::string_view json) {
    told.clear();
    const auto response =
        Aldoran::Network::Wrapper::FieldJsonSerializer().TryDeserialize<TessarinRequestResponse>(json);
    EXPECT_TRUE(response);
    if (response) dispatcher.ProcessServerResponse(*response);
    return told;
  }

  ServerDataDispatcher dispatcher;
  std::vector<std::string> told;
};

TEST_F(ServerDataDispatcherTest, KeepsTheOrder) {
  // The fields stand in another order than the expected events: actionQueues comes last in its
  // block but is told first, and playerName comes first but is told next to last. The order thus
  // has to come from the dispatcher, not from the JSON.
  const auto all = Told(R"({
    "playerName": "Rex#1234",
    "deletedData": {
      "player": {}, "missionHistories": [{}], "characters": [{"objectId": "c1"}], "assignments": [{}], "messages": [],
      "dailyObjectives": {"endsAt": 1}
    },
    "updatedData": {
      "leaderboardScores": {"week": {"scores": []}}, "storeOffers": [], "dailyObjectives": {"endsAt": 2},
      "achievementProgress": [], "messages": [], "missionInfo": {}, "assignments": [{}], "subscriptions": [{}],
      "squadMissions": {}, "welcomeBacks": [{}], "ad": [{}], "generatedMissions": [{}], "missionHistories": [{}],
      "player": {"data": {"sanctuary": {"level": 7}}}, "characters": [{"objectId": "c1"}, {}], "actionQueues": [{}]
    },
    "rewards": [{"id": "gold", "amount": 5, "type": "currency"}],
    "inventoryAccounts": [], "walletAccounts": []
  })");
  // Two updated characters give two events, while a deleted player and deleted mission histories
  // give none. Deleted characters and assignments follow the updated assignments, but deleted
  // messages come right after the updated ones. The objectives go the other way round: the deleted
  // ones, ending at 1, precede the updated ones, ending at 2.
  const std::vector<std::string> expected = {"action queue",
                                             "wallet",
                                             "inventory",
                                             "character",
                                             "character",
                                             "player 7 gold",
                                             "history",
                                             "generated mission",
                                             "ad",
                                             "calendar",
                                             "squad missions",
                                             "subscription",
                                             "assignment",
                                             "no character",
                                             "no assignment",
                                             "mission",
                                             "messages",
                                             "no messages",
                                             "achievements",
                                             "objectives until 1",
                                             "objectives until 2",
                                             "offers",
                                             "Rex#1234",
                                             "scores"};
  EXPECT_EQ(all, expected);
}

TEST_F(ServerDataDispatcherTest, TellsNothingOfWhatIsAbsent) {
  EXPECT_EQ(Told("{}"), std::vector<std::string>());
  // A name of blanks, a null block and an empty block all count as absent.
  EXPECT_EQ(Told(R"({"playerName": "  ", "updatedData": null, "deletedData": {}})"),
            std::vector<std::string>());
  // One account list is enough for its event; the others stay silent.
  EXPECT_EQ(Told(R"({"walletAccounts": [{"balance": 5, "currency": "gold"}]})"),
            std::vector<std::string>{"wallet"});
}

TEST_F(ServerDataDispatcherTest, AnErrorEndsIt) {
  // Added after the fixture's own wallet listener, which has therefore already noted "wallet" when
  // this one throws.
  dispatcher.OnWalletAccountsUpdated.add(this, [](const auto&) { throw StateError("no wallet"); });
  // The empty wallet list still raises its event, unlike a missing one. The error then passes
  // through to the caller, and the inventory is not told.
  EXPECT_THROW(Told(R"({"walletAccounts": [], "inventoryAccounts": []})"), StateError);
  EXPECT_EQ(told, std::vector<std::string>{"wallet"});
}

}  // namespace
}  // namespace Tessarin
