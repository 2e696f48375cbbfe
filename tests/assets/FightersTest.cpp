// The sample game's heroes, creatures and enemies, as they are authored.
#include "Core/AssetLoader/AssetLoaderControllerLinker.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Game/AI/Behaviours/GrenadierBehaviour.h"
#include "Game/AI/Behaviours/GroundTremorBehaviour.h"
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/PillarSpawnerBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/CharacterDropSpawner.h"
#include "Game/Characters/CharacterVisual.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Combat/Attacks/PillarProjectile.h"
#include "Game/Missions/CompanionsController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFX.h"
#include "Game/Presentation/Widgets/SpeechBubble.h"
#include "engine/audio/Audio.h"
#include "engine/camera/Camera.h"
#include "engine/input/Input.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Registry.h"
#include "engine/rendering/Material.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/Scenes.h"
#include "support/Pictures.h"
#include "support/SampleFightTest.h"

namespace Tessarin {
namespace {

// Fixture for fighters that act on command: tests add them with Add and give the orders through
// Use, held fire or simulated input. The helpers read the figure's transforms and materials, so
// that a test can check what the player sees besides health.
class FightersTest : public SampleFightTest {
 protected:
  static bool IsHurt(const CharacterBase& character) {
    return character.GetHealth() < character.GetMaxHealth();
  }
  // The path continues from the figure, so it starts with a slash: "/Body" leads to
  // "Model/Figure/Body", and none gives the figure itself. The child must exist, as the result is
  // followed without a check.
  static Transform& Joint(const CharacterBase& character, const std::string& path = {}) {
    return character.object().childAt("Model/Figure" + path)->transform();
  }
  // The height of the up vector is the cosine of the tilt, so below 0.1 the figure is within about
  // 6 degrees of lying flat, to whichever side it fell.
  static bool Lies(const CharacterBase& character) { return std::abs(Joint(character).up().y) < 0.1f; }
  // Only the first material is asked, and only its red part. A figure without materials makes at()
  // throw.
  static bool Glows(const CharacterBase& character) {
    return character.GetCharacterVisual()->GetInstantiatedMaterials().at(0)->color("_EmissiveColor").r > 0;
  }
  static Vec3 PlaceOf(const CharacterBase& character) { return character.transform().position(); }

  template <class Enumeration>
  static void ExpectAllUsed(const std::set<std::string>& used) {
    // Goes by the reflected values, so an enumerator added later fails here until something uses
    // it.
    for (const reflect::Enumerator& each : reflect::valuesOf<Enumeration>())
      EXPECT_TRUE(used.contains(std::string(each.name))) << each.name;
  }
};

// ---- Heroes

class EachHeroTest : public FightersTest, public testing::WithParamInterface<const char*> {
 protected:
  Hero& AddTheHero(Vec3 position) { return Add<Hero>(std::string("Hero_") + GetParam(), position); }
  // The hero's name is part of the picture's name, as in "FightersMaraShoots", so the instances
  // don't overwrite one another's pictures.
  static std::string Picture(const char* what) { return std::string("Fighters") + GetParam() + what; }
};

TEST_P(EachHeroTest, RunsUpAndShootsAGuardDown) {
  Hero& hero = AddTheHero({-6, 0, -4});
  AICharacter& guard = Add("Mob_Guard", {2, 0, 1});
  // Steers by touch: the finger goes down, rests for a moment, then drags 100 to the right and 30
  // along the other axis. It is lifted before the shooting starts, so that the hero no longer
  // runs.
  Input::touchDown(0, {300, 300});
  Simulate(0.1f);
  Input::touchMove(0, {400, 330});
  ASSERT_TRUE(SimulateUntil([&] { return PlaceOf(hero).x > -2; }, 1.5f));
  Input::touchUp(0);

  PressShoot(hero);
  ASSERT_TRUE(SimulateUntil([&] { return IsHurt(guard); }));
  Simulate(0.05f);
  SavePicture(Picture("Shoots"));
  EXPECT_TRUE(SimulateUntil([&] { return !guard.IsAlive(); }));
  // Death and the fall are separate: the guard stops being alive first, and his figure gets
  // another second to lie down.
  EXPECT_TRUE(SimulateUntil([&] { return Lies(guard); }, 1));
}

TEST_P(EachHeroTest, DefeatsAGuardHandToHand) {
  Hero& hero = AddTheHero({-1.5f, 0, 0});
  AICharacter& guard = Add("Mob_Guard", {});
  Simulate(0.3f);
  hero.GetMeleeingBehaviour()->EnableMeleeing();
  ASSERT_TRUE(SimulateUntil([&] { return IsHurt(guard); }, 1));
  SaveCloseUp(Picture("Strikes"), {-0.7f, 0, 0});

  // Blows throw the guard back, so the hero keeps after him.
  EXPECT_TRUE(SimulateUntil([&] {
    // Pushes the stick right only while the guard is more than 1.5 units ahead. With the hero at 0
    // and the guard thrown to 2 she follows; at 1 the stick rests and the blows go on.
    Input::moveStick(Stick::Left, {PlaceOf(guard).x - PlaceOf(hero).x > 1.5f ? 1.f : 0.f, 0});
    return !guard.IsAlive();
  }));
  // A full clip shows that the guard was beaten without a shot.
  EXPECT_TRUE(hero.GetShootingBehaviour()->IsWeaponClipFull());
}

TEST_P(EachHeroTest, IsKnockedOutByHostileFire) {
  Hero& hero = AddTheHero({-1.5f, 0, 0});
  AICharacter& guard = Add("Mob_Guard", {2, 0, 0});
  // Leaves the hero 15 health, so the guard needs few shots to finish the fight.
  Apply(Damage(hero.GetHealth() - 15), hero);
  bool hasFallen = false;
  // Waits for the end of the falling animation, not for death, since the figure's pose is checked
  // next.
  hero.GetAnimationBehaviour()->OnKnockedOutCompleted.add(&hero, [&] { hasFallen = true; });
  ASSERT_TRUE(SimulateUntil([&] {
    // Asked at each step: the guard shoots again whenever he can, and stops once the hero is dead
    // while the fall plays on.
    if (hero.IsAlive() && guard.GetAbilitiesController()->IsAnyActiveAbilityReady())
      forget(Use(guard, "Guard_Shot", hero));
    return hasFallen;
  }));
  EXPECT_TRUE(Lies(hero));
  SaveCloseUp(Picture("Falls"), {});
}

TEST_P(EachHeroTest, SpeaksToTheCreatureThatIsCalled) {
  Hero& hero = AddTheHero({});
  FxHelper::TriggerFX(hero.GetOnSummonFX()->Data, hero);
  Simulate(0.1f);
  const auto* bubble = hero.object().findBelow<SpeechBubble>();
  ASSERT_TRUE(bubble);
  EXPECT_NE(bubble->object().findBelow<Label>()->text(), "");
  SavePicture(Picture("Speaks"));
  Simulate(2.2f);
  // The bubble is switched off rather than destroyed, so the pointer found earlier can still be
  // asked.
  EXPECT_FALSE(bubble->object().active());
}

INSTANTIATE_TEST_SUITE_P(Fighters, EachHeroTest, testing::Values("Mara", "Teo", "Ilka"),
                         [](const auto& each) { return each.param; });

// ---- Creatures and enemies

class EachAttackerTest : public FightersTest, public testing::WithParamInterface<const char*> {};

TEST_P(EachAttackerTest, HitsWithEachOfItsAttacks) {
  AICharacter& attacker = Add(GetParam(), {-3, 0, 0});
  // The victim must be on the other side: a captain for the hero's friends, Teo for everybody
  // else.
  const bool isFriend = attacker.GetFaction() == Faction::Player;
  CharacterBase& victim = Add<CharacterBase>(isFriend ? "MiniBoss_Captain" : "Hero_Teo", {});
  if (auto* grenadier = attacker.object().find<GrenadierBehaviour>()) grenadier->UseExactTarget = true;

  for (const AbilityDataPtr& ability : attacker.GetCharacterData()->Abilities) {
    // Passive abilities and those that don't aim at a target can't be tried with this set-up.
    if (ability->Type == AbilityType::Passive || ability->Targeting != AbilityTargeting::Target) continue;
    SCOPED_TRACE(ability->Id.view());
    victim.ResetHealth();
    // Puts the victim just inside the range, but at most 5 units away. A range of 2 gives 1.95 and
    // so x -1.05; a range of 8 is cut to 5 and gives x 2.
    victim.GetMovementBehaviour()->Warp({-3 + std::min(ability->MaximumAttackRange - 0.05f, 5.f), 0, 0});
    // The task is kept, because both its end and its result are checked below.
    const Task<bool> use = Use(attacker, ability->Id, victim);
    EXPECT_TRUE(SimulateUntil([&] { return IsHurt(victim); }));
    Simulate(0.07f);
    SaveCloseUp("Fighters" + ability->Id, {-1, 0, 0}, 11);
    // Attacks still in flight must be gone before the next round, or they would hurt the restored
    // victim and pass for the next ability's hit.
    ASSERT_TRUE(SimulateUntil([&] { return use.done() && Scenes::findAll<AttackBase>().empty(); }));
    EXPECT_TRUE(use.result());
    EXPECT_FALSE(IsHurt(attacker));
  }
  // Each round starts by healing the victim, so this also fails if the loop found no ability to
  // try.
  EXPECT_TRUE(IsHurt(victim));
}

INSTANTIATE_TEST_SUITE_P(Fighters, EachAttackerTest,
                         testing::Values("Dino_Raptor", "Dino_Ankylosaur", "Dino_Dimetrodon",
                                         "Dino_Triceratops", "Dino_Pterosaur", "Dino_Parasaur", "Mob_Guard",
                                         "Mob_Drone", "MiniBoss_Captain", "Boss_Overseer", "Boss_Dredger",
                                         "Mob_Brute", "Mob_Wasp", "Mob_Hound", "Mob_Driller"),
                         [](const auto& each) { return each.param; });

TEST_F(FightersTest, MarasFlareSetsFireToItsTargetAndToWhoeverComesNear) {
  Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -4}, /*level=*/8);
  AICharacter &target = Add("MiniBoss_Captain", {0, 0, 1}), &latecomer = Add("Mob_Guard", {7, 0, 4});
  PressShoot(mara);
  ASSERT_TRUE(SimulateUntil([&] { return target.HasTag("Burning"); }));
  EXPECT_TRUE(target.HasTag("Panic"));
  // Ends the gunfire, so that what hurts the latecomer below is the fire and not a bullet.
  ReleaseShoot(mara);
  Simulate(0.15f);
  SavePicture("FightersMara_Flare");
  Simulate(0.6f);
  EXPECT_FALSE(latecomer.HasTag("Burning"));
  // Until now the guard stood far off and didn't burn. The warp sets him 1.2 units from where the
  // target started.
  latecomer.GetMovementBehaviour()->Warp({1.2f, 0, 1});
  EXPECT_TRUE(SimulateUntil([&] { return IsHurt(latecomer); }, 1.5f));
}

TEST_F(FightersTest, CreaturesOfTheSecondRankChangeTheFightWhenTheyArrive) {
  const ActionModeCharacterData& hero = *Add<Hero>("Hero_Mara", {0, 0, -5}).GetCharacterData();
  AICharacter& guard = Add("Mob_Guard", {4, 0, 3});
  // Taken before anybody arrives. Nothing but Add is called for the three creatures, so the
  // changes come from their arrival alone.
  const float odds = hero.CriticalOdds, ratio = hero.DamageRatio;

  Add("Dino_Dimetrodon", {2.5f, 0, 3}, 1, 2);
  EXPECT_TRUE(SimulateUntil([&] { return hero.CriticalOdds > odds && IsHurt(guard); }, 1));
  Add("Dino_Parasaur", {-4, 0, 0}, 1, 2);
  EXPECT_TRUE(SimulateUntil([&] { return hero.DamageRatio > ratio; }, 1));
  Add("Dino_Pterosaur", {0, 0, 0}, 1, 2);
  EXPECT_TRUE(SimulateUntil([&] { return guard.IsFeared(); }, 1));
  Simulate(0.2f);
  SavePicture("FightersArrivals");
}

// The screen's border lies outside of such a room.
TEST_F(FightersTest, EachCreatureComesIntoARoomThatIsNarrowerThanTheScreen) {
  // The walls are 10 wide and centred at -10 and 10, so their inner faces leave a room from x -5
  // to 5.
  for (const float side : {-1.f, 1.f}) AddWall({side * 10, 0, 0}, {10, 2, 30});
  Hero& mara = Add<Hero>("Hero_Mara", {0, 0, -3});
  Add("Mob_Guard", {3, 0, 2});
  Add("Mob_Guard", {-1, 0, 1});
  CompanionsController& companions = GetCharacters().GetCompanionsController();
  companions.Initialize(&mara, camera, &GetRoomContainer());
  for (const auto& [id, character] : content.Characters) {
    if (character.type != "Companion") continue;
    auto& creature = dynamic_cast<Companion&>(LoadFighter(id));
    companions.Add(creature);
    // Enough points for the call, whatever the ones before it have used up.
    mara.GetCharacterData()->SetCurrentAbilityPoints(100);
    // The creature was added last, so its index is the size minus one.
    ASSERT_TRUE(companions.Spawn(static_cast<int>(companions.GetCompanions().size()) - 1)) << id.view();
    EXPECT_TRUE(SimulateUntil([&] { return creature.IsActive(); })) << id.view();
    // Inside the inner faces of the walls, not in or behind them.
    EXPECT_LT(std::abs(PlaceOf(creature).x), 5) << id.view();
    savePictureIfAsked("FightersCalled_" + id);
    // Sent away before the next one is called, so each creature arrives alone.
    creature.Despawn();
  }
}

TEST_F(FightersTest, AKillEarnsPointsHealsTeoAndEnragesTheRaptor) {
  Hero& teo = Add<Hero>("Hero_Teo", {-5, 0, 0}, /*level=*/8);
  AICharacter& raptor = Add("Dino_Raptor", {5, 0, 0}, 1, /*rank=*/2);
  AICharacter &left = Add("Mob_Guard", {-5, 0, 1.5f}), &right = Add("Mob_Guard", {5, 0, 1.5f});
  // One point of health is left to each guard, so a single blow kills.
  for (CharacterBase* each : {&left, &right}) Apply(Damage(each->GetHealth() - 1), *each);
  // Teo must have lost health, or healing couldn't show. The values to compare with are read after
  // this and before the blows.
  Apply(Damage(500), teo);
  const float health = teo.GetHealth(), points = teo.GetCharacterData()->GetCurrentAbilityPoints(),
              damage = raptor.GetCharacterData()->DamageRatio;

  forget(Use(teo, "Teo_Hammer", left));
  forget(Use(raptor, "Raptor_Claw", right));
  Simulate(0.6f);
  EXPECT_GT(teo.GetHealth(), health);
  EXPECT_GT(teo.GetCharacterData()->GetCurrentAbilityPoints(), points);
  EXPECT_GT(raptor.GetCharacterData()->DamageRatio, damage);
}

TEST_F(FightersTest, TheRaptorsFrenzyShowsInClaws) {
  AICharacter& raptor = Add("Dino_Raptor", {}, 1, /*rank=*/2);
  for (const char* claws : {"Frenzy1Body", "Frenzy2Body", "Frenzy3Body"}) {
    // Raises the trigger directly, with no victim needed. Each kill is expected to add a stage, so
    // the first shows Frenzy1Body and the third Frenzy3Body.
    raptor.GetAbilityBehaviour()->TriggerPassiveAbility(AbilityTrigger::OnKillingBlowDealt);
    Simulate(1);
    // Gathers the names of all effects in the scene into one text, which also serves as the
    // message if the claws are missing.
    std::string seen;
    for (const SceneObject* root : Scenes::active().roots())
      for (const VFX* effect : root->findAllBelow<VFX>()) seen += effect->object().name();
    EXPECT_NE(seen.find(claws), seen.npos) << seen;
  }
  SavePicture("FightersFrenzy");
}

TEST_F(FightersTest, IlkaRalliesAtASummonAndTheAnkylosaurHardensWhenWounded) {
  const ActionModeCharacterData& ilka = *Add<Hero>("Hero_Ilka", {-5, 0, 0}, /*level=*/8).GetCharacterData();
  // Read before the ankylosaur is added. Ilka's speed must have risen by the time Add returns, as
  // nothing is simulated in between.
  const float speed = ilka.SpeedRatio;
  AICharacter& ankylosaur = Add("Dino_Ankylosaur", {}, 1, /*rank=*/2);
  EXPECT_GT(ilka.SpeedRatio, speed);

  const auto defense = ankylosaur.GetCharacterData()->Defense;
  // The same blow twice: the first leaves about 60 percent of health and must change nothing, the
  // second about 20 percent and must raise the defense.
  for (const bool isWounded : {false, true}) {
    Apply(Damage(ankylosaur.GetMaxHealth() * 0.4f), ankylosaur);
    Simulate(0.1f);
    EXPECT_EQ(ankylosaur.GetCharacterData()->Defense > defense, isWounded);
  }
}

TEST_F(FightersTest, TheParasaursCallHealsAndLeavesABerry) {
  Hero& hero = Add<Hero>("Hero_Mara", {4, 0, 0});
  AICharacter& parasaur = Add("Dino_Parasaur", {});
  Apply(Damage(500), hero);
  const float wounded = hero.GetHealth();
  const Task<bool> call = Use(parasaur, "Parasaur_Call", hero);
  // Healing is measured when the call has finished, so the second gain below can only come from
  // what it left on the ground.
  ASSERT_TRUE(SimulateUntil([&] { return call.done(); }));
  const float healed = hero.GetHealth();
  EXPECT_GT(healed, wounded);
  SaveCloseUp("FightersParasaur_Call", {1, 0, 0}, 9);

  // Walks her onto the berry by warping. The empty list of attacks then shows that it was used up.
  hero.GetMovementBehaviour()->Warp({1.8f, 0, 0});
  Simulate(0.2f);
  EXPECT_GT(hero.GetHealth(), healed);
  EXPECT_TRUE(Scenes::findAll<AttackBase>().empty());
}

TEST_F(FightersTest, TheFrillStopsShotsFromTheFrontAndReturnsThoseFromBehind) {
  AICharacter& triceratops = Add("Dino_Triceratops", {}, 1, 2);
  AICharacter &ahead = Add("Mob_Guard", {0, 0, 4}), &behind = Add("Mob_Guard", {0, 0, -3});
  // The shot from the front comes first, because the triceratops must still be unhurt when it is
  // checked.
  forget(Use(ahead, "Guard_Shot", triceratops));
  Simulate(1);
  EXPECT_FALSE(IsHurt(triceratops));
  forget(Use(behind, "Guard_Shot", triceratops));
  Simulate(1);
  EXPECT_TRUE(IsHurt(triceratops));
  // Nobody else attacks this guard, so his wound is the answer to his own shot.
  EXPECT_TRUE(IsHurt(behind));
}

TEST_F(FightersTest, TheDredgerLeavesMireAndRaisesPillars) {
  Hero& hero = Add<Hero>("Hero_Teo", {0, 0, -7});
  AICharacter& dredger = Add("Boss_Dredger", {0, 0, 4});
  dredger.GetTargetingBehaviour()->SetTarget(&hero.transform(), TargetAcquisitionType::Natural);
  // Both behaviours are started directly, so the test doesn't depend on when the boss would choose
  // the attacks that use them.
  dredger.object().find<GroundTremorBehaviour>()->SpawnBarrierUnit();
  dredger.object().find<PillarSpawnerBehaviour>()->ActivateMultiplePillars(3, 0.2f);
  // The dredger is moved off, so that the hero can later step beside the spot at z 4 where the
  // mire was left.
  dredger.GetMovementBehaviour()->Warp({0, 0, 8});
  Simulate(1.3f);
  // Three pillars are ordered at intervals; two are enough here, as the count is taken at a single
  // moment.
  EXPECT_GE(Scenes::findAll<PillarProjectile>().size(), 2U);
  hero.GetMovementBehaviour()->Warp({0.8f, 0, 4});
  Simulate(0.2f);
  EXPECT_TRUE(hero.HasTag("Cripple"));
  SavePicture("FightersDredgerGround");
}

TEST_F(FightersTest, ABrawlHurtsBothSidesAndLeavesNothingBehind) {
  Hero& hero = Add<Hero>("Hero_Mara", {0, 0, -4}, /*level=*/8);
  // Three duels are against the hero and two between enemies and creatures. The captain's place in
  // this list matters, as the end of the test looks him up by index.
  const std::pair<AICharacter*, CharacterBase*> duels[] = {
      {&Add("Boss_Overseer", {-6, 0, 5}), &hero},
      {&Add("Boss_Dredger", {6, 0, 4}), &hero},
      {&Add("Mob_Drone", {1, 0, 4}), &hero},
      {&Add("MiniBoss_Captain", {-3, 0, 0}), &Add("Dino_Ankylosaur", {-5, 0, -1}, 1, 2)},
      {&Add("Mob_Guard", {3, 0, 0}), &Add("Dino_Dimetrodon", {7, 0, -3}, 1, 2)}};
  for (const auto& [enemy, other] : duels) {  // Each keeps to his opponent, however near the others come.
    enemy->GetTargetingBehaviour()->SetTarget(&other->transform(), TargetAcquisitionType::Natural);
    enemy->GetTargetingBehaviour()->Lock();
  }
  const auto attack = [](CharacterBase& user, CharacterBase& target) {
    // Nobody starts an ability while dead, helpless or busy with another one, or against a target
    // that is dead.
    if (!user.IsAlive() || !target.IsAlive() || user.IsIncapacitated() ||
        user.GetAbilityBehaviour()->IsUsingAbility())
      return;
    // Takes the first ability that is ready at the present distance; if there is none, the fighter
    // waits for the next step.
    std::vector<AbilityDataPtr> ready;
    if (user.GetAbilitiesController()->TryFillWithReadyAbilities(
            AbilityType::AnyActive | AbilityType::Melee, ready,
            distanceBetween(PlaceOf(user), PlaceOf(target)), false))
      forget(Use(user, ready.front()->Id, target));
  };
  PressShoot(hero);
  for (int step = 1; step <= 30; ++step) {
    for (const auto& [enemy, other] : duels) {
      attack(*enemy, *other);
      // The hero gets no orders here, since she keeps shooting by herself; the creatures strike
      // back through the same function.
      if (other != &hero) attack(*other, *enemy);
    }
    Simulate(0.1f);
    if (step == 7 || step == 17) SavePicture("FightersBrawl" + std::to_string(step));
  }
  EXPECT_TRUE(IsHurt(hero));
  EXPECT_TRUE(IsHurt(*duels[3].first));

  // Loops over a copy, as despawning may change the list. The hero isn't an AICharacter and stays.
  for (const Ref<CharacterBase>& character : std::vector(GetCharacters().GetAllCharacters()))
    if (auto* ai = dynamic_cast<AICharacter*>(character.get())) ai->Despawn();
  ReleaseShoot(hero);
  // With the fire stopped and the others gone, attacks must run out by themselves; one that
  // lingers fails the test.
  EXPECT_TRUE(SimulateUntil([] { return Scenes::findAll<AttackBase>().empty(); }));
}

// ---- Looks

TEST_F(FightersTest, AFallenDroneFliesAgainAfterItsNextSpawn) {
  AICharacter& drone = Add("Mob_Drone", {});
  drone.Kill();
  Simulate(0.7f);
  // Confirms that the death really switched this part off, or finding it on after the next spawn
  // would prove nothing.
  ASSERT_FALSE(Joint(drone, "/Body/Running").object().activeSelf());
  drone.Despawn();
  Spawn(drone, {2, 0, 0});
  Simulate(0.1f);
  EXPECT_TRUE(Joint(drone, "/Body/Running").object().activeSelf());
  // The fall may have tilted and shifted the figure; both must be undone, not only the switched
  // part.
  EXPECT_NEAR(Joint(drone).up().y, 1, 1e-4);
  EXPECT_EQ(Joint(drone).localPosition().x, 0);
}

TEST_F(FightersTest, AFigureStridesWhileItShootsFlashesWhenHitAndLeansIntoADash) {
  Hero& hero = Add<Hero>("Hero_Mara", {-5, 0, 0});
  AICharacter& captain = Add("MiniBoss_Captain", {5, 0, 0});
  PressShoot(hero);
  Input::moveStick(Stick::Left, {1, 0});
  EXPECT_TRUE(SimulateUntil([&] { return Glows(captain); }, 1));
  EXPECT_TRUE(SimulateUntil([&] { return Joint(hero, "/Body").localPosition().y > 0.05f; }, 0.5f));
  // An up vector below 0.9 means that the leg swings by more than about 26 degrees.
  EXPECT_TRUE(SimulateUntil([&] { return Joint(hero, "/LeftLeg").up().y < 0.9f; }, 0.5f));
  ReleaseShoot(hero);
  Input::moveStick(Stick::Left, {0, 1});
  Simulate(0.1f);
  hero.GetMovementBehaviour()->StartDash();
  // The stick now points along z, so an up vector leaning more than 0.5 that way is a tilt of at
  // least 30 degrees into the dash.
  EXPECT_TRUE(SimulateUntil([&] { return Joint(hero).up().z > 0.5f; }, 0.2f));

  Input::moveStick(Stick::Left, {});
  // Time for the pose to settle: glow, lean and stride must all have ended once the input stops.
  Simulate(1.2f);
  EXPECT_FALSE(Glows(captain));
  EXPECT_NEAR(Joint(hero).up().y, 1, 1e-4);
  EXPECT_NEAR(Joint(hero, "/LeftLeg").up().y, 1, 1e-4);
}

TEST_F(FightersTest, WhoRunsAlongAPathLeansIntoItsBends) {
  std::vector<AICharacter*> runners;
  for (const char* id : {"Mob_Guard", "Mob_Hound", "Mob_Drone", "Dino_Pterosaur"})
    runners.push_back(&Add(id, {static_cast<float>(runners.size()) * 3 - 4.5f, 0, 0}));
  for (AICharacter* each : runners) {
    // All face along z but are sent mostly along x, which forces a bend to the right at the start.
    each->transform().lookAlong(Vec3::forward);
    each->GetMovementBehaviour()->MoveToDestination(PlaceOf(*each) + Vec3{6, 0, 2});
  }
  const auto leanOf = [](const AICharacter& each) {
    return each.object().childAt("Model")->transform().up().x;
  };
  // Checked early, while they still turn: 0.05 is a lean of about 3 degrees towards the inside of
  // the bend. Half a second later they run straight and must be upright again.
  Simulate(0.04f);
  for (const AICharacter* each : runners) EXPECT_GT(leanOf(*each), 0.05f) << each->object().name();
  Simulate(0.5f);
  for (const AICharacter* each : runners) EXPECT_NEAR(leanOf(*each), 0, 0.01f) << each->object().name();
}

TEST_F(FightersTest, StepsSoundLikeTheGround) {
  for (const auto& [prop, x] : {std::pair{"Planks", 0.f}, {"Mud", 5.f}, {"Ice", 10.f}})
    instantiate(*AssetUse::of("world/rooms/props/" + std::string(prop) + ".json").get<SceneObject>())
        .transform()
        .setPosition({x, 0, 0});
  Hero& hero = Add<Hero>("Hero_Mara", {-5, 0, 0});
  // Forgets the sounds of the arrival, so the log starts with the first warp.
  Audio::calls.clear();
  for (const float x : {0.f, 5.f, 10.f, 14.f}) {
    hero.GetMovementBehaviour()->Warp({x, 0, 0});
    Simulate(0.1f);
  }
  std::string grounds;
  for (const std::string& call : Audio::calls)
    if (call.starts_with("setSwitch Ground ")) grounds += call.substr(17, call.find(" on ") - 16);
  // Soil is the ground beside the props. It appears between two of them as well, so leaving one
  // must be reported before the next is entered.
  EXPECT_EQ(grounds, "Wood Soil Mud Soil Ice Soil ");
}

TEST_F(FightersTest, ACriticalHitBurstsOnTheBody) {
  AICharacter& guard = Add("Mob_Guard", {});
  ActionModeEffectData hit = Damage(5);
  // Marks the hit as critical by hand, so the outcome doesn't hang on the odds.
  hit.Result.Type = EffectResultType::Critical;
  Apply(hit, guard, &Add<Hero>("Hero_Mara", {0, 0, -4}));
  Simulate(0.1f);
  SaveCloseUp("FightersCriticalHit", {});
  EXPECT_TRUE(std::ranges::any_of(
      Audio::calls, [](const std::string& call) { return call.starts_with("postEvent Play_Critical"); }));
}

TEST_F(FightersTest, AllStandSideBySideAndTheEnemiesFall) {
  std::vector<Ref<CharacterBase>> enemies;
  Vec3 nextFriend{-9.6f, 0, -3}, nextEnemy{-9, 0, 6};
  for (const auto& [id, character] : content.Characters) {
    const bool isFriend = character.type == "Hero" || character.type == "Companion";
    // A reference, so the steps below move only the row of the fighter's own side.
    Vec3& place = isFriend ? nextFriend : nextEnemy;
    CharacterBase& fighter = Add<CharacterBase>(id, place);
    place.x += isFriend ? 2.4f : 3.6f;
    // Starts a new row nearer to the camera's side of lower z. Enemies begin at -9 and go by 3.6,
    // so six fit before 12.6 passes the limit.
    if (place.x > 10) place = {-9, 0, place.z - 3};
    if (!isFriend) enemies.emplace_back(&fighter);
    const bool isBoss = id.view().starts_with("Boss");
    // Only ordinary enemies drop something; friends and bosses must not have the spawner.
    EXPECT_EQ(fighter.object().find<CharacterDropSpawner>() != nullptr, !isFriend && !isBoss) << id.view();
  }
  Simulate(0.5f);
  SavePicture("FightersAll");
  SaveCloseUp("FightersEnemies", {0, 0, 3}, 17);
  for (const Ref<CharacterBase>& enemy : enemies) enemy->Kill();
  Simulate(1.3f);
  for (const Ref<CharacterBase>& enemy : enemies)
    EXPECT_LT(Joint(*enemy).up().y, 0.98f) << enemy->object().name();
  SavePicture("FightersFallen");
}

TEST_F(FightersTest, EachPreviewLoadsItsClipsAndPoses) {
  // Keeps the loaded files in use for as long as their copies are on show.
  std::vector<AssetUse> files;
  std::vector<Ref<SceneObject>> previews;
  for (const Ref<CharacterTemplate>& character : GetDatabases().CharacterDatabase->GetAllTemplates()) {
    files.push_back(AssetUse::of(character->PreviewPrefab.runtimeKey() + ".json"));
    SceneObject& preview = instantiate(*files.back().get<SceneObject>());
    preview.find<AssetLoaderControllerLinker>()->Initialize(GetAssetLoader());
    // Spaced 10 units apart and set far back at z 40, so that one preview at a time can be
    // photographed.
    preview.transform().setPosition({10 * static_cast<float>(previews.size()), 0, 40});
    preview.transform().setRotation(
        Quaternion::about(Vec3::up, character->PreviewCameraSettings.InitialRotation));
    previews.emplace_back(&preview);
  }
  for (const Ref<SceneObject>& preview : previews)
    EXPECT_TRUE(SimulateUntil(
        [&] { return preview->childAt("Model/Figure")->transform().localPosition().y > 0; }, 0.5f))
        << preview->name() << " doesn't greet with a hop";
  Simulate(1);
  // Pairs previews and templates by index, which works because the previews were made in the order
  // of GetAllTemplates.
  for (std::size_t i = 0; i < previews.size(); ++i) {
    const CharacterTemplate& character = *GetDatabases().CharacterDatabase->GetAllTemplates()[i];
    camera->setFieldOfView(60);
    camera->transform().setPosition(previews[i]->transform().position() +
                                    character.PreviewCameraSettings.CameraPosition);
    camera->transform().setRotation({});
    SavePicture("FightersPreview_" + character.Id);
  }
}

// ---- Nothing that the fight can do is left unused

TEST_F(FightersTest, EveryKindOfAttackFormationAndSpawnModeIsInUse) {
  // Behaviours raise the first two, without the content; the Dredger's test shows it. The others are only bases.
  std::set<std::string> used{"PillarProjectile", "InterlockingGroundTremor", "AttackBase",
                             "ProjectileAttackBase"};
  for (const auto& [listId, list] : content.Projectiles) {
    for (const auto& [id, projectile] : list.projectiles) {
      const ProjectileTemplate& look =
          *GetDatabases().ProjectileDatabase->GetTemplateById(projectile.projectileTemplateId);
      const AssetUse body = AssetUse::of(look.ProjectileAssetReference.runtimeKey() + ".json");
      // What counts is the class of the attack on the loaded body, not the name of the template.
      used.emplace(reflect::classOf(*body.get<AttackBase>()).shortName);
      used.emplace(projectile.projectileFormation.view());
      used.emplace(projectile.spawnMode.view());
    }
  }
  // Only classes of the game itself are asked for; attacks that tests register under other names
  // don't count.
  for (const reflect::ClassInfo* kind : reflect::classesOf<AttackBase>())
    if (kind->name.starts_with("Tessarin::"))
      EXPECT_TRUE(used.contains(std::string(kind->shortName))) << kind->name;
  ExpectAllUsed<AbilityProjectileFormation>(used);
  ExpectAllUsed<ProjectileSpawnMode>(used);
}

TEST_F(FightersTest, EveryModeOfEffectAndEveryTagIsInUse) {
  // The first counts in behaviour trees like IncrementAIInt. Tremors cripple without the content.
  std::set<std::string> used{"IncrementAIFloat", "Cripple"};
  for (const auto& [listId, list] : content.Effects) {
    for (const auto& [id, effect] : list.effects) {
      used.emplace(effect.mode.view());
      // For this mode the value is the tag's id, so it is noted for the check of the tags below.
      if (effect.mode == "AddTag") used.emplace(effect.effectValue.view());
    }
  }
  ExpectAllUsed<EffectMode>(used);
  // Starts from the database, so a tag that is authored but given by no effect is reported.
  for (const Ref<EffectTagTemplate>& tag : GetDatabases().EffectTagDatabase->GetAllTemplates())
    EXPECT_TRUE(used.contains(std::string(tag->Id.view()))) << tag->Id.view();
}

}  // namespace
}  // namespace Tessarin
