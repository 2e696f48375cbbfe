/*
 * Loads characters, abilities, effects and projectiles from written definitions and compares the
 * resulting data with what the definitions say. The first test goes through the sample content.
 * The others use the small content they inherit, and where they change it they do so before the
 * loader is built, because the constructor already looks through the lists. Some cases go through
 * Load, which yields a whole fighter, and others ask the loader for a single ability, effect or
 * projectile. Bad input ends in one of three ways: a fallback value, a logged message or an
 * exception.
 */
#include "Game/Combat/ActionModeDataLoader.h"

#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/CombatRulesTest.h"
#include "GameData/GameDefinitions.h"
#include "engine/assets/AssetReader.h"
#include "support/SampleContent.h"
#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class ActionModeDataLoaderTest : public CombatRulesTest {
 protected:
  // The attribute's name doubles as the effect's id. The amount stays text, so it can be a number
  // such as "0.5" or the name of a formula such as "Growing".
  static Effect Raise(const char* attribute, const char* amount) {
    return {.effectId = attribute,
            .mode = "ModifyAttribute",
            .maxStack = 9,
            .duration = -1,
            .affectedAttribute = attribute,
            .effectValue = amount};
  }
};

TEST_F(ActionModeDataLoaderTest, EveryCharacterOfTheGameLoads) {
  GameDefinitions definitions;
  definitions.Read(sampleDocument);
  const AssetUse file = AssetReader().read("application/databases/Databases.json");
  const auto loader =
      std::make_shared<ActionModeDataLoader>(definitions.GetGameContent(), *file.get<Databases>());

  // With no characters the loop below would check nothing and the test would still pass.
  ASSERT_FALSE(definitions.GetGameContent().Characters.empty());
  for (const auto& [id, character] : definitions.GetGameContent().Characters) {
    const CharacterDataPtr data =
        loader->LoadCharacterData({}, {.CharacterId = id, .Level = 1, .Rank = 1}).Data;
    EXPECT_GT(data->GetCurrentHealth(), 0) << id.view();
    // This works in both directions: a hero without a main ability fails, and so does any other
    // type that has one.
    EXPECT_EQ(data->HeroMainAbility != nullptr, character.type == "Hero") << id.view();
  }
  // The loader logs and goes on when it leaves something out, so a broken reference in the content
  // shows up only in the log.
  EXPECT_FALSE(log.contains("skipped"));
}

TEST_F(ActionModeDataLoaderTest, OnlyEnemiesGetTheDifficultysEffectsAndStartWithTheirFullHealth) {
  content.Effects["Hard"].effects["Tough"] = Raise("MaxHealthRatio", "0.5");
  const MissionDifficulty hard{.enemyEffectsArrayId = "Hard"};
  mission.Difficulty = &hard;

  // The effect adds half of the base of 100, so the mob has 150 at most. Without a given health it
  // starts there, and a given 120 is kept because it lies below that maximum. The hero doesn't get
  // the effect, so his 120 is cut to his maximum of 100.
  EXPECT_EQ(Load({"Mob"}).Data->GetCurrentHealth(), 150);
  EXPECT_EQ(Load({.CharacterId = "Mob", .CurrentHealth = 120}).Data->GetCurrentHealth(), 120);
  EXPECT_EQ(Load({.CharacterId = "Hero", .CurrentHealth = 120}).Data->GetCurrentHealth(), 100);
}

TEST_F(ActionModeDataLoaderTest, ACompanionGrowsWithThePlayersMastery) {
  content.Characters["Raptor"] = {.type = "Companion", .master = "Hunter", .baseMaxHealth = 100};
  content.Masteries["Hunter"] = {.master = "Hunter", .effectsArrayId = "Hunter"};
  content.Formulas["Growing"] = Line(10, 0);
  // The assignment returns the element inside the content, so the two fields set through this
  // reference change the stored effect and not a copy.
  Effect& claws = content.Effects["Hunter"].effects["Claws"] = Raise("Attack", "Growing");
  claws.isProgressive = true;
  claws.progressionType = "Mastery";
  (content.Effects["Hunter"].effects["Hide"] = Raise("Defense", "5")).unlock = {"Mastery", 4};

  const auto player = std::make_shared<FakePlayer>();
  const auto loader = std::make_shared<ActionModeDataLoader>(content, databases, mission, player);
  // One loader serves both rounds, so the mastery has to be read from the profile at each load and
  // not once at construction.
  for (const int level : {3, 4}) {
    player->profile.masteries["Hunter"].level = level;
    const CharacterDataPtr raptor = loader->LoadCharacterData({}, {"Raptor"}).Data;
    // The formula gives 10 times the level plus 0, with the mastery's level in place of the
    // character's: 30 and then 40. The second effect unlocks at mastery 4, and the level it names
    // is already enough.
    EXPECT_EQ(raptor->Attack, 10 * level);
    EXPECT_EQ(raptor->Defense, level == 4 ? 5 : 0);
  }
}

TEST_F(ActionModeDataLoaderTest, ACharacterHasTheAbilitiesThatItsRankAndTagsAllow) {
  content.Characters["Hero"].abilitiesArrayId = "Kit";
  content.Characters["Hero"].tags = {"Human"};
  content.Abilities["Kit"].abilities = {
      {"Gun", {.id = "Gun", .type = "First"}},
      {"Knife", {.id = "Knife", .type = "Melee"}},
      {"Later", {.id = "Later", .type = "First", .unlock = {"Level", 5}}},
      {"Beast",
       {.id = "Beast", .conditions = {{.target = "sourceTag", .operator_ = "hasNot", .value = "Human"}}}},
      {"Veteran",
       {.id = "Veteran", .conditions = {{.target = "sourceRank", .operator_ = "above", .value = "2"}}}},
      {"Desperate",
       {.id = "Desperate",
        .type = "Passive",
        .conditions = {{.target = "sourceHpRatio", .operator_ = "above", .value = "7"}}}}};

  // Level 4 is too low for Later, the Human tag rules out Beast, and rank 2 is not above 2, so
  // Veteran drops out. Desperate stays although its condition compares a health ratio with 7: that
  // condition doesn't decide whether the ability is loaded.
  const Fighter hero = Load({.CharacterId = "Hero", .Level = 4, .Rank = 2});
  std::vector<std::string> ids;
  for (const AbilityDataPtr& ability : hero.Data->Abilities) ids.push_back(ability->Id);
  EXPECT_EQ(ids, (std::vector<std::string>{"Gun", "Knife", "Desperate"}));
  EXPECT_EQ(hero.Data->HeroMainAbility->Id, "Gun");
  EXPECT_EQ(hero.Data->MeleeAbility->Id, "Knife");
  // Desperate names no trigger and is found under OnSpawn.
  EXPECT_TRUE(hero.AbilitiesController->TryGetPassiveAbilitiesByTrigger(AbilityTrigger::OnSpawn));

  // Gun and Later are both of type First. Once level 5 unlocks Later, the one that comes later in
  // the list becomes the main ability.
  EXPECT_EQ(Load({.CharacterId = "Hero", .Level = 5}).Data->HeroMainAbility->Id, "Later");
}

TEST_F(ActionModeDataLoaderTest, ReadsTheValueOfAnEffect) {
  content.Formulas["Growing"] = Line(2, 1);
  const CharacterDataPtr hero = Load({.CharacterId = "Hero", .Level = 3}).Data;
  const auto loader = MakeLoader();
  const auto effectOf = [](const char* value) {
    return Effect{.isProgressive = true, .progressionType = "Level", .effectValue = value};
  };

  // Blanks around a number and the case of a truth value don't matter. Text that is neither a
  // number, a truth value nor a known formula counts as 0, and so does a decimal comma. Growing
  // gives 2 * 3 + 1 = 7 at the hero's level.
  for (const auto& [text, value] : std::map<const char*, float>{
           {" -1.5e1 ", -15}, {"TRUE", 1}, {"False", 0}, {"1,5", 0}, {"Missing", 0}, {"Growing", 7}})
    EXPECT_EQ(loader->LoadEffect(hero.get(), effectOf(text))->Value, value) << text;
  // A level passed in takes the place of the character's: 2 * 10 + 1 = 21. With neither a
  // character nor a level the formula is worked out at 0, which leaves 1.
  EXPECT_EQ(loader->LoadEffect(hero.get(), effectOf("Growing"), 10)->Value, 21);
  EXPECT_EQ(loader->LoadEffect(nullptr, effectOf("Growing"))->Value, 1);
}

TEST_F(ActionModeDataLoaderTest, SomeNamesMustBeExactAndOthersFallBack) {
  const auto loader = MakeLoader();
  const auto ability = [&](const Ability& definition) { return loader->LoadAbility(definition, nullptr); };
  const auto effect = [&](const Effect& definition) { return loader->LoadEffect(nullptr, definition); };

  EXPECT_EQ(ability({.type = "First, Third"})->Type, AbilityType::First | AbilityType::Third);
  EXPECT_EQ(ability({.type = "AnyActive"})->Type, AbilityType::AnyActive);
  // Targeting ignores case and falls back to Self, whereas types and triggers must match exactly
  // or loading throws.
  EXPECT_EQ(ability({.abilityTargeting = "allenemies"})->Targeting, AbilityTargeting::AllEnemies);
  EXPECT_EQ(ability({.abilityTargeting = "Nobody"})->Targeting, AbilityTargeting::Self);
  EXPECT_THROW(ability({.type = "first"}), FormatError);
  EXPECT_THROW(ability({.trigger = "OnTuesday"}), FormatError);

  EXPECT_EQ(effect({.mode = "addtag", .effectValue = "Stun"})->TagTemplate, &stunTag);
  EXPECT_EQ(effect({.mode = "Push", .effectValue = "3"})->TagTemplate, &pushTag);
  EXPECT_EQ(effect({.mode = "Tickle"})->Mode, EffectMode::DirectDamage);
  EXPECT_EQ(effect(Raise("ConditionalDefenderDamageRatio", "1"))->AffectedAttribute,
            AttributeType::ConditionalDefenderDamageRatio);
  EXPECT_THROW(effect(Raise("speed", "1")), FormatError);

  // The spawn mode takes a middle way: the case matters, as it does for types, but a name that
  // doesn't match gives Unparented instead of an exception.
  EXPECT_EQ(loader->LoadProjectile({.spawnMode = "source"}, nullptr)->SpawnMode,
            ProjectileSpawnMode::Unparented);
  EXPECT_THROW(loader->LoadProjectile({.projectileFormation = "Star"}, nullptr), FormatError);
  EXPECT_THROW(Load({"Nobody"}), NotFoundError);
}

TEST_F(ActionModeDataLoaderTest, AListThatContainsItselfOrIsMissingIsSkipped) {
  content.Effects["Echo"].effects["Again"] = {.mode = "ApplyEffect", .effectValue = "Echo"};
  content.Projectiles["Shell"].projectiles["Shell"] = {.onHitEffectsArrayId = "Echo",
                                                       .subProjectilesArrayId = "Shell"};
  log.expect("\"Echo\" contains itself");
  log.expect("\"Shell\" contains itself");
  log.expect("no list \"Gone\"");

  // The first level of each list is still loaded, and only the step that would enter the same list
  // again is left out. So the shell exists without subprojectiles, and its hit effect exists
  // without subeffects.
  const AbilityDataPtr ability =
      MakeLoader()->LoadAbility({.projectilesDataId = "Shell", .effectsArrayId = "Gone"}, nullptr);
  EXPECT_TRUE(ability->EffectsToApply.empty());
  const ActionModeProjectileData& shell = *ability->ProjectilesData.at(0);
  EXPECT_TRUE(shell.SubProjectiles.empty());
  EXPECT_TRUE(shell.OnHitEffects.at(0)->SubEffects.empty());
}

TEST_F(ActionModeDataLoaderTest, TwoListsMayNotShareAKey) {
  // The keys of effects must be unique across all lists, not just within one, and the constructor
  // is what throws.
  content.Effects["One"].effects["Burn"] = {};
  content.Effects["Other"].effects["Burn"] = {};
  EXPECT_THROW(MakeLoader(), ArgumentError);
}

TEST_F(ActionModeDataLoaderTest, EquipmentIsSortedByItsSlots) {
  content.Characters["Hero"].equipmentArrayId = "Gear";
  content.Equipments["Gear"].equipments = {{.id = "Gun"}, {.id = "Vest"}};
  const CharacterDataPtr hero =
      Load({.CharacterId = "Hero", .Equipments = {{"Vest"}, {"Gun"}, {"Hat"}}}).Data;
  // The order comes from the Gear list and not from the order in which the items were given. Hat
  // is not in that list and goes before those that are.
  EXPECT_EQ(hero->Equipments[0].id + hero->Equipments[1].id + hero->Equipments[2].id, "HatGunVest");
}

}  // namespace
}  // namespace Tessarin
