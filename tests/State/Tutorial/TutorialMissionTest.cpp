/*
 * Plays a new player's first mission, with its lessons in moving, shooting, summoning and dashing.
 * SetUp gets through the talk at the landing to the first lesson, and the tests begin from there.
 * The helpers act mostly by touches, as a player would, while the static ones reach the live
 * mission through the state machine and so need it to be running. The tests follow the lessons in
 * turn, pause between two of them, and play script steps that lock characters and change how they
 * are drawn.
 */
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionState.h"
#include "State/Tutorial/FTUEController.h"
#include "Utilities/Scene/MathUtils.h"
#include "View/Mission/DashButton.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"
#include "engine/rendering/Material.h"
#include "engine/scene/Scenes.h"
#include "engine/trees/TreeRunner.h"
#include "support/GameTest.h"
#include "support/Pictures.h"
#include "support/SequenceStage.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// The mission with which a new player begins.
class TutorialMissionTest : public GameTest {
 protected:
  // The flag has to be cleared before launch, which starts the game by it. An ASSERT that fails
  // here keeps the test's body from running.
  void SetUp() override {
    skipsTheTutorialMission = false;
    launch();
    ASSERT_TRUE(playUntil([] { return shows("Ashore_1_1"); }));
    wait(8);
    for (const Ref<Encounter>& encounter : encounters())
      for (const Ref<Wave>& wave : encounter->GetWaves())
        EXPECT_FALSE(wave->IsStarted()) << "nobody fights while people talk";
    while (shows("Ashore_1_1") || shows("Ashore_1_2")) {
      tapAt({640, 150});  // The speaker's words.
      wait(0.5);
    }
    ASSERT_TRUE(waitUntil([] { return shows("tutorial_move"); }, 10));
  }

  static MissionHelper& mission() { return *machine().GetState<MissionState>()->GetMissionHelper(); }
  static CharactersController& characters() { return *mission().GetCharactersController(); }
  static const std::vector<Ref<Encounter>>& encounters() {
    return mission().GetRoom().EncounterMonitors.GetEncounterMonitor()->GetEncounters();
  }
  static Hero& hero() { return *characters().GetHero(); }

  void hold(Vec2 place) {
    Input::touchDown(0, place);
    wait(0.5);
    Input::touchUp(0);
  }
  // How far the hero gets with his joystick.
  float walk() {
    // Drags the finger 120 from where it went down, holds it for half a second and returns the
    // straight distance from the start. The tests compare it with 0 to see whether the hero is
    // locked.
    const Vec3 start = hero().transform().position();
    Input::touchDown(0, {300, 300});
    wait(0.1);
    Input::touchMove(0, {300, 420});
    wait(0.5);
    Input::touchUp(0);
    return distanceBetween(hero().transform().position(), start);
  }
  void summon() {
    hero().GetCharacterData()->SetCurrentAbilityPoints(100);
    wait(0.5);
    tap(Scenes::find<SummonButton>()->object());
    wait(1);
  }
};

TEST_F(TutorialMissionTest, EachLessonWaitsUntilItIsFollowed) {
  const auto expectLesson = [&](const char* text) {
    EXPECT_TRUE(waitUntil([&] { return shows(text); }, 5)) << text;
    // Checked again after 2 seconds, since a lesson must stay until it is followed and not just
    // flash up.
    wait(2);
    EXPECT_TRUE(shows(text));
    savePictureIfAsked(format("tutorial/{0}", text));
  };
  expectLesson("tutorial_move");
  walk();
  expectLesson("tutorial_shoot");
  hold(middleOf(Scenes::find<ShootButton>()->object()));
  expectLesson("tutorial_summon");
  // A lesson must not run out: 12 seconds without a summoning leave it standing and the sequence
  // open.
  wait(12);
  EXPECT_TRUE(shows("tutorial_summon"));
  EXPECT_FALSE(services().ftueController->IsSequenceCompleted("FTUE_Landing"));
  summon();
  EXPECT_FALSE(shows("tutorial_summon"));
  wait(4);
  EXPECT_FALSE(shows("tutorial_dash")) << "there is no red ground yet";
  const auto mobs = characters().GetMobCharacters();
  const AICharacter& brute = **std::ranges::find_if(
      mobs, [](const auto& each) { return each->GetCharacterData()->CharacterId == "Mob_Brute"; });
  // Four seconds of waiting bring no dash lesson; standing 5 units from a brute does.
  hero().GetMovementBehaviour()->Warp(brute.transform().position() - Vec3::forward * 5);
  expectLesson("tutorial_dash");
  tap(Scenes::find<DashButton>()->object());
  wait(1);
  EXPECT_TRUE(services().ftueController->IsSequenceCompleted("FTUE_Landing"));
  EXPECT_EQ(timesReported("landing_dialog_closed"), 1);
  // With "move" put in for {0}, the text sought is "step_name":"move","ftue_sequence":"landing".
  // Each lesson must have been reported exactly once.
  for (const char* lesson : {"move", "shoot", "summon", "dash"})
    EXPECT_EQ(timesReported(format(R"("step_name":"{0}","ftue_sequence":"landing")", lesson)), 1) << lesson;
}

TEST_F(TutorialMissionTest, ItCanBePausedOnceALessonIsFollowed) {
  wait(1);
  pressBackKey();
  wait(1);
  EXPECT_FALSE(shows("pause_title"));
  EXPECT_TRUE(shows("tutorial_move"));
  EXPECT_GT(walk(), 0);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return shows("pause_title"); }, 3));
  wait(5);
  savePictureIfAsked("tutorial/Paused");
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return !shows("pause_title"); }, 3));
  EXPECT_TRUE(waitUntil([] { return shows("tutorial_shoot"); }, 5));
  EXPECT_GT(walk(), 0);
}

TEST_F(TutorialMissionTest, AStepHoldsTheFightersStill) {
  summon();
  Companion& creature = **std::ranges::find_if(characters().GetCompanionsController().GetCompanions(),
                                               [](const auto& each) { return each && each->IsAlive(); });
  const std::vector mobs = characters().GetMobCharacters();
  ASSERT_FALSE(mobs.empty());
  AICharacter& fallen = *mobs.front();
  fallen.Kill();

  Aldoran::UserExperience::SequenceStage stage;
  stage.director->RegisterDependency(&machine());
  stage.director->RegisterDependency(&mission());
  stage.Play(R"(["LockCharacters"])");
  EXPECT_FALSE(creature.GetBehaviorTree()->hasActiveTasks());
  // Locks add up. The first script left 1, this one makes it 2 and then 1 again, so the hero still
  // cannot move; the single unlock further down brings it to 0.
  stage.Play(R"(["LockCharacters", "UnlockCharacters"])");
  EXPECT_EQ(walk(), 0);
  EXPECT_TRUE(hero().GetShootingBehaviour()->IsLocked());
  // The lock passes over a mob that was killed beforehand.
  EXPECT_FALSE(fallen.GetMovementBehaviour()->IsLocked());

  stage.Play(R"(["UnlockCharacters"])");
  EXPECT_GT(walk(), 0);
  EXPECT_FALSE(hero().GetShootingBehaviour()->IsLocked());
  EXPECT_TRUE(creature.GetBehaviorTree()->hasActiveTasks());

  const Material& body = *hero().GetCharacterVisual()->GetInstantiatedMaterials()[0];
  const int aboveTheScreens = 2501;
  // The override goes by id: the one for the raptor leaves the hero's material as it was, the one
  // for all characters reaches it, and the last step takes it back for the hero by name.
  stage.Play(R"([{"SetCharacterShaderOverride": true, "_characterIds": ["Dino_Raptor"]}])");
  EXPECT_NE(body.renderQueue(), aboveTheScreens);
  stage.Play(R"(["SetShaderOverrideForAllCharacters"])");
  EXPECT_EQ(body.renderQueue(), aboveTheScreens);
  stage.Play(R"([{"SetCharacterShaderOverride": false, "_characterIds": ["Hero_Mara"]}])");
  EXPECT_NE(body.renderQueue(), aboveTheScreens);
}

}  // namespace
}  // namespace Tessarin
