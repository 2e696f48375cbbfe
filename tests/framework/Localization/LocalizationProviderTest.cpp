/*
 * Runs a localisation provider from the container through loads, lookups, a change of culture and
 * its end. Each load is a task that needs frames, so Finish runs some before it reads the result.
 * A counter of text changes, the current culture and the saved preference show what a load has
 * done. Settings, assets and replaced services are put in place before MakeProvider, which boots
 * the framework.
 */
#include "framework/Localization/LocalizationProvider.h"

#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Localization/LocalizationTest.h"

namespace Aldoran::Localization {
namespace {

using LocalizationProviderTest = LocalizationTest;

TEST_F(LocalizationProviderTest, LoadsTheInitialTextsThenAll) {
  const auto provider = MakeProvider();
  // Keys are trimmed before the lookup, and a key without a text is given back in its trimmed
  // form.
  EXPECT_EQ(provider->GetText(" title "), "title") << "before any load";

  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Initial)));
  EXPECT_EQ(provider->GetText(" title "), "First title");
  EXPECT_EQ(provider->GetRuntimeLocalizationVersion(), 1);

  // The complete texts are laid over the initial ones: "title" is replaced, while "wait", which
  // en.txt lacks, stays from the first load.
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
  EXPECT_EQ(provider->GetText("title"), "Title");
  EXPECT_EQ(provider->GetText("wait"), "Please wait");
  EXPECT_EQ(provider->GetRuntimeLocalizationVersion(), 2);
}

TEST_F(LocalizationProviderTest, KeepsTheFirstTextOfAKeyWhenTheSettingsSaySo) {
  WriteSettings(R"("_cultureSettings": "@Cultures", "_replaceTextIfExist": false)");
  const auto provider = MakeProvider();
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Initial)));
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
  EXPECT_EQ(provider->GetText("title"), "First title");
  // The version is 1 after the initial load and 2 once "hello" has been added. This load finds
  // both of its keys present and may not replace them, so it succeeds without a new version.
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
  EXPECT_EQ(provider->GetRuntimeLocalizationVersion(), 2) << "nothing was new";
}

TEST_F(LocalizationProviderTest, GivesTheKeyForWhatItCannotServe) {
  const auto provider = MakeProvider();
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
  EXPECT_EQ(provider->GetText("hello"), "Hello {0}");
  EXPECT_EQ(provider->GetText("hello", {"Ann"}), "Hello Ann");
  EXPECT_EQ(provider->GetText("hello two", {"Ann"}), "hello two");
  EXPECT_EQ(provider->GetText("bye "), "bye");
  // Holds keys that lacked a text as well as keys with spaces. They come trimmed and in
  // alphabetical order, not in the order of the lookups.
  const auto& unusable = dynamic_cast<LocalizationProvider&>(*provider).GetUnusableKeys();
  EXPECT_EQ(std::vector(unusable.begin(), unusable.end()), (std::vector<std::string>{"bye", "hello two"}));
}

TEST_F(LocalizationProviderTest, AnotherCultureTakesThePlaceOfTheFirstAndIsRemembered) {
  // Has no entry between marks, so the French load succeeds but brings no texts.
  write("fr.txt", "nothing yet");
  const auto provider = MakeProvider();
  EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
  EXPECT_TRUE(Finish(provider->LoadCulture(Culture("fr-FR"), TextSet::Complete)));
  EXPECT_EQ(provider->GetRuntimeLocalizationVersion(), 2) << "a change, though there are no texts";
  EXPECT_FALSE(provider->ContainsKey("title"));
  EXPECT_EQ(provider->GetInt(12500), "12\u00A0500");
  EXPECT_EQ(provider->GetFloat(0.5f), "0,50");
  EXPECT_EQ(Device::preferences().getText("Aldoran.Localization.SavedCulture"), "fr-FR");
}

TEST_F(LocalizationProviderTest, ChoosesTheSavedCultureElseTheNearestToTheDevices) {
  // A saved culture wins if it is supported. Otherwise the device's culture is taken, then one of
  // the same language (fr-BE gives fr-FR), and en-US when the language has no match, as for ja-JP.
  const struct {
    const char *saved, *device, *chosen;
  } cases[] = {
      {"", "fr-CA", "fr-CA"},      {"", "fr-BE", "fr-FR"},      {"", "ja-JP", "en-US"},
      {"fr-CA", "en-US", "fr-CA"}, {"ja-JP", "fr-CA", "fr-CA"}, {"french", "en-US", "en-US"},
  };
  for (const auto& [saved, device, chosen] : cases) {
    // Each case boots again, so the loop is reset first, and the saved name and device language
    // are set before the provider is made.
    Loop::reset();
    Device::preferences().setText("Aldoran.Localization.SavedCulture", saved);
    Device::facts().language = device;
    const auto provider = MakeProvider();
    EXPECT_TRUE(Finish(provider->LoadSavedCulture(TextSet::Complete)));
    EXPECT_EQ(provider->GetCurrentCulture().GetName(), chosen) << saved << " on a device in " << device;
  }
}

TEST_F(LocalizationProviderTest, TellsWhenThereAreNoTexts) {
  const auto provider = MakeProvider();
  // ja-JP is not among the supported cultures; fr-FR is, but names no initial texts.
  EXPECT_FALSE(Finish(provider->LoadCulture(Culture("ja-JP"), TextSet::Complete)));
  EXPECT_FALSE(Finish(provider->LoadCulture(Culture("fr-FR"), TextSet::Initial)));

  write("Cultures.json", R"({"type": "TextAssetCultureSettings"})");
  // The first settings name no culture asset. The second name one that has just been overwritten
  // and now lists no cultures.
  for (const char* fields : {R"("_replaceTextIfExist": true)", R"("_cultureSettings": "@Cultures")"}) {
    Loop::reset();
    WriteSettings(fields);
    EXPECT_FALSE(Finish(MakeProvider()->LoadSavedCulture(TextSet::Initial))) << fields;
  }
}

// Takes a frame to answer, which leaves time to dispose of the provider while its load is running.
class SlowLoader : public Service, public ICultureDataLoader {
  Task<Map<Text>> DeserializeCultureData(Ref<ICultureSettings>, Culture, TextSet) override {
    co_await nextFrame();
    co_return Map<Text>{{"title", "late"}};
  }
};

TEST_F(LocalizationProviderTest, TakesNoTextsAfterItsEnd) {
  Resolver::RegisterInstance<ICultureDataLoader>(std::make_shared<SlowLoader>());
  const auto provider = MakeProvider();
  const auto load = provider->LoadSavedCulture(TextSet::Complete);
  dynamic_cast<IDisposable&>(*provider).Dispose();
  // What the loader brings after the end is dropped: the load gives false, and the lookup gives
  // the key instead of "late".
  EXPECT_FALSE(Finish(load));
  EXPECT_EQ(provider->GetText("title"), "title");
}

}  // namespace
}  // namespace Aldoran::Localization
