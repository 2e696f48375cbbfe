/*
 * Feeds server answers written as JSON to the player's data controllers and checks the state and
 * the events that come out. Receive is given a whole answer with its updatedData, while Update and
 * Delete are given only the states. Callbacks append to one shared string, so a single comparison
 * checks what was told, in which order, and which calls told nothing.
 */
#include "Data/Player/AdDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/SubscriptionDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class PlayerProfileTest : public PlayerDataTest {
 protected:
  PlayerProfileTest() { definitions->DefineContent(R"("Characters": {"Rex": {"id": "Rex"}})"); }

  // The doubled braces are format's escape for a literal brace, so Rex(1, 5) yields one character
  // state with version 1 and level 5.
  static std::string Rex(int version, int level) {
    return format(R"("characters": [{{"version": {0}, "data": {{"definitionId": "Rex", "level": {1}}}}}])",
                  version, level);
  }
  int ShownLevel() const { return userData->GetOwnedCharacters().at("Rex").data.level; }

  std::string story;
};

TEST_F(PlayerProfileTest, MasteriesTellEachLevelBeforeTheStateChanges) {
  PlayerDataController& player = userData->GetPlayerDataController();
  player.OnMasteryLevelUp.add(
      &log, [&](const Text& id, int level, const auto&) { story += format("{0}:{1} ", id, level); });
  player.OnRewardsReceived.add(&log, [&](const auto& rewards) {
    story += format("{0} at {1} ", AmountsOf(rewards), player.GetLevel());
  });
  player.OnDataUpdated.add(&log, [&] { story += format("level {0}; ", player.GetLevel()); });

  // The first masteries raise no level up and an empty list of rewards raises no event, so only
  // the data update is told.
  Receive(
      R"("rewards": [], "updatedData": {"player": {"data": {"sanctuary": {"level": 1}, "masteries": {"M1": {"level": 2}}}}})");
  // M1 goes from 2 to 4 and is told for 3 and for 4; M2 is new and is told for 1. The rewards
  // callback still reads level 1, as the new state is put in place only afterwards.
  Receive(R"("rewards": [{"id": "SC", "amount": 5}],
             "updatedData": {"player": {"data": {"sanctuary": {"level": 2}, "masteries": {"M1": {"level": 4}, "M2": {"level": 1}}}}})");
  Delete(R"("player": {})");
  EXPECT_EQ(story, "level 1; M1:3 M1:4 M2:1 SC 5 at 1 level 2; ");
}

TEST_F(PlayerProfileTest, ANameIsSplitFromItsSuffix) {
  userData->GetPlayerDataController().OnPlayerProfileUpdated.add(
      &log, [&](const auto& name, const auto& suffix) { story += name + "|" + suffix + " "; });
  // A#B#C loses its third part, and a name without # gets an empty suffix.
  for (const char* name : {"Rex#1234", "A#B#C", "Plain"}) Receive(format(R"("playerName": "{0}")", name));
  EXPECT_EQ(story, "Rex|1234 A|B Plain| ");
}

TEST_F(PlayerProfileTest, APredictedUpgradeStaysUntilItsAnswerOrItsRollBack) {
  UnlockablesDataController& characters = userData->GetUnlockablesDataController();
  Update(Rex(1, 5));
  CharacterSplinteredState predicted = userData->GetOwnedCharacters().at("Rex");
  // The prediction takes the version that the answer will have, 2 here, so states with version 1
  // or 0 can't replace it.
  ++predicted.version;
  predicted.data.level = 50;
  characters.OnDataUpdated.add(&log, [&] { story += "!"; });
  characters.PredictData(predicted);
  EXPECT_EQ(story, "!") << "lists show it at once";
  Update(Rex(1, 6));
  Update(Rex(0, 1));
  EXPECT_EQ(ShownLevel(), 50) << "older states don't replace it";
  // The server's states were kept beneath the prediction: level 6 came with the same version as
  // level 5 and replaced it, while version 0 was dropped.
  characters.RevertPredictedData(predicted);
  EXPECT_EQ(ShownLevel(), 6);

  characters.PredictData(predicted);
  // This version equals the predicted one, so the state counts as the answer and ends the
  // prediction.
  Update(Rex(2, 7));
  EXPECT_EQ(ShownLevel(), 7);
  Delete(Rex(2, 7));
  EXPECT_TRUE(userData->GetOwnedCharacters().empty());
}

TEST_F(PlayerProfileTest, AnUpgradeThatEndsLeavesThoseThatAreStillUnderWay) {
  UnlockablesDataController& characters = userData->GetUnlockablesDataController();
  Update(Rex(1, 5));
  std::vector<std::shared_ptr<const PredictedUpgrade>> upgrades;
  for (int i = 0; i < 4; ++i)
    upgrades.push_back(characters.StartUpgrade("Rex", [](CharacterServerData& data) { ++data.level; }));
  EXPECT_EQ(ShownLevel(), 9);

  // Version 2 confirms the first upgrade, so three steps remain on top of level 6, which makes 9.
  // Ending the second without an answer takes its step away: 6 + 2 = 8.
  Update(Rex(2, 6));
  characters.EndUpgrade(upgrades[0]);
  EXPECT_EQ(ShownLevel(), 9);
  characters.EndUpgrade(upgrades[1]);
  EXPECT_EQ(ShownLevel(), 8) << "no answer has confirmed it";
  // Version 4 covers the second and the third upgrade. Once the third ends, only the fourth is on
  // top, 8 + 1 = 9, and the server's own 8 remains when that ends too.
  Update(Rex(4, 8));
  characters.EndUpgrade(upgrades[2]);
  EXPECT_EQ(ShownLevel(), 9) << "the second one's answer was only lost";
  characters.EndUpgrade(upgrades[3]);
  EXPECT_EQ(ShownLevel(), 8);
}

TEST_F(PlayerProfileTest, WhatTheContentDoesNotKnowIsLoggedAndTheRestIsApplied) {
  // An unknown entry must not stop its neighbours: Ghost stands before Rex in the same list, and
  // Rex is still stored.
  Receive(R"("playerName": "Ada#1", "updatedData": {
      "characters": [{"data": {"definitionId": "Ghost"}}, {"data": {"definitionId": "Rex", "level": 3}}],
      "missionHistories": [{"objectId": "Gone"}], "generatedMissions": [{"data": {"identifier": "Unmade"}}],
      "achievementProgress": [{"achievementId": "Unsung"}], "dailyObjectives": {"objectives": [{"id": "Undone"}]}})");
  for (const char* name : {"Ghost", "Gone", "Unmade", "Unsung", "Undone"})
    EXPECT_TRUE(log.contains(name)) << name;
  EXPECT_EQ(userData->GetOwnedCharacters().size(), 1);
  EXPECT_EQ(ShownLevel(), 3);
  EXPECT_EQ(userData->GetPlayerDataController().GetPlayerName(), "Ada");
}

TEST_F(PlayerProfileTest, ASubscriptionLastsUntilItsLatestEnd) {
  const SubscriptionDataController& subscriptions = userData->GetSubscriptionDataController();
  // The latest end among the providers counts, so NOW-60 doesn't end Club. The second Club state
  // is older and has no dates, and must not replace the first. Over ends exactly now and is
  // already inactive.
  Update(
      R"("subscriptions": [{"objectId": "Club", "version": 2, "data": {"endDatePerProvider": {"a": NOW+60, "b": NOW-60}}},
                              {"objectId": "Club", "version": 1}, {"objectId": "Over", "data": {"endDatePerProvider": {"a": NOW}}}])");
  EXPECT_EQ(subscriptions.GetActiveSubscriptionIds(), List<Text>{"Club"});
  EXPECT_EQ(subscriptions.GetSubscriptionEndDate("Unknown"), DateTime::unixEpoch);
  Wait(60);
  EXPECT_FALSE(userData->IsSubscribed("Club"));
}

TEST_F(PlayerProfileTest, TheFirstCountOfAdvertsIsSilentAndAnOlderOneIsIgnored) {
  AdDataController& ads = userData->GetAdDataController();
  ads.OnDataUpdated.add(&log, [&] { story += "!"; });
  Update(R"("ad": [{"objectId": "video", "version": 2, "data": {"amount": 3}}])");
  EXPECT_EQ(story, "");
  Update(R"("ad": [{"objectId": "video", "version": 1, "data": {"amount": 1}}])");
  EXPECT_EQ(ads.GetWatchedAdBalances().at("video").data.amount, 3);
  Delete(R"("ad": [{"objectId": "video"}])");
  // The first count raised nothing, so both marks come from the two calls after it, even though
  // the older state left the amount at 3.
  EXPECT_EQ(story, "!!");
  EXPECT_TRUE(ads.GetWatchedAdBalances().empty());
}

}  // namespace
}  // namespace Tessarin
