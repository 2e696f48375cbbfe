/*
 * Entering the state starts a coroutine that takes an ordered list of candidate cultures and asks
 * the provider for the complete texts of one after another until a load succeeds. The culture that
 * loaded is saved and is preferred the next time. GetTransition holds the game in this state until
 * the coroutine sets its flag, which also happens when no culture could be loaded.
 */
#include "State/Localization/SetupLocalizationState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "GameData/GameContent.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Localization/PlayerPrefCultureSaver.h"

namespace Tessarin {

void SetupLocalizationState::OnEnter() { forget(SetupLocalization()); }

Transition SetupLocalizationState::GetTransition() {
  return _isLocalizationSetUp ? GetParameters<Parameters>().Next : Transition::None();
}

Task<> SetupLocalizationState::SetupLocalization() {
  co_await KeepTryingAsync([this] { return LoadTexts(); });
  _isLocalizationSetUp = true;
}

// Only an error is tried again. When there are no texts to load, the game continues with those that it has.
Task<bool> SetupLocalizationState::LoadTexts() {
  const auto saver = std::make_shared<Aldoran::Localization::PlayerPrefCultureSaver>();
  const Ref<ILocalizationProvider> provider = GetServices().localizationProvider.get();
  for (const Culture& culture : ChooseCultures(saver->GetSavedCulture())) {
    // A culture that fails is not saved. If the default loads in its place, the default replaces
    // the earlier saved choice.
    if (!co_await provider->LoadCulture(culture, TextSet::Complete)) continue;
    saver->Save(culture);
    break;
  }
  co_return true;
}

std::vector<Culture> SetupLocalizationState::ChooseCultures(const Culture& savedCulture) const {
  const SessionServices& services = GetServices();
  const ILocalizationProvider& provider = *services.localizationProvider;
  const auto settings = provider.GetSettings()->GetCultureSettings();
  const auto& languages =
      services.gameDefinitionDataController->GetGameContent().GetGameConstants().availableLanguages;
  const bool isSaved = savedCulture.GetInfo() != nullptr;

  std::optional<Culture> chosen;
  if (languages.empty()) {
    chosen = isSaved ? savedCulture : provider.GetDefaultCulture();
    // With an empty list, LoadTexts loads and saves nothing but still reports that it is done.
    if (!settings->IsCultureSupported(*chosen)) return {};
  } else {
    chosen = TryGetMatchingCultureOrLanguage(isSaved ? savedCulture : provider.GetSystemCulture(), languages);
  }
  // Without this comparison the default would be in the list twice, and would be tried again right
  // after it failed.
  if (!chosen || *chosen == settings->GetDefaultCulture()) return {settings->GetDefaultCulture()};
  return {*chosen, settings->GetDefaultCulture()};
}

std::optional<Culture> SetupLocalizationState::TryGetMatchingCultureOrLanguage(
    const Culture& desiredCulture, const List<AvailableLanguage>& dataLanguages) {
  std::optional<Culture> sameLanguage;
  for (const auto& [cultureCode, isLanguageAvailable] : dataLanguages) {
    if (!isLanguageAvailable) continue;
    if (cultureCode == desiredCulture.GetName()) return desiredCulture;
    const auto codes = split(cultureCode, "-");
    // The loop goes on after this match because an exact one may follow. For "de-AT", the list
    // "de-DE", "de-CH" gives "de-DE", but "de-DE", "de-AT" gives "de-AT". Codes that don't have
    // exactly two parts, such as "de", match only exactly.
    if (!sameLanguage && codes.size() == 2 && codes.front() == desiredCulture.GetLanguageCode())
      sameLanguage = Culture(cultureCode);
  }
  return sameLanguage;
}

}  // namespace Tessarin
