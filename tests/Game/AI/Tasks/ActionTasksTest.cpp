/*
 * Runs single behaviour tree tasks, given as JSON, on characters in a simulated scene and checks
 * the status they return and the state they leave behind. A test first places its characters. It
 * then uses Ask where one answer is enough, or Start followed by Finish or TimeToSucceed where the
 * task needs time. The character passed last to Ask or Start fills the tree's Target variable, and
 * a field such as "=Other" ties a task to a variable that the test reads or writes through
 * Variable. State stays on the characters between calls, so later steps in a test build on earlier
 * ones.
 */
#include "Game/AI/Behaviours/GrenadierBehaviour.h"
#include "Game/AI/Behaviours/LightReactionBehaviour.h"
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "Game/Combat/CriticalArea.h"
#include "engine/camera/Camera.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class ActionTasksTest : public TreeTaskTest {};

TEST_F(ActionTasksTest, FindTargetHesitatesOverANewTargetAndScansOnlyNowAndThen) {
  Hero& hero = AddHero({0, 0, 5});
  AICharacter& mob = AddMob({});
  // The Inverter turns the success of FindTarget into a failure, which is what ends the Repeater.
  // The search is thus repeated until the hero has been found, however many attempts that takes.
  Start(mob,
        R"({"Repeater": [{"Inverter": [{"FindTarget": {"Target": "=Target"}}]}], "untilFailure": true})");
  Finish();
  EXPECT_EQ(Variable<Ref<SceneObject>>("Target"), &hero.object());

  for (const auto& [fields, seconds] :
       {std::pair{R"("TargetingDelay": 0.5)", 0.55}, {R"("FramesToSkipUntilTargetScan": 5)", 0.2}}) {
    // The previous run left the hero as the target. Only a cleared target is new again and brings
    // the delay back.
    mob.GetTargetingBehaviour()->ClearTarget();
    // Idle keeps the tree running while FindTarget fails, and the Self abort lets FindTarget be
    // tried again meanwhile. Without Idle the Selector would fail on the first attempt.
    Start(mob, std::string(R"({"Selector": [{"FindTarget": {"Target": "=Target", )") + fields +
                   R"(}}, "Idle"], "abort": "Self"})");
    EXPECT_NEAR(TimeToSucceed(), seconds, 0.03) << fields;
  }
}

// From the mob the companion is 17 away and the hero about 20.8 (17 along x, 12 along z). After
// ForgetTarget neither is found at the normal range. With CanForgetTarget off the hero is taken
// although farther away, and a debug range of 25 covers both, so the nearer companion wins.
TEST_F(ActionTasksTest, WhoeverMayNotForgetGoesFromALostCompanionToTheHero) {
  Hero& hero = AddHero({12, 0, 12});
  Companion& companion = Summon({12, 0, 0});
  AICharacter& mob = AddMob({-5, 0, 0});
  Aim(mob, companion);
  EXPECT_EQ(Ask(mob, R"({"ForgetTarget": {"Target": "=Target"}}, {"FindTarget": {"Target": "=Target"}})",
                &companion),
            Failure);
  EXPECT_EQ(Ask(mob, R"({"FindTarget": {"Target": "=Target", "CanForgetTarget": false}})"), Success);
  EXPECT_EQ(GetTargetOf(mob), &hero);
  EXPECT_EQ(
      Ask(mob,
          R"({"FindTarget": {"Target": "=Target", "_shouldUseDebugRange": true, "_debugMaxRange": 25}})"),
      Success);
  EXPECT_EQ(GetTargetOf(mob), &companion);
}

TEST_F(ActionTasksTest, AnAlarmReachesTheNearestAlliesOnceAndIsNotPassedOn) {
  Hero& hero = AddHero({0, 0, 8});
  AICharacter &mob = AddMob({}), &far = AddMob({2.5f, 0, 0}), &near = AddMob({-1, 0, 0});
  Aim(mob, hero);
  // Nobody carries the tag Pack, so nobody is alerted. This failure must not use up the alarm, as
  // the next broadcast still has to reach an ally.
  EXPECT_EQ(Ask(mob, R"({"BroadcastTargetToAllies": {"_requiredTags": ["Pack"]}})"), Failure);
  // The first round alerts only the ally 1 away, since the limit is one. The second round fails
  // and must not move on to the ally 2.5 away, which is why the far one is checked for having no
  // target.
  Start(mob, R"({"Repeater": [{"BroadcastTargetToAllies": {"MaxBroadcastedAllies": 1}}], "times": 2})");
  EXPECT_EQ(Finish(), Failure);
  EXPECT_EQ(GetTargetOf(near), &hero);
  EXPECT_TRUE(near.IsAlerted());
  EXPECT_EQ(GetTargetOf(far), nullptr);

  const std::string passOn =
      R"({"BroadcastTargetToAllies": {"BroadcastRadius": 5, "_convertToNaturalAcquisitionOnEnd": true}})";
  // A target received through an alarm may not be passed on, so the first attempt fails. When that
  // attempt ends, the conversion makes the target count as the ally's own, and the same task then
  // succeeds. The far ally is 3.5 away, within the radius of 5.
  EXPECT_EQ(Ask(near, passOn), Failure);
  EXPECT_EQ(Ask(near, passOn), Success);
  EXPECT_EQ(GetTargetOf(far), &hero);
}

TEST_F(ActionTasksTest, ATreeThatStartsAnewRaisesTheAlarmAgain) {
  Hero& hero = AddHero({0, 0, 8});
  AICharacter &mob = AddMob({}), &ally = AddMob({2, 0, 0});
  Aim(mob, hero);
  EXPECT_EQ(Ask(mob, R"("BroadcastTargetToAllies")"), Success);
  ally.GetTargetingBehaviour()->ClearTarget();
  // Abort and start rerun the tree that is already there instead of building one from JSON, so
  // this covers what the task remembers between runs. The ally's target was cleared before, so
  // only a second alarm can restore it.
  Abort();
  mob.GetBehaviorTree()->start();
  EXPECT_EQ(Finish(), Success);
  EXPECT_EQ(GetTargetOf(ally), &hero);
}

TEST_F(ActionTasksTest, FocusingBeginsAnewWhenTheTargetLeavesTheLine) {
  Hero& hero = AddHero({0, 0, 5});
  Start(AddMob({}),
        R"({"FocusTarget": {"Target": "=Target", "DetectionDelay": 0.5, "DetectionLayerMask": 512}})", &hero);
  // 0.4 of the 0.5 seconds have passed when the hero steps aside. If the time were merely paused,
  // about 0.1 would remain after the return, but the full delay is expected again.
  Simulate(0.4f);
  hero.GetMovementBehaviour()->Warp({2, 0, 5});
  Simulate(0.2f);
  hero.GetMovementBehaviour()->Warp({0, 0, 7});
  EXPECT_NEAR(TimeToSucceed(), 0.55, 0.03);
}

TEST_F(ActionTasksTest, TargetsAreHandedAroundThroughLocks) {
  Hero& hero = AddHero({0, 0, 5});
  Companion& companion = Summon({5, 0, 0});
  AICharacter &mob = AddMob({}), &other = AddMob({-3, 0, 0});
  Ask(mob, R"("LockTarget", {"OverrideTarget": {"NewTarget": "=Target", "SharedTarget": "=Other"}})",
      &companion);
  EXPECT_EQ(Variable<Ref<SceneObject>>("Other"), &companion.object());
  EXPECT_TRUE(mob.GetTargetingBehaviour()->IsTargetLocked());
  // The three tasks lock, unlock and then toggle with default fields, which must leave the target
  // unlocked.
  Ask(mob, R"({"ToggleTargetLock": {"_isTargetLocked": true}}, "UnlockTarget", "ToggleTargetLock")");
  EXPECT_FALSE(mob.GetTargetingBehaviour()->IsLocked());

  Aim(other, companion);
  // Both mobs are after the companion by now, one through OverrideTarget and the other through
  // Aim. One RedirectAggro run by the companion has to move both to the hero.
  EXPECT_EQ(Ask(companion, R"({"RedirectAggro": {"Target": "=Target"}})", &hero), Success);
  EXPECT_EQ(GetTargetOf(mob), &hero);
  EXPECT_EQ(GetTargetOf(other), &hero);

  Start(companion, R"({"SwitchAggroToTarget": {"Target": "=Target", "NewAttackerOfTarget": "=Other"}})",
        &mob);
  // Start fills only Target, here the mob, so the new attacker is put into Other by hand before
  // Finish runs the tree on.
  Variable<Ref<SceneObject>>("Other") = &companion.object();
  EXPECT_EQ(Finish(), Success);
  EXPECT_EQ(GetTargetOf(mob), &companion);
}

TEST_F(ActionTasksTest, TasksFailWithoutWhatTheyNeed) {
  AddHero({9, 0, 9});
  AICharacter& mob = AddMob({});
  // Each name becomes a quoted JSON string, which is a task with default fields. The hero is in
  // the scene, but the mob has not been given it as a target.
  for (const std::string task :
       {"FocusTarget", "OverrideTarget", "RedirectAggro", "SwitchAggroToTarget", "TagAlong",
        "SetIsCriticalAreaActive", "ExecuteAbility", "SpawnHoldableProjectiles", "MoveInChargeRange", "Lunge",
        "HeavyCharge", "FollowCurved", "FlyToTarget", "GroundPound", "Shield", "IsHeavyShieldHit",
        "SetHeavyShieldCoverAreaAvailable", "IsSwarmCanceled", "MoveToHeavyDestructible"})
    EXPECT_EQ(Ask(mob, '"' + task + '"'), Failure) << task;
  EXPECT_EQ(Ask(mob, R"({"PlayAnimation": {"AnimationClip": "Climb"}})"), Failure);
}

TEST_F(ActionTasksTest, WaitsLastAsLongAsTheySay) {
  AICharacter& mob = AddMob({});
  // Expected times lie a little above the configured ones, such as 0.55 for 0.5 and 0.8 for 0.75.
  // Concuss gets equal bounds so that its duration is fixed.
  const std::pair<const char*, double> cases[] = {
      {R"("WaitWindDown")", 1},
      {R"("InterruptAbility")", 0.3},
      {R"({"WaitAbilityDuration": {"AbilityDuration": 0.05}})", 0.067},
      {R"({"Concuss": {"_minConcussDuration": 0.5, "_maxConcussDuration": 0.5}})", 0.55},
      {R"({"PlayAnimation": {"AnimationType": "Ability", "AnimationClip": "Ability1", "OverrideDuration": true, "OverridenDuration": 0.75}})",
       0.8}};
  for (const auto& [task, seconds] : cases) {
    Start(mob, task);
    EXPECT_NEAR(TimeToSucceed(), seconds, 0.04) << task;
  }
}

TEST_F(ActionTasksTest, SelfDamageGoesThroughImmunityEachTimeAndEndsAWaitForIt) {
  AICharacter& mob = AddMob({});
  // The Repeater has no limit of its own, so the Race can only be won by UntilHealthLoss, once
  // half of the 100 health is gone.
  Start(mob, R"({"SetIsImmuneToEffects": {"IsImmuneToEffects": true}},
    {"Race": [{"UntilHealthLoss": {"HealthDifferencePercentage": 0.5}}, {"Repeater": ["DamageSelf"]}]})");
  EXPECT_EQ(Finish(), Success);
  EXPECT_EQ(mob.GetHealth(), 50);
  // The counter starts at 1 from the tree above and goes 0, 0, 1. If the second release took it to
  // -1, the last task would leave 0 instead of 1.
  Ask(mob,
      R"("SetIsImmuneToEffects", "SetIsImmuneToEffects", {"SetIsImmuneToEffects": {"IsImmuneToEffects": true}})");
  EXPECT_EQ(mob.GetCharacterData()->GetIsImmuneToEffectsCounter(), 1);
}

TEST_F(ActionTasksTest, SettersReachTheirParts) {
  write("test/EffectTags.json", R"({"type": "EffectTagDatabase", "_templates": ["@test/Stun"]})");
  write("test/Stun.json", R"({"type": "EffectTagTemplate", "Id": "Stun"})");
  AICharacter& mob = AddMob({}, R"("GrenadierBehaviour": {}, "LightReactionBehaviour": {},
    "/Belly": {"Body": {}, "SphereCollider": {}, "CriticalArea": {}})");
  Apply(Tag("Wet", 5), mob);
  // The tasks run in order and the tree succeeds only if none of them fails, so this one result
  // covers them all. The effects on the mob are checked one by one below.
  EXPECT_EQ(
      Ask(mob,
          R"({"SetGrenadierBehaviour": {"TargetingRadius": 2}}, "SetLightReaction", "SetCanTriggerDamagedAnimation",
    {"SetIsImmuneToEffects": {"ClearTemporaryEffects": true}}, {"SetEffectTagImmunity": {"_tags": ["Stun"]}},
    {"SetOrientation": {"_lookAtOffsetInDegrees": 10, "_data": {"LookAtMode": "Position", "LookAtPosition": [3, 4],
                                                                "IsGivingControlToTargetingBehaviour": false}}},
    {"ModifyContextualSpeed": {"_speedModificationType": "Add", "SpeedPercentage": 0.5}},
    {"ModifyContextualSpeed": {"_speedModificationType": "Remove", "SpeedPercentage": 0.125}},
    {"OverrideMovementState": {"_state": "Sprinting"}}, {"SetIsCriticalAreaActive": {"_isCriticalAreaActive": true}})"),
      Success);

  EXPECT_FALSE(mob.object().find<GrenadierBehaviour>()->UseExactTarget);
  EXPECT_FALSE(mob.GetLightReactionBehaviour()->enabled());
  EXPECT_FALSE(mob.GetAnimationBehaviour()->CanTriggerDamaged);
  EXPECT_FALSE(mob.HasTag("Wet"));
  EXPECT_TRUE(mob.GetEffectsController()->IsCharacterImmuneToEffect(Tag("Stun", 1)));
  // The two numbers given in the JSON are x and z, with the height left at 0.
  EXPECT_EQ(mob.GetOrientationBehaviour()->GetLookAtPosition(), (Vec3{3, 0, 4}));
  EXPECT_FALSE(mob.GetTargetingBehaviour()->IsControllingOrientation);
  // This is 1 plus the added 0.5. The 0.125 was never added, so removing it must not change the
  // sum to 1.375.
  EXPECT_EQ(mob.GetMovementBehaviour()->GetContextualSpeedModifier(), 1.5f);
  EXPECT_TRUE(mob.IsSprinting());
  EXPECT_TRUE(mob.GetOwnTarget()->IsCriticalAreaValid());
}

TEST_F(ActionTasksTest, ATeleportIsSafeOnlyOnTheMeshAndMirrorsToTheTopOfTheScreen) {
  AddHero({});
  AICharacter& mob = AddMob({3, 0, 0});
  // A point off the mesh is refused in safe mode, and the mob stays where it was instead of moving
  // to the nearest valid place.
  Ask(mob, R"({"TeleportCharacter": {"_location": [40, 0, 0]}})");
  EXPECT_EQ(At(mob), (Vec3{3, 0, 0}));
  Ask(mob, R"({"TeleportCharacter": {"_location": [0, 0, -4]}})");
  EXPECT_EQ(At(mob), (Vec3{0, 0, -4}));
  // The upper screen edge is at viewport height 1. An Up ratio of 0.1 puts the mob 0.05 above it.
  // Safe mode is off here, so the mesh does not hold the mob back.
  Ask(mob,
      R"({"TeleportCharacter": {"_method": "SpawnTopScreenChangeDistance", "_safeMode": false, "_screenOffsetRatios": {"Up": 0.1}}})");
  EXPECT_NEAR(camera->worldToViewport(At(mob)).y, 1.05, 0.01);

  content.Companions["Comp_Companion"].spawnAngle = 30;
  Companion& companion = Summon({0, 0, -4});
  Ask(companion, R"({"TeleportCharacter": {"_method": "SpawnTopScreenChangeDistance"}})");
  EXPECT_NEAR(camera->worldToViewport(At(companion)).y, 1, 0.01);
}

// TagAlong raises the speed through an effect, which may still be there at the end, may have been
// cleared meanwhile, or may never have been accepted. Taking the bonus off regardless would push
// the speed below 4 in the last two cases.
TEST_F(ActionTasksTest, TaggingAlongLeavesTheSpeedAsItWasWhateverBecameOfItsEffect) {
  Hero& hero = AddHero({-12, 0, 0});
  AICharacter& mob = AddMob({-12, 0, -3});
  ActionModeCharacterData& data = *mob.GetCharacterData();
  hero.GetMovementBehaviour()->MoveToDestination({12, 0, 0});
  Simulate(0.3f);
  for (const std::string_view fate : {"kept", "cleared", "refused"}) {
    // The comparison gives a counter of 1 for "refused" and 0 otherwise, so the immunity from one
    // round does not carry over into another.
    data.SetIsImmuneToEffectsCounter(fate == "refused");
    Simulate(0.1f);
    EXPECT_EQ(Ask(mob, R"({"TagAlong": {"Target": "=Target"}})", &hero), Running);
    EXPECT_EQ(data.BaseSpeed > 4, fate != "refused");
    if (fate == "cleared") mob.GetEffectsController()->ClearEffects();
    Abort();
    EXPECT_FLOAT_EQ(data.BaseSpeed, 4) << fate;
  }
}

TEST_F(ActionTasksTest, DespawningEndsTheTreeInTheMiddleOfItsTick) {
  AICharacter& mob = AddMob({});
  // DamageSelf follows in the same sequence, so untouched health proves that the tree stopped
  // right after Despawn.
  Ask(mob, R"("Despawn", "DamageSelf")");
  EXPECT_FALSE(mob.object().activeSelf());
  EXPECT_EQ(mob.GetHealth(), 100);
}

}  // namespace
}  // namespace Tessarin
