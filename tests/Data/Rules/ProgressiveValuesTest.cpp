/*
 * Pins how the text of a progressive value becomes a number: it is either a literal such as "12"
 * or the name of a formula that is worked out at a level. GetCost and GetReward give whole amounts
 * of at least 0, while GetValue keeps fractions for effects and conditions.
 */
#include "Data/Rules/ProgressiveValues.h"

#include <gtest/gtest.h>

namespace Tessarin {
namespace {

const Map<Formula> formulas = {{"Half", {.type = "Linear", .param1 = 0.5f}}};

TEST(ProgressiveValuesTest, AmountsAreWholeAndNeverNegative) {
  struct Case {
    Text value;
    std::int32_t level, amount;
  };
  // Half of 15 is 7.5 and gives 8, half of 5 is 2.5 and gives 3, so a half goes up. Half of -6 and
  // the literal -3 are both held at 0.
  for (const auto& [value, level, amount] :
       {Case{"12", 3, 12}, Case{"Half", 15, 8}, Case{"Half", 5, 3}, Case{"Half", -6, 0}, Case{"-3", 1, 0}}) {
    const Cost cost = GetCost({.id = "SC", .type = "currency", .value = value}, level, formulas);
    EXPECT_EQ(cost.amount, amount) << value.view() << " at " << level;
    EXPECT_EQ(cost.id, "SC");
  }
  // Formula names are case-sensitive: "half" is neither the formula "Half" nor a number, which is
  // an error here and not a silent 0.
  EXPECT_THROW((void)GetCost({.id = "SC", .value = "half"}, 1, formulas), FormatError);

  ProgressionReward reward;
  reward.value = "Half";
  reward.itemSpecificData.groupId = "DNA";
  EXPECT_EQ(GetReward(reward, 15, formulas).amount, 8);
  EXPECT_EQ(GetReward(reward, 15, formulas).itemSpecificData.groupId, "DNA");
}

TEST(ProgressiveValuesTest, EffectsAndConditionsKeepTheirFractions) {
  EXPECT_EQ(GetValue(Effect{.isProgressive = true, .effectValue = "Half"}, 5, formulas), 2.5f);
  EXPECT_EQ(GetValue(Effect{.effectValue = "Half"}, 5, formulas), 0) << "it isn't progressive";
  EXPECT_EQ(GetValue(Condition{.isProgressive = true, .value = "0.25"}, 5, formulas), 0.25f);
  EXPECT_EQ(GetValue(Condition{.value = "1,5"}, 5, formulas), 0);
}

}  // namespace
}  // namespace Tessarin
