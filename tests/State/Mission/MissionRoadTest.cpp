#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Missions/BossFightPoints.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/LostFight.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeEffectData.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "Game/WorldMap/WorldMapController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionReport.h"
#include "State/Mission/MissionScreens.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Mission/PrepareMissionState.h"
#include "State/Mission/WaitOnEnterMission.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/ShootButton.h"
#include "View/Rewards/EndMissionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "engine/assets/AssetMemory.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/maths/Rect.h"
#include "engine/reflection/Records.h"
#include "engine/scene/Scenes.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "player/Battlefield.h"
#include "player/Screen.h"
#include "support/BossHunt.h"
#include "support/GameTest.h"
#include "support/MissionDoor.h"
#include "support/Pictures.h"
#include "support/Touches.h"

// Missions from their loading screen to their results, in the whole game. How the fights go is for other tests: here
// enemies fall by a word, and the hero is put from place to place.
namespace Tessarin {
namespace {

class MissionRoadTest : public GameTest {
 protected:
  // One of the missions takes place nowhere.
  void openAllMissions() {
    Json document = MissionDoor::withOpenMissions(*backend.documents().find("gameContent"));
    for (auto& [id, group] : document.object()["result"].object()["ChapterGroups"].object())
      for (Json& chapter : group.object()["chapters"].list())
        for (Json& mission : chapter.object()["missions"].list())
          if (mission["identifier"] == Json("Mission_Harbour_03"))
            mission.object()["biomeLocations"].list().front().object()["shellId"] = "Nowhere";
    backend.documents().publish("1.0.0.2-2", {{"gameContent", document.toText()}});
  }

  void logIn() {
    openAllMissions();
    launch();
    ASSERT_TRUE(playToTheEnd());
    componentsBefore_ = countComponents();
  }

  void start(const char* missionId, const char* heroId = "Hero_Mara") {
    const UserDataController& userData = *services().userDataController;
    const GameContent& content = services().gameDefinitionDataController->GetGameContent();
    const auto& [id, companion] = *std::ranges::find_if(userData.GetOwnedCharacters(), [&](const auto& each) {
      return content.Characters.at(each.value.data.definitionId).type == "Companion";
    });
    MissionDoor::lead(content, missionId, userData.GetOwnedCharacters().at("Hero_Mara"));
    MissionDoor::launch.Companions = {std::nullopt, companion};
    MissionDoor::launch.Hero.data.definitionId = heroId;
    enter<MissionDoor>();
  }
  [[nodiscard]] Result play(const char* missionId) {
    start(missionId);
    return waitUntilItIsPlayed();
  }
  [[nodiscard]] Result waitUntilItIsPlayed() {
    // He skips what is said before the fight.
    Result isPlayed = playUntil([] { return !player::Screen::findWidgets<ShootButton>().empty(); });
    if (isPlayed) helper_ = &mission();
    return isPlayed;
  }

  static MissionHelper& mission() { return *machine().GetState<MissionState>()->GetMissionHelper(); }
  static Hero& hero() { return *mission().GetCharactersController()->GetHero(); }

  static void defeatEverybody() {
    for (const Ref<AICharacter>& mob : std::vector(mission().GetCharactersController()->GetMobCharacters()))
      if (mob && mob->IsAlive()) mob->Kill();
  }
  // The hero does this in every frame, and the player touches what he is offered.
  [[nodiscard]] Result playOn(const std::function<void()>& act, const std::function<bool()>& isEnough = {}) {
    bool isTouching = false;
    return waitUntil([&] {
      if (std::exchange(isTouching, false)) Input::touchUp(0);
      if (!isIn<PlayingMissionState>() || (isEnough && isEnough())) return true;
      act();
      std::vector<Vec2> offers = player::Battlefield::prompts();
      if (const auto skip = player::Screen::findButton(player::Screen::wording("btn_Skip"))) offers = {*skip};
      if (!offers.empty()) Input::touchDown(0, offers.front());
      isTouching = !offers.empty();
      return false;
    });
  }
  // He steps up to what the mission is about.
  static void approachGoal() {
    defeatEverybody();
    const Ref goal =
        mission().GetObjectivesController().GetCurrentObjectives().front()->GetInteractiveObject();
    const Vec3 place = goal->transform().position() + Vec3{0.5f, 0, -1.5f};
    if (distanceBetween(place, hero().transform().position()) > 2) hero().GetMovementBehaviour()->Warp(place);
  }
  [[nodiscard]] Result win() { return playOn(&approachGoal); }

  // The request has reached the backend, but the game doesn't hear of it.
  void loseFirstAnswerTo(const std::string& path) {
    intercept([this, path, isLost = std::make_shared<bool>()](
                  const ServerRequest& request) -> std::optional<ServerAnswer> {
      if (request.path != path || std::exchange(*isLost, true)) return std::nullopt;
      (void)backend.answer(request);
      return ServerAnswer{.cutAfter = 0};
    });
  }

  Json lastReport() const {
    for (const ServerRequest& request : server.requests() | std::views::reverse)
      if (request.path == "/mission/missionFinished") return Json::parse(request.body);
    return {};
  }

  void expectReport(bool isPlayerAlive, bool isMissionAbandoned, int times = 1) {
    EXPECT_EQ(timesAsked("POST /mission/startNewMissionV2"), 1);
    EXPECT_EQ(timesAsked("POST /mission/missionFinished"), times);
    EXPECT_EQ(lastReport()["isPlayerAlive"], Json(isPlayerAlive));
    EXPECT_EQ(lastReport()["isMissionAbandoned"], Json(isMissionAbandoned));
  }

  static std::vector<std::string> music() {
    constexpr std::string_view change = "setState Mission_Music ";
    std::vector<std::string> states;
    for (const std::string& call : Audio::calls)
      if (call.starts_with(change)) states.push_back(call.substr(change.size()));
    return states;
  }

  // The player looks at his results and goes on. Nothing of the mission may be in the way of what comes next.
  void returnToTheWorldMap(bool asWinner) {
    ASSERT_TRUE(playUntil(&isIn<WorldMapState>));
    const auto& lastPlayed = machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData;
    ASSERT_TRUE(lastPlayed);
    EXPECT_EQ(lastPlayed->WasMissionSuccessful, asWinner);
    expectNothingLeft();
  }
  void expectNothingLeft() {
    ASSERT_TRUE(waitUntil([] { return !machine().IsRunningExitTasks(); }));
    wait(1);
    EXPECT_FALSE(helper_) << "it hears what happens in the game";
    EXPECT_TRUE(waitUntil([] { return UIInputUtils::GetBlockCount() == 0; }));
    EXPECT_EQ(Loop::timeScale, 1);
    for (const char* file :
         {"characters/Mara/Body.json", "ui/mission/GameView.json", "world/rooms/CommonRoom.json"})
      EXPECT_FALSE(AssetMemory::find(file)) << file;
    EXPECT_EQ(countComponents(), componentsBefore_);
  }
  // Without those of screens, which stay, and without the listener, which follows the player into them.
  static std::ptrdiff_t countComponents() {
    return std::ranges::count_if(Scenes::findAll<Component>(Search::All), [](const Component* each) {
      return !each->object().findAbove<Canvas>() && !dynamic_cast<const AudioListener*>(each);
    });
  }

 private:
  std::ptrdiff_t componentsBefore_ = 0;
  Ref<MissionHelper> helper_;
};

TEST_F(MissionRoadTest, AWonMissionIsReportedOnceAndLeadsToTheWorldMap) {
  logIn();
  Audio::calls.clear();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  EXPECT_FALSE(mission().UniqueMissionId.empty());
  ASSERT_TRUE(waitUntil([] { return music().size() > 1; }));
  using player::Battlefield;
  EXPECT_EQ(Battlefield::heroHealth(), 1);
  EXPECT_TRUE(waitUntil([] { return !Battlefield::enemies().empty(); }));
  EXPECT_FALSE(Battlefield::objects().empty());
  EXPECT_FALSE(Battlefield::arrows().empty());
  savePictureIfAsked("MissionFight");

  RewardController& rewards = *services().rewardController;
  const int wave = mission().GetRoom().Encounters.GetEncounters().front()->GetWaves().front()->GetWaveId();
  rewards.ClaimReward(Shared<ClaimableReward>(ClaimableReward{{{"SC", 1'000'000, "currency"}}}), wave);
  const Label& counter = *services().sessionUI->FindView<GameplayHeaderView>()->object().findBelow<Label>();
  EXPECT_EQ(counter.text(), "1,000,000");
  ASSERT_TRUE(win());
  EXPECT_TRUE(counter.text().view().starts_with("1,0")) << "the end of the mission announces it once more";
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  EXPECT_EQ(music().at(0), "Exploration");
  EXPECT_EQ(music().at(1), "Light_Combat");
  EXPECT_EQ(music().back(), "Victory");
  returnToTheWorldMap(/*asWinner=*/true);
  expectReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false);
  EXPECT_EQ(lastReport()["missionStats"]["heroes"][0]["id"].text(), "Hero_Mara");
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
  EXPECT_FALSE(shows("missionEnd_untold_title")) << "he has seen that he has won";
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

TEST_F(MissionRoadTest, ItsOpeningWordsAreHeardOnce) {
  logIn();
  start("Mission_Marsh_02");
  ASSERT_TRUE(waitUntil([] { return shows("Pumps_1_1"); }));
  wait(1);
  savePictureIfAsked("MissionWords");
  ASSERT_TRUE(waitUntilItIsPlayed());
  hero().Kill();
  returnToTheWorldMap(/*asWinner=*/false);

  start("Mission_Marsh_02");
  EXPECT_TRUE(waitUntil([] { return !player::Screen::findWidgets<ShootButton>().empty(); }));
}

TEST_F(MissionRoadTest, OtherOpeningWordsAreHeardTheNextTime) {
  logIn();
  std::set<std::string> heard;
  for (std::size_t time = 1; time <= 2; ++time) {
    start("Mission_Harbour_Hard_01");
    EXPECT_TRUE(waitUntil([&] {
      for (const char* words : {"HardLanding_1_1", "HardLanding_2_1"})
        if (shows(words)) heard.insert(words);
      return heard.size() == time;
    }));
    ASSERT_TRUE(waitUntilItIsPlayed());
    hero().Kill();
    returnToTheWorldMap(/*asWinner=*/false);
  }
}

TEST_F(MissionRoadTest, ALostMissionIsReportedOnceAlsoWhenTheNetworkFails) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  loseFirstAnswerTo("/mission/missionFinished");
  const auto coins = [] {
    return services().userDataController->GetWallet().GetCurrency("SC")->GetBalance().GetForeseen().value();
  };
  const auto coinsBefore = coins();
  hero().Kill();
  wait(0.2);
  pressBackKey();  // He falls on afterwards.
  ASSERT_TRUE(press("btn_ResumeMission"));
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/false);
  expectReport(/*isPlayerAlive=*/false, /*isMissionAbandoned=*/false, /*times=*/2);
  EXPECT_EQ(coins() - coinsBefore, 25);
}

// The parameter says whether the backend has heard of the victory.
class UnansweredReportTest : public MissionRoadTest, public testing::WithParamInterface<bool> {};

// The battery dies while the player looks at his results.
TEST_P(UnansweredReportTest, TheVictoryCountsAllTheSame) {
  logIn();
  log.allow("");
  const auto coins = [] {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), "SC");
  };
  const auto coinsBefore = coins();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (request.path != "/mission/missionFinished") return std::nullopt;
    if (GetParam()) (void)backend.answer(request);
    return ServerAnswer{.cutAfter = 0};
  });
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(2);
  int won = 0;
  for (const Reward& reward : services().sessionUI->FindView<EndMissionView>()->GetRewards())
    if (reward.id == "SC") won += reward.amount;
  kill();
  intercept({});
  launch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(services().userDataController->GetMissionHistoryDataController().IsMissionCompleted(
      "Mission_Harbour_02"));
  EXPECT_EQ(coins() - coinsBefore, won);
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(timesAsked("POST /mission/missionFinished"), 0) << "it is known";
}

INSTANTIATE_TEST_SUITE_P(, UnansweredReportTest, testing::Bool());

// The parameter is the mission.
class WonMissionTest : public MissionRoadTest, public testing::WithParamInterface<const char*> {
 protected:
  [[nodiscard]] Result decide() {
    logIn();
    if (Result isPlayed = play(GetParam()); !isPlayed) return isPlayed;
    return playOn([] { mission().GetBossFight().GetController() ? huntBoss(mission()) : approachGoal(); },
                  [] { return mission().IsVictoryDecided(); });
  }
  static bool isWon() {
    return services().userDataController->GetMissionHistoryDataController().IsMissionCompleted(GetParam());
  }
};

TEST_P(WonMissionTest, TheGameEndsInItsLastScene) {
  ASSERT_TRUE(decide());
  backend.withPlayer(userId(), [](backend::game::Player& player) { player.record.name = "Plim#1234"; });
  kill();
  launch();
  ASSERT_TRUE(playUntil([] { return shows("missionEnd_untold_title"); }));
  EXPECT_TRUE(isWon());
  EXPECT_EQ(lastReport()["isPlayerAlive"], Json(true));
  savePictureIfAsked("MissionUntold");
  ASSERT_TRUE(press("btn_OK"));
  if (GetParam() == std::string_view("Mission_Harbour_02")) {  // The story of a free region comes first.
    ASSERT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); })) << "what he has won";
    wait(2);
    savePictureIfAsked("MissionUntoldRewards");
    ASSERT_TRUE(press("btn_Collect"));
  }
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(timesAsked("POST /mission/missionFinished"), 0) << "it is known";
  EXPECT_FALSE(shows("missionEnd_untold_title"));
}

INSTANTIATE_TEST_SUITE_P(, WonMissionTest, testing::Values("Mission_Harbour_02", "Mission_Harbour_05"));

TEST_F(MissionRoadTest, AFamilyThatAVictoryStrengthensIsAnnouncedOnTheMap) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  backend.give(userId(), {{"xp", 95, "M1"}});
  ASSERT_TRUE(win());
  EXPECT_TRUE(playUntil([] {
    return std::ranges::any_of(player::Screen::texts(),
                               [](const std::string& text) { return text.ends_with("More damage: 2%"); });
  }));
  wait(1);
  savePictureIfAsked("MissionMastery");
}

// The parameter is the price in stamina.
class BrokenOffMissionTest : public MissionRoadTest, public testing::WithParamInterface<int> {};

TEST_P(BrokenOffMissionTest, TheNextLaunchSaysWhatItHasCost) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  if (GetParam() == 0) MissionReport::RememberStart(/*hasCostStamina=*/false);
  wait(1);
  kill();
  launch();
  const char* told = GetParam() == 0 ? "missionEnd_brokenOff_desc" : "missionEnd_brokenOff_stamina_desc";
  ASSERT_TRUE(playUntil([&] { return shows(told); }));
  wait(3);
  savePictureIfAsked(format("MissionBrokenOff{0}", GetParam()));
  ASSERT_TRUE(press("btn_OK"));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(2);
  EXPECT_FALSE(shows("missionEnd_brokenOff_title"));
}

INSTANTIATE_TEST_SUITE_P(, BrokenOffMissionTest, testing::Values(0, 5));

TEST_F(MissionRoadTest, WhoLeavesABeatenBossHasWon) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  ASSERT_TRUE(playOn([] { huntBoss(mission()); }, [] { return mission().IsVictoryDecided(); }));
  wait(4);
  savePictureIfAsked("MissionBossGivesUp");
  std::vector<ObjectiveData> goals;
  mission().GetObjectivesController().FillObjectivesDataList(goals);
  EXPECT_TRUE(goals.front().Progress->IsFullyCompleted());
  EXPECT_FALSE(mission().GetBossFight().GetView()->GetBossFightHUDWidget()->object().active());
  EXPECT_TRUE(hero().GetCharacterData()->IsInvincible());
  const float bonus = mission().GetBossFight().GetPointsProvider()->GetPointsPerLoop()[0].TimeBonusPoints;
  EXPECT_GT(bonus, 0);
  const SceneObject& clock = mission().GetBossFight().GetView()->GetBossFightTimer()->object();
  EXPECT_EQ(replaceAll(std::string(clock.findChild("Bonus")->findBelow<Label>()->text()), ",", ""),
            std::to_string(toInt(bonus)));
  for (const auto* arrow : Scenes::findAll<TrackingUnderfootWidget>()) EXPECT_FALSE(arrow->TrackedTransform);
  hero().Kill();
  wait(0.5);
  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission"));
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/true);
  expectReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false);
  EXPECT_EQ(lastReport()["missionStats"]["bossFightStats"]["bossLoopsCompleted"], Json(1));
}

TEST_F(MissionRoadTest, WhoFallsAfterHisVictoryHasWonAllTheSame) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(playOn(&approachGoal, [] { return mission().IsVictoryDecided(); }));
  hero().Kill();
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/true);
}

// He leaves with the crates that he has before him.
TEST_F(MissionRoadTest, AVictoryIsKeptWithAllThatWasWon) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(playOn(&approachGoal, [] { return mission().IsVictoryDecided(); }));
  const Json kept = Json::parse(KeyValueStoreUtils::GetString("MissionReport", {}))["collectedRewardIds"];
  returnToTheWorldMap(/*asWinner=*/true);
  EXPECT_FALSE(kept.list().empty());
  EXPECT_EQ(kept, lastReport()["collectedRewardIds"]);
}

TEST_F(MissionRoadTest, WhatAnAdvertHasDoubledUnheardIsNotOfferedAgain) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  log.allow("");
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil([] { return shows("btn_WatchAdvert"); }, 30));
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.starts_with("/store/purchaseOffer/")) return std::nullopt;
    (void)backend.answer(request);
    return ServerAnswer{.status = 500};
  });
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

TEST_F(MissionRoadTest, ARefusedReportBringsNothingAndSaysSo) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  log.allow("");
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

TEST_F(MissionRoadTest, AMissionIsLeftByThePauseMenu) {
  logIn();
  start("Mission_Harbour_02");
  ASSERT_TRUE(waitUntil(&isIn<WaitOnEnterMission>));
  mission().GetScreens().OpenPauseMenu();
  mission().GetScreens().ForceClosePauseMenu();
  frames(2);
  EXPECT_EQ(Loop::timeScale, 0) << "the fight has not begun yet";

  ASSERT_TRUE(waitUntilItIsPlayed());
  tap(services().sessionUI->FindView<GameplayHeaderView>()->object().findBelow<Button>()->object());
  EXPECT_EQ(Loop::timeScale, 0);
  wait(1);
  savePictureIfAsked("MissionPause");
  ASSERT_TRUE(press("btn_ResumeMission"));
  wait(1);
  EXPECT_EQ(Loop::timeScale, 1);

  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the menu";
  EXPECT_TRUE(waitUntil([] { return shows("abandonMission_stamina_desc"); })) << "he has paid for it";
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the question";
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/false);
  expectReport(/*isPlayerAlive=*/false, /*isMissionAbandoned=*/true);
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

TEST_F(MissionRoadTest, ABossFightEndsWithAnEvacuationAndReportsItsLoops) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  savePictureIfAsked("MissionBoss");
  // A shot that was under way when he saw the hero.
  const CharacterBase& boss = *mission().GetCharactersController()->GetMobCharacters().front();
  boss.GetEffectsController()->OnEffectApplied(
      std::make_shared<ActionModeEffectData>(
          ActionModeEffectData{.Result = {.SourceCharacterData = hero().GetCharacterData().get(),
                                          .TargetCharacterData = boss.GetCharacterData().get(),
                                          .DamageDealt = 7}}),
      false);
  ASSERT_TRUE(playOn([] { huntBoss(mission()); }));
  returnToTheWorldMap(/*asWinner=*/true);
  expectReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false);
  EXPECT_EQ(lastReport()["missionStats"]["bossFightStats"]["bossLoopsCompleted"], Json(1));
  EXPECT_EQ(lastReport()["missionStats"]["heroes"][0]["damageDealt"], Json(7)) << "it belongs to no loop";
}

TEST_F(MissionRoadTest, TheHeroIsSeenBetweenTheDisplaysWhereverABossGoes) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  hero().ModifyInvincibilityCounter(true);
  ASSERT_TRUE(waitUntil([] { return followBoss(mission()); }));
  const Vec3 court = mission().GetBossFight().GetController()->ActiveArea->transform().position();
  for (const Vec3 place : {Vec3{0, 0, -4}, Vec3{-8, 0, 10}, Vec3{0, 0, 16}, Vec3{0, 0, 38}, Vec3{8, 0, 30}}) {
    hero().GetMovementBehaviour()->Warp(court + place);
    wait(2);
    const Vec3 seen = Camera::main()->worldToViewport(hero().transform().position());
    savePictureIfAsked(format("BossView{0}_{1}", place.x, place.z));
    EXPECT_TRUE((Rect{0.24f, 0.27f, 0.5f, 0.38f}.contains({seen.x, seen.y})))
        << format("{0}, {1} is seen at {2}, {3}", place.x, place.z, seen.x, seen.y);
  }
}

TEST_F(MissionRoadTest, AnEvacuationIsSeenWithoutTheFightsDisplaysAndCanBeLeft) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  hero().OnEvacuationStarted();
  const auto isFightShown = [] {
    const CommonRoomContainer& room = *mission().GetLayoutController().GetCommonRoomContainer();
    return room.object().find<CanvasGroup>()->alpha > 0 || room.GetFloorUITransform()->object().active() ||
           !player::Screen::findWidgets<ShootButton>().empty();
  };
  wait(0.5);
  savePictureIfAsked("MissionEvacuation");
  EXPECT_FALSE(isFightShown());
  pressBackKey();
  wait(1);
  pressBackKey();
  wait(0.2);
  EXPECT_EQ(Loop::timeScale, 1);
  EXPECT_FALSE(isFightShown());

  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the menu";
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the question";
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(8);
  returnToTheWorldMap(/*asWinner=*/false);
}

TEST_F(MissionRoadTest, WhoeverIsFlownOutBeforeAStorysBossFallsHasLost) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  bool isHeroDown = false;
  ASSERT_TRUE(playOn([&] {
    if (!isHeroDown && followBoss(mission())) {
      isHeroDown = true;
      hero().Kill();
    }
  }));
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(2);
  savePicture("BossLost");
  returnToTheWorldMap(/*asWinner=*/false);
  expectReport(/*isPlayerAlive=*/false, /*isMissionAbandoned=*/false);
}

// The next level costs Mara 80 experience and 60 coins.
TEST_F(MissionRoadTest, ATipToSpendExperienceComesOnlyWhenItPaysForALevel) {
  logIn();
  const UserDataController& player = *services().userDataController;
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  CharacterSplinteredState mara = player.GetOwnedCharacters().at("Hero_Mara");
  mara.data.level = 3;
  services().userDataController->GetServerDataDispatcher().ProcessServerResponse(
      {.updatedData = {.characters = {mara}}});
  MissionStats stats;
  stats.heroes = {{.id = "Hero_Mara"}};
  const MissionDifficulty& difficulty =
      content.TryGetMissionFromId("Mission_Harbour_02")->difficulties.front();
  for (const auto& [experience, coins, isEnough] :
       {std::tuple{60, 1000, false}, {80, 59, false}, {80, 60, true}}) {
    player.GetWallet().ApplyFetchedCurrencyStates(
        List<Aldoran::Vantor::API::Models::WalletAccount>{{.balance = experience, .currency = "HandlerXP"},
                                                          {.balance = coins, .currency = "SC"}},
        false);
    const LostFight fight(stats, difficulty, player, content, FactionTag::None);
    EXPECT_EQ(fight.Meets({{.operator_ = "AND", .type = "TeamCanLevelUp", .values = {"Hero"}}}), isEnough)
        << experience << ' ' << coins;
  }
}

TEST_F(MissionRoadTest, WhoeverFallsInTheSecondWaveGetsWhatHisResultsList) {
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

TEST_F(MissionRoadTest, AMissionThatCantBeLoadedLeadsBackToTheWorldMap) {
  logIn();
  log.allow("Nowhere");
  start("Mission_Harbour_03");
  ASSERT_TRUE(waitUntil(&isIn<WorldMapState>));
  expectNothingLeft();

  EXPECT_THROW(start("Mission_Harbour_02", "Nobody"), NotFoundError) << "the entry fails";
  ASSERT_TRUE(waitUntil(&isIn<WorldMapState>));
  expectNothingLeft();
}

TEST_F(MissionRoadTest, AMissionThatTheBackendRefusesIsNotPlayedAndThePlayerReadsWhy) {
  logIn();
  answerInstead({{"/mission/startNewMissionV2", {.status = 409, .body = "{}"}}});
  start("Mission_Harbour_02");
  ASSERT_TRUE(waitUntil([] { return shows("mission_refused_title"); }));
  EXPECT_TRUE(isIn<WorldMapState>());
  savePicture("RefusedMission");
  ASSERT_TRUE(press("btn_OK"));
  expectNothingLeft();
  EXPECT_FALSE(shows("serverError_title"));
  EXPECT_EQ(timesEntered("PrepareMissionState"), 0);
}

// The answer to its start brings a new definition of it, which takes the place of the one that is being prepared.
TEST_F(MissionRoadTest, ADailyMissionIsGeneratedAnewWhileItLoads) {
  logIn();
  ASSERT_TRUE(play("Mission_Daily"));
  pressBackKey();
  ASSERT_TRUE(press("btn_ResumeMission")) << "the menu tells of the objective";
}

TEST_F(MissionRoadTest, ARebootDuringThePreparationLeavesNothingBehind) {
  logIn();
  start("Mission_Harbour_02");
  ASSERT_TRUE(waitUntil(&isIn<PrepareMissionState>));
  wait(0.2);
  const Task<> reboot = forceReboot();
  ASSERT_TRUE(waitUntil([&] { return reboot.done() && isIn<WorldMapState>(); }));
  expectNothingLeft();
  ASSERT_TRUE(play("Mission_Harbour_02"));
}

TEST_F(MissionRoadTest, ANewPlayerBeginsWithAMissionBeforeHeHasAnAccount) {
  skipsTheTutorialMission = false;
  launch();
  ASSERT_TRUE(playUntil(&isIn<PlayingMissionState>));
  EXPECT_EQ(mission().UniqueMissionId, "Mission_Tutorial");
  savePictureIfAsked("MissionTutorial");
  std::map<std::string, int> won;
  for (const Reward& reward :
       services().userDataController->GetCurrentMissionDataController().GetRewards(true))
    won[std::string(reward.id.view())] += reward.amount;
  ASSERT_TRUE(playToTheEnd(300));
  EXPECT_EQ(won.size(), 3U);
  for (const auto& [id, amount] : won) {
    const auto& currency = *services().userDataController->GetWallet().GetCurrency(id);
    EXPECT_EQ(currency.GetBalance().GetForeseen(), currency.GetInitialBalance() + amount) << id;
  }
  EXPECT_EQ(timesEntered("MissionClearedState"), 1) << "he wins by touches";
  for (const std::string& request : requests())
    EXPECT_EQ(request.find("/mission/"), std::string::npos) << request;
  EXPECT_EQ(timesEntered("MissionState"), 1) << "and never again";
}

}  // namespace
}  // namespace Tessarin
