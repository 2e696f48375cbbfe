#include "engine/maths/Curve.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(CurveTest, LeadsThroughItsKeys) {
  const Curve bulge{{{0, 0, 0, 1}, {0.5f, 0.1f}, {1, 0, -1, 0}}};
  const Curve line{{{1, 10, 5, 5}, {3, 20, 5, 5}}};
  const Curve level{{{1, 0.1f}, {2, 0.1f}}};
  const Curve one{{{1, 1}}};
  const struct {
    const Curve& curve;
    float time, value;
  } cases[] = {
      {bulge, 0, 0},
      {bulge, 0.5f, 0.1f},
      {bulge, 1, 0},
      {bulge, 0.25f, 0.1125f},
      {bulge, 0.75f, 0.1125f},
      {line, 1.5f, 12.5f},
      {line, 2.5f, 17.5f},
      {line, 0, 10},
      {line, 3, 20},
      {line, 99, 20},
      {level, 1.3f, 0.1f},
      {one, 0, 1},
      {one, 1, 1},
      {one, 5, 1},
  };
  for (const auto& [curve, time, value] : cases) EXPECT_FLOAT_EQ(curve.at(time), value) << time;
  EXPECT_EQ(Curve{}.at(3), 0);
}

TEST(CurveTest, Wraps) {
  const List<CurveKey> keys{{1, 0, 1, 1}, {3, 2, 1, 1}};
  const struct {
    float time, clamped, looped, swung;
  } cases[] = {
      {1, 0, 0, 0},          {2.5f, 1.5f, 1.5f, 1.5f}, {3, 2, 2, 2},
      {3.5f, 2, 0.5f, 1.5f}, {5.5f, 2, 0.5f, 0.5f},    {0.5f, 0, 1.5f, 0.5f},
  };
  for (const auto& [time, clamped, looped, swung] : cases) {
    EXPECT_FLOAT_EQ((Curve{keys}.at(time)), clamped) << time;
    EXPECT_FLOAT_EQ((Curve{keys, CurveWrap::Loop}.at(time)), looped) << time;
    EXPECT_FLOAT_EQ((Curve{keys, CurveWrap::PingPong}.at(time)), swung) << time;
  }
  const Curve instant{{{2, 7}, {2, 8}}, CurveWrap::Loop};  // two keys at the same time
  EXPECT_EQ(instant.at(1), 8);
  EXPECT_EQ(instant.at(2), 8);
}
