#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Storage::KeyValueStore {

struct SettingsFields {
  // Base64 of 16 bytes. With another vector the encrypted values that players have stored can't be read any
  // more.
  Text _initializationVector = "NsmxTNFrMv2LlvW834lGRQ==";
};
class Settings : public Asset, SettingsFields {
 public:
  const Text& GetInitializationVector() const { return _initializationVector; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Storage::KeyValueStore
