#include "State/Mission/MissionRoadTest.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/WorldMap/WorldMapContainer.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionScreens.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Mission/PrepareMissionState.h"
#include "State/Mission/WaitOnEnterMission.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/WorldMap/WorldMapState.h"
#include "Utilities/Scene/MathUtils.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "View/Mission/GameplayHeaderView.h"
#include "View/Mission/ShootButton.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/assets/AssetMemory.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Scenes.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "player/Battlefield.h"
#include "player/Screen.h"
#include "support/MissionDoor.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {

// ---- The base

// One of the missions takes place nowhere.
static std::string withOpenMissions(const std::string& gameContent) {
  Json document = MissionDoor::withOpenMissions(gameContent);
  for (auto& [id, group] : document.object()["result"].object()["ChapterGroups"].object())
    for (Json& chapter : group.object()["chapters"].list())
      for (Json& mission : chapter.object()["missions"].list())
        if (mission["identifier"] == Json("Mission_Harbour_03"))
          mission.object()["biomeLocations"].list().front().object()["shellId"] = "Nowhere";
  return document.toText();
}

// Without those of screens, which stay, without the listener, which follows the player into them, and without the map,
// because he may return to a chapter with more missions than the one that he has left.
static std::ptrdiff_t countComponents() {
  return std::ranges::count_if(Scenes::findAll<Component>(Search::All), [](const Component* each) {
    return !each->object().findAbove<Canvas>() && !each->object().findAbove<WorldMapContainer>() &&
           !dynamic_cast<const AudioListener*>(each);
  });
}

void MissionRoadTest::logIn() {
  backend.documents().publish("1.0.0.2-2",
                              {{"gameContent", withOpenMissions(*backend.documents().find("gameContent"))}});
  launch();
  ASSERT_TRUE(playToTheEnd());
  componentsBefore_ = countComponents();
}

void MissionRoadTest::start(const char* missionId, const char* heroId) {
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

GameTest::Result MissionRoadTest::play(const char* missionId) {
  start(missionId);
  return waitUntilItIsPlayed();
}

GameTest::Result MissionRoadTest::waitUntilItIsPlayed() {
  // He skips what is said before the fight.
  Result isPlayed = playUntil([] { return !player::Screen::findWidgets<ShootButton>().empty(); });
  if (isPlayed) helper_ = &mission();
  return isPlayed;
}

MissionHelper& MissionRoadTest::mission() { return *machine().GetState<MissionState>()->GetMissionHelper(); }
Hero& MissionRoadTest::hero() { return *mission().GetCharactersController()->GetHero(); }

GameTest::Result MissionRoadTest::playOn(const std::function<void()>& act,
                                         const std::function<bool()>& isEnough) {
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

void MissionRoadTest::approachGoal() {
  for (const Ref<AICharacter>& mob : std::vector(mission().GetCharactersController()->GetMobCharacters()))
    if (mob && mob->IsAlive()) mob->Kill();
  const Ref goal = mission().GetObjectivesController().GetCurrentObjectives().front()->GetInteractiveObject();
  const Vec3 place = goal->transform().position() + Vec3{0.5f, 0, -1.5f};
  if (distanceBetween(place, hero().transform().position()) > 2) hero().GetMovementBehaviour()->Warp(place);
}

Json MissionRoadTest::lastReport() const {
  for (const ServerRequest& request : server.requests() | std::views::reverse)
    if (request.path == "/mission/missionFinished") return Json::parse(request.body);
  return {};
}

void MissionRoadTest::expectReport(bool isPlayerAlive, bool isMissionAbandoned, int times) {
  EXPECT_EQ(timesAsked("POST /mission/startNewMissionV2"), 1);
  EXPECT_EQ(timesAsked("POST /mission/missionFinished"), times);
  EXPECT_EQ(lastReport()["isPlayerAlive"], Json(isPlayerAlive));
  EXPECT_EQ(lastReport()["isMissionAbandoned"], Json(isMissionAbandoned));
}

void MissionRoadTest::returnToTheWorldMap(bool asWinner) {
  ASSERT_TRUE(playUntil(&isIn<WorldMapState>));
  const auto& lastPlayed = machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData;
  ASSERT_TRUE(lastPlayed);
  EXPECT_EQ(lastPlayed->WasMissionSuccessful, asWinner);
  expectNothingLeft();
}

void MissionRoadTest::expectNothingLeft() {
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

// ---- The road

static std::vector<std::string> music() {
  constexpr std::string_view change = "setState Mission_Music ";
  std::vector<std::string> states;
  for (const std::string& call : Audio::calls)
    if (call.starts_with(change)) states.push_back(call.substr(change.size()));
  return states;
}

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

TEST_F(MissionRoadTest, TheMusicOfAFightLastsFromItsFirstWaveToItsLastEnemy) {
  logIn();
  Audio::calls.clear();
  ASSERT_TRUE(play("Mission_Marsh_03"));
  hero().GetCharacterData()->LowestReachableHealth = 1;
  hero().GetMovementBehaviour()->Warp({0, 0, 15});
  const auto isAttacking = [](const Ref<AICharacter>& mob) {
    return mob && mob->IsAlive() && mob->GetTargetingBehaviour()->HasTarget();
  };
  const auto& mobs = mission().GetCharactersController()->GetMobCharacters();
  const auto defeatAttackers = [&] {
    for (const Ref<AICharacter>& mob : std::vector(mobs))
      if (isAttacking(mob)) mob->Kill();
  };
  const auto& waves =
      mission().GetObjectivesController().GetCurrentObjectives().front()->GetEncounter()->GetWaves();
  ASSERT_TRUE(playOn(defeatAttackers, [&] { return waves[0]->IsCompleted(); }));
  ASSERT_TRUE(waitUntil([&] { return std::ranges::any_of(mobs, isAttacking); }));
  hero().GetMovementBehaviour()->Warp({0, 0, 1});  // He runs out of earshot from the second wave.
  wait(4);
  ASSERT_TRUE(playOn(defeatAttackers, [&] { return waves.back()->IsCompleted(); }));
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  EXPECT_EQ(music(), (std::vector<std::string>{"Exploration", "Objective", "Exploration", "Victory"}));
}

TEST_F(MissionRoadTest, ALostMissionIsReportedOnceAlsoWhenTheNetworkFails) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  // The backend hears of it, but the game doesn't hear of that.
  intercept([this, isLost = false](const ServerRequest& request) mutable -> std::optional<ServerAnswer> {
    if (request.path != "/mission/missionFinished" || std::exchange(isLost, true)) return std::nullopt;
    (void)backend.answer(request);
    return ServerAnswer{.cutAfter = 0};
  });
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
  EXPECT_TRUE(waitUntil([] { return shows("abandonMission_desc"); }));
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the question";
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/false);
  expectReport(/*isPlayerAlive=*/false, /*isMissionAbandoned=*/true);
}

TEST_F(MissionRoadTest, AnErrorPopupThatCameBeforeTheFightPausesIt) {
  logIn();
  const auto isInFirstScene = [] {
    return isIn<PlayingMissionState>() && machine().GetState<PlayingMissionState>()->IsPlayingIntro();
  };
  const std::pair<const char*, Condition> moments[] = {{"while it loads", &isIn<PrepareMissionState>},
                                                       {"in its first scene", isInFirstScene}};
  for (const auto& [name, moment] : moments) {
    SCOPED_TRACE(name);
    start("Mission_Hunt_01");  // Nobody speaks in its first scene.
    ASSERT_TRUE(waitUntil(moment));
    answerInstead({{"/feature/status", {.cutAfter = 0}}});
    forget(services().vantorFeaturesStatusMonitor->UpdateVantorFeaturesStatus());
    ASSERT_TRUE(waitUntil([] { return shows("connectionError_title"); }));
    EXPECT_TRUE(moment()) << "the popup came later";
    ASSERT_TRUE(waitUntil(isInFirstScene));
    EXPECT_EQ(Loop::timeScale, 1) << "the scene goes on";
    ASSERT_TRUE(waitUntil([&] { return !isInFirstScene(); }));
    wait(1);
    EXPECT_EQ(Loop::timeScale, 0);
    answerInstead({});
    ASSERT_TRUE(press("btn_Retry"));
    ASSERT_TRUE(press("btn_ResumeMission"));
    wait(1);
    EXPECT_EQ(Loop::timeScale, 1);
    ASSERT_TRUE(waitUntilItIsPlayed());
    hero().Kill();
    returnToTheWorldMap(/*asWinner=*/false);
  }
}

TEST_F(MissionRoadTest, ItsOpeningWordsAreHeardEachTime) {
  logIn();
  start("Mission_Marsh_02");
  ASSERT_TRUE(waitUntil([] { return shows("Pumps_1_1"); }));
  wait(1);
  savePictureIfAsked("MissionWords");
  ASSERT_TRUE(waitUntilItIsPlayed());
  hero().Kill();
  returnToTheWorldMap(/*asWinner=*/false);

  start("Mission_Marsh_02");
  EXPECT_TRUE(waitUntil([] { return shows("Pumps_1_1"); }));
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

}  // namespace Tessarin
