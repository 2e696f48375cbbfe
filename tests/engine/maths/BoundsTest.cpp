#include "engine/maths/Bounds.h"

#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

TEST(BoundsTest, ClosestPoint) {
  const float infinity = std::numeric_limits<float>::infinity();
  const Bounds box{{10, 0, 0}, {2, infinity, 1}};
  EXPECT_EQ(box.closestPoint({9, 700, 0.5f}), (Vec3{9, 700, 0.5f}));
  EXPECT_EQ(box.closestPoint({0, 5, 7}), (Vec3{8, 5, 1}));
}
