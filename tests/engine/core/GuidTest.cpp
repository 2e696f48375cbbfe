/*
 * Checks that newGuid gives a fresh lower-case text of the form isGuid accepts, and that isGuid
 * allows capitals but refuses a wrong length, digit, missing dashes or braces.
 */
#include "engine/core/Guid.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(GuidTest, IsNewEachTimeAndHasTheUsualForm) {
  const std::string guid = newGuid();
  EXPECT_TRUE(isGuid(guid)) << guid;
  // Eight digits, a dash, four digits and a dash come first, so index 14 holds the version.
  EXPECT_EQ(guid[14], '4') << guid;
  EXPECT_EQ(guid.find_first_of("ABCDEF"), std::string::npos) << guid;
  EXPECT_NE(guid, newGuid());
}

TEST(GuidTest, TellsOtherTextsApart) {
  EXPECT_TRUE(isGuid("F81D4FAE-7DEC-11D0-A765-00A0C91E6BF6"));
  for (const std::string_view text :
       {"", "f81d4fae7dec11d0a76500a0c91e6bf6", "f81d4fae-7dec-11d0-a765-00a0c91e6bf",
        "f81d4fae-7dec-11d0-a765-00a0c91e6bfg", "f81d4fae-7dec-11d0-a765000a0c91e6bf6",
        "{f81d4fae-7dec-11d0-a765-00a0c91e6bf}"})
    EXPECT_FALSE(isGuid(text)) << text;
}

}  // namespace

}  // namespace engine
