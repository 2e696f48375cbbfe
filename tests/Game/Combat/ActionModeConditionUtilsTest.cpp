/*
 * Checks how conditions written as text, a keyword, a comparison and a value, are judged against a
 * source, a target and the mission. The fixture holds one character for each side, and tests
 * change these before asking. A condition that can't apply is simply false, whereas a value or
 * formula that can't be read raises an error.
 */
#include "Game/Combat/ActionModeConditionUtils.h"

#include "Game/Combat/CombatRulesTest.h"

namespace Tessarin {
namespace {

class ActionModeConditionUtilsTest : public CombatRulesTest {
 protected:
  // Reads both characters at the time of the call, so a test may change them or set one to null
  // beforehand.
  bool Holds(const char* keyword, const char* comparison, const char* value) const {
    return ActionModeConditionUtils::IsValid({.target = keyword, .operator_ = comparison, .value = value},
                                             source.get(), target.get(), content, &mission);
  }

  // 50 of 100 health puts the ratio right on the 0.5 used below. Level and rank differ so that
  // mixing them up would show.
  CharacterDataPtr source = Load({.CharacterId = "Hero", .Level = 4, .Rank = 3, .CurrentHealth = 50}).Data;
  CharacterDataPtr target = Load({"Mob"}).Data;
};

TEST_F(ActionModeConditionUtilsTest, KeywordsAskTheirOwnSubject) {
  source->SetEndurance(20);
  target->Tags.Add("Stun");
  mission.MissionFaction = FactionTag::EvoTech;
  // One second passes in four frames. The source hasn't moved in all that time, while the target,
  // last moved at 0.75, has stood still for 0.25.
  frames(4, 0.25);
  target->LastMoveTimestamp = 0.75f;

  // Most values sit right on a limit. Ratios and durations count the limit itself as above or
  // below, ranks don't: 3 is neither above nor below 3. Tags and comparisons heed upper and lower
  // case, "1,000" is read as a thousand, and an unknown keyword or a comparison that doesn't suit
  // it is false. The limits for random are chosen so that the draw can't matter.
  const struct {
    const char *keyword, *comparison, *value;
    bool holds;
  } cases[] = {{"sourceHpRatio", "above", "0.5", true},
               {"sourceHpRatio", "below", "0.5", true},
               {"targetHpRatio", "below", "0.5", false},
               {"sourceEnduranceRatio", "below", "0.2", true},
               {"targetEnduranceRatio", "equal", "1", true},
               {"sourceEndurance", "equal", "20", true},
               {"targetEndurance", "below", "1,000", true},
               {"sourceStaticDuration", "above", "1", true},
               {"targetStaticDuration", "above", "1", false},
               {"sourceRank", "above", "3", false},
               {"sourceRank", "below", "3", false},
               {"sourceRank", "equal", "3", true},
               {"sourceRank", "above", "2", true},
               {"targetTag", "has", "Stun", true},
               {"targetTag", "has", "stun", false},
               {"sourceTag", "hasNot", "Stun", true},
               {"missionFaction", "has", "EvoTech", true},
               {"missionFaction", "hasNot", "None", true},
               {"random", "below", "1", true},
               {"random", "above", "1.1", false},
               {"sourceHpRatio", "Above", "0", false},
               {"sourceTag", "equal", "Stun", false},
               {"weather", "has", "Rain", false}};
  for (const auto& each : cases)
    EXPECT_EQ(Holds(each.keyword, each.comparison, each.value), each.holds)
        << each.keyword << ' ' << each.comparison << ' ' << each.value;
}

TEST_F(ActionModeConditionUtilsTest, NothingHoldsOfSomebodyWhoIsMissing) {
  target = nullptr;
  // Even a negative question is false without a subject, although nobody has no tag either. The
  // same goes for a missing mission.
  EXPECT_FALSE(Holds("targetTag", "hasNot", "Stun"));
  EXPECT_FALSE(Holds("targetHpRatio", "above", "0"));
  EXPECT_FALSE(
      ActionModeConditionUtils::ValidateMissionFaction({.operator_ = "hasNot", .value = "Goliath"}, nullptr));
}

TEST_F(ActionModeConditionUtilsTest, AProgressiveThresholdGrowsWithTheSource) {
  // At the source's level of 4 this gives 25 * 4 = 100, the target's full endurance. Its rank of 3
  // would give 75. The value grows with the source even though the keyword asks about the target,
  // so without a source the condition is false.
  content.Formulas["Threshold"] = Line(25, 0);
  Condition condition{.target = "targetEndurance",
                      .operator_ = "equal",
                      .isProgressive = true,
                      .progressionType = "Level",
                      .value = "Threshold"};
  EXPECT_TRUE(ActionModeConditionUtils::IsValid(condition, source.get(), target.get(), content, nullptr));
  EXPECT_FALSE(ActionModeConditionUtils::IsValid(condition, nullptr, target.get(), content, nullptr));

  condition.value = "Missing";
  EXPECT_THROW(ActionModeConditionUtils::GetValue(condition, source.get(), content), NotFoundError);
  EXPECT_THROW(Holds("sourceHpRatio", "above", "half"), FormatError);
}

}  // namespace
}  // namespace Tessarin
