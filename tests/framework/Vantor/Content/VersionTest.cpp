/*
 * Checks how a text is split at its last dash into an id, which may be empty, and a numeric
 * timestamp, and which texts are refused.
 */
#include "framework/Vantor/Content/Version.h"

#include <gtest/gtest.h>

namespace Aldoran::Vantor::Content {

TEST(VersionTest, IsReadFromItsFullId) {
  const auto version = Version::TryParse("a-1.4.2-1700000000");
  ASSERT_TRUE(version);
  EXPECT_EQ(version->id, "a-1.4.2");
  EXPECT_EQ(version->timestamp, 1'700'000'000);
  EXPECT_EQ(version->fullId, "a-1.4.2-1700000000");
  EXPECT_EQ(Version::TryParse("-5")->id, "");

  // The last entry passes its length, 4, because a bare literal would end at the zero character
  // and test just "1".
  const std::string notVersions[] = {
      "",        "abc",     "1.2-",      "1.2-x", "1.2-99999999999999999999", "1.2./../../x-1",
      "..\\x-1", "1.2\n-1", {"1\0-1", 4}};
  for (const std::string& text : notVersions) EXPECT_FALSE(Version::TryParse(text)) << text;
}

}  // namespace Aldoran::Vantor::Content
