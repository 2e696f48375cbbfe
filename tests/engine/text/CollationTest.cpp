#include "engine/text/Collation.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(CollationTest, SortsNamesAsPeopleDo) {
  std::vector<std::string_view> names = {"Zorn", "éclair", "Öl", "eclair", "Adler", "Eclair", "of", ""};
  const auto sorted = [&](std::string_view culture) {
    std::sort(names.begin(), names.end(),
              [&](auto a, auto b) { return compareNames(a, b, *findCulture(culture)) < 0; });
    return names;
  };
  EXPECT_EQ(sorted("de-DE"),
            (std::vector<std::string_view>{"", "Adler", "eclair", "Eclair", "éclair", "of", "Öl", "Zorn"}));
  EXPECT_EQ(compareNames("a", "a"), 0);
  // In Turkish, the letter without a dot is another one, and comes before the dotted.
  EXPECT_LT(compareNames("ız", "ia", *findCulture("tr-TR")), 0);
  EXPECT_GT(compareNames("ız", "ia", *findCulture("en-US")), 0);
}

}  // namespace

}  // namespace engine
