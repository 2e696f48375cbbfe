/*
 * Instantiates the reflection of the settings classes, naming for both assets the base class and
 * the struct that holds their fields.
 */
#include "framework/AddressableAssets/Settings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::AddressableAssets::Config, engine::Asset,
                               Aldoran::AddressableAssets::ConfigFields>;
template struct reflect::Class<Aldoran::AddressableAssets::Settings, engine::Asset,
                               Aldoran::AddressableAssets::SettingsFields>;
template struct reflect::Class<Aldoran::AddressableAssets::SettingsProvider>;
