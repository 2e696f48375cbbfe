/*
 * Checks that a FontManager attaches the fallback fonts of the current language and lets go of the
 * others. The fixture configures one list of built-in and one of addressable fonts, Speak loads
 * the fallbacks of a culture, and Fallbacks reads back what Body and Title then have. Failures
 * show in the log, while the task still completes. After Dispose the manager must be initialised
 * before it loads again.
 */
#include "State/Loading/FontManager.h"

#include "Utilities/Logging/Loggers.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class FontManagerTest : public WidgetTest {
 protected:
  FontManagerTest() {
    // NoHangul has no file here, so the entries that name it fail to load.
    for (const std::string name : {"Body", "Title", "Sign", "Kana", "Umlauts", "resources/BuiltInKana"})
      write(name + ".json", R"({"type": "Font"})");
    Loggers::SetLoggerEnabled(*Loggers::ApplicationCore, true);
    manager = &Place<FontManager>(R"({"FontManager": {
      "_fontsToUpdate": [{"Font": "@Body", "LanguageFallbackList": [["ja", "BuiltInKana"], ["ko", "NoHangul"]]}],
      "_addressableFontsToUpdate": [
        {"Font": "Sign", "LanguageFallbackList": [["ko", "NoHangul"]]},
        {"Font": "Title", "LanguageFallbackList": [["ja", "Kana"], ["ko", "Kana"], ["de", "Umlauts"]]}]}})");
    manager->Initialize(assetLoader, localization.get());
  }
  ~FontManagerTest() override { manager->Dispose(); }

  void Speak(const char* culture) {
    const Task<> loading = manager->LoadLanguageFallbacksAsync(Culture(culture));
    frames(10);
    EXPECT_EQ(loading.status(), TaskStatus::Completed) << culture;
  }
  std::string Fallbacks() {
    // Body comes before Title and a space follows each name, so "BuiltInKana Kana " means one
    // fallback on each.
    std::string names;
    for (const char* font : {"Body", "Title"})
      for (const Ref<Font>& fallback : Load<Font>(font)->fallbacks())
        names += (fallback ? fallback->name() : "none") + ' ';
    return names;
  }

  Ref<FontManager> manager;
};

TEST_F(FontManagerTest, OnlyTheCurrentLanguagesFallbacksAreAttachedAndKept) {
  Speak("ja-JP");
  EXPECT_EQ(Fallbacks(), "BuiltInKana Kana ");
  // These Refs don't keep the fonts alive: both turn empty when the manager lets go of them.
  const Ref<Font> builtIn = Load<Font>("Body")->fallbacks().front(),
                  loaded = Load<Font>("Title")->fallbacks().front();
  // A second Initialize without a Dispose must not attach anything twice.
  manager->Initialize(assetLoader, localization.get());
  Speak("ja-US");
  EXPECT_EQ(Fallbacks(), "BuiltInKana Kana ");

  // No call to the manager: it follows the change of culture by itself. Body has no entry for de
  // and ends up with nothing.
  forget(localization->LoadCulture(Culture("de-DE"), TextSet::Complete));
  frames(15);
  EXPECT_EQ(Fallbacks(), "Umlauts ");
  EXPECT_FALSE(builtIn || loaded);
}

TEST_F(FontManagerTest, AFallbackThatFailsIsLoggedAndTheOthersAreAttached) {
  log.expect("Font Body failed to load fallback font for language");
  log.expect("when loading fallback NoHangul for font Sign");
  log.allow("NoHangul");
  Speak("ko-KR");
  EXPECT_EQ(Fallbacks(), "Kana ");
}

TEST_F(FontManagerTest, ALanguageThatIsReplacedWhileItLoadsLeavesNothing) {
  // Still loading when de-DE replaces it. It completes all the same, but must not attach its Kana
  // fonts late.
  const Task<> first = manager->LoadLanguageFallbacksAsync(Culture("ja-JP"));
  Speak("de-DE");
  EXPECT_EQ(first.status(), TaskStatus::Completed);
  EXPECT_EQ(Fallbacks(), "Umlauts ");
}

TEST_F(FontManagerTest, ADisposedManagerRefusesUntilItIsInitialisedAgain) {
  Speak("ja-JP");
  manager->Dispose();
  manager->Dispose();
  log.expect("called on a disposed FontManager");
  Speak("de-DE");
  EXPECT_EQ(Fallbacks(), "");
  manager->Initialize(assetLoader, localization.get());
  Speak("ja-JP");
  EXPECT_EQ(Fallbacks(), "BuiltInKana Kana ");
}

}  // namespace
}  // namespace Tessarin
