/*
 * Looks templates up by id, and abilities by name, in databases whose lists hold nulls,
 * duplicates, destroyed entries or templates without an id. The lists are handed over ready-made,
 * and their order matters: where an id or name occurs twice, the earlier entry wins.
 */
#include "Data/Combat/AbilitiesTemplate.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Templates/TemplateTest.h"

namespace Tessarin {
namespace {

class DatabaseTest : public TemplateTest {};

TEST_F(DatabaseTest, OfSeveralTemplatesWithAnIdTheFirstCounts) {
  auto& first = Make<LeagueTemplate>("Gold");
  auto& other = Make<LeagueTemplate>("Silver");
  auto& second = Make<LeagueTemplate>("Gold");
  // The reference goes into the list after its target is gone; frames() lets the destruction take
  // effect first.
  const Ref<LeagueTemplate> destroyed = &Make<LeagueTemplate>("Bronze");
  destroyed->destroy();
  frames();
  const auto& leagues =
      MakeDatabase<LeagueDatabase>(List<Ref<LeagueTemplate>>{nullptr, &first, &other, &second, destroyed});

  EXPECT_EQ(leagues.GetTemplateById("Gold"), &first);
  EXPECT_EQ(leagues.GetTemplateById("Silver"), &other);
  EXPECT_EQ(leagues.GetTemplateById("Bronze"), nullptr);
  EXPECT_EQ(leagues.GetTemplateById(nullptr), nullptr);
  // The full list is not tidied up: the null, the duplicate and the destroyed entry still count,
  // so whoever walks it has to check.
  EXPECT_EQ(leagues.GetAllTemplates().size(), 5);
}

TEST_F(DatabaseTest, ATemplateWithoutAnIdEndsTheIndexOnly) {
  log.expect("the template \"Nameless\" has no id");
  // Created directly, because Make would give it an id.
  auto& nameless = Asset::create<LeagueTemplate>("Nameless");
  const auto& leagues = MakeDatabase<LeagueDatabase>(
      List<Ref<LeagueTemplate>>{&Make<LeagueTemplate>("Gold"), &nameless, &Make<LeagueTemplate>("Silver")});
  EXPECT_TRUE(leagues.GetTemplateById("Gold"));
  // Silver stands behind the nameless template, where indexing has already stopped.
  EXPECT_FALSE(leagues.GetTemplateById("Silver"));
}

TEST_F(DatabaseTest, AbilitiesAreFoundInAllTemplates) {
  auto& raptor = Make<AbilitiesTemplate>("Raptor");
  raptor.AbilityDatas["Bite"].AnimationClipSelector = AnimationClipSelector::Ability1;
  auto& rex = Make<AbilitiesTemplate>("Rex");
  rex.AbilityDatas["Bite"].AnimationClipSelector = AnimationClipSelector::Ability2;
  rex.AbilityDatas["Roar"].AnimationClipSelector = AnimationClipSelector::Ability3;
  const auto& abilities = MakeDatabase<AbilityDatabase>(List<Ref<AbilitiesTemplate>>{&raptor, &rex});

  // Both templates have a Bite, and Raptor comes first in the list.
  EXPECT_EQ(abilities.TryGetAbilityData("Bite")->AnimationClipSelector, AnimationClipSelector::Ability1);
  EXPECT_EQ(abilities.TryGetAbilityData("Roar")->AnimationClipSelector, AnimationClipSelector::Ability3);
  EXPECT_FALSE(abilities.TryGetAbilityData(""));
}

}  // namespace
}  // namespace Tessarin
