/*
 * Checks that enumerations can be listed, named and parsed without a table written by hand. The
 * values include negative ones, gaps, single high bits and the ends of a byte.
 */
#include "engine/reflection/Enumeration.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

enum class Mode {
  None = -1,
  Easy,
  Hard,
  Insane = 63,
  Unnamed = 64,
  Flag = 1 << 7,
  // The highest bit becomes the lowest int, yet the listing keeps this value at its declared
  // place.
  Last = static_cast<int>(1u << 31)
};
enum class Small : std::uint8_t { Off, On, High = 128, All = 255 };
enum class Sides { None = 0, Left = 1, Right = 2, Top = 1 << 10 };

TEST(Enumeration, KnowsTheNamesOfItsValues) {
  std::string all;
  for (auto& each : reflect::valuesOf<Mode>())
    all += std::string(each.name) + "=" + std::to_string(each.value) + " ";
  EXPECT_EQ(all, "None=-1 Easy=0 Hard=1 Insane=63 Unnamed=64 Flag=128 Last=-2147483648 ");
  EXPECT_EQ(reflect::nameOf(Small::High), "High");
  EXPECT_EQ(reflect::nameOf(Small::All), "All");
  // A value without a name gives an empty text instead of an error.
  EXPECT_EQ(reflect::nameOf(Small{77}), "");
}

TEST(Enumeration, FindsValuesByName) {
  EXPECT_EQ(reflect::valueOf<Mode>("hard"), Mode::Hard);
  EXPECT_EQ(reflect::valueOf<Mode>("Harder"), std::nullopt);
  EXPECT_EQ(reflect::valueOf<Mode>(""), std::nullopt);
  // Names joined by commas are combined, here 1 and 1024 to 1025, regardless of case and of the
  // space.
  EXPECT_EQ(reflect::valueOf<Sides>("Left, top"), Sides(1 + 1024));
  EXPECT_EQ(reflect::valueOf<Sides>("Left,"), std::nullopt);
}

}  // namespace
}  // namespace engine
