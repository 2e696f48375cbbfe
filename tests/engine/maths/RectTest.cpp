/*
 * Checks a rectangle given by lower corner and size: its lower edges count as inside, its upper
 * edges don't.
 */
#include "engine/maths/Rect.h"

#include <gtest/gtest.h>

#include "engine/maths/Print.h"

using namespace engine;

TEST(RectTest, ContainsItsLowerEdgesOnly) {
  const Rect rect{-1, -2, 3, 4};
  EXPECT_TRUE(rect.contains({-1, -2}));
  EXPECT_FALSE(rect.contains({2, 0}));
  EXPECT_FALSE(rect.contains({0, 2}));
  EXPECT_EQ(rect.max(), (Vec2{2, 2}));
  EXPECT_EQ(rect.center(), (Vec2{0.5f, 0}));
}
