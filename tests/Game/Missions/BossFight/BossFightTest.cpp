/*
 * Plays boss fights in a small arena that is built from JSON, stepping the simulation and checking
 * the events the fight raises. Open() builds the arena, the hero and the rules, connects them to
 * the controller and starts recording its events. It has to come first, since the other helpers
 * use what it sets. A test then either spawns a boss from the sample content, who acts by himself,
 * or calls BeginWithoutTree() to get one who just stands. The blizzard, the gate and the
 * helicopter are also tried one by one.
 */
#include "Core/ActionModeGameConstants.h"
#include "Game/Missions/BossFight/BlindingBlizzardHazard.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/BossFight/BossFightGateTrigger.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/MissionController.h"
#include "Game/Missions/Room/LayoutController.h"
#include "engine/animation/Animator.h"
#include "engine/camera/Camera.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavVolume.h"
#include "engine/scene/Instantiate.h"
#include "support/LoopTimer.h"
#include "support/Pictures.h"
#include "support/SampleFightTest.h"

namespace Tessarin {
namespace {

// Two areas with a gate between them. The boss begins in the yard, and leaves the field from the quay.
class BossFightTest : public SampleFightTest {
 protected:
  using enum BossFightEvent::Type;
  using enum BlindingBlizzardState;
  // These repeat the positions of the Yard and the Quay in the arena's JSON and must change along
  // with them.
  static constexpr Vec3 kYard{0, 0, -7}, kQuay{0, 0, 7};

  // The argument becomes the body of the hazard's JSON. By default the shortest and longest rest
  // are both 2 seconds, which leaves nothing to chance: the warning begins 1 second after arming
  // and the storm after 2.
  void Open(const std::string& blizzard =
                R"("_minRestDuration": 2, "_maxRestDuration": 2, "_warningRampUpTime": 1)") {
    hero = &Add<Hero>("Hero_Mara", {-4, 0, -8});
    // Names with "#" refer to objects of this same arena, and a bare "#" to the object itself. The
    // path Over leads from the yard to the quay and unlocks the gate; Away has no destination, as
    // it leads out of the field.
    write("test/Arena.json", R"({"use": "world/rooms/boss/Fight",
      "BossFightController": {"_areas": ["#Yard", "#Quay"], "_encounters": ["#Guards"],
        "_durationOfHeroMovementPreventionBetweenAreas": 1},
      "/Guards": {"Encounter": {}},
      "/Gate": {"use": "world/rooms/boss/Gate", "position": [0, 0, -3]},
      "/Yard": {"position": [0, 0, -7], "BossFightArea": {"_exitPaths": ["#Over"], "_hazards": ["#Blizzard"]},
        "/Blizzard": {"use": "world/rooms/boss/Blizzard", "$extent": [3, 2, 3], "BlindingBlizzardHazard": {)" +
                                 blizzard + R"(}}},
      "/Quay": {"position": [0, 0, 7],
        "BossFightArea": {"_entrances": ["#Gate"], "_exitPaths": ["#Away"], "_exitsToRestArea": true}},
      "/Over": {"position": [0, 0, 7], "BossFightWaypoint": {},
        "BossFightPath": {"_destination": "#Quay", "_waypoints": ["#"], "_gatesToUnlock": ["#Gate"]}},
      "/Away": {"position": [3, 0, 8], "BossFightWaypoint": {}, "BossFightPath": {"_waypoints": ["#"]}}})");
    _arena = AssetUse::of("test/Arena.json");
    fight = &instantiate(*_arena.get<BossFightController>());
    hazard = fight->object().findBelow<BlindingBlizzardHazard>();
    gate = fight->object().findBelow<BossFightGateTrigger>();
    evacuation = fight->GetEvacuationByHelicopterSequence();

    // This is a copy, so the tests can change the rules without touching the content. The
    // controller gets a pointer to it, so a change made after Open() still reaches the fight.
    rules = content.BossFights.at("BossFight_Overseer");
    rules.numLoops = 2;
    rules.loopDurations = {{{.start = 0}, 60}, {{.start = 1}, 40}};
    mission = std::make_shared<MissionController>(content, nullptr, MissionChoice{.MissionId = "Duel"},
                                                  nullptr, Map<const Mission*>{{"Duel", &_duel}});
    GetCharacters().SetBossFightController(fight);
    fight->Timer = &SceneObject::create("Timer").add<LoopTimer>();
    fight->LayoutController = &GetLayout();
    fight->BossFightData = &rules;
    // In the first loop a point of damage earns 2 by the hero and 1 by a companion, and in the
    // second loop the hero's earns 3. Each whole second left is worth 10, and completing the fight
    // 500.
    fight->SetupBossFightPointsDatas({{0, {0, 2, 1, 10, 1}}, {1, {1, 3, 1, 10, 1.5f}}}, 500);
    fight->Initialize(*mission, *hero);
    fight->OnBossFightEventAdded.add(fight.get(),
                                     [this](const BossFightEvent& event) { events.push_back(event); });
    fight->OnSummonsEnabledChanged.add(fight.get(), [this](bool isEnabled) { maySummon = isEnabled; });
    // Only the latest warning is kept. A change that comes without one empties it, and the tests
    // read that as no warning being shown.
    fight->OnHazardActivationChanged.add(
        fight.get(),
        [this](bool, const BossFightHazardEventArgs& hazardArgs) { warning = hazardArgs.WarningLocKey; });
    Simulate(0.1f);
  }

  // A boss who just stands, in a fight that has begun.
  void BeginWithoutTree() {
    boss = &Add<BossCharacter>("Boss_Overseer", kYard + Vec3{4, 0, 0});
    fight->SetupFight(*boss);
    fight->ActiveArea->Enter();
    fight->ActiveArea->StartFight();
  }
  void StepTo(Vec3 place) {
    // A failed ASSERT leaves only this helper and not the test that called it. The short
    // simulation afterwards gives triggers the time to notice where the hero now stands.
    ASSERT_TRUE(hero->GetMovementBehaviour()->GetAgent()->warp(place));
    Simulate(0.1f);
  }
  // The order matters: the blizzard counts hits on the boss only after the hero has entered its
  // area.
  void ArmBlizzard() {
    StepTo(kYard);
    HitBoss();
  }
  void HitBoss() {
    boss->RegisterHit(hero.get(), std::make_shared<ActionModeEffectData>(Damage(1)));
    Simulate(0.1f);
  }
  // Deals just the difference to the wanted share: from 80 of 100 health down to a half, that is
  // 80 - 50 = 30. A share of 0 takes all he has left.
  void WoundBossTo(float share) {
    Apply(Damage(boss->GetHealth() - share * boss->GetMaxHealth()), *boss, hero.get());
  }
  // Waits for one more event of this type than there are now. An event that has already been
  // recorded doesn't count, so call this before the event can happen.
  bool Await(BossFightEvent::Type type, float atMostSeconds = 12) {
    const auto seen = std::ranges::count(events, type, &BossFightEvent::EventType);
    return SimulateUntil([&] { return std::ranges::count(events, type, &BossFightEvent::EventType) > seen; },
                         atMostSeconds);
  }
  bool HasInfiniteEndurance() const { return hero->GetCharacterData()->GetHasInfiniteEnduranceCounter() > 0; }
  // Besides answering, this checks that the lock, the volume that blocks navigation and the
  // visible bars all agree, whichever of the two sets of bars is shown.
  bool IsGateShut() const {
    const bool blocks = gate->object().findBelow<NavVolume>()->enabled();
    EXPECT_EQ(gate->IsLocked(), blocks);
    const SceneObject& door = *gate->object().findChild("Door");
    EXPECT_EQ(door.findChild("FirstBars")->active() || door.findChild("Bars")->active(), blocks);
    return blocks;
  }

  Ref<Hero> hero;
  Ref<BossCharacter> boss;
  Ref<BossFightController> fight;
  Ref<BlindingBlizzardHazard> hazard;
  Ref<BossFightGateTrigger> gate;
  Ref<EvacuationByHelicopterSequence> evacuation;
  std::shared_ptr<MissionController> mission;
  BossFight rules;
  std::vector<BossFightEvent> events;
  bool maySummon = false;
  Text warning;

 private:
  const Mission _duel{.identifier = "Duel"};
  AssetUse _arena;
};

// The parameter is the id of the boss to load.
class SampleBossTest : public BossFightTest, public testing::WithParamInterface<const char*> {};

TEST_P(SampleBossTest, HeIsFoughtThroughTwoLoopsAcrossTwoAreas) {
  Open();
  // The boss really attacks here, and a dead hero would end the fight before both loops are
  // through.
  hero->ModifyInvincibilityCounter(true);
  boss = &dynamic_cast<BossCharacter&>(LoadFighter(GetParam()));
  boss->TrySetBossFightData(&rules);

  for (const int loop : {0, 1}) {
    SCOPED_TRACE(loop);
    // The order of events is compared for each loop by itself, so nothing may remain from the loop
    // before.
    events.clear();
    // After the first loop the hero stands near the quay; the second begins in the yard again.
    StepTo({-4, 0, -8});
    Spawn(*boss, kYard);
    ASSERT_TRUE(SimulateUntil([&] { return maySummon; }));
    EXPECT_EQ(fight->ActiveArea->object().name(), "Yard");
    EXPECT_FALSE(HasInfiniteEndurance());

    WoundBossTo(loop == 0 ? 0.5f : 0);  // He comes back at his lowest health, and hits still count.
    // The last event is the damage just dealt, and it carries the rate of the current loop.
    EXPECT_EQ(events.back().PointsPerDamage, loop == 0 ? 2 : 3);
    ASSERT_TRUE(Await(LoopPaused));
    // Remembered so that the test can show the clock standing still between the pause and the
    // resumption.
    const float timeAtPause = events.back().TimeRemainingInLoop;
    EXPECT_NEAR(timeAtPause, loop == 0 ? 58 : 30, 1);
    EXPECT_FALSE(maySummon);
    EXPECT_TRUE(HasInfiniteEndurance());
    ASSERT_TRUE(SimulateUntil([&] { return fight->ActiveArea->object().name() == "Quay"; }, 12));
    Simulate(0.5f);
    EXPECT_FALSE(IsGateShut()) << "the boss waits for the hero";

    // The destination is (0, 0, 4), well past the gate at z = -3. His arrival on the boss's side
    // is what resumes the loop and shuts the gate behind him.
    hero->GetMovementBehaviour()->MoveToDestination(kQuay - Vec3{0, 0, 3});
    ASSERT_TRUE(Await(LoopResumed));
    EXPECT_EQ(events.back().TimeRemainingInLoop, timeAtPause);
    EXPECT_TRUE(IsGateShut());
    savePictureIfAsked(std::string(GetParam()) + "OnTheQuay");

    // Emptied so that the refill at the end of the loop can be seen.
    hero->GetCharacterData()->SetCurrentAbilityPoints(0);
    // In the second loop he was already brought to zero in the yard, so there is nothing left to
    // take.
    if (loop == 0) WoundBossTo(0);
    ASSERT_TRUE(Await(LoopCompleted, 15));
    const BossFightEvent completion = events.back();
    EXPECT_EQ(completion.LoopCount, loop);
    EXPECT_EQ(completion.IsHeroVictorious, loop == 1);
    // Whoever has made him give up has the bonus at once, and may leave.
    const auto pause =
        std::ranges::find(events.rbegin(), events.rend(), LoopPaused, &BossFightEvent::EventType);
    // Only whole seconds pay: 25.7 seconds left would give 250 points. The search above ran
    // backwards and so found the loop's second pause, the one on the quay. The last loop pays the
    // bonus at that pause and the earlier loop at its completion, so it must show up in just one
    // of the two events.
    const float bonus = 10 * std::floor(completion.TimeRemainingInLoop);
    EXPECT_FLOAT_EQ(pause->AddedPoints, loop == 1 ? bonus : 0);
    EXPECT_FLOAT_EQ(completion.AddedPoints, loop == 1 ? 0 : bonus);
    EXPECT_EQ(boss->PowerUpLevel, loop + 1);
    EXPECT_FALSE(boss->object().active());
    EXPECT_EQ(hero->GetCharacterData()->GetCurrentAbilityPoints(),
              ActionModeGameConstants::GetMaxAbilityPoints());

    // One more second would reveal any event that came after the completion.
    Simulate(1);
    std::vector<BossFightEvent::Type> course;
    // Hits are left out because their number depends on how the fight goes. What remains has two
    // pauses, one for each area the boss leaves.
    for (const BossFightEvent& event : events)
      if (event.EventType != HeroDamage) course.push_back(event.EventType);
    EXPECT_EQ(course,
              (std::vector{FightReady, LoopStarted, LoopPaused, LoopResumed, LoopPaused, LoopCompleted}));
  }
}

// The last argument names each case after its boss instead of giving it a number.
INSTANTIATE_TEST_SUITE_P(BossFight, SampleBossTest, testing::Values("Boss_Overseer", "Boss_Dredger"),
                         [](const auto& each) { return each.param; });

TEST_F(BossFightTest, DamageEarnsPointsByItsSourceAndAFailureEarnsThoseForCompletion) {
  Open();
  BeginWithoutTree();
  fight->SetupFight(*boss);  // A second set-up must not count hits twice.
  AICharacter& raptor = Add("Dino_Raptor", {3, 0, -10});
  // Drops the events of the set-up, so that the first entry below is the hero's hit.
  events.clear();
  // The hero's 25 damage at 2 points gives 50, and the raptor's 10 at 1 point brings the total to
  // 60. The tag does no damage and raises no event, which is why three events are expected and not
  // four.
  Apply(Damage(25), *boss, hero.get());
  Apply(Damage(10), *boss, &raptor);
  Apply(Tag("Marked", 1), *boss, hero.get());
  // The mission has failed, yet the 500 points for completion are still added: 60 + 500 = 560.
  mission->NotifyMissionEnded(false);

  ASSERT_EQ(events.size(), 3U);
  EXPECT_EQ(events[0].EventType, HeroDamage);
  EXPECT_EQ(events[0].AddedPoints, 50);
  EXPECT_EQ(events[1].EventType, CompanionDamage);
  EXPECT_EQ(events[1].TotalPoints, 60);
  EXPECT_EQ(events[2].EventType, FightCompleted);
  EXPECT_EQ(events[2].TotalPoints, 560);
}

TEST_F(BossFightTest, APauseSendsTheCompanionsAwayAndHoldsTheHero) {
  Open();
  BeginWithoutTree();
  const AICharacter& raptor = Add("Dino_Raptor", {3, 0, -10});
  const NavAgent& agent = *hero->GetMovementBehaviour()->GetAgent();
  // Ending the fight in an area kills the companions at once and holds the hero for the 1 second
  // set in the arena.
  fight->ActiveArea->EndFight();
  EXPECT_FALSE(raptor.IsAlive());
  Simulate(0.7f);
  fight->ActiveArea->EndFight();  // The hold begins anew.
  // 1.4 seconds after the first call its hold would be over. The second call came at 0.7, so the
  // hero is held until 1.7 and is free when checked at 1.8.
  Simulate(0.7f);
  EXPECT_FALSE(agent.enabled());
  Simulate(0.4f);
  EXPECT_TRUE(agent.enabled());
}

TEST_F(BossFightTest, AFightForNoPointsCanBeWon) {
  Open();
  // No points at all are configured, which must neither keep the timer from being set up nor stop
  // the fight from being completed.
  fight->SetupBossFightPointsDatas({}, 0);
  // With a single loop, the first completion is also the last and therefore decides the victory.
  rules.numLoops = 1;
  BeginWithoutTree();
  EXPECT_TRUE(fight->Timer->IsInitialized());
  Apply(Damage(25), *boss, hero.get());
  fight->ActiveArea->EndFight();
  // The argument holds x and z, so this picks the quay. Calling its exit directly saves the boss's
  // walk across the arena.
  fight->GetClosestArea({0, 7})->Exit();
  EXPECT_EQ(events.back().EventType, LoopCompleted);
  EXPECT_TRUE(events.back().IsHeroVictorious);
  EXPECT_EQ(events.back().TotalPoints, 0);
  EXPECT_EQ(fight->object().findBelow<Encounter>()->GetStatus(), EncounterStatus::Completed);
}

TEST_F(BossFightTest, AGateClosesWhenHeroAndBossHavePassed) {
  Open();
  // The gate is at z = -3. The first place is just past it and the second well clear of it; the
  // hero has to reach the second before the gate may close.
  constexpr Vec3 kBeyond{0, 0, -0.4f}, kFar{0, 0, 3};
  AICharacter& guard = Add("Mob_Guard", kBeyond);
  boss = &Add<BossCharacter>("Boss_Overseer", kYard);
  const auto send = [](AICharacter& mob, Vec3 place) {
    mob.GetMovementBehaviour()->Warp(place);
    Simulate(0.1f);
  };
  EXPECT_TRUE(IsGateShut());
  // No boss walks the path that would unlock the gate here, so the test does it by hand.
  gate->Unlock();
  Simulate(0.1f);
  // A common mob passing through must not be taken for the boss.
  send(guard, kQuay);
  StepTo(kBeyond);
  StepTo(kFar);
  EXPECT_FALSE(IsGateShut()) << "the boss would be shut out";
  StepTo(kBeyond);
  // The hero returns to the yard's side, which cancels his earlier passage. When the boss then
  // goes through, the gate has to wait for the hero once more.
  StepTo({0, 0, -5});
  send(*boss, kBeyond);
  send(*boss, kQuay);
  EXPECT_FALSE(IsGateShut()) << "the hero has turned back";
  StepTo(kBeyond);
  EXPECT_FALSE(IsGateShut());
  StepTo(kFar);
  EXPECT_TRUE(IsGateShut());
}

TEST_F(BossFightTest, ABlizzardIsArmedWarnsBlindsAndPlaysOutAfterAStop) {
  Open();
  BeginWithoutTree();
  HitBoss();
  StepTo(kYard);
  EXPECT_EQ(hazard->GetState(), Inactive) << "a hit before the hero's entry doesn't count";
  HitBoss();
  // With the 0.1 seconds inside HitBoss() the hazard has now rested for 0.8 seconds, and the
  // warning isn't due before 1. The next steps reach 1.3, within the warning, and 2.3, past the
  // whole rest.
  Simulate(0.7f);
  EXPECT_EQ(hazard->GetState(), Resting);
  EXPECT_FALSE(warning);
  Simulate(0.5f);
  EXPECT_EQ(warning, "blizzard_warning_title");
  Simulate(1);
  EXPECT_EQ(hazard->GetState(), Active);
  EXPECT_FALSE(warning);
  EXPECT_FALSE(maySummon);
  EXPECT_TRUE(boss->HasTag("Blind"));
  // The storm broke out while the hero stood in the yard's middle. Finding its visual at his new
  // place shows that it goes along with him.
  StepTo({-2, 0, -5});
  const Ref<BlizzardVisual> visual = hazard->object().findBelow<BlizzardVisual>();
  ASSERT_TRUE(visual);
  EXPECT_EQ(visual->transform().position(), hero->transform().position());
  savePictureIfAsked("Blizzard");

  // A stop doesn't cut the visual short. It has played for about 0.4 seconds by now, so the two
  // checks fall some 0.2 seconds before its end and 0.5 after it.
  hazard->Stop();
  Simulate(visual->Duration - 0.6f);
  EXPECT_TRUE(visual->object().active());
  Simulate(0.7f);
  EXPECT_FALSE(visual->object().active());
  EXPECT_FALSE(boss->HasTag("Blind"));
  EXPECT_TRUE(maySummon);
  HitBoss();
  EXPECT_EQ(hazard->GetState(), Inactive);
}

TEST_F(BossFightTest, ALockedBlizzardIsNotArmedAndOneWithoutVisualsKeepsResting) {
  Open(R"("_blizzardVisuals": [], "_minRestDuration": 0, "_maxRestDuration": 0)");
  BeginWithoutTree();
  // Locked twice but unlocked once below: locks aren't counted, so a single unlock must suffice.
  hazard->Lock();
  hazard->Lock();
  ArmBlizzard();
  EXPECT_EQ(hazard->GetState(), Inactive);

  hazard->Unlock();
  // Leaves the area so that ArmBlizzard() brings a new entry, which a hit needs in order to count.
  StepTo(kQuay);
  ArmBlizzard();
  // Without any rest the storm would have broken out by now; lacking a visual to show, it stays at
  // rest and gives no warning.
  Simulate(0.2f);
  EXPECT_EQ(hazard->GetState(), Resting);
  EXPECT_FALSE(warning);
  hazard->Stop();
  EXPECT_EQ(hazard->GetState(), Inactive);
}

TEST_F(BossFightTest, TheHelicopterCatchesUpWithTheHeroAndFliesHimOut) {
  Open();
  BeginWithoutTree();
  // From here on the hero can't harm the boss, and once the sequence runs he can't be harmed
  // either. Apply() answers false for an effect that is turned away.
  hero->OnEvacuationStarted();
  EXPECT_FALSE(Apply(Damage(1), *boss, hero.get()));
  int completions = 0;
  evacuation->OnSequenceCompleted.add(fight.get(), [&] { ++completions; });
  const Vec3 start = hero->transform().position();
  const SceneObject& helicopter = *fight->object().findChild("Helicopter");
  EXPECT_FALSE(helicopter.active());

  evacuation->StartSequence(*hero, boss.get(), /*isHeroVictorious=*/false);
  EXPECT_FALSE(Apply(Damage(1), *hero, boss.get()));
  // The hero has boarded when he becomes a child of the helicopter. He gets there by running,
  // hence the distance checked next.
  ASSERT_TRUE(SimulateUntil([&] { return hero->object().parent() == &helicopter; }, 15));
  const Vec3 boarding = hero->transform().position();
  EXPECT_GT(distanceBetween(start, boarding), 5);
  EXPECT_FALSE(hero->GetOwnTarget()->IsValid());
  Simulate(1);
  camera->transform().setPosition(hero->transform().position() + Vec3{0, 18, -12.6f});
  savePictureIfAsked("Evacuation");
  const Animator& animator = *helicopter.find<Animator>();
  EXPECT_EQ(animator.current(0).nameHash, nameHash("Jump"));
  // The helicopter has a jump animation of its own, which must run in step with the hero's or the
  // two would drift apart on the screen.
  EXPECT_NEAR(animator.current(0).normalizedTime,
              hero->GetAnimationBehaviour()->GetAnimator()->current(0).normalizedTime, 0.001f);

  ASSERT_TRUE(SimulateUntil([&] { return !evacuation->IsPlaying(); }, 2.2f));
  EXPECT_EQ(completions, 1);
  // While aboard he is carried towards negative x, by about as far as he would run in 1.5 seconds.
  EXPECT_NEAR(boarding.x - hero->transform().position().x,
              1.5f * hero->GetMovementBehaviour()->GetBaseSpeed(), 0.5f);
}

TEST_F(BossFightTest, AHeroWhoIsStillHeldRunsToHisHelicopterAllTheSame) {
  Open();
  BeginWithoutTree();
  // This holds the hero for 1 second. The check after 0.8 seconds falls within that hold, so he
  // can only have moved because the sequence lifts it.
  fight->ActiveArea->EndFight();
  const Vec3 start = hero->transform().position();
  evacuation->StartSequence(*hero, boss.get(), /*isHeroVictorious=*/true);
  Simulate(0.8f);
  EXPECT_GT(distanceBetween(start, hero->transform().position()), 1);
}

TEST_F(BossFightTest, ATestEvacuationGivesTheHeroBack) {
  Open();
  // A test run must not report completion, since listeners would take the fight for finished.
  evacuation->OnSequenceCompleted.add(fight.get(), [] { ADD_FAILURE(); });
  evacuation->TestSequence();
  ASSERT_TRUE(SimulateUntil([&] { return !evacuation->IsPlaying(); }, 20));
  // He is detached again, can be hurt and can walk, so play may go on after the test run.
  EXPECT_FALSE(hero->object().parent());
  EXPECT_TRUE(Apply(Damage(1), *hero));
  EXPECT_TRUE(hero->GetMovementBehaviour()->MoveToDestination(kQuay));
}

}  // namespace
}  // namespace Tessarin
