/*
 * Checks which culture the game settles on at its start, from the saved one, the list that the
 * content offers and the texts the build has. Offer publishes a list in the notation of Languages,
 * a relaunch picks it up, and WaitForTheTexts tells when the choice has been made. The matching
 * rule is also tested alone, without a game.
 */
#include "State/Localization/SetupLocalizationState.h"

#include "GameData/GameConstants.h"
#include "engine/device/Preferences.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

using DataModels::AvailableLanguage;

// "de-DE !fr-FR": the second one is listed, but not available.
List<AvailableLanguage> Languages(std::string_view names) {
  List<AvailableLanguage> languages = noItems;
  for (const std::string_view name : split(names, " "))
    if (!name.empty()) languages.push_back({replaceAll(name, "!", ""), !name.starts_with('!')});
  return languages;
}

TEST(SetupLocalizationState, MatchesTheCultureOrElseItsLanguage) {
  // For de-AT, an exact match wins even behind de-DE. If it is unavailable, the first available
  // culture with the same language is taken, here de-CH and not de-DE; if there is none, nothing
  // matches. A bare language, an underscore or a script in the name is no match either.
  const std::pair<const char*, const char*> cases[] = {
      {"de-DE de-AT", "de-AT"},
      {"en-US !de-AT !de-LU de-CH de-DE", "de-CH"},
      {"en-US !de-DE", "none"},
      {"de de_DE de-Latn-DE", "none"},
  };
  for (const auto& [offered, expected] : cases) {
    const auto match =
        SetupLocalizationState::TryGetMatchingCultureOrLanguage(Culture("de-AT"), Languages(offered));
    EXPECT_EQ(match ? match->GetName() : "none", expected) << offered;
  }
}

class SetupLocalizationStateTest : public GameTest {
 protected:
  static constexpr const char* kSavedCulture = "Aldoran.Localization.SavedCulture";

  void Offer(std::string_view languages) {
    // Counts one up from the versions already published, so each call makes a version of its own.
    const std::string version = "1.0.0." + std::to_string(backend.documents().versions().size() + 1) + "-1";
    publishConstant(version, "availableLanguages", Json::parse(reflect::toJson(Languages(languages))));
  }
  // The cultures whose files the game has asked for.
  std::vector<std::string> GetDownloads() const {
    std::vector<std::string> cultures;
    // Takes the five characters behind the last slash, so ".../de-DE(Complete).txt" gives "de-DE".
    for (const ServerRequest& request : documents.requests())
      if (request.path.ends_with("(Complete).txt"))
        cultures.push_back(request.path.substr(request.path.rfind('/') + 1, 5));
    return cultures;
  }
  Result WaitForTheTexts() {
    // LoadingState comes after the localization is set up, so entering it means the texts are
    // there.
    return waitUntil([this] { return timesEntered("LoadingState") > 0; });
  }
};

TEST_F(SetupLocalizationStateTest, LoadsAndSavesACultureThatContentAndBuildBothHave) {
  const struct {
    const char *saved, *offered, *chosen;
  } cases[] = {
      {"de-DE", "en-US de-DE", "de-DE"},
      {"de-DE", "en-US !de-DE", "en-US"},
      {"de-DE", "de-CH en-US", "en-US"},  // this build has no texts for it
      {"de-DE", "", "de-DE"},
  };
  for (const auto& [saved, offered, chosen] : cases) {
    Device::preferences().setText(kSavedCulture, saved);
    Offer(offered);
    relaunch();
    ASSERT_TRUE(WaitForTheTexts());
    const ILocalizationProvider& localization = *services().localizationProvider;
    EXPECT_EQ(localization.GetCurrentCulture().GetName(), chosen) << offered;
    EXPECT_EQ(Device::preferences().getText(kSavedCulture), chosen) << offered;
    EXPECT_TRUE(localization.ContainsKey("appUpdate_title")) << offered;
    EXPECT_TRUE(localization.ContainsKey("rateApp_title")) << "one that the initial texts lack; " << offered;
  }
}

TEST_F(SetupLocalizationStateTest, TheLocalBackendServesTheTextsOfTheDevicesLanguage) {
  Device::facts().language = "de-AT";
  launch();
  ASSERT_TRUE(playToTheEnd());
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  // One entry for two starts: de-AT is served by de-DE, and the second start doesn't ask again.
  EXPECT_EQ(GetDownloads(), std::vector<std::string>{"de-DE"});
}

}  // namespace
}  // namespace Tessarin
