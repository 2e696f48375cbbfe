/*
 * Checks that the ids in the sample game content have their templates in the authored databases.
 * The fixture loads both sides once per test, and each test walks one part of the content and
 * looks up what it names. Checking runs from content to templates only, so a template that nothing
 * names goes unnoticed. Expectations don't stop at the first gap, so one run lists the missing
 * ids.
 */
#include "Data/Templates/Databases.h"

#include <bit>

#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Presentation/ClassTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Tags/MobTemplate.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "Data/Weather/WeatherScenario.h"
#include "GameData/FactionTag.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "GameData/Leaderboards.h"
#include "engine/assets/AssetReader.h"
#include "engine/reflection/Enumeration.h"
#include "support/LoopTest.h"
#include "support/SampleContent.h"

namespace Tessarin {
namespace {

// What the content that comes with the game names has its templates.
class DatabasesTest : public LoopTest {
 protected:
  // The members below are initialised before this body runs, so definitions is ready to be read
  // into.
  DatabasesTest() { definitions.Read(sampleDocument); }
  const GameContent& content() const { return definitions.GetGameContent(); }
  template <class Database>
  static void ExpectTemplate(const Database& database, const Text& id) {
    EXPECT_TRUE(database->GetTemplateById(id)) << "\"" << database->name() << "\" lacks " << id.view();
  }

  // Must be declared before databases, which is initialised from it.
  const AssetUse file = AssetReader().read("application/databases/Databases.json");
  const Ref<Databases> databases = file.get<Databases>();
  GameDefinitions definitions;
};

TEST_F(DatabasesTest, CharactersAndWhatTheyFightWith) {
  // Heroes and companions are looked up among the characters; all other types count as mobs.
  for (const auto& [id, character] : content().Characters) {
    if (character.type == "Hero" || character.type == "Companion")
      ExpectTemplate(databases->CharacterDatabase, id);
    else
      ExpectTemplate(databases->MobTagDatabase, id);
  }
  for (const auto& [id, companion] : content().Companions)
    ExpectTemplate(databases->ClassDatabase, companion.synergy);
  for (const auto& [listId, list] : content().Abilities)
    for (const auto& [id, ability] : list.abilities)
      EXPECT_TRUE(databases->AbilityDatabase->TryGetAbilityData(id)) << id.view();
  for (const auto& [listId, list] : content().Projectiles)
    for (const auto& [id, projectile] : list.projectiles)
      ExpectTemplate(databases->ProjectileDatabase, projectile.projectileTemplateId);
  for (const auto& [id, tag] : content().EffectTags) ExpectTemplate(databases->EffectTagDatabase, id);
  for (const auto& [listId, list] : content().Equipments)
    for (const auto& equipment : list.equipments) ExpectTemplate(databases->EquipmentDatabase, equipment.id);
  // A collection without a crate type needs no template.
  for (const auto& [id, collection] : content().RewardCollections)
    if (collection.crateType) ExpectTemplate(databases->CrateDatabase, collection.crateType);
}

TEST_F(DatabasesTest, TheBitsOfTheFactionsAreThoseThatTheRulesRead) {
  const AssetUse factions = AssetReader().read("world/tags/Factions.json");
  const List<Text>& names = factions.get<TagTypeSet>()->TagArrayForType;
  // Each faction is a single bit, and its position is the index of its name: the value 4 has two
  // trailing zeros and must match the third name. Reordering the authored list would break this
  // without any loading error.
  for (const FactionTag faction : {FactionTag::FangForce, FactionTag::Goliath, FactionTag::EvoTech})
    EXPECT_EQ(names[static_cast<std::size_t>(std::countr_zero(static_cast<unsigned>(faction)))],
              reflect::nameOf(faction));
}

TEST_F(DatabasesTest, Leagues) {
  // Leagues count from 1, one for each entry of the criteria: three entries ask for League_1 to
  // League_3.
  for (const auto& [id, leaderboard] : definitions.GetLeaderboards())
    if (leaderboard.gameSpecificData.isLeagueLeaderboard)
      for (std::size_t league = 1; league <= leaderboard.rewardsCriteria.size(); ++league)
        ExpectTemplate(databases->LeagueDatabase, "League_" + std::to_string(league));
}

TEST_F(DatabasesTest, Missions) {
  for (const auto& [groupId, group] : content().ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions) {
        SCOPED_TRACE(mission.identifier.view());
        EXPECT_TRUE(GetMainObjective(mission, content(), *databases->ObjectivesDatabase));
        if (!mission.weatherId.empty()) ExpectTemplate(databases->WeatherDatabase, mission.weatherId);
        for (const TagObjectives& objectives : mission.tagObjectives)
          for (const Tag& tag : objectives.missionTags) {
            // Any template that matches the tag will do, except for bosses, who also need one with
            // their exact id.
            EXPECT_TRUE(databases->MobTagDatabase->FindFirstMatchingTemplate({tag})) << tag.id.view();
            if (tag.tagSetType == "BossType") ExpectTemplate(databases->MobTagDatabase, tag.id);
          }
      }
  EXPECT_TRUE(databases->FTUEDatabase->GetSequences().contains(content().GetGameConstants().fTUESequenceId));
}

}  // namespace
}  // namespace Tessarin
