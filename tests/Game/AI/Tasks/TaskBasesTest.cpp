/*
 * Checks the parts that tasks are built from: the speed of a move, turning, the test for a valid
 * target, the choice of a facing and the comparison of numbers. Where a task is needed,
 * AddMobWithTree writes a tree that waits for 0.3 before the task, and the test uses that pause to
 * arrange targets. The facing delegates and CompareOperation are called directly. The two task
 * classes defined here are named by those trees and instantiated for reflection at the end.
 */
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/AI/Tasks/CompareOperation.h"
#include "Game/AI/Tasks/Move.h"
#include "Game/AI/Tasks/RotateTowards.h"
#include "engine/navigation/NavAgent.h"
#include "engine/trees/TreeRunner.h"
#include "support/FightTest.h"

namespace Tessarin::TaskBases {

// Walks five units at right angles to its target, and runs until it is ended.
class StepAside : public Move {
  // The perpendicular is added without a factor, so it already has its length of five. From the
  // origin, with the hero at (8, 0, 0), it leads to (0, 0, -5).
  void onStart() override {
    Move::onStart();
    SetDestination(transform().position() + GetTargetPerpendicular() * 5, false);
  }
};

// A failed check ends the sequence around it, while a successful one lets the next task start.
// That is how a test reads the answer.
class IsAimingAtValidTarget : public ConditionalWithTarget {
  TreeStatus onUpdate() override { return successIf(IsTargetedCharacterValid()); }
};

// The hero stands at x 8, so a mob at the origin sees him at a yaw of 90 degrees, the number that
// the expected angles start from.
class TaskBasesTest : public FightTest {
 protected:
  // A mob at the origin that runs one task, with the hero as the global object.
  AICharacter& AddMobWithTree(const std::string& root) {
    // The trees read this global as =HeroGameObject. A test that wants another object there must
    // set it after this call, which overwrites it.
    TreeGlobals::HeroGameObject.value() = &hero.object();
    // A test may add several mobs, so every tree gets a file name of its own.
    const std::string key = "test/Tree" + std::to_string(++_trees);
    write(key + ".json",
          R"({"type": "BehaviorTree", "root": {"Sequence": [{"Wait": {"seconds": 0.3}}, )" + root + "]}}");
    // Without repeats the tree has no active tasks once its sequence has ended, and IsThinking
    // relies on that.
    AICharacter& mob =
        AddMob({}, R"("TreeRunner": {"repeats": false}, "AICharacter": {"_baseTree": "@)" + key + "\"}");
    return mob;
  }
  static bool IsThinking(const AICharacter& mob) { return mob.GetBehaviorTree()->hasActiveTasks(); }
  static float GetYaw(const Component& character) {
    return signedAngle(Vec3::forward, character.transform().forward(), Vec3::up);
  }

  Hero& hero = AddHero({8, 0, 0});

 private:
  int _trees = 0;
};

TEST_F(TaskBasesTest, AMoveRunsAtItsCurvesSpeedAndPutsEverythingBack) {
  AICharacter& mob = AddMobWithTree(
      R"({"StepAside": {"Target": "=HeroGameObject", "_accelerationCurve": {"keys": [[0, 0.5]]}}})");
  const MovementBehaviour& movement = *mob.GetMovementBehaviour();
  // The wait takes 0.3 of this, which leaves the move about half a second.
  Simulate(0.8f);
  // The curve gives 0.5 of the usual speed of 4. The speed has to be 4 again once the tree is
  // stopped from outside.
  EXPECT_EQ(movement.GetBaseSpeed(), 2);
  EXPECT_EQ(movement.GetSteeringTarget(), (Vec3{0, 0, -5}));
  mob.GetBehaviorTree()->stop();
  EXPECT_EQ(movement.GetBaseSpeed(), 4);
  EXPECT_FALSE(movement.IsUsingNavMeshPath());
}

TEST_F(TaskBasesTest, RotateTowardsTurnsByItsStepUntilItFacesTheTargetWithItsOffset) {
  AICharacter& mob = AddMobWithTree(
      R"({"RotateTowards": {"Target": "=HeroGameObject", "DegreesOffset": -30, "SharedMaxLookAtRotationDelta": 20}})");
  const bool wasOriented = mob.GetOrientationBehaviour()->IsActive();
  ASSERT_TRUE(SimulateUntil([&] { return GetYaw(mob) > 1; }));
  // The first turn that shows is a whole step of 20 degrees, so the step isn't scaled by the
  // length of a frame.
  EXPECT_NEAR(GetYaw(mob), 20, 0.1);
  EXPECT_FALSE(mob.GetOrientationBehaviour()->IsActive());
  // While the task turns the character, neither the orientation behaviour nor the agent may turn
  // it as well.
  EXPECT_EQ(mob.GetMovementBehaviour()->GetAgent()->angularSpeed, 0);

  ASSERT_TRUE(SimulateUntil([&] { return !IsThinking(mob); }));
  // The hero is at 90 degrees and the offset takes 30 away, so 60 is reached in three steps of 20.
  EXPECT_NEAR(GetYaw(mob), 60, 0.5);
  EXPECT_EQ(mob.GetOrientationBehaviour()->IsActive(), wasOriented);
}

TEST_F(TaskBasesTest, RotateTowardsHeroNeedsAValidTargetButTurnsToTheHeroOfTheContext) {
  TreeGlobals::AIContext.value() = std::make_shared<AIContext>(AIContext{camera, &hero});
  AICharacter& mob =
      AddMobWithTree(R"({"RotateTowardsHero": {"Target": "=HeroGameObject", "AIContext": "=AIContext",
                                        "_alwaysRotate": true, "_maxLookAtRotationDelta": 45}})");
  const AICharacter& other = AddMob({-8, 0, 0});
  // The target is now a mob at yaw -90 while the context still holds the hero at 90, so the result
  // tells which of the two is faced. The wait in the tree leaves time for this change.
  TreeGlobals::HeroGameObject.value() = &other.object();
  Simulate(0.7f);
  EXPECT_NEAR(GetYaw(mob), 90, 0.1);
  // Two steps of 45 have brought it round, but _alwaysRotate keeps the task running until its
  // target is no longer valid.
  EXPECT_TRUE(IsThinking(mob));
  other.GetOwnTarget()->SetIsValid(false);
  Simulate(0.1f);
  EXPECT_FALSE(IsThinking(mob));
}

TEST_F(TaskBasesTest, AConditionalsTargetIsValidOnlyWhileTheCharacterAims) {
  for (const bool aims : {false, true}) {
    // Idle goes on running once the conditional has succeeded, so a mob that still thinks after
    // 0.5 stands for Success and one that has stopped stands for Failure.
    AICharacter& mob = AddMobWithTree(R"({"IsAimingAtValidTarget": {"Target": "=HeroGameObject"}}, "Idle")");
    if (aims) mob.GetTargetingBehaviour()->SetTarget(hero.GetOwnTarget().get());
    Simulate(0.5f);
    EXPECT_EQ(IsThinking(mob), aims);
  }
}

TEST_F(TaskBasesTest, TheFacingDelegatesChooseBetweenTheWayAndTheTarget) {
  AICharacter& mob = AddMob({});
  MovementBehaviour& movement = *mob.GetMovementBehaviour();
  // Sets up a facing and, if given, a way to walk, and returns the yaw that the delegate picks.
  // The stop clears the destination of the call before, so an empty way really means standing
  // still.
  const auto yawBy = [&](const RotateTowardsDelegateBase& delegate, float facing, std::optional<float> way) {
    mob.transform().setRotation(Quaternion::about(Vec3::up, facing));
    movement.StopMovement();
    if (way) movement.MoveToDestination(Quaternion::about(Vec3::up, *way) * Vec3{0, 0, 5});
    return roundToInt(delegate.ComputeRotation(mob.transform(), &hero.object(), movement).eulerAngles().y);
  };
  const SideStepDelegate sideStep;
  // The hero is at 90. He is faced if the way runs at right angles to him and the character
  // already looks nearly at him: 15 degrees off is near enough, 25 isn't. A way of 169 or 191 is
  // 11 degrees from the right angle and wins over him.
  EXPECT_EQ(yawBy(sideStep, 75, 180), 90);
  EXPECT_EQ(yawBy(sideStep, 65, 180), 180) << "it looks too far away from the target";
  EXPECT_EQ(yawBy(sideStep, 90, 169), 169);
  EXPECT_EQ(yawBy(sideStep, 90, 191), 191);
  EXPECT_EQ(yawBy(sideStep, 30, {}), 30);
  EXPECT_EQ(yawBy(FaceForwardDelegate(), 30, 200), 200);
  EXPECT_EQ(yawBy(FaceForwardDelegate(), 30, {}), 30);
}

TEST(CompareOperationTest, EachOperatorAnswersForLessEqualAndGreater) {
  // The three digits answer for 1, 2 and 3 against the threshold 2, so "011" stands for at least
  // and "100" for less. The position in the list is cast to the operator, so the order must match
  // the enum. The last entry holds for none.
  const char* const expected[] = {"010", "011", "110", "001", "100", "000"};
  for (int op = 0; const char* answers : expected) {
    std::string got;
    for (const int difference : {1, 2, 3})
      got += CompareOperation::CompareDifferenceToThreshold(difference, 2, static_cast<CompareOperator>(op))
                 ? '1'
                 : '0';
    EXPECT_EQ(got, answers) << op;
    ++op;
  }
}

}  // namespace Tessarin::TaskBases

template struct reflect::Class<Tessarin::TaskBases::StepAside, Tessarin::Move>;
template struct reflect::Class<Tessarin::TaskBases::IsAimingAtValidTarget, Tessarin::ConditionalWithTarget>;
