/*
 * Plays the screen on which a team is lined up for a mission, mostly by touches, against a backend
 * whose player record the tests change in place. Such a change goes through backend.withPlayer and
 * reaches the game with fetchPlayerData, so it has to come before the screen that depends on it is
 * opened. What the screen shows is then compared with what the game counts as owned and with what
 * the backend has recorded. Two tests leave the screen closed and compare promised rewards as
 * data. The later fixtures replace the daily mission under an open line-up, or disturb an attempt
 * that an advert pays for.
 */
#include "State/MissionSetup/StandardMissionSetupState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "State/Mission/MissionState.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Mission/PrepareMissionState.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/MissionSetup/SkipMissionState.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/MissionSetup/MissionSetupCharacterWidget.h"
#include "View/MissionSetup/StandardMissionSetupView.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "backend/game/MissionLoot.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "backend/game/Rewards.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdvertNetwork.h"
#include "engine/services/Phone.h"
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "player/Screen.h"
#include "support/Club.h"
#include "support/MapHeader.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/StormWeek.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// By touches from the world map.
class StandardMissionSetupStateTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    wait(2);  // The cover over the map has gone.
  }
  // Goes straight to the mission without its node on the map. The outcome is returned because
  // ASSERT_TRUE needs a void function, so the caller has to assert it. It is taken before the
  // extra second, which lets the screen settle.
  [[nodiscard]] Result openLineUpOf(const char* missionId) {
    services().goToController->GoToLocation({.location = "StandardMissionSetup", .focus = missionId});
    Result isOpen = waitUntil([] { return isIn<StandardMissionSetupState>(); });
    wait(1);
    return isOpen;
  }
  // Needs the world map in front, with the node of the first harbour mission within reach of a
  // touch.
  [[nodiscard]] Result openLineUp() {
    tapNode("Mission_Harbour_01");
    Result isOpen = waitUntil([] { return isIn<StandardMissionSetupState>(); });
    wait(1);
    return isOpen;
  }
};

// The line-up is left once with the back key and opened again, so Play is pressed on a screen that
// has been built a second time.
TEST_F(StandardMissionSetupStateTest, ThePlayerLinesUpAndGoesToTheMission) {
  ASSERT_TRUE(openLineUp());
  savePicture("LineUp");
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
  wait(1);
  ASSERT_TRUE(openLineUp());
  ASSERT_TRUE(press("btn_Play"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
}

// A line of the report ends with its count, which may be blank.
static bool lists(std::string_view objective) {
  return std::ranges::any_of(player::Screen::texts(),
                             [&](const std::string& text) { return text.starts_with(objective); });
}

TEST_F(StandardMissionSetupStateTest, AWonMissionIsSkippedForItsRewards) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // The mission to skip must have been won before, otherwise it offers no victory at once.
    for (const char* mission : {"Mission_Harbour_01", "Mission_Harbour_02"})
      backend::game::markAsWon(player, mission);
    player.record.progress.data.sanctuary.xp = 95;  // This victory brings the next level.
    backend::game::joinTheClub(player);
  });
  fetchPlayerData();
  const std::int32_t coins = ownedOf("SC");
  ASSERT_TRUE(openLineUpOf("Mission_Harbour_02"));
  savePicture("MissionToSkip");
  // The texts are copied while the line-up is still open. The gain they are compared with is known
  // only after the skip, when another screen is shown.
  const std::vector<std::string> promised = player::Screen::texts();
  ASSERT_TRUE(press("btn_WinNow"));
  ASSERT_TRUE(waitUntil([] { return isIn<SkipMissionState>(); }));
  wait(2);
  savePicture("SkippedMission");
  EXPECT_TRUE(shows("missionEnd_Completed_title"));
  EXPECT_TRUE(lists("Free the stray calf"));
  EXPECT_TRUE(player::Screen::shows("Open the supply crates 3/3"));
  EXPECT_TRUE(player::Screen::shows(std::to_string(ownedOf("SC") - coins)))
      << "the report counts the club's bonus once";
  // The gain has to stand among the promised texts exactly once. With 500 coins before and 620
  // after, one text must read 120; none fails, and so do two.
  EXPECT_EQ(std::ranges::count(promised, std::to_string(ownedOf("SC") - coins)), 1)
      << "the line-up has promised just this";
  const auto& setup = machine().GetState<WorldMapState>()->GetMap().GetStandardMissionSetupController();
  EXPECT_TRUE(std::ranges::none_of(setup->GetSkipRewards(), [](const Reward& each) {
    return each.id == "HC";
  })) << "the new level shows its amber itself";
  EXPECT_EQ(timesAsked("POST /mission/skipMission"), 1);

  wait(6);  // The new level waits behind the report.
  ASSERT_TRUE(press("btn_MissOut"));
  wait(1);
  savePicture("LevelAfterSkippedMission");
  EXPECT_TRUE(shows("levelUp_title"));
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(waitUntil([] { return !shows("levelUp_title"); }, 5));
}

// The game's balance has to grow although the request for the skip ends in a failure popup. The
// exact sum is left open here, as the test above compares it.
TEST_F(StandardMissionSetupStateTest, AMissionWonAtOnceIsCountedAlsoWhenNoAnswerComes) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    for (const char* mission : {"Mission_Harbour_01", "Mission_Harbour_02"})
      backend::game::markAsWon(player, mission);
    backend::game::joinTheClub(player);
  });
  fetchPlayerData();
  ASSERT_TRUE(openLineUpOf("Mission_Harbour_02"));
  const std::int32_t coins = ownedOf("SC");
  loseAnswers("/mission/skipMission");
  ASSERT_TRUE(press("btn_WinNow"));
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  wait(2);
  EXPECT_GT(ownedOf("SC"), coins);
  // The header is compared with the balance as the localization writes it, so a header that still
  // shows the old number fails even when the balance itself is right.
  for (const char* currency : {"SC", "Stamina"})
    EXPECT_EQ(shownInHeader(currency), services().localizationProvider->GetInt(ownedOf(currency)));
}

// Visits the stages of the content twice, first as they are for this player and then with the
// skippable ones won. Each time the rewards that the client promises are set against those that
// the backend draws for a played and, where possible, a skipped mission.
TEST_F(StandardMissionSetupStateTest, EveryMissionBringsWhatItsLineUpPromises) {
  const auto forEachStage = [](const GameContent& content, const auto& visit) {
    for (const auto& [id, group] : content.ChapterGroups)
      for (const Chapter& chapter : group.chapters)
        for (const Mission& mission : chapter.missions)
          visit(backend::game::Stage::find(content, mission.identifier));
  };
  // A list may name the same reward more than once: entries of 10 and 5 count as 15, and an id
  // that is missing counts as 0.
  const auto sumOf = [](const List<Reward>& rewards, const Text& id) {
    std::int64_t sum = 0;
    for (const Reward& reward : rewards)
      if (reward.id == id) sum += reward.amount;
    return sum;
  };
  int skipped = 0;
  // A failed ASSERT in here leaves just this lambda, so the loop goes on with the next stage. The
  // trace names the stage and the round in which an expectation has failed.
  const auto compare = [&](backend::game::Player& player, const backend::game::Stage& stage, bool isWon) {
    SCOPED_TRACE(stage.difficulty.id + (isWon ? ", won before" : ", for the first time"));
    List<Reward> promised = noItems;
    UserDataUtils::PopulateMissionRewards(stage.mission, stage.difficulty, *services().userDataController,
                                          player.content, promised);
    List<Reward> shown = noItems;
    RewardController::Lines possible;
    services().rewardController->GetRewardsToDisplay(promised, shown, /*openGacha=*/false);
    for (const Reward& each : shown)
      EXPECT_FALSE(RewardsUtils::IsForTheFightOnly(each.type)) << each.id.view() << " isn't kept";
    ASSERT_TRUE(services().rewardController->TryGetSortedRewards(shown, possible, {}));
    // Finds uncertain rewards that are shown with differing amounts. emplace keeps the first
    // amount of an id and returns that entry, so a first 5 is compared with itself, a second 5
    // passes and a 10 fails. Rewards with odds of 1 or more are certain and are passed over.
    std::map<Text, float> drawn;
    for (const LootItemSummary& each : possible)
      if (each.Odds < 1)
        EXPECT_EQ(drawn.emplace(each.Item.id, each.Amount).first->second, each.Amount)
            << each.Item.id.view() << ": nobody wins the average, which the line-up shows";

    Random random = player.newRandom();
    const MissionInfo run = backend::game::drawLoot(player, stage, {}, random);
    // The mission's own rewards and the drops of its objectives are gathered in one list, since
    // the promise is measured against all that the run brings.
    List<Reward> played = run.missionRewards;
    for (const ObjectiveRewardsInfo& objective : run.objectiveRewards)
      for (const List<ClaimableReward>& drops : objective.rewards)
        std::ranges::copy(drops, std::back_inserter(played));
    const bool canSkip = isWon && !stage.mission.skipRequirements.empty();
    const List<Reward> atOnce =
        canSkip ? backend::game::draw(player, backend::game::skipRewardsOf(player, stage), random) : noItems;
    skipped += canSkip;
    for (const Reward& each : promised) {
      if (each.type != Constants::RewardTypes::kCurrency) continue;  // Others are drawn, or no amounts.
      EXPECT_GE(sumOf(played, each.id), sumOf(promised, each.id)) << each.id.view();
      // A played mission may bring more than was promised, a skipped one must bring just that.
      // With 100 promised, 120 is right for the played mission and wrong for the skipped one.
      if (canSkip) EXPECT_EQ(sumOf(atOnce, each.id), sumOf(promised, each.id)) << each.id.view();
    }
  };
  // The fetch at the end of a round brings the new victories to the client's userDataController,
  // from which the next round's promises are made. Without it client and backend would judge
  // different players.
  for (const bool isWon : {false, true}) {
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      forEachStage(player.content, [&](const auto& stage) { compare(player, stage, isWon); });
      // The victories are entered in a pass of their own, after the comparisons, so that no stage
      // of the first round is compared with an earlier one already won.
      forEachStage(player.content, [&](const auto& stage) {
        if (!stage.mission.skipRequirements.empty())
          backend::game::markAsWon(player, stage.mission.identifier);
      });
    });
    fetchPlayerData();
  }
  // Guards against a test that passes without having compared a skipped mission. The first round
  // adds nothing to the count, as nothing is skipped while isWon is false.
  EXPECT_GT(skipped, 20);
}

// There is no account yet. The new one begins with what the victory has brought.
TEST_F(StandardMissionSetupStateTest, TheVeryFirstMissionPromisesWhatANewPlayerBeginsWith) {
  // The content must hold the mission that the constants name, with at least one difficulty.
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  const GameConstants& constants = content.GetGameConstants();
  const Mission& mission = *content.TryGetMissionFromId(constants.fTUEMissionId);
  List<Reward> promised = noItems, shown = noItems;
  UserDataUtils::PopulateMissionRewards(mission, mission.difficulties.front(), *services().userDataController,
                                        content, promised);
  services().rewardController->GetRewardsToDisplay(promised, shown, /*openGacha=*/false);
  // Adds the amounts up by id, so neither the order of the entries nor their splitting matters: 30
  // and 20 of one id equal a single 50. An id found on one side alone still makes the maps differ.
  // Characters are left out on both sides.
  const auto amounts = [](const List<Reward>& rewards) {
    std::map<Text, std::int64_t> byId;
    for (const Reward& each : rewards)
      if (each.type != Constants::RewardTypes::kCharacter) byId[each.id] += each.amount;
    return byId;
  };
  EXPECT_EQ(amounts(shown), amounts(constants.initialRewards));
}

// Tells apart two sources of coins that arrive together. If the victory brought 100 and the
// masteries 50, the report and the recorded winnings would both have to say 100, while the balance
// grows by 150.
TEST_F(StandardMissionSetupStateTest, WhatAMasteryBringsIsNotWonInTheSkippedMission) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    for (const char* mission : {"Mission_Harbour_01", "Mission_Harbour_02"})
      backend::game::markAsWon(player, mission);
    for (const auto& [id, mastery] : player.content.Masteries)
      player.record.progress.data.masteries[id].xp = 3000;  // Counted with the next gain.
  });
  fetchPlayerData();
  const std::int32_t coins = ownedOf("SC");
  ASSERT_TRUE(openLineUpOf("Mission_Harbour_02"));
  ASSERT_TRUE(press("btn_WinNow"));
  ASSERT_TRUE(waitUntil([] { return isIn<SkipMissionState>(); }));

  std::int32_t shown = 0, won = 0;
  const auto& setup = machine().GetState<WorldMapState>()->GetMap().GetStandardMissionSetupController();
  for (const Reward& each : setup->GetSkipRewards())
    if (each.id == "SC") shown += each.amount;
  // Read from the backend's record after the skip, as the winnings must be there for value() to
  // succeed.
  backend.withPlayer(
      userId(), [&](backend::game::Player& player) { won = player.record.winnings.value().currency.amount; });
  EXPECT_EQ(shown, won) << "an advert multiplies just this";
  EXPECT_GT(ownedOf("SC") - coins, won) << "a mastery has grown";
}

TEST_F(StandardMissionSetupStateTest, AFullTeamHasNoRoomForAnotherCreature) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Wins fifteen missions, five for each prefix. An empty prefix gives Mission_Harbour_01 and
    // "Hard_" gives Mission_Harbour_Hard_01, the mission that is opened below.
    for (const char* chapter : {"", "Medium_", "Hard_"})
      for (int number = 1; number <= 5; ++number)
        backend::game::markAsWon(player, format("Mission_Harbour_{0}0{1}", chapter, number));
  });
  backend.give(userId(), {{"character", 1, "Dino_Ankylosaur"},
                          {"character", 1, "Dino_Dimetrodon"},
                          {"character", 1, "Dino_Triceratops"}});
  fetchPlayerData();
  ASSERT_TRUE(openLineUpOf("Mission_Harbour_Hard_01"));
  savePicture("HardMission");
  wait(5);  // A toast tells of his new creatures.
  tap(*Ref(Scenes::find<StandardMissionSetupView>()->object().findChild("ChooseCompanions")));
  wait(1);
  // Tries to have four creatures selected. A card that is selected already is not touched, and the
  // search for an id ends with the first touch, so the cards are looked up afresh for the next
  // one.
  for (const char* id : {"Dino_Raptor", "Dino_Ankylosaur", "Dino_Dimetrodon", "Dino_Triceratops"})
    for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())
      if (card->GetCharacterId() == id && !Ref(card->object().findChild("Selected"))->active()) {
        tap(card->object());
        wait(0.5);
        break;
      }
  savePicture("FullTeam");
  // Four were wanted and three are selected: the touch on the one too many has changed nothing in
  // the number.
  EXPECT_EQ(std::ranges::count_if(
                Scenes::findAll<CompanionSelectionWidget>(),
                [](const auto* card) { return Ref(card->object().findChild("Selected"))->active(); }),
            3);

  // A touch on one of the team makes room.
  const auto* slot = Ref(Scenes::find<StandardMissionSetupView>()->object().findChild("Second"))
                         ->find<MissionSetupCharacterWidget>();
  // The slot has to be filled before the touch, otherwise the last expectation would hold even if
  // the touch did nothing.
  ASSERT_TRUE(slot && slot->HasCharacter());
  tap(slot->object());
  wait(0.5);
  savePicture("RoomInTheTeam");
  EXPECT_FALSE(slot->HasCharacter());
}

// The player looks at the daily mission when the next day's comes, with stronger enemies.
class RenewedMissionTest : public StandardMissionSetupStateTest {
 protected:
  void SetUp() override {
    StandardMissionSetupStateTest::SetUp();
    markAsWon("Mission_Harbour_01");
    fetchPlayerData();
    ASSERT_TRUE(openLineUpOf("Mission_Daily"));
    // The starting point for the tests below, which recognise the renewed mission by a power other
    // than 80. If this fails, their bodies aren't run.
    ASSERT_EQ(shownPower(), "80");
  }
  void markAsWon(const char* missionId) {
    backend.withPlayer(userId(),
                       [&](backend::game::Player& player) { backend::game::markAsWon(player, missionId); });
  }
  // The further victory is entered first, then the stored daily mission is erased, and the fetch
  // brings the game what the backend has in its place. The line-up stays open meanwhile, which is
  // the situation under test.
  void renew() {
    markAsWon("Mission_Marsh_02");
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      player.record.generatedMissions.erase("Mission_Daily");
    });
    fetchPlayerData();
  }
  static const SceneObject& part(std::string_view name) {
    return *Ref(Scenes::find<StandardMissionSetupView>()->object().findChild(name));
  }
  // Takes the label named Power under the parent of Recommended, and reads it afresh at each call,
  // so it follows a renewal.
  static Text shownPower() {
    return Ref(Ref(part("Recommended").parent()->findChild("Power"))->find<Label>())->text();
  }
};

// The mission is replaced between the two halves of one press. Letting go must not start a mission
// that wasn't there when the finger came down, while a whole new press does start it.
TEST_F(RenewedMissionTest, NobodyStartsItBeforeHeHasSeenIt) {
  Input::touchDown(0, middleOf(part("Play")));
  touchFrame();
  renew();
  wait(1);
  Input::touchUp(0);
  wait(1);
  savePicture("RenewedMission");
  EXPECT_FALSE(isIn<MissionState>());
  EXPECT_NE(shownPower(), "80");
  ASSERT_TRUE(press("btn_Play"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
}

// The first fetch brings the same mission and must leave the list open; the second brings another
// and closes it. One press of the back key then has to leave the screen, with no closed list in
// its way.
TEST_F(RenewedMissionTest, OnlyAnotherMissionClosesTheListOfCreatures) {
  tap(part("ChooseCompanions"));
  wait(1);
  fetchPlayerData();
  wait(1);
  EXPECT_TRUE(part("Companions").active());
  renew();
  wait(1);
  EXPECT_FALSE(part("Companions").active());
  EXPECT_NE(shownPower(), "80");
  pressBackKey();
  EXPECT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
}

TEST_F(RenewedMissionTest, APopupOverItStaysOfUse) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Pays away the whole balance, so that Play leads to the popup for missing stamina instead of
    // the mission.
    player.pay({{"Stamina", player.GetSynchedBalance("Stamina").value(), "currency"}});
  });
  fetchPlayerData();
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return shows("missing_stamina_title"); }, 5));
  renew();
  wait(1);
  savePicture("RenewedMissionUnderPopup");
  ASSERT_TRUE(press("btn_Watch"));
  EXPECT_TRUE(waitUntil([&] { return ownedOf("Stamina") == 30; }, 20));
  ASSERT_TRUE(press("btn_Play"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
}

class FreeAttemptTest : public StandardMissionSetupStateTest {
 protected:
  // The backend is moved on to the storm before the session is set up, so the game finds it there
  // from its start.
  void SetUp() override {
    advanceToTheStorm(backend);
    StandardMissionSetupStateTest::SetUp();
  }
  // Also used after a restart, to come back to the same line-up. An ASSERT in here leaves just
  // this method, hence the ASSERT_NO_FATAL_FAILURE around the calls.
  void open() {
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      backend::game::markAsWon(player, "Mission_Harbour_01");
    });
    fetchPlayerData();
    services().goToController->GoToLocation(
        {.location = "StandardMissionSetup", .focus = "Mission_Storm_01"});
    ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }));
    wait(1);
  }
  // Looks for the button by its localized text with both numbers at 2. The result is empty when no
  // such button is shown, which one test expects once the attempt is used.
  static std::optional<Vec2> findButton() {
    return player::Screen::findButton(
        services().localizationProvider->GetText("dailySupply_Purchase_Attempt_title", {2, 2}));
  }
  void expectThatTheAttemptIsUsed() {
    EXPECT_EQ(phone<AdvertNetwork>().shownPlacements.size(), 1u);
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      EXPECT_EQ(player.record.freeAttempts.at("Offer_Storm_Free_Attempt"), 0);  // Bought, and used up.
    });
  }
};

// The parameter says whether the backend has carried it out.
class UnansweredAttemptTest : public FreeAttemptTest, public testing::WithParamInterface<bool> {};

// The purchase is answered with an error after the advert, and the game can't know whether it took
// place. In both cases the second touch has to start the mission with no further advert.
TEST_P(UnansweredAttemptTest, NobodyWatchesAnotherAdvertForIt) {
  ASSERT_NO_FATAL_FAILURE(open());
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.starts_with("/store/purchaseOffer/")) return std::nullopt;
    // With true the backend books the purchase and its answer is thrown away; with false it never
    // hears of it. The game sees the same error 500 either way.
    if (GetParam()) (void)backend.answer(request);
    return ServerAnswer{.status = 500};
  });
  tapAt(findButton().value());
  ASSERT_TRUE(waitUntil([] { return shows("error_PurchaseUnknown_title"); }, 60));
  intercept({});
  ASSERT_TRUE(press("btn_OK"));
  wait(1);
  tapAt(findButton().value());
  ASSERT_TRUE(waitUntil([&] { return timesAsked("POST /mission/startNewMissionV2") == 1; }));
  wait(1);
  expectThatTheAttemptIsUsed();
}

INSTANTIATE_TEST_SUITE_P(, UnansweredAttemptTest, testing::Bool());

// The purchase is answered with a request to wait 25 seconds, and the restart comes after three,
// while it is still pending. The attempt must then be started without a second advert.
TEST_F(FreeAttemptTest, ItStaysHisWhenTheGameStartsAnewDuringThePurchase) {
  ASSERT_NO_FATAL_FAILURE(open());
  loseAnswers("/store/purchaseOffer/", {.status = 503, .headers = {{"Retry-After", "25"}}});
  tapAt(findButton().value());
  wait(3);
  intercept({});
  forget(forceReboot());
  // Waits until the restart has really begun, so that playToTheEnd doesn't take the old session's
  // map for the new one.
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 0; }));
  ASSERT_TRUE(playToTheEnd());
  ASSERT_NO_FATAL_FAILURE(open());
  tapAt(findButton().value());
  ASSERT_TRUE(waitUntil([&] { return timesAsked("POST /mission/startNewMissionV2") == 1; }));
  wait(1);
  expectThatTheAttemptIsUsed();
}

// Killed while the mission is being prepared, the game still owes the attempt; killed during the
// fight, it doesn't. Both halves differ only in the state that was reached before kill().
TEST_F(FreeAttemptTest, ItStaysHisWhenTheGameDiesBeforeTheMissionBegins) {
  ASSERT_NO_FATAL_FAILURE(open());
  tapAt(findButton().value());
  ASSERT_TRUE(waitUntil([] { return isIn<PrepareMissionState>(); }));
  kill();
  launch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_NO_FATAL_FAILURE(open());
  tapAt(findButton().value());
  ASSERT_TRUE(waitUntil([] { return isIn<PlayingMissionState>(); }));
  // The adverts are counted from the last launch, so the one that paid for the attempt is no
  // longer in the list and another would show up here.
  EXPECT_TRUE(phone<AdvertNetwork>().shownPlacements.empty()) << "he has paid before the launch";

  kill();
  launch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_NO_FATAL_FAILURE(open());
  EXPECT_FALSE(findButton()) << "who leaves the fight has used it";
}

TEST_F(FreeAttemptTest, OneThatTheBackendDoesNotKnowIsForgotten) {
  ASSERT_NO_FATAL_FAILURE(open());
  const std::string key =
      format(Constants::PlayerPrefStrings::kFreeAttemptIsPaid, "Offer_Storm_Free_Attempt");
  bool wasPaid = false;
  // The refusal names its reason, and the game has to drop its own note of the payment. In the
  // next test the same status comes without a reason, and the attempt is kept.
  answerInstead(
      {{"/mission/startNewMissionV2", {.status = 409, .body = R"({"localizationCode": "noFreeAttempt"})"}}});
  tapAt(findButton().value());
  // The note exists only between the payment and the refusal, so it is looked for at each turn and
  // wasPaid keeps what was seen. A look at the end couldn't tell a forgotten note from one that
  // was never written.
  ASSERT_TRUE(playUntil([&] {
    wasPaid |= KeyValueStoreUtils::Exists(key);
    return shows("mission_refused_title");
  }));
  EXPECT_TRUE(wasPaid);
  EXPECT_FALSE(KeyValueStoreUtils::Exists(key)) << "he would be refused for ever";
}

TEST_F(FreeAttemptTest, AnAdvertPaysForIt) {
  ASSERT_NO_FATAL_FAILURE(open());
  savePicture("FreeAttempt");
  answerInstead({{"/mission/startNewMissionV2", {.status = 409}}});
  ASSERT_TRUE(findButton());
  tapAt(*findButton());
  ASSERT_TRUE(
      playUntil([] { return shows("mission_refused_title"); }));  // New menus are shown to him before.
  ASSERT_TRUE(playUntil([] { return !shows("mission_refused_title"); }));
  answerInstead({});

  services().goToController->GoToLocation({.location = "StandardMissionSetup", .focus = "Mission_Storm_01"});
  // The button is waited for together with the state, as it has to be offered again after the
  // refusal.
  ASSERT_TRUE(waitUntil([&] { return isIn<StandardMissionSetupState>() && findButton(); }, 10))
      << "it is his";
  wait(1);
  tapAt(*findButton());
  ASSERT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
  // Two requests, the refused one and the one that succeeds, yet a single advert has to pay for
  // both.
  ASSERT_TRUE(waitUntil([&] { return timesAsked("POST /mission/startNewMissionV2") == 2; }));
  expectThatTheAttemptIsUsed();
}

}  // namespace
}  // namespace Tessarin
