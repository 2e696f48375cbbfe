#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionRoadTest.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Rewards/EndMissionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "player/Screen.h"
#include "support/Pictures.h"
#include "support/Touches.h"

// What a mission brings, and how the player hears of it.
namespace Tessarin {
namespace {

class MissionResultsTest : public MissionRoadTest {};

TEST_F(MissionResultsTest, AFamilyThatAVictoryStrengthensIsAnnouncedOnTheMap) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  backend.give(userId(), {{"xp", 95, "M1"}});
  ASSERT_TRUE(win());
  EXPECT_TRUE(playUntil([] {
    return std::ranges::any_of(player::Screen::texts(), [](const std::string& text) {
      return text.ends_with("this family has grown stronger!");
    });
  }));
  wait(1);
  savePictureIfAsked("MissionMastery");
}

TEST_F(MissionResultsTest, WhatAnAdvertHasDoubledUnheardIsNotOfferedAgain) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil([] { return shows("btn_WatchAdvert"); }, 30));
  loseAnswers("/store/purchaseOffer/");
  ASSERT_TRUE(press("btn_WatchAdvert"));
  ASSERT_TRUE(waitUntil([] { return shows("error_PurchaseUnknown_title"); }, 60));
  intercept({});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    for (const auto& objective : player.record.dailyObjectives.objectives)
      if (objective.id == "Daily_Gift") EXPECT_EQ(objective.completion.goal, 0) << "he wasn't in the shop";
  });
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  EXPECT_FALSE(shows("btn_WatchAdvert"));
  returnToTheWorldMap(/*asWinner=*/true);
}

TEST_F(MissionResultsTest, ARefusedReportBringsNothingAndSaysSo) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  answerInstead({{"/mission/missionFinished", {.status = 409, .body = "{}"}}});
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil([] { return shows("missionEnd_refused_title"); }, 20));
  wait(2);
  savePicture("MissionRefused");
  EXPECT_FALSE(shows("serverError_title"));
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  savePicture("MissionWithoutRewards");
  EXPECT_TRUE(services().sessionUI->FindView<EndMissionView>()->GetRewards().empty());
  EXPECT_FALSE(shows("missionEnd_rewards_title"));
  returnToTheWorldMap(/*asWinner=*/false);
}

TEST_F(MissionResultsTest, TheWavesOfEachFightAreShownButOnlyThoseOfTheObjectiveCount) {
  logIn();
  ASSERT_TRUE(play("Mission_Marsh_03"));
  hero().ModifyInvincibilityCounter(true);
  const auto meets = [this](const Encounter& fight) {
    const auto waves =
        std::ranges::count_if(fight.GetWaves(), [](const auto& wave) { return wave->HasMobs(); });
    return waitUntil([&] { return player::Screen::shows(format("Wave 1/{0}", waves)); }, 15);
  };
  const Encounter& assault =
      *mission().GetObjectivesController().GetCurrentObjectives().front()->GetEncounter();
  EXPECT_TRUE(meets(assault)) << "it comes to him";
  wait(1);
  savePictureIfAsked("MissionWaves");
  EXPECT_TRUE(std::exchange(mission().LastMultiWavesEncounterData, std::nullopt));

  const auto& fights = mission().GetRoom().EncounterMonitors.GetEncounterMonitor()->GetEncounters();
  const auto other = std::ranges::find_if(fights, [&](const auto& fight) { return fight.get() != &assault; });
  ASSERT_NE(other, fights.end());
  hero().GetMovementBehaviour()->Warp((*other)->transform().position());
  EXPECT_TRUE(meets(**other));
  EXPECT_FALSE(mission().LastMultiWavesEncounterData);
}

TEST_F(MissionResultsTest, WhoeverFallsInTheSecondWaveGetsWhatHisResultsList) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  mission().LastMultiWavesEncounterData = {2, 3, EncounterStatus::Started};
  const auto balance = [](std::string_view currency) {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), currency);
  };
  const auto coinsBefore = balance("SC"), samplesBefore = balance("DNA_Ankylosaur");
  hero().Kill();
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  int coins = 0, samples = 0;
  for (const Reward& reward : services().sessionUI->FindView<EndMissionView>()->GetRewards()) {
    if (reward.id == "SC") coins += reward.amount;
    if (reward.id == "DNA_Ankylosaur") samples += reward.amount;
  }
  EXPECT_GE(coins, 200);
  EXPECT_LT(samples, 40) << "the first victory brings them";
  returnToTheWorldMap(/*asWinner=*/false);
  EXPECT_EQ(balance("SC") - coinsBefore, coins);
  EXPECT_EQ(balance("DNA_Ankylosaur") - samplesBefore, samples);
}

class MissionWithCrateTest : public MissionRoadTest {
 protected:
  void SetUp() override {
    MissionRoadTest::SetUp();
    Json document = Json::parse(*backend.documents().find("gameContent"));
    Map<Json>& content = document.object()["result"].object();
    content["RewardCollections"].object()["Crate_Field"].object()["rewards"] =
        Json::parse(R"([{"id": "DNA_Ankylosaur", "amount": 500, "type": "currency"}])");
    for (auto& [id, rewards] : content["ProgressionRewards"].object())
      if (id.view().starts_with("Rewards_Harbour"))
        rewards.object()["progressionRewards"].list().push_back(
            Json::parse(R"({"id": "Crate_Field", "type": "collection", "value": "1"})"));
    backend.documents().publish("1.0.0.2-0", {{"gameContent", document.toText()}});
  }
};

TEST_F(MissionWithCrateTest, WhoseGameEndsBeforeTheClosedCrateFindsOutWhatWasInside) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(win());
  backend.withPlayer(userId(), [](backend::game::Player& player) { player.record.name = "Plim#1234"; });
  ASSERT_TRUE(waitUntil([] { return shows("btn_OpenCrates"); }, 30));
  wait(1);
  kill();
  launch();
  ASSERT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); }));
  wait(2);
  savePictureIfAsked("MissionCrateUnseen");
  EXPECT_TRUE(shows("500"));
}

// A creature from a crate is presented on the map, for which the crates must not wait.
TEST_F(MissionWithCrateTest, CratesAmongTheRewardsAreOpenedBeforeTheWorldMapLoads) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(win());
  ASSERT_TRUE(press("btn_OpenCrates"));
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(press("btn_OpenCrate"));
  wait(5);
  savePictureIfAsked("MissionCrate");
  EXPECT_TRUE(isIn<MissionCompletedState>());
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(waitUntil(&isIn<WorldMapState>));
  EXPECT_FALSE(KeyValueStoreUtils::Exists("UnseenRewards_Crates"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_SeeCreature"); }));
  savePictureIfAsked("MissionCreature");
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(playToTheEnd());
  expectNothingLeft();
}

class ChapterOnTheMapTest : public MissionRoadTest {
 protected:
  static constexpr const char *kChapter = "Chapter_Harbour_Easy", *kMission = "Mission_Harbour_02";

  [[nodiscard]] Result playWhenWon(std::initializer_list<const char*> missions) {
    logIn();
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      for (const char* mission : missions) backend::game::markAsWon(player, mission);
    });
    relaunch();
    if (Result isLoggedIn = playToTheEnd(); !isLoggedIn) return isLoggedIn;
    return play(kMission);
  }
  Text shownAfterTheMission() {
    EXPECT_TRUE(playUntil(&isIn<WorldMapState>));
    EXPECT_TRUE(playToTheEnd());
    wait(5);  // For the flight to another chapter.
    const LoadedWorldMap& map = machine().GetState<WorldMapState>()->GetMap();
    return map.GetChapterSetupController()->GetSelectedChapter()->identifier;
  }
  static bool isLedOn() {
    return machine().GetState<WorldMapState>()->GetMap().GetWorldMapController()->IsUnlockingNewChapter();
  }
};

TEST_F(ChapterOnTheMapTest, StaysWhereAnOldMissionWasPlayedAgain) {
  ASSERT_TRUE(playWhenWon({"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03",
                           "Mission_Harbour_04", "Mission_Harbour_05"}));
  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the menu";
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the question";
  EXPECT_EQ(shownAfterTheMission(), kChapter);
  EXPECT_FALSE(isLedOn());
}

TEST_F(ChapterOnTheMapTest, LeadsOnOnceItIsCompleted) {
  ASSERT_TRUE(
      playWhenWon({"Mission_Harbour_01", "Mission_Harbour_03", "Mission_Harbour_04", "Mission_Harbour_05"}));
  ASSERT_TRUE(win());
  shownAfterTheMission();
  EXPECT_TRUE(isLedOn());
}

}  // namespace
}  // namespace Tessarin
