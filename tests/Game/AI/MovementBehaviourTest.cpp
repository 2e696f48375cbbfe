/*
 * Moves heroes and mobs through sprints, dashes, pushes, stuns and fear, and checks speed,
 * position, endurance and locks as simulated time passes. Follow subscribes to the events for
 * these states and writes their beginnings and ends into one string, so a test can compare the
 * whole order at once. The tests after that need no such record: they check which clip the
 * animation behaviour picks for a movement, and how abilities and interactions lead back to the
 * state "Move".
 */
#include "Game/AI/Behaviours/OrientationBehaviour.h"
#include "engine/animation/Animator.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class MovementBehaviourTest : public FightTest {
 protected:
  MovementBehaviour& Follow(CharacterBase& character) {
    MovementBehaviour& movement = *character.GetMovementBehaviour();
    // Pointers, because the subscription has to reach the events of the behaviour itself.
    const std::pair<Event<bool>*, std::string> events[] = {{&movement.OnDash, "dash "},
                                                           {&movement.OnPushed, "push "},
                                                           {&movement.OnSprint, "sprint "},
                                                           {&movement.OnStunned, "stun "},
                                                           {&movement.OnFeared, "fear "}};
    for (const auto& [event, word] : events)
      event->add(&listener, [this, word](bool begins) { story += (begins ? "+" : "-") + word; });
    return movement;
  }
  static ActionModeEffectData Push(Vec3 direction) {
    return {.EffectId = "Push",
            .Mode = EffectMode::Push,
            .MaxStack = 1,
            .Cycles = 1,
            .Duration = 0.5f,
            .Value = 4,
            .Direction = direction};
  }
  Tracked listener;
  std::string story;
};

TEST_F(MovementBehaviourTest, TheSpeedFollowsGroundFacingAndEffects) {
  AddGround(NavMeshArea::Mud, {0, 0, 5}, {20, 1, 3});
  AddGround(NavMeshArea::Ice, {0, 0, -5}, {20, 1, 3});
  Hero& hero = AddHero({});
  MovementBehaviour& movement = *hero.GetMovementBehaviour();
  // Starts at x = -8 in the row z and runs along x, so it stays on the strip of ground under test.
  // The input has a length of 3 and still gives the normal speed of 4, so a longer input does not
  // make anyone faster.
  const auto speedAt = [&](float z) {
    movement.Warp({-8, 0, z});
    movement.SetMovementInputs({3, 0});
    Simulate(0.4f);
    return hero.GetSpeed();
  };
  EXPECT_NEAR(speedAt(0), 4, 0.01f);
  EXPECT_NEAR(speedAt(-5), 5, 0.01f);
  EXPECT_NEAR(speedAt(5), 2, 0.01f);
  // Mud halves the speed from 4 to 2, and the immunity lifts that. The effect below still takes
  // off its 1 in spite of it.
  hero.GetCharacterData()->SetIsImmuneToCrowdControlsCounter(1);
  EXPECT_NEAR(speedAt(5), 4, 0.01f);
  Apply({.EffectId = "Slow",
         .Mode = EffectMode::ModifyAttribute,
         .Cycles = 1,
         .Duration = 0.6f,
         .AffectedAttribute = AttributeType::Speed,
         .Value = -1},
        hero);
  // The effect lasts 0.6 seconds and a measurement takes 0.4, so the first one falls inside it and
  // the second ends after it.
  EXPECT_NEAR(speedAt(0), 3, 0.01f);
  EXPECT_NEAR(speedAt(0), 4, 0.01f);

  hero.GetOrientationBehaviour()->SetLookAtMode(LookAtMode::Direction);
  hero.GetOrientationBehaviour()->SetLookAtDirection({0, 1});
  // He runs along x but looks along z, which halves the speed.
  EXPECT_NEAR(speedAt(0), 2, 0.01f);
  EXPECT_EQ(hero.transform().forward(), Vec3::forward);
}

TEST_F(MovementBehaviourTest, LocksAreCountedAndOnlyAForcedMoveGetsThrough) {
  MovementBehaviour& movement = *AddMob({}).GetMovementBehaviour();
  // Unlocking without a lock must not count below zero. Otherwise -1 + 2 - 1 would be 0 and the
  // first move below would go through; with a floor at zero, one lock remains.
  movement.Unlock();
  movement.Lock();
  movement.Lock();
  movement.Unlock();
  EXPECT_FALSE(movement.MoveToDestination({3, 0, 0}));
  EXPECT_TRUE(movement.MoveToDestination({3, 0, 0}, /*isForced=*/true));
  // A stop does not end a forced move, so the mob still arrives.
  movement.StopMovement();
  EXPECT_TRUE(SimulateUntil([&] { return movement.transform().position().x > 2.9f; }, 2));
}

TEST_F(MovementBehaviourTest, ASprintUsesUpTheEnduranceWhichMustThenComeBackInFull) {
  Hero& hero = AddHero({0, 0, -12});
  MovementBehaviour& movement = Follow(hero);
  movement.StartSprinting();
  Simulate(0.5f);
  EXPECT_NEAR(hero.GetSpeed(), 6, 0.01f);
  // Nobody ends the sprint here; it stops when the endurance is used up, and gives back its lock
  // on the targeting.
  EXPECT_TRUE(SimulateUntil([&] { return !movement.IsSprinting(); }, 2));
  EXPECT_FALSE(hero.GetTargetingBehaviour()->IsLocked());

  Simulate(1.2f);
  EXPECT_GT(hero.GetCharacterData()->GetEndurance(), 50);
  // More than 50 would pay for a dash, which takes 25, but after complete exhaustion both moves
  // are refused until the endurance is full. The story therefore gets no new entry.
  movement.StartDash();
  movement.StartSprinting();
  EXPECT_EQ(story, "+sprint -sprint ");
  Simulate(0.5f);
  movement.StartDash();
  EXPECT_TRUE(movement.IsDashing());
}

TEST_F(MovementBehaviourTest, ADashCoversItsWayUntouchableAndThenCoolsDown) {
  Hero& hero = AddHero({});
  MovementBehaviour& movement = Follow(hero);
  // The length of the direction does not matter: speed 10 for 0.4 seconds gives about 4 units, not
  // five times that.
  movement.StartDash({5, 0}, 10, 0.4f);
  EXPECT_FALSE(Apply(Damage(10), hero));
  // While time stands still, the dash must neither move on nor use up its duration.
  Loop::timeScale = 0;
  Simulate(0.1f);
  Loop::timeScale = 1;
  ASSERT_TRUE(SimulateUntil([&] { return !movement.IsDashing(); }, 0.6f));
  EXPECT_NEAR(hero.transform().position().x, 4.2f, 0.6f);
  EXPECT_EQ(hero.transform().forward(), Vec3::right);
  EXPECT_EQ(hero.GetCharacterData()->GetEndurance(), 75);
  EXPECT_TRUE(Apply(Damage(10), hero));

  // This dash comes too soon and is refused without an event; 0.6 seconds later it works.
  movement.StartDash();
  EXPECT_EQ(story, "+dash -dash ");
  Simulate(0.6f);
  movement.StartDash();
  EXPECT_EQ(story, "+dash -dash +dash ");
}

TEST_F(MovementBehaviourTest, AWallEndsADashEarly) {
  AddWall({0, 1, 2}, {6, 2, 1});
  MovementBehaviour& movement = *AddHero({}).GetMovementBehaviour();
  movement.StartDash({0, 1}, 10, 3);
  // The dash could last 3 seconds, so the wall, whose face is at z = 1.5, must be what ends it.
  EXPECT_TRUE(SimulateUntil([&] { return !movement.IsDashing(); }, 0.5f));
}

TEST_F(MovementBehaviourTest, ADashAlongAWallOnlyGoesOnIfItHardlySlowsDown) {
  AddWall({0, 1, 2}, {20, 2, 1});
  MovementBehaviour& movement = *AddHero({}).GetMovementBehaviour();
  // Sliding along the wall keeps the part of the speed that runs in x: about 99 percent for 0.15
  // and 93 percent for 0.4, which is already too little. A full dash covers 6 units and ends near
  // x = 1, so -1 separates the two outcomes.
  for (const auto& [towardsWall, goesOn] : {std::pair{0.15f, true}, {0.4f, false}}) {
    movement.Warp({-5, 0, 1});
    // Gives the cooldown of the previous dash time to run out.
    Simulate(1);
    movement.StartDash({1, towardsWall}, 10, 0.6f);
    ASSERT_TRUE(SimulateUntil([&] { return !movement.IsDashing(); }, 1));
    EXPECT_EQ(movement.transform().position().x > -1, goesOn) << movement.transform().position().x;
  }
}

TEST_F(MovementBehaviourTest, EachTakeoverEndsTheOneBeforeAndGivesItsLocksBack) {
  Hero& hero = AddHero({});
  MovementBehaviour& movement = Follow(hero);
  movement.StartSprinting();
  Apply(Push({0, 0, -1}), hero);
  Simulate(0.3f);
  EXPECT_LT(hero.transform().position().z, -0.9f);
  EXPECT_EQ(hero.transform().forward(), Vec3::forward) << "he faces whoever pushed him";

  // The push lasts 0.5 seconds and only 0.3 have passed, so the stun has to end it. That is why
  // its end comes before the beginning of the stun in the story.
  Apply(Tag("Stun", 0.3f), hero);
  Simulate(0.2f);
  EXPECT_FALSE(movement.CanControlMovement());
  Simulate(0.3f);
  Apply(Tag("Fear", 5), hero);
  // Unlike a stun, fear does not take the control away.
  EXPECT_TRUE(movement.CanControlMovement());
  // Fear would go on for seconds; death has to end it and release its locks.
  hero.Kill();
  EXPECT_EQ(story, "+sprint -sprint +push -push +stun -stun +fear -fear ");
  EXPECT_FALSE(hero.GetTargetingBehaviour()->IsLocked() || hero.GetOrientationBehaviour()->IsLocked());
}

TEST_F(MovementBehaviourTest, WhoIsDespawnedInAPushComesBackFree) {
  AICharacter& mob = AddMob({});
  Apply(Push({1, 0, 0}), mob);
  Simulate(0.1f);
  // The push is not over yet, so its regular end cannot be what frees the mob.
  mob.Despawn();
  Spawn(mob, {});
  Simulate(0.1f);
  EXPECT_TRUE(mob.GetMovementBehaviour()->IsIdle());
  EXPECT_EQ(mob.GetAnimationBehaviour()->GetCurrentStateName(), "Move");
}

using AnimationBehaviourTest = FightTest;

TEST_F(AnimationBehaviourTest, TheMovementClipFollowsSpeedAndDirection) {
  std::string groups;
  // Every type gets an entry of its own with the same clip file, so the comparison below tells the
  // types apart and not the animations.
  for (const AnimationClipType type : GetAnimationClipTypes(nameHash("Move")))
    groups += (groups.empty() ? "" : ",") + (R"({"ClipsType": ")" + std::string(reflect::nameOf(type))) +
              R"(", "All": [{"Value": "characters/shared/clips/Idle"}]})";
  write("test/Moves.json",
        R"({"type": "AnimationTemplate", "Id": "Moves", "ClipsByState": [)" + groups + "]}");
  AnimationBehaviour& animation =
      *AddMob({}, R"("AnimationBehaviour": {"_animationTemplate": "@test/Moves"})").GetAnimationBehaviour();

  using enum AnimationClipType;
  // The first number is the speed to the side, the second the speed forward. Below 0.25 turning
  // alone chooses the clip; from there on it makes no difference to a walk but bends a run. A
  // slight step back, as in {-0.5, -0.01}, is still a strafe, and between 1.25 and 1.3 a run
  // becomes a sprint.
  const std::tuple<Vec2, float, AnimationClipType> cases[] = {{{0, 0.24f}, 0, Idle},
                                                              {{}, -0.6f, RotateLeft},
                                                              {{}, 0.5f, RotateRight},
                                                              {{0, 0.25f}, 1, WalkForward},
                                                              {{0.75f, 0}, 0, WalkStrafeRight},
                                                              {{-0.5f, 0}, 0, WalkStrafeLeft},
                                                              {{-0.5f, -0.01f}, 0, WalkStrafeLeft},
                                                              {{-0.4f, -0.4f}, 0, WalkBackwardLeft},
                                                              {{0.4f, 0.4f}, 0, WalkForwardRight},
                                                              {{0, -0.5f}, 0, WalkBackward},
                                                              {{0, 1.25f}, 0, RunForward},
                                                              {{0, 1}, -1, RunForwardLeft},
                                                              {{0, 1.3f}, 0, Sprint}};
  for (const auto& [speed, turning, type] : cases) {
    animation.SetNormalizedMovementSpeed(speed);
    animation.SetNormalizedRotationSpeed(turning);
    EXPECT_EQ(animation.GetCurrentMoveBlendClipInfo(CharacterStance::Combat),
              animation.TryGetEquippedAnimationClipInfo(type, CharacterStance::Combat))
        << reflect::nameOf(type);
  }
}

TEST_F(AnimationBehaviourTest, AnAbilityStartsAnewWhenTriggeredAgainAndEndsByItself) {
  AnimationBehaviour& animation = *AddMob({}).GetAnimationBehaviour();
  const AnimationClipInfo* clip =
      animation.TriggerAbility(AnimationClipSelector::Ability1, AnimationClipPhase::None, 0.8f);
  Simulate(0.6f);
  EXPECT_EQ(animation.GetCurrentClipInfo(), clip);
  animation.TriggerAbility(AnimationClipSelector::Ability1);
  frames(1);
  // A time of 0 shows that the same ability began again and did not just play on.
  EXPECT_EQ(animation.CurrentStateInfo.normalizedTime, 0);
  Simulate(0.5f);
  EXPECT_EQ(animation.GetCurrentStateName(), "Move");
}

TEST_F(AnimationBehaviourTest, AnInteractionLastsUntilItIsEndedAndCanBeginAgainMeanwhile) {
  write("test/Door.json",
        R"({"type": "AnimationTemplate", "Id": "Door", "ClipsByState": [{"ClipsType": "Interact", "All": [
    {"Value": "characters/shared/clips/Flinch", "Phase": "In"}, {"Value": "characters/shared/clips/Idle", "Phase": "Perform"},
    {"Value": "characters/shared/clips/Stagger", "Phase": "Out"}]}]})");
  AnimationBehaviour& animation =
      *AddMob({}, R"("AnimationBehaviour": {"_animationTemplate": "@test/Door"})").GetAnimationBehaviour();
  // Where no clip info is current, the phase counts as None, so the return to normal movement can
  // be checked in the same way.
  const auto phaseAfter = [&](bool isInteracting, float seconds) {
    animation.SetIsInteracting(isInteracting, AnimationClipSelector::Default);
    Simulate(seconds);
    return animation.GetCurrentClipInfo() ? animation.GetCurrentClipInfo()->Phase : AnimationClipPhase::None;
  };
  // The entry clip is over by now, and the middle phase holds until the interaction is ended.
  EXPECT_EQ(phaseAfter(true, 0.5f), AnimationClipPhase::Perform);
  EXPECT_EQ(phaseAfter(false, 0.1f), AnimationClipPhase::Out);
  // The exit clip is still playing, and the new interaction must not wait for it or get lost.
  EXPECT_EQ(phaseAfter(true, 0.6f), AnimationClipPhase::Perform);
  EXPECT_EQ(phaseAfter(false, 0.5f), AnimationClipPhase::None);
  EXPECT_EQ(animation.GetCurrentStateName(), "Move");
}

}  // namespace
}  // namespace Tessarin
