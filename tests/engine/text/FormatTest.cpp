/*
 * Checks how format fills numbered places with arguments, with an optional width and form for
 * each, and how it refuses malformed patterns. format throws where tryFormat answers nullopt, and
 * without a culture the current one is used.
 */
#include "engine/text/Format.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

enum class Rarity { Common, Rare, Unknown = 404 };  // names are known up to 63

struct Sword {
  std::string ToString() const { return "sword"; }
};

// A positive width pads on the left, a negative one on the right, and neither cuts. The text of
// three characters gets one space in a width of 5, because the emoji counts as two. Braces inside
// an argument are not read as places.
TEST(FormatTest, PutsValuesInTheirPlaces) {
  EXPECT_EQ(format("{1} of {0}, {1}", "all", 3), "3 of all, 3");
  EXPECT_EQ(format("HSM [{0}]:{1}{2,-11}{3}|{3,5}", 1, "", "push", true), "HSM [1]:push       True| True");
  EXPECT_EQ(format("{0,5}|{0,-5}|{0,1}", "日本😀"), " 日本😀|日本😀 |日本😀");
  EXPECT_EQ(format("{0} {{{1} of {2}}}", "Add", 5, 'x'), "Add {5 of x}");
  EXPECT_EQ(format("{0,8:n1}|{0 , 3 :0.0}", 1234.56), " 1,234.6|1234.6");
  EXPECT_EQ(format("{0}{1}{2}{3}", static_cast<const char*>(nullptr), nullptr, std::optional<int>(),
                   std::optional(2)),
            "2");
  EXPECT_EQ(format("{0} {1} {2}", Sword(), Rarity::Rare, Rarity::Unknown), "sword Rare 404");
  EXPECT_EQ(format("plain"), "plain");
  EXPECT_EQ(format("{0}", "{1}"), "{1}");
}

TEST(FormatTest, RefusesMalformedPatterns) {
  for (const std::string_view pattern :
       {"{1}", "{", "}", "{0", "{}", "{x}", "{-1}", "{0}}", "{0,}", "{0,x}", "{0;n}", "{0:{0}", "{ 0}",
        "{99999999999999999999}", "{0,9999999}", "{0,-2147483648}"}) {
    // There is one argument, so "{1}" is well formed but out of range.
    EXPECT_THROW(format(pattern, 5), FormatError) << pattern;
    EXPECT_EQ(tryFormat(invariantCulture, pattern, {5}), std::nullopt) << pattern;
  }
  EXPECT_EQ(tryFormat(invariantCulture, "{0}", {5}), "5");
}

TEST(FormatTest, WritesInTheCurrentCulture) {
  setCurrentCulture(*findCulture("de-DE"));
  EXPECT_EQ(format("{0} {0:n}", 1234.5), "1234,5 1.234,50");
  EXPECT_EQ(format(invariantCulture, "{0}", 0.5), "0.5");
  setCurrentCulture(invariantCulture);
}

}  // namespace

}  // namespace engine
