#include "Core/Sprites/SpriteAtlasController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/Exit.h"
#include "State/Sequences/DialogManager.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Tutorial/DialogView.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Instantiate.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "player/Screen.h"
#include "support/AnalyticsRecorder.h"
#include "support/MissionCastTest.h"
#include "support/Pictures.h"
#include "support/Touches.h"
#include "support/ViewTemplates.h"

namespace Tessarin {
namespace {

// The scripted sequences of the sample game's rooms, with its dialogues.
class RoomSequencesTest : public MissionCastTest {
 protected:
  RoomSequencesTest() {
    KeyValueStoreUtils::Initialize("player", false);
    _dialogView = AssetUse::of(GetViewTemplates().at("DialogView"));
    _ui->GetViewController()->InstantiateView(*_dialogView.get<View>());
    Routine::start(_ui->LoadViews({ViewType::Of<DialogView>()}));
    frames(2);
    dialogs->SetSelectedHeroId("Hero_Mara");
  }
  ~RoomSequencesTest() override { KeyValueStoreUtils::Teardown(); }

  void Enter(const char* missionId) {
    CreateController(missionId);
    PrepareRoom(/*seed=*/1);
    objectives = PlaceObjectives();
    LoadCharacters();
    sequences = managers.GetItems().front();
    Prepare(*sequences);
  }
  void Prepare(ScriptedSequenceManager& manager) {
    manager.Init({.charactersController = &*characters,
                  .dialogManager = dialogs.get(),
                  .scriptedSequenceUICollection = &hiddenParts,
                  .room = *collections,
                  .exitController = &exit,
                  .objectivesController = objectives.get(),
                  .dialogOverrides = mission->GetMission().dialogOverrides});
  }
  // Turns the loop while the hero can't be moved, for a while.
  void Watch(float seconds, const std::string& picture) {
    for (int frame = 0; frame < toInt(seconds * 30); ++frame) {
      if (frame % 15 == 0) savePictureIfAsked(picture + std::to_string(frame / 15));
      frames(1, 1.f / 30);
    }
  }
  bool IsPlayerFree() const {
    const CanvasGroup& sticks =
        *layout->GetCommonRoomContainer()->object().childAt("Screen")->find<CanvasGroup>();
    return !GetHero().IsControlledByScriptedSequence() && sticks.alpha == 1 && sticks.blocksTouches;
  }
  static bool Shows(const char* key) { return player::Screen::shows(player::Screen::wording(key)); }
  static void Press(const char* key) {
    const auto button = player::Screen::findButton(player::Screen::wording(key));
    ASSERT_TRUE(button) << key;
    tapAt(*button);
  }

  ScriptedSequenceHiddenCollectionController hiddenParts{dispatcher.get()};
  ScriptedSequenceManagerCollectionController managers{dispatcher.get()};
  ExitController exit;
  std::shared_ptr<ObjectivesController> objectives;
  Ref<ScriptedSequenceManager> sequences;

 private:
  const std::shared_ptr<SpritesContainer> _sprites = std::make_shared<SpritesContainer>();
  const std::shared_ptr<TessarinSessionUISubsystem> _ui = std::make_shared<TessarinSessionUISubsystem>(
      UISubsystemDependencies{std::make_shared<ViewController>(), localization,
                              &SceneObject::create("UI").add<ViewControllerBehaviour>()},
      SessionViewServices{.spritesContainer = _sprites.get()});
  AssetUse _dialogView;

 protected:
  const std::shared_ptr<DialogManager> dialogs = std::make_shared<DialogManager>(
      _ui, std::make_shared<SpriteAtlasController>(assetLoader, _sprites, false), definitions,
      std::make_shared<AnalyticsRecorder>());
};

TEST_F(RoomSequencesTest, TheIntroWaitsForItsDialogueWhichThePlayerCanSkip) {
  Enter("Mission_Harbour_01");
  const Task<> intro = sequences->PlayEnterRoomSequenceAsync();
  Watch(5, "Arrival");
  EXPECT_TRUE(Shows("Landing_1_1"));
  EXPECT_FALSE(intro.done() || IsPlayerFree());
  EXPECT_NEAR(GetHero().transform().position().z, 0, 0.1f);

  Press("btn_Skip");
  Watch(1, "ArrivalEnd");
  EXPECT_TRUE(intro.done() && IsPlayerFree());
  EXPECT_FALSE(Shows("Landing_1_1") || Shows("Landing_1_2"));
}

TEST_F(RoomSequencesTest, AMissionWithoutADialogueBeginsAtOnceAndEndsAtEveryFrameRate) {
  Enter("Mission_Daily");
  const Task<> intro = sequences->PlayEnterRoomSequenceAsync();
  Watch(2, "Silent");
  EXPECT_TRUE(intro.done() && IsPlayerFree());

  int exits = 0;
  exit.OnTriggered.add(&exit, [&](bool) { ++exits; });
  for (const int rate : {10, 120}) {
    forget(sequences->PlayTriggerZoneTimelineAsync("Departure"));
    frames(rate, 1.0 / rate);
    savePictureIfAsked("Departure" + std::to_string(rate));
    frames(2 * rate, 1.0 / rate);
    EXPECT_EQ(std::exchange(exits, 0), 1) << rate;
  }
}

class FarewellTest : public RoomSequencesTest, public testing::WithParamInterface<const char*> {};

// Also when he has won far away from that place.
TEST_P(FarewellTest, TheHeroStandsInTheMiddleOfThePicture) {
  Enter(GetParam());
  forget(sequences->PlayTriggerZoneTimelineAsync("Departure"));
  for (int third = 1; third <= 3; ++third) {
    frames(15, 1.f / 30);
    const Vec3 seen = Camera::main()->worldToViewport(GetHero().transform().position());
    EXPECT_NEAR(seen.x, 0.5f, 0.1f) << third;
    EXPECT_NEAR(seen.y, 0.4f, 0.15f) << third;
  }
  savePictureIfAsked("Farewell" + std::string(GetParam()));
}

INSTANTIATE_TEST_SUITE_P(, FarewellTest,
                         testing::Values("Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03",
                                         "Mission_Harbour_04", "Mission_Marsh_01", "Mission_Marsh_02",
                                         "Mission_Marsh_03", "Mission_Marsh_04"),
                         [](const auto& info) { return std::string(info.param); });

TEST_F(RoomSequencesTest, EachBossHasHisOwnWords) {
  for (const auto& [missionId, boss] :
       {std::pair{"Mission_Harbour_05", "Boss_Overseer_name"}, {"Mission_Marsh_05", "Boss_Dredger_name"}}) {
    Enter(missionId);
    const Task<> intro = sequences->PlayEnterRoomSequenceAsync();
    Watch(2, "Silent");
    const Task<> entrance = sequences->PlayTriggerZoneTimelineAsync("Boss");
    Watch(3, boss);
    EXPECT_TRUE(Shows(boss));
    Press("btn_Skip");
    Watch(2, boss);
    EXPECT_TRUE(entrance.done() && IsPlayerFree());
    ReleaseRoom();
  }
}

TEST_F(RoomSequencesTest, ATimelineAfterALineEndsWhileTheDialogueIsStillOpen) {
  write("test/Nod.json", R"({"type": "Timeline", "length": 1})");
  write("test/Nodding.json", R"({"TimelineDirector": {}, "ScriptedSequenceManager": {
    "_dialogEndTimeline": [{"Id": "Landing_1_1", "Timeline": "@test/Nod"}]}})");
  Enter("Mission_Harbour_03");
  const AssetUse file = AssetUse::of("test/Nodding.json");
  auto& nodding = *instantiate(*file.get<SceneObject>()).find<ScriptedSequenceManager>();
  Prepare(nodding);
  Await(dialogs->InitializeDialogAssetsAsync("Dialog_Landing"));
  const Task<> dialogue = dialogs->StartDialogSequenceAsync("Dialog_Landing", {&nodding});
  Watch(1, "Nod");
  tapAt({5, 5});
  Watch(0.5f, "Nod");
  EXPECT_TRUE(nodding.IsPlaying());
  Watch(1, "Nod");
  EXPECT_TRUE(Shows("Landing_1_2"));
}

}  // namespace
}  // namespace Tessarin
