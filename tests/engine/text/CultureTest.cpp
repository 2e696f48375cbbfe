/*
 * Checks that findCulture wants a full name, in any case of letters, and answers null otherwise,
 * while nearestCulture falls back on a related culture or, as for "nl-NL", on the nameless one.
 */
#include "engine/text/Culture.h"

#include <gtest/gtest.h>

namespace engine {

namespace {

TEST(CultureTest, IsFoundByName) {
  EXPECT_EQ(findCulture("fr-FR")->nativeName, "français (France)");
  EXPECT_EQ(findCulture("PT-br")->englishName, "Portuguese (Brazil)");
  for (const std::string_view name : {"", "-", "fr", "xx-YY", "fr-FR-x"})
    EXPECT_EQ(findCulture(name), nullptr);

  const struct {
    std::string_view device, culture;
  } cases[] = {{"zh-TW", "zh-TW"}, {"en-AU", "en-US"}, {"de", "de-DE"}, {"nl-NL", ""}, {"", ""}};
  for (const auto& c : cases) EXPECT_EQ(nearestCulture(c.device).name, c.culture);
}

}  // namespace

}  // namespace engine
