/*
 * Checks overlaps and ray distances against slower answers reached step by step. Both comparisons
 * rest on closestPoint, so an error there upsets both. The random shapes start from constant
 * numbers, which lets a reported pair or ray be found again.
 */
#include "engine/physics/Shape.h"

#include <gtest/gtest.h>

#include "engine/maths/Random.h"

namespace engine {
namespace {

Shape randomShape(Random& random) {
  Shape shape{.center = random.inUnitBall() * 2,
              .rotation = Quaternion::fromEuler(random.inUnitBall() * 360)};
  const auto measure = [&] { return random.floatIn(0.1f, 1.2f); };
  switch (random.intIn(0, 3)) {
    case 0: shape.half = {measure(), measure(), measure()}; break;
    case 1: shape.half.z = measure(); [[fallthrough]];
    default: shape.radius = measure();
  }
  return shape;
}

// Going back and forth between the closest points of two convex shapes ends at their nearest ones.
float gapBetween(const Shape& a, const Shape& b) {
  Vec3 point = b.center;
  for (int i = 0; i < 300; ++i) point = b.closestPoint(a.closestPoint(point));
  return distanceBetween(point, a.closestPoint(point));
}

TEST(ShapeTest, OverlapsAgreeWithTheClosestPoints) {
  Random random(1);
  for (int i = 0; i < 300; ++i) {
    const Shape a = randomShape(random), b = randomShape(random);
    const float gap = gapBetween(a, b);
    // Gaps between the limits go unjudged, since 300 rounds may not have brought shapes that
    // barely touch fully together.
    if (gap < 1e-6f || gap > 0.05f) EXPECT_EQ(overlap(a, b), gap < 1e-6f) << "pair " << i;
  }
}

TEST(ShapeTest, ARayEndsWhereStepsAlongItFirstReachTheShape) {
  Random random(2);
  for (int i = 0; i < 200; ++i) {
    const Shape shape = randomShape(random);
    const Vec3 origin = shape.center + random.inUnitBall().normalized() * 4;
    const Ray ray{origin, (shape.center + random.inUnitBall() - origin).normalized()};
    float walked = 0;
    // The gap is the distance to the nearest point, so a step of that length cannot pass through
    // the surface. Having walked 8 counts as a miss.
    for (float gap = 1; gap > 1e-5f && walked < 8; walked += gap)
      gap = distanceBetween(ray.at(walked), shape.closestPoint(ray.at(walked)));

    const auto distance = shape.distanceAlong(ray);
    ASSERT_EQ(distance.has_value(), walked < 8) << "ray " << i;
    if (distance) EXPECT_NEAR(*distance, walked, 0.01) << "ray " << i;
  }
}

TEST(ShapeTest, ASweptShapeTouchesWhereItsSurfaceArrives) {
  const Shape ball{.radius = 0.5f};
  const Shape diamond{.center = {0, 0, 5}, .rotation = Quaternion::about(Vec3::up, 45), .half = {1, 1, 1}};
  // Turned by 45 degrees, the cube points an edge at the ball, at z = 5 - 1.414. Less the radius,
  // the ball travels 3.086 of 10, a share of about 0.309. A way of 3 therefore falls just short.
  EXPECT_NEAR(firstTouch(ball, {0, 0, 10}, diamond).value_or(-1), (4.5 - std::sqrt(2)) / 10, 1e-3);
  EXPECT_FALSE(firstTouch(ball, {0, 0, 3}, diamond));
  EXPECT_FALSE(firstTouch(ball, {0, 5, 10}, diamond));
}

}  // namespace
}  // namespace engine
