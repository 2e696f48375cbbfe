#pragma once
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Tessarin {

struct WwwSpritesSettingsFields {
  // Ends with "/". When it is blank, the session uses the server of the backend's content documents.
  Text _assetServer;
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
