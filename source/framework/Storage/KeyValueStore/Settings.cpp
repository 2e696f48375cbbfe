/*
 * Registers the settings of the key-value stores and their provider, through which ValueCipher
 * gets the initialization vector.
 */
#include "framework/Storage/KeyValueStore/Settings.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Aldoran::Storage::KeyValueStore::Settings, engine::Asset,
                               Aldoran::Storage::KeyValueStore::SettingsFields>;
template struct reflect::Class<Aldoran::Storage::KeyValueStore::SettingsProvider>;
