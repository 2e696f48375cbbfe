/*
 * Checks the tasks that answer a question about a character or its surroundings, along with the
 * small ones that set switches, wait, play effects or find places. ExpectAnswers runs a list of
 * tasks one after another in the same scene, each through its own Ask, while KeepAsking leaves a
 * tree repeating so that NextAnswer can watch a task that keeps state. Several tests despawn and
 * respawn the mob, because what a task switched or requested in one life must not reach the next.
 * The location tests at the end fill a tree variable first and read the resulting places from
 * another.
 */
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/ColliderOverrides.h"
// The tasks that ask, and the small ones that glue a tree together.
#include "Data/Combat/EffectTagTemplate.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Presentation/VFX.h"
#include "engine/camera/Camera.h"
#include "support/TreeTaskTest.h"

namespace Tessarin {
namespace {

class ConditionTasksTest : public TreeTaskTest {
 protected:
  struct Question {
    const char* Task;
    TreeStatus Answer;
  };
  // The questions run in the order given, and a failed one is reported by its JSON text. They
  // share the scene, so whatever a task changes in it is there for the next.
  void ExpectAnswers(AICharacter& asker, const Component* target, std::initializer_list<Question> questions) {
    for (const Question& each : questions) EXPECT_EQ(Ask(asker, each.Task, target), each.Answer) << each.Task;
  }
  // Runs the task in every tick, so that its state can be watched. Flag holds its latest answer.
  void KeepAsking(AICharacter& asker, const std::string& task) {
    // If the task succeeds, the inner Sequence goes on to set Flag to true; if it fails, the
    // Selector falls through to the branch that sets it to false. One of the two succeeds either
    // way, so the Repeater keeps going. The text may hold several tasks separated by commas, and
    // then all of them must succeed.
    Start(asker, R"({"Repeater": [{"Selector": [{"Sequence": [)" + task +
                     R"(, {"SetBooleanValue": {"BooleanValue": "=Flag", "_isTrue": true}}]},
      {"SetBooleanValue": {"BooleanValue": "=Flag", "_isFalse": true}}]}]})");
  }
  bool NextAnswer() {
    Simulate(1.f / 30);
    return Variable<bool>("Flag");
  }
};

TEST_F(ConditionTasksTest, TagsHealthAndOthers) {
  // The tags go into the templates before anybody is added, so that the characters are created
  // with them.
  content.Characters["Mob"].tags = {"Human", "Small"};
  content.Characters["Hero"].tags = {"Brave"};
  Hero& hero = AddHero({0, 0, 3});
  AICharacter &mob = AddMob({}), &ally = AddMob({4, 0, 0});
  // Without a target the answer is a failure even for an empty list, so this has to come before
  // Aim.
  EXPECT_EQ(Ask(mob, R"({"TargetHasTags": {"Tags": []}})"), Failure);
  Aim(mob, hero);
  Aim(hero, mob);
  Apply(Damage(50), mob);
  // An empty list holds when all tags are required, but fails with HasOne, which needs a match.
  // The search for a living character with tags finds the ally only when the Mob faction is given.
  // The ally stands 4 away, so a radius of 3 misses it. The damage puts the health below 0.51, but
  // not below the percentage used by default.
  ExpectAnswers(
      mob, &hero,
      {{R"({"HasTags": {"Tags": ["Human", "Small"]}})", Success},
       {R"({"HasTags": {"Tags": ["Human", "Large"]}})", Failure},
       {R"({"HasTags": {"ConditionType": "HasOne", "Tags": ["Human", "Large"]}})", Success},
       {R"({"HasTags": {"ConditionType": "HasOne"}})", Failure},
       {R"("HasTags")", Success},
       {R"({"TargetHasTags": {"Tags": ["Brave"]}})", Success},
       {R"({"TargetHasTags": {"Tags": ["Human"]}})", Failure},
       {R"({"IsAnyCharacterWithTagsAlive": {"_tags": ["Human"], "_faction": "Mob"}})", Success},
       {R"({"IsAnyCharacterWithTagsAlive": {"_tags": ["Human"]}})", Failure},
       {R"("IsAnyCharacterWithTagsAlive")", Failure},
       {R"("IsBelowHealthPercentage")", Failure},
       {R"({"IsBelowHealthPercentage": {"_useDynamicPercentageValue": true, "PercentageValue": 0.51}})",
        Success},
       {R"("AreAnyAlliesNearby")", Success},
       {R"({"AreAnyAlliesNearby": {"SearchRadius": 3}})", Failure},
       {R"({"IsHeroAlive": {"AIContext": "=AIContext"}})", Success},
       {R"("IsTargetAlive")", Success},
       {R"({"IsTargetKnockedOut": {"Target": "=Target"}})", Failure},
       {R"({"IsTargetAcquisitionType": {"_expectedAcquisitionType": "Natural"}})", Success},
       {R"("IsTargeted")", Success},
       {R"("IsMoving")", Failure},
       {R"("IsUsingAbility")", Failure},
       {R"("IsPackLeader")", Failure},
       {R"("IsBossPowerLevelReached")", Failure},
       {R"({"IsAnimationClipSelectorType": {"_clipSelector": "Stun"}})", Failure}});

  // Now the mob itself is the only living Human, and it is left out unless _excludesSelf is false.
  // The dead hero no longer counts as targeting anybody, though it is still the mob's target and
  // reads as knocked out.
  ally.Kill();
  hero.Kill();
  ExpectAnswers(
      mob, &hero,
      {{R"({"IsAnyCharacterWithTagsAlive": {"_tags": ["Human"], "_faction": "Mob"}})", Failure},
       {R"({"IsAnyCharacterWithTagsAlive": {"_tags": ["Human"], "_faction": "Mob", "_excludesSelf": false}})",
        Success},
       {R"("AreAnyAlliesNearby")", Failure},
       {R"("IsTargeted")", Failure},
       {R"({"IsHeroAlive": {"AIContext": "=AIContext"}})", Failure},
       {R"({"IsTargetAlive": {"Target": "=Target"}})", Failure},
       {R"({"IsTargetKnockedOut": {"Target": "=Target"}})", Success}});
}

// The hero is 4 away, and its edge 3.6.
TEST_F(ConditionTasksTest, RangesAndWhatLiesBetween) {
  // It stands between the two. Sight passes above it by default, but is blocked at height 0, and
  // so is the search for props at 0.2. The same search backwards finds nothing.
  AddWall({0, 0, 2}, {2, 1, 0.5f});  // Low enough to look over.
  Hero& hero = AddHero({0, 0, 4});
  AICharacter& mob = AddMob({});
  Aim(mob, hero);
  // A maximum of 3.7 lies between the edge at 3.6 and the centre at 4, so the target's radius
  // decides the answer. The minimum of 5 matters only once _ignoreMinRange is false. With the
  // target as its own origin the distance is 0. A missing target fails even when the maximum is
  // ignored.
  ExpectAnswers(
      mob, &hero,
      {{R"({"IsWithinRange": {"Target": "=Target", "_maxRange": 3.7}})", Success},
       {R"({"IsWithinRange": {"Target": "=Target", "_maxRange": 3.7, "_considerTargetRadius": false}})",
        Failure},
       {R"({"IsWithinRange": {"Target": "=Target", "_maxRange": 9, "_minRange": 5}})", Success},
       {R"({"IsWithinRange": {"Target": "=Target", "_maxRange": 9, "_minRange": 5, "_ignoreMinRange": false}})",
        Failure},
       {R"({"IsWithinRange": {"Target": "=Target", "_ignoreMaxRange": true}})", Success},
       {R"({"IsWithinRange": {"Target": "=Target", "_useSharedRanges": true, "SharedMaxRange": 4}})",
        Success},
       {R"({"IsWithinRange": {"Target": "=Target", "_useTargetingRange": true}})", Success},
       {R"({"IsWithinRange": {"Target": "=Target", "_useTargetingRange": true, "_targetingRange": "Attack"}})",
        Failure},
       {R"({"IsWithinRange": {"Target": "=Target", "_useOriginOverride": true, "OriginOverride": "=Target"}})",
        Success},
       {R"({"IsWithinRange": {"_ignoreMaxRange": true}})", Failure},
       {R"({"IsWithinRangeAndBoolean": {"Target": "=Target", "_maxRange": 5, "BooleanValue": true}})",
        Success},
       {R"({"IsWithinRangeAndBoolean": {"Target": "=Target", "_maxRange": 5}})", Failure},
       {R"({"IsWithinRangeAndExposed": {"Target": "=Target", "_maxRange": 5}})", Failure},
       {R"({"IsWithinRangeAndLineOfSight": {"Target": "=Target", "_maxRange": 5}})", Success},
       {R"({"IsWithinRangeAndLineOfSight": {"Target": "=Target", "_maxRange": 3}})", Failure},
       {R"("IsExposedToTarget")", Failure},
       {R"("IsInLineOfSight")", Success},
       {R"({"IsInLineOfSight": {"_useOverrideHeight": true, "_overrideHeightFromGround": 0}})", Failure},
       {R"({"IsLineOfSightFreeOfProps": {"LineOfSightDistance": 3}})", Success},
       {R"({"IsLineOfSightFreeOfProps": {"LineOfSightDistance": 3, "_useHeightOverride": true, "_heightOverride": 0.2}})",
        Failure},
       {R"({"IsLineOfSightFreeOfProps": {"LineOfSightDistance": 3, "_useHeightOverride": true, "_heightOverride": 0.2, "_isForward": false}})",
        Success}});

  // The attack range comes from the selected ability. The same question failed above, when none
  // was selected, and succeeds with a range of 8.
  const auto ability = std::make_shared<ActionModeAbilityData>();
  ability->MaximumAttackRange = 8;
  mob.SetSelectedAbility(ability);
  EXPECT_EQ(
      Ask(mob,
          R"({"IsWithinRange": {"Target": "=Target", "_useTargetingRange": true, "_targetingRange": "Attack"}})",
          &hero),
      Success);
  EXPECT_EQ(
      Ask(mob, R"({"GetDistanceToTarget": {"Target": "=Target", "AttackRangeRemainingRatio": "=Number"}})",
          &hero),
      Success);
  // At a distance of 4 with a range of 8, the part left over is (8 - 4) / 8 = 0.5. Measured to the
  // edge it would be (8 - 3.6) / 8 = 0.55, which the tolerance rules out.
  EXPECT_NEAR(Variable<float>("Number"), 0.5f, 0.01f);
}

TEST_F(ConditionTasksTest, DirectionsAndPlaces) {
  AddGround(NavMeshArea::Hazardous, {6, 0, 0}, {3, 1, 3});
  AddHero({0, 0, -3});
  AICharacter &mob = AddMob({}), &other = AddMob({6, 0, 0});
  // The mob that asks stays at the origin. Only the other one moves, so a change of answer comes
  // from the target's place.
  const auto askAbout = [&](const char* task, Vec3 place) {
    other.GetMovementBehaviour()->Warp(place);
    return Ask(mob, std::string(R"({")") + task + R"(": {"Target": "=Target"}})", &other);
  };
  EXPECT_EQ(askAbout("IsInHazardous", {6, 0, 0}), Success);
  EXPECT_EQ(askAbout("IsInHazardous", {3, 0, 0}), Failure);
  // Both places are 4 away and differ only in their angle from straight ahead, so the limit must
  // lie between 25 and 31 degrees.
  EXPECT_EQ(askAbout("IsFacingTarget", Quaternion::about(Vec3::up, 25) * Vec3{0, 0, 4}), Success);
  EXPECT_EQ(askAbout("IsFacingTarget", Quaternion::about(Vec3::up, 31) * Vec3{0, 0, 4}), Failure);
  // The first place is behind the mob and the second in front of it, so the side cannot be
  // mistaken for the direction ahead.
  EXPECT_EQ(askAbout("IsTargetOnLeftSide", {-1, 0, -4}), Success);
  EXPECT_EQ(askAbout("IsTargetOnLeftSide", {1, 0, 4}), Failure);
  // The hero stands at z = -3. With the target at z = 4 the mob is in the middle, but with the
  // target at z = -7 the hero is.
  EXPECT_EQ(askAbout("IsBetweenHeroAndTarget", {1, 0, 4}), Success);
  EXPECT_EQ(askAbout("IsBetweenHeroAndTarget", {1, 0, -7}), Failure);

  ExpectAnswers(mob, nullptr, {{R"("IsOnScreen")", Success}, {R"("IsAnyReachableTargetOnScreen")", Success}});
  // Nobody moves but the camera, so both answers must depend on what it sees.
  camera->transform().setPosition({60, 14, -6});
  ExpectAnswers(mob, nullptr, {{R"("IsOnScreen")", Failure}, {R"("IsAnyReachableTargetOnScreen")", Failure}});
}

TEST_F(ConditionTasksTest, ATimedRangeHoldsItsAnswer) {
  Hero& hero = AddHero({0, 0, 2});
  AICharacter& mob = AddMob({});
  Start(
      mob,
      R"({"Sequence": [{"IsWithinRangeTimedEvaluation": {"Target": "=Target", "_maxRange": 3, "SharedMinEvaluationTime": 1}}, "Idle"], "abort": "Self"})",
      &hero);
  Simulate(0.3f);
  // The hero is out of range from here on, but an answer is kept for 1 s. After 0.3 + 0.6 = 0.9 s
  // the old one still holds, and within the next 0.3 s the new one ends the sequence.
  hero.GetMovementBehaviour()->Warp({0, 0, 6});
  EXPECT_EQ(Finish(0.6f), Running);
  EXPECT_EQ(Finish(0.3f), Failure);
}

TEST_F(ConditionTasksTest, EachRequestFailsOneEvaluationAlsoInTheSecondLife) {
  AICharacter& mob = AddMob({});
  KeepAsking(mob, R"("ShouldReevaluate")");
  for (int life = 0; life < 2; ++life) {
    EXPECT_TRUE(NextAnswer());
    mob.NotifyBehaviorTreeReevaluationRequested();
    EXPECT_FALSE(NextAnswer());
    EXPECT_TRUE(NextAnswer());
    // This request is left unanswered on purpose. If it survived the despawn, it would spoil the
    // answers expected at the start of the second life.
    mob.NotifyBehaviorTreeReevaluationRequested();
    mob.Despawn();
    Spawn(mob, {});
  }

  EffectTagTemplate tag;
  const auto effect = std::make_shared<ActionModeEffectData>(Tag("Stun", 1));
  // The effect points to the template, so the change made to the tag in the loop below reaches it
  // without building another effect.
  effect->TagTemplate = &tag;
  KeepAsking(mob, R"("ShouldReevaluateStatusEffectTree")");
  for (const bool isModifying : {false, true}) {
    tag.IsModifyingBehaviour = isModifying;
    mob.NotifyStatusEffectTreeReevaluationRequested(effect);
    // A request fails the evaluation only if the effect's tag modifies behaviour; with any other
    // tag the answer stays true.
    EXPECT_EQ(NextAnswer(), !isModifying);
  }
}

TEST_F(ConditionTasksTest, AnInterruptionIsRememberedUntilItIsCompleted) {
  AICharacter& mob = AddMob({});
  const std::string isInterrupted = R"({"IsInterrupted": {"IsCharacterInterrupted": "=Flag"}})";
  EXPECT_EQ(Ask(mob, isInterrupted), Failure);
  // Tasks separated by commas run in order within one tree, so the question is put after the
  // interruption has taken place.
  EXPECT_EQ(Ask(mob, R"("Interrupt", )" + isInterrupted), Success);
  EXPECT_EQ(Ask(mob, R"("Interrupt", {"CompleteInterruption": {"IsCharacterInterrupted": "=Flag"}}, )" +
                         isInterrupted),
            Failure);
}

TEST_F(ConditionTasksTest, ASnapshotMovesOnlyWhenTheComparisonHolds) {
  AICharacter& mob = AddMob({});
  KeepAsking(mob, R"({"GetIntegerStatistic": {"StatisticValue": "=Count"}},
    {"CompareSnapshotIntValue": {"Value": "=Count", "_operator": "GreaterThanOrEqual", "_comparisonValueForSuccess": 2}})");
  // Each round adds one hit. The first is only 1 above the snapshot of 0 and leaves it there; the
  // second is 2 above it, succeeds and moves it to 2; the third and fourth repeat this from there.
  // If the snapshot moved on every evaluation, the difference would stay at 1 and never reach 2.
  for (const bool expected : {false, true, false, true}) {
    mob.OnHitReceived();
    EXPECT_EQ(NextAnswer(), expected);
  }

  const std::string getHealth = R"({"GetFloatStatistic": {"StatisticValue": "=Number"}})";
  KeepAsking(mob, getHealth +
                      R"(, {"CompareSnapshotFloatValue": {"Value": "=Number", "_operator": "GreaterThan"}})");
  // The first comparison succeeds and takes over the value. As the value does not change
  // afterwards, it is no longer greater than the snapshot.
  EXPECT_TRUE(NextAnswer());
  EXPECT_FALSE(NextAnswer());
}

TEST_F(ConditionTasksTest, Flags) {
  // Asking for true and false at once is refused. When ResetVariables names the same flag in both
  // of its lists, true wins. The mob stands at the origin, 3 away from the previous position,
  // which is more than 2 but less than 4.
  ExpectAnswers(
      AddMob({}), nullptr,
      {{R"({"SetBooleanValue": {"BooleanValue": "=Flag", "_isTrue": true}}, {"EvaluateBooleanValue": {"BooleanValue": "=Flag"}})",
        Success},
       {R"({"SetBooleanValue": {"BooleanValue": "=Flag", "_isTrue": true, "_isFalse": true}})", Failure},
       {R"({"EvaluateMultiBooleanValues": {"BooleanValues": [true, "=Flag"]}})", Failure},
       {R"({"ResetVariables": {"FalseBooleanValues": ["=Flag"], "TrueBooleanValues": ["=Flag"]}},
        {"EvaluateMultiBooleanValues": {"BooleanValues": [true, "=Flag"]}})",
        Success},
       {R"({"IsFurtherThanPreviousPosition": {"PreviousPosition": [3, 0, 0], "MinDistanceForSuccess": 2}})",
        Success},
       {R"({"IsFurtherThanPreviousPosition": {"PreviousPosition": [3, 0, 0], "MinDistanceForSuccess": 4}})",
        Failure},
       {R"("ShakeCamera")", Failure},
       {R"("PlayFX")", Failure},
       {R"("RemovePoolableObject")", Failure},
       {R"("SetIsBreakableColliderActive")", Failure},
       {R"("SetHeavyShieldColliderEnabled")", Success}});
}

TEST_F(ConditionTasksTest, ADynamicWaitFollowsItsVariableAndSkipsPauses) {
  AICharacter& mob = AddMob({});
  Start(mob, R"({"WaitDynamic": {"WaitTime": "=Number"}})");
  // The variable is set after the start and changed again during the wait, which must follow the
  // latest value instead of the one it began with.
  Variable<float>("Number") = 0.4f;
  Simulate(0.3f);
  Variable<float>("Number") = 1;
  mob.GetBehaviorTree()->pause();
  Simulate(1);
  mob.GetBehaviorTree()->start();
  // Of the 1 s, 0.3 s had passed before the pause, so about 0.7 s remain. If the paused second
  // counted, the wait would be over almost at once.
  EXPECT_NEAR(TimeToSucceed(), 0.75f, 0.05f);
}

TEST_F(ConditionTasksTest, SwitchesStayAfterTheirTaskButTheHideoutsCloseWithTheTree) {
  AICharacter& mob = AddMob({});
  const NavAgent& agent = *mob.GetMovementBehaviour()->GetAgent();
  // A speed of 0 gives ValidateAgentSpeed something to repair; it is expected back at 4 below.
  mob.GetMovementBehaviour()->SetBaseSpeed(0);
  EXPECT_EQ(
      Ask(mob,
          R"({"SetCanUseHideout": {"_forceIncludeHideout": true}}, {"SetCanMove": {"CanMove": false}}, "SetAutoBreaking",
    "ValidateAgentSpeed", {"SetFriendlyFireEnabled": {"IsFriendlyFireEnabled": true}}, {"SetIsHidden": {"IsHidden": true}},
    {"SetOwnTargetValidity": {"_isValid": false}})"),
      Success);
  EXPECT_EQ(agent.areaMask, NavMeshAreas::kReachable | NavMeshAreas::kHideout);
  // Aborting the tree takes back only the access to hideouts. The checks from here on show that
  // the other switches keep what their tasks set.
  Abort();
  EXPECT_EQ(agent.areaMask, NavMeshAreas::kReachable);
  EXPECT_TRUE(agent.stopped);
  EXPECT_FALSE(agent.autoBraking);
  EXPECT_EQ(mob.GetMovementBehaviour()->GetBaseSpeed(), 4);
  EXPECT_TRUE(mob.GetAbilityBehaviour()->IsFriendlyFireEnabled);
  EXPECT_FALSE(mob.GetModelVisibility().AreHealthBarsActive);
  EXPECT_FALSE(mob.GetOwnTarget()->IsValid());

  Start(mob, R"("Kill", "SelfDestruct")");
  EXPECT_TRUE(SimulateUntil([&] { return !mob.IsAlive(); }, 0.1f));
}

TEST_F(ConditionTasksTest, SwitchesDoNotCarryOverIntoTheNextLife) {
  AICharacter& mob = AddMob(
      {}, R"("/Breaker": {"Body": {}, "SphereCollider": {"radius": 0.2}, "BreakableColliderOverride": {}})");
  // The four values are the agent's braking, friendly fire, the breakable collider and the
  // chaining of animations, in the order used by the tuples below.
  const auto getSwitches = [&] {
    return std::tuple(mob.GetMovementBehaviour()->GetAgent()->autoBraking,
                      mob.GetAbilityBehaviour()->IsFriendlyFireEnabled,
                      mob.GetBreakableColliderOverride()->object().activeSelf(),
                      mob.GetAnimationBehaviour()->AreAnimationsChained());
  };
  // The wait comes first so that the switches can be read at the start of each life, before the
  // tasks turn them over.
  Start(mob, R"({"Wait": {"seconds": 2}}, {"SetAutoBreaking": {"IsAutoBreaking": false}},
    {"SetFriendlyFireEnabled": {"IsFriendlyFireEnabled": true}}, {"SetIsBreakableColliderActive": {"IsActive": false}},
    {"SetIsChainingAnimations": {"AreAnimationChained": true}})");
  for (int life = 0; life < 2; ++life) {
    EXPECT_EQ(getSwitches(), std::tuple(true, false, true, false)) << life;
    EXPECT_EQ(Finish(), Success);
    EXPECT_EQ(getSwitches(), std::tuple(false, true, false, true));
    // The tree starts over with the new life, so the second round proves both that the switches
    // were reset and that the tasks can set them again.
    mob.Despawn();
    Spawn(mob, {});
  }
}

TEST_F(ConditionTasksTest, AnEffectEndsWithItsTaskAfterItsTimeOrByAnotherTask) {
  write("test/Glow.json",
        R"({"type": "FXEventData", "Data": {"VFXToTrigger": "world/combat/effects/Aura"}})");
  AICharacter& mob = AddMob({});
  // Starts the task, waits for its effect to appear and returns a test for whether that effect has
  // left its character. The options are appended to the task's fields and therefore begin with a
  // comma, as do the tasks in then. The reference is copied into the returned test, so it still
  // works after the list has been emptied.
  const auto play = [&](const std::string& options, const std::string& then = {}) {
    Start(mob,
          R"({"PlayFX": {"_fxEventData": "@test/Glow", "FXGameObjects": "=Objects")" + options + "}}" + then);
    EXPECT_TRUE(SimulateUntil([&] { return !Variable<List<Ref<SceneObject>>>("Objects").empty(); }, 1));
    const Ref<SceneObject> effect = Variable<List<Ref<SceneObject>>>("Objects").front();
    return [effect] { return !effect || !effect->findAbove<AICharacter>(); };
  };

  const auto isHeldOneGone = play(R"(, "_destroyFXOnEnd": true)");
  // With _destroyFXOnEnd the task keeps running for as long as the effect is held, so it takes an
  // abort to end both.
  EXPECT_EQ(Finish(0.3f), Running);
  EXPECT_FALSE(isHeldOneGone());
  Abort();
  EXPECT_TRUE(SimulateUntil(isHeldOneGone, 0.1f));

  const auto isEndedOneGone = play(R"(, "_destroyFXOnEnd": true)");
  SceneObject& ended = *Variable<List<Ref<SceneObject>>>("Objects").front();
  // The effect ends on its own and is then placed under another mob, as if its pool had handed it
  // out again. The abort must leave it alone there, although the task's list still named it.
  ended.find<VFX>()->RemoveVFX();
  ended.setParent(&AddMob({3, 0, 0}).object(), Keep::Local);
  Abort();
  EXPECT_FALSE(isEndedOneGone()) << "its pool has lent it to somebody else";

  const auto isTimedOneGone = play(R"(, "_overrideFXDuration": true, "FXDuration": 0.5)");
  // The task is done at once while the effect lives on for its 0.5 s. It is still there after 0.1
  // + 0.3 = 0.4 s at most, and gone within another 0.4 s.
  EXPECT_EQ(Finish(0.1f), Success);
  EXPECT_FALSE(SimulateUntil(isTimedOneGone, 0.3f));
  EXPECT_TRUE(SimulateUntil(isTimedOneGone, 0.4f));

  EXPECT_TRUE(SimulateUntil(
      play("", R"(, {"Wait": {"seconds": 0.2}}, {"Destroy": {"GameObjectsToDestroy": "=Objects"}})"), 0.5f));
  EXPECT_TRUE(Variable<List<Ref<SceneObject>>>("Objects").empty());
}

class LocationTasksTest : public TreeTaskTest {
 protected:
  TreeStatus FindThree(AICharacter& mob, const std::string& options = {}) {
    Start(mob,
          R"({"FindManyLocationsAroundPlayer": {"TargetsLocation": "=Places", "Projectiles": "=Objects")" +
              options + "}}");
    // The length of this list sets how many places are wanted, and empty entries are enough. It is
    // filled after Start and before Finish lets the tree run on.
    Variable<List<Ref<SceneObject>>>("Objects") = {nullptr, nullptr, nullptr};
    return Finish(0.1f);
  }
  // A place is flat: its x is the x of the world and its y is the z, so a hero at {2, 0, 1} reads
  // as {2, 1}.
  const List<Vec2>& GetPlaces() const { return Variable<List<Vec2>>("Places"); }
};

TEST_F(LocationTasksTest, PlacesLieBelowTheHeroNearestToTheCharacterFirst) {
  AddHero({});
  ASSERT_EQ(FindThree(AddMob({6, 0, 0})), Success);
  ASSERT_EQ(GetPlaces().size(), 3u);
  // The mob is to the right of the hero, so the places come from right to left. The value 1.41 is
  // 2 times the sine of 45 degrees, which fits steps of 45 degrees on a ring of radius 2.
  for (int index = 0; const float x : {1.41f, 0.f, -1.41f}) {
    EXPECT_NEAR(GetPlaces()[index].x, x, 0.05f);
    EXPECT_LT(GetPlaces()[index++].y, -1);
  }
}

TEST_F(LocationTasksTest, WithoutRoomTheHerosOwnPlaceWillDoUnlessTheRingCannotWiden) {
  AddHero({2, 0, 1});
  AICharacter& mob = AddMob({6, 0, 0});
  const std::string tooFar = R"(, "_maxPathDistance": 1.5)";
  // No place qualifies with so short a path, so all three fall back to where the hero stands. With
  // an increment of 0 there is no fallback, and the task for a single location fails even with an
  // increment of 0.1.
  ASSERT_EQ(FindThree(mob, tooFar), Success);
  for (const Vec2 place : GetPlaces()) EXPECT_EQ(place, (Vec2{2, 1}));
  EXPECT_EQ(FindThree(mob, tooFar + R"(, "_distanceIncrementIfNoLocationFound": 0)"), Failure);
  EXPECT_EQ(
      Ask(mob,
          R"({"FindLocationAroundPlayer": {"_maxPathDistance": 1.5, "_distanceIncrementIfNoLocationFound": 0.1}})"),
      Failure);
}

}  // namespace
}  // namespace Tessarin
