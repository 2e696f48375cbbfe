#include "engine/maths/Random.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// The seeds whose first 64 bits are all 0 and all 1.
constexpr std::int64_t lowestFirst = 7046029254386353131;
constexpr std::int64_t highestFirst = 3558559446808474027;

}  // namespace

// Missions are laid out from a seed: these numbers may never change.
TEST(RandomTest, SameNumbersEverywhere) {
  Random zero(0);
  EXPECT_EQ(zero.fraction(), 0.8833108082136426);
  EXPECT_EQ(zero.intIn(0, 1000), 431);
  EXPECT_EQ(zero.floatIn(0, 1), 0.026433771592597743f);
  EXPECT_EQ(zero.intIn(-500, 500), 470);
  Random negative(-1);
  EXPECT_EQ(negative.intIn(0, 1000), 893);
  EXPECT_EQ(negative.intIn(0, 1000), 912);
}

TEST(RandomTest, Ends) {
  EXPECT_EQ(Random(lowestFirst).floatIn(0.1f, 0.7f), 0.1f);
  EXPECT_EQ(Random(highestFirst).floatIn(0.1f, 0.7f), 0.7f);
  EXPECT_EQ(Random(highestFirst).floatIn(-1e-9f, 3e20f), 3e20f);
  EXPECT_EQ(Random(lowestFirst).fraction(), 0);
  EXPECT_LT(Random(highestFirst).fraction(), 1);
  const struct {
    std::int32_t lowest, end, first, last;
  } cases[] = {
      {0, 3, 0, 2},
      {-2, 2, -2, 1},
      {5, 5, 5, 5},
      {5, 2, 5, 5},
      {-2147483647, 2147483647, -2147483647, 2147483646},
  };
  for (const auto& [lowest, end, first, last] : cases) {
    EXPECT_EQ(Random(lowestFirst).intIn(lowest, end), first);
    EXPECT_EQ(Random(highestFirst).intIn(lowest, end), last);
  }
}

TEST(RandomTest, Evenly) {
  Random random(1);
  constexpr int draws = 20000;
  std::array<int, 6> dice{};
  int innerDisc = 0;
  int innerBall = 0;
  Vec3 sum;
  for (int i = 0; i < draws; ++i) {
    ++dice.at(static_cast<std::size_t>(random.intIn(0, 6)));
    const Vec2 flat = random.inUnitDisc();
    const Vec3 point = random.inUnitBall();
    ASSERT_LE(flat.length(), 1);
    ASSERT_LE(point.length(), 1);
    innerDisc += flat.squaredLength() < 0.5f;  // half of the area
    innerBall += point.length() < 0.7937005f;  // half of the volume
    sum += point;
  }
  for (const int count : dice) EXPECT_NEAR(count, draws / 6.0, draws * 0.01);
  EXPECT_NEAR(innerDisc, draws / 2.0, draws * 0.015);
  EXPECT_NEAR(innerBall, draws / 2.0, draws * 0.015);
  EXPECT_LT(sum.length() / draws, 0.015f);
}

TEST(RandomTest, GlobalCanBeSeeded) {
  Random::global() = Random(7);
  const double first = Random::global().fraction();
  Random::global() = Random(7);
  EXPECT_EQ(Random::global().fraction(), first);
  EXPECT_NE(Random::global().fraction(), first);
}
