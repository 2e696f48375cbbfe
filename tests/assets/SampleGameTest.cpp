#include "Data/Requests/Characters.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Currencies.h"
#include "backend/game/Stage.h"
#include "engine/reflection/Enumeration.h"
#include "support/BackendPlayerTest.h"
#include "support/SampleContent.h"

// The sample content is a game that adds up.
namespace backend::game {
namespace {

// A player who wins each story mission once, in their order, and spends only what that brings. He picks nothing
// up, claims nothing and buys nothing; he only waits for his stamina.
class SampleGameTest : public BackendPlayerTest {
 protected:
  std::vector<Stage> story() {
    std::vector<Stage> stages;
    for (const char* difficulty : {"Easy", "Medium", "Hard"})
      for (const auto& [id, group] : content().ChapterGroups)
        for (const Chapter& chapter : group.chapters)
          if (group.category == "Standard" && chapter.type == difficulty)
            for (const Mission& mission : chapter.missions)
              stages.push_back(Stage::find(content(), mission.identifier));
    return stages;
  }

  void unlockWhoCanBeAfforded() {
    List<Text> affordable;
    server->withPlayer(userId, [&](Player& player) {
      for (const auto& [id, character] : player.content.Characters)
        if (const CostList* price = player.content.Costs.find(character.costsArrayId))
          if (!player.record.characters.contains(id) &&
              player.GetSynchedBalance(price->costs[0].id) >= price->costs[0].amount)
            affordable.push_back(id);
    });
    for (const Text& id : affordable) send(BuyCharacterRequest{.body = {id.view()}});
  }

  // A refusal fails the test.
  void train(const Text& definitionId, std::int32_t level) {
    const GameContent& all = content();
    const PlayerRecord before = record();
    if (!before.characters.contains(definitionId)) return;
    CharacterSplinteredState character = before.characters.at(definitionId);
    while (character.data.level < level) {
      const bool needsRank =
          UserDataUtils::IsAtCurrentMaxLevel(all.Characters.at(definitionId), character, all);
      const auto answer = needsRank ? send(RankUpCharacterRequest{.body = {character.objectId}})
                                    : send(LevelUpRequest{.body = {character.objectId}});
      character = answer.updatedData.characters[0];
    }
  }

  // Those of the team whom he owns. The mission's set-up screen calls none of them too weak, nor the hero too strong.
  List<Text> lineUp(const Stage& stage) {
    List<Text> squad;
    server->withPlayer(userId, [&](Player& player) {
      const auto faction = static_cast<FactionTag>(stage.objectives(player)->missionTags[0].mask);
      for (const Text& id : team) {
        const CharacterSplinteredState* character = player.record.characters.find(id);
        if (!character) continue;
        squad.push_back(id);
        const std::int32_t power =
            PowerRatingUtils::GetPowerRating(player.content, character, nullptr, player, nullptr, faction);
        const std::int32_t asked = stage.difficulty.GetShownPower();
        const Text rating = PowerRatingUtils::GetDifficultyRating(player.content, static_cast<float>(power),
                                                                  static_cast<float>(asked));
        const bool isCreature = id != team.front();  // The hero carries the fight.
        EXPECT_TRUE(rating == "Medium" || (isCreature && rating == "Easy"))
            << id.view() << " has " << power << " of " << asked;
      }
    });
    return squad;
  }

  const List<Text> team{"Hero_Mara", "Dino_Raptor", "Dino_Ankylosaur", "Dino_Dimetrodon"};
};

TEST_F(SampleGameTest, WhoWinsWhatHeCanReachCanAffordWhatComesNext) {
  const std::vector<Stage> stages = story();
  ASSERT_GE(stages.size(), 30);
  for (const Stage& stage : stages) {
    SCOPED_TRACE(stage.mission.identifier.view());
    for (const Text& id : team)
      ASSERT_NO_THROW(train(id, stage.difficulty.playerProgressionLevel)) << id.view();
    const List<Text> squad = lineUp(stage);
    EXPECT_GE(squad.size(), 2);
    wait(hour);
    ASSERT_NO_THROW(win(stage.mission.identifier, squad));
    unlockWhoCanBeAfforded();
  }
  const PlayerRecord end = record();
  EXPECT_EQ(end.characters.size(), 3 + 6);
  EXPECT_GE(end.progress.data.sanctuary.level, 10);
  for (const auto& [id, mastery] : end.progress.data.masteries) EXPECT_GT(mastery.level, 1) << id.view();
}

// The currencies in all lists of a document that stand under a key such as "rewards" or "costs".
void collectCurrencies(const Json& value, std::string_view key, std::set<Text>& costs,
                       std::set<Text>& gains) {
  if (value.isList())
    for (const Json& element : value.list()) collectCurrencies(element, key, costs, gains);
  if (!value.isObject()) return;
  if (value["type"] == Json("currency")) (key.ends_with("osts") ? costs : gains).insert(value["id"].text());
  for (const auto& [name, member] : value.object()) collectCurrencies(member, name, costs, gains);
}

TEST_F(SampleGameTest, EveryCostHasASourceThatCostsNoMoneyAndEveryCurrencyAUse) {
  std::set<Text> costs, gains, forSale;
  for (const char* document : {"gameContent", "action", "achievement", "dailyObjectiveDefinition",
                               "dailyObjectiveConfiguration", "leaderboard", "lootTable"})
    collectCurrencies(Json::parse(sampleDocument(document)), "", costs, gains);
  collectCurrencies(Json::parse(sampleDocument("store")), "", costs, forSale);
  costs.insert("SquadFreeSkip");  // The backend takes it with each advert that skips a squad mission.
  for (const auto& currency : definitions().GetCurrencies()) {
    EXPECT_TRUE(gains.contains(currency.id) || currency.refill.periodInSec > 0) << currency.id.view();
    EXPECT_TRUE(costs.contains(currency.id)) << currency.id.view();
  }
}

TEST_F(SampleGameTest, AnEventWithMissionsRunsAtAnyHour) {
  const GameContent& all = content();
  for (double now = 1'800'000'000; now < 1'800'000'000 + 28 * day; now += hour)
    EXPECT_TRUE(std::ranges::any_of(all.ChapterGroups, [&](auto& group) {
      const TessarinEvent* event = all.Events.find(group.value.eventId);
      return event && UserDataUtils::IsActive(*event, now);
    })) << now;
}

TEST_F(SampleGameTest, EachCreatureHasABonusAgainstTheFactionOfItsSynergy) {
  const GameContent& all = content();
  for (const auto& [id, companion] : all.Companions) {
    const auto bonus = FindFactionBonus(all.Characters.at(id.view().substr(5)), all);
    EXPECT_TRUE(bonus && reflect::nameOf(bonus->Faction) == companion.synergy) << id.view();
  }
}

}  // namespace
}  // namespace backend::game
