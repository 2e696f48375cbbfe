/*
 * Checks vector comparison, lengths, angles and movement, including vectors too short to have a
 * direction. The == of vectors has a tolerance of 1e-5, so it can't prove exactness. Where a
 * result must be exact, the tests compare single coordinates or a squared length instead.
 */
#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

TEST(VectorsTest, EqualWithinTheTolerance) {
  EXPECT_TRUE((Vec3{1, 2, 3} == Vec3{1, 2, 3.000009f}));
  EXPECT_FALSE((Vec3{1, 2, 3} == Vec3{1, 2, 3.00002f}));
  EXPECT_TRUE((Vec2{} == Vec2{0.9e-5f, 0}));
  EXPECT_FALSE((Vec2{} == Vec2{1e-5f, 0}));  // a difference of the tolerance itself is one
}

TEST(VectorsTest, UnitVectors) {
  const struct {
    Vec3 vector, unit;
  } cases[] = {
      {{3, 0, 4}, {0.6f, 0, 0.8f}},
      {{0, -1e-4f, 0}, {0, -1, 0}},
      {{1e-5f, 0, 0}, {}},
      {{}, {}},
  };
  // A length of 1e-4 still gives a direction, while 1e-5 gives the zero vector.
  for (const auto& [vector, unit] : cases)
    EXPECT_EQ(vector.normalized(), unit) << testing::PrintToString(vector);
  EXPECT_EQ((Vec2{3, 4}).normalized(), (Vec2{0.6f, 0.8f}));
  // Compares x itself, because == would also accept a leftover of 1e-6.
  EXPECT_EQ((Vec2{1e-6f, 0}).normalized().x, 0);
}

TEST(VectorsTest, Angles) {
  const struct {
    Vec3 from, to;
    float angle, aboutUp;
  } cases[] = {
      {Vec3::forward, Vec3::right, 90, 90},
      {Vec3::right * 5, Vec3::forward * 0.1f, 90, -90},
      {{1, 0, 1}, {1, 0, 1}, 0, 0},
      {Vec3::forward, -Vec3::forward, 180, 180},
      {Vec3::forward, {}, 0, 0},
      {{1e-8f, 0, 0}, {0, 0, 1e-8f}, 0, 0},  // the product of the lengths is below 1e-15
      {{1e-7f, 0, 0}, {0, 0, 1e-7f}, 90, -90},
  };
  for (const auto& [from, to, angle, aboutUp] : cases) {
    const std::string name = testing::PrintToString(from) + " to " + testing::PrintToString(to);
    // The plain angle has no sign. About up, forward to right counts as positive, and opposite
    // vectors give +180.
    EXPECT_FLOAT_EQ(angleBetween(from, to), angle) << name;
    EXPECT_FLOAT_EQ(signedAngle(from, to, Vec3::up), aboutUp) << name;
  }
}

TEST(VectorsTest, MoveTowardsLandsExactlyOnTheGoal) {
  const Vec3 goal{0.1f, 0.2f, 0.3f};
  const Vec3 start{3.3f, -7, 11};
  Vec3 position = start;
  // The way is about 13.3 long, so 133 steps reach the goal and the rest must not leave it again.
  for (int step = 0; step < 140; ++step) position = moveTowards(position, goal, 0.1f);
  EXPECT_TRUE(position.x == goal.x && position.y == goal.y && position.z == goal.z);
  EXPECT_EQ(moveTowards(Vec2{0, 0}, Vec2{3, 4}, 2.5f), (Vec2{1.5f, 2}));
  EXPECT_EQ(moveTowards(Vec2{0, 0}, Vec2{3, 4}, 5), (Vec2{3, 4}));
  EXPECT_EQ(moveTowards(Vec2{0, 0}, Vec2{3, 4}, -5), (Vec2{-3, -4}));
  EXPECT_EQ(moveTowards(goal, goal, -1), goal);
}

TEST(VectorsTest, TurnTowardsNeverGetsLost) {
  const struct {
    Vec3 from, goal;
    float degrees;
    Vec3 result;
  } cases[] = {
      {Vec3::forward, Vec3::right, 90, Vec3::right},
      {Vec3::forward, Vec3::right, 45, Vec3{1, 0, 1}.normalized()},
      {Vec3::forward, -Vec3::forward, 90, Vec3::right},
      {Vec3::up, -Vec3::up, 90, Vec3::forward},
      {Vec3::forward, {}, 10, Vec3::forward},
      {{}, Vec3::right, 10, Vec3::right},
  };
  // Opposite directions have no single axis to turn about, so the cases fix one: forward turns by
  // way of right, and up by way of forward. A zero goal changes nothing, and a zero start takes
  // the goal's direction at once.
  for (const auto& [from, goal, degrees, result] : cases) EXPECT_EQ(turnTowards(from, goal, degrees), result);
}

TEST(VectorsTest, ProjectOnPlane) {
  EXPECT_EQ(projectOnPlane({1, 2, 3}, Vec3::up * 7), (Vec3{1, 0, 3}));
  EXPECT_EQ(projectOnPlane({1, 2, 3}, {}), (Vec3{1, 2, 3}));
}

TEST(VectorsTest, SmoothDampFollowsEachCoordinateAndRests) {
  // Far from 0, where a step soon becomes smaller than a float can show.
  const Vec3 goal{500, 0, -2000.5f};
  Vec3 position{0, 1, -2000};
  Vec3 velocity;
  // Thirty seconds with a smoothing time of one. Both checks below demand exactly 0, so the last
  // tiny steps must end on the goal and not stall beside it.
  for (int frame = 0; frame < 30 * 60; ++frame) position = smoothDamp(position, goal, velocity, 1, 1 / 60.0f);
  EXPECT_EQ((position - goal).squaredLength(), 0);
  EXPECT_EQ(velocity.squaredLength(), 0);
}
