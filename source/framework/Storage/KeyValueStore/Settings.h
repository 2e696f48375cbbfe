#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Storage::KeyValueStore {

struct SettingsFields {
  // 16 bytes in Base64. Don't change it: the encrypted values that players have stored could no longer be
  // read.
  Text _initializationVector = "NsmxTNFrMv2LlvW834lGRQ==";
};
class Settings : public Asset, SettingsFields {
 public:
  const Text& GetInitializationVector() const { return _initializationVector; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Storage::KeyValueStore
