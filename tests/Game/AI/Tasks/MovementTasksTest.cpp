/*
 * Moves computer-controlled characters by tasks written as JSON trees and checks where they end
 * up, how long they take and how the task ends. A test places its characters and walls, then hands
 * a tree and perhaps a target to Start, and lets simulated time run through Finish, TimeToSucceed
 * or SimulateUntil. Ask is the shorter way where a status is all that matters. Several tests note
 * a setting of the navigation agent beforehand, because a task may change it for its own run but
 * has to put it back however it ends.
 */
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Utilities/Scene/CameraUtils.h"
#include "engine/camera/Camera.h"
#include "engine/scene/Instantiate.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class MovementTasksTest : public TreeTaskTest {
 protected:
  static float Apart(const Component& one, const Component& other) {
    return distanceBetween(At(one), At(other));
  }
  static NavAgent& AgentOf(const CharacterBase& character) {
    return *character.GetMovementBehaviour()->GetAgent();
  }
  // Reads the camera of the fixture, so the answer follows the field of view and the position that
  // a test has given it.
  bool IsShown(const Component& character) const {
    return CameraUtils::IsPositionWithinVisibleBoundsWithSoftZone(*camera, At(character), -0.03f);
  }
};

TEST_F(MovementTasksTest, ThoseThatNeedATargetFailWithoutOne) {
  AICharacter& mob = AddMob({});
  // The quotes make each name a bare JSON string, a task with default settings, and Ask gets no
  // target object.
  for (const std::string task : {"Flank", "FollowTargetWithPreferredAreas", "MoveAround", "OscillateTowards",
                                 "MoveToward", "Flee", "MoveInCoverSequence", "MoveToNextFightArea"})
    EXPECT_EQ(Ask(mob, '"' + task + '"'), Failure) << task;
}

TEST_F(MovementTasksTest, AFlankerCirclesEitherWayRoundUntilItsTimeIsUp) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({});
  for (const bool isClockwise : {true, false}) {
    // Both rounds have to begin at the same spot, or the second would start from the side that the
    // first one reached.
    mob.GetMovementBehaviour()->Warp({0, 0, 5});
    Start(
        mob,
        std::string(
            R"({"Flank": {"Target": "=Target", "_maxExecutionTime": 1.5, "_useOrientationOverride": true, "_orientClockwise": )") +
            (isClockwise ? "true}}" : "false}}"),
        &hero);
    EXPECT_NEAR(TimeToSucceed(), 1.5f, 0.1f);
    EXPECT_NEAR(Apart(mob, hero), 5, 0.4f);
    // Clockwise has to end at x below -2 and the other way at x above 2. The factor turns the
    // first case round, so that -3 becomes 3 and one comparison serves both.
    EXPECT_GT(At(mob).x * (isClockwise ? -1 : 1), 2);
  }
  mob.GetMovementBehaviour()->Warp({0, 0, 1});
  EXPECT_EQ(Ask(mob, R"({"Flank": {"Target": "=Target"}})", &hero), Success);
}

TEST_F(MovementTasksTest, ABlockedFlankerTakesADetourAndGetsItsRadiusBack) {
  // Clockwise leads from positive z towards negative x, as the test before shows, so a wall at x
  // -3 stands in the way.
  AddWall({-3, 0, 6}, {1, 2, 6});
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 6});
  // A detour widens the agent. The exact value is kept because the checks below compare for
  // equality, not nearness.
  const float radius = AgentOf(mob).radius;
  Start(
      mob,
      R"({"Flank": {"Target": "=Target", "_isInfinite": true, "_useOrientationOverride": true, "_orientClockwise": true,
    "_minRetryTime": 0.3, "_minDistanceToTarget": 0}})",
      &hero);
  // This has to stop the test when it fails: without a widened radius the wait for the old one
  // would be over at once and prove nothing.
  ASSERT_TRUE(SimulateUntil([&] { return AgentOf(mob).radius > radius; }, 2));
  EXPECT_EQ(GetStatus(), Running);
  EXPECT_TRUE(SimulateUntil([&] { return AgentOf(mob).radius == radius; }));

  // One that stands can't time a detour, and here half of the way is the target itself.
  Abort();
  mob.GetMovementBehaviour()->Warp({-1.8f, 0, 6});
  Simulate(0.2f);
  EXPECT_EQ(
      Ask(mob,
          R"({"Flank": {"Target": "=Target", "_useOrientationOverride": true, "_orientClockwise": true}})",
          &hero),
      Success);
  // A flank that succeeds without going round must leave the radius alone as well.
  EXPECT_EQ(AgentOf(mob).radius, radius);
}

TEST_F(MovementTasksTest, AFollowerKeepsToTheNearerSideAndCatchesUp) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({5, 0, -5});
  const float angularSpeed = AgentOf(mob).angularSpeed;
  // At heel means in the quarter on the hero's positive x side and at most three units away. The
  // start at (5, 0, -5) doesn't count, as 5 isn't greater than 5 and the distance is about 7.1.
  const auto isAtHeel = [&] {
    const Vec3 offset = At(mob) - At(hero);
    return offset.x > std::abs(offset.z) && offset.length() <= 3;
  };
  Start(mob, R"({"FollowTargetWithPreferredAreas": {"Target": "=Target", "_maxDistanceFromTarget": 3}})",
        &hero);
  EXPECT_TRUE(SimulateUntil(isAtHeel));
  // Seven units are enough to make the condition false again: wherever the follower was at heel
  // before, it is now more than three units off, so the second wait needs a real chase.
  hero.GetMovementBehaviour()->Warp({0, 0, 7});
  EXPECT_TRUE(SimulateUntil(isAtHeel));
  Abort();
  // The task was aborted rather than finished, so this checks that the agent's turning speed comes
  // back on that way out too.
  EXPECT_EQ(AgentOf(mob).angularSpeed, angularSpeed);
}

TEST_F(MovementTasksTest, RandomPlacesKeepToTheirConeAndDistance) {
  Hero& hero = AddHero({-6, 0, 0});
  AICharacter& mob = AddMob({});
  AgentOf(mob).autoBraking = false;
  // Equal minimum and maximum leave just the direction to chance, so the distance can be checked
  // exactly while the angle gets an upper bound.
  Start(
      mob,
      R"({"MoveToRandomPosition": {"_moveMinDistance": 3, "_moveMaxDistance": 3, "_maxDirectionAngle": 30}})");
  EXPECT_EQ(Finish(), Success);
  EXPECT_NEAR(At(mob).length(), 3, 0.3f);
  EXPECT_LE(angleBetween(At(mob), Vec3::forward), 30);

  // With _isMovingAroundSelfOnly off the three units are measured from the target, which is why
  // the check takes the distance to the hero and not to the starting place.
  Start(
      mob,
      R"({"MoveToRandomPosition": {"Target": "=Target", "_isMovingAroundSelfOnly": false, "_moveMinDistance": 3,
    "_moveMaxDistance": 3, "_maxDirectionAngle": 40}})",
      &hero);
  EXPECT_EQ(Finish(), Success);
  EXPECT_NEAR(Apart(mob, hero), 3, 0.3f);

  // The braces stay open so that the second call can add a setting. Without a reachable place the
  // task keeps Running by default, and it fails when _failureIfNoDestinationFound is set.
  const std::string tooFar = R"({"MoveToRandomPosition": {"_moveMinDistance": 50, "_moveMaxDistance": 50)";
  EXPECT_EQ(Ask(mob, tooFar + "}}"), Running);
  EXPECT_EQ(Ask(mob, tooFar + R"(, "_failureIfNoDestinationFound": true}})"), Failure);

  // A character that is held up gives up.
  Start(
      mob,
      R"({"SetCanMove": {"CanMove": false}}, {"MoveToRandomPosition": {"_moveMinDistance": 2, "_moveMaxDistance": 2}})");
  // SetCanMove comes first in the same tree, so the walk starts with a character that can't take a
  // step. It has to end in Failure instead of staying Running.
  EXPECT_EQ(Finish(1), Failure);
}

TEST_F(MovementTasksTest, AConeLeadsAheadOrBack) {
  AICharacter& mob = AddMob({});
  Start(mob, R"({"MoveInFrontalCone": {"_maxRayDistance": 3, "_coneAngle": 40, "_isBackwards": true}})");
  EXPECT_EQ(Finish(), Success);
  // Three units straight back reach z -3, and 20 degrees to either side still reach about -2.8,
  // while 40 degrees to one side would give just -2.3.
  EXPECT_LT(At(mob).z, -2.5f);
  mob.GetMovementBehaviour()->Warp({});
  // Unlike MoveToRandomPosition, which waits by default, this task fails at once when it finds no
  // place at the distance asked for.
  EXPECT_EQ(Ask(mob, R"({"MoveInFrontalCone": {"_minRayDistance": 40, "_maxRayDistance": 50}})"), Failure);
}

TEST_F(MovementTasksTest, APatrolComesRoundAndStartsAfreshInTheNextLife) {
  AICharacter& mob = AddMob({-8, 0, 0});
  Start(
      mob,
      R"({"Patrol": {"_minWaitTime": 0.1, "_maxWaitTime": 0.1, "_minWaypointDistance": 2, "_maxWaypointDistance": 2}})");
  // The tree is started once, before the loop. The second round expects the patrol around (8, 0,
  // 0), where the character was spawned again, so the task must forget the waypoints of its former
  // life.
  for (const Vec3 home : {Vec3{-8, 0, 0}, Vec3{8, 0, 0}}) {
    float farthest = 0;
    EXPECT_TRUE(SimulateUntil(
        [&] {
          farthest = std::max(farthest, distanceBetween(At(mob), home));
          // Being near home counts only after the patrol has been more than two units away,
          // otherwise the first moment would already pass.
          return farthest > 2 && distanceBetween(At(mob), home) < 0.3f;
        },
        6));
    // This is about 2.55, the diagonal of a square with sides of 1.8, so the farthest point may
    // lie between 2.25 and 2.85.
    EXPECT_NEAR(farthest, 1.8f * std::numbers::sqrt2_v<float>, 0.3f);
    // The second pass ends with a new life as well, and the checks after the loop use it.
    mob.Despawn();
    Spawn(mob, {8, 0, 0});
  }

  // The collision has to come during a walk, not during the pause at a waypoint. The character
  // then stands in for its own ally.
  ASSERT_TRUE(SimulateUntil([&] { return mob.GetMovementBehaviour()->IsMoving(); }));
  mob.OnAllyCollided(mob);
  EXPECT_EQ(Finish(0.1f), Failure);
  EXPECT_EQ(Ask(mob, R"({"Patrol": {"_minWaypointDistance": 50, "_maxWaypointDistance": 50}})"), Failure);
  mob.CanPatrol = false;
  EXPECT_EQ(Ask(mob, R"("Patrol")"), Failure);
}

TEST_F(MovementTasksTest, CirclingFollowsItsRadiusAndFailsAtAWall) {
  AddWall({0, 0, -4}, {1, 2, 5});
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 5});
  // The curve's single key holds the radius at 3, so the character, who starts five units away,
  // has to draw in by two.
  Start(mob, R"({"MoveAround": {"Target": "=Target", "_moveTime": 1.5, "_radius": {"keys": [[0, 3]]}}})",
        &hero);
  EXPECT_NEAR(TimeToSucceed(), 1.5f, 0.1f);
  EXPECT_NEAR(Apart(mob, hero), 3, 0.5f);
  Start(mob, R"({"MoveAround": {"Target": "=Target", "_moveTime": 9, "_useCurrentDistanceAsRadius": true}})",
        &hero);
  // Running out of time ends in Success, as the first half shows, and nine seconds are plenty, so
  // this Failure comes from the wall on the far side of the hero.
  EXPECT_EQ(Finish(), Failure);
}

TEST_F(MovementTasksTest, WeavingLeadsToBothSidesAndOnwards) {
  Hero& hero = AddHero({0, 0, 12});
  AICharacter& mob = AddMob({});
  // The curve falls from 3 to -3 over 0.6 and climbs back over the next 0.6. A full swing thus
  // takes 1.2, which fits into the 1.5 that one wait below allows.
  Start(
      mob,
      R"({"OscillateTowards": {"Target": "=Target", "_oscillationCurve": {"keys": [[0, 3], [0.6, -3]], "wrap": "PingPong"}}})",
      &hero);
  const auto drifts = [&](float side) {
    return SimulateUntil([&] { return AgentOf(mob).velocity().x * side > 1; }, 1.5f);
  };
  // The operands run from left to right and each lets time pass, so the drift has to change sides
  // in this order.
  EXPECT_TRUE(drifts(1) && drifts(-1) && drifts(1) && drifts(-1));
  EXPECT_GT(At(mob).z, 3);
}

TEST_F(MovementTasksTest, ThereAndHomeAgain) {
  Hero& hero = AddHero({4, 0, 0});
  AICharacter& mob = AddMob({});
  Start(
      mob,
      R"({"MoveToward": {"Target": "=Target", "_shouldStopOnArrival": true, "_maxDistanceToReachArrival": 1.5}})",
      &hero);
  EXPECT_EQ(Finish(), Success);
  EXPECT_NEAR(Apart(mob, hero), 1.5f, 0.3f);
  // The position lies seven units up and the tolerance is 0.3, so a walker can succeed only if
  // that height is disregarded. MoveToSpawnPosition then follows in the same tree.
  Start(
      mob,
      R"({"MoveToward": {"_isUsingPosition": true, "TargetPosition": [0, 7, -2], "_shouldStopOnArrival": true, "_maxDistanceToReachArrival": 0.3}},
    "MoveToSpawnPosition")");
  EXPECT_EQ(Finish(), Success);
  EXPECT_LT(At(mob).length(), 0.3f);
  EXPECT_LT(angleBetween(mob.transform().forward(), Vec3::forward), 1);
}

TEST_F(MovementTasksTest, AFugitiveRunsUntilItIsCornered) {
  Hero& hero = AddHero({8, 0, 8});
  AICharacter& mob = AddMob({10, 0, 10});
  Start(mob,
        R"({"Flee": {"Target": "=Target", "_lookaheadRadius": 0.9, "_forceRunAwayFromTargetOnStart": true,
    "_canTimeoutIfImmobile": true, "_maxImmobileTime": 0.2}})",
        &hero);
  EXPECT_EQ(Finish(), Failure);
  // They start about 2.8 apart, so this shows that the character ran a good way before standing
  // still for 0.2 ended the task.
  EXPECT_GT(Apart(mob, hero), 8);
}

TEST_F(MovementTasksTest, ACompanionLeavesOnTheLongestWayOrStraightAhead) {
  // A narrow field of view shrinks the visible ground, so a few units of walking lead out of it.
  camera->setFieldOfView(25);
  Companion& companion = Summon({-2, 0, 0});
  Start(companion, R"({"LeaveScreen": {"_maxTimeToLeave": 5}})");
  EXPECT_EQ(Finish(), Success);
  EXPECT_FALSE(IsShown(companion));
  // The companion starts at x -2, nearer to the left border, yet has to leave on the right.
  EXPECT_GT(At(companion).x, 2);

  // Now it faces left from the same place, and the other task has to follow its gaze instead of
  // the longer way.
  companion.GetMovementBehaviour()->Warp({-2, 0, 0}, -Vec3::right);
  Start(companion, R"("LeaveScreenInFieldOfView")");
  EXPECT_EQ(Finish(), Success);
  EXPECT_FALSE(IsShown(companion));
  EXPECT_LT(At(companion).x, -3);
  EXPECT_TRUE(AgentOf(companion).autoBraking);

  companion.GetMovementBehaviour()->Warp({});
  Start(companion, R"({"LeaveScreen": {"_maxTimeToLeave": 0.2}})");
  // The time allowed for leaving is too short for the way from the middle, and running out of it
  // is a Failure here, unlike in Flank and MoveAround.
  EXPECT_EQ(Finish(0.4f), Failure);
}

TEST_F(MovementTasksTest, ACompanionBeforeAWallLeavesToItsSideAndWithoutABorderGoesHome) {
  camera->setFieldOfView(25);
  AddWall({-9, 0, 0}, {12, 2, 4});
  Companion& companion = Summon({1, 0, 0});
  // Summoning at x 1 and warping afterwards keeps the spawn place apart from the place where the
  // walk begins. The end of the test needs that difference.
  companion.GetMovementBehaviour()->Warp({-1, 0, 0}, -Vec3::right);
  Start(companion, R"({"LeaveScreenInFieldOfView": {"_maxTimeToLeave": 5}})");
  EXPECT_TRUE(SimulateUntil([&] { return !IsShown(companion); }));
  EXPECT_LT(At(companion).x, -1);

  // The camera now looks at a far-off place, so there is no border for the companion to head for,
  // and it goes to where it was summoned.
  camera->transform().setPosition({80, 14, -6});
  Start(companion, R"({"LeaveScreenInFieldOfView": {"_maxTimeToLeave": 5}})");
  EXPECT_EQ(Finish(), Success);
  EXPECT_LT(distanceBetween(At(companion), {1, 0, 0}), 0.3f);
}

TEST_F(MovementTasksTest, ABossWalksItsExitPathUnharmed) {
  // The second waypoint is raised by one unit. The boss is expected at height 0 below it, so
  // arriving mustn't depend on the waypoint's height.
  write("test/Area.json", R"({"BossFightArea": {"_exitPaths": ["#Path"], "_exitsToRestArea": true},
    "/Path": {"BossFightPath": {"_waypoints": ["#First", "#Second"]},
      "/First": {"position": [3, 0, 0], "BossFightWaypoint": {}}, "/Second": {"position": [3, 1, 3], "BossFightWaypoint": {}}}})");
  const AssetUse file = AssetUse::of("test/Area.json");
  BossFightArea& area = instantiate(*file.get<BossFightArea>());
  auto& fight = SceneObject::create("Fight").add<BossFightController>();
  AddHero({3, 0, -5});
  AICharacter& boss = AddMob({});
  // The task's JSON names no fight, so the fight is made known through the characters before the
  // first Ask.
  GetCharacters().SetBossFightController(&fight);
  const std::string task = R"({"MoveToNextFightArea": {"IsEndOfLoop": "=Flag"}})";

  // An area without exit paths comes first and has to fail before the boss takes a step.
  fight.ActiveArea = &SceneObject::create("Dead end").add<BossFightArea>();
  EXPECT_EQ(Ask(boss, task), Failure);

  fight.ActiveArea = &area;
  int completions = 0;
  area.GetRandomExitPath()->OnPathCompleted.add(&boss, [&] { ++completions; });
  EXPECT_EQ(Ask(boss, task), Running);
  // Damage is refused while the boss walks and accepted again at the end of the test, so the
  // protection has to be lifted when the task ends.
  EXPECT_FALSE(Apply(Damage(1), boss));
  EXPECT_EQ(Finish(), Success);
  EXPECT_EQ(completions, 1);
  EXPECT_TRUE(Variable<bool>("Flag"));
  EXPECT_LT(distanceBetween(At(boss), {3, 0, 3}), 0.3f);
  // The last stretch leads along positive z, but the hero stands at negative z. The boss therefore
  // has to turn round on arrival, to within about 18 degrees of him.
  EXPECT_LT(boss.transform().forward().z, -0.95f);
  EXPECT_TRUE(AgentOf(boss).autoBraking);
  EXPECT_TRUE(Apply(Damage(1), boss));
}

}  // namespace
}  // namespace Tessarin
