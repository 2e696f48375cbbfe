/*
 * Lets characters use abilities, charge, fly curves, swarm, heal and carry shields through
 * behaviour tree tasks, and judges them mostly by where they end up, what they hit and what they
 * restore afterwards. The shared fixture supplies a gun for mobs, a collider for charging and a
 * way to measure how far a path bends. Content and JSON bodies are changed before the characters
 * that use them are added. Tests that loop over cases warp the characters back and simulate
 * briefly between runs, so that one movement does not leak into the next.
 */
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Behaviours/SwarmBehaviour.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "Game/Missions/Room/Cover.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class AttackTasksTest : public TreeTaskTest {
 protected:
  // Extra parts for AddMob or Summon: a child object 1 up and 0.5 ahead that carries the collider
  // used while charging.
  static constexpr const char* kHorns =
      R"("/Horns": {"position": [0, 1, 0.5], "Body": {}, "SphereCollider": {}, "ChargeColliderOverride": {}})";

  // Mobs get the hero's gun, and so the slot First.
  void ArmMobs() {
    // This edits the shared content and not a living character, so call it before AddMob. The
    // ability is held by reference, since changes to a copy would be lost.
    content.Characters["Mob"].abilitiesArrayId = "HeroAbilities";
    Ability& gun = content.Abilities["HeroAbilities"].abilities["Gun"];
    gun.aiWeight = 1;
    gun.foreshadowDisplayDuration = 0.3f;
  }
  // How far to the right of the z axis the character comes until its task has finished.
  float GetWidestSwing(const AICharacter& character) {
    // Keeps the sign of the widest x, so values of -1, 2.5 and -2 give 2.5, and callers that
    // accept either side take the absolute value. It measures from the world's z axis, so the
    // character has to start at x = 0. A task that fails never reaches Success and is reported by
    // the expectation.
    float widest = 0;
    EXPECT_TRUE(SimulateUntil([&] {
      if (std::abs(At(character).x) > std::abs(widest)) widest = At(character).x;
      return GetStatus() == Success;
    }));
    return widest;
  }
};

// ---- Abilities

TEST_F(AttackTasksTest, AnAbilityIsUsedStandingAndThenHasToCoolDown) {
  ArmMobs();
  Hero& hero = AddHero({0, 0, 4});
  AICharacter& mob = AddMob({});
  Aim(mob, hero);
  Simulate(0.3f);
  // The mob is sent walking so that the ability has a movement to interrupt. The first request
  // allows only slots it has no gun in, and its failure must not start the cooldown.
  mob.GetMovementBehaviour()->MoveToDestination({-9, 0, 0});
  EXPECT_EQ(Ask(mob, R"({"ExecuteAbility": {"_selectableAbilities": {"Value": "Second, Third"}}})"), Failure);
  const Vec3 place = At(mob);
  Start(
      mob,
      R"({"ExecuteAbility": {"_isMovementAllowed": false, "AbilityId": "=Id", "AbilityDurationTime": "=Number"}})");
  ASSERT_EQ(Finish(), Success);
  // The tolerance leaves room for coming to a halt. Walking on at full speed would carry the mob
  // farther.
  EXPECT_LT(distanceBetween(At(mob), place), 0.2f);
  EXPECT_EQ(Variable<Text>("Id"), "Gun");
  EXPECT_EQ(Variable<float>("Number"), 0.2f);
  EXPECT_FALSE(mob.GetMovementBehaviour()->GetAgent()->stopped);
  EXPECT_EQ(Ask(mob, R"("ExecuteAbility")"), Failure);
  // The shot may still be flying when the task ends, so the 10 points of damage are waited for.
  EXPECT_TRUE(SimulateUntil([&] { return hero.GetHealth() == 90; }));
}

TEST_F(AttackTasksTest, AnAbilitysSequenceNeedsASelectedAbilityAndCompletesIt) {
  ArmMobs();
  // Another ability that is ready would let IsAnyAbilityReady succeed below while the gun is
  // cooling down.
  content.Abilities["HeroAbilities"].abilities.erase("Strike");
  AICharacter& mob = AddMob({});
  int requests = 0;
  mob.OnBehaviorTreeReevaluationRequested.add(&mob, [&] { ++requests; });
  const std::string sequence =
      R"({"AbilitySequence": [{"Foreshadow": {"_isForeshadowingAbility": true}}, "BeginAbilityCooldown"]})";
  // No ability has been selected yet, and the sequence must fail on that before it foreshadows
  // anything. After the selection it lasts about as long as the 0.3 seconds of foreshadowing set
  // in ArmMobs.
  EXPECT_EQ(Ask(mob, sequence), Failure);

  mob.SetSelectedAbility(mob.GetCharacterData()->Abilities.front());
  Start(mob, sequence);
  EXPECT_NEAR(TimeToSucceed(), 0.35, 0.03);
  EXPECT_FALSE(mob.GetCurrentAbilityData());
  EXPECT_EQ(requests, 2);
  EXPECT_EQ(Ask(mob, R"("IsAnyAbilityReady")"), Failure);
  Start(mob, R"("WaitForAbilityReady")");
  EXPECT_NEAR(TimeToSucceed(), 0.5, 0.05);
}

TEST_F(AttackTasksTest, AHeldRockGoesAlongUntilItIsThrown) {
  ArmMobs();
  // The projectile does not launch when spawned, so it stays in the mob's hands until
  // DropProjectiles lets it go.
  write(
      "test/BulletBody.json",
      R"({"Body": {}, "SphereCollider": {"trigger": true}, "AimedBallisticProjectile": {"_isLaunchedOnSpawn": false}})");
  Hero& hero = AddHero({0, 0, 6});
  AICharacter& mob = AddMob({}, R"("AICharacter": {"_heldObjectOrigin": "#Overhead"})");
  Aim(mob, hero);
  mob.SetSelectedAbility(mob.GetCharacterData()->Abilities.front());
  Start(mob, R"({"SpawnHoldableProjectiles": {"Projectiles": "=Objects"}}, {"Wait": {"seconds": 0.5}},
    {"DropProjectiles": {"Target": "=Target", "ProjectilesToDrop": "=Objects"}})",
        &hero);
  // A reference is needed here: the list is filled while the simulation runs, and a copy would
  // stay empty.
  const auto& held = Variable<List<Ref<SceneObject>>>("Objects");
  ASSERT_TRUE(SimulateUntil([&] { return held.size() == 1; }));
  // The warp and the 0.2 seconds fall into the half second of waiting between spawning and
  // dropping, so the rock is still held and must have followed to the new place.
  mob.GetMovementBehaviour()->Warp({2, 0, 0});
  Simulate(0.2f);
  const Transform& rock = held[0]->transform();
  EXPECT_EQ(rock.position(), mob.GetHeldObjectOrigin()->position());
  EXPECT_TRUE(SimulateUntil([&] { return distanceBetween(rock.position(), At(hero)) < 1; }));
}

// ---- Charges

TEST_F(AttackTasksTest, AChargeEndsOnAnEnemyAPropOrItsDistanceAndPutsEverythingBack) {
  AddWall({-5, 0, 5}, {2, 2, 1});
  Hero& hero = AddHero({0, 0, 4});
  AICharacter& mob = AddMob({}, kHorns);
  const NavAgent& agent = *mob.GetMovementBehaviour()->GetAgent();
  // Taken before the first charge, as the value that must be back after the last one.
  const std::uint32_t areas = agent.areaMask;
  // End is the z at which the charge stops. The rows cover an enemy ahead, an enemy already in
  // reach, a prop, the full distance of 6, and a stop at 14.5 where that distance would lead to
  // 17. The mob's facing sets the direction and not Target: from z = 11 it runs away from the hero
  // at z = 4.
  const struct {
    Vec3 Start;
    float End;
    bool HitsProp;
  } cases[] = {{{0, 0, 0}, 3, false},
               {{0, 0, 3.2f}, 3.2f, false},
               {{-5, 0, 0}, 3.8f, true},
               {{5, 0, 0}, 6, false},
               {{5, 0, 11}, 14.5f, false}};
  for (const auto& [start, end, hitsProp] : cases) {
    mob.GetMovementBehaviour()->Warp(start, Vec3::forward);
    Start(
        mob,
        R"({"Charge": {"Target": "=Target", "ChargeSpeed": 8, "ChargeMaxDistance": 6, "DidCollideWithProps": "=Flag"}})",
        &hero);
    // A charge that starts right at the hero may be over within 0.1 seconds, so the immunity is
    // only checked while the task is still running.
    if (Finish(0.1f) == Running) EXPECT_TRUE(mob.GetCharacterData()->IsImmuneToCrowdControls());
    EXPECT_EQ(Finish(), Success) << end;
    EXPECT_NEAR(At(mob).z, end, 0.6);
    EXPECT_EQ(Variable<bool>("Flag"), hitsProp) << end;
    Simulate(0.1f);
  }
  EXPECT_FALSE(mob.GetCharacterData()->IsImmuneToCrowdControls());
  EXPECT_FALSE(mob.GetChargeColliderOverride()->object().activeSelf());
  EXPECT_EQ(mob.GetMovementBehaviour()->GetBaseSpeed(), 4);
  EXPECT_TRUE(agent.autoBraking && agent.givesWay && agent.areaMask == areas);
}

TEST_F(AttackTasksTest, AChargeThatIsHeldUpGivesUp) {
  AICharacter& mob = AddMob({}, kHorns);
  // At full speed 4 units would take half a second. Slowed to 0.3, the charge cannot keep up, and
  // it has to fail within the second given instead of crawling on.
  mob.GetCharacterData()->SpeedRatio = 0.3f;
  Start(mob, R"({"Charge": {"ChargeSpeed": 8, "ChargeMaxDistance": 4}})");
  EXPECT_EQ(Finish(1), Failure);
}

TEST_F(AttackTasksTest, OnlyTheHeavyChargeCanBeDodgedAtTheLastMoment) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, -7}, kHorns);
  // The flag tells whether the hero is still reached after stepping aside. Homing charge and lunge
  // follow to the new place, while the heavy charge runs straight on to about z = 8.
  const std::pair<const char*, bool> cases[] = {
      {R"({"HomingCharge": {"Target": "=Target", "ChargeSpeed": 8}})", true},
      {R"({"Lunge": {"Target": "=Target", "ChargeSpeed": 8, "ChargeMaxDistance": 12}})", true},
      {R"({"HeavyCharge": {"Target": "=Target", "_accelerationCurve": {"keys": [[0, 2]]}, "_stopOnEnemyCollision": true}})",
       false}};
  for (const auto& [task, hits] : cases) {
    hero.GetMovementBehaviour()->Warp({});
    mob.GetMovementBehaviour()->Warp({0, 0, -7}, Vec3::forward);
    Start(mob, task, &hero);
    // The dodge comes when half of the 7 units to the hero are covered, so the charge is well
    // under way and still has room to turn.
    ASSERT_TRUE(SimulateUntil([&] { return At(mob).z > -3.5f; }));
    hero.GetMovementBehaviour()->Warp({3, 0, 0});
    EXPECT_EQ(Finish(), Success) << task;
    EXPECT_LT(distanceBetween(At(mob), hits ? At(hero) : Vec3{0, 0, 8}), 1.6f) << task;
    Simulate(0.1f);
  }
}

TEST_F(AttackTasksTest, AHeavyChargeStopsAtAWallAheadButNotAtAnIgnoredEnemy) {
  AddWall({0, 0, 6}, {4, 2, 1});
  Hero& hero = AddHero({0, 0, 3});
  hero.GetCharacterData()->Tags.Add("Small");
  AICharacter& mob = AddMob({}, kHorns);
  Start(
      mob,
      R"({"HeavyCharge": {"Target": "=Target", "DidCollideWithProps": "=Flag", "_environmentStoppingLayer": 1,
    "_stopOnEnemyCollision": true, "_characterTagsToIgnore": ["Small"]}})",
      &hero);
  EXPECT_EQ(Finish(), Success);
  EXPECT_TRUE(Variable<bool>("Flag"));
  // The hero stands at z = 3 and would stop the charge there, as enemy collisions are on. Getting
  // past 4 shows that the tag Small made the mob ignore the hero, and the flag shows that the wall
  // ended the run.
  EXPECT_GT(At(mob).z, 4);
}

TEST_F(AttackTasksTest, AStampedeGoesThroughTheEnemyClosestToTheHeroAndOutAgain) {
  AddHero({2, 0, 0});
  Companion& companion = Summon({0, 0, -5}, kHorns);
  const std::string task =
      R"({"Stampede": {"ChargeSpeed": 9, "DidCollideWithAnchorTarget": "=Flag", "_maxExitDistance": 6}})";
  // Without an enemy in the scene there is nothing to run through.
  EXPECT_EQ(Ask(companion, task), Failure);
  // This mob is nearer to the companion (about 4.5 against 6), but the other is nearer to the hero
  // (about 2.2 against 6.7). Ending near (0, 0, 6) means the second one was chosen.
  AddMob({-4, 0, -3});
  AddMob({0, 0, 1});
  Start(companion, task);
  EXPECT_EQ(Finish(), Success);
  EXPECT_TRUE(Variable<bool>("Flag"));
  EXPECT_LT(distanceBetween(At(companion), {0, 0, 6}), 1);
}

TEST_F(AttackTasksTest, AChargerWalksAroundAWallBeforeItIsInRange) {
  AddWall({0, 0, 2}, {4, 2, 1});
  Hero& hero = AddHero({0, 0, 5});
  AICharacter& mob = AddMob({});
  // The hero is 5 away and so within the range of 8 from the start. Only the wall in between can
  // delay success, hence the checks for time spent and for a detour sideways.
  Start(mob, R"({"MoveInChargeRange": {"Target": "=Target", "MaximumChargeRange": 8}})", &hero);
  EXPECT_GT(TimeToSucceed(), 0.5f);
  EXPECT_GT(std::abs(At(mob).x), 2);
}

// ---- Curves

TEST_F(AttackTasksTest, CurvedWaysSwingOutAndArrive) {
  Hero& hero = AddHero({0, 0, 6});
  AICharacter& mob = AddMob({});
  // Swing is the least sideways distance the path must reach. FlyAway and Pivot may pick either
  // side, so End is compared with the absolute x.
  const struct {
    const char* Task;
    float Swing;
    Vec3 End;
  } cases[] = {
      {R"({"FollowCurved": {"Target": "=Target", "_arriveDistance": 1}})", 0.3f, {0, 0, 6}},
      {R"({"FlyToTarget": {"Target": "=Target", "_minDistanceToEndPosition": 1, "_maxTimeToReachDestination": 4}})",
       1,
       {0, 0, 6}},
      {R"({"FlyAway": {"_maxEndDistance": 8, "_minDistanceToEndPosition": 1}})", 2, {3.4f, 0, 3.3f}},
      {R"({"Pivot": {"_speed": 4, "_stopMovementOnEnd": true}})", 3.5f, {4, 0, -4}}};
  for (const auto& [task, swing, end] : cases) {
    mob.GetMovementBehaviour()->Warp({0, 0, -4}, Vec3::forward);
    Start(mob, task, &hero);
    EXPECT_GT(std::abs(GetWidestSwing(mob)), swing) << task;
    EXPECT_LT(distanceBetween({std::abs(At(mob).x), 0, At(mob).z}, end), 1.2f) << task;
    mob.GetMovementBehaviour()->StopMovement();
    Simulate(0.1f);
  }
  EXPECT_TRUE(mob.GetMovementBehaviour()->GetAgent()->autoBraking);
}

TEST_F(AttackTasksTest, APivotTakesTheSideThatIsFree) {
  Hero& hero = AddHero({14, 0, 6});
  AICharacter& mob = AddMob({12.5f, 0, 0});
  Aim(mob, hero);
  mob.GetOrientationBehaviour()->SetIsActive(false);
  Start(mob, R"({"Pivot": {"_speed": 4}})");
  EXPECT_EQ(Finish(), Success);
  // The pivot moves 4 to the side, and from 12.5 the free side leads to 8.5 and not to 16.5. The
  // request after it allows only 1 unit of travel and no retries, so it has to fail.
  EXPECT_NEAR(At(mob).x, 8.5, 0.3);
  EXPECT_EQ(Ask(mob, R"({"Pivot": {"_maxTravelDistance": 1, "_retries": 0}})"), Failure);
}

// ---- Special moves

TEST_F(AttackTasksTest, ASwarmsMembersKeepTheirPlacesUntilTheirTurn) {
  Hero& hero = AddHero({});
  AICharacter& leader =
      AddMob({0, 0, 8},
             R"("PackBehaviour": {"_packMemberCount": 3, "_timeBetweenSpawn": 0, "_maxSpawnProjection": 2},
    "SwarmBehaviour": {"_minTimeBetweenAttacks": 0.1, "_maxTimeBetweenAttacks": 0.1})");
  Aim(leader, hero);
  const std::string prepare =
      R"({"PrepareSwarm": {"DesiredMembersToSpawn": 3, "ValidMembersToSpawn": "=Count"}})";
  // The first SummonPack brings the three members. The second has none left to bring, and its
  // failure becomes the result of the whole tree.
  Start(
      leader,
      prepare +
          R"(, "StartSwarm", {"Repeater": [{"SummonPack": {"MemberCountToSpawn": "=Count"}}], "times": 2})");
  EXPECT_EQ(Finish(), Failure);
  EXPECT_EQ(Variable<int>("Count"), 3);
  EXPECT_EQ(Ask(leader, prepare), Failure);

  AICharacter& member = *leader.GetPackBehaviour()->GetPackMembers().front();
  ASSERT_TRUE(SimulateUntil([&] { return member.IsActive(); }));
  // FollowSwarmOrigin keeps the member at its place while IsSwarmAttackReady is tried again and
  // again. The tree succeeds when the member's turn has come.
  Start(member, R"({"Selector": ["IsSwarmAttackReady", "FollowSwarmOrigin"], "abort": "Self"})");
  EXPECT_GT(TimeToSucceed(), 1);
  EXPECT_EQ(At(member), member.GetSwarmBehaviour()->AssignedSwarmAttack.AttackOrigin->position());
  leader.Kill();
  EXPECT_EQ(Ask(member, R"("IsSwarmCanceled")"), Success);
}

TEST_F(AttackTasksTest, AGroundPoundLandsWhereTheTargetStood) {
  Hero& hero = AddHero({0, 0, 7});
  AICharacter& mob = AddMob({});
  Aim(mob, hero);
  const std::string task = R"({"GroundPound": {"IsJumpReady": "=Flag", "_speedCurve": {"keys": [[0, 3]]}}})";
  Start(mob, task);
  Simulate(0.3f);
  EXPECT_EQ(At(mob), Vec3{});
  // The hero leaves before the jump is released. Landing near (0, 0, 7) shows that the spot was
  // fixed earlier and is not followed.
  hero.GetMovementBehaviour()->Warp({3, 0, 7});
  Variable<bool>("Flag") = true;
  EXPECT_EQ(Finish(1.5f), Success);
  EXPECT_LT(distanceBetween(At(mob), {0, 0, 7}), 1.5f);
  EXPECT_EQ(Ask(mob, task), Failure);
}

TEST_F(AttackTasksTest, HealingOverTimeAddsUpExactlyAndEndsAtFullHealth) {
  AICharacter& mob = AddMob({});
  Apply(Damage(35), mob);
  const std::string task = R"({"HealOverTime": {"HealthPercentageToHeal": 30, "TimeToHealInSeconds": 0.75}})";
  EXPECT_EQ(Ask(mob, task), Running);
  EXPECT_TRUE(mob.GetCharacterData()->IsImmuneToCrowdControls());
  EXPECT_EQ(Finish(), Success);
  // 100 - 35 + 30 = 95. The next run needs only 5 more at 40 per second, about 0.13 seconds, so it
  // must end within 0.2 instead of lasting the full 0.75.
  EXPECT_NEAR(mob.GetHealth(), 95, 0.01);
  Start(mob, task);
  EXPECT_EQ(Finish(0.2f), Success);
  EXPECT_FALSE(mob.GetCharacterData()->IsImmuneToCrowdControls());
}

TEST_F(AttackTasksTest, OverheatingSpinsAndAConcussionStuns) {
  AICharacter& mob = AddMob({});
  Start(mob, R"("Overheat")");
  Simulate(3.2f);
  // The spin comes to 1026 degrees in 3.2 seconds, and two full turns are taken off because the
  // angle is read within one turn.
  EXPECT_NEAR(mob.transform().rotation().eulerAngles().y, 1026 - 720, 3);
  Ask(mob, R"({"Concuss": {"ConcussDuration": "=Number"}})");
  EXPECT_TRUE(mob.IsStunned());
  EXPECT_NEAR(Variable<float>("Number"), 1.5, 0.5);
}

// ---- Shields

TEST_F(AttackTasksTest, AShieldBearerMovesWhenItsAllyHasGoneFarEnoughRound) {
  AddHero({});
  AICharacter &ally = AddMob({0, 0, 8}), &bearer = AddMob({0, 0, 6});
  Start(bearer,
        R"({"Shield": {"Target": "=Target", "AIContext": "=AIContext", "_minRadius": 3, "_maxRadius": 3}})",
        &ally);
  Simulate(1.2f);
  // The straight point between hero and ally at radius 3 would be (0, 0, 3), and the bearer stands
  // 1 beside it. An ally moving about 10 degrees round is not enough to make it follow, but a
  // quarter turn is. The last tolerance of 1.01 allows for the same sideways step.
  EXPECT_EQ(At(bearer), (Vec3{1, 0, 3}));
  ally.GetMovementBehaviour()->Warp({-1.4f, 0, 8});
  Simulate(0.2f);
  EXPECT_EQ(At(bearer), (Vec3{1, 0, 3}));
  ally.GetMovementBehaviour()->Warp({-8, 0, 0});
  Simulate(1.5f);
  EXPECT_LT(distanceBetween(At(bearer), {-3, 0, 0}), 1.01f);
}

TEST_F(AttackTasksTest, AShieldReportsHitsAndKeepsItsCoverWhileSomebodyIsThere) {
  AICharacter& bearer = AddMob({}, R"("/Shield": {"layer": 26, "BoxCollider": {}, "Cover": {},
    "HeavyShield": {"_cover": "#", "_coverArea": "#Behind"}, "/Behind": {"CoverArea": {}}})");
  HeavyShield& shield = *bearer.object().findBelow<HeavyShield>();
  // IsHeavyShieldHit fails until a hit is absorbed, and Idle keeps the tree alive until then.
  Start(bearer,
        R"({"Selector": [{"IsHeavyShieldHit": {"IsAbsorbingHit": "=Flag"}}, "Idle"], "abort": "Self"})");
  EXPECT_EQ(Finish(0.1f), Running);
  shield.AbsorbAttack(nullptr, {}, nullptr);
  EXPECT_EQ(Finish(0.1f), Success);

  // While somebody is in the cover area the task must refuse to change it. Once it has been left,
  // the same task succeeds and, with its default field, makes the area unavailable.
  shield.GetCoverArea()->Occupy();
  EXPECT_EQ(Ask(bearer, R"("IsShieldedCoverAreaOccupied")"), Success);
  EXPECT_EQ(Ask(bearer, R"("SetHeavyShieldCoverAreaAvailable")"), Failure);
  shield.GetCoverArea()->Leave();
  EXPECT_TRUE(shield.GetCoverArea()->IsAvailable());
  EXPECT_EQ(Ask(bearer, R"("SetHeavyShieldCoverAreaAvailable")"), Success);
  EXPECT_FALSE(shield.GetCoverArea()->IsAvailable());
}

TEST_F(AttackTasksTest, AnEnragedBeastWalksToTheBoulderAheadAndNotToTheOneBehind) {
  SceneObject *ahead = &AddWall({0, 0, 6}, {2, 2, 2}), *behind = &AddWall({0, 0, -4}, {2, 2, 2});
  // Both boulders get the same layer and parts, so only their position can decide. The one behind
  // is nearer, 4 against 6, and must still lose to the one the mob is facing.
  for (SceneObject* boulder : {ahead, behind}) {
    boulder->setLayer(LayerIds::HeavyDestructible);
    boulder->add<HittableInteractiveObject>();
    boulder->add<Body>().kinematic = true;
  }
  AICharacter& mob = AddMob({});
  Start(mob, R"({"MoveToHeavyDestructible": {"IsEnraged": "=Flag", "EnragedTarget": "=Other"}})");
  EXPECT_EQ(Finish(), Success);
  EXPECT_EQ(Variable<Ref<SceneObject>>("Other"), ahead);
  EXPECT_TRUE(Variable<bool>("Flag"));
  EXPECT_NEAR(At(mob).z, 1.9, 0.3);
}

}  // namespace
}  // namespace Tessarin
