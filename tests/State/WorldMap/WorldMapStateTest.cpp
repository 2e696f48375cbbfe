/*
 * Checks the world map as the player meets it: after the login, on the return from a mission and
 * over midnight. Many tests first shape the player in the backend, bring that into the game by
 * win() or a relaunch, and then go to the map through PlayedMissionState, whose static input must
 * be filled before it is entered. From there they answer popups and rewards, and watch when the
 * map comes to rest and what the header shows. The midnight tests let time run on an open map
 * instead.
 */
#include "State/WorldMap/WorldMapState.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Popups/InformationPopupData.h"
#include "GameData/GameContent.h"
#include "State/MissionSetup/MissionSetupController.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/Navigation/GoToController.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/RateAppController.h"
#include "State/Store/SalesFlowController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/IdleState.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/MainMenuState.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Rewards/LevelUpView.h"
#include "View/Shop/SalesPopup.h"
#include "View/Shop/SizedShopItems.h"
#include "View/WorldMap/WorldMapCenterView.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/audio/Audio.h"
#include "engine/camera/RigCamera.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/device/Device.h"
#include "engine/frame/Static.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Phone.h"
#include "engine/services/ReviewPrompt.h"
#include "player/Screen.h"
#include "support/MapHeader.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// Takes the place of a mission that the player has just played.
struct PlayedMissionState final : TessarinStateBase {
  // Finding no SalesPopup view is taken as the sign that the old map has been torn down. Until
  // then the state stays, so the new map isn't opened while the views of the old one can still be
  // found.
  Transition GetTransition() override {
    const bool isMapGone = !GetServices().sessionUI->FindView<SalesPopup>();
    return isMapGone ? Transition::Sibling<WorldMapState>(*next) : Transition::None();
  }
  // Asks for the sale while leaving, so the offer is already on its way when the map comes up.
  void OnExit() override {
    if (*offersSales)
      GetServices().salesFlowController->TryOpenSalePopup("MissionCompleted",
                                                          SalesFlowController::State::Exit);
  }
  // The state is entered without arguments, so the tests hand over its input here, before enter().
  // Assigning {} clears what an earlier return left.
  static inline Static<WorldMapState::Parameters> next;
  static inline Static<bool> offersSales;
};

class WorldMapStateTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    wait(2);  // The cover over the map has gone.
  }
  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }
  static WorldMapState& worldMap() { return *machine().GetState<WorldMapState>(); }

  // A player who knows the game and has won the mission.
  void win(const char* missionId) {
    services().ftueController->ForceCompleteSequences({"FTUE_Landing", "FTUE_LevelUp", "FTUE_FirstReward",
                                                       "FTUE_FirstCrate", "FTUE_RankUp", "FTUE_Name",
                                                       "FTUE_HarbourFree", "FTUE_MarshFree"});
    // This changes the backend alone; fetchPlayerData() then brings the victory to the running
    // game, without a relaunch.
    backend.withPlayer(userId(), [&](auto& player) { backend::game::markAsWon(player, missionId); });
    fetchPlayerData();
  }
  // What would open by itself before anything else.
  static void markGiftsAndNewsAsSeen() {
    services().userDataController->GetWelcomeBackController().HandleWelcomeBackWasShown();
    const auto now = static_cast<std::int64_t>(VantorTimeExtensions::NowInSeconds(*services().vantorTime));
    KeyValueStoreUtils::SetString(Constants::PlayerPrefStrings::kNewsLastSeenTimestampSeconds,
                                  std::to_string(now));
  }
  static void arrive(const char* missionId, LastPlayedMissionData last) {
    // The id must belong to a chapter of the content, since the result is dereferenced at once.
    // The caller fills in just what matters to its test, such as rewards or the unlocked mission;
    // mission, chapter, group and success are set here.
    const Chapter* chapter = content().TryGetChapterFromMissionId(missionId);
    last.WasMissionSuccessful = true;
    last.Mission = chapter->TryGetMission(missionId);
    last.Chapter = chapter;
    last.ChapterGroup = content().TryGetChapterGroupFromChapterId(chapter->identifier);
    *PlayedMissionState::next = {.TransitionType = WorldMapTransitionType::Mission,
                                 .LastPlayedMissionData = std::move(last)};
    enter<PlayedMissionState>();
  }
  static void returnAndUnlock(const char* missionId, const char* nextMissionId) {
    arrive(missionId, {.NewlyUnlockedMission = content().TryGetMissionFromId(nextMissionId)});
  }
  Result returnFromMission(const char* missionId, List<Reward> rewards = noItems, int levelBefore = 0) {
    arrive(missionId, {.CollectedRewards = std::move(rewards), .PlayerLevelBefore = levelBefore});
    // With a level given, the map can't come to rest until the caller has dealt with the level-up
    // view, so waiting here would fail. 0 means no new level.
    return levelBefore == 0 ? waitUntil(&player::RunningGame::hasReachedTheEnd) : testing::AssertionSuccess();
  }
  static Reward coins(std::int32_t amount) {
    Reward reward;
    reward.id = "SC";
    reward.type = "currency";
    reward.amount = amount;
    return reward;
  }
};

TEST_F(WorldMapStateTest, TheMapOpensAndATappedMissionIsChosen) {
  savePicture("Hub");
  EXPECT_TRUE(isIn<IdleState>());
  EXPECT_TRUE(services().rebootController->CanReboot()) << "nothing is loaded any more";
  EXPECT_FALSE(
      services().tessarinWebRequestOperationProvider->GetNetworkLoad().isHeavyNetworkOperationInProgress);
  EXPECT_EQ(shownInHeader("SC"), std::to_string(foreseenBalance("SC")));

  // Leaves just the sounds that the tap sets off.
  Audio::calls.clear();
  tapNode("Mission_Harbour_01");
  ASSERT_TRUE(
      waitUntil([] { return machine().GetTargetContext().Type == ContextType::StandardMissionSetup; }));
  EXPECT_TRUE(std::ranges::any_of(
      Audio::calls, [](const std::string& each) { return each.starts_with("postEvent Map_Select"); }));
  const MissionSetupController& setup = *worldMap().GetMap().GetStandardMissionSetupController();
  EXPECT_EQ(setup.GetSelectedMission()->identifier, "Mission_Harbour_01");
  EXPECT_TRUE(setup.TryGetLaunch());
}

TEST_F(WorldMapStateTest, WhatALockedMissionNeedsIsReadAlsoAtTheEdgeOfTheScreen) {
  tapNode("Mission_Harbour_04");
  wait(0.2);
  savePicture("LockedMission");
  ASSERT_TRUE(shows("requirement_mission"));
  const SceneObject& node = getNode("Mission_Harbour_04").object();
  const Rect text = Ref(node.findChild("Need"))->find<Rectangle>()->screenRect();
  EXPECT_LE(text.max().x, 1920);
  // The list is in drawing order, so its last entry lies on top. If that belongs to no map node,
  // something else hides the middle of the text.
  const auto there = Canvas::graphicsAsDrawn(
      [&](const Graphic& graphic) { return graphic.shown() && graphic.rectangle().contains(text.center()); });
  EXPECT_TRUE(there.back()->object().findAbove<Node>()) << there.back()->object().name() << " covers it";
}

TEST_F(WorldMapStateTest, TheRewardsOfAMissionFlyIntoTheHeader) {
  // The backend must own the 250 before the return, as the reward list merely tells what flies.
  // The header shows the full balance once it has landed.
  backend.give(userId(), {{"currency", 250, "SC"}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_TRUE(returnFromMission("Mission_Harbour_01", {coins(250)}));
  EXPECT_TRUE(waitUntil([] { return shownInHeader("SC") == std::to_string(foreseenBalance("SC")); }, 5));

  // Without an icon, as for characters, nothing may be held back for ever.
  ASSERT_TRUE(returnFromMission("Mission_Harbour_01", {coins(0)}));
  EXPECT_TRUE(waitUntil([] { return shownInHeader("SC") == std::to_string(foreseenBalance("SC")); }, 5));
}

TEST_F(WorldMapStateTest, ANewLevelIsCelebratedBeforeThePlayerGoesOn) {
  backend.give(userId(), {{"xp", 100, "Sanctuary"}, {"currency", 250, "SC"}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  // Level 1 before and the level that 100 Sanctuary xp gives now make up the rise. This call
  // returns at once, because the celebration holds up the map.
  ASSERT_TRUE(returnFromMission("Mission_Harbour_01", {coins(250)}, /*levelBefore=*/1));
  ASSERT_TRUE(waitUntil([] {
    const auto* view = Scenes::find<LevelUpView>();
    return view && view->IsOpen();
  }));
  wait(1);
  EXPECT_FALSE(isIn<IdleState>());
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
  for (const char* currency : {"SC", "HC"})
    EXPECT_TRUE(
        waitUntil([&] { return shownInHeader(currency) == std::to_string(foreseenBalance(currency)); }, 5))
        << currency;
}

static std::shared_ptr<InformationPopupData> makePopup(const char* title, int priority, PopupListType list) {
  const auto popup = std::make_shared<InformationPopupData>();
  popup->TitleLocalizationKey = title;
  popup->Priority = priority;
  popup->ListType = list;
  // One button without an action of its own: pressing it merely answers the popup.
  popup->Buttons.push_back(std::make_shared<PopupButtonData>(PopupButtonFields{.LocalizationKey = "btn_OK"}));
  return popup;
}

TEST_F(WorldMapStateTest, TheHeaderWaitsUntilTheLastPopupIsAnswered) {
  PopupController& popups = *services().popupController;
  popups.ShowPopup<InformationPopup>(makePopup("timeout_title", 0, PopupListType::ReturnToWorldMap));
  *PlayedMissionState::next = {};
  enter<PlayedMissionState>();
  ASSERT_TRUE(waitUntil([] { return shows("timeout_title"); }));
  // Priority 50 beats 0, so the error takes the place of the first popup, which returns once the
  // error is answered. Idle must not slip in between the two.
  popups.ShowPopup<InformationPopup>(makePopup("serverError_title", 50, PopupListType::General));
  wait(1);
  EXPECT_FALSE(isIn<IdleState>()) << "the first popup comes back";
  ASSERT_TRUE(press("btn_OK"));
  ASSERT_TRUE(waitUntil([] { return shows("timeout_title"); }));
  EXPECT_FALSE(isIn<IdleState>());
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
}

// An offer closes when its purchase has failed, under the error that tells of it.
TEST_F(WorldMapStateTest, TheHeaderDoesNotWaitForAPopupThatIsWithdrawnUnderAnother) {
  PopupController& popups = *services().popupController;
  const auto offer = makePopup("sale_title", 0, PopupListType::ReturnToWorldMap);
  popups.ShowPopup<InformationPopup>(offer);
  *PlayedMissionState::next = {};
  enter<PlayedMissionState>();
  ASSERT_TRUE(waitUntil([] { return shows("sale_title"); }));
  popups.ShowPopup<InformationPopup>(makePopup("serverError_title", 50, PopupListType::General));
  wait(1);
  // The offer is cancelled while covered, so a single btn_OK has to be enough, where two waiting
  // popups need two.
  ASSERT_TRUE(popups.TryToCancelPopup(offer));
  ASSERT_TRUE(press("btn_OK"));
  EXPECT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
}

// An offer that comes with the map is bought there, and its window closes as soon as the goods are shown.
TEST_F(WorldMapStateTest, ANewLevelWaitsUntilThePlayerHasCollectedWhatHeHasBought) {
  backend.give(userId(), {{"xp", 100, "Sanctuary"}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  // Scenes::find gives null as long as there is no such view, which counts as not open.
  const auto isOpen = [](const Aldoran::UI::View* view) { return view && view->IsOpen(); };
  const auto offer = std::make_shared<InformationPopupData>();
  offer->TitleLocalizationKey = "sale_title";
  offer->ListType = PopupListType::ReturnToWorldMap;
  services().popupController->ShowPopup<InformationPopup>(offer);
  returnFromMission("Mission_Harbour_01", noItems, /*levelBefore=*/1);
  ASSERT_TRUE(waitUntil([] { return shows("sale_title"); }));
  // The rewards are shown before the offer is cancelled, as in a purchase. Thus no gap arises in
  // which the new level could open; it has to wait for btn_Collect.
  const Ref bought = services().sessionUI->ShowView<GenericRewardsView>({.Rewards = {coins(250)}});
  services().popupController->TryToCancelPopup(offer);
  wait(2);
  EXPECT_TRUE(bought->IsOpen());
  EXPECT_FALSE(isOpen(Scenes::find<LevelUpView>()));
  EXPECT_FALSE(isIn<IdleState>()) << "somebody might speak on the map";
  ASSERT_TRUE(press("btn_Collect"));
  EXPECT_TRUE(waitUntil([&] { return isOpen(Scenes::find<LevelUpView>()); }, 5));
  EXPECT_FALSE(bought->IsOpen());
}

TEST_F(WorldMapStateTest, WhoBuysTheOfferAfterABossSeesWhatHeHasGot) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.offers["Offer_Starter"] = {.id = "Offer_Starter", .tiers = {{player.now()}}};
  });
  win("Mission_Harbour_05");
  // Read after win(), which fetches the player anew, and before the purchase, which brings 100: a
  // balance of 40 has to end as "140" in the header.
  const int amber = foreseenBalance("HC");
  *PlayedMissionState::offersSales = true;
  arrive("Mission_Harbour_05", {});
  ASSERT_TRUE(press("unlock_button_next"));
  ASSERT_TRUE(waitUntil([] { return shows("sale_title"); }));
  wait(1);
  tap(*Ref(
      services().sessionUI->FindView<SalesPopup>()->object().findBelow<SizedShopItems>()->object().findChild(
          "Buy")));
  ASSERT_TRUE(waitUntil([] { return shows("generic_Reward_Display_title"); }, 20));
  wait(2);
  savePicture("BoughtBeforeTheMap");
  EXPECT_FALSE(shows("sale_title"));
  EXPECT_FALSE(isIn<IdleState>());
  ASSERT_TRUE(press("btn_Collect"));
  ASSERT_TRUE(playUntil([] { return isIn<MissionSelectionState>(); }));
  EXPECT_TRUE(waitUntil([&] { return shownInHeader("HC") == std::to_string(amber + 100); }, 5));
}

TEST_F(WorldMapStateTest, TheBackKeyClosesThePopupOverAListOfRewardsAndNotTheList) {
  // The list is opened first, so the name popup lies over it and the one press of the back key
  // must stop there.
  const Ref won = services().sessionUI->ShowView<GenericRewardsView>({.Rewards = {coins(250)}});
  wait(1);
  services().playerProfileController->OpenEditNameRequested(/*isFTUE=*/false);
  ASSERT_TRUE(waitUntil([] { return shows("EditName_Title"); }, 5));
  wait(1);
  pressBackKey();
  EXPECT_TRUE(waitUntil([] { return !shows("EditName_Title"); }, 2));
  EXPECT_TRUE(won->IsOpen());
}

TEST_F(WorldMapStateTest, HeroesAreMarkedUntilThePlayerHasLookedAtThem) {
  // Enough of both currencies to pay for an upgrade, so the second check shows that being able to
  // pay doesn't light the mark.
  backend.give(userId(), {{"currency", 100'000, "HandlerXP"}, {"currency", 100'000, "SC"}});
  win("Mission_Harbour_01");
  // Goes through a new map for each look, so the mark is worked out from the stored flags as they
  // are then.
  const auto areMarked = [this] {
    *PlayedMissionState::next = {};
    enter<PlayedMissionState>();
    EXPECT_TRUE(waitUntil(&player::RunningGame::hasReachedTheEnd));
    return Scenes::find<WorldMapCenterView>()->object().findChild("Heroes")->findChild("Notifier")->active();
  };
  EXPECT_TRUE(areMarked());
  // Clears the flag per hero, under a key such as Dino_Ankylosaur_Is_Newly_Updated, as though each
  // had been looked at.
  for (const auto& [id, character] : services().userDataController->GetOwnedCharacters())
    KeyValueStoreUtils::SetInt(format("{0}_Is_Newly_Updated", id), 0);
  EXPECT_FALSE(areMarked()) << "that he can pay for an upgrade is nothing new";
}

TEST_F(WorldMapStateTest, AnOfferOpensOnceTheNextMissionIsUnlocked) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.name = "Plim#1234";
    player.record.offers["Offer_Starter"] = {.id = "Offer_Starter", .tiers = {{player.now()}}};
  });
  win("Mission_Harbour_05");
  // Has to come before the return, or gifts and news would open ahead of the offer.
  markGiftsAndNewsAsSeen();
  returnAndUnlock("Mission_Marsh_01", "Mission_Marsh_01");
  ASSERT_TRUE(playUntil([] { return isIn<MissionSelectionState>(); }));
  EXPECT_TRUE(waitUntil([] { return shows("sale_title"); }, 6));
  EXPECT_EQ(getNode("Mission_Marsh_01").GetNodeState(), Node::State::Unlocked);
  savePictureIfAsked("SaleAfterAMission");
}

TEST_F(WorldMapStateTest, ThePhoneAsksForARatingOnceTheNextMissionIsUnlocked) {
  backend.withPlayer(userId(), [](backend::game::Player& player) { player.record.name = "Plim#1234"; });
  win("Mission_Harbour_02");
  markGiftsAndNewsAsSeen();
  // No mission is really played here, so the clear that the rating depends on is reported by hand.
  services().rateAppController->HandleMissionCleared();
  returnAndUnlock("Mission_Harbour_02", "Mission_Harbour_03");
  ASSERT_TRUE(playUntil([] { return isIn<MissionSelectionState>(); }));
  ASSERT_TRUE(
      waitUntil([] { return getNode("Mission_Harbour_03").GetNodeState() == Node::State::Unlocked; }, 6));
  // Checked as soon as the node has turned Unlocked; the prompt may start only after that, and
  // then once.
  EXPECT_EQ(phone<ReviewPrompt>().timesLaunched, 0) << "its question would have hidden that";
  EXPECT_TRUE(waitUntil([] { return phone<ReviewPrompt>().timesLaunched == 1; }, 5));
}

TEST_F(WorldMapStateTest, OnlyAFingerOnTheMapItselfMovesIt) {
  const auto isMovedFrom = [](Vec2 start) {
    const Transform& view = Scenes::findAll<RigCamera>().front()->transform();
    // Comparing positions exactly works only when the camera rests, hence the pause after the
    // first drag. From the sea the finger goes from (1500, 560) to (1200, 560).
    const Vec3 before = view.position();
    drag(start, start - Vec2(300, 0));
    return view.position() != before;
  };
  const Vec2 sea{1500, 560};
  EXPECT_TRUE(isMovedFrom(sea));
  wait(3);  // It glides on.
  EXPECT_FALSE(isMovedFrom(player::Screen::findButton(player::Screen::wording("hub_shop")).value()));
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return shows("Leave_Game_title"); }, 5));
  EXPECT_FALSE(isMovedFrom(sea)) << "a question lies over it";
}

TEST_F(WorldMapStateTest, TheBackKeyAsksBeforeThePlayerLeaves) {
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return shows("Leave_Game_title"); }, 2));
  wait(1);
  // The second press takes the question away without leaving, so the count stays 0. The third asks
  // again, and btn_Continue sends the game to the background.
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return !shows("Leave_Game_title"); }, 2));
  wait(1);
  EXPECT_EQ(Device::timesSentToBackground, 0);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return shows("Leave_Game_title"); }, 2));
  wait(1);
  savePicture("LeaveGame");
  ASSERT_TRUE(press("btn_Continue"));
  wait(0.5);
  EXPECT_EQ(Device::timesSentToBackground, 1);
}

TEST_F(WorldMapStateTest, AMapThatCantBeLoadedIsOfferedAnew) {
  log.expect("Tessarin::Databases: the object is missing");
  // Turns false when the old session is destroyed. The retry thus has to build a new one, which
  // can do without the databases released here.
  const Ref session = &machine();
  services().databaseController->Release();  // The map can't do without.
  *PlayedMissionState::next = {};
  enter<PlayedMissionState>();
  ASSERT_TRUE(press("btn_Retry"));
  ASSERT_TRUE(waitUntil([&] { return !session && player::RunningGame::hasReachedTheEnd(); }));
  EXPECT_TRUE(services().rebootController->CanReboot());
}

// The map stays open over midnight, when the next daily mission comes.
class MidnightOnTheMapTest : public WorldMapStateTest {
 protected:
  void openMapAfterVictories(const std::vector<const char*>& missions) {
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      for (const char* mission : missions) backend::game::markAsWon(player, mission);
    });
    relaunch();
    // A failed ASSERT leaves just this helper and not the test, so callers wrap the call in
    // ASSERT_NO_FATAL_FAILURE.
    ASSERT_TRUE(playToTheEnd());
    wait(2);
  }
  void passTimeUntilBeforeMidnight(double seconds) {
    constexpr double day = 86'400;
    // Skips the rest of the day less the given seconds: at 80,000 seconds into the day, with 5 to
    // spare, 86,400 - 80,000 - 5 = 6,395. More than the given seconds must be left, or the amount
    // turns negative.
    passTime(day - std::fmod(VantorTimeExtensions::NowInSeconds(*services().vantorTime), day) - seconds);
  }
  Result openLineUp(const char* mission = "Mission_Daily") {
    tapNode(mission);
    return waitUntil([] { return isIn<StandardMissionSetupState>(); }, 5);
  }
  static std::string shownCountdown() {
    // A hidden countdown reads as empty text, which fails the checks for a leading 23.
    const Ref<SceneObject> time = getNode("Mission_Daily").object().findChild("Time");
    return time->active() ? player::Screen::textsOf(*time).front() : "";
  }
};

TEST_F(MidnightOnTheMapTest, AWonDailyMissionOpensAgain) {
  for (const bool isGamePaused : {false, true}) {
    ASSERT_NO_FATAL_FAILURE(openMapAfterVictories({"Mission_Harbour_01", "Mission_Daily"}));
    passTimeUntilBeforeMidnight(5);
    ASSERT_EQ(getNode("Mission_Daily").GetNodeState(), Node::State::Completed);
    // Starting 5 seconds before midnight, 10 seconds end 5 after it. The node has to open again
    // whether the time is played through or jumps by, and the new countdown starts just under 24
    // hours, thus with 23.
    isGamePaused ? passTime(10) : wait(10);
    EXPECT_TRUE(
        waitUntil([] { return getNode("Mission_Daily").GetNodeState() == Node::State::Unlocked; }, 5));
    EXPECT_TRUE(shownCountdown().starts_with("23")) << shownCountdown();
    savePicture("DailyMissionAfterMidnight");
    EXPECT_TRUE(openLineUp());
  }
}

TEST_F(MidnightOnTheMapTest, AHardMissionThatWasUsedUpOpensAgain) {
  const char* mission = "Mission_Harbour_Hard_01";
  for (const bool isGamePaused : {false, true}) {
    // Three victories use up the hard mission for the day, so its node is Completed until
    // midnight.
    ASSERT_NO_FATAL_FAILURE(openMapAfterVictories({"Mission_Marsh_Medium_05", mission, mission, mission}));
    services().goToController->GoToLocation({.location = "MissionSelection", .focus = mission});
    passTimeUntilBeforeMidnight(5);
    ASSERT_EQ(getNode(mission).GetNodeState(), Node::State::Completed);
    isGamePaused ? passTime(10) : wait(10);
    EXPECT_TRUE(openLineUp(mission));
  }
}

TEST_F(MidnightOnTheMapTest, WhoChoosesHisTeamThenStaysThere) {
  ASSERT_NO_FATAL_FAILURE(openMapAfterVictories({"Mission_Harbour_01"}));
  passTimeUntilBeforeMidnight(5);
  ASSERT_TRUE(openLineUp());
  // Midnight passes here while the team is being chosen. The renewal of the map must not throw the
  // player out; the node has caught up once he is back.
  wait(10);
  EXPECT_TRUE(isIn<StandardMissionSetupState>());
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }, 5));
  wait(2);
  EXPECT_TRUE(shownCountdown().starts_with("23")) << shownCountdown();
  EXPECT_TRUE(openLineUp());
}

}  // namespace
}  // namespace Tessarin
