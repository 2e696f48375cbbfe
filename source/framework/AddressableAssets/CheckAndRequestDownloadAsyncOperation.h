#pragma once
#include "framework/AddressableAssets/IDownloadController.h"

namespace Aldoran::AddressableAssets {

// Runs before every load: it measures what has to be downloaded and, if that is anything, asks for
// permission. The result is whether the load may go on.
class CheckAndRequestDownloadAsyncOperation final : public CustomOperation<bool>, public IDownloadRequest {
 public:
  // Without a controller no download is allowed.
  CheckAndRequestDownloadAsyncOperation(Ref<IDownloadController> downloadController, AssetSystem::Keys keys)
      : _downloadController(std::move(downloadController)), _keys(std::move(keys)) {}

  Operation<bool> StartOrGetHandle();
  const Ref<IDownloadController>& GetDownloadController() const { return _downloadController; }

  void Authorize(bool authorization) override;
  std::int64_t GetDownloadSize() const override;
  const AssetSystem::Keys& GetKeys() const override { return _keys; }

 protected:
  void execute() override;
  void onReleased() override;

 private:
  // The player is asked only when there is still something to download after this many further checks.
  static constexpr unsigned kMaxDownloadSizeCheckRetries = 3;

  Ref<IDownloadController> _downloadController;
  AssetSystem::Keys _keys;
  Operation<std::int64_t> _downloadSizeHandle;
  bool _authorizationPending = false;
};

}  // namespace Aldoran::AddressableAssets
