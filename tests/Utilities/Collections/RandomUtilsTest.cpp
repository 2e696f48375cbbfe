/*
 * Checks that weighted picks follow the weights, also when these are zero, negative or absent.
 */
#include "Utilities/Collections/RandomUtils.h"

#include <gtest/gtest.h>

#include "Utilities/Collections/Weighted.h"

namespace Tessarin {
namespace {

TEST(RandomUtilsTest, ThingsComeUpByTheirWeight) {
  const auto shares = [](const std::vector<Weighted<char>>& things) {
    Random random(1);
    std::map<char, int> picked;
    for (int i = 0; i < 1000; ++i) ++picked[RandomUtils::Pick(things, &random)->Value];
    return picked;
  };
  auto picked =
      shares({{.Value = 'a', .Weight = 2}, {.Value = 'b', .Weight = 0}, {.Value = 'c', .Weight = 3}});
  EXPECT_EQ(picked.size(), 2);
  // Weight 2 of a total of 5 makes 400 of 1000 draws, and 'b' with weight 0 is never drawn.
  EXPECT_NEAR(picked['a'], 400, 50);
  // A negative weight gets no draws and takes none from the others.
  EXPECT_EQ(shares({{.Value = 'a', .Weight = -5}, {.Value = 'b', .Weight = 5}})['b'], 1000);
  // If no weight counts, the last thing is picked.
  EXPECT_EQ(shares({{.Value = 'a', .Weight = 0}, {.Value = 'b', .Weight = 0}})['b'], 1000);
  EXPECT_FALSE(RandomUtils::Pick(std::vector<Weighted<char>>()));
}

}  // namespace
}  // namespace Tessarin
