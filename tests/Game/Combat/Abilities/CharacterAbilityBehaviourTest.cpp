/*
 * Plays abilities from start to end and checks who is affected, when shots leave and what an
 * interruption leaves behind. Tests first describe abilities, projectiles and effects in the
 * shared content, then add the shooter, and then start an ability with Use, whose task tells
 * whether it succeeded, or with Fire, which leaves it running. Shots are observed as attacks
 * present in the world, and effects as lost health or gained points. The second fixture puts the
 * same content into a trap, which has no animation clips to time its volleys.
 */
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"

#include "Game/Combat/Abilities/InteractiveObjectAbilityBehaviour.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/WeaponTest.h"
#include "engine/audio/Audio.h"
#include "engine/physics/Physics.h"
#include "engine/text/Unicode.h"

namespace Tessarin {
namespace {

class CharacterAbilityBehaviourTest : public WeaponTest {
 protected:
  // The ability's id serves both as the key of the list and as the key within it, so a second call
  // for one ability replaces its effect instead of adding another.
  void AddEffect(const char* abilityId, Effect effect) {
    content.Effects[abilityId].effects[abilityId] = std::move(effect);
  }

  // The shooter performs the ability "Bolt" with these clips: {{"In", "Stagger"}}. "Shot" has a fire point after a
  // quarter of its length; "Stagger" lasts 0.3 seconds and has none.
  void AddAnimatedShooter(const std::map<std::string, std::string>& clipsByPhase) {
    // Becomes the inside of a JSON array, so a comma goes before each entry but the first. An
    // empty map gives an empty array.
    std::string clips;
    for (const auto& [phase, clip] : clipsByPhase)
      clips +=
          format(R"({0}{{"Value": "characters/shared/clips/{1}", "Selector": "Ability2", "Phase": "{2}"}})",
                 clips.empty() ? "" : ", ", clip, phase);
    write("test/Clips.json", R"({"type": "AnimationTemplate", "Id": "Shooter", "ClipsByState": [
      {"ClipsType": "Idle", "All": [{"Value": "characters/shared/clips/Idle"}]},
      {"ClipsType": "Ability", "All": [)" +
                                 clips + "]}]}");
    // "Ability2" is the link between the two files: the clips carry it as their selector and
    // "Bolt" asks for it here. Changing it in one place leaves the ability without clips.
    write("test/HeroAbilities.json", R"({"type": "AbilitiesTemplate", "Id": "Shooter",
      "AbilityDatas": {"Bolt": {"AnimationClipSelector": "Ability2"}}})");
    // Comes last because the shooter's configuration refers to the clip template, which must have
    // been written by then.
    AddShooter({}, R"("AnimationBehaviour": {"_animationTemplate": "@test/Clips"})");
  }

  // The seconds from now at which the number of attacks in the world grew, until the task has ended.
  static std::vector<float> TimeShotsUntil(const Task<bool>& task) {
    // Taken after the caller has started the task, since the argument is evaluated first. The list
    // grows to match the attacks now present, so two that appear together give two equal times. An
    // attack that vanishes before the next one comes would hide it: the count stays at 1 and
    // nothing is added. Tests that time several shots therefore give them a speed of 1, which
    // keeps them in flight.
    const float start = Loop::gameTime();
    std::vector<float> times;
    EXPECT_TRUE(SimulateUntil([&] {
      while (times.size() < FindAttacks().size()) times.push_back(Loop::gameTime() - start);
      return task.done();
    }));
    return times;
  }
  // Whole degrees around the vertical axis, with 0 straight ahead. They are sorted so that the
  // comparison doesn't depend on the order in which attacks are found.
  static std::vector<int> GetYaws() {
    std::vector<int> yaws;
    for (const AttackBase* attack : FindAttacks())
      yaws.push_back(roundToInt(signedAngle(Vec3::forward, attack->transform().forward(), Vec3::up)));
    std::ranges::sort(yaws);
    return yaws;
  }
  static bool IsTelegraphShown() { return Scenes::find<AttackForeshadow>(); }

  // A bare JSON member without braces around it, so that it can stand alone or follow another
  // member and a comma.
  static constexpr const char* kTelegraph =
      R"("Foreshadow": {"AttackForeshadowConfiguration": "@world/combat/foreshadows/Line",
    "AttackForeshadowAssetReference": "world/combat/foreshadows/Telegraph"})";
};

TEST_F(CharacterAbilityBehaviourTest, EffectsGoToThoseWhomTheTargetingNames) {
  const std::map<const char*, std::string> cases{{"Self", "S"},
                                                 {"Target", "F"},
                                                 {"Contextual", "A"},
                                                 {"AllAllies", "SA"},
                                                 {"AllEnemies", "NF"},
                                                 {"AllAlliesExcludingSelf", "A"},
                                                 {"AllCharacters", "SANF"},
                                                 {"AllCharactersExcludingSelf", "ANF"}};
  for (const auto& [targeting, affected] : cases) {
    Ability& ability = AddAbility(targeting);
    ability.abilityTargeting = targeting;
    ability.maxAttackRange = 5;
    AddEffect(targeting, {.effectValue = "1"});
  }
  // The order matters twice: findAffected puts its letters together in this order, so the expected
  // strings must follow it, and the indices 1 and 3 below pick the ally and the target. N stands 2
  // away and F 7, on either side of the range of 5.
  const std::vector<std::pair<char, CharacterBase*>> cast{{'S', &AddShooter()},
                                                          {'A', &AddHero({2, 0, 0})},
                                                          {'N', &AddMob({-2, 0, 0})},
                                                          {'F', &AddMob({0, 0, 7})}};
  AimAt(*cast[3].second);

  const auto findAffected = [&](const char* id, bool isCheckingForRange) {
    // The result is read without simulating, so these abilities must finish within the call. The
    // contextual target is passed every time, though just one of the targetings should heed it.
    EXPECT_TRUE(
        Use(id, {.IsCheckingForRange = isCheckingForRange, .ContextualTarget = cast[1].second}).result());
    std::string affected;
    for (const auto& [letter, character] : cast) {
      if (character->GetHealth() < 100) affected += letter;
      // Without this, damage from one case would still show in the next.
      character->ResetHealth();
    }
    return affected;
  };
  for (const auto& [targeting, affected] : cases) {
    EXPECT_EQ(findAffected(targeting, false), affected) << targeting;
    // The range check takes out F and nobody else: "SANF" becomes "SAN". For "Target" nobody is
    // left, and the use still counts as a success.
    EXPECT_EQ(findAffected(targeting, true), replaceAll(affected, "F", "")) << targeting << ", in range";
  }
}

TEST_F(CharacterAbilityBehaviourTest, OneAbilityAtATimeAndNotWhileItCoolsDown) {
  AddWeapon("Bolt").timeToShootAllAmmo = 0.2f;
  GetDefinition("Bolt").cooldown = 0.5f;
  AddAbility("Shout");
  AddShooter();

  // Bolt takes 0.2 seconds, so Shout meets an ability in progress. Once Bolt is done, Shout works
  // while Bolt itself is refused: being busy blocks all of them, a cooldown just its own ability.
  const Task<bool> bolt = Use("Bolt");
  EXPECT_FALSE(Use("Shout").result());
  ASSERT_TRUE(SimulateUntil([&] { return bolt.done(); }));
  EXPECT_TRUE(bolt.result());
  EXPECT_TRUE(Use("Shout").result());
  EXPECT_FALSE(Use("Bolt").result());
  Simulate(0.6f);
  Fire("Bolt");
  EXPECT_TRUE(abilities->IsUsingAbility());
}

TEST_F(CharacterAbilityBehaviourTest, AnAbilityWhoseConditionsFailStillFiresAndCoolsDown) {
  AddWeapon("Bolt");
  AddEffect("Bolt", {.effectValue = "10"});
  GetDefinition("Bolt").cooldown = 9;
  // The shooter has full health, a ratio of 1, so the condition fails. That holds back the effect
  // of 10, but neither the projectile nor the cooldown.
  GetDefinition("Bolt").conditions = {{.target = "sourceHpRatio", .operator_ = "below", .value = "0.5"}};
  AddShooter();

  EXPECT_TRUE(Use("Bolt").result());
  EXPECT_EQ(shooter->GetHealth(), 100);
  EXPECT_EQ(FindAttacks().size(), 1u);
  EXPECT_FALSE(shooter->GetAbilitiesController()->IsAbilityReady("Bolt"));
}

TEST_F(CharacterAbilityBehaviourTest, FaultyContentNeverLeavesTheCharacterStuck) {
  AddWeapon("Unknown").projectileTemplateId = "Nothing";
  AddEffect("Unknown", {.effectValue = "10"});
  AddWeapon("Hollow", R"("Target": {})");
  AddWeapon("Failing").conditions = {
      {.id = "Typo", .target = "random", .operator_ = "below", .value = "half"}};
  // The two complaints are expected here, and the last check makes sure that both were really
  // logged.
  log.allow("there is no template \"Nothing\"");
  log.allow("\"Hollow\" is skipped");
  AddShooter();

  EXPECT_TRUE(Use("Unknown").result());
  EXPECT_EQ(shooter->GetHealth(), 90) << "only the projectile is skipped";
  EXPECT_TRUE(Use("Hollow").result());
  EXPECT_FALSE(abilities->ActivateAbilityAsync(nullptr).result());
  // "half" can't be read as a number. The error comes out of the task's result, and the check
  // below makes sure that the ability was still given up on the way.
  EXPECT_THROW(Use("Failing").result(), FormatError);
  EXPECT_FALSE(abilities->IsUsingAbility());
  EXPECT_TRUE(log.contains("\"Nothing\"") && log.contains("\"Hollow\""));
}

TEST_F(CharacterAbilityBehaviourTest, EachVolleyLeavesAtTheFirePointOfItsStretchedClip) {
  Projectile& bolt = AddWeapon("Bolt", R"("LinearProjectile": {})",
                               R"("SoundEvents": {"StartRangeEvent": "Whir", "StopRangeEvent": "Click"})");
  bolt.ammoCount = 3;
  // Three volleys share 1.8 seconds, so each clip is stretched to 0.6 and its fire point lies 0.15
  // in. The expected times, 0.2, 0.82 and 1.44, allow for some frames lost at the start and
  // between clips.
  bolt.timeToShootAllAmmo = 1.8f;
  bolt.speed = 1;
  AddAnimatedShooter({{"Perform", "Shot"}});
  // Drops the sounds made while the shooter was set up. The two range sounds frame the whole
  // burst, so three volleys must still give one of each.
  Audio::calls.clear();

  const float start = Loop::gameTime();
  const std::vector<float> times = TimeShotsUntil(Use("Bolt"));
  ASSERT_EQ(times.size(), 3u);
  for (std::size_t volley = 0; volley < 3; ++volley)
    EXPECT_NEAR(times[volley], 0.2f + 0.62f * static_cast<float>(volley), 0.1f);
  EXPECT_NEAR(Loop::gameTime() - start, 1.9f, 0.15f);
  for (const char* sound : {"postEvent Whir", "postEvent Click"})
    EXPECT_EQ(
        std::ranges::count_if(Audio::calls, [&](const std::string& call) { return call.starts_with(sound); }),
        1);
}

TEST_F(CharacterAbilityBehaviourTest, TheInClipComesFirstAndAnInterruptionThereCostsNothing) {
  Projectile& bolt = AddWeapon("Bolt");
  bolt.timeToShootAllAmmo = 0.2f;
  // Longer than the whole test, so the second use can succeed only if the interrupted one left no
  // cooldown.
  GetDefinition("Bolt").cooldown = 9;
  AddAnimatedShooter({{"In", "Stagger"}, {"Perform", "Shot"}});

  const Task<bool> interrupted = Use("Bolt");
  Simulate(0.1f);
  abilities->InterruptAbility();
  Simulate(0.5f);
  EXPECT_FALSE(interrupted.result());
  EXPECT_TRUE(FindAttacks().empty());
  // The interruption also has to undo the link between the In clip and the one after it, or the
  // character would go on to the next clip.
  EXPECT_FALSE(shooter->GetAnimationBehaviour()->AreAnimationsChained());

  const std::vector<float> times = TimeShotsUntil(Use("Bolt"));
  ASSERT_EQ(times.size(), 1u);
  // The In clip takes 0.3 seconds and the fire point is a quarter into 0.2, so the shot can't be
  // due before 0.35.
  EXPECT_NEAR(times[0], 0.45f, 0.1f);
}

TEST_F(CharacterAbilityBehaviourTest, TheOutClipFollowsTheEffects) {
  AddAbility("Bolt");
  AddEffect("Bolt", {.effectValue = "10"});
  AddAnimatedShooter({{"Out", "Stagger"}});

  const Task<bool> use = Use("Bolt");
  // Checked before any time passes: the effect doesn't wait for the Out clip. The clip's 0.3
  // seconds then keep the ability in use at 0.2 and have run out by 0.5.
  EXPECT_EQ(shooter->GetHealth(), 90);
  Simulate(0.2f);
  EXPECT_TRUE(abilities->IsUsingAbility());
  Simulate(0.3f);
  EXPECT_TRUE(use.result());
}

TEST_F(CharacterAbilityBehaviourTest, AnInterruptedBurstStopsButTheCooldownBegins) {
  Projectile& bolt = AddWeapon("Bolt");
  bolt.ammoCount = 3;
  bolt.timeToShootAllAmmo = 0.9f;
  bolt.speed = 1;
  GetDefinition("Bolt").cooldown = 9;
  AddAnimatedShooter({{"Perform", "Shot"}});

  Fire("Bolt");
  // Each of the three clips gets 0.3 seconds, with its fire point 0.075 in. At 0.25 the first shot
  // has left and the second, due at about 0.375, has not.
  Simulate(0.25f);
  abilities->InterruptAbility();
  Simulate(0.8f);
  EXPECT_EQ(FindAttacks().size(), 1u);
  // Unlike an interruption in the In clip, this one came after a shot, so the cooldown counts. The
  // ammo index is back at 0, so the next use begins with a full burst.
  EXPECT_FALSE(shooter->GetAbilitiesController()->IsAbilityReady("Bolt"));
  EXPECT_EQ(GetAbility("Bolt")->ProjectilesData[0]->GetAmmoIndex(), 0);
}

TEST_F(CharacterAbilityBehaviourTest, EveryProjectileOfAVolleyHasItsSubProjectileWhileTheClipStillPlays) {
  Projectile& cloud = AddProjectile("Cloud", R"("LinearProjectile": {})");
  // A cloud that doesn't move stays where its bolt ended, so it can still be counted at both
  // looks.
  cloud.speed = 0;
  Projectile& bolt =
      AddWeapon("Bolt", R"("LinearProjectile": {"_spawnSubprojectilesOnRangeExceeded": true})");
  bolt.projectileCount = 2;
  bolt.range = 1;
  bolt.timeToShootAllAmmo = 0.8f;
  bolt.subProjectilesArrayId = "Cloud";
  AddAnimatedShooter({{"Perform", "Shot"}});

  Fire("Bolt");
  for (int half = 0; half < 2; ++half) {
    Simulate(0.5f);
    // Looks after 0.5 and 1 second, during and after the clip of 0.8. Two means one cloud for each
    // bolt: a missing one would give fewer, a repeated one more.
    EXPECT_EQ(FindAttacks().size(), 2u);
  }
}

TEST_F(CharacterAbilityBehaviourTest, AnEvenSpreadSweepsItsAngleAndAccuracyNarrowsIt) {
  Projectile& fan = AddWeapon("Fan");
  fan.ammoCount = 3;
  fan.projectileFormation = "Circular";
  fan.projectileFormationAngle = 80;
  fan.isUsingAccuracy = true;
  AddShooter();

  Fire("Fan");
  // No time passes after Fire, so the three rounds leave within the call. Over 80 degrees they
  // stand 40 apart, centred on straight ahead.
  EXPECT_EQ(GetYaws(), (std::vector{-40, 0, 40}));
  // Rounds of the first fan would otherwise be counted with those of the second.
  ASSERT_TRUE(SimulateUntil([] { return FindAttacks().empty(); }));
  shooter->GetCharacterData()->Accuracy = 0.75f;
  Fire("Fan");
  // An accuracy of 0.75 leaves a quarter of the angle: 80 becomes 20, which runs from -10 to 10.
  EXPECT_EQ(GetYaws(), (std::vector{-10, 0, 10}));
}

TEST_F(CharacterAbilityBehaviourTest, ATelegraphDelaysTheShotAndAnInterruptionHidesIt) {
  Projectile& bolt = AddWeapon("Bolt", R"("LinearProjectile": {})", kTelegraph);
  bolt.foreshadowDisplayDuration = 2;
  AddShooter();
  AimAt(AddMob({0, 0, 8}));

  Fire("Bolt");
  Simulate(0.3f);
  EXPECT_TRUE(IsTelegraphShown());
  abilities->InterruptAbility();
  EXPECT_TRUE(SimulateUntil([] { return !IsTelegraphShown(); }, 1.2f));
  // Together with the 0.3 seconds before the interruption this passes the 2 seconds at which the
  // shot was due.
  Simulate(1.8f);
  EXPECT_TRUE(FindAttacks().empty());

  const std::vector<float> times = TimeShotsUntil(Use("Bolt"));
  ASSERT_EQ(times.size(), 1u);
  EXPECT_NEAR(times[0], 2, 0.05f);
}

// It waits until its foreshadow is over, and another ability may have begun by then.
TEST_F(CharacterAbilityBehaviourTest, AnInterruptedAttackNeitherLandsDuringTheNextOneNorEndsIt) {
  Projectile& bolt = AddWeapon("Bolt");
  bolt.foreshadowDisplayDuration = 0.5f;
  bolt.timeToShootAllAmmo = 0.8f;
  AddEffect("Bolt", {.effectValue = "10"});
  AddAnimatedShooter({{"Perform", "Shot"}, {"Out", "Stagger"}});

  // Interrupted at 0.3, it still has 0.2 seconds of its foreshadow to wait, so it wakes up while
  // the next use is in its own foreshadow.
  const Task<bool> interrupted = Use("Bolt");
  Simulate(0.3f);
  abilities->InterruptAbility();
  const Task<bool> next = Use("Bolt");
  const std::vector<float> times = TimeShotsUntil(next);
  ASSERT_EQ(times.size(), 1u);
  // The foreshadow of 0.5 and a quarter of the 0.8 second clip. A shot from the interrupted use
  // would have come earlier and added a second time to the list.
  EXPECT_NEAR(times[0], 0.7f, 0.1f);
  EXPECT_TRUE(next.result());
  EXPECT_EQ(shooter->GetHealth(), 90) << "only one of them has had its effects";
  // Clears the world, since the last part looks for any attack at all.
  ASSERT_TRUE(SimulateUntil([&] { return interrupted.done() && FindAttacks().empty(); }));

  Fire("Bolt");
  Simulate(0.6f);
  abilities->InterruptAbility();  // Just before its fire point.
  EXPECT_FALSE(SimulateUntil([] { return !FindAttacks().empty(); }, 1));
}

TEST_F(CharacterAbilityBehaviourTest, AProjectileWithATelegraphOfItsOwnWaitsForItEvenWithoutATarget) {
  AddWeapon("Bolt", R"("LinearProjectile": {})",
            R"("IsForeshadowPerProjectile": true, )" + std::string(kTelegraph))
      .foreshadowDisplayDuration = 0.5f;
  AddShooter();

  // The telegraph of the ability as a whole is turned off, so the one that appears belongs to the
  // projectile. It is still up at 0.4 seconds, and the shot is out at 0.6, after the wait of 0.5.
  forget(Use("Bolt", {.ShouldShowAbilityForeshadow = false}));
  Simulate(0.4f);
  EXPECT_TRUE(IsTelegraphShown());
  EXPECT_TRUE(FindAttacks().empty());
  Simulate(0.2f);
  EXPECT_EQ(FindAttacks().size(), 1u);
}

TEST_F(CharacterAbilityBehaviourTest, ATargetsDeathSetsOffMoreForTheOneWhoKilledIt) {
  for (const auto& [trigger, points] : {std::pair{"OnTargetDeath", "1"}, {"OnKillingBlowDealt", "5"}}) {
    Ability& ability = AddAbility(trigger);
    ability.type = "Passive";
    ability.trigger = trigger;
    AddEffect(trigger, {.mode = "GainAP", .effectValue = points});
  }
  AddWeapon("Snipe", R"("PredictedSingleTargetProjectile": {})");
  // Enough to kill with one hit. The points are read straight after Fire, so the hit, the death
  // and both passive abilities must be done within that call.
  GetHitEffect("Snipe").effectValue = "100";
  const ActionModeCharacterData& data = *AddShooter().GetCharacterData();
  AICharacter &first = AddMob({-2, 0, 3}), &second = AddMob({2, 0, 3});

  AimAt(first);
  first.Kill();
  // The target died, but not by the shooter's hand, so just the 1 point comes in. Sniping the
  // second brings both, 1 + 5, for a total of 7.
  EXPECT_EQ(data.GetCurrentAbilityPoints(), 1);
  AimAt(second);
  Fire("Snipe");
  EXPECT_EQ(data.GetCurrentAbilityPoints(), 7);
}

TEST_F(CharacterAbilityBehaviourTest, OnlyAReloadThatRunsToItsEndGivesTheBurstsBack) {
  AddWeapon("Bolt");
  GetDefinition("Bolt").cooldown = 0.2f;
  AddShooter();
  const AbilityDataPtr bolt = GetAbility("Bolt");
  // Uses up the bursts by hand, so Use is refused although no cooldown is running.
  bolt->ProjectilesData[0]->SetBurstIndex(1);
  EXPECT_FALSE(Use("Bolt").result());

  // The stopped reload has to come first: a finished one gives the bursts back, and the refusal
  // could no longer be seen.
  for (const bool isStopped : {true, false}) {
    // New in each round, since a stop that was requested can't be taken back.
    std::stop_source stop;
    forget(abilities->StartInterruptableAbilityCooldownAsync(bolt, stop.get_token()));
    Simulate(0.1f);
    EXPECT_TRUE(bolt->GetInterruptableCooldownStartTimestamp());
    if (isStopped) stop.request_stop();
    Simulate(0.2f);
    EXPECT_FALSE(bolt->GetInterruptableCooldownStartTimestamp());
    EXPECT_EQ(Use("Bolt").result(), !isStopped);
  }
}

TEST_F(CharacterAbilityBehaviourTest, ThornsAnswerAHitBesideTheAbilityInUse) {
  Ability& thorns = AddAbility("Thorns");
  thorns.type = "Passive";
  thorns.trigger = "OnReceivedHit";
  thorns.abilityTargeting = "Contextual";
  AddEffect("Thorns", {.mode = "ReflectDamage", .effectValue = "0.5"});
  // Nine seconds of foreshadow keep the shooter busy for the whole test.
  AddAbility("Stare").foreshadowDisplayDuration = 9;
  AddShooter();
  AICharacter& mob = AddMob({0, 0, 2});

  Fire("Stare");
  shooter->RegisterHit(&mob, std::make_shared<ActionModeEffectData>(ActionModeEffectData{
                                 .IsReflectable = true, .Result = {.EffectAttack = 40}}));
  // Half of the 40 goes back to the mob as the contextual target, the one who struck. This happens
  // while another ability is in use and must not end it.
  EXPECT_EQ(mob.GetHealth(), 80);
  EXPECT_TRUE(abilities->IsUsingAbility());
}

TEST_F(CharacterAbilityBehaviourTest, PassiveAbilitiesWaitUntilAllCharactersAreThere) {
  Ability& rally = AddAbility("Rally");
  rally.type = "Passive";
  rally.abilityTargeting = "AllEnemies";
  AddEffect("Rally", {.effectValue = "10"});
  // Has to precede the shooter. Otherwise his passive ability could go off before the mob exists
  // and miss it.
  GetCharacters().SetIsInitialized(false);
  AddShooter();
  AICharacter& latecomer = AddMob({0, 0, 2});

  GetCharacters().SetIsInitialized(true);
  Simulate(0.1f);
  EXPECT_EQ(latecomer.GetHealth(), 90);
}

TEST_F(CharacterAbilityBehaviourTest, ItsStockGoesBackToThePoolWhenItIsDestroyedInTheMiddleOfABurst) {
  Projectile& bolt = AddWeapon("Bolt");
  bolt.ammoCount = 4;
  bolt.timeToShootAllAmmo = 1.2f;
  AddAnimatedShooter({{"Perform", "Shot"}});
  const Task<bool> use = Use("Bolt");
  // Ends at the first of four shots, so the shooter is destroyed with three still to come and one
  // in flight.
  ASSERT_TRUE(SimulateUntil([] { return !FindAttacks().empty(); }));

  shooter->object().destroy();
  Simulate(0.8f);
  EXPECT_EQ(use.status(), TaskStatus::Cancelled);
  // Searches the scene from its roots, to find an attack left there even if it no longer acts.
  for (const auto& root : Scenes::active().roots())
    EXPECT_FALSE(root->find<AttackBase>()) << "one is out of its pool";
}

// A trap at the origin, which fires the shooter's abilities.
class InteractiveObjectAbilityBehaviourTest : public CharacterAbilityBehaviourTest {
 protected:
  // The set-up itself takes a simulated second, so callers must start their clock after this
  // returns. TimeShotsUntil does so, since its argument is evaluated first. The trap is no
  // character, but it loads its ability through the same loader as the characters.
  Task<bool> SpringTrap(const char* abilityId) {
    SceneObject& trap = SceneObject::create("Trap");
    trap.transform().setPosition({0, 1, 0});
    trap.add<BoxCollider>();
    auto& behaviour = trap.add<InteractiveObjectAbilityBehaviour>();
    behaviour.SetInteractiveObject(&trap.add<Body>(), {abilityId, abilityId});
    behaviour.Initialize({}, &GetCharacters());
    Simulate(1);
    return behaviour.UseAbilityInstantlyAsync(
        GetCharacters().GetActionModeDataLoader().LoadAbility(abilityId), true, true);
  }
};

TEST_F(InteractiveObjectAbilityBehaviourTest, FiresItsVolleysByTheClockAndOneStepOutsideItsAngle) {
  Projectile& darts = AddWeapon("Darts");
  darts.ammoCount = 3;
  darts.timeToShootAllAmmo = 0.6f;
  // Slow enough that all three darts are still in flight when their directions are read.
  darts.speed = 1;
  darts.projectileFormation = "Static";
  darts.projectileFormationAngle = 90;

  const std::vector<float> times = TimeShotsUntil(SpringTrap("Darts"));
  ASSERT_EQ(times.size(), 3u);
  // Without clips the volleys are 0.6 / 3 = 0.2 seconds apart, which puts the third at about 0.4.
  EXPECT_NEAR(times[2], 0.43f, 0.05f);
  // Three darts over 90 degrees are 45 apart. Centred they would be at -45, 0 and 45; here they
  // are shifted by one step.
  EXPECT_EQ(GetYaws(), (std::vector{0, 45, 90}));
}

TEST_F(InteractiveObjectAbilityBehaviourTest, HitsBothSidesAndTheMobBlamesTheHero) {
  // The hero stands in front of the mob, so the dart has to go on through him to reach it.
  AddWeapon("Darts").canAffectMultipleTargets = true;
  Hero& hero = AddHero({0, 0, 3});
  AICharacter& mob = AddMob({0, 0, 6});

  forget(SpringTrap("Darts"));
  Simulate(0.5f);
  EXPECT_EQ(hero.GetHealth(), 90);
  EXPECT_EQ(mob.GetHealth(), 90);
  // A trap is nothing a mob can fight, so being hit by one turns it on the hero.
  EXPECT_EQ(mob.GetTargetingBehaviour()->GetTarget(), hero.GetOwnTarget());
}

}  // namespace
}  // namespace Tessarin
