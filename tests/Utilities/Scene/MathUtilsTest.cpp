/*
 * Pins down the edge cases of small vector and number helpers: overshoot, zero distance, reversed
 * limits and the logarithm of zero.
 */
#include "Utilities/Scene/MathUtils.h"

#include <gtest/gtest.h>

namespace Tessarin::MathUtils {
namespace {

TEST(MathUtilsTest, MovesUpToTheTargetOrAwayFromIt) {
  const Vec3 target{0, 3, 4};
  // The target is 5 away, so 2.5 goes half the way, 7 stops at the target and -5 goes as far to
  // the opposite side.
  EXPECT_EQ(MoveTowards({}, target, 2.5f), Vec3(0, 1.5f, 2));
  EXPECT_EQ(MoveTowards({}, target, 7), target);
  EXPECT_EQ(MoveTowards({}, target, -5), -target);
  EXPECT_EQ(MoveTowards(target, target, -5), target) << "there is no way that leads away";
}

TEST(MathUtilsTest, Directions) {
  EXPECT_FLOAT_EQ(CartesianAngle({}, {1, 0}), 0);
  EXPECT_FLOAT_EQ(CartesianAngle({1, 1}, {1, 5}), 90);
  EXPECT_FLOAT_EQ(CartesianAngle({}, {0, -1}), 270);
  EXPECT_TRUE(IsLeft({0, 1}, {-1, 0}));
  EXPECT_FALSE(IsLeft({0, 1}, {1, 0}));
  // Straight ahead is not left.
  EXPECT_FALSE(IsLeft({0, 1}, {0, 2}));
}

TEST(MathUtilsTest, Limits) {
  EXPECT_EQ(Clamped({-1, 5, 9}, {0, 0, 0}, {4, 6, 8}), Vec3(0, 5, 8));
  // With reversed limits the lower one is tested first: 5 is below 10 and gives 10, while 12
  // passes that test and is cut to 0.
  EXPECT_EQ(Clamp(5, 10, 0), 10);
  EXPECT_EQ(Clamp(12, 10, 0), 0);
  EXPECT_TRUE(IsWithin(0, 0, 5));
  // The upper limit itself is outside.
  EXPECT_FALSE(IsWithin(5, 0, 5));
}

TEST(MathUtilsTest, IntegerLog2RoundsDown) {
  for (auto [number, log] : std::map<std::uint32_t, int>{{0, -1}, {1, 0}, {1023, 9}, {1024, 10}, {~0u, 31}})
    EXPECT_EQ(IntegerLog2(number), log) << number;
}

}  // namespace
}  // namespace Tessarin::MathUtils
