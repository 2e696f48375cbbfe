// The trees of the sample game's creatures and bosses, and of the enemies that have a signature attack.
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/Attacks/InterlockingGroundTremor.h"
#include "Game/Combat/Attacks/PillarProjectile.h"
#include "Game/Combat/Attacks/ProjectileAttackBase.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "engine/maths/Random.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "support/SampleFightTest.h"

namespace Tessarin {
namespace {

// Fixture for fights in which one fighter thinks for itself and the others stand still. Tests add
// dummies, add the fighter with AddThinking, then poll a condition with Watch, whose result says
// whether it came true within the limit. The helpers read positions, health and cooldowns afresh
// at each call, so they can be used inside such a condition.
class AttackersTest : public SampleFightTest {
 protected:
  // Somebody who stands still and outlasts the test.
  CharacterBase& AddDummy(const char* id, Vec3 position) {
    // ResetHealth must follow the new maximum: WasHit compares current health with the maximum, so
    // a dummy left at its old health would count as hit before any blow.
    auto& dummy = Add<CharacterBase>(id, position);
    dummy.GetCharacterData()->BaseMaxHealth = 100'000;
    dummy.ResetHealth();
    return dummy;
  }
  CharacterBase& AddHeroAt(Vec3 position) { return AddDummy("Hero_Mara", position); }
  CharacterBase& AddGuardAt(Vec3 position) { return AddDummy("Mob_Guard", position); }

  // Looks at the present state, not at history. A victim whose health is restored counts as unhit
  // again, which is why tests that need a second hit call ResetHealth first.
  static bool WasHit(const CharacterBase& character) {
    return character.GetHealth() < character.GetMaxHealth();
  }
  static Vec3 Where(const Component& component) { return component.transform().position(); }
  static float Between(const Component& a, const Component& b) { return distanceBetween(Where(a), Where(b)); }
  // Infers the use from the cooldown, so the answer turns false again once the ability is ready.
  // Tests that wait for several abilities therefore strike each one off as soon as it is seen.
  static bool HasUsed(const CharacterBase& character, std::string_view ability) {
    return !character.GetAbilitiesController()->IsAbilityReady(ability);
  }
  // The share is of the maximum, not of what is left. With a maximum of 1000, going to 0.5 from
  // full health deals 500, and going on to 0.4 deals another 100. Present health must be above the
  // share, or the damage would be negative.
  static void WoundTo(float share, CharacterBase& character) {
    Apply(Damage(character.GetHealth() - share * character.GetMaxHealth()), character);
  }
  // Counts only the members that are active at this moment; the leader isn't looked at. The leader
  // must have a pack behaviour, since the pointer is followed without a check.
  static auto CountActive(const AICharacter& leader) {
    return std::ranges::count_if(leader.GetPackBehaviour()->GetPackMembers(),
                                 [](const auto& each) { return each->IsActive(); });
  }
  // The character forgets its other abilities, so that a test needn't wait for the one it is about.
  void KeepOnly(const char* character, std::initializer_list<std::string_view> kept) {
    // A reference into the fixture's content, so the erasing below changes what later characters
    // are built from. Tests call this before they add the fighter.
    auto& abilities = content.Abilities.at(content.Characters.at(character).abilitiesArrayId).abilities;
    // Walks over a copy, because erasing from the map while iterating over it would invalidate the
    // iterator. Passive abilities stay whether or not they are named.
    for (const auto all = abilities; const auto& [id, ability] : all)
      if (ability.type != "Passive" && !std::ranges::count(kept, id.view())) abilities.erase(id);
  }
};

// ---- Enemies

TEST_F(AttackersTest, TheBruteRunsAHeroDownWhoStaysInHisLane) {
  CharacterBase& hero = AddHeroAt({-3, 0, -3});
  AICharacter& brute = AddThinking("Mob_Brute", {4, 0, 5});
  ASSERT_TRUE(Watch(brute, [&] { return hero.IsPushed(); }));
  EXPECT_TRUE(Watch(brute, [&] { return HasUsed(brute, "Brute_Punch"); }));
}

// The hero stands between the brute and a wall, so a charge that misses him ends at the wall.
TEST_F(AttackersTest, ADodgedBruteStunsHimselfOnAWallAndBaresHisBack) {
  AddWall({0, 0, -4}, {6, 2, 1});
  CharacterBase& hero = AddHeroAt({0, 0, -1});
  AICharacter& brute = AddThinking("Mob_Brute", {0, 0, 6});
  // The brute has to cover 2 of the 7 units to the hero first, so that his run is under way when
  // the hero leaves the lane. A hero warped at once would simply be charged at his new place.
  ASSERT_TRUE(Watch(brute, [&] { return Where(brute).z < 4; }));
  hero.GetMovementBehaviour()->Warp({4, 0, -1});
  ASSERT_TRUE(Watch(brute, [&] { return brute.GetOwnTarget()->IsCriticalAreaValid(); }, 2));
  // Nobody strikes the brute here, so his lost health comes from the collision, and the untouched
  // hero proves that the dodge worked.
  EXPECT_TRUE(brute.IsStunned() && WasHit(brute) && !WasHit(hero));
  EXPECT_TRUE(Watch(brute, [&] { return WasHit(hero); }));
  EXPECT_TRUE(brute.GetOwnTarget()->IsValid());
}

TEST_F(AttackersTest, TheWardenAdvancesThroughFireAndBashes) {
  // AddHeroAt returns the base type, but PressShoot needs a Hero. The cast of a reference throws
  // if the content ever builds another class for this id.
  auto& hero = dynamic_cast<Hero&>(AddHeroAt({0, 0, -2}));
  AICharacter& warden = AddThinking("Mob_Warden", {2, 0, 4});
  Simulate(0.3f);
  PressShoot(hero);
  // Fire is kept up for the whole approach, so reaching 2.5 units without losing health means that
  // the shots were stopped. Only then does the hero cease fire and wait for the bash.
  ASSERT_TRUE(Watch(warden, [&] { return Between(warden, hero) < 2.5f; }));
  EXPECT_FALSE(WasHit(warden));
  ReleaseShoot(hero);
  EXPECT_TRUE(Watch(warden, [&] { return hero.IsPushed(); }));
}

TEST_F(AttackersTest, TheWardenStepsInFrontOfWhomHeProtects) {
  AddHeroAt({-4, 0, 0});
  CharacterBase& ward = AddGuardAt({4, 0, 0});
  AICharacter& warden = AddThinking("Mob_Warden", {3, 0, 4});
  warden.SetAsProtectorOf(&ward);
  // The point lies on the line from the hero at x -4 to the ward at x 4, a little nearer to the
  // hero. The warden starts about 5.3 units from it, so he can't pass the check without moving in
  // between.
  EXPECT_TRUE(Watch(warden, [&] { return distanceBetween(Where(warden), {-0.5f, 0, 0}) < 1.3f; }));
}

// Each pass asks for a hit from within 5.5 units and then a retreat beyond 6.5. The gap between
// the two limits keeps a drone that merely hovers from passing.
TEST_F(AttackersTest, TheDroneFliesInFiresAndTurnsAwayAgainAndAgain) {
  CharacterBase& hero = AddHeroAt({0, 0, -2});
  AICharacter& drone = AddThinking("Mob_Drone", {-7, 0, 6});
  for (int pass = 0; pass < 2; ++pass) {
    ASSERT_TRUE(Watch(drone, [&] { return WasHit(hero); }));
    EXPECT_LT(Between(drone, hero), 5.5f);
    ASSERT_TRUE(Watch(drone, [&] { return Between(drone, hero) > 6.5f; }));
    // Without full health the second pass would find the hero already hit and succeed without a
    // new shot.
    hero.ResetHealth();
  }
}

TEST_F(AttackersTest, TheWaspsSwarmSurroundsTheHeroStingsInTurnAndComesAgain) {
  CharacterBase& hero = AddHeroAt({});
  int stings = 0;
  // The event is counted because health alone couldn't tell four stings from one.
  hero.OnHitReceived.add(&hero, [&] { ++stings; });
  AICharacter& queen = AddThinking("Mob_Wasp", {0, 0, 7});
  // The whole swarm must be out before the first sting; after that each of the four wasps is
  // expected to sting once and be gone.
  ASSERT_TRUE(Watch(queen, [&] { return CountActive(queen) == 4; }));
  EXPECT_EQ(stings, 0);
  ASSERT_TRUE(Watch(queen, [&] { return CountActive(queen) == 0; }, 10));
  EXPECT_EQ(stings, 4);

  // The count fell to zero above, so four active wasps are now a new swarm. Killing the queen must
  // clear it before another sting lands, which leaves the total at four.
  ASSERT_TRUE(Watch(queen, [&] { return CountActive(queen) == 4; }));
  queen.Kill();
  EXPECT_TRUE(Watch(queen, [&] { return CountActive(queen) == 0; }, 2));
  EXPECT_EQ(stings, 4);
}

TEST_F(AttackersTest, TheHoundCallsItsPackAndAllOfThemBite) {
  AddHeroAt({});
  AICharacter& leader = AddThinking("Mob_Hound", {5, 0, 6});
  ASSERT_TRUE(Watch(leader, [&] { return CountActive(leader) == 3; }));
  // This is a copy, so the leader can be added and hounds struck off without touching the pack's
  // own list.
  std::vector hungry = leader.GetPackBehaviour()->GetPackMembers();
  hungry.emplace_back(&leader);
  // The watched hound is looked up once, before the first erasure. Hounds leave the list as soon
  // as their bite is on cooldown, because the first may be ready again before the last has bitten.
  EXPECT_TRUE(Watch(*hungry[0], [&] {
    std::erase_if(hungry, [](const Ref<AICharacter>& hound) { return HasUsed(*hound, "Hound_Bite"); });
    return hungry.empty();
  }));
}

TEST_F(AttackersTest, LeadersCallAWholePackAgainInTheirSecondLife) {
  AddHeroAt({});
  // Only the first element names std::pair: the loop deduces the element type from it, and the
  // second, a bare braced list, is converted.
  for (const auto& [name, size] : {std::pair{"Mob_Hound", 3}, {"Mob_Wasp", 4}}) {
    SCOPED_TRACE(name);
    AICharacter& leader = AddThinking(name, {0, 0, 7});
    const auto isPackOut = [&] { return CountActive(leader) == size; };
    ASSERT_TRUE(SimulateUntil(isPackOut, 5));
    // Loops over a copy of the members, so that the walk doesn't depend on what a death does to
    // the pack's own list.
    for (const std::vector members = leader.GetPackBehaviour()->GetPackMembers();
         const auto& member : members)
      member->Kill();
    leader.Despawn();
    // The spawn isn't awaited; the simulation that follows carries it on. The pack was killed to
    // the last member, so a full count now means that all were called anew.
    forget(leader.SpawnAsync(Vec3{0, 0, 7}));
    EXPECT_TRUE(SimulateUntil(isPackOut, 8));
    leader.Despawn();
  }
}

TEST_F(AttackersTest, TheDrillerRaisesPillarsAroundTheHeroAndSendsGeysers) {
  CharacterBase& hero = AddHeroAt({0, 0, -3});
  AICharacter& driller = AddThinking("Mob_Driller", {3, 0, 5});
  // Searches the scene at each call, since pillars come and go. Those farther than 3 units from
  // the hero don't count.
  const auto countNearHero = [&] {
    return std::ranges::count_if(Scenes::findAll<PillarProjectile>(),
                                 [&](const auto* each) { return Between(*each, hero) < 3; });
  };
  EXPECT_TRUE(Watch(driller, [&] { return countNearHero() >= 2; }));
  // Both halves must hold in the same frame, but the damage needn't come from the geyser: a pillar
  // may have dealt it earlier.
  EXPECT_TRUE(Watch(driller, [&] { return HasUsed(driller, "Driller_Geyser") && WasHit(hero); }));
  // A clip that still loops after this time would leave the driller stuck in the pose of an attack
  // that is over.
  EXPECT_TRUE(Watch(driller, [&] { return !driller.GetAnimationBehaviour()->IsClipLooped(); }, 2));
}

// ---- Bosses

TEST_F(AttackersTest, TheOverseerLobsAndLeaps) {
  CharacterBase& hero = AddHeroAt({-2, 0, -3});
  AICharacter& overseer = AddThinking("Boss_Overseer", {4, 0, 4});
  // Apply reports whether the effect took hold, so false means that the boss refuses the stun.
  EXPECT_FALSE(Apply(Tag("Stun", 5), overseer, &hero));
  // They begin about 9.2 units apart. Being within 2 units when the hero is pushed shows that the
  // overseer came to him, rather than pushing from afar.
  ASSERT_TRUE(Watch(overseer, [&] { return hero.IsPushed(); }));
  EXPECT_LT(Between(overseer, hero), 2);
  EXPECT_TRUE(Watch(overseer, [&] { return HasUsed(overseer, "Overseer_Mortar"); }));
}

TEST_F(AttackersTest, TheWoundedOverseerRagesOnceAndOverheatsAfterHisVolley) {
  KeepOnly("Boss_Overseer", {"Overseer_Volley"});
  // Content is edited before the boss is added. The shorter cooldown lets a volley come round
  // within the watch.
  content.Abilities.at("Abilities_Overseer").abilities.at("Overseer_Volley").cooldown = 2;
  AddHeroAt({0, 0, -4});
  AICharacter& overseer = AddThinking("Boss_Overseer", {0, 0, 3});
  // Taken before the wound, as the rage raises the same field.
  const float calm = overseer.GetCharacterData()->DamageRatio;
  const Target& target = *overseer.GetOwnTarget();
  WoundTo(0.5f, overseer);
  // Waits for the moment after the volley at which only the critical area counts as a target.
  ASSERT_TRUE(Watch(overseer, [&] { return target.IsCriticalAreaValid(); }));
  // Exact comparison is meant: one rage adds 0.25, while a second would make it 0.5.
  EXPECT_EQ(overseer.GetCharacterData()->DamageRatio, calm + 0.25f);
  // Here the watch must fail: the critical area has to stay open for the whole second, or the
  // wound below would prove nothing.
  ASSERT_FALSE(Watch(overseer, [&] { return !target.IsCriticalAreaValid(); }, 1));
  // A further wound while he is open must bring the ordinary target back almost at once, and must
  // not leave him immune to effects.
  WoundTo(0.4f, overseer);
  EXPECT_TRUE(Watch(overseer, [&] { return target.IsValid(); }, 0.2f));
  EXPECT_FALSE(overseer.GetCharacterData()->IsImmuneToEffects());
}

TEST_F(AttackersTest, TheDredgerPloughsUpToTheHeroAndRaisesPillarsInItsRage) {
  // With the other attacks gone, the first hit on the hero has to come from the plough or the
  // shovel.
  KeepOnly("Boss_Dredger", {"Dredger_Plough", "Dredger_Shovel"});
  CharacterBase& hero = AddHeroAt({-4, 0, -2});
  AICharacter& dredger = AddThinking("Boss_Dredger", {5, 0, 4});
  ASSERT_TRUE(Watch(dredger, [&] { return WasHit(hero); }));
  EXPECT_GE(Scenes::findAll<InterlockingGroundTremor>().size(), 2U);
  WoundTo(0.5f, dredger);
  EXPECT_TRUE(Watch(dredger, [&] { return !Scenes::findAll<PillarProjectile>().empty(); }));
}

TEST_F(AttackersTest, TheDredgerThrowsItsBoulderOrTakesItAlongWhenItFalls) {
  KeepOnly("Boss_Dredger", {"Dredger_Boulder"});
  CharacterBase& hero = AddHeroAt({-4, 0, -2});
  AICharacter& dredger = AddThinking("Boss_Dredger", {5, 0, 4});
  ASSERT_TRUE(Watch(dredger, [&] { return WasHit(hero); }));
  // Makes the boulder available again at once, so the test doesn't sit through its cooldown before
  // the second throw.
  dredger.GetAbilitiesController()->ResetAllAbilityCooldowns();
  // A projectile that follows a transform is still being held; one that has been thrown flies by
  // itself.
  const auto isHolding = [] {
    return std::ranges::any_of(Scenes::findAll<ProjectileAttackBase>(),
                               &ProjectileAttackBase::IsFollowingTransform);
  };
  ASSERT_TRUE(Watch(dredger, isHolding));
  dredger.Kill();
  // Nothing is simulated between the kill and this check, so the boulder must be let go within
  // Kill itself, not a frame later.
  EXPECT_FALSE(isHolding());
}

TEST_F(AttackersTest, TheDredgerGoesThroughAllItsAttacks) {
  AddHeroAt({-4, 0, -2});
  AICharacter& dredger = AddThinking("Boss_Dredger", {5, 0, 4});
  std::vector<std::string> unused{"Dredger_Shovel", "Dredger_Sludge", "Dredger_Geyser", "Dredger_Plough",
                                  "Dredger_Boulder"};
  EXPECT_TRUE(Watch(
      dredger,
      [&] {
        // An ability is removed at first sight of its cooldown. Asking for all five at once could
        // fail, as the first may be ready again before the last is used.
        std::erase_if(unused, [&](const std::string& ability) { return HasUsed(dredger, ability); });
        return unused.empty();
      },
      15));
}

// ---- Creatures

TEST_F(AttackersTest, TheRaptorPouncesOnTheMostDangerousEnemy) {
  AddHeroAt({0, 0, -3});
  CharacterBase &harmless = AddGuardAt({-4, 0, 0}), &dangerous = AddGuardAt({5, 0, 4});
  // The raptor starts about 4.1 units from the harmless guard and 11.3 from the dangerous one, so
  // only the higher threat can draw it past the nearer enemy.
  dangerous.GetCharacterData()->Threat = 3;
  AICharacter& raptor = AddThinking("Dino_Raptor", {-3, 0, -4});
  EXPECT_TRUE(Watch(raptor, [&] { return WasHit(dangerous); }, 2));
  EXPECT_FALSE(WasHit(harmless));
  dangerous.Kill();
  EXPECT_TRUE(Watch(raptor, [&] { return WasHit(harmless); }, 3));
}

// The near guard is about 6.4 units from the hero and the far one about 12.5, which puts the first
// within the ankylosaur's care and the second outside it.
TEST_F(AttackersTest, TheAnkylosaurStunsWhoeverComesNearTheHeroAndLeavesTheOthers) {
  CharacterBase& hero = AddHeroAt({-3, 0, -2});
  CharacterBase &near = AddGuardAt({2, 0, 2}), &far = AddGuardAt({8, 0, 4});
  AICharacter& ankylosaur = AddThinking("Dino_Ankylosaur", {-6, 0, -4});
  ASSERT_TRUE(Watch(ankylosaur, [&] { return near.IsStunned(); }));
  near.Kill();
  EXPECT_TRUE(Watch(ankylosaur, [&] { return Between(ankylosaur, hero) < 3.6f; }));
  // A check that must stay false for 2 seconds: the ankylosaur neither hits the far guard nor
  // strays. The limit of 4 leaves slack beyond the 3.6 just reached, so that small steps don't
  // fail it.
  EXPECT_FALSE(Watch(ankylosaur, [&] { return WasHit(far) || Between(ankylosaur, hero) > 4; }, 2));
}

TEST_F(AttackersTest, WithNobodyToFightTheAnkylosaurSmashesACrackedRock) {
  // The file must exist before AssetUse::of asks for it.
  write("test/Rock.json", R"({"use": "world/rooms/props/CrackedRock", "position": [3, 0, 4]})");
  const Ref<HittableInteractiveObject> rock =
      &instantiate(*AssetUse::of("test/Rock.json").get<HittableInteractiveObject>());
  CharacterBase& hero = AddHeroAt({-3, 0, -2});
  AICharacter& ankylosaur = AddThinking("Dino_Ankylosaur", {3, 0, -1});
  // The Ref turns empty when the rock is destroyed, so it can still be asked afterwards, where a
  // plain reference would dangle.
  ASSERT_TRUE(Watch(ankylosaur, [&] { return !rock; }));
  EXPECT_TRUE(Watch(ankylosaur, [&] { return Between(ankylosaur, hero) < 4; }));
}

TEST_F(AttackersTest, TheDimetrodonSetsAGroupAlightFromAfar) {
  AddHeroAt({0, 0, -3});
  // The lone guard is about 6.1 units from the dimetrodon, the pair about 11.7 but less than 2
  // from each other. Choosing the pair shows that the group counts for more than the distance.
  CharacterBase &alone = AddGuardAt({-6, 0, 3}), &first = AddGuardAt({5, 0, 3}),
                &second = AddGuardAt({6.5f, 0, 4});
  AICharacter& dimetrodon = AddThinking("Dino_Dimetrodon", {-5, 0, -3});
  ASSERT_TRUE(Watch(dimetrodon, [&] { return first.HasTag("Burning") || second.HasTag("Burning"); }));
  // Must stay false for 3 seconds: the lone guard remains unhurt, and the dimetrodon keeps at
  // least 4 units from the first of the pair.
  EXPECT_FALSE(Watch(dimetrodon, [&] { return WasHit(alone) || Between(dimetrodon, first) < 4; }, 3));
}

// Walls on three sides and a start in the corner between two of them make it easy to get stuck.
// The hero can't be hurt, so the fight doesn't end early.
TEST_F(AttackersTest, BetweenAttacksNobodyStandsStillBesideAnObstacle) {
  for (const Vec3 place : {Vec3{-6.5f, 0, 4}, Vec3{6.5f, 0, 4}}) AddWall(place, {1, 2, 6});
  AddWall({0, 1, 7.5f}, {14, 2, 1});
  AddHeroAt({0, 0, -3}).GetCharacterData()->SetIsInvincibleCounter(1);
  KeepOnly("Mob_Driller", {"Driller_Geyser"});
  // A cooldown of 60 outlasts the 8 seconds simulated here, so after one geyser the driller has
  // nothing left to use and must fill the time by moving.
  content.Abilities.at("Abilities_Driller").abilities.at("Driller_Geyser").cooldown = 60;
  AICharacter& driller = AddThinking("Mob_Driller", {5.2f, 0, 6.2f});
  Simulate(3);
  int stillFrames = 0;
  for (int frame = 0; frame < 150; ++frame) {
    const Vec3 before = Where(driller);
    Simulate(1.f / 30);
    // A frame counts as still below 0.01 units, which at 30 frames a second is slower than 0.3
    // units a second. Of the 150 frames, fewer than half may be like that.
    stillFrames += distanceBetween(before, Where(driller)) < 0.01f;
  }
  EXPECT_LT(stillFrames, 75);
}

TEST_F(AttackersTest, TheTriceratopsStampedesThroughItsEnemyAndTurnsToGoreHim) {
  AddHeroAt({0, 0, -3});
  CharacterBase& guard = AddGuardAt({1, 0, 2});
  AICharacter& triceratops = AddThinking("Dino_Triceratops", {-7, 0, 0});
  ASSERT_TRUE(Watch(triceratops, [&] { return guard.IsPushed(); }));
  // The guard stood at x 1, so passing 2.5 means that the charge carried on through him instead of
  // stopping at the impact.
  EXPECT_TRUE(Watch(triceratops, [&] { return Where(triceratops).x > 2.5f; }, 1));
  EXPECT_TRUE(Watch(triceratops, [&] { return HasUsed(triceratops, "Triceratops_Horns"); }));
}

TEST_F(AttackersTest, ThePterosaurDivesTwiceAtEachEnemyTheFarthestFirst) {
  AddHeroAt({0, 0, -3});
  CharacterBase &near = AddGuardAt({-2, 0, 0}), &far = AddGuardAt({3, 0, 3});
  // The hits are written down in order as words, so a single comparison checks both the number and
  // the sequence.
  std::string dives;
  near.OnHitReceived.add(&near, [&] { dives += "near "; });
  far.OnHitReceived.add(&far, [&] { dives += "far "; });
  AICharacter& pterosaur = AddThinking("Dino_Pterosaur", {-5, 0, -3});
  // The far guard is 10 units away and the near one about 4.2. Watching ends with the first hit on
  // the near one, so the log holds both dives at the far guard and one at the near.
  EXPECT_TRUE(Watch(pterosaur, [&] { return WasHit(near); }, 12));
  EXPECT_EQ(dives, "far far near ");
}

TEST_F(AttackersTest, TheParasaurComesToHealAndThenTakesAnEnemyThatNobodyFights) {
  CharacterBase& hero = AddHeroAt({0, 0, -3});
  CharacterBase &taken = AddGuardAt({2, 0, 0}), &free = AddGuardAt({-4, 0, 3});
  // Marks this guard as somebody's target. The parasaur must then prefer the other one, and this
  // one must still be unhurt at the end.
  Add("Dino_Raptor", {4, 0, 0}).GetTargetingBehaviour()->SetTarget(taken.GetOwnTarget().get());
  WoundTo(0.5f, hero);
  AICharacter& parasaur = AddThinking("Dino_Parasaur", {-8, 0, -3});
  // He was brought to exactly half, so a higher ratio means healing. The parasaur began 8 units
  // away and has to be near him by then.
  ASSERT_TRUE(Watch(parasaur, [&] { return hero.GetHealthRatio() > 0.5f; }));
  EXPECT_LT(Between(parasaur, hero), 3.5f);
  EXPECT_TRUE(Watch(parasaur, [&] { return WasHit(free); }));
  EXPECT_FALSE(WasHit(taken));
}

// ---- All of them

// Its victim runs about between walls, and the fighter is stunned, frightened and pushed at odd moments.
class BrawlTest : public AttackersTest, public testing::WithParamInterface<const char*> {};

TEST_P(BrawlTest, AFighterKeepsAttackingWhateverBefallsIt) {
  const std::string id = GetParam();
  // A fixed seed gives the same mishaps on each run. The draws share one sequence, so adding,
  // dropping or reordering one changes all that follow.
  Random chance(2);
  AddWall({-3, 0, 1}, {5, 2, 1});
  AddWall({5, 0, -2}, {1, 2, 5});
  CharacterBase& hero = AddHeroAt({0, 0, -3});
  const bool isCreature = id.starts_with("Dino");
  // Creatures fight on the hero's side and need a guard to attack; the others attack the hero.
  CharacterBase& victim = isCreature ? AddGuardAt({2, 0, 4}) : hero;
  AICharacter& fighter = AddThinking(id.c_str(), {2, 0, 3});
  fighter.GetCharacterData()->BaseMaxHealth = 100'000;
  fighter.ResetHealth();
  if (!isCreature) fighter.GetTargetingBehaviour()->SetTarget(hero.GetOwnTarget().get());

  for (int round = 0; round < 12; ++round) {
    victim.GetMovementBehaviour()->MoveToDestination({chance.floatIn(-8, 8), 0, chance.floatIn(-5, 6)});
    const int mishap = chance.intIn(0, 6);
    // 0 stuns, 1 frightens and 2 pushes; for higher numbers the effect is built but not applied,
    // so several rounds pass undisturbed.
    ActionModeEffectData effect = Tag(mishap == 0 ? "Stun" : "Fear", 0.7f);
    if (mishap == 2)
      effect = {.EffectId = "Push",
                .Mode = EffectMode::Push,
                .Cycles = 1,
                .Duration = 0.3f,
                .Value = 10,
                .Direction = Vec3::right};
    if (mishap <= 2) Apply(effect, fighter, &victim);
    const float end = Loop::gameTime() + chance.floatIn(0.3f, 1.5f);
    ASSERT_TRUE(Watch(fighter, [&] { return Loop::gameTime() >= end; }));
  }
  // The victim is brought to a fixed place, and the last effects get time to run out. Clearing and
  // healing come afterwards, so only a new attack can satisfy the check below.
  victim.GetMovementBehaviour()->Warp({-3, 0, 3});
  Simulate(1.5f);
  victim.GetEffectsController()->ClearTemporaryEffects();
  victim.ResetHealth();
  EXPECT_TRUE(Watch(fighter, [&] { return WasHit(victim); }, 10));

  victim.Kill();
  Simulate(4);
  // Attacks may lock the target, take over movement, grant immunity, loop a clip or change the
  // speed. With the victim dead for 4 seconds, each of these must have been undone, even if a
  // mishap cut the attack short.
  EXPECT_FALSE(fighter.GetTargetingBehaviour()->IsLocked());
  EXPECT_FALSE(fighter.GetMovementBehaviour()->IsUsingMovementInputs());
  EXPECT_FALSE(fighter.GetCharacterData()->IsImmuneToCrowdControls());
  EXPECT_FALSE(fighter.GetAnimationBehaviour()->IsClipLooped());
  EXPECT_GT(fighter.GetMovementBehaviour()->GetBaseSpeed(), 0);
}

// The parameter itself becomes the test's name, so each id must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Attackers, BrawlTest,
                         testing::Values("Mob_Brute", "Mob_Warden", "Mob_Drone", "Mob_Wasp", "Mob_Hound",
                                         "Mob_Driller", "Boss_Overseer", "Boss_Dredger", "Dino_Raptor",
                                         "Dino_Ankylosaur", "Dino_Dimetrodon", "Dino_Triceratops",
                                         "Dino_Pterosaur", "Dino_Parasaur"),
                         [](const auto& each) { return each.param; });

// A world of its own, so that one test can run several.
class MixedFight : public AttackersTest {
 public:
  // Where everybody stands, and his health, in each frame.
  std::vector<float> Record(int seed) {
    // Seeded before anybody is added, so that random choices made while characters are set up
    // repeat as well.
    Random::global() = Random(seed);
    auto& hero = Add<Hero>("Hero_Mara", {0, 0, -3});
    // Moved on before each use: the first fighter stands at x -6, z 4.5 and the seventh at x 6, z
    // 1.5.
    Vec3 place{-8, 0, 5};
    for (const char* id : {"Mob_Wasp", "Mob_Hound", "Mob_Brute", "Mob_Driller", "Boss_Dredger",
                           "Dino_Pterosaur", "Dino_Triceratops"})
      AddThinking(id, place += Vec3{2, 0, -0.5f});
    PressShoot(hero);
    std::vector<float> record;
    for (int frame = 0; frame < 60; ++frame) {
      Simulate(1.f / 30);
      // Three numbers for each character that still exists. If the cast differs between two
      // fights, the records differ too, in length or in content.
      for (const Ref<CharacterBase>& each : GetCharacters().GetAllCharacters())
        if (each) record.insert(record.end(), {Where(*each).x, Where(*each).z, each->GetHealth()});
    }
    return record;
  }

 private:
  // The base class of tests leaves this pure, so it needs a body before the class can be
  // constructed by hand. The framework doesn't run such an object and calls neither SetUp nor
  // TearDown on it.
  void TestBody() override {}
};

// Each world is destroyed at the end of its statement, before the next is built. The third run
// would differ from the first if the second left anything behind, and the other seed shows that
// the records can differ at all.
TEST(MixedFightTest, TheSameSeedGivesTheSameFightAlsoAfterAnother) {
  const std::vector first = MixedFight().Record(1);
  EXPECT_FALSE(MixedFight().Record(2) == first);
  EXPECT_TRUE(MixedFight().Record(1) == first);
}

class EachCreatureTest : public AttackersTest, public testing::WithParamInterface<const char*> {};

TEST_P(EachCreatureTest, FollowsFightsForItsLifetimeLeavesAndDoesSoAgain) {
  CharacterBase& hero = AddHeroAt({-3, 0, -2});
  AICharacter& creature = AddThinking(std::string("Dino_") + GetParam(), {5, 0, -2});
  ActionModeCharacterData& data = *creature.GetCharacterData();
  const float speed = data.BaseSpeed;
  ASSERT_TRUE(Watch(creature, [&] { return Between(creature, hero) < 4.5f; }, 3));

  // Added only now, so that the creature had nobody to fight while it was following the hero.
  CharacterBase& guard = AddGuardAt({0, 0, 3});
  for (int life = 0; life < 2; ++life) {
    ASSERT_TRUE(Watch(creature, [&] { return WasHit(guard); })) << life;
    // Negative regeneration drains the creature, which brings the end of its stay forward.
    data.HealthRegenFromMaxHPRatio = -4;
    ASSERT_TRUE(Watch(creature, [&] { return !creature.object().activeSelf(); })) << life;
    // It must have gone away from the middle before it was switched off, not vanished on the spot.
    EXPECT_GT(Where(creature).length(), 7);

    data.HealthRegenFromMaxHPRatio = 0;
    // Effects go first: a lingering burn would hurt the restored guard and pass for an attack of
    // the second life.
    guard.GetEffectsController()->ClearTemporaryEffects();
    guard.ResetHealth();
    Spawn(creature, {-5, 0, -3});
    EXPECT_TRUE(creature.GetOwnTarget()->IsValid());
    // Catches a change of speed that was made while fighting or leaving and carried over into the
    // next life.
    EXPECT_FLOAT_EQ(data.BaseSpeed, speed);
  }
}

INSTANTIATE_TEST_SUITE_P(Attackers, EachCreatureTest,
                         testing::Values("Raptor", "Ankylosaur", "Dimetrodon", "Triceratops", "Pterosaur",
                                         "Parasaur"),
                         [](const auto& each) { return each.param; });

}  // namespace
}  // namespace Tessarin
