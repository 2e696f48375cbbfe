/*
 * Checks which characters a font can show, counting its direct fallbacks but not the fallbacks of
 * those.
 */
#include "Utilities/Texts/FontUtils.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/AssetTest.h"

namespace Tessarin {
namespace {

using FontUtilsTest = engine::AssetTest;

TEST_F(FontUtilsTest, LooksInTheFontAndItsOwnFallbacks) {
  write("fonts/Rare.json", R"({"type": "Font", "characters": "ж"})");
  write("fonts/Greek.json", R"({"type": "Font", "characters": "αβ", "fallbacks": ["@fonts/Rare"]})");
  write("fonts/Main.json", R"({"type": "Font", "characters": "abc 😀", "fallbacks": ["@fonts/Greek"]})");
  const AssetUse file = AssetReader().read("fonts/Main.json");
  const Ref<Font> font = file.get<Font>();
  EXPECT_TRUE(FontUtils::HasCharacters(*font, "cab β"));
  std::u16string wrong;
  // The "ж" is only in Rare, two steps from Main, so it is missing. The output keeps the order of
  // the text and repeats the "x".
  EXPECT_FALSE(FontUtils::HasCharacters(*font, "xaжx😀", &wrong));
  EXPECT_EQ(wrong, u"xжx😀");
}

}  // namespace
}  // namespace Tessarin
