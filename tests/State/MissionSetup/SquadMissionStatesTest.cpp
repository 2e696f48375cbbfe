/*
 * Plays squad missions through the whole game: a test touches buttons on the world map, the list
 * or a line-up, lets time pass and compares what is shown, the foreseen balances and the number of
 * requests with what it expects. The backend runs along, and tests change its player directly,
 * which the game learns of only through fetchPlayerData(). Rewards are shown as soon as a squad is
 * claimed, before the backend has answered, so many tests delay, refuse or lose that answer and
 * look at what becomes of the popup and the coins. The helpers of the fixture build on each other
 * and mostly expect to start from the map.
 */
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Missions.h"
#include "State/Menus/ChallengeState.h"
#include "State/Mission/MissionState.h"
#include "State/MissionSetup/SquadMissionListState.h"
#include "State/MissionSetup/SquadMissionSetupState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/MissionSetup/MissionSetupCharacterWidget.h"
#include "View/MissionSetup/StandardMissionSetupView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/device/Clock.h"
#include "engine/scene/Scenes.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "player/Screen.h"
#include "support/Club.h"
#include "support/MapHeader.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// By touches from the world map. The player's raptor is strong enough to patrol the pier, which takes half an hour.
class SquadMissionStatesTest : public SessionTest {
 protected:
  // timesAsked() counts these over the whole test. As sendThePatrol() and collect() expect exactly
  // one start and one claim, each of them can be used only once in a test.
  static constexpr const char* kStart = "POST /squadMission/start";
  static constexpr const char* kClaim = "POST /squadMission/claim";

  // The changes are made in the backend's record, so fetchPlayerData() has to come after all of
  // them.
  void SetUp() override {
    SessionTest::SetUp();
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      for (const char* mission : {"Mission_Harbour_01", "Mission_Harbour_02"})
        backend::game::markAsWon(player, mission);
      player.record.characters.at("Dino_Raptor").data.level = 2;
    });
    backend.give(userId(), {{"currency", 50, "HC"}});
    fetchPlayerData();
    wait(2);  // The cover over the map has gone.
  }
  void openList() {
    ASSERT_TRUE(press("hub_squads"));
    ASSERT_TRUE(waitUntil([] { return isIn<SquadMissionListState>(); }));
    wait(1);
  }
  // Starts on the map and ends on the list with the squad away. The button to call it home is
  // there before the answer to the start request, so the request is waited for separately.
  void sendThePatrol() {
    openList();
    ASSERT_TRUE(press("squadMission_go"));
    ASSERT_TRUE(waitUntil([] { return player::Screen::findButton(wording("btn_CallHome")).has_value(); }));
    ASSERT_TRUE(waitUntil([&] { return timesAsked(kStart) == 1; }));
    wait(1);  // The answer.
  }
  // Ends on the list, which offers only this mission, when its squad is back.
  void waitForSquad(const char* missionId, double seconds) {
    // Making the mission the only active one also puts it on offer again after it has been
    // claimed, so this can be called repeatedly in a test.
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      player.record.squadMissions.data.activeSquadMissionIds = {missionId};
    });
    fetchPlayerData();
    openList();
    ASSERT_TRUE(press("squadMission_go"));
    wait(2);
    passTime(seconds);
    ASSERT_TRUE(waitUntil([] { return shows("squadMission_isBack"); }, 5));
  }
  void goBackToTheMap() {
    pressBackKey();
    ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
    wait(1);
  }
  void openLineUp() {
    tapNode("Mission_Harbour_01");
    ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }));
    wait(1);
  }
  // Follows a claim, a paid skip or an advert, which all end in the same rewards popup. The
  // balance has to be read before that step, since the 150 coins of the patrol are added to it
  // here.
  void collect(std::int32_t coinsBefore) {
    ASSERT_TRUE(waitUntil([] { return shows("squadMission_Reward_Completion_title"); }));
    wait(1);
    ASSERT_TRUE(press("btn_Collect"));
    EXPECT_TRUE(waitUntil([&] { return foreseenBalance("SC") == coinsBefore + 150; }));
    EXPECT_EQ(timesAsked(kClaim), 1);
    wait(1);
  }
  // From now on claims are answered only after answerClaims(), and the game goes on meanwhile.
  void holdClaims() {
    *mayAnswer_ = false;
    // Patience is taken away while an answer is held, and answerClaims() gives it back.
    patience = {};
    // The lambda keeps its own share of the flag, so the flag lives as long as the interceptor
    // does. wait(false) blocks only while the flag is false; once it is true, later claims pass at
    // once. The empty result leaves the answer to the backend.
    intercept([mayAnswer = mayAnswer_](const ServerRequest& request) -> std::optional<ServerAnswer> {
      if (request.path.ends_with("/squadMission/claim")) mayAnswer->wait(false);
      return std::nullopt;
    });
  }
  void answerClaims() {
    *mayAnswer_ = true;
    // The flag must be true before this call, because a waiting request looks at it again when it
    // wakes and would otherwise go on sleeping.
    mayAnswer_->notify_all();
    patience = std::chrono::seconds(20);
  }
  // A test that ends early through a failed assertion may still hold a claim, and its request
  // would wait forever.
  void TearDown() override { answerClaims(); }
  static std::string wording(std::string_view key) { return player::Screen::wording(key); }

 private:
  // True from the start, so claims are answered without delay in tests that don't call
  // holdClaims().
  const std::shared_ptr<std::atomic<bool>> mayAnswer_ = std::make_shared<std::atomic<bool>>(true);
};

TEST_F(SquadMissionStatesTest, ASquadIsSentAwayAndItsRewardsAreCollected) {
  ASSERT_NO_FATAL_FAILURE(openList());
  savePicture("SquadMissions");
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  EXPECT_TRUE(shows("hub_squads_new"));
  savePictureIfAsked("SquadsOnTheMap");
  ASSERT_NO_FATAL_FAILURE(openList());
  // Still away after 200 seconds and back after 200 + 101 = 301.
  passTime(200);
  EXPECT_FALSE(shows("squadMission_isBack"));
  passTime(101);
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_isBack"); }, 5));
  savePicture("SquadIsBack");
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  EXPECT_FALSE(shows("squad_patrol_title"));
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
}

TEST_F(SquadMissionStatesTest, TheRestOfTheTimeIsSkippedForItsPrice) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  // The device's clock is an hour ahead, and only the backend's counts.
  Clock::simulate({Clock::utcNow() + Duration::fromSeconds(3'600), Clock::sinceBoot(), Clock::bootSession()});
  ASSERT_TRUE(press("btn_CallHome"));
  ASSERT_TRUE(press("btn_Cancel"));
  wait(1);
  ASSERT_TRUE(press("btn_CallHome"));  // A popup that is only closed leaves the way open.
  wait(1);
  savePicture("SkipSquadMission");
  const std::int32_t coins = foreseenBalance("SC"), amber = foreseenBalance("HC");
  // A little less than 300 seconds are left: 300 / 600 * 5 = 2.5, which makes 3. By the device's
  // clock, an hour ahead, the squad would be back already and there would be nothing to skip.
  const auto price = player::Screen::findButton("3");  // Each ten minutes cost 5, rounded up.
  ASSERT_TRUE(price);
  tapAt(*price);
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  EXPECT_EQ(foreseenBalance("HC"), amber - 3);
}

TEST_F(SquadMissionStatesTest, AnExpeditionNamesItsPriceAndWhoCannotPayIsLedToTheShop) {
  backend.give(userId(), {{"character", 1, "Dino_Ankylosaur"}});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.squadMissions.data.activeSquadMissionIds = {"Squad_Expedition"};
    player.record.characters.at("Dino_Ankylosaur").data.rank = 2;
    // Adds the difference to 99, whatever the balance was: one coin less than the price of 100.
    player.changeBalance("SC", 99 - player.GetSynchedBalance("SC").value_or(0));
  });
  fetchPlayerData();
  ASSERT_NO_FATAL_FAILURE(openList());
  savePicture("SquadExpedition");
  EXPECT_TRUE(player::Screen::shows("100"));
  ASSERT_TRUE(press("squadMission_go"));
  wait(1);
  savePicture("SquadExpeditionTooDear");
  EXPECT_TRUE(shows("btn_ToShop"));
  EXPECT_EQ(timesAsked(kStart), 0);
}

// The place of the button is looked up once, before the first tap, because afterwards the button
// to call the squad home is there. The second and third tap, 0.15 seconds apart, must not open its
// popup, but after a second it has to work.
TEST_F(SquadMissionStatesTest, ADoubleTapOnlySendsTheSquadOut) {
  ASSERT_NO_FATAL_FAILURE(openList());
  const auto go = player::Screen::findButton(wording("squadMission_go"));
  ASSERT_TRUE(go);
  for (int tap = 0; tap < 3; ++tap) {
    tapAt(*go);
    wait(0.15);
  }
  wait(1);
  EXPECT_EQ(timesAsked(kStart), 1);
  EXPECT_FALSE(shows("squadMission_Skip_Mission_title"));
  EXPECT_TRUE(press("btn_CallHome"));
}

// collect() expects the same 150 coins and single claim as after a paid skip. Only the cost
// differs: it is counted in the SquadFreeSkip balance, of which 2 are left.
TEST_F(SquadMissionStatesTest, AnAdvertSkipsItToo) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_TRUE(press("btn_CallHome"));
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(press("btn_Watch"));
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  EXPECT_EQ(foreseenBalance("SquadFreeSkip"), 2);
}

TEST_F(SquadMissionStatesTest, ARefusedClaimLeavesTheSquadOnTheList) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  passTime(1'801);
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_isBack"); }, 5));
  const std::int32_t coins = foreseenBalance("SC");
  // Only the next claim is refused, so the second attempt below succeeds.
  backend.refuseNext<ClaimSquadMissionRequest>(backend::Refusal::ofRule("notCompleted", "for a test"));
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Close"));  // The error.
  ASSERT_TRUE(waitUntil([] { return !shows("squadMission_Reward_Completion_title"); }, 2))
      << "he reads of rewards that he doesn't get";
  savePicture("SquadAfterRefusedClaim");
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  ASSERT_NO_FATAL_FAILURE(openList());
  ASSERT_TRUE(press("btn_Claim"));
  // The coins come with the answer to the claim; nobody has pressed btn_Collect here.
  ASSERT_TRUE(waitUntil([&] { return foreseenBalance("SC") == coins + 150; }));
}

// The claim is held so that the player is already on another screen when the refusal arrives. The
// rewards popup outlives the change of screen, and the refusal still has to find and close it
// there.
TEST_F(SquadMissionStatesTest, ARefusedClaimIsWithdrawnAlsoWhenAToastHasLedAway) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  passTime(1'801);
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_isBack"); }, 5));
  backend.refuseNext<ClaimSquadMissionRequest>(backend::Refusal::ofRule("notCompleted", "for a test"));
  holdClaims();
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(tapToast());
  ASSERT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 5));
  EXPECT_TRUE(shows("squadMission_Reward_Completion_title"));
  answerClaims();
  ASSERT_TRUE(press("btn_Close"));  // The error.
  EXPECT_TRUE(waitUntil([] { return !shows("squadMission_Reward_Completion_title"); }, 2));
}

TEST_F(SquadMissionStatesTest, ARefusedClaimTakesNoOtherRewardsAway) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  passTime(1'801);
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  backend.refuseNext<ClaimSquadMissionRequest>(backend::Refusal::ofRule("notCompleted", "for a test"));
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_Close"); }, 5));
  // These rewards have nothing to do with the claim and open while its error is still shown. The
  // refusal may take back only the popup of its own claim, not whichever rewards are on the
  // screen.
  services().sessionUI->ShowView<GenericRewardsView>({.TitleKey = "squadMission_isBack"});
  ASSERT_TRUE(press("btn_Close"));
  wait(2);
  EXPECT_TRUE(shows("squadMission_isBack"));
  ASSERT_TRUE(press("btn_Collect"));
  wait(1);
  EXPECT_TRUE(press("btn_Claim")) << "the squad is still to be collected";
}

// A lost answer isn't a refusal: the backend may have carried out the claim. So the rewards stay
// after the error is closed, and the 150 coins are counted once.
TEST_F(SquadMissionStatesTest, ASquadWhoseAnswerIsLostBringsItsRewards) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  passTime(1'801);
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_isBack"); }, 5));
  const std::int32_t coins = foreseenBalance("SC");
  loseAnswers("/squadMission/claim");
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Close"));  // Of the popup that tells of the failure.
  wait(2);
  ASSERT_TRUE(press("btn_Collect"));
  EXPECT_EQ(foreseenBalance("SC"), coins + 150);
}

TEST_F(SquadMissionStatesTest, RewardsThatAreCollectedBeforeTheAnswerAreCountedWithIt) {
  // The answer comes once while the list is open and once when the player is on the map again.
  // Both rounds end on the map, where waitForSquad() starts.
  for (const bool leavesTheList : {false, true}) {
    ASSERT_NO_FATAL_FAILURE(waitForSquad("Squad_Patrol", 1'801));
    const std::int32_t coins = foreseenBalance("SC");
    holdClaims();
    ASSERT_TRUE(press("btn_Claim"));
    EXPECT_TRUE(press("btn_Collect"));
    wait(2);
    // Pressing btn_Collect only closes the popup as long as the answer is missing; the coins are
    // not counted in advance.
    EXPECT_EQ(foreseenBalance("SC"), coins);
    if (leavesTheList) ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
    answerClaims();
    EXPECT_TRUE(waitUntil([&] { return foreseenBalance("SC") == coins + 150; }));
    wait(1);
    EXPECT_EQ(shownInHeader("SC"), std::to_string(coins + 150));
    if (!leavesTheList) ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  }
}

// When the patrol is collected, the expedition is still on offer, and a quick further tap would
// send its squad out. The first press must therefore do nothing, so the count stays at the
// patrol's 1, and the same press a second later makes it 2.
TEST_F(SquadMissionStatesTest, WhoTapsOnAfterCollectingSendsNobodyAway) {
  backend.give(userId(), {{"character", 1, "Dino_Ankylosaur"}});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.squadMissions.data.activeSquadMissionIds = {"Squad_Patrol", "Squad_Expedition"};
    // The expedition's squad needs the Ankylosaur at this rank; otherwise the last press would
    // start nothing.
    player.record.characters.at("Dino_Ankylosaur").data.rank = 2;
  });
  fetchPlayerData();
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  passTime(1'801);
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(press("squadMission_go"));
  wait(1);
  EXPECT_EQ(timesAsked(kStart), 1);
  ASSERT_TRUE(press("squadMission_go"));
  EXPECT_TRUE(waitUntil([&] { return timesAsked(kStart) == 2; }, 5));
}

TEST_F(SquadMissionStatesTest, ASquadThatAnotherDeviceHasCollectedLeavesTheList) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  passTime(1'801);
  const std::int32_t coins = foreseenBalance("SC");
  // Takes the request by value to change it. The copy goes to the backend first, as the claim of
  // another device, and then the empty result lets the original through, which finds the squad
  // already collected.
  intercept([this](ServerRequest request) -> std::optional<ServerAnswer> {
    if (!request.path.ends_with("/squadMission/claim")) return std::nullopt;
    // With the same id the two would be one request sent twice, and not the claims of two devices.
    request.headers.set("x-tessarin-request-id", "of another device");
    (void)backend.answer(request);
    return std::nullopt;
  });
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Close"));  // The error.
  ASSERT_TRUE(press("btn_Collect"));
  wait(1);
  savePicture("SquadOfAnotherDevice");
  EXPECT_FALSE(shows("squad_patrol_title"));
  // The claim has reached the backend twice, but the coins are there once.
  EXPECT_EQ(foreseenBalance("SC"), coins + 150);
}

// The 115 DNA given here and the 5 of the expedition make 120, which completes the creature.
// 28'801 seconds are eight hours and one more. As the claim is held, the creature can join only
// after its rewards were collected and other rewards have opened; its popup has to come in front
// of those without replacing them.
TEST_F(SquadMissionStatesTest, ACreatureWhoseLastDNAIsCollectedBeforeTheAnswerJoinsWithIt) {
  backend.give(userId(), {{"character", 1, "Dino_Ankylosaur"}, {"currency", 115, "DNA_Parasaur"}});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.characters.at("Dino_Ankylosaur").data.rank = 2;
  });
  ASSERT_NO_FATAL_FAILURE(waitForSquad("Squad_Expedition", 28'801));  // It brings the other 5.
  holdClaims();
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(press("btn_Collect"));
  wait(2);
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  services().sessionUI->ShowView<GenericRewardsView>({.TitleKey = "btn_Claim"});
  wait(1);
  answerClaims();
  ASSERT_TRUE(waitUntil([] { return shows("btn_SeeCreature"); }, 5));
  ASSERT_TRUE(press("btn_Continue"));
  EXPECT_TRUE(press("btn_Collect")) << "the rewards that he was looking at";
}

// The raptor belongs to the team that the line-up proposes, so btn_Play opens a popup instead of
// the mission, and its button leads to the list where the raptor can be called home.
TEST_F(SquadMissionStatesTest, SomebodyWhoIsAwayKeepsTheTeamFromItsMission) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_Play"));
  wait(1);
  savePicture("BusyCharacter");
  EXPECT_TRUE(shows("busyCharacter_desc"));
  ASSERT_TRUE(press("busyCharacter_go"));
  ASSERT_TRUE(waitUntil([] { return isIn<SquadMissionListState>(); }));
  wait(1);
  EXPECT_TRUE(shows("squad_patrol_title"));
}

// Its buttons would do nothing.
TEST_F(SquadMissionStatesTest, APopupClosesWithTheScreenThatALinkLeadsAwayFrom) {
  const auto followLink = [](const char* place) {
    services().goToController->GoToLocation({.location = place});
  };
  // Expects a popup that has just been asked for, leaves by a link and checks that it is gone. It
  // returns to the map, since the next round opens its screen from there.
  const auto expectToClose = [&](const char* popup) {
    ASSERT_TRUE(waitUntil([&] { return shows(popup); }, 5)) << popup;
    followLink("Challenges");
    ASSERT_TRUE(waitUntil([] { return isIn<ChallengeState>(); }, 5));
    wait(1);
    EXPECT_FALSE(shows(popup)) << popup;
    followLink("MissionSelection");
    ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
    wait(1);
  };
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Pays the whole balance, whatever it is, so that not even one mission can be afforded.
    player.pay({{"Stamina", player.GetSynchedBalance("Stamina").value(), "currency"}});
  });
  fetchPlayerData();
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_NO_FATAL_FAILURE(expectToClose("missing_stamina_title"));

  // Only now is the raptor sent away: in the round before, btn_Play would have named the busy
  // creature and not the missing stamina.
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_TRUE(press("btn_CallHome"));
  ASSERT_NO_FATAL_FAILURE(expectToClose("squadMission_Skip_Mission_title"));

  // The same popup again, but opened from the line-up and not from the list.
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_CallHome"));
  ASSERT_NO_FATAL_FAILURE(expectToClose("squadMission_Skip_Mission_title"));

  // No stamina has been given back, and still the absent creature is what the player is told of
  // first.
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_NO_FATAL_FAILURE(expectToClose("busyCharacter_desc"));

  tapAt(*player::Screen::findIconButton("email"));
  ASSERT_TRUE(press("inbox_welcome_title"));
  wait(1);
  tapAt(*player::Screen::findIconButton("delete"));
  ASSERT_NO_FATAL_FAILURE(expectToClose("btn_Delete"));
}

TEST_F(SquadMissionStatesTest, TheLineUpSkipsAndClaimsTheMissionOfSomebodyWhoIsAway) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_CallHome"));
  wait(1);
  savePicture("SkipFromTheLineUp");
  EXPECT_TRUE(shows("squad_patrol_title"));
  ASSERT_TRUE(press("btn_Cancel"));
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  passTime(1'801);
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  // The raptor has been collected without leaving the line-up, so the same team may go at once.
  ASSERT_TRUE(press("btn_Play"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionState>(); }));
}

TEST_F(SquadMissionStatesTest, ARenewedMissionLeavesThePlayerWithHisRewards) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  passTime(1'801);
  // The daily mission is a generated one, which can be erased and made anew while its line-up is
  // open.
  services().goToController->GoToLocation({.location = "StandardMissionSetup", .focus = "Mission_Daily"});
  ASSERT_TRUE(waitUntil([] { return isIn<StandardMissionSetupState>(); }));
  wait(1);
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(press("btn_Claim"));
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    backend::game::markAsWon(player, "Mission_Marsh_02");  // The new one has stronger enemies.
    player.record.generatedMissions.erase("Mission_Daily");
  });
  fetchPlayerData();
  wait(1);
  // The back key must neither leave the line-up nor close the rewards, as collect() still needs
  // them afterwards.
  pressBackKey();
  wait(1);
  EXPECT_TRUE(isIn<StandardMissionSetupState>());
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
}

// Only the amount on the popup is compared. collect() wouldn't do here, because it expects 150
// coins and not 150 + 75.
TEST_F(SquadMissionStatesTest, TheLineUpShowsWhatTheClubAdds) {
  backend.withPlayer(userId(), [](backend::game::Player& player) { backend::game::joinTheClub(player); });
  fetchPlayerData();
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  passTime(1'801);
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_Reward_Completion_title"); }));
  wait(1);
  EXPECT_TRUE(player::Screen::shows("225")) << "150 coins, and half as many again";
}

TEST_F(SquadMissionStatesTest, WhoIsCollectedWhileATeamIsChosenIsFreeInTheList) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  passTime(1'801);
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  const SceneObject& view = Scenes::find<StandardMissionSetupView>()->object();
  tap(*Ref(view.findChild("ChooseCompanions")));
  wait(1);
  // Looks the card up anew at each call, so it reads the present state of the list. A missing
  // raptor is reported as a failure, because the false alone would satisfy the last expectation.
  const auto isBusy = [&] {
    for (const auto* card : view.findAllBelow<CompanionSelectionWidget>())
      if (card->GetCharacterId() == "Dino_Raptor") return Ref(card->object().findChild("Busy"))->active();
    ADD_FAILURE() << "the raptor is not in the list";
    return false;
  };
  // His time is over, but he counts as busy until his rewards are claimed.
  EXPECT_TRUE(isBusy());
  savePicture("BackInTheList");
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  EXPECT_FALSE(isBusy());
}

TEST_F(SquadMissionStatesTest, WhoComesBackDuringTheLineUpIsNotCalledHomeAnyMore) {
  ASSERT_NO_FATAL_FAILURE(sendThePatrol());
  ASSERT_NO_FATAL_FAILURE(goBackToTheMap());
  ASSERT_NO_FATAL_FAILURE(openLineUp());
  ASSERT_TRUE(press("btn_CallHome"));
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_Skip_Mission_title"); }, 5));
  // The time runs out while the popup with the price is open. It has to close by itself, since
  // there is nothing left to pay for, and the line-up offers the claim instead.
  passTime(1'801);
  EXPECT_TRUE(waitUntil([] { return !shows("squadMission_Skip_Mission_title"); }, 5))
      << "it still has a price";
  ASSERT_TRUE(waitUntil([] { return player::Screen::findButton(wording("btn_Claim")).has_value(); }, 5));
  wait(1);
  savePicture("BackDuringTheLineUp");
  EXPECT_FALSE(shows("btn_CallHome"));
  const std::int32_t coins = foreseenBalance("SC"), amber = foreseenBalance("HC");
  ASSERT_TRUE(press("btn_Claim"));
  ASSERT_NO_FATAL_FAILURE(collect(coins));
  // Nothing was paid: the balance is the same as before the claim.
  EXPECT_EQ(foreseenBalance("HC"), amber);
  EXPECT_FALSE(shows("btn_Claim"));
}

TEST_F(SquadMissionStatesTest, ALinkLeadsToTheLineUpOfOneSquadMission) {
  const auto follow = [](const char* missionId) {
    services().goToController->GoToLocation({.location = "SquadMissionSetup", .focus = missionId});
  };
  follow("Squad_Expedition");  // It isn't on offer.
  // Nothing is expected to change, so there is no state to wait for, and a second is given in
  // which a wrong screen could open.
  wait(1);
  EXPECT_TRUE(isIn<MissionSelectionState>());
  follow("Squad_Patrol");
  ASSERT_TRUE(waitUntil([] { return isIn<SquadMissionSetupState>(); }));
  wait(1);
  savePicture("SquadLineUp");
  ASSERT_TRUE(press("squadMission_go"));
  // Whoever came by a link returns to the map after sending the squad, not to the list.
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
  EXPECT_TRUE(waitUntil([&] { return timesAsked(kStart) == 1; }));
}

TEST_F(SquadMissionStatesTest, TheLineUpClosesWhenNewMissionsReplaceItsOwn) {
  services().goToController->GoToLocation({.location = "SquadMissionSetup", .focus = "Squad_Patrol"});
  ASSERT_TRUE(waitUntil([] { return isIn<SquadMissionSetupState>(); }));
  wait(1);
  const std::int64_t refresh =
      services().userDataController->GetSquadMissionsDataController().GetNextRefreshTime();
  // Passes exactly what is left until the refresh and one second more: with a refresh at 10,000
  // and an estimated time of 9,400 that is 601 seconds.
  passTime(static_cast<double>(refresh) - services().vantorTime->GetEstimatedTimestamp() + 1);
  ASSERT_TRUE(waitUntil([] { return shows("squadMission_Expired_title"); }, 5));
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
}

}  // namespace
}  // namespace Tessarin
