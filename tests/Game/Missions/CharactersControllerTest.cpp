/*
 * Checks how the cast of a mission is loaded, created, used and cleaned up. CreateController()
 * prepares a mission, and CreateCharacters() then makes the hero, the given mobs and the chosen
 * companions; Choose() comes before both when companions are wanted. The tests then look at the
 * shared characters controller, and at the assets, rewards and room that work with it. Two tests
 * at the end deal with the assets alone: a load that fails and is tried again, and single
 * templates loaded on demand.
 */
#include "Game/Missions/CharactersController.h"

#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Tasks/AIContext.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/CharacterAssetsController.h"
#include "Game/Missions/Encounters/WaveSpawn.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/MobSpawner.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Cameras/VirtualCamera.h"
#include "Game/Presentation/Widgets/AmmoWidget.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "GameData/GameContent.h"
#include "Utilities/Pooling/Poolable.h"
#include "engine/scene/Instantiate.h"
#include "support/MissionCastTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

class CharactersControllerTest : public MissionCastTest {
 protected:
  // Searches everything below the character's underfoot widget, so the character must already have
  // its target widgets.
  static bool HasHealthBar(const CharacterBase& character) {
    return !character.GetTargetWidgets()
                .OwnUnderfootWidget->object()
                .findAllBelow<HealthBar>(Search::All)
                .empty();
  }
};

TEST_F(CharactersControllerTest, AMissionGetsItsHeroItsMobsAndTheFirstThreeCompanions) {
  // One more than a mission takes: the fourth must be left out. One hero, three mobs and three
  // companions make the seven characters expected below.
  Choose({"Dino_Triceratops", "Dino_Raptor", "Dino_Parasaur", "Dino_Ankylosaur"});
  CreateController("Mission_Harbour_02");
  CreateCharacters({"Mob_Guard", "Mob_Guard", "Mob_Rifleman"});
  EXPECT_TRUE(characters->IsInitialized());
  EXPECT_EQ(characters->GetAllCharacters().size(), 7u);

  Hero& hero = GetHero();
  EXPECT_EQ(hero.GetCharacterData()->CharacterLevel, 3);
  // The expected power is worked out from the player's own saved hero, so the test keeps up with
  // changes to the sample content.
  EXPECT_EQ(hero.GetCharacterData()->CharacterPower,
            PowerRatingUtils::GetPowerRating(GetContent(), player->characters.find("Hero_Mara"), nullptr,
                                             *player, nullptr, mission->GetMissionFaction()));
  EXPECT_EQ(hero.GetCharacterData()->LowestReachableHealth, 0);
  EXPECT_TRUE(HasHealthBar(hero));
  EXPECT_EQ(layout->GetCommonRoomContainer()->object().findAllBelow<AmmoWidget>(Search::All).size(), 1u);
  EXPECT_EQ(layout->GetCamerasManager()->GetDefaultVirtualCamera()->GetFollowedTarget().get(),
            &hero.transform());
  // Behaviour trees find the hero through these globals, which the clean-up below has to empty
  // again.
  EXPECT_EQ(TreeGlobals::AIContext.value()->Hero.get(), &hero);
  EXPECT_EQ(TreeGlobals::HeroGameObject.value().get(), &hero.object());

  ASSERT_EQ(characters->GetMobCharacters().size(), 3u);
  for (const Ref<AICharacter>& mob : characters->GetMobCharacters()) {
    const ActionModeCharacterData& data = *mob->GetCharacterData();
    // A mob's level isn't fixed by its template but follows from the enemy power of the mission's
    // difficulty.
    EXPECT_EQ(data.CharacterLevel,
              mobPower->GetMobLevelforPower(data.CharacterId, mission->GetDifficulty()->enemyPower));
    EXPECT_TRUE(HasHealthBar(*mob));
    // Mobs are made ahead of time and stay inactive until they are spawned, just as the companions
    // below are there but not spawned.
    EXPECT_FALSE(mob->object().activeSelf());
  }

  std::string squad;
  for (const Ref<Companion>& each : characters->GetCompanionsController().GetCompanions()) {
    squad += std::to_string(each->GetSummonIndex()) + each->GetCharacterData()->CharacterId + " ";
    EXPECT_FALSE(each->IsSpawned());
  }
  // The summon index follows the order in which the companions were chosen.
  EXPECT_EQ(squad, "0Dino_Triceratops 1Dino_Raptor 2Dino_Parasaur ");

  // These references turn false once their object is destroyed, so they can be asked after the
  // clean-up, when the plain reference to the hero must no longer be used.
  const Ref<Hero> formerHero = &hero;
  const Ref<AICharacter> formerMob = characters->GetMobCharacters().front();
  characters->CleanUp();
  assets->ReleaseData();
  rewards->OnEffectClaimed("Unknown");  // Nobody listens, or it would be logged.
  // Gives the destroyed objects time to go before the references are checked.
  frames(2);
  // Every part has to be false: one surviving object or global fails the check.
  EXPECT_FALSE(formerHero || formerMob || characters->IsInitialized() || TreeGlobals::AIContext.value());
  EXPECT_TRUE(characters->GetAllCharacters().empty() && characters->GetMobCharacters().empty());
  EXPECT_TRUE(!assets->IsLoaded() && assets->GetWaveSpawns().empty() &&
              assets->GetCompanionPrefabsById().empty());
}

TEST_F(CharactersControllerTest, MobsAreAsStrongAsTheMissionAndAreMadeOnce) {
  CreateController("Mission_Marsh_01");
  CreateCharacters({"Mob_Guard", "Mob_Rifleman", "Mob_Brute"});
  const ActionModeCharacterData& guard = *characters->GetMobCharacters().at(0)->GetCharacterData();
  EXPECT_EQ(guard.CharacterLevel, 6);  // It is the sixth mission of the story.
  EXPECT_EQ(guard.CharacterPower, 120);
  EXPECT_EQ(guard.CharacterRank, 1);
  EXPECT_EQ(guard.Faction, Faction::Mob);
  // The wave spawns already have their mobs, so a second call must make no more of them.
  EXPECT_TRUE(
      MobSpawner::InitializeMobCharacters(assets->GetWaveSpawns(), *characters, {}, layout.get(), *mobPower)
          .empty());

  // The encounters have to be set up before the hero enters their zones, or his arrival would
  // start nothing.
  collections->EncounterMonitors.GetEncounterMonitor()->InitializeEncounters();
  for (const float z : {8.f, 21.f}) {  // The zones of the first encounter and of a patrol.
    GetHero().GetMovementBehaviour()->Warp({0, 0, z});
    // Two seconds in each zone, time enough for its mobs to appear.
    frames(60, 1.f / 30);
  }
  for (const Ref<AICharacter>& mob : characters->GetMobCharacters()) EXPECT_TRUE(mob->IsActive());
  savePictureIfAsked("MarshSkirmish");
}

TEST_F(CharactersControllerTest, ASummonedRaptorKillsAGuardAndLeavesWhenItsTimeIsUp) {
  Choose({"Dino_Raptor"});
  CreateController("Mission_Harbour_02");
  CreateCharacters({"Mob_Guard"});
  const Ref<AICharacter> guard = characters->GetMobCharacters().at(0);
  // The spawn isn't awaited; the next line steps the simulation until the guard is really there.
  forget(guard->SpawnAsync(Vec3{0, 0, 5}));
  ASSERT_TRUE(SimulateUntil([&] { return guard->IsActive(); }));
  // With 1 health left the first hit kills it, which leaves the raptor ample time.
  guard->GetCharacterData()->SetCurrentHealth(1);

  CompanionsController& companions = characters->GetCompanionsController();
  Companion& raptor = *companions.GetCompanions().at(0);
  // The raptor's lifetime is a steady loss of health, a sixth of its maximum each second. One with
  // 120 health would lose 20 a second and be gone after 6.
  EXPECT_EQ(raptor.GetCharacterData()->MinHealthRegen, -raptor.GetMaxHealth() / 6);
  GetHero().ModifyInvincibilityCounter(true);
  // Plenty for the summon, so that its cost can't make it fail.
  GetHero().GetCharacterData()->SetCurrentAbilityPoints(20);
  ASSERT_TRUE(companions.Spawn(0));
  const float summonedAt = Loop::gameTime();
  // Kept for comparison with the second summon, which must start from the same values and not
  // build upon the first.
  const auto firstStrength = std::pair(raptor.GetCharacterData()->Attack, raptor.GetMaxHealth());
  EXPECT_TRUE(SimulateUntil([&] {
    // The effect comes from a pool, so a matching object may exist without being in use. It only
    // counts when it is active and hangs on the bone of the hand.
    return std::ranges::any_of(raptor.object().findAllBelow<Poolable>(Search::All), [](const Poolable* each) {
      return each->object().name().starts_with("Claw") && each->object().active() &&
             each->object().parent()->name() == "joint_HandRT_01";
    });
  })) << "the effect on its claw";

  ASSERT_TRUE(SimulateUntil([&] { return characters->GetMobCharacters().empty(); }, 8));
  savePicture("RaptorSummoned");
  // The guard has been removed from both lists; the hero and the raptor remain.
  EXPECT_EQ(characters->GetAllCharacters().size(), 2u);
  // Leaving has two stages: the raptor first walks off the screen and only then counts as no
  // longer spawned.
  ASSERT_TRUE(SimulateUntil([&] { return raptor.IsLeavingScreen(); }, 14));
  EXPECT_GT(Loop::gameTime() - summonedAt, 6);
  ASSERT_TRUE(SimulateUntil([&] { return !raptor.IsSpawned(); }, 8));

  GetHero().GetCharacterData()->SetCurrentAbilityPoints(20);
  ASSERT_TRUE(companions.Spawn(0));
  // Current health is compared with the maximum of the first time, so this also shows that the
  // raptor comes back with full health after having lost it all.
  EXPECT_EQ(std::pair(raptor.GetCharacterData()->Attack, raptor.GetHealth()), firstStrength);
}

TEST_F(CharactersControllerTest, TheHeroOfTheTutorialTakesWhatHePicksUp) {
  CreateController("Mission_Harbour_01");
  CreateCharacters({});
  Hero& hero = GetHero();
  EXPECT_FALSE(hero.IsEvacuatedByHelicopter);

  // A claim for someone else must not reach the hero, though he hears the same event.
  rewards->OnAbilityClaimed(/*isHero=*/false, "Raptor_Claw");
  EXPECT_FALSE(hero.GetAbilitiesController()->GetActiveAbilityById("Raptor_Claw"));
  rewards->OnAbilityClaimed(/*isHero=*/true, "Raptor_Claw");
  EXPECT_TRUE(hero.GetAbilitiesController()->GetActiveAbilityById("Raptor_Claw"));

  // Immunity turns away effects in combat, but what he picks up must heal him all the same.
  hero.GetCharacterData()->SetIsImmuneToEffectsCounter(1);  // As while he jumps.
  for (const char* id : {"Crate_HealSelf", "Effects_HealthPack"}) {
    // Half health leaves room for the healing to show, and it is set anew for each of the two.
    hero.GetCharacterData()->SetCurrentHealth(hero.GetMaxHealth() / 2);
    rewards->OnEffectClaimed(id);
    EXPECT_GT(hero.GetHealth(), hero.GetMaxHealth() / 2) << id;
  }
  // The message has to be announced before the call that logs it.
  log.expect("Couldn't find Effect or EffectList with Id: 'Unknown'.");
  rewards->OnEffectClaimed("Unknown");
}

TEST_F(CharactersControllerTest, AgainstABossTheHeroIsFlownOutAndTheBossGetsNoBar) {
  SceneObject& object = SceneObject::create("BossFight");
  // The 7 is merely a recognizable value. It must arrive at the hero, whose lowest reachable
  // health is 0 in a mission without a boss fight.
  object.add<EvacuationByHelicopterSequence>().HeroLowestReachableHealth = 7;
  auto& bossFight = object.add<BossFightController>();
  CreateController("Mission_Harbour_01", &bossFight);
  CreateCharacters({"Boss_Overseer"});
  EXPECT_TRUE(GetHero().IsEvacuatedByHelicopter);
  EXPECT_EQ(GetHero().GetCharacterData()->LowestReachableHealth, 7);
  // Common mobs do have a bar under their feet, as the first test shows.
  EXPECT_FALSE(HasHealthBar(dynamic_cast<BossCharacter&>(*characters->GetMobCharacters().at(0))));
}

TEST_F(CharactersControllerTest, AMissionThatIsLeftEarlyHasNothingToCleanUp) {
  CreateController("Mission_Harbour_01");
  // These steps are taken before anything has been loaded, and each refuses with its own error.
  // The clean-up must nevertheless go through, because a mission can be left at any moment.
  EXPECT_THROW(characters->SetCommonRoomParameters(layout.get(), *collections, nullptr), NotFoundError);
  EXPECT_THROW(characters->Initialize(nullptr, 3), StateError);
  EXPECT_NO_THROW(characters->CleanUp());
}

TEST_F(CharactersControllerTest, ATemplateThatIsMissingFailsTheLoadWhichCanBeTriedAgain) {
  write("test/Characters.json", R"({"type": "CharacterDatabase", "_templates": ["@test/Mara"]})");
  // The template names a prefab that isn't written until later, so the template is found but
  // loading it fails.
  write("test/Mara.json",
        R"({"type": "CharacterTemplate", "Id": "Hero_Mara", "MissionPrefab": "test/Late"})");
  const AssetUse database = AssetUse::of("test/Characters.json");
  assets = std::make_shared<CharacterAssetsController>(assetLoader, *database.get<CharacterDatabase>(),
                                                       *GetDatabases().MobTagDatabase);
  assets->SetHeroToLoad(player->characters.at("Hero_Mara"));
  // This database knows only the hero. The empty choice after it makes sure that the load below is
  // about him alone.
  EXPECT_THROW(Choose({"Dino_Raptor"}), NotFoundError);
  Choose({});

  // The failed load may log messages that name this path, and they must not fail the test.
  log.allow("test/Late");
  EXPECT_THROW(Await(assets->LoadDataAsync()), Error);
  EXPECT_FALSE(assets->IsLoaded());
  write("test/Late.json", R"({"use": "characters/shared/BaseHero"})");
  // The same controller is used again, so the failure must not have been remembered.
  Await(assets->LoadDataAsync());
  EXPECT_TRUE(assets->GetHeroPrefab());
}

TEST_F(CharactersControllerTest, SingleTemplatesAreLoadedOnDemand) {
  const auto raptor = assets->LoadCompanionAsync("Dino_Raptor");
  // The second request comes while the first is still under way; both must end up with the same
  // prefab.
  const auto guard = assets->LoadMobAsync("Mob_Guard"), sameGuard = assets->LoadMobAsync("Mob_Guard");
  ASSERT_TRUE(SimulateUntil([&] { return raptor.done() && guard.done() && sameGuard.done(); }));
  // Asking again after the load gives the result at once, without another wait, and it is the same
  // prefab as before.
  EXPECT_TRUE(raptor.result() && raptor.result() == assets->LoadCompanionAsync("Dino_Raptor").result());
  EXPECT_TRUE(guard.result() && guard.result() == sameGuard.result());
  // An unknown id is answered with an empty result and not with an exception.
  EXPECT_FALSE(assets->LoadCompanionAsync("Unknown").result() || assets->LoadMobAsync("Unknown").result());
}

}  // namespace
}  // namespace Tessarin
