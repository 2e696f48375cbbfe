/*
 * Pins down how a culture name splits into language and country, that comparison minds upper and
 * lower case, and what a known, an unknown and a default culture tell about themselves.
 */
#include "framework/Localization/Culture.h"

namespace Aldoran::Localization {
namespace {

TEST(CultureTest, ReadsNames) {
  const struct {
    const char *name, *language, *country;
  } cases[] = {
      {"en-US", "en", "US"}, {"en_US", "en", "US"}, {"zh-Hant-TW", "zh", "Hant-TW"},
      {"en", "", ""},        {"", "", ""},
  };
  // The split is at the first separator, so "zh-Hant-TW" has "Hant-TW" as its country.
  for (const auto& [name, language, country] : cases)
    EXPECT_EQ(Culture(name), Culture(language, country)) << name;
  EXPECT_NE(Culture("en-US"), Culture("en-us"));
}

TEST(CultureTest, IsCalledInItsOwnLanguage) {
  EXPECT_EQ(Culture("fr-FR").GetNiceName(), "Français (France)");
  EXPECT_EQ(Culture("xx-XX").GetNiceName(), "");
  EXPECT_EQ(Culture().GetInfo(), nullptr);
}

}  // namespace
}  // namespace Aldoran::Localization
