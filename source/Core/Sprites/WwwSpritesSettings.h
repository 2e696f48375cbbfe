#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

struct WwwSpritesSettingsFields {
  Text _assetServer;  // ends with "/". Without one, the session sets that of the backend's content documents
};

class WwwSpritesSettings : public Asset, WwwSpritesSettingsFields {
 public:
  const Text& GetAssetServer() const { return _assetServer; }
  void SetAssetServer(const std::string& address) {
    _assetServer = address.ends_with('/') ? address : address + '/';
  }
};
using WwwSpritesSettingsProvider = Aldoran::ScriptableRuntimeSettingsProvider<WwwSpritesSettings>;

}  // namespace Tessarin
