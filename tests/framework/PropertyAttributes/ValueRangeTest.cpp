/*
 * Checks rounding, random draws and the limits of value ranges.
 */
#include "framework/PropertyAttributes/ValueRange.h"

#include <gtest/gtest.h>

namespace Aldoran::PropertyAttributes {
namespace {

TEST(ValueRange, RoundsHalvesToTheEvenNeighbour) {
  // 1.5 rounds to 2 but 0.5 to 0, and a position of 7 is held at the end of the range.
  EXPECT_EQ((IntValueRange{0, 3}.Lerp(0.5f)), 2);
  EXPECT_EQ((IntValueRange{0, 1}.Lerp(0.5f)), 0);
  EXPECT_EQ((IntValueRange{0, 3}.Lerp(7)), 3);
}

TEST(ValueRange, DrawsWholeNumbersBelowItsMaximum) {
  const ValueRange range{-1.9f, 2.9f};
  std::set<int> drawn;
  for (int i = 0; i < 200; ++i) drawn.insert(range.RandomInt());
  // The ends lose their fractions, giving -1 and 2, and 2 itself is excluded.
  EXPECT_EQ(drawn, (std::set{-1, 0, 1}));
  EXPECT_TRUE(range.InRange(range.RandomFloat()));
}

TEST(ValueRange, RefusesAMinimumAboveTheMaximum) {
  EXPECT_THROW(ValueRange::Between(2, 1), ArgumentError);
  // A range without width would mean dividing by zero; the answer is 0.
  EXPECT_EQ(ValueRange::Between(2, 2).InverseLerp(5), 0);
}

}  // namespace
}  // namespace Aldoran::PropertyAttributes
