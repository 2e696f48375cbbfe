/*
 * Answers questions about the supported cultures by searching the list from
 * GetSupportedCultures(), which a derived class supplies. Nothing is cached, so the answers follow
 * that list.
 */
#include "framework/Localization/ScriptableCultureSettings.h"

#include "engine/reflection/Class.h"

namespace Aldoran::Localization {

bool ScriptableCultureSettings::IsCultureSupported(const Culture& culture) const {
  // Both codes have to match exactly: a list with just "en-US" doesn't support "en-GB".
  return std::ranges::count(GetSupportedCultures(), culture) > 0;
}

bool ScriptableCultureSettings::IsLanguageSupported(std::string_view languageCode) const {
  return std::ranges::count(GetSupportedCultures(), languageCode, &Culture::GetLanguageCode) > 0;
}

std::vector<Culture> ScriptableCultureSettings::GetCulturesOfSameLanguage(
    std::string_view languageCode) const {
  std::vector<Culture> cultures;
  // Keeps the order of the list, which matters because LocalizationProvider::GetDefaultCulture()
  // takes the first one.
  std::ranges::copy_if(GetSupportedCultures(), std::back_inserter(cultures),
                       [&](const Culture& culture) { return culture.GetLanguageCode() == languageCode; });
  return cultures;
}

}  // namespace Aldoran::Localization

template struct reflect::Class<Aldoran::Localization::ScriptableCultureSettings, engine::Asset,
                               Aldoran::Localization::ScriptableCultureSettingsFields>;
