#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

struct WwwSpritesSettingsFields {
  Text _assetServer;  // ends with "/"
};

class WwwSpritesSettings : public Asset, WwwSpritesSettingsFields {
 public:
  const Text& GetAssetServer() const { return _assetServer; }
};
using WwwSpritesSettingsProvider = Aldoran::ScriptableRuntimeSettingsProvider<WwwSpritesSettings>;

}  // namespace Tessarin
