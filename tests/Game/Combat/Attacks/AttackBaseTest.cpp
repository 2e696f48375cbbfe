/*
 * Fires weapons in a simulated scene and reads the results from health, tags, positions and
 * targets. The first part covers whom an attack hits, how often and how hard, and what it leaves
 * behind. The second puts a shield between the shooter and its carrier, and checks when the shield
 * absorbs an attack. A test defines its weapons and projectiles, adds the shooter and the other
 * characters, fires, and then lets the simulation run. Characters start with 100 health and a
 * plain hit takes 10, so the expected values count the hits.
 */
#include "Game/Combat/Attacks/AttackBase.h"

#include "Game/Combat/Attacks/HeavyShield.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Combat/WeaponTest.h"
#include "Game/Missions/Room/LandmarksController.h"

namespace Tessarin {
namespace {

class AttackBaseTest : public WeaponTest {
 protected:
  // A blast that stays where it is for a moment, and hits all within the radius.
  Projectile& AddBlast(const std::string& id, const std::string& radius) {
    // The collider's radius goes into the JSON as text, which is why it is passed as a string.
    Projectile& blast =
        AddProjectile(id, R"("LinearProjectile": {}, "SphereCollider": {"radius": )" + radius + "}");
    blast.speed = 0;
    blast.lifetime = 0.15f;
    blast.canAffectMultipleTargets = true;
    return blast;
  }
};

TEST_F(AttackBaseTest, ABulletEndsAtItsFirstContactAndAPiercingOneHitsEachOnce) {
  AddWeapon("Bolt");
  AddWeapon("Spear").canAffectMultipleTargets = true;
  AddShooter();
  Hero& ally = AddHero({0, 0, 2});
  // The extra collider gives the first mob a second place to be touched, so a piercing bullet that
  // counted colliders instead of characters would hit him twice.
  AICharacter& first =
      AddMob({0, 0, 4}, R"("/Belly": {"layer": 10, "position": [0, 1, 0], "SphereCollider": {}})");
  AICharacter& second = AddMob({0, 0, 11});  // Too far from the ally to turn to him as the nearer threat.

  for (const char* weapon : {"Bolt", "Spear"}) {
    Fire(weapon);
    ASSERT_TRUE(SimulateUntil([] { return FindAttacks().empty(); }));
  }
  // Both bullets pass the ally unharmed. Both hit the first mob, 100 - 2 * 10 = 80, but only the
  // piercing one gets as far as the second, which leaves him 90.
  EXPECT_EQ(ally.GetHealth(), 100);
  EXPECT_EQ(first.GetHealth(), 80);
  EXPECT_EQ(second.GetHealth(), 90);
  EXPECT_EQ(second.GetTargetingBehaviour()->GetTarget(), shooter->GetOwnTarget());
}

TEST_F(AttackBaseTest, APooledBulletHasForgottenWhomItHit) {
  // A pool of one makes each shot reuse the same bullet. If it still remembered the mob from the
  // shot before, only the first shot would count and his health would stay at 90.
  AddWeapon("Bolt", R"("LinearProjectile": {})", R"("InitialProjectilePoolCount": 1)");
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 2});
  for (int shot = 0; shot < 3; ++shot) {
    Fire("Bolt");
    Simulate(0.2f);
  }
  EXPECT_EQ(mob.GetHealth(), 70);
}

TEST_F(AttackBaseTest, FriendlyFireAndPanicHitAlliesButNeverTheFirer) {
  // A bullet starts 0.5 in front of the shooter, so a sphere of radius 0.5 reaches back to him.
  // That gives it the chance to hit its own firer, which must not happen.
  AddWeapon("Bolt", R"("LinearProjectile": {}, "SphereCollider": {"radius": 0.5})");
  AddShooter();
  Hero& ally = AddHero({0, 0, 3});

  abilities->IsFriendlyFireEnabled = true;
  Fire("Bolt");
  Simulate(0.2f);
  // Friendly fire is switched off again before the second shot, so that only the panic can explain
  // the second hit on the ally.
  abilities->IsFriendlyFireEnabled = false;
  Apply(Tag("Panic", 9), *shooter);
  Fire("Bolt");
  Simulate(0.2f);
  EXPECT_EQ(ally.GetHealth(), 80);
  EXPECT_EQ(shooter->GetHealth(), 100);
}

TEST_F(AttackBaseTest, ABulletKeepsItsStrengthWhenItsFirerIsDestroyed) {
  AddWeapon("Bolt");
  GetHitEffect("Bolt").mode = "AttackDamage";
  GetHitEffect("Bolt").attackDamageCoefficient = 1;
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 6});

  Fire("Bolt");
  // The bullet is still on its way to the mob at 6 when its firer goes. The hit takes 30, where an
  // AttackDamage hit without the coefficient takes 10 in the weak spot test, so the firer's share
  // was settled before he was gone.
  shooter->object().destroy();
  Simulate(0.4f);
  EXPECT_EQ(mob.GetHealth(), 70);
}

TEST_F(AttackBaseTest, AWallSetsOffTheBlastWhoseDamageFallsOffWithTheDistance) {
  Projectile& blast = AddBlast("Blast", "4");
  blast.isDamageAffectedByImpactDistance = true;
  blast.smallerRadiusThreshold = 0.2f;
  blast.largerRadiusThreshold = 0.8f;
  blast.smallerRadiusDamageRatio = 1;
  blast.largerRadiusDamageRatio = 0.5f;
  GetHitEffect("Blast") = {.mode = "CollisionDamage", .effectValue = "40"};
  AddWeapon("Rocket").subProjectilesArrayId = "Blast";
  // The wall is 1 deep, so its front is at 5.65 - 0.5 = 5.15. The rocket ends there, and its blast
  // goes off at about the depth at which the three mobs stand.
  AddWall({0, 1, 5.65f}, {0.2f, 2, 1});
  AddShooter();
  AICharacter &near = AddMob({2, 0, 5}), &far = AddMob({-3.8f, 0, 5}), &outside = AddMob({6, 0, 5});

  Fire("Rocket");
  Simulate(0.6f);
  // The distance as a share of the radius is held between the two thresholds and then blends the
  // two damage ratios. Near is at 2 / 4 = 0.5, which gives 0.75 * 40 = 30. Far is at 3.8 / 4 =
  // 0.95, held to 0.8, which gives 0.6 * 40 = 24 and not the 20 of the larger ratio alone.
  EXPECT_EQ(near.GetHealth(), 70);
  EXPECT_EQ(far.GetHealth(), 76);
  EXPECT_EQ(outside.GetHealth(), 100);
  EXPECT_TRUE(FindAttacks().empty());
}

TEST_F(AttackBaseTest, ACharacterCarriesOneAttachedAttackOfAKind) {
  Projectile& leech = AddBlast("Leech", "0.1");
  leech.spawnMode = "Target";
  // Long enough for the first leech to be still there when the second shot lands.
  leech.lifetime = 9;
  AddWeapon("Bolt").subProjectilesArrayId = "Leech";
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 2});

  for (int shot = 0; shot < 2; ++shot) {
    Fire("Bolt");
    Simulate(0.2f);
  }
  ASSERT_EQ(FindAttacks().size(), 1u);
  EXPECT_EQ(FindAttacks()[0]->object().parent(), &mob.object());
}

TEST_F(AttackBaseTest, AnAuraThatServesAnotherByNowIsNotItsFirstFirersToClear) {
  Projectile& swarm = AddProjectile("Swarm", R"("PermanentOnSelfProjectile": {})");
  swarm.spawnMode = "Target";
  AddWeapon("Bolt").subProjectilesArrayId = "Swarm";
  AddShooter();
  AddMob({0, 0, 2});
  Fire("Bolt");
  Simulate(0.2f);
  const Ref<AttackBase> aura = FindAttacks().at(0);

  // These three steps do by hand what reuse would do: clear the aura, take it off its bearer and
  // give it another attacker. The first firer's controller may still remember it, but must leave
  // it alone now.
  aura->Clear();
  aura->object().setParent(nullptr, Keep::World);
  aura->SetAttackData(
      {.ProjectileData = std::make_shared<ActionModeProjectileData>(), .Attacker = &AddMob({5, 0, 5})});
  abilities->ClearPermanentProjectilesOnSelf();
  EXPECT_TRUE(aura->IsArmed());
}

TEST_F(AttackBaseTest, ALateHitDoesNotHealItsDeadFirer) {
  // Slow enough that the shooter can be killed while the bullet is still on its way.
  AddWeapon("Leech").speed = 10;
  GetHitEffect("Leech").mode = "Healing";
  GetHitEffect("Leech").effectTargeting = "Source";
  AddShooter();
  AddMob({0, 0, 3});
  Apply(Damage(50), *shooter);

  for (const bool dies : {false, true}) {
    Fire("Leech");
    if (dies) shooter->Kill();
    ASSERT_TRUE(SimulateUntil([] { return FindAttacks().empty(); }, 0.5f));
    // He is down to 50, and the first hit heals him by 10. After his death the second hit must
    // leave him at 0.
    EXPECT_EQ(shooter->GetHealth(), dies ? 0 : 60);
  }
}

TEST_F(AttackBaseTest, AnItemWaitsForTheHero) {
  Projectile& pack = AddWeapon("Pack");
  pack.canBePickedUp = true;
  GetHitEffect("Pack").mode = "Healing";
  // The wall stands between the shooter and the hero. It would stop a bullet, but the pack has to
  // get past it.
  AddWall({0, 1, 2}, {1, 2, 0.2f});
  AddShooter();
  Hero& hero = AddHero({0, 0, 5});
  Apply(Damage(50), hero);

  Fire("Pack");
  Simulate(0.3f);
  EXPECT_EQ(hero.GetHealth(), 60);
  EXPECT_TRUE(FindAttacks().empty());
}

TEST_F(AttackBaseTest, FullStacksAreSpentOnTheAttackersPassiveAbility) {
  AddWeapon("Bolt");
  // This replaces the whole effect, so the bolt itself does no damage and the 50 lost at the end
  // come from the ability alone.
  GetHitEffect("Bolt") = {
      .effectId = "Mark", .mode = "AddTag", .maxStack = 2, .duration = 9, .effectValue = "Marked"};
  Ability& detonation = AddAbility("Detonation");
  detonation.type = "Passive";
  detonation.trigger = "OnEffectMaxStacksReached";
  detonation.abilityTargeting = "Target";
  content.Effects["Detonation"].effects["Detonation"] = {.effectValue = "50"};
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 2});
  // The passive ability is aimed at the shooter's target, so he needs one.
  AimAt(mob);

  for (const bool isFirst : {true, false}) {
    Fire("Bolt");
    Simulate(0.2f);
    // The first bolt leaves one stack and with it the tag. The second reaches the maximum of 2,
    // which uses up the stacks, removes the tag and sets off the ability.
    EXPECT_EQ(mob.HasTag("Marked"), isFirst);
  }
  EXPECT_EQ(mob.GetHealth(), 50);
}

TEST_F(AttackBaseTest, AHitPushesTheWayThatItsAttackSays) {
  AddAbility("Wave");
  AddProjectile("Wave", R"("LinearProjectile": {"_impactDirection": "Lateral"})");
  GetHitEffect("Wave") = {.effectId = "Push", .mode = "Push", .duration = 0.2f, .effectValue = "3"};
  // The mob stands right in the line of fire, so either side would do for a lateral push. The wall
  // on the right leaves only the left, which is why x must become negative.
  AddWall({1.5f, 1, 3}, {0.5f, 2, 4});
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 3});

  Fire("Wave");
  Simulate(0.5f);
  EXPECT_LT(mob.transform().position().x, -0.4f) << "sideways, and away from the wall";
  EXPECT_NEAR(mob.transform().position().z, 3, 0.1f);
}

TEST_F(AttackBaseTest, AWeakSpotMakesHitsCriticalUnlessItIsKeptForTheHero) {
  content.Characters["Shooter"].criticalDamageRatio = 3;
  AddWeapon("Bolt");
  GetHitEffect("Bolt").mode = "AttackDamage";
  AddShooter();
  // Each call adds a mob of its own with full health, so the two results don't depend on each
  // other. The places differ so that the mobs don't stand in each other's way.
  const auto shootAtWeakSpot = [&](Vec3 position, const std::string& fields) {
    AICharacter& mob = AddMob(position, R"("/Spot": {"layer": 10, "position": [0, 2.5, 0], "Body": {},
      "SphereCollider": {}, "CriticalArea": {)" +
                                            fields + "}}");
    const Ref<CriticalArea> spot = mob.GetOwnTarget()->GetCriticalArea();
    spot->SetIsActive(true);
    shooter->GetTargetingBehaviour()->SetTarget(spot.get());
    Fire("Bolt");
    Simulate(0.3f);
    return mob.GetHealth();
  };
  // The weak spot triples the hit, 100 - 3 * 10 = 70. When it is restricted, the shooter doing the
  // same gets only the plain 10.
  EXPECT_EQ(shootAtWeakSpot({-2, 0, 3}, ""), 70);
  EXPECT_EQ(shootAtWeakSpot({2, 0, 3}, R"("_isRestrictedToHero": true)"), 90);
}

// The carrier stands 3 in front of the shooter, with his shield between them.
class HeavyShieldTest : public AttackBaseTest {
 protected:
  void AddCarrier() {
    // The controller starts with no landmarks, so the one cover that the last test counts can only
    // be the shield.
    GetCharacters().SetLandmarksController(
        std::make_shared<LandmarksController>(std::span<const Ref<Landmark>>()));
    carrier = &AddMob(
        {0, 0, 3}, R"("/Shield": {"layer": 26, "position": [0, 1, -0.8], "BoxCollider": {"size": [2, 2, 0.2]},
      "Cover": {}, "HeavyShield": {"_cover": "#Shield"}})");
    // He looks forward, away from the shooter, and the shield is behind him at -0.8. If he turned
    // towards his target, the shield would turn with him and no longer stand between them.
    carrier->GetTargetingBehaviour()->IsControllingOrientation = false;
    carrier->object().findBelow<HeavyShield>()->OnAttackAbsorbed.add(carrier.get(), [this] { ++absorbed; });
    AddShooter();
  }
  float DamageOf(const char* weapon) {
    // Starting from full health makes each result the damage of this one weapon, whatever hit him
    // before.
    carrier->ResetHealth();
    Fire(weapon);
    EXPECT_TRUE(SimulateUntil([] { return FindAttacks().empty(); }, 1)) << weapon;
    return 100 - carrier->GetHealth();
  }

  Ref<AICharacter> carrier;
  int absorbed = 0;
};

TEST_F(HeavyShieldTest, AbsorbsAllButWhatIgnoresItUntilItsCarrierIsStunned) {
  AddWeapon("Bolt");
  AddWeapon("Drill").ignoreShield = true;
  AddWeapon("Snipe", R"("PredictedSingleTargetProjectile": {})");
  AddAbility("Swing").type = "Melee";
  // A melee attack is absorbed although its projectile ignores shields; for the Drill the same
  // field is enough to get through.
  AddBlast("Swing", "3").ignoreShield = true;
  AddCarrier();
  AimAt(*carrier);

  EXPECT_EQ(DamageOf("Bolt"), 0);
  // An absorbed hit still tells the carrier who attacked him.
  EXPECT_EQ(carrier->GetTargetingBehaviour()->GetTarget(), shooter->GetOwnTarget());
  EXPECT_EQ(DamageOf("Snipe"), 0);
  EXPECT_EQ(DamageOf("Swing"), 0);
  EXPECT_EQ(absorbed, 3);
  EXPECT_EQ(DamageOf("Drill"), 10);

  // While he is stunned the same three attacks get through, and the count of absorbed ones must
  // stay where it was.
  Apply(Tag("Stun", 9), *carrier);
  for (const char* weapon : {"Bolt", "Snipe", "Swing"}) EXPECT_EQ(DamageOf(weapon), 10) << weapon;
  EXPECT_EQ(absorbed, 3);
}

TEST_F(HeavyShieldTest, ACarrierWhoFacesTheAttackerBlocksEvenAStrikeThatIgnoresShields) {
  AddWeapon("Snipe", R"("PredictedSingleTargetProjectile": {})").ignoreShield = true;
  AddCarrier();
  AimAt(*carrier);

  EXPECT_EQ(DamageOf("Snipe"), 10);
  Simulate(0.1f);
  // Now he faces the shooter and the shield is on his far side. The strike that has just taken 10
  // is blocked all the same, so the way he looks decides here, not where the shield stands.
  carrier->transform().lookAlong(-Vec3::forward);
  EXPECT_EQ(DamageOf("Snipe"), 0);
  EXPECT_EQ(absorbed, 1);
}

TEST_F(HeavyShieldTest, AnAllysBulletFliesOnAndHisStrikeEnds) {
  AddWeapon("Bolt");
  AddWeapon("Snipe", R"("PredictedSingleTargetProjectile": {})");
  AddCarrier();
  Hero& hero = AddHero({0, 0, 6});
  // This puts the shooter on the carrier's side and makes the hero behind him the enemy of both.
  shooter->GetCharacterData()->Faction = Faction::Mob;
  AimAt(hero);

  EXPECT_EQ(DamageOf("Bolt") + DamageOf("Snipe"), 0);
  // One of the two shots arrives: the bolt flies through the shield and its carrier, while the
  // strike ends there without hurting anyone.
  EXPECT_EQ(hero.GetHealth(), 90);
  EXPECT_EQ(absorbed, 0);
}

TEST_F(HeavyShieldTest, AnAllyHurtsItsCarrierOnlyWithFriendlyFire) {
  AddWeapon("Drill").ignoreShield = true;
  AddAbility("Kick").type = "Melee";
  // Only one target, so an ally who took up the hit without being hurt would use up the kick.
  AddBlast("Kick", "4").canAffectMultipleTargets = false;
  AddCarrier();
  shooter->GetCharacterData()->Faction = Faction::Mob;
  int hits = 0;
  carrier->OnHitReceived.add(carrier.get(), [&] { ++hits; });

  for (const bool isFriendlyFire : {false, true}) {
    abilities->IsFriendlyFireEnabled = isFriendlyFire;
    carrier->transform().lookAlong(Vec3::forward);  // With his shield towards the shooter.
    EXPECT_EQ(DamageOf("Drill"), isFriendlyFire ? 10 : 0);
    for (const Vec3 away : {-Vec3::forward, Vec3::right}) {
      carrier->transform().lookAlong(away);
      EXPECT_EQ(DamageOf("Kick"), isFriendlyFire ? 10 : 0);
    }
    // The count runs on through both rounds. The first adds nothing, and the second adds one for
    // the Drill and one for each of the two kicks.
    EXPECT_EQ(hits, isFriendlyFire ? 3 : 0);
  }
  EXPECT_EQ(absorbed, 0);
}

TEST_F(HeavyShieldTest, IsACoverWhileItsCarrierLives) {
  AddCarrier();
  EXPECT_EQ(GetCharacters().GetLandmarksController()->GetCovers().size(), 1u);
  carrier->Kill();
  EXPECT_TRUE(GetCharacters().GetLandmarksController()->GetCovers().empty());
}

}  // namespace
}  // namespace Tessarin
