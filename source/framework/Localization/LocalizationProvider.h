/*
 * Declares the service that holds the loaded texts together with the settings, saver and loader it
 * works with. Loading needs a successful Initialize() and no Dispose() so far, which the two flags
 * behind IsValid() keep track of. GetText() works at any time and returns the key while there is
 * no text. A change of the texts raises a version number, by which listeners can tell whether what
 * they show is outdated.
 */
#pragma once
#include <set>

#include "engine/tasks/Service.h"
#include "framework/Localization/ICultureDataLoader.h"
#include "framework/Localization/ICultureSaver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Settings/ISettingsProvider.h"

namespace Aldoran::Localization {

class LocalizationProvider final : public Service, public ILocalizationProvider, public IDisposable {
 public:
  // Without settings, or when they have no texts for their own default culture, no texts are ever loaded.
  void Initialize(const std::shared_ptr<ISettingsProvider<ILocalizationSettings>>& settingsProvider,
                  std::shared_ptr<ICultureSaver> cultureSaver,
                  std::shared_ptr<ICultureDataLoader> cultureDataLoader,
                  std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;

  std::string GetText(std::string_view key, FormatArguments values) const override;
  bool ContainsKey(std::string_view key) const override;
  std::string GetInt(int value) const override;
  std::string GetFloat(float value) const override;
  std::string GetDateTime(DateTime dateTime, std::string_view format) const override;
  std::string GetTimeSpan(Duration timeSpan, std::string_view format) const override;

  const Culture& GetCurrentCulture() const override { return _currentCulture; }
  Culture GetSystemCulture() const override;
  Culture GetDefaultCulture() const override;
  Ref<ILocalizationSettings> GetSettings() const override { return _settings; }

  Task<bool> LoadCulture(Culture culture, TextSet set) override;
  Task<bool> LoadSavedCulture(TextSet set) override;
  int GetRuntimeLocalizationVersion() const override { return _runtimeLocalizationVersion; }

  // The keys that were requested in the current culture and had no text, or one that the values didn't fit.
  const std::set<std::string, std::less<>>& GetUnusableKeys() const { return _unusableKeys; }

 private:
  bool IsValid() const { return _isInitialized && !_isDisposed; }
  // Needs _settings to be present.
  Ref<ICultureSettings> GetCultureSettings() const { return _settings->GetCultureSettings(); }
  const engine::Culture& GetFormat() const;
  void Use(const Culture& culture, const Map<Text>& texts);
  bool Merge(const Map<Text>& texts);

  // Set at the end of Initialize() when the settings are usable; until then a further call can try
  // again.
  bool _isInitialized = false;
  // Never reset, so a disposed provider can't load again.
  bool _isDisposed = false;
  // Mutable because GetText() is const and records keys here.
  mutable std::set<std::string, std::less<>> _unusableKeys;
  Map<Text> _localizationTexts;  // Absent until the first culture is loaded.
  // May be null; the player's choice is then neither read nor stored.
  std::shared_ptr<ICultureSaver> _cultureSaver;
  std::shared_ptr<ICultureDataLoader> _cultureDataLoader;
  int _runtimeLocalizationVersion = 0;
  // Empty until the first load, so that the first culture loaded counts as a change.
  Culture _currentCulture;
  Ref<ILocalizationSettings> _settings;
  std::shared_ptr<IAldoranLogger> _logger;
};

}  // namespace Aldoran::Localization
