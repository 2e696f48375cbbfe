/*
 * Holds the authored localization settings as an asset, and a provider that loads them by name.
 * The asset answers ILocalizationSettings straight from its fields, which sit in a struct of their
 * own that the reflection registration names.
 */
#pragma once
#include "engine/reflection/References.h"
#include "framework/Localization/ILocalizationSettings.h"
#include "framework/Localization/ScriptableCultureSettings.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Localization {

struct LocalizationSettingsFields {
  // By default, the complete texts may override the initial ones of the same culture.
  bool _replaceTextIfExist = true;
  Ref<ScriptableCultureSettings> _cultureSettings;
};

class LocalizationSettings : public Asset, public ILocalizationSettings, LocalizationSettingsFields {
 public:
  bool ReplaceTextIfExist() const override { return _replaceTextIfExist; }
  Ref<ICultureSettings> GetCultureSettings() const override { return _cultureSettings; }
};

// Loads assets/resources/Aldoran.Localization.Settings.json.
class LocalizationSettingsProvider final
    : public ScriptableRuntimeSettingsProvider<ILocalizationSettings, LocalizationSettings> {
 public:
  LocalizationSettingsProvider() : ScriptableRuntimeSettingsProvider("Aldoran.Localization.Settings") {}
};

}  // namespace Aldoran::Localization
