/*
 * Drives a hero through simulated time and checks how stick, keys and trigger become movement,
 * aim, shots and blows. Tests set up the world first, then feed input through the input processor
 * or straight into the hero's behaviours, and let time pass with Simulate or SimulateUntil. What
 * comes out is read from the hero's behaviours and from the health of the mobs around him. Many
 * waits sit just before and just after a time limit, so changing one duration can make a test pass
 * for the wrong reason.
 */
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/AI/Behaviours/StanceBehaviour.h"
#include "Game/Input/ActionModeInputProcessor.h"
#include "engine/input/Input.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

class HeroTest : public FightTest {
 protected:
  // A thumb on the left stick, so many pixels from where it touched down. The stick's radius is 100.
  void Drag(Vec2 offset) {
    GetInputProcessor().OnLeftSideMoveUpdated(
        {.StartPosition = {300, 300}, .MovePosition = Vec2{300, 300} + offset});
  }
  static bool Aims(const Hero& hero, const CharacterBase& target) {
    return hero.GetTargetingBehaviour()->GetTarget() == target.GetOwnTarget();
  }
};

TEST_F(HeroTest, TheStickHasADeadCentreAndKeepsItsDirectionOverSmallTurns) {
  const MovementBehaviour& movement = *AddHero({}).GetMovementBehaviour();
  // The steps share one stick and run in order. A length of 9 is still in the centre and 400 is
  // cut to 1. {30, 40} is 50 long yet gives a full-length direction, so the distance doesn't set
  // the speed. The last step makes sure that a direction kept from before the centre doesn't
  // swallow the same one afterwards.
  const std::pair<Vec2, Vec2> steps[] = {
      {{9, 0}, {0, 0}},         {{400, 0}, {1, 0}},
      {{100, 17}, {1, 0}},  // 10 degrees
      {{30, 40}, {0.6f, 0.8f}}, {{3, 4}, {0, 0}},
      {{30, 40}, {0.6f, 0.8f}},  // out of the centre again, the same way
  };
  for (const auto& [offset, inputs] : steps) {
    Drag(offset);
    EXPECT_EQ(movement.GetMovementInputs(), inputs) << offset.x << ' ' << offset.y;
  }
  GetInputProcessor().OnLeftSideMoveEnded({});
  EXPECT_FALSE(movement.IsUsingMovementInputs());
}

TEST_F(HeroTest, AStickThatIsHeldBeforeHeCanBeMovedMovesHimAsSoonAsHeCan) {
  // The result is dropped: the call is there so that the processor exists before the key goes
  // down, while there is no hero yet.
  GetInputProcessor();
  Input::keyDown(Key::W);
  Simulate(0.1f);
  Hero& hero = AddHero({});
  const MovementBehaviour& movement = *hero.GetMovementBehaviour();
  EXPECT_EQ(movement.GetMovementInputs(), (Vec2{0, 1})) << "held while the mission was loading";

  hero.SetIsControlledByScriptedSequence(true);
  Input::keyUp(Key::W);
  Input::keyDown(Key::D);
  Simulate(0.1f);
  EXPECT_FALSE(movement.IsUsingMovementInputs());
  hero.SetIsControlledByScriptedSequence(false);
  // No time is simulated since control came back, so the held key has to be read at that very
  // moment. W would give {0, 1}, which shows that the keys changed during the scene count.
  EXPECT_EQ(movement.GetMovementInputs(), (Vec2{1, 0})) << "held since a scene";
}

TEST_F(HeroTest, AimsAtTheClosestEnemyInSightAndKeepsItWhileShooting) {
  AddWall({0, 1, 1.5f}, {2, 2, 0.5f});
  Hero& hero = AddHero({});
  // The closest of the three, at 3, but the wall between them hides it, so the mob at 4 has to
  // win.
  AddMob({0, 0, 3});
  AICharacter &near = AddMob({4, 0, 0}), &far = AddMob({-6, 0, 0});
  Simulate(0.1f);
  EXPECT_TRUE(Aims(hero, near));

  hero.GetShootingBehaviour()->PressShooting();
  Simulate(0.1f);
  // Now at 2.5 it is closer than the 4 of the current target. The checks at 0.4 and 0.6 seconds
  // after the release lie on either side of the lock's end.
  far.GetMovementBehaviour()->Warp({-2.5f, 0, 0});
  hero.GetShootingBehaviour()->ReleaseShooting();
  Simulate(0.4f);
  EXPECT_TRUE(Aims(hero, near)) << "the lock lasts half a second";
  Simulate(0.2f);
  EXPECT_TRUE(Aims(hero, far));
}

TEST_F(HeroTest, EmptiesTheClipReloadsAndShootsTheEnemyDown) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 4});
  ShootingBehaviour& gun = *hero.GetShootingBehaviour();
  gun.PressShooting();
  ASSERT_TRUE(SimulateUntil([&] { return gun.IsReloading(); }));
  EXPECT_TRUE(gun.IsWeaponClipEmpty());
  // Gives the last round time to arrive. One clip takes 30 health, so the remaining 70 need three
  // more clips, and the button stays held through those reloads.
  Simulate(0.3f);
  EXPECT_EQ(mob.GetHealth(), 70);

  EXPECT_TRUE(SimulateUntil([&] { return !mob.IsAlive(); }, 6));
  EXPECT_FALSE(hero.GetTargetingBehaviour()->HasTarget());
  EXPECT_EQ(hero.GetHealth(), 100);
}

TEST_F(HeroTest, APartlyUsedClipIsReloadedAfterARest) {
  ShootingBehaviour& gun = *AddHero({}).GetShootingBehaviour();
  gun.PressShooting();
  ASSERT_TRUE(SimulateUntil([&] { return !gun.IsWeaponClipFull(); }));
  gun.ReleaseShooting();
  // The rest is counted from the release: no reload after 0.9 seconds, but one has begun by 1.5.
  Simulate(0.9f);
  EXPECT_FALSE(gun.IsReloading());
  EXPECT_TRUE(SimulateUntil([&] { return gun.IsReloading(); }, 0.6f));
  EXPECT_TRUE(SimulateUntil([&] { return gun.IsWeaponClipFull(); }, 0.7f));
}

TEST_F(HeroTest, AButtonLetGoWhileShootingWasLockedDoesNotFireLater) {
  ShootingBehaviour& gun = *AddHero({}).GetShootingBehaviour();
  gun.Lock();
  gun.PressShooting();
  gun.ReleaseShooting();
  gun.Unlock();
  Simulate(0.5f);
  // There is nobody to hit here, so the full clip is the proof that no round has left.
  EXPECT_TRUE(gun.IsWeaponClipFull());
}

TEST_F(HeroTest, AWeaponThatFiresOnReleaseHoldsItsShotAndLosesItToAStun) {
  Hero& hero = AddHero({}, R"("ShootingBehaviour": {"_shootMode": "OnRelease"})");
  AICharacter& mob = AddMob({0, 0, 4});
  ShootingBehaviour& gun = *hero.GetShootingBehaviour();
  gun.PressShooting();
  Simulate(0.5f);
  EXPECT_EQ(mob.GetHealth(), 100);
  gun.ReleaseShooting();
  Simulate(0.5f);
  EXPECT_EQ(mob.GetHealth(), 90);

  gun.PressShooting();
  // The release follows before any time passes, so it falls within the stun. The 0.6 seconds
  // afterwards outlast the stun's 0.2, which would reveal a shot that was merely postponed.
  Apply(Tag("Stun", 0.2f), hero);
  gun.ReleaseShooting();
  Simulate(0.6f);
  EXPECT_EQ(mob.GetHealth(), 90);
}

TEST_F(HeroTest, StrikesAnEnemyInReachInsteadOfShootingButOnlyWhileAllowed) {
  Hero& hero = AddHero({});
  AICharacter& mob = AddMob({0, 0, 1.4f});
  Simulate(0.3f);
  EXPECT_FALSE(hero.GetMeleeingBehaviour()->TryMeleeing());

  hero.GetMeleeingBehaviour()->EnableMeleeing();
  hero.GetShootingBehaviour()->PressShooting();
  ASSERT_TRUE(SimulateUntil([&] { return mob.GetHealth() < 100; }));
  // One blow takes 25, where a round would take 10. The full clip confirms that the shooting
  // button led to a strike.
  EXPECT_EQ(mob.GetHealth(), 75);
  EXPECT_TRUE(hero.GetShootingBehaviour()->IsWeaponClipFull());
}

TEST_F(HeroTest, RelaxesAfterAQuietTimeAndCanShootAtOnceFromThere) {
  Hero& hero = AddHero({});
  Simulate(1.5f);
  EXPECT_EQ(hero.GetStance(), CharacterStance::Combat);
  Simulate(0.6f);
  EXPECT_EQ(hero.GetStance(), CharacterStance::Relaxed);

  hero.GetShootingBehaviour()->PressShooting();
  // The time limit includes leaving the relaxed stance, so a slow change of stance before the
  // first round would fail here.
  EXPECT_TRUE(SimulateUntil([&] { return hero.GetShootingBehaviour()->IsWeaponClipEmpty(); }, 1.5f));
  EXPECT_EQ(hero.GetStance(), CharacterStance::Combat);
}

TEST_F(HeroTest, GetsControlBackOnlyWhenTheLastScriptedSequenceLetsGo) {
  Hero& hero = AddHero({});
  Drag({100, 0});
  // Takers are counted: two come and one goes, which leaves one in charge, and the drag in between
  // must have no effect.
  hero.AddScriptedSequenceTaker();
  hero.AddScriptedSequenceTaker();
  hero.RemoveScriptedSequenceTaker();
  Drag({0, 100});
  EXPECT_FALSE(hero.GetMovementBehaviour()->IsUsingMovementInputs());
  EXPECT_FALSE(hero.GetShootingBehaviour()->enabled());

  hero.RemoveScriptedSequenceTaker();
  Drag({0, 100});
  EXPECT_EQ(hero.GetMovementBehaviour()->GetMovementInputs(), (Vec2{0, 1}));
  EXPECT_TRUE(hero.GetShootingBehaviour()->enabled());
}

}  // namespace
}  // namespace Tessarin
