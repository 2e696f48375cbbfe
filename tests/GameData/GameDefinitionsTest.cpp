/*
 * Feeds GameDefinitions with JSON texts from a map and checks what it makes of them, over one or
 * more readings. A reading asks for documents by name; one that is faulty or absent leaves the
 * earlier definitions in place, while the others are still taken. The tests compare addresses to
 * tell kept records from newly read ones.
 */
#include "GameData/GameDefinitions.h"

#include "GameData/GameContent.h"
#include "GameData/LootTables.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

class GameDefinitionsTest : public LoopTest {
 protected:
  std::map<std::string, std::string, std::less<>> documents;
  GameDefinitions definitions;

  // A name without an entry in the map yields no document at all, which is different from an empty
  // text.
  void Read() {
    definitions.Read([&](std::string_view name) {
      const auto document = documents.find(name);
      return document == documents.end() ? std::nullopt : std::optional(document->second);
    });
  }
};

TEST_F(GameDefinitionsTest, ReadsDocumentsByTheirIds) {
  // Member names match whatever their case, so BASESPEED fills baseSpeed, and the text 2.5 becomes
  // a number. The null rarity and the unknown shoeSize don't spoil the document.
  documents["gameContent"] = R"({"result": {
    "GameConstants": {"Default": {"aPCapValue": 10}},
    "characters": {"Mara": {"id": "Mara", "BASESPEED": "2.5", "attack": 12.0, "rarity": null, "shoeSize": 41}},
    "Abilities": {"A": {"abilities": {"Dash": {"conditions": null, "unlock": {"minValue": 5, "maxValue": null}}}}}
  }})";
  documents["lootTable"] = R"({"result": [{"id": "b", "lootItems": [{"value": 2}]}, {"id": 1}]})";
  Read();

  const auto& content = definitions.GetGameContent();
  EXPECT_EQ(content.GetGameConstants().aPCapValue, 10);
  const auto& mara = content.Characters.at("Mara");
  EXPECT_EQ(mara.baseSpeed, 2.5f);
  EXPECT_EQ(mara.attack, 12);
  EXPECT_EQ(mara.sharedEffectsArrayId, "");
  const auto& dash = content.Abilities.at("A").abilities.at("Dash");
  // A null maxValue sets no upper limit: the range runs from 5 to the largest number.
  EXPECT_FALSE(dash.unlock.Contains(4));
  EXPECT_TRUE(dash.unlock.Contains(5));
  EXPECT_TRUE(dash.unlock.Contains(std::numeric_limits<std::int32_t>::max()));

  const auto& lootTables = definitions.GetLootTables();
  EXPECT_EQ(lootTables.begin()->key, "b");
  EXPECT_TRUE(lootTables.contains("1"));
}

TEST_F(GameDefinitionsTest, AFaultyDocumentIsLeftOutAsAWhole) {
  documents = {{"gameContent", R"({"result": {"GameConstants": {"Default": {"aPCapValue": 10}}}})"},
               {"store", R"({"result": [{"id": "Gems"}]})"},
               {"lootTable", R"({"result": [{"id": "Old"}]})"}};
  Read();
  // Held to show that the content object itself stays through the rounds below, whether its
  // document is unchanged, faulty or absent.
  const auto* content = &definitions.GetGameContent();

  for (const auto& [name, document, error] : std::initializer_list<std::array<const char*, 3>>{
           {"store", R"({"result": [{"id": "Gold"}, {"id": "Gold"}]})", "two records have the id 'Gold'"},
           {"store", R"({"result": [{"id": "Gold"}, {"enabled": true}]})", "a record has no id"},
           {"store", R"({"result": [{"id": "Gold", "tiers": [{"costs": [{"amount": "many"}]}]}]})",
            "/result/0/tiers/0/costs/0/amount: expected a number"},
           {"store", R"({"result": null})", "the member 'result' is missing"},
           {"store", R"({"result": [{"id": "Gold"})", "line 1"},
           {"gameContent", R"({"result": {"GameConstants": {"default": {}}}})", "'Default' is missing"},
           {"dailyObjectiveConfiguration", R"({"result": []})", "the list is empty"}}) {
    SCOPED_TRACE(document);
    documents[name] = document;
    documents["lootTable"] = R"({"result": [{"id": "New"}]})";
    log.expect(error);
    Read();
    EXPECT_TRUE(log.contains(std::string("the content document '") + name + "' is left out"));
    EXPECT_TRUE(definitions.GetStoreOffers().contains("Gems"));
    EXPECT_EQ(&definitions.GetGameContent(), content);
    EXPECT_TRUE(definitions.GetLootTables().contains("New"));
    // Once store is erased, the later rounds about other documents read without it and still find
    // Gems, the offer from the first reading.
    documents.erase(name);
  }
}

TEST_F(GameDefinitionsTest, DefinitionsOutliveNewerOnes) {
  documents["gameContent"] = R"({"result": {"GameConstants": {"Default": {}},
    "ChapterGroups": {"Daily": {"chapters": [{"missions": [
      {"identifier": "Hunt", "difficulties": [{"enemyPower": 5}]}]}]}}}})";
  Read();
  auto* mission = definitions.TryGetGeneratedMission("Hunt");
  ASSERT_TRUE(mission);
  // Writing 70 over the 5 marks this very record, so the last check can tell that it still lives.
  mission->difficulties[0].enemyPower = 70;

  Read();
  EXPECT_EQ(definitions.GetGameContent().TryGetMissionFromId("Hunt"), mission)
      << "the same document: nothing changes";
  documents["gameContent"] = R"({"result": {"GameConstants": {"Default": {}}}})";
  Read();
  EXPECT_FALSE(definitions.GetGameContent().TryGetMissionFromId("Hunt"));
  // The new content has no Hunt, yet the pointer must stay valid: definitions that were handed out
  // are kept after newer ones replace them.
  EXPECT_EQ(mission->difficulties[0].enemyPower, 70);
}

}  // namespace
}  // namespace Tessarin
