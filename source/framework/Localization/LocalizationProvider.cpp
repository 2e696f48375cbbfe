/*
 * Looks up and formats the texts of the current culture, and loads them. Initialize() has to come
 * first, as LoadCulture() loads nothing without it. A load goes from the loader to Use(), which
 * switches the culture if needed, lets Merge() add the texts, raises the version and notifies
 * listeners. Dispose() drops the texts and ends loading for good.
 */
#include "framework/Localization/LocalizationProvider.h"

#include "engine/device/Device.h"
#include "engine/text/Unicode.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::Localization {

void LocalizationProvider::Initialize(
    const std::shared_ptr<ISettingsProvider<ILocalizationSettings>>& settingsProvider,
    std::shared_ptr<ICultureSaver> cultureSaver, std::shared_ptr<ICultureDataLoader> cultureDataLoader,
    std::shared_ptr<IAldoranLogger> logger) {
  if (_isInitialized) return;
  // Stored before the checks, because LoadCulture() logs a warning even when the settings are
  // unusable.
  _logger = std::move(logger);
  if (settingsProvider) _settings = settingsProvider->Get();
  const auto cultures = _settings ? GetCultureSettings() : nullptr;
  if (!cultures || !cultures->IsCultureSupported(cultures->GetDefaultCulture())) return;
  _cultureSaver = std::move(cultureSaver);
  _cultureDataLoader = std::move(cultureDataLoader);
  _isInitialized = true;
}

void LocalizationProvider::Dispose() {
  _localizationTexts = {};
  _unusableKeys.clear();
  _isDisposed = true;
}

std::string LocalizationProvider::GetText(std::string_view key, FormatArguments values) const {
  key = trim(key);
  // Before the first load a key isn't recorded as unusable, since no key has a text yet.
  if (!_localizationTexts.present()) return std::string(key);
  if (const Text* text = _localizationTexts.find(key)) {
    if (values.empty()) return *text;
    if (auto formatted = tryFormat(GetFormat(), *text, values)) return *std::move(formatted);
  }
  _unusableKeys.emplace(key);
  return std::string(key);
}

bool LocalizationProvider::ContainsKey(std::string_view key) const {
  return _localizationTexts.contains(trim(key));
}

const engine::Culture& LocalizationProvider::GetFormat() const {
  const engine::Culture* info = _currentCulture.GetInfo();
  return info ? *info : currentCulture();
}
std::string LocalizationProvider::GetInt(int value) const { return formatValue(value, "n0", GetFormat()); }
std::string LocalizationProvider::GetFloat(float value) const { return formatValue(value, "n", GetFormat()); }
std::string LocalizationProvider::GetDateTime(DateTime dateTime, std::string_view format) const {
  return formatValue(dateTime, format, GetFormat());
}
std::string LocalizationProvider::GetTimeSpan(Duration timeSpan, std::string_view format) const {
  return formatValue(timeSpan, format, GetFormat());
}

Culture LocalizationProvider::GetSystemCulture() const { return Culture(Device::facts().language); }

// With "en-US" and "fr-FR" supported, a device set to "en-GB" gets "en-US". A device whose
// language has no texts gets the default of the settings.
Culture LocalizationProvider::GetDefaultCulture() const {
  Culture system = GetSystemCulture();
  const auto cultures = GetCultureSettings();
  if (cultures->IsCultureSupported(system)) return system;
  const auto related = cultures->GetCulturesOfSameLanguage(system.GetLanguageCode());
  return related.empty() ? cultures->GetDefaultCulture() : related.front();
}

Task<bool> LocalizationProvider::LoadSavedCulture(TextSet set) {
  if (!IsValid()) co_return false;
  const Culture saved = _cultureSaver ? _cultureSaver->GetSavedCulture() : Culture();
  co_return co_await LoadCulture(
      GetCultureSettings()->IsCultureSupported(saved) ? saved : GetDefaultCulture(), set);
}

Task<bool> LocalizationProvider::LoadCulture(Culture culture, TextSet set) {
  if (IsValid() && GetCultureSettings()->IsCultureSupported(culture)) {
    const Map<Text> texts =
        co_await _cultureDataLoader->DeserializeCultureData(GetCultureSettings(), culture, set);
    // Dispose() may have run during the wait. Without this check, Use() would fill the texts again
    // and notify listeners.
    if (_isDisposed) co_return false;
    if (texts.present()) {
      Use(culture, texts);
      co_return true;
    }
  }
  _logger->LogWarning("LocalizationProvider", "there are no texts for " + culture.GetName());
  co_return false;
}

void LocalizationProvider::Use(const Culture& culture, const Map<Text>& texts) {
  const bool isOther = culture != _currentCulture;
  if (isOther) {
    _currentCulture = culture;
    if (_cultureSaver) _cultureSaver->Save(culture);
    // An empty map, unlike an absent one, makes GetText() record the keys that have no text.
    _localizationTexts = noItems;
    _unusableKeys.clear();
  }
  // Merge() stands first because it must run for another culture too; with the operands swapped,
  // its texts would be skipped. A switch of culture counts as a change even when no text was
  // taken.
  if (!Merge(texts) && !isOther) return;
  // Raised before the event, because Localize::Refresh() stores this number as the version it
  // shows.
  ++_runtimeLocalizationVersion;
  OnLocalizationChanged.callAll();
}

// Returns whether any of the texts was taken.
bool LocalizationProvider::Merge(const Map<Text>& texts) {
  bool taken = false;
  for (const auto& [key, text] : texts) {
    // With replacement off, a key loaded as "Wait" keeps that text when a later set has "Go" for
    // it, and the later one doesn't count as taken.
    if (!_settings->ReplaceTextIfExist() && _localizationTexts.contains(key)) continue;
    _localizationTexts[key] = text;
    taken = true;
  }
  return taken;
}

}  // namespace Aldoran::Localization
