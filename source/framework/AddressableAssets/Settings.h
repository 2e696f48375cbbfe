/*
 * Holds the reference to the configuration in use and gives read access to it.
 */
#pragma once
#include "engine/reflection/References.h"
#include "framework/AddressableAssets/Config.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::AddressableAssets {

struct SettingsFields {
  Ref<Config> _projectConfig;
};

class Settings : public Asset, SettingsFields {
 public:
  // Configuration dereferences it without a check, so the settings must name a config.
  const Ref<Config>& GetActiveConfig() const { return _projectConfig; }
};

// Loads assets/resources/Aldoran.AddressableAssets.Settings.json.
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::AddressableAssets
