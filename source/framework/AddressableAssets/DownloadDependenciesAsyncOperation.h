#pragma once
#include "framework/AddressableAssets/LoadAddressableAsyncOperationBase.h"

namespace Aldoran::AddressableAssets {

// Only downloads, for loads to come. The controller hears of it even if there turns out to be nothing to do.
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
