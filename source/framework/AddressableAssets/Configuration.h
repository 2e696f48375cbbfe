#pragma once
#include "framework/AddressableAssets/Settings.h"

namespace Aldoran::AddressableAssets {

// Where the content of this program comes from.
class Configuration {
 public:
  static std::string GetEnvironment() { return _sProvider.Get()->GetActiveConfig()->GetId(); }
  static Text GetEndPoint() { return _sProvider.Get()->GetActiveConfig()->GetEndPoint(); }

 private:
  static inline SettingsProvider _sProvider;
};

}  // namespace Aldoran::AddressableAssets
