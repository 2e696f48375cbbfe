#pragma once
#include "framework/AddressableAssets/LoadAddressableAsyncOperationBase.h"

namespace Aldoran::AddressableAssets {

// Only downloads, so that later loads are fast. The controller is told of it even if there is nothing to
// download.
class DownloadDependenciesAsyncOperation final : public LoadAddressableAsyncOperationBase<bool> {
 public:
  DownloadDependenciesAsyncOperation(std::shared_ptr<CheckAndRequestDownloadAsyncOperation> request,
                                     MergeMode mergeMode)
      : LoadAddressableAsyncOperationBase(std::move(request)), _mergeMode(mergeMode) {}

 protected:
  Operation<bool> Load() override { return AssetSystem::download(GetKeys(), _mergeMode); }
  bool NeedsDownload(const DownloadStatus&) const override { return true; }

 private:
  MergeMode _mergeMode;
};

}  // namespace Aldoran::AddressableAssets
