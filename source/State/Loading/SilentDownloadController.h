#pragma once
#include "framework/AddressableAssets/BaseDownloadController.h"

namespace Tessarin {

// Allows every download, and shows none. It stands in until the game has screens that ask the player.
class SilentDownloadController final : public Aldoran::AddressableAssets::BaseDownloadController {
  void OnRequestQueued(IDownloadRequest&) override { AuthorizeAllPendingDownloads(); }
};

}  // namespace Tessarin
