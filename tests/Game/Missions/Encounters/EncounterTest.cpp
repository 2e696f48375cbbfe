/*
 * Plays out scenes of encounters, waves and mob slots and checks what starts, ends and opens, and
 * in which order. A test joins JSON fragments from Slot, Gate and kZone into one scene for Place,
 * calls Begin, then moves time on with Simulate and removes mobs with Defeat. What the encounters
 * report gathers in a story; TakeStory hands it over and empties it, so an expected text covers
 * just the time since the last call. The second fixture builds on the first, places a single slot
 * and checks where its mob comes in.
 */
#include <set>

#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/StateTransitions.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/SetPieceSpawnZone.h"
#include "Utilities/Scene/CameraUtils.h"
#include "support/TestLandmarks.h"
#include "support/WavesTest.h"

namespace Tessarin {
namespace {

class EncounterTest : public WavesTest {
 protected:
  // A child that is a slot with a fixed mob.
  static std::string Slot(const std::string& name, const std::string& position,
                          const std::string& more = {}) {
    // The text begins with a comma, so it has to follow another entry of the scene. `more` lands
    // in front of _mobTemplate and must bring its own comma at the end.
    return R"(, "/)" + name + R"(": {"position": )" + position + R"(, "WaveSpawn": {)" + more +
           R"( "_mobTemplate": "@test/Small"}})";
  }
  // A child that is shut until it is triggered.
  static std::string Gate(const std::string& name) {
    // Trigger takes the forced transition from state 0 to state 1. Open has no transitions, so a
    // gate stays open once it was triggered.
    return R"(, "/)" + name + R"(": {"InteractiveObject": {"_states": [
      {"_name": "Shut", "_forcedTransitions": [{"_settings": {"NextStateIndex": 1}}]}, {"_name": "Open"}]}})";
  }
  bool IsOpen(const char* gate) const {
    return Get<InteractiveObject>(gate).GetCurrentState()->GetName() == "Open";
  }
  // A slot's mob can be asked for before it arrives; until then its object is inactive.
  bool IsShown(const char* slot) const { return MobOf(slot).object().active(); }
  TargetAcquisitionType GetAcquisitionOf(const char* slot) const {
    return MobOf(slot).GetTargetingBehaviour()->GetTargetAcquisitionType();
  }
  // The warp is immediate; the 0.2 s after it give the trigger zones time to notice who came or
  // left.
  static void Walk(CharacterBase& character, Vec3 position) {
    character.GetMovementBehaviour()->Warp(position);
    Simulate(0.2f);
  }

  // The zone reaches from x = 6 to x = 10, so a hero at (7, 0, 0) is inside and one at the origin
  // is outside.
  const std::string kZone =
      R"(, "/Zone": {"position": [8, 0, 0], "SphereCollider": {"radius": 2}, "TriggerZone": {}})";
  const std::string kByZone = R"("_triggerCondition": "TriggerZoneEnter", "_triggerZone": "#Zone")";
};

TEST_F(EncounterTest, WavesFollowEachOtherAndTheLastMandatoryEncounterEndsTheRoom) {
  const Hero& hero = AddHero({});
  // The lists hold nulls, First twice and, as "#", the waiting wave itself. None of these may
  // count as a wave or hold Second back: the story speaks of two waves, and Second starts as soon
  // as First is over.
  Place(
      R"("EncounterMonitor": {"_objectsToTriggerOnEnd": ["#RoomGate"], "_objectsToSpawnOnEnd": [null, "#Prize"]},
    "/Main": {"Encounter": {"_waves": ["#First", null, "#Second"], "_objectsToTriggerOnEnd": ["#MainGate", "#Loot"]}},
    "/First": {"Wave": {"_spawns": ["#A", "#B"], "_objectsToTriggerOnEnd": ["#EndGate"]}},
    "/Second": {"Wave": {"_spawns": ["#C"], "_triggerCondition": "WavesCompleted",
      "_wavesToComplete": {"Waves": ["#First", "#First", "#"]}, "_objectsToTriggerOnStart": ["#StartGate"]}},
    "/Side": {"Encounter": {"IsOptional": true, "_waves": ["#"]}, "Wave": {"_spawns": ["#D"]}},
    "/Prize": {"CrateSpawner": {}}, "/Loot": {"CrateSpawner": {}})" +
      Slot("A", "[3, 0, 3]") + Slot("B", "[-3, 0, 3]") +
      Slot("C", "[0, 0, 5]", R"("_isPatrolAllowed": false,)") + Slot("D", "[5, 0, 0]") + Gate("RoomGate") +
      Gate("MainGate") + Gate("StartGate") + Gate("EndGate"));
  // Neither crate has a condition in its own JSON. Each gets it from the list that names it: the
  // monitor's for Prize, the encounter's for Loot.
  EXPECT_EQ(Get<CrateSpawner>("Prize").GetSpawnCondition(), RoomEventCondition::CompleteRoom);
  EXPECT_EQ(Get<CrateSpawner>("Loot").GetTriggerCondition(), RoomEventCondition::CompleteEncounter);
  Begin();
  EXPECT_EQ(TakeStory(), "1/2; ");

  // B still lives, so First isn't complete and nothing of Second may happen yet. A's defeat
  // doesn't alert B either.
  Defeat("A");
  EXPECT_FALSE(MobOf("B").GetTargetingBehaviour()->HasTarget());
  EXPECT_FALSE(IsShown("C") || IsOpen("StartGate") || IsOpen("EndGate"));
  Defeat("B");
  Simulate(0.2f);
  EXPECT_EQ(TakeStory(), "2/2; ");
  // EndGate hangs on the end of First and StartGate on the start of Second, which fall together
  // here. MainGate waits for the whole encounter.
  EXPECT_TRUE(IsOpen("StartGate") && IsOpen("EndGate") && !IsOpen("MainGate"));
  EXPECT_EQ(MobOf("C").GetTargetingBehaviour()->GetTarget(), hero.GetOwnTarget());
  EXPECT_FALSE(MobOf("C").CanPatrol);

  // The -1 must be gone afterwards: the method replaces what the list held instead of appending to
  // it.
  std::vector<int> waveIds{-1};
  monitor->FillCompletedWaveIds(waveIds);
  EXPECT_EQ(waveIds, std::vector{MobOf("A").WaveId});

  // D is still alive, but Side is optional, so Main alone ends the room. Side's later end is told
  // without ending the room again.
  Defeat("C");
  Simulate(0.1f);
  EXPECT_EQ(TakeStory(), "2/2 completed; Main ends the room; ");
  EXPECT_TRUE(IsOpen("MainGate") && IsOpen("RoomGate"));
  Defeat("D");
  EXPECT_EQ(TakeStory(), "Side ends; ");
}

TEST_F(EncounterTest, AMobWatchesOverWhomItsSlotNamesUntilHeFalls) {
  AddHero({9, 0, 7});
  // The hero is 2 from Officer and Somebody but more than 22 from Keeper and Sentry. These two can
  // find him only through the one they protect, named as a slot or as an object; Somebody serves
  // even while inactive.
  Place(R"("/Main": {"Encounter": {"_waves": ["#"]}, "Wave": {"_spawns": ["#Officer", "#Keeper", "#Sentry"]}},
    "/Somebody": {"use": "characters/shared/BaseEnemy", "position": [9, 0, 9], "active": false})" +
        Slot("Officer", "[9, 0, 9]") + Slot("Keeper", "[-9, 0, -9]", R"("_slotToProtect": "#Officer",)") +
        Slot("Sentry", "[-9, 0, -6]", R"("_targetToProtect": "#Somebody",)"));
  Begin();
  Simulate(0.2f);
  // The target is cleared first, so that the answer comes from a new search and not from a target
  // the mob already holds.
  const auto seesTheHero = [&](const char* slot) {
    MobOf(slot).GetTargetingBehaviour()->ClearTarget();
    return MobOf(slot).FindTarget(TargetingRange::Detect, false) != nullptr;
  };
  EXPECT_TRUE(seesTheHero("Keeper") && seesTheHero("Sentry"));
  Defeat("Officer");
  EXPECT_FALSE(seesTheHero("Keeper"));
}

TEST_F(EncounterTest, WavesWhoseBudgetBoughtNobodyNeitherCountNorHoldTheRoom) {
  AddHero({});
  // First has a slot but a contribution of 0, so it can buy no mob; Second has no slots. Both
  // complete at once, and no "1/2" or "2/2" appears in the story.
  Place(R"("/Main": {"Encounter": {"_waves": ["#First", "#Second"]}},
    "/First": {"Wave": {"_spawns": ["#A"]}}, "/A": {"WaveSpawn": {"_tagDatabase": "@test/Mobs", "_warpointContribution": 0}},
    "/Second": {"Wave": {"_triggerCondition": "WavesCompleted", "_wavesToComplete": {"Waves": ["#First"]}}})");
  Begin();
  Simulate(0.1f);
  EXPECT_EQ(TakeStory(), "Main ends the room; ");
}

TEST_F(EncounterTest, ATimerWaitsForItsMobsAndCountsWhenItEndsBeforeItsEncounterBegins) {
  Hero& hero = AddHero({});
  Place(R"("/Main": {"Encounter": {"_waves": ["#Timed", "#After"], )" + kByZone + R"(}},
    "/Timed": {"Wave": {"_spawns": ["#A"], "_triggerCondition": "Timer", "_startTimeDelay": 0.5}},
    "/After": {"Wave": {"_spawns": ["#B"], "_triggerCondition": "WavesCompleted", "_wavesToComplete": {"Waves": ["#Timed"]}}})" +
        kZone + Slot("A", "[8, 0, 1]") + Slot("B", "[0, 0, 5]"));
  // This second must not use up the timer's 0.5 s. They run from Begin: after 0.4 s A is still
  // hidden, after 0.8 s it is there.
  Simulate(1);
  Begin();
  Simulate(0.4f);
  EXPECT_FALSE(IsShown("A"));
  Simulate(0.4f);
  EXPECT_TRUE(IsShown("A"));
  // A stands 1 from the middle of the zone. Its wave is over now, but the encounter hasn't begun,
  // so nothing is told yet.
  Defeat("A");
  EXPECT_EQ(TakeStory(), "") << "a mob in the zone doesn't set it off";

  // The hero's entry begins the encounter. Timed counts as done, which lets After start at once
  // and bring B, hence "1/2; 2/2; " before B's defeat.
  Walk(hero, {7, 0, 0});
  Defeat("B");
  EXPECT_EQ(TakeStory(), "1/2; 2/2; 2/2 completed; Main ends the room; ");
}

TEST_F(EncounterTest, AnEncounterWhoseWavesAreAllOverWhenItBeginsStillTellsTheMonitor) {
  Place(
      R"("/Main": {"Encounter": {"_waves": ["#"]}, "Wave": {"_spawns": ["#A"], "_triggerCondition": "Timer"}},
    "/A": {"WaveSpawn": {}})");
  Preload();
  Simulate(0.2f);
  // The case is only worth checking if the wave is already over before Begin. An empty slot buys
  // nobody and the timer has no delay, so it is.
  ASSERT_TRUE(Get<Wave>("Main").IsCompleted());
  Begin();
  Simulate(0.1f);
  EXPECT_EQ(TakeStory(), "Main ends the room; ");
}

TEST_F(EncounterTest, TheFirstFightOfAnAlertingWaveSetsAllLivingMobsOnTheHero) {
  Hero& hero = AddHero({});
  Place(
      R"("/Main": {"Encounter": {"_waves": ["#Quiet", "#Loud"]}}, "/Quiet": {"Wave": {"_spawns": ["#A", "#B"]}},
    "/Loud": {"Wave": {"_spawns": ["#C", "#D"], "_aggroAllMobsWhenFirstEngaged": true}})" +
      Slot("A", "[3, 0, 3]") + Slot("B", "[-3, 0, 3]") + Slot("C", "[0, 0, 5]") + Slot("D", "[5, 0, 0]"));
  Begin();
  Simulate(0.2f);
  TakeStory();
  const auto aim = [&](const char* slot, CharacterBase& target) {
    MobOf(slot).GetTargetingBehaviour()->SetTarget(&target.transform(), TargetAcquisitionType::Natural);
  };

  // A belongs to the wave that doesn't alert. C spends its first target on a mob, so its later
  // turn to the hero comes too late. D's first target is the hero, and that sets off the alert.
  aim("A", hero);
  aim("C", MobOf("A"));
  aim("C", hero);
  EXPECT_EQ(TakeStory(), "") << "only a mob's first target counts, and only a player's character";
  aim("D", hero);
  EXPECT_EQ(TakeStory(), "2/2 started; ");
  // B is in the other wave and was never aimed: the alert reaches beyond the wave that raised it.
  EXPECT_EQ(MobOf("B").GetTargetingBehaviour()->GetTarget(), hero.GetOwnTarget());
  EXPECT_EQ(GetAcquisitionOf("B"), TargetAcquisitionType::Broadcast);
}

TEST_F(EncounterTest, AResetBringsTheMobsAgainButOnlyTheMonitorsMakesThemCountAgain) {
  Hero& hero = AddHero({8, 0, 0});
  // Equal bounds fix B's delay at 1 s. When the monitor resets, B is still on its way, and
  // although 1.2 s pass in all, it must not appear any more.
  Place(R"("/Main": {"Encounter": {"_waves": ["#"], )" + kByZone +
        R"(}, "Wave": {"_spawns": ["#A", "#B"]}})" + kZone + Slot("A", "[0, 0, 3]") +
        Slot("B", "[0, 0, 5]", R"("_minSpawnDelaySeconds": 1, "_maxSpawnDelaySeconds": 1,)"));
  Simulate(0.2f);
  Begin();
  Defeat("A");  // The hero stood in the zone already.
  Walk(hero, {});
  monitor->Reset(true);
  Simulate(1);
  EXPECT_EQ(TakeStory(), "Main ends the room; ");
  EXPECT_FALSE(IsShown("A") || IsShown("B")) << "B was still to come";

  // The hero's return starts the encounter again. Reset(false) then leaves the mobs standing, and
  // they still count: B's defeat tells nothing while A lives, and A's ends the room.
  Walk(hero, {8, 0, 0});
  monitor->Reset(false);
  TakeStory();
  Defeat("B");
  EXPECT_EQ(TakeStory(), "") << "a mob that outlived the reset counts once";
  Defeat("A");
  EXPECT_EQ(TakeStory(), "Main ends the room; ");

  // After the encounter's own reset both mobs come back and their wave completes, but the
  // encounter stays at Initialized and doesn't end a second time.
  Encounter& encounter = Get<Encounter>("Main");
  encounter.Reset(true);
  Defeat("A");
  Defeat("B");
  EXPECT_TRUE(Get<Wave>("Main").IsCompleted());
  EXPECT_EQ(encounter.GetStatus(), EncounterStatus::Initialized);
}

TEST_F(EncounterTest, WavesThatEndedAfterAResetComeOneByOneAgain) {
  Hero& hero = AddHero({8, 0, 0});
  // The waves are listed out of order on purpose: they start by whom they wait for, First, Second,
  // Third, and not by their place in the list.
  Place(R"("/Main": {"Encounter": {"_waves": ["#Second", "#First", "#Third"], )" + kByZone + R"(}},
    "/First": {"Wave": {"_spawns": ["#A"]}},
    "/Second": {"Wave": {"_triggerCondition": "WavesCompleted", "_wavesToComplete": {"Waves": ["#First"]}}},
    "/Third": {"Wave": {"_triggerCondition": "WavesCompleted", "_wavesToComplete": {"Waves": ["#Second"]}}})" +
        kZone + Slot("A", "[0, 0, 3]"));
  Begin();
  Simulate(0.2f);
  Walk(hero, {});
  // The hero is outside and the encounter reset, yet the waves run to their end. These completions
  // are left over from the earlier round.
  Get<Encounter>("Main").Reset(false);
  Defeat("A");
  Simulate(0.2f);
  ASSERT_TRUE(Get<Wave>("Third").IsCompleted());
  MobOf("A").Despawn();

  std::string starts;
  for (const char* name : {"First", "Second", "Third"})
    Get<Wave>(name).OnStarted.add(&log, [&](Wave& wave) { starts += wave.object().name() + ' '; });
  int defeats = 0;
  Get<Encounter>("Main").OnMobDefeated.add(&log, [&](DamageableBase&) { ++defeats; });
  Walk(hero, {8, 0, 0});
  // Second and Third were complete a moment ago, but they must wait for First to complete anew. A
  // single defeat heard shows that the reset left no doubled listener.
  EXPECT_EQ(starts, "First ");
  Defeat("A");
  Simulate(0.2f);
  EXPECT_EQ(starts, "First Second Third ");
  EXPECT_EQ(defeats, 1);
}

TEST_F(EncounterTest, MobsThatGoWithTheRoomCompleteNothing) {
  AddHero({});
  Place(R"("/Main": {"Encounter": {"_waves": ["#"]}, "Wave": {"_spawns": ["#A"]}})" + Slot("A", "[0, 0, 3]"));
  Begin();
  Simulate(0.2f);
  // A disappears with the room without being defeated. The empty story also shows that the start
  // of a lone wave isn't told.
  monitor->object().destroy();
  Simulate(0.1f);
  EXPECT_EQ(TakeStory(), "");
}

TEST_F(EncounterTest, APromptCanWaitForItsOwnEncounterAndThatOfItsSetPiece) {
  Place(R"("SetPieceSpawnZone": {}, "/Own": {"Encounter": {}}, "/Around": {"Encounter": {}},
    "/Lever": {"InteractiveObject": {"_states": [{"_interactedTransitions": [
      {"_settings": {"InteractPromptConditions": "ShouldEncountersBeCompleted", "Encounter": "#Own"}},
      {"_settings": {"InteractPromptConditions": "ShouldEncountersBeCompleted", "Encounter": "#Own", "AddEncounterOfParentSetPiece": false}},
      {"_settings": {"Encounter": "#Own"}}]}]}})");
  // Around becomes the encounter of the set piece. The first transition waits for it as well as
  // for Own, the second refuses that addition and waits for Own alone, and the third has no
  // condition, so it can be used from the start.
  monitor->object().find<SetPieceSpawnZone>()->Initialize(&Get<Encounter>("Around"));
  const auto getUsable = [&] {
    std::vector<bool> usable;
    for (const auto& each : Get<InteractiveObject>("Lever").GetCurrentState()->GetTransitions())
      usable.push_back(dynamic_cast<InteractedStateTransition&>(*each).AreInteractableConditionsMet());
    return usable;
  };
  EXPECT_EQ(getUsable(), (std::vector{false, false, true}));
  Get<Encounter>("Own").CompleteEncounter();
  EXPECT_EQ(getUsable(), (std::vector{false, true, true}));
  Get<Encounter>("Around").CompleteEncounter();
  EXPECT_EQ(getUsable(), (std::vector{true, true, true}));
}

TEST_F(EncounterTest, WhatEndsTheMissionWaitsForEveryFightAndTheWayLeadsThere) {
  const Hero& hero = AddHero({});
  Place(
      R"("/Main": {"Encounter": {"_waves": ["#First", "#Second"]}}, "/First": {"Wave": {"_spawns": ["#A"]}},
    "/Second": {"Wave": {"_spawns": ["#B"], "_triggerCondition": "WavesCompleted", "_wavesToComplete": {"Waves": ["#First"]}}},
    "/Ambush": {"position": [0, 0, 9], "Encounter": {"_waves": ["#"], )" +
      kByZone + R"(}, "Wave": {"_spawns": ["#C"]}},
    "/Nobody": {"Encounter": {"_waves": ["#"], )" +
      kByZone +
      R"(}, "Wave": {}}, "/Side": {"Encounter": {"IsOptional": true, "_waves": ["#"]}, "Wave": {"_spawns": ["#D"]}},
    "/Lever": {"InteractiveObject": {"_states": [{"_interactedTransitions": [
      {"_settings": {"InteractPromptConditions": "ShouldNoFightBeLeft"}}]}]}})" +
      kZone + Slot("A", "[3, 0, 3]") + Slot("B", "[0, 0, 5]") + Slot("C", "[0, 0, 9]") +
      Slot("D", "[1, 0, 0]"));
  Begin();
  Simulate(0.2f);
  auto& lever = dynamic_cast<InteractedStateTransition&>(
      *Get<InteractiveObject>("Lever").GetCurrentState()->GetTransitions().front());
  // No fight here is at the origin, so a missing goal can't pass for an expected one.
  const auto wayLeadsTo = [&] {
    const SceneObject* goal = monitor->FindFightLeft(hero.transform().position());
    return goal ? goal->transform().position() : Vec3{};
  };
  // A must fall first, since B's wave waits for it. D is nearer to the hero than either, but it
  // belongs to an optional encounter and is passed over.
  for (const char* mob : {"A", "B"}) {
    EXPECT_FALSE(lever.AreInteractableConditionsMet()) << mob;
    EXPECT_EQ(wayLeadsTo(), MobOf(mob).transform().position());
    Defeat(mob);
    Simulate(0.2f);
  }
  EXPECT_FALSE(lever.AreInteractableConditionsMet()) << "nobody has met the ambush";
  EXPECT_EQ(wayLeadsTo(), (Vec3{0, 0, 9}));
  // D still lives and Nobody never began. An optional fight and one without mobs don't hold the
  // lever.
  Get<Encounter>("Ambush").CompleteEncounter();
  EXPECT_TRUE(lever.AreInteractableConditionsMet());
  EXPECT_EQ(monitor->FindFightLeft({}), nullptr);
}

TEST_F(EncounterTest, WavesThatWaitForEachOtherAreFound) {
  const auto wave = [](const std::string& name, const std::string& awaited, const std::string& condition) {
    return R"(, "/)" + name + R"(": {"Wave": {"_triggerCondition": ")" + condition +
           R"(", "_wavesToComplete": {"Waves": [null, "#)" + awaited + R"("]}}})";
  };
  // The waits run A to B, B to C and C back to B. From A the search meets B twice and returns it;
  // asked whether B needs A, it must come to an end despite the circle. E names D but starts by a
  // timer, so D and E form no circle. The "active" entry is there because each fragment begins
  // with a comma.
  Place(R"("active": true)" + wave("A", "B", "WavesCompleted") + wave("B", "C", "WavesCompleted") +
        wave("C", "B", "WavesCompleted") + wave("D", "E", "WavesCompleted") + wave("E", "D", "Timer"));
  EXPECT_TRUE(Get<Wave>("A").IsRequiringWaveToCompleteInOrderToStart(&Get<Wave>("C")));
  EXPECT_FALSE(Get<Wave>("B").IsRequiringWaveToCompleteInOrderToStart(&Get<Wave>("A")));
  EXPECT_EQ(Get<Wave>("A").GetWavesToComplete().ContainsCyclicReferences(), &Get<Wave>("B"));
  EXPECT_EQ(Get<Wave>("E").GetWavesToComplete().ContainsCyclicReferences(), nullptr);
}

class MobArrivalTest : public EncounterTest {
 protected:
  // The mob of a slot that stands at (1, 0, 1), beside three spawn points.
  AICharacter& Arrive(const std::string& fields) {
    // `fields` must not be empty and must not end with a comma, because one is added here. The
    // fields decide whether the mob uses one of the points or the slot's own place.
    Place(R"("Encounter": {"_waves": ["#"]}, "Wave": {"_spawns": ["#A"]},
      "/Far": {"position": [0, 3, 9], "rotation": [0, 90], "SpawnPoint": {}},
      "/Left": {"position": [-4, 9, 0], "rotation": [0, 180], "SpawnPoint": {}},
      "/Right": {"position": [4, 0, 0], "SpawnPoint": {}})" +
          Slot("A", "[1, 0, 1]", fields + ','));
    Begin();
    return MobOf("A");
  }
};

TEST_F(MobArrivalTest, AtASpawnPointItStandsOnTheGroundAndLooksItsWay) {
  AddHero({});
  // Left has weight 0, so Far is drawn. Its height of 3 is dropped, its turn of 90 degrees looks
  // along x, and the clip comes from the drawn entry.
  const AICharacter& drawn = Arrive(
      R"("_spawnPoints": [{"Value": "#Left", "Weight": 0}, {"Value": "#Far", "SpawnClipSelector": "Ability1"}])");
  EXPECT_EQ(drawn.LastSpawnPosition, (Vec3{0, 0, 9}));
  EXPECT_NEAR(drawn.LastSpawnDirection.x, 1, 1e-4);
  EXPECT_EQ(drawn.GetAnimationBehaviour()->SelectedSpawningClips,
            std::vector{AnimationClipSelector::Ability1});

  // Left and Right are both 4 from the hero on the ground, and the first listed wins. Weight 0
  // doesn't matter here, nor does height: counted in, it would put Left 9.8 away and Right would
  // win.
  const AICharacter& closest = Arrive(R"("_spawnPointSelectionType": "ClosestToHero",
    "_spawnPoints": [{"Value": "#Far"}, {"Value": "#Left", "Weight": 0}, {"Value": "#Right"}])");
  EXPECT_EQ(closest.LastSpawnPosition, (Vec3{-4, 0, 0}));
  EXPECT_EQ(Arrive(R"("_spawnPoint": "#Right")").LastSpawnPosition, (Vec3{4, 0, 0}));
}

TEST_F(MobArrivalTest, FromOutsideTheScreenItTakesTheFirstSideThatIsOutOfSight) {
  AddWall({3, 0, 0}, {1, 2, 40});
  camera->setFieldOfView(30);
  AddHero({});
  // The wall blocks the right side, so the next one listed, Top, is taken before Left. With an
  // offset of 0 the place is straight above the hero on the screen.
  const Vec3 top =
      Arrive(
          R"("_outsideScreenSpawnMaxOffsetDistance": 0, "_outsideScreenSpawnModes": [{"Value": ["Right", "Top", "Left"]}])")
          .LastSpawnPosition;
  EXPECT_NEAR(top.x, 0, 0.01);
  EXPECT_GT(top.z, 0);
  EXPECT_FALSE(CameraUtils::IsPositionWithinVisibleBounds(*camera, top, 0, 1, 0, 1));

  // Without the offset of 0 the place shifts sideways by chance, so six arrivals must give more
  // than one x.
  std::set<float> places;
  for (int i = 0; i < 6; ++i) {
    const Vec3 shifted =
        Arrive(R"("_outsideScreenSpawnModes": [{"Value": ["InFrontOfHero"]}])").LastSpawnPosition;
    EXPECT_NEAR(shifted.z, top.z, 0.01);
    EXPECT_LT(shifted.x, 2.5f) << "it stays on the hero's side of the wall";
    places.insert(shifted.x);
  }
  EXPECT_GT(places.size(), 1u);

  // Right is behind the wall, and Top is farther away than 2. With no side left, the mob appears
  // at its slot.
  for (const char* nowhere : {R"("_outsideScreenSpawnModes": [{"Value": ["Right"]}])",
                              R"("_outsideScreenSpawnModes": [{"Value": ["Top"]}], "_maxSpawnDistance": 2)"})
    EXPECT_EQ(Arrive(nowhere).LastSpawnPosition, (Vec3{1, 0, 1}));
}

TEST_F(MobArrivalTest, ItComesOutOfAHideoutOnlyWhenOneIsOnTheScreen) {
  TestLandmarks landmarks;
  landmarks.AddHideout({-3, 0, 2});
  Hero& hero = AddHero({});
  landmarks.AnnounceTo(GetCharacters());
  GetCharacters().GetCompanionsController().Initialize(&hero, camera, &GetRoomContainer());

  const std::string hiding =
      R"("_spawnInHideoutsWeight": {"Weight": 1}, "_spawnPoints": [{"Value": "#Far", "Weight": 0}])";
  EXPECT_EQ(Arrive(hiding).LastSpawnPosition, (Vec3{-3, 0, 2}));
  // The narrow view leaves the hideout off the screen. The spawn point has weight 0 and is no
  // substitute, so the slot's own place is used.
  camera->setFieldOfView(5);
  EXPECT_EQ(Arrive(hiding).LastSpawnPosition, (Vec3{1, 0, 1}));
}

TEST_F(MobArrivalTest, NobodyComesForAHeroWhoIsGone) {
  Hero& hero = AddHero({});
  Arrive(R"("_minSpawnDelaySeconds": 0.3, "_maxSpawnDelaySeconds": 0.4)");
  hero.object().destroy();
  // 0.6 s is past the longest delay of 0.4 s, so the mob would have come by now.
  Simulate(0.6f);
  EXPECT_FALSE(IsShown("A"));
}

}  // namespace
}  // namespace Tessarin
