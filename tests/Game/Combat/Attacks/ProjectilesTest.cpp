/*
 * Tests how the individual kinds of projectile move, when they hit and when they end. The first
 * group takes them one by one, from the linear one to the tremor. A second follows a mortar shell
 * from its launch to its blast, and a third a pillar that rises, blocks bullets and breaks. Times
 * are taken in game time while the simulation runs, and compared with a tolerance because things
 * happen only at its steps. As a plain hit takes 10 of 100 health, sums such as 190 tell how many
 * characters were hit.
 */
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Game/Combat/Attacks/PillarProjectile.h"
#include "Game/Combat/WeaponTest.h"
#include "Utilities/Scene/Layers.h"
#include "engine/assets/AssetUse.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {
namespace {

class ProjectilesTest : public WeaponTest {
 protected:
  static bool AreAllGone() { return FindAttacks().empty(); }
  // The check on the simulation comes first, so a condition that never holds fails the test
  // instead of giving a time that looks plausible.
  static float MeasureUntil(const std::function<bool()>& isDone) {
    const float start = Loop::gameTime();
    EXPECT_TRUE(SimulateUntil(isDone));
    return Loop::gameTime() - start;
  }
};

TEST_F(ProjectilesTest, ALinearOneEndsPastItsRangeOrWithItsLifetime) {
  Projectile& cloud = AddProjectile("Cloud", R"("LinearProjectile": {})");
  cloud.speed = 0;
  cloud.lifetime = 0.5f;
  Projectile& flak =
      AddWeapon("Flak", R"("LinearProjectile": {"_spawnSubprojectilesOnRangeExceeded": true})");
  flak.range = 5;
  flak.subProjectilesArrayId = "Cloud";
  AddWeapon("Dud").subProjectilesArrayId = "Cloud";
  AddShooter();

  Fire("Flak");
  Simulate(0.4f);
  ASSERT_EQ(FindAttacks().size(), 1u);
  // The bullet starts 0.5 in front of the shooter and its range is 5, so the cloud must be at
  // exactly 5.5, and not at the place where the bullet's last step would have taken it.
  EXPECT_EQ(FindAttacks()[0]->transform().position(), (Vec3{0, 1, 5.5f}));
  // The cloud lives for 0.5 seconds, and part of that has already passed.
  EXPECT_NEAR(MeasureUntil(AreAllGone), 0.4f, 0.07f);

  Fire("Dud");
  EXPECT_NEAR(MeasureUntil(AreAllGone), 0.65f, 0.07f);
}

TEST_F(ProjectilesTest, AGrowingOneReachesWhatItWouldHaveMissed) {
  AddWeapon(
      "Wave",
      R"("GrowingLinearProjectile": {"_scaleXCurve": {"keys": [{"value": 1}, {"time": 0.3, "value": 15}]},
    "_scaleYCurve": {"keys": [{"value": 1}]}, "_scaleZCurve": {"keys": [{"value": 1}]}})");
  AddShooter();
  // Both stand 2 to the side. The wave is still narrow when it passes the first, and is 15 times
  // as wide from 0.3 seconds on, before it gets to the second. Only the width grows, since the
  // other two curves stay at 1.
  AICharacter &near = AddMob({2, 0, 1}), &far = AddMob({2, 0, 9});
  Fire("Wave");
  Simulate(0.6f);
  EXPECT_EQ(near.GetHealth(), 100);
  EXPECT_EQ(far.GetHealth(), 90);
}

TEST_F(ProjectilesTest, AGroundOneWaitsAtItsPlaceForTheTimeOfTheWay) {
  Projectile& spike = AddWeapon(
      "Spike", R"("GroundProjectile": {"_layersToIgnore": 524288}, "SphereCollider": {"radius": 1})");
  spike.projectileFormation = "Static";
  spike.range = 6;
  spike.speed = 10;
  spike.lifetime = 0.2f;
  spike.canAffectMultipleTargets = true;
  SceneObject& ground = SceneObject::create("Ground");
  ground.setLayer(LayerIds::NavMeshGroundAndAir);
  // The box is 1 high, so its top is at y = 0, which is where the spike is expected to stand.
  ground.transform().setPosition({0, -0.5f, 0});
  ground.add<BoxCollider>().setSize({30, 1, 30});
  AddShooter();
  AICharacter &onTheWay = AddMob({0, 0, 3}), &atItsRange = AddMob({0, 0, 6.5f}), &target = AddMob({0, 0, 12});
  AimAt(target);

  Fire("Spike");
  // The target at 12 is out of range, so the spike stands at the range of 6 plus the 0.5 at which
  // shots start. It is there at once and doesn't travel.
  EXPECT_EQ(FindAttacks().at(0)->transform().position(), (Vec3{0, 0, 6.5f}));
  // The wait is the time that a flight would take: 6 / 10 = 0.6 seconds, plus a little for the
  // steps. After it the spike stays for its lifetime of 0.2.
  EXPECT_NEAR(MeasureUntil([&] { return atItsRange.GetHealth() < 100; }), 0.65f, 0.07f);
  EXPECT_NEAR(MeasureUntil(AreAllGone), 0.2f, 0.07f);
  // Neither the mob it would have flown past nor the target beyond its range is hurt.
  EXPECT_EQ(onTheWay.GetHealth() + target.GetHealth(), 200);
}

TEST_F(ProjectilesTest, AnAuraHitsEnemiesAgainAndAgainUntilItIsCleared) {
  AddWeapon(
      "Aura",
      R"("PermanentOnSelfProjectile": {"_tagsToIgnore": ["Shielded"]}, "SphereCollider": {"radius": 3}, "layer": 20)")
      .spawnMode = "Source";
  AddShooter();
  Hero& ally = AddHero({-2, 0, 0});
  AICharacter &exposed = AddMob({2, 0, 0}), &shielded = AddMob({0, 0, 2});
  Apply(Tag("Shielded", 9), shielded);

  Fire("Aura");
  Simulate(0.8f);
  // Three hits within 0.8 seconds mean that less than 0.4 lies between them on average, so the
  // wait after clearing is long enough for a fourth to show.
  EXPECT_EQ(exposed.GetHealth(), 70);
  abilities->ClearPermanentProjectilesOnSelf();
  Simulate(0.4f);
  EXPECT_EQ(exposed.GetHealth(), 70);
  // Both stand 2 away, well inside the radius of 3. The ally is spared for his side, and the other
  // mob for the tag that the aura ignores.
  EXPECT_EQ(ally.GetHealth() + shielded.GetHealth(), 200);
}

TEST_F(ProjectilesTest, AStrikeOnTheScreenHitsTheEnemiesThatItShowsAtOnce) {
  AddWeapon("Storm", R"("PredictedOnScreenProjectile": {})");
  AddShooter();
  Hero& ally = AddHero({-2, 0, 0});
  AICharacter &left = AddMob({-4, 0, 3}), &right = AddMob({4, 0, -2}), &outside = AddMob({0, 0, -13});

  Fire("Storm");
  // Nothing is simulated between the shot and this check, so the strike must hit and end within
  // the call itself.
  EXPECT_EQ(left.GetHealth() + right.GetHealth(), 180);
  EXPECT_EQ(ally.GetHealth() + outside.GetHealth(), 200);
  EXPECT_TRUE(AreAllGone());
}

TEST_F(ProjectilesTest, ATremorFollowsItsCurveAndEndsWithItsLifetime) {
  AddWeapon(
      "Tremor",
      R"("InterlockingGroundTremor": {"_heightCurve": {"keys": [{"value": -1}, {"time": 0.1, "value": 0.5}]}})")
      .lifetime = 0.4f;
  AddShooter();
  Fire("Tremor");
  const Transform& tremor = FindAttacks().at(0)->transform();
  EXPECT_EQ(tremor.position().y, -1);
  Simulate(0.2f);
  // The last key is at 0.1 seconds, and after it the curve keeps its final value until the
  // lifetime of 0.4 is over.
  EXPECT_EQ(tremor.position().y, 0.5f);
  EXPECT_NEAR(MeasureUntil(AreAllGone), 0.22f, 0.04f);
}

// The shell's blast does the damage.
class AimedBallisticProjectileTest : public ProjectilesTest {
 protected:
  AimedBallisticProjectileTest() {
    // The mortar's definition refers to this file by its path without the ending.
    write("test/Marker.json", R"({"AimedBallisticProjectileIndicator": {}})");
    Projectile& blast =
        AddProjectile("Blast", R"("LinearProjectile": {}, "SphereCollider": {"radius": 0.5})");
    blast.speed = 0;
    blast.lifetime = 0.15f;
  }
  void AddMortar(const std::string& fields) {
    Projectile& shell =
        AddWeapon("Mortar", R"("AimedBallisticProjectile": {"_attackIndicatorPrefab": "@test/Marker", )" +
                                fields + "}");
    // Without effects of its own the shell can't hurt anyone, so any damage shows that the blast
    // went off, and where.
    shell.onHitEffectsArrayId = "";
    shell.subProjectilesArrayId = "Blast";
    AddShooter();
  }
  static AimedBallisticProjectile& GetShell() { return *FindAttacks<AimedBallisticProjectile>().at(0); }
  static bool IsMarkerShown() { return Scenes::find<AimedBallisticProjectileIndicator>(); }
};

TEST_F(AimedBallisticProjectileTest, FliesOverWhatIsInTheWayAndWaitsForAScriptedSequence) {
  AddMortar(R"("_angle": 45)");
  // The hero stands off the line of fire. He is here because the scripted sequence takes control
  // of him.
  Hero& hero = AddHero({-5, 0, -5});
  AICharacter &inTheWay = AddMob({0, 0, 1.2f}), &target = AddMob({0, 0, 8});
  AimAt(target);

  Fire("Mortar");
  // At 45 degrees a level distance of 10 needs a speed of sqrt(9.81 * 10) = 9.905. The argument is
  // therefore the way to go from the shell, not a place in the scene.
  EXPECT_NEAR(GetShell().CalculateBallisticVelocity({10, 0, 0})->length(), 9.905f, 0.001f);
  EXPECT_TRUE(IsMarkerShown());
  Simulate(0.5f);
  hero.SetIsControlledByScriptedSequence(true);
  // Gives the shell time to notice the sequence before its position is taken as the one it must
  // keep.
  Simulate(0.1f);
  const Vec3 frozenAt = GetShell().transform().position();
  Simulate(0.5f);
  EXPECT_EQ(GetShell().transform().position(), frozenAt);

  hero.SetIsControlledByScriptedSequence(false);
  ASSERT_TRUE(SimulateUntil(AreAllGone));
  EXPECT_EQ(target.GetHealth(), 90);
  EXPECT_EQ(inTheWay.GetHealth(), 100);
  EXPECT_FALSE(IsMarkerShown());
}

TEST_F(AimedBallisticProjectileTest, IsNotThrownAtATargetThatIsTooHigh) {
  AddMortar(R"("_angle": 30)");
  SceneObject& bird = SceneObject::create("Bird");
  // At 30 degrees a straight line rises by only 1.7 over a distance of 3, so no speed could take
  // the shell up to 9.
  bird.transform().setPosition({0, 9, 3});
  shooter->GetTargetingBehaviour()->SetTarget(&bird.transform(), TargetAcquisitionType::Natural);

  // The ability still finishes as used, although no shell and no marker appear.
  EXPECT_TRUE(Use("Mortar").result());
  EXPECT_TRUE(AreAllGone());
  EXPECT_FALSE(IsMarkerShown());
}

TEST_F(AimedBallisticProjectileTest, CanBeHeldAndThenDetonatesAtItsTime) {
  // The fields keep the shell from launching by itself and let the calculated time end its flight
  // instead of the target's height.
  AddMortar(R"("_isLaunchedOnSpawn": false, "_isDestroyedWhenReachingTargetHeight": false,
    "_isDestroyedWhenReachingTimedCalculation": true)");
  const auto held = std::make_shared<std::vector<Ref<SceneObject>>>();
  EXPECT_TRUE(abilities->SpawnHoldableProjectiles(GetAbility("Mortar"), held).result());
  ASSERT_EQ(held->size(), 1u);

  AimedBallisticProjectile& shell = GetShell();
  // The shell follows the anchor in a routine that runs alongside, so it must be told to stop
  // following before it is launched.
  abilities->startRoutine(shell.FollowAsync(shooter->GetOverheadAnchor(), &shooter->transform()));
  Simulate(0.3f);
  EXPECT_EQ(shell.transform().position(), shooter->GetOverheadAnchor()->position());
  EXPECT_FALSE(IsMarkerShown());

  shell.SetIsFollowingTransform(false);
  shell.Launch({0, 0, 3});
  // This waits for the shell alone. Waiting until all attacks are gone would also count the 0.15
  // seconds of its blast.
  EXPECT_NEAR(MeasureUntil([&] { return !shell.IsArmed(); }), 1.03f, 0.04f);
}

// It erupts for 0.2 seconds, would live for 9, and sinks for 0.3. The shooter's bullets are its hitters.
class PillarProjectileTest : public ProjectilesTest {
 protected:
  // The equal minimum and maximum fix the lifetime at 9. Spire begins inactive and has no models,
  // so it takes part only in a test that lists it.
  PillarProjectile& Raise(Vec3 position, const std::string& models = R"("#Rock")") {
    write("test/Pillar.json",
          R"({"Body": {}, "BoxCollider": {"size": [1, 4, 1]}, "PillarProjectile": {
      "_pillars": [)" +
              models +
              R"(], "_minLifetime": 9, "_maxLifetime": 9, "_hitters": 32768, "_fractureBufferTime": 0.1,
      "_introCurve": {"keys": [{"value": -1}, {"time": 0.1, "value": 0}, {"time": 0.2, "value": 0}]},
      "_outroCurve": {"keys": [{"value": 0}, {"time": 0.3, "value": -2}]}},
      "/Rock": {"Pillar": {"_intactModel": "#Rock/Whole", "_destroyedModel": "#Rock/Rubble"}, "/Whole": {}, "/Rubble": {}},
      "/Spire": {"active": false, "Pillar": {}}})");
    _file = AssetUse::of("test/Pillar.json");
    PillarProjectile& pillar = instantiate(*_file.get<PillarProjectile>());
    const auto data = std::make_shared<ActionModeProjectileData>();
    // The pillar may hit several targets by its data, so if it damages only one, that is the
    // pillar's own rule.
    data->ProjectileModifiers = ProjectileModifier::AffectsMultipleTargets;
    data->OnHitEffects = {std::make_shared<ActionModeEffectData>(Damage(10))};
    pillar.SetAttackData({.ProjectileData = data});
    pillar.Spawn(position, Vec3::forward, {});
    return pillar;
  }
  static bool IsRubble(const PillarProjectile& pillar) {
    return pillar.object().findChild("Rubble")->active();
  }

 private:
  // The pillar is instantiated from this asset, and a local variable would be gone as soon as
  // Raise returns.
  AssetUse _file;
};

TEST_F(PillarProjectileTest, DamagesOneThenBlocksUntilSomethingHeavyBreaksIt) {
  AddWeapon("Bolt");
  AddWeapon("Cannon", R"("LinearProjectile": {"_projectileWeight": "Medium"})");
  AddShooter();
  AICharacter &left = AddMob({-0.8f, 0, 3}), &right = AddMob({0.8f, 0, 3}), &behind = AddMob({0, 0, 6});
  const PillarProjectile& pillar = Raise({0, 0, 3});
  Simulate(0.3f);
  // Both mobs stand 0.8 from the middle of the pillar, but only one of them loses 10.
  EXPECT_EQ(left.GetHealth() + right.GetHealth(), 190);

  // The bolt ends at the pillar and leaves it whole. The cannon breaks it but ends there too, so
  // the mob behind is unhurt after both shots. Only the next bolt flies through the rubble.
  for (const auto& [weapon, breaks] : {std::pair{"Bolt", false}, {"Cannon", true}}) {
    Fire(weapon);
    Simulate(0.4f);
    EXPECT_EQ(IsRubble(pillar), breaks);
    EXPECT_EQ(behind.GetHealth(), 100);
  }
  Fire("Bolt");
  Simulate(0.4f);
  EXPECT_EQ(behind.GetHealth(), 90);
}

TEST_F(PillarProjectileTest, ShowsOneModelAlsoWhenItsLastLifeWasCutShort) {
  PillarProjectile& pillar = Raise({}, R"("#Rock", "#Spire")");
  for (int life = 0; life < 20; ++life) {
    // No time passes between spawning and clearing, so each life ends before the pillar has risen.
    // A model still shown from the life before would be counted as a second one.
    pillar.Clear();
    pillar.Spawn({}, Vec3::forward, {});
    ASSERT_EQ(pillar.object().findAllBelow<Pillar>().size(), 1u);
  }
}

TEST_F(PillarProjectileTest, AFractureLetsItSinkAndExpire) {
  PillarProjectile& pillar = Raise({});
  bool hasExpired = false;
  pillar.OnLifetimeExpired.add(&pillar, [&](PillarProjectile&) { hasExpired = true; });
  Simulate(0.3f);
  EXPECT_EQ(pillar.transform().position().y, 0);

  pillar.Fracture();
  EXPECT_TRUE(IsRubble(pillar));
  // The fracture's wait of 0.1 and the 0.3 of sinking make 0.4 seconds, plus a step. Without the
  // fracture the pillar would stay for its 9 seconds.
  EXPECT_NEAR(MeasureUntil([&] { return hasExpired; }), 0.42f, 0.03f);
  EXPECT_NEAR(pillar.transform().position().y, -2, 0.1f);
}

}  // namespace
}  // namespace Tessarin
