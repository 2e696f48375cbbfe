/*
 * Checks the scalar helpers against expected results, mostly at their borders: overflow, equal
 * ends, zero lengths and zero time. Functions with many borders get a table of cases. Damping
 * alone keeps state, a velocity that the caller hands in again each frame.
 */
#include "engine/maths/Scalar.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {
constexpr float infinity = std::numeric_limits<float>::infinity();
}

TEST(ScalarTest, ToWholeNumbers) {
  constexpr std::int32_t lowest = -2147483647 - 1;
  const struct {
    double value;
    std::int32_t truncated, rounded;
  } cases[] = {
      {1234.9, 1234, 1235},
      {-1234.9, -1234, -1235},
      {0.5, 0, 0},
      {1.5, 1, 2},
      {2.5, 2, 2},
      {-2.5, -2, -2},
      {-2147483648.0, lowest, lowest},
      {-3e9, lowest, lowest},
      {2147483647.0, 2147483647, 2147483647},
      {2147483648.0, 2147483647, 2147483647},
      {1e300, 2147483647, 2147483647},
      {infinity, lowest, lowest},
      {-infinity, lowest, lowest},
      {std::nan(""), 0, 0},
  };
  // Halves round to the even neighbour, so 1.5 and 2.5 both give 2. Finite values saturate at the
  // nearer end, but both infinities give the lowest number.
  for (const auto& [value, truncated, rounded] : cases) {
    EXPECT_EQ(toInt(value), truncated) << value;
    EXPECT_EQ(roundToInt(value), rounded) << value;
  }
}

TEST(ScalarTest, Epsilon) {
  EXPECT_GT(epsilon, 0);
  EXPECT_EQ(epsilon / 2, 0);
}

TEST(ScalarTest, Between) {
  EXPECT_EQ(lerp(2, 4, 0.25f), 2.5f);
  EXPECT_EQ(lerp(2, 4, 7), 4);
  EXPECT_EQ(lerpUnclamped(2, 4, 7), 16);
  EXPECT_EQ(inverseLerp(2, 4, 2.5f), 0.25f);
  // (5 - 4) / (2 - 4) is -0.5, which is clamped to 0. Equal ends, as in the next line, would
  // divide by 0.
  EXPECT_EQ(inverseLerp(4, 2, 5), 0);
  EXPECT_EQ(inverseLerp(2, 2, 5), 0);
}

TEST(ScalarTest, MoveTowards) {
  const struct {
    float value, goal, distance, result;
  } cases[] = {
      {0, 10, 4, 4}, {10, 0, 4, 6}, {0.1f, 0.3f, 0.3f, 0.3f}, {1, 2, -3, -2}, {2, 1, -3, 5},
      {2, 2, -3, 2}, {2, 3, 0, 2},
  };
  // A negative distance leads away from the goal, but a value already on the goal has no direction
  // and stays.
  for (const auto& [value, goal, distance, result] : cases)
    EXPECT_EQ(moveTowards(value, goal, distance), result);
}

TEST(ScalarTest, RepeatAndPingPong) {
  const struct {
    float value, length, repeated, swung;
  } cases[] = {
      {0, 3, 0, 0}, {2.5f, 3, 2.5f, 2.5f}, {3, 3, 0, 3},        {4, 3, 1, 2},
      {7, 3, 1, 1}, {-1, 3, 2, 1},         {-1e-9f, 360, 0, 0}, {5, 0, 0, 0},
  };
  // -1e-9 + 360 rounds to 360 as a float, yet the result must stay below the length, hence 0.
  for (const auto& [value, length, repeated, swung] : cases) {
    EXPECT_EQ(repeat(value, length), repeated) << value;
    EXPECT_EQ(pingPong(value, length), swung) << value;
  }
}

TEST(ScalarTest, SmoothDampIsTheSameAtEveryFrameRate) {
  for (const int frames : {1, 5, 50}) {
    float velocity = 0;
    float value = 10;
    for (int i = 0; i < frames; ++i)
      value = smoothDamp(value, 0, velocity, 2, 1.0f / static_cast<float>(frames));
    // After one second with a smoothing time of two: 10 (1 + t) / e^t
    EXPECT_NEAR(value, 7.357589f, 1e-5f) << frames;
    // The velocity is the derivative of that curve, -10 t / e^t.
    EXPECT_NEAR(velocity, -3.678794f, 1e-5f) << frames;
  }
}

TEST(ScalarTest, SmoothDampWithoutTime) {
  float velocity = 3;
  EXPECT_EQ(smoothDamp(1, 5, velocity, 2, 0), 1);  // the game is paused
  EXPECT_EQ(velocity, 3);
  EXPECT_EQ(smoothDamp(1, 5, velocity, 0, 0.1f), 5);
  EXPECT_EQ(velocity, 0);
}

TEST(ScalarTest, NearlyEqual) {
  EXPECT_TRUE(nearlyEqual(0.1f + 0.2f, 0.3f));
  EXPECT_TRUE(nearlyEqual(0, 0));
  EXPECT_TRUE(nearlyEqual(1000000, 1000000.5f));
  EXPECT_FALSE(nearlyEqual(1, 1.00001f));
  EXPECT_FALSE(nearlyEqual(0, 1e-30f));
}
