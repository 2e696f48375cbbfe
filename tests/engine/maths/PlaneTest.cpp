#include "engine/maths/Plane.h"

#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

TEST(PlaneTest, TellsTheDistanceAlsoOnAMiss) {
  const Plane level{Vec3::up, 2};
  const struct {
    Ray ray;
    bool ahead;
    float distance;
  } cases[] = {
      {{{0, 12, 0}, {0, -1, 0}}, true, 10},       {{{0, 12, 0}, {0.6f, -0.8f, 0}}, true, 12.5f},
      {{{0, 12, 0}, {0, 1, 0}}, false, -10},      {{{0, 12, 0}, {1, 0, 0}}, false, 0},
      {{{0, 2, 0}, {1, 0, 0}}, false, 0},   // lies in the plane
      {{{0, 2, 0}, {0, -1, 0}}, false, 0},  // starts on it
      {{{0, 12, 0}, {1, -epsilon, 0}}, false, 0}, {{{0, 12, 0}, {}}, false, 0},
  };
  for (const auto& [ray, ahead, distance] : cases) {
    const auto meeting = level.meet(ray);
    EXPECT_EQ(meeting.ahead, ahead) << testing::PrintToString(ray.direction);
    EXPECT_FLOAT_EQ(meeting.distance, distance) << testing::PrintToString(ray.direction);
  }
  EXPECT_EQ((Ray{{0, 12, 0}, {0.6f, -0.8f, 0}}.at(12.5f)), (Vec3{7.5f, 2, 0}));
}
