// The sample game's enemies on foot, as their trees drive them.
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/Attacks/HeavyShield.h"
#include "support/SampleFightTest.h"
#include "support/TestLandmarks.h"

namespace Tessarin {
namespace {

// Stages small fights between a hero and enemies on foot, and checks what the enemies do by
// letting simulated time run until a condition holds or a limit passes. The fixture's helpers
// share one hero and one set of landmarks. Each test places walls or landmarks, calls AddVictim,
// then adds enemies and watches them through WatchHit or WatchUntilAt. The parameterised tests
// repeat the common demands for several enemy kinds, and the others check what is particular to
// one kind. The helpers that measure against the hero dereference it, so AddVictim has to run
// before them.
class FootSoldiersTest : public SampleFightTest {
 protected:
  // After the landmarks. The hero doesn't fight back, and can take a lot.
  void AddVictim(Vec3 position) {
    hero = &Add<Hero>("Hero_Teo", position, /*level=*/10);
    landmarks.AnnounceTo(GetCharacters());
  }
  [[nodiscard]] bool WatchHit(const AICharacter& enemy, float atMostSeconds = 8) {
    // The health is read anew on each call, so a hit from before the call doesn't count and a
    // second WatchHit demands a second blow.
    const float health = hero->GetHealth();
    return Watch(enemy, [&] { return hero->GetHealth() < health; }, atMostSeconds);
  }
  [[nodiscard]] bool WatchUntilAt(const AICharacter& enemy, Vec3 place, float atMostSeconds = 8) {
    return Watch(enemy, [&] { return distanceBetween(At(enemy), place) < 0.5f; }, atMostSeconds);
  }
  static void WoundTo(float healthRatio, AICharacter& enemy) {
    // Deals the difference between current and wanted health. With 90 of 100 left and a ratio of
    // 0.4 that is 50 damage. The ratio must lie below the current one, or the damage comes out as
    // zero or negative.
    Apply(Damage(enemy.GetHealth() - healthRatio * enemy.GetMaxHealth()), enemy);
  }
  static Vec3 At(const Component& component) { return component.transform().position(); }
  static bool HasTarget(const AICharacter& enemy) { return enemy.GetTargetingBehaviour()->HasTarget(); }
  float DistanceToHero(const AICharacter& enemy) const { return distanceBetween(At(enemy), At(*hero)); }

  TestLandmarks landmarks;
  Hero* hero = nullptr;
};

class EachFootSoldierTest : public FootSoldiersTest, public testing::WithParamInterface<const char*> {};

TEST_P(EachFootSoldierTest, KeepsAttackingInABareRoomAlsoAfterStunFearAndARespawn) {
  AddVictim({0, 0, -3});
  AICharacter& enemy = AddThinking(GetParam(), {1, 0, 3});
  ASSERT_TRUE(WatchHit(enemy));

  // The stun lasts 0.8 seconds. The position is taken after 0.3 and compared after 0.7, both
  // within it, and the last 0.15 brings the time to 0.85, so the fear starts on an enemy that is
  // free again.
  ASSERT_TRUE(Apply(Tag("Stun", 0.8f), enemy, hero));
  Simulate(0.3f);
  const Vec3 stunnedAt = At(enemy);
  Simulate(0.4f);
  EXPECT_EQ(At(enemy), stunnedAt);
  EXPECT_FALSE(enemy.GetAbilityBehaviour()->IsUsingAbility());
  Simulate(0.15f);

  const float distance = DistanceToHero(enemy);
  ASSERT_TRUE(Apply(Tag("Fear", 1), enemy, hero));
  Simulate(1);
  EXPECT_GT(DistanceToHero(enemy), distance + 1.5f);
  ASSERT_TRUE(WatchHit(enemy));

  // The same object is spawned again elsewhere, so anything left over from its first life, such as
  // a stale target or ability, would keep it from hitting.
  enemy.Despawn();
  Spawn(enemy, {-3, 0, 3});
  EXPECT_TRUE(WatchHit(enemy));
}

TEST_P(EachFootSoldierTest, FindsTheHeroBehindAWallOnceItIsHit) {
  AddWall({0, 1, 0}, {6, 2, 1});
  AddVictim({0, 0, -3});
  AICharacter& enemy = AddThinking(GetParam(), {0, 0, 4});
  // A patrol could lead it round the wall to see the hero by itself, and the check that it is
  // unaware would fail.
  enemy.CanPatrol = false;
  Simulate(0.5f);
  EXPECT_TRUE(enemy.IsUnaware());
  enemy.EvaluateSettingAttackerAsTarget(*hero);
  EXPECT_TRUE(WatchHit(enemy, 15));
}

// The last argument turns each asset name into the test's suffix, so the names must be unique and
// hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(FootSoldiers, EachFootSoldierTest,
                         testing::Values("Mob_Guard", "Mob_Rifleman", "Mob_Flanker", "Mob_Grenadier",
                                         "Mob_Lurker", "MiniBoss_Captain"),
                         [](const auto& each) { return each.param; });

TEST_F(FootSoldiersTest, AGuardCallsAnAllyWhoSeesNothingAndBothGoHomeAfterwards) {
  // The straight line from the ally at (6, 0, 5) to the hero at (0, 0, -3) crosses z = 2 at x =
  // 3.75, which the wall covers.
  AddWall({5, 1, 2}, {5, 2, 1});
  AddVictim({0, 0, -3});
  AICharacter& ally = AddThinking("Mob_Guard", {6, 0, 5});
  ally.CanPatrol = false;
  // Checked before the second guard exists, so a target gained later comes from his call.
  ASSERT_FALSE(HasTarget(ally));
  AddThinking("Mob_Guard", {0, 0, 3});
  ASSERT_TRUE(Watch(ally, [&] { return ally.GetAbilityBehaviour()->IsUsingAbility(); }));
  hero->Kill();
  EXPECT_TRUE(WatchUntilAt(ally, {6, 0, 5}));
}

TEST_F(FootSoldiersTest, RiflemanPatrolsThenFightsFromCover) {
  const Cover& cover = landmarks.AddCover({2, 0, 2});
  // Nearly 25 units from the rifleman, so he patrols undisturbed until the hero is warped close.
  AddVictim({-13, 0, -13});
  AICharacter& rifleman = AddThinking("Mob_Rifleman", {4, 0, 5});
  ASSERT_TRUE(Watch(rifleman, [&] { return distanceBetween(At(rifleman), {4, 0, 5}) > 1.5f; }));
  EXPECT_FALSE(HasTarget(rifleman));

  hero->GetMovementBehaviour()->Warp({0, 0, -4});
  rifleman.EvaluateSettingAttackerAsTarget(*hero);
  // The second round shows that he returns to cover after shooting, rather than using it just
  // once.
  for (int round = 0; round < 2; ++round) {
    ASSERT_TRUE(WatchUntilAt(rifleman, At(*cover.GetAreas().front())));
    EXPECT_TRUE(Watch(rifleman, [&] { return !rifleman.IsTargetInLineOfSight(); }, 0.5f));
    ASSERT_TRUE(WatchHit(rifleman));
  }
  // He has to die while in cover, since the count below checks that death gives the area up.
  ASSERT_TRUE(WatchUntilAt(rifleman, At(*cover.GetAreas().front())));
  rifleman.Kill();
  EXPECT_EQ(landmarks.CountOccupiedAreas(), 0);
}

TEST_F(FootSoldiersTest, RiflemanAdvancesFromCoverToCover) {
  // The first cover is about 2.8 from the rifleman and 12.8 from the hero, the second only about
  // 7.1 from the hero, so going from one to the other is an advance.
  const Cover &first = landmarks.AddCover({6, 0, 4}), &second = landmarks.AddCover({1, 0, 1});
  AddVictim({-4, 0, -4});
  AICharacter& rifleman = AddThinking("Mob_Rifleman", {8, 0, 6});
  rifleman.EvaluateSettingAttackerAsTarget(*hero);
  ASSERT_TRUE(WatchUntilAt(rifleman, At(*first.GetAreas().front())));
  ASSERT_TRUE(WatchUntilAt(rifleman, At(*second.GetAreas().front())));
  EXPECT_TRUE(WatchHit(rifleman));
}

TEST_F(FootSoldiersTest, RiflemanKeepsBehindAWardensShield) {
  AddVictim({0, 0, -5});
  AICharacter& warden = AddThinking("Mob_Warden", {0, 0, 3});
  warden.object().findBelow<HeavyShield>()->AbsorbAttack(hero, At(warden),
                                                         nullptr);  // Under fire he offers the place.
  AICharacter& rifleman = AddThinking("Mob_Rifleman", {2, 0, 4});
  ASSERT_TRUE(Watch(rifleman, [&] {
    // The area is empty until he has chosen one, hence the test for null before its use.
    const Ref<CoverArea>& area = rifleman.GetCurrentCoverArea();
    return area && area->IsHeavyShield() && distanceBetween(At(rifleman), At(*area)) < 1;
  }));
  EXPECT_TRUE(Watch(rifleman, [&] { return rifleman.GetAbilityBehaviour()->IsUsingAbility(); }));
}

TEST_F(FootSoldiersTest, RiflemanLeavesTheFireThatBurnsEverybodyOnFoot) {
  write("test/Fire.json", R"({"use": "world/rooms/props/BurningOil", "position": [3, 0, 3]})");
  instantiate(*AssetUse::of("test/Fire.json").get<SceneObject>());
  AddVictim({2, 0, 3});
  Add("Mob_Drone", {4.5f, 0, 3});
  AICharacter& rifleman = AddThinking("Mob_Rifleman", {3.5f, 0, 3});
  EXPECT_TRUE(Watch(rifleman, [&] { return rifleman.HasTag("Burning") && hero->HasTag("Burning"); }, 2));
  SavePicture("FootSoldiersFire");
  // Nothing in the test puts the fire out, so he has to get away from it himself.
  EXPECT_TRUE(Watch(rifleman, [&] { return !rifleman.HasTag("Burning"); }));
}

TEST_F(FootSoldiersTest, GuardTurnsOnTheCreatureBesideHimAndBackToTheHero) {
  AddVictim({0, 0, -4});
  AICharacter& guard = AddThinking("Mob_Guard", {0, 0, 2});
  ASSERT_TRUE(WatchHit(guard));
  AICharacter& creature = Add("Dino_Raptor", {1.5f, 0, 1.5f});
  const auto isAfter = [&](const CharacterBase& who) {
    // Targets are compared by identity: each character owns the target object that others aim at.
    return guard.GetTargetingBehaviour()->GetTarget() == who.GetOwnTarget();
  };
  EXPECT_TRUE(Watch(guard, [&] { return isAfter(creature); }, 3));
  creature.Despawn();
  EXPECT_TRUE(Watch(guard, [&] { return isAfter(*hero); }, 3));
}

TEST_F(FootSoldiersTest, FlankerComesFromTheSide) {
  AddVictim({0, 0, -2});
  AICharacter& flanker = AddThinking("Mob_Flanker", {0, 0, 5});
  ASSERT_TRUE(WatchHit(flanker));
  // The angle is taken at the hero, between forward and the direction to the flanker. He starts
  // straight along the z axis from the hero, so a plain frontal charge wouldn't pass.
  EXPECT_GT(angleBetween(At(flanker) - At(*hero), Vec3::forward), 45);
  EXPECT_LT(DistanceToHero(flanker), 4.5f);
  EXPECT_TRUE(WatchHit(flanker));
}

TEST_F(FootSoldiersTest, GrenadierKeepsAwayUntilHeIsDoneForAndThenBlowsUp) {
  AddVictim({0, 0, -2});
  // He starts about 2.2 from the hero, so being more than 4 away at his first hit means he backed
  // off.
  AICharacter& grenadier = AddThinking("Mob_Grenadier", {1, 0, 0});
  ASSERT_TRUE(WatchHit(grenadier));
  EXPECT_GT(DistanceToHero(grenadier), 4);

  WoundTo(0.2f, grenadier);
  ASSERT_TRUE(Watch(grenadier, [&] { return DistanceToHero(grenadier) < 2; }));
  EXPECT_TRUE(WatchHit(grenadier, 1.5f));
  EXPECT_TRUE(Watch(grenadier, [&] { return !grenadier.IsAlive(); }, 1));
}

TEST_F(FootSoldiersTest, LurkerHealsOnceInAThicketAndOnceAtAnAidPost) {
  const Hideout& thicket = landmarks.AddHideout({-5, 0, 3});
  const HealingAnchor& aidPost = landmarks.AddHealingAnchor({5, 0, 3});
  AddVictim({0, 0, -3});
  AICharacter& lurker = AddThinking("Mob_Lurker", {0, 0, 3});
  const auto isHealed = [&] { return lurker.GetHealthRatio() > 0.8f; };

  WoundTo(0.4f, lurker);
  ASSERT_TRUE(WatchUntilAt(lurker, At(thicket)));
  // Apply returns false when the damage isn't taken, which is how the test sees that he can't be
  // hurt in the thicket.
  EXPECT_FALSE(Apply(Damage(1), lurker));
  ASSERT_TRUE(Watch(lurker, isHealed));
  ASSERT_TRUE(WatchHit(lurker));

  WoundTo(0.4f, lurker);
  ASSERT_TRUE(WatchUntilAt(lurker, At(aidPost)));
  ASSERT_TRUE(Watch(lurker, isHealed));

  Simulate(0.5f);
  // Both places are used up by now, so he fights on wounded. The limit of 0.41 leaves a little
  // room above 0.4 for rounding but none for another healing.
  WoundTo(0.4f, lurker);
  EXPECT_TRUE(WatchHit(lurker));
  EXPECT_LT(lurker.GetHealthRatio(), 0.41f);
}

TEST_F(FootSoldiersTest, ACreatureAimsAtNobodyWhileTheLurkerHides) {
  landmarks.AddHideout({-5, 0, 3});
  AddVictim({0, 0, -3});
  AICharacter& lurker = AddThinking("Mob_Lurker", {0, 0, 3});
  const AICharacter& creature = AddThinking("Dino_Triceratops", {2, 0, 0});
  const auto isHidden = [&] { return !lurker.GetOwnTarget()->IsValid(); };
  WoundTo(0.4f, lurker);
  ASSERT_TRUE(Watch(lurker, isHidden));
  // Stops at whichever comes first, the creature finding a target or the lurker showing himself.
  // If the creature aimed at somebody too early, he would still be hidden and the next check would
  // fail.
  ASSERT_TRUE(Watch(lurker, [&] { return HasTarget(creature) || !isHidden(); }));
  EXPECT_FALSE(isHidden());
  EXPECT_TRUE(Watch(lurker, [&] { return HasTarget(creature); }, 1));
}

TEST_F(FootSoldiersTest, ALurkerWhoIsStunnedOnHisWayDoesNotStayOutOfReach) {
  landmarks.AddHideout({-6, 0, 3});
  AddVictim({0, 0, -3});
  AICharacter& lurker = AddThinking("Mob_Lurker", {3, 0, 3});
  WoundTo(0.4f, lurker);
  // The thicket is 9 units away, so the stun catches him on the way. It lasts 0.5 seconds and the
  // next wait 0.8, so the damage comes 0.3 seconds after it ends.
  Simulate(0.7f);
  ASSERT_TRUE(Apply(Tag("Stun", 0.5f), lurker, hero));
  Simulate(0.8f);
  EXPECT_TRUE(Apply(Damage(1), lurker));
  EXPECT_EQ(lurker.GetModelVisibility().RenderMode, RenderMode::SeeThroughWithStripes);
}

TEST_F(FootSoldiersTest, CaptainRalliesDistantGuardsWhenHeIsHurt) {
  AddVictim({-4, 0, -4});
  AICharacter& guard = AddThinking("Mob_Guard", {9, 0, 6});
  guard.CanPatrol = false;
  AICharacter& captain = AddThinking("MiniBoss_Captain", {-4, 0, 2});
  ASSERT_TRUE(WatchHit(captain));
  // The captain has already struck by now, so fighting alone doesn't alert the guard; the wound
  // that follows does.
  EXPECT_FALSE(HasTarget(guard));
  WoundTo(0.6f, captain);
  // Read after the wound and compared once the guard has a target, so the rally itself must not
  // cost the hero any health.
  const float health = hero->GetHealth();
  EXPECT_TRUE(Watch(captain, [&] { return HasTarget(guard); }));
  EXPECT_EQ(hero->GetHealth(), health);  // A clip with a fire point would repeat his last blow.
  EXPECT_TRUE(WatchHit(captain));
}

}  // namespace
}  // namespace Tessarin
