/*
 * Tests several kinds of objective in one placed set piece with a button, an encounter of the
 * objective's own and another beside it. A test passes the objective's fields as JSON, initializes
 * the objective and, where there is a fight, begins the waves. Completion and tracking changes are
 * collected as words in order, while a recorder holds what the pointer follows. A rescue is done
 * by using the button; a capture or an encounter is done by the fight, and using the button then
 * ends the tracking.
 */
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/BaseObjective.h"
#include "Game/Missions/Room/ScriptedSequenceElement.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "support/WavesTest.h"

namespace Tessarin {
namespace {

struct PointerRecorder : Tracked, ITrackingObject {
  void UpdatePosition() override {}
  void UpdateVisibility() override {}
  void SetObjectToFollow(Ref<SceneObject> objectToFollow) override { Followed = objectToFollow; }
  void SetVisibility(bool) override {}

  Ref<SceneObject> Followed;
};

class ObjectiveKindsTest : public WavesTest {
 protected:
  // An objective at (1, 0, 1), with a button that takes two triggers, and an encounter of the slots A and B. The set
  // piece around it has an encounter with the slot C, which counts only when a test hands it to the zone.
  void PlaceObjective(const std::string& objective,
                      const std::string& slotA = R"("_mobTemplate": "@test/Small")",
                      const std::string& slotB = "") {
    AddHero({0, 0, -8});
    Place(R"("SetPieceSpawnZone": {}, "/Goal": {"position": [1, 0, 1], )" + objective + R"(,
      "/Button": {"InteractiveObject": {"_states": [
        {"_name": "Shut", "_forcedTransitions": [{"_settings": {"NextStateIndex": 1}}]},
        {"_name": "Ajar", "_forcedTransitions": [{"_settings": {"NextStateIndex": 2}}]},
        {"_name": "Interacted", "_forcedTransitions": [{"_settings": {"NextStateIndex": -1}}]}]}},
      "/Anchor": {"position": [-5, 0, 0]}, "/Near": {"AudioProximityTrigger": {"_audioTriggerZone": "#"}, "TriggerZone": {}},
      "/Own": {"Encounter": {"_waves": ["#"], "_ignoreWarpointBudget": true}, "Wave": {"_spawns": ["#A", "#B"]},
        "/A": {"position": [2, 0, 0], "WaveSpawn": {)" +
          slotA + R"(}}, "/B": {"position": [4, 0, 0], "WaveSpawn": {)" + slotB + R"(}}}},
      "/Around": {"Encounter": {"_waves": ["#"], "IsOptional": true}, "Wave": {"_spawns": ["#C"]},
        "/C": {"position": [0, 0, 6], "WaveSpawn": {"_mobTemplate": "@test/Small"}}})");
  }
  BaseObjective& Initialize(const Text& targetKey = "", const Text& mobId = "", bool isMandatory = false) {
    _definition.isMandatory = isMandatory;
    auto& objective = Get<BaseObjective>("Goal");
    objective.Initialize(_definition, nullptr, targetKey, mobId);
    objective.SetTrackingObject(&pointer);
    // Added after Initialize and SetTrackingObject, so the reports start with what is raised
    // later.
    objective.OnCompleted.add(
        &log, [this](const Objective&, bool success) { reports += success ? "done " : "failed "; });
    objective.OnIsTrackingChanged.add(
        &log, [this](const Objective&, bool isOn) { reports += isOn ? "track " : "untrack "; });
    return objective;
  }
  SceneObject& GetButton() const { return Get<InteractiveObject>("Button").object(); }
  void PressButton(int times) const {
    for (int i = 0; i < times; ++i) {
      Get<InteractiveObject>("Button").Trigger();
      Simulate(0.1f);
    }
  }

  // Left without its closing brace, so a test can append more fields and must close it.
  const std::string kClear = R"("EncounterObjective": {"_interactiveObject": "#Button", "_encounter": "#Own",
    "_localizationId": "own_key", "_trackIdToAddOnLastEnemy": "Last", "_audioTransitionZone": "#Near")";
  PointerRecorder pointer;
  std::string reports;

 private:
  Objective _definition;
};

TEST_F(ObjectiveKindsTest, ARescueIsASearchThatIsNamedAfterItsCreature) {
  PlaceObjective(R"("RescueObjective": {"_interactiveObject": "#Button", "_targetDinoSpawner": "#A"})",
                 R"("_tagDatabase": "@test/Mobs")");
  EXPECT_EQ(Get<BaseObjective>("Goal").GetObjectiveTargetLocalizationId(), "");
  // A blank key counts as none, so the name comes from the mob id.
  EXPECT_EQ(Initialize(" ", "Twin").GetObjectiveTargetLocalizationId(), "Twin_name");
  PressButton(1);
  EXPECT_EQ(reports, "");
  // The first of these presses completes the button's second step; the other finds it already used
  // and must not report again.
  PressButton(2);
  EXPECT_EQ(reports, "done untrack ");
}

TEST_F(ObjectiveKindsTest, ACaptureIsDoneWhenItsMobFallsAndLeavesItsObjectThere) {
  PlaceObjective(R"("CaptureObjective": {"_interactiveObject": "#Button", "_waveSpawn": "#A"})",
                 R"("_tagDatabase": "@test/Mobs")");
  EXPECT_EQ(Initialize("mission_key", "Veteran").GetObjectiveTargetLocalizationId(), "mission_key");
  Begin();
  Simulate(0.2f);
  // The entries stand for A, B and C: A holds the mission's mob, B has no settings and stays
  // empty, and C has its template.
  EXPECT_EQ(GetChosenMobs(), "Veteran - Small");
  EXPECT_EQ(pointer.Followed, &MobOf("A").object());
  EXPECT_TRUE(MobOf("A").GetCharacterData()->IsPartOfAnObjective);
  EXPECT_FALSE(GetButton().active());

  Defeat("A");
  EXPECT_EQ(reports, "track done ");
  // The button appears at the mob's place: the objective's (1, 0, 1) plus the slot's (2, 0, 0).
  EXPECT_EQ(GetButton().transform().position(), (Vec3{3, 0, 1}));
  PressButton(2);
  EXPECT_EQ(reports, "track done untrack ");
}

TEST_F(ObjectiveKindsTest, AnEncounterObjectiveWaitsForItsSetPieceAndPointsAtTheOldestEnemy) {
  const std::string small = R"("_mobTemplate": "@test/Small")";
  PlaceObjective(kClear + R"(, "_exitButtonSpawnMode": "SpawnOnLastEnemy", "_exitButtonAnchor": "#Anchor"})",
                 small, small);
  // Handing over the second encounter makes C count as well, so the objective waits for three
  // enemies and not two.
  monitor->object().find<SetPieceSpawnZone>()->Initialize(&Get<Encounter>("Around"));
  EXPECT_EQ(Initialize().GetObjectiveTargetLocalizationId(), "own_key");
  Begin();
  Simulate(0.2f);
  EXPECT_EQ(pointer.Followed, &MobOf("A").object());
  for (int i = 0; i < 2; ++i) Get<AudioProximityTrigger>("Near").OnAudioTriggerEntered();
  // Tracking is reported again although no untrack came between. Emptying the string lets the next
  // check see just what follows.
  EXPECT_EQ(std::exchange(reports, ""), "track track track ");

  Defeat("A");
  EXPECT_EQ(pointer.Followed, &MobOf("B").object());
  Defeat("B");
  EXPECT_EQ(reports, "");
  Defeat("C");
  EXPECT_EQ(reports, "done ");
  // C fell last and carries the id, not B, the last of the objective's own encounter. The
  // pointer's new target also stands at C's place, because SpawnOnLastEnemy outranks the anchor at
  // (-4, 0, 1).
  EXPECT_EQ(MobOf("C").object().find<ScriptedSequenceElement>()->GetTrackId(), "Last");
  EXPECT_EQ(MobOf("B").object().find<ScriptedSequenceElement>(), nullptr);
  EXPECT_EQ(pointer.Followed->transform().position(), (Vec3{0, 0, 6}));
  PressButton(2);
  EXPECT_EQ(reports, "done untrack ");
}

TEST_F(ObjectiveKindsTest, TheExitButtonAppearsAtItsAnchorWhileOthersStillFight) {
  PlaceObjective(kClear + R"(, "_exitButtonAnchor": "#Anchor"})");
  // Even a required neighbour does not hold the objective back, as the zone was not given it here.
  // C stays undefeated and B is empty, so A's fall is enough.
  Get<Encounter>("Around").IsOptional = false;
  Initialize("", "", /*isMandatory=*/true);
  Begin();
  EXPECT_FALSE(GetButton().active());
  Defeat("A");
  EXPECT_EQ(reports, "done ");
  EXPECT_TRUE(GetButton().active());
  EXPECT_EQ(GetButton().transform().position(), (Vec3{-4, 0, 1}));
}

TEST_F(ObjectiveKindsTest, WithoutAnchorAndEnemyTheExitButtonAppearsAtTheObjective) {
  // Both of the objective's slots are empty, so its encounter has nobody to defeat and ends by
  // itself.
  PlaceObjective(kClear + "}", "");
  // Moved away first, so that ending at (1, 0, 1) proves the button was placed there and had not
  // just stayed.
  GetButton().transform().setPosition({9, 0, 9});
  Initialize();
  Begin();
  Simulate(0.1f);
  EXPECT_EQ(reports, "done ");
  EXPECT_EQ(GetButton().transform().position(), (Vec3{1, 0, 1}));
}

TEST_F(ObjectiveKindsTest, TheTutorialsEncounterNeedsNoButton) {
  // No button is given, so the fall of A alone must complete the objective.
  PlaceObjective(R"("EncounterObjective": {"_encounter": "#Own", "_isFTUEObjective": true})");
  Initialize();
  Begin();
  Defeat("A");
  EXPECT_EQ(reports, "done ");
}

}  // namespace
}  // namespace Tessarin
