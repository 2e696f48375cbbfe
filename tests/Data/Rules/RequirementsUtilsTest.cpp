/*
 * Evaluates requirements against one fixed player and a small content. The overloads ask about the
 * whole player, about one character, about a list joined by operators or about squad slots, and
 * can report the reason for a refusal through a key that the caller passes in. ListOf builds lists
 * whose entries pass or fail by design, so that the joining rules can be tested apart from the
 * rules of each type.
 */
#include "Data/Rules/RequirementsUtils.h"

#include "support/SmallContent.h"

namespace Tessarin {
namespace {

class RequirementsUtilsTest : public testing::Test {
 protected:
  // The numbers after a name are level and rank. Ada is the only hero, so the Dino types below
  // have just Rex and Pip to look at. HC is present without an amount, which is not the same as a
  // currency that is absent.
  RequirementsUtilsTest() {
    player.profile.sanctuary.level = 7;
    player.Own("Ada", 10, 1);
    player.Own("Rex", 4, 2);
    player.Own("Pip", 9, 3);
    player.histories = {{"Won", {.difficultyHistories = {{"Won_Easy", true}}}},
                        {"Lost", {.difficultyHistories = {{"Lost_Easy", false}}}}};
    player.subscriptions = {"Club"};
    player.balances = {{"SC", 50}, {"HC", std::nullopt}};
  }

  // "AND+ OR- XOR-": the operators of requirements that pass or fail. Their failure keys are "a", "b", "c" …
  static List<Requirement> ListOf(std::string_view entries) {
    List<Requirement> list;
    // The entry is built before it is added, so size() is still its own index: 0 gives "a", 1
    // gives "b".
    for (const std::string_view entry : split(entries, " "))
      list.push_back({.operator_ = entry.substr(0, entry.size() - 1),
                      .type = entry.back() == '+' ? "AlwaysTrue" : "AlwaysFalse",
                      .requirementFailedLocKey = std::string(1, static_cast<char>('a' + list.size()))});
    return list;
  }

  // Has to stay above content: members are initialized in the order of their declaration, and
  // content's initializer calls this one.
  SmallContent definitions;
  const GameContent& content = definitions.DefineContent(R"(
      "Characters": {"Ada": {"id": "Ada", "type": "Hero", "attack": 100, "powerRatio": 1},
                     "Rex": {"id": "Rex", "type": "Companion", "rarity": "Rare"},
                     "Pip": {"id": "Pip", "type": "Companion", "rarity": "Common"}},
      "Companions": {"Comp_Rex": {"synergy": "Goliath"}},
      "PowerParameters": {"characterRarities": {"Common": {"value": 1}, "Rare": {"value": 2}, "Epic": {"value": 3}},
                          "scaleConstants": {"DpsScale": {"value": 1}, "HealthScale": {"value": 1}}})");
  FakePlayer player;
};

TEST_F(RequirementsUtilsTest, EachTypePassesUpToItsLimit) {
  struct Case {
    const char* type;
    List<Text> passes, fails;
  };
  // The pairs sit on either side of each limit, and limits include their own value. Without a name
  // as second value, or with an empty one, any owned character of the kind will do: DinoMinLevel 9
  // passes through Pip, while 10 fails although Ada, a hero, has it. DinoMaxRank 2 passes through
  // Rex even though Pip has rank 3. A minimum of an unknown currency passes, but HC without an
  // amount fails even a minimum of 0.
  const Case cases[] = {
      {"PlayerLevel", {"7"}, {"8"}},
      {"MissionCompleted", {"Won"}, {"Lost"}},
      {"DifficultyCompleted", {"Won_Easy"}, {"Lost_Easy"}},
      {"DifficultyNotCompleted", {"Lost_Easy"}, {"Won_Easy"}},
      {"ActiveSubscription", {"Club"}, {"Other"}},
      {"MinBalance", {"SC", "50"}, {"SC", "51"}},
      {"MaxBalance", {"SC", "50"}, {"SC", "49"}},
      {"MinBalance", {"NoSuchCurrency", "1"}, {"HC", "0"}},
      {"DinoAmount", {"2"}, {"3"}},
      {"HeroOwned", {"Rex"}, {""}},
      {"HeroMinLevel", {"10"}, {"1", "NotOwned"}},
      {"DinoMinLevel", {"9", ""}, {"10"}},
      {"DinoMinLevel", {"4", "Rex"}, {"5", "Rex"}},
      {"DinoMinRank", {"3"}, {"4"}},
      {"DinoMaxRank", {"2"}, {"1"}},
      {"HeroRank", {"1"}, {"2"}},
      {"HeroMinPower", {"100"}, {"101"}},
      {"DinoMinRarity", {"Rare"}, {"Epic"}},
      {"DinoSynergy", {"Goliath"}, {"Goliath", "Pip"}},
  };
  for (const auto& [type, passes, fails] : cases) {
    Text key;
    EXPECT_FALSE(RequirementsUtils::Evaluate(
        Requirement{.type = type, .requirementFailedLocKey = "why", .values = fails}, player, content, &key))
        << type;
    EXPECT_EQ(key, "why");
    // The key still holds "why" from the refusal above, so this also shows that a pass clears it.
    EXPECT_TRUE(
        RequirementsUtils::Evaluate(Requirement{.type = type, .values = passes}, player, content, &key))
        << type;
    EXPECT_EQ(key, "");
  }
  // A type that isn't known counts as failed and doesn't throw.
  EXPECT_FALSE(RequirementsUtils::Evaluate(Requirement{.type = "HeroMinHeight"}, player, content));
}

TEST_F(RequirementsUtilsTest, ACharacterIsAskedOnlyAboutItself) {
  // Asks about Rex alone, so what the player has otherwise doesn't help: Pip is owned and the
  // player's level is 7, yet both questions fail. Hero types fail too, because Rex is a companion.
  // Values that can't be read or found throw.
  const auto passes = [&](const char* type, const char* value) {
    return RequirementsUtils::Evaluate(Requirement{.type = type, .values = {value}},
                                       player.characters.at("Rex"), content, player);
  };
  EXPECT_TRUE(passes("DinoOwned", "Rex"));
  EXPECT_FALSE(passes("DinoOwned", "Pip"));
  EXPECT_FALSE(passes("HeroMinLevel", "1"));
  EXPECT_FALSE(passes("PlayerLevel", "1"));
  EXPECT_THROW(passes("DinoMinLevel", "many"), FormatError);
  EXPECT_THROW(passes("DinoMinRarity", "Unheard"), NotFoundError);
}

TEST_F(RequirementsUtilsTest, ListsAreAlternativesButTheDeepEvaluationFoldsThem) {
  struct Case {
    const char* list;
    bool passes;
    const char* characterKey;
    bool passesDeep;
    List<bool> results;
  };
  // An OR opens a new alternative, and the ANDs after it belong to that one. "AND+ OR- AND-" is
  // therefore (true) or (false and false) and passes. DeepEvaluate goes from left to right
  // instead: true or false is true, and that and false is false. It also returns one result for
  // each entry, except that an entry with an unknown operator such as XOR is skipped by both and
  // leaves no result.
  const Case cases[] = {
      {"AND+ AND- AND-", false, "b", false, {true, false, false}},
      {"OR-", false, "a", false, {false}},
      {"XOR-", true, "", true, {}},
      {"AND- AND+ OR+", true, "a", true, {false, true, true}},
      {"AND- OR+ AND-", false, "c", false, {false, true, false}},
      {"AND+ OR- AND-", true, "", false, {true, false, false}},
  };
  const CharacterSplinteredState& rex = player.characters.at("Rex");
  for (const Case& each : cases) {
    SCOPED_TRACE(each.list);
    Text key;
    EXPECT_EQ(RequirementsUtils::Evaluate(ListOf(each.list), player, content, &key), each.passes);
    EXPECT_EQ(key, each.passes ? "" : each.characterKey);
    EXPECT_EQ(RequirementsUtils::Evaluate(ListOf(each.list), rex, content, player, &key), each.passes);
    // Unlike the player's overload, this one can leave a key behind on a pass: "AND- AND+ OR+"
    // passes by its second alternative, but the key is still "a" from the first. Callers have to
    // look at the result before the key.
    EXPECT_EQ(key, each.characterKey);
    List<bool> results;
    EXPECT_EQ(RequirementsUtils::DeepEvaluate(ListOf(each.list), rex, content, player, key, results),
              each.passesDeep);
    EXPECT_EQ(results, each.results);
  }
}

TEST_F(RequirementsUtilsTest, AnEmptySlotPassesOnlyWhenNothingIsRequired) {
  // Slots are joined like the entries of a list: the first fails, the second is an alternative
  // that passes, and the failing third takes nothing away.
  const List<SlotRequirement> slots{{.operator_ = "AND", .requirements = ListOf("AND-")},
                                    {.operator_ = "OR", .requirements = ListOf("AND+")},
                                    {.operator_ = "OR", .requirements = ListOf("AND-")}};
  Text key;
  EXPECT_TRUE(RequirementsUtils::Evaluate(slots, &player.characters.at("Rex"), content, player, &key));
  EXPECT_EQ(key, "");
  // Even the second slot, whose requirement passes for anyone, isn't met without a character.
  EXPECT_FALSE(RequirementsUtils::Evaluate(slots, nullptr, content, player));
  EXPECT_TRUE(RequirementsUtils::Evaluate(List<SlotRequirement>(), nullptr, content, player));
}

TEST_F(RequirementsUtilsTest, AGroupHasATabWhenAllItsChaptersAreVisible) {
  ChapterGroup group{
      .identifier = "Harbour", .isEnabled = true, .chapters = {{.visibilityRequirements = ListOf("AND+")}}};
  EXPECT_TRUE(RequirementsUtils::ShouldShowTab(group, player, content));
  EXPECT_FALSE(RequirementsUtils::ShouldShowTab({.identifier = "GYMS", .isEnabled = true}, player, content));
  EXPECT_FALSE(RequirementsUtils::ShouldShowTab({.identifier = "Harbour"}, player, content));
  // One hidden chapter takes the tab away from the whole group, although the other chapter is
  // still visible.
  group.chapters.push_back({.visibilityRequirements = ListOf("AND-")});
  EXPECT_FALSE(RequirementsUtils::ShouldShowTab(group, player, content));
}

TEST_F(RequirementsUtilsTest, AMissionNamesTheFactionOfItsCompanionsExactly) {
  Mission mission;
  // Holds the mission by reference, so each call sees the text that the loop has just set. The
  // second argument is the faction that "UseTags" stands for; other texts have to match a
  // faction's name in full, including its case, and a list of two names gives None.
  const auto getFaction = [&] {
    return RequirementsUtils::GetRequiredCompanionFaction(mission, FactionTag::EvoTech);
  };
  EXPECT_EQ(getFaction(), FactionTag::None);
  for (const auto& [text, faction] : {std::pair("UseTags", FactionTag::EvoTech),
                                      {"Goliath", FactionTag::Goliath},
                                      {"goliath", FactionTag::None},
                                      {"FangForce, Goliath", FactionTag::None},
                                      {"", FactionTag::None}}) {
    mission.requiredDinoFactionSynergy = text;
    EXPECT_EQ(getFaction(), faction) << text;
  }
}

}  // namespace
}  // namespace Tessarin
