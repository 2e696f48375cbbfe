/*
 * Checks how a list of level ranges answers by level and by rank where ranges overlap, have no
 * upper limit or don't exist.
 */
#include "GameData/Progressions.h"

namespace DataModels {
namespace {

TEST(XpProgressionList, KnowsItsRangesByLevelAndRank) {
  const XpProgressionList levels{{{.id = "a", .requiredRank = 1, .minLevel = 1, .maxLevel = 10},
                                  {.id = "b", .requiredRank = 2, .minLevel = 10, .maxLevel = 20},
                                  {.id = "c", .requiredRank = 3, .minLevel = 18, .maxLevel = 0}}};
  // Level 10 lies in a and b, and the earlier one wins. c has a maxLevel of 0, which sets no
  // limit, so it takes 99, but no costs are found there.
  EXPECT_EQ(levels.TryGetProgression(10)->id, "a");
  EXPECT_EQ(levels.TryGetProgression(15)->id, "b");
  EXPECT_EQ(levels.TryGetProgression(99)->id, "c");
  EXPECT_EQ(levels.TryGetCostProgression(15)->id, "b");
  EXPECT_FALSE(levels.TryGetCostProgression(99));
  EXPECT_EQ(levels.GetMaxLevel(2), 20);
  EXPECT_EQ(levels.GetMaxLevel(7), 0) << "that of the last range";
  EXPECT_EQ(levels.GetMinLevel(3), 18);
  EXPECT_EQ(levels.GetMinLevel(4), -1);
}

}  // namespace
}  // namespace DataModels
