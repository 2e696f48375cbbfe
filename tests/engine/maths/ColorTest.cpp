#include "engine/maths/Color.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(ColorTest, HexDigits) {
  const struct {
    Color color;
    std::string digits;
  } cases[] = {
      {{1, 0, 0}, "FF0000"},
      {{0.64705884f, 0.4117647f, 0.7411765f}, "A569BD"},
      {{-1, 2, 0.5f, 0}, "00FF80"},  // 127.5 goes to the even neighbour
  };
  for (const auto& [color, digits] : cases) EXPECT_EQ(color.hexDigits(), digits);
}

TEST(ColorTest, EqualWithinTheTolerance) {
  EXPECT_TRUE((Color{1, 1, 1} == Color{1, 1, 0.999995f}));
  EXPECT_FALSE((Color{1, 1, 1} == Color{1, 1, 1, 0.9999f}));
  EXPECT_TRUE(lerp(Color{0, 0, 0, 0}, Color::white, 0.5f) == (Color{0.5f, 0.5f, 0.5f, 0.5f}));
}
