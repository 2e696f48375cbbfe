/*
 * Checks what an effect tag template decides: which effects belong to a stack height, which tags
 * block or replace each other, and whether diminishing returns apply. The tests fill the fixture's
 * three templates directly or through Initialize().
 */
#include "Data/Combat/EffectTagTemplate.h"

#include "Data/Templates/TemplateTest.h"
#include "GameData/GameContent.h"

namespace Tessarin {
namespace {

class EffectTagTemplateTest : public TemplateTest {
 protected:
  EffectTagTemplate& stun = Make<EffectTagTemplate>("Stun");
  EffectTagTemplate& slow = Make<EffectTagTemplate>("Slow");
  EffectTagTemplate& freeze = Make<EffectTagTemplate>("Freeze");
};

TEST_F(EffectTagTemplateTest, TheHighestStackHasTheLastEffects) {
  EXPECT_EQ(stun.TryGetFXData(1), nullptr);
  stun.FXDatas = {FXData{}, FXData{}, FXData{}};
  // Stacks count from 1 and indexes from 0, so stack 3 has index 2. Lower values are raised to the
  // first entry and 7 falls back to the last.
  for (const auto& [stack, index] :
       std::map<std::int32_t, std::size_t>{{-1, 0}, {0, 0}, {1, 0}, {3, 2}, {7, 2}})
    EXPECT_EQ(stun.TryGetFXData(stack), &stun.FXDatas[index]) << stack;
}

TEST_F(EffectTagTemplateTest, TagsOutdoEachOther) {
  // Empty entries in either list have to be skipped.
  stun.HigherPriorityTags = {nullptr, &freeze};
  stun.LowerPriorityTags = {&slow, nullptr};
  stun.IsCrowdControl = true;
  const EffectTagTemplate* slowed[] = {&slow};
  const EffectTagTemplate* frozen[] = {&slow, &freeze};

  EXPECT_TRUE(stun.CanApplyEffectTag(slowed, false));
  // The second argument refuses crowd control, even where the priorities would allow the tag.
  EXPECT_FALSE(stun.CanApplyEffectTag(slowed, true));
  EXPECT_FALSE(stun.CanApplyEffectTag(frozen, false));
  // Only the lower tag gives way; freeze stays.
  EXPECT_EQ(stun.FindTagsToRemoveFromActiveTags(frozen), (std::vector<const EffectTagTemplate*>{&slow}));
}

TEST_F(EffectTagTemplateTest, DiminishingReturnsNeedTheirFormula) {
  GameContent content;
  const EffectTag tag = {.hasDiminishingReturns = true,
                         .diminishingReturnsFormulaId = "Weaker",
                         .diminishingReturnsDuration = 5};
  stun.Initialize(tag, content);
  EXPECT_FALSE(stun.GetDiminishingReturns());
  content.Formulas["Weaker"] = {.type = "Linear"};
  // The formula is looked up during Initialize(), so adding it later requires another call.
  stun.Initialize(tag, content);
  ASSERT_TRUE(stun.GetDiminishingReturns());
  EXPECT_EQ(stun.GetDiminishingReturns()->Duration, 5);
  EXPECT_EQ(stun.GetDiminishingReturns()->Formula.type, "Linear");
}

}  // namespace
}  // namespace Tessarin
