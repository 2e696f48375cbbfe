#include <regex>

#include "engine/text/Unicode.h"
#include "framework/Localization/LocalizationSettings.h"
#include "framework/Localization/TextAssetCultureDataLoader.h"
#include "support/LoopTest.h"

namespace Aldoran::Localization {
namespace {

// The texts that come with the game.
class TextsTest : public LoopTest {
 protected:
  Map<Text> Load(const Culture& culture, TextSet set) const {
    const auto loader = std::make_shared<TextAssetCultureDataLoader>();
    const auto texts = loader->DeserializeCultureData(cultures, culture, set);
    frames(2);
    return texts.result();
  }
  // "{0}{1:n0}": the places for values in a text, in the order of their numbers.
  static std::string Places(const std::string& text) {
    static const std::regex place(R"(\{[^}]*\})");
    std::set<std::string> places(std::sregex_token_iterator(text.begin(), text.end(), place), {});
    return join(places, "");
  }

  const Ref<ICultureSettings> cultures = LocalizationSettingsProvider().Get()->GetCultureSettings();
};

TEST_F(TextsTest, EveryCultureHasAllOfThemWithTheSamePlaces) {
  const auto original = Load(cultures->GetDefaultCulture(), TextSet::Complete);
  EXPECT_FALSE(original.empty());
  EXPECT_GE(cultures->GetSupportedCultures().size(), 2);
  for (const Culture& culture : cultures->GetSupportedCultures()) {
    const auto texts = Load(culture, TextSet::Complete);
    for (const auto& [key, text] : original) {
      const Text* translated = texts.find(key);
      EXPECT_TRUE(translated && Places(*translated) == Places(text))
          << key.view() << " in " << culture.GetName();
    }
    for (const auto& [key, text] : texts)
      EXPECT_TRUE(original.contains(key)) << key.view() << " in " << culture.GetName();
    for (const auto& [key, text] : Load(culture, TextSet::Initial))
      EXPECT_TRUE(texts.contains(key) && texts.at(key) == text) << key.view() << " in " << culture.GetName();
  }
}

}  // namespace
}  // namespace Aldoran::Localization
