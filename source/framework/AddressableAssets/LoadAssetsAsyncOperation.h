/*
 * Looks up the locations for all keys in one call, then loads everything found as one operation
 * with a vector as its result.
 */
#pragma once
#include "framework/AddressableAssets/LoadAddressableAsyncOperationBase.h"

namespace Aldoran::AddressableAssets {

// Loads all assets of a type that have one of the keys.
template <class T>
class LoadAssetsAsyncOperation final : public LoadAddressableAsyncOperationBase<std::vector<Ref<T>>> {
 public:
  LoadAssetsAsyncOperation(std::shared_ptr<CheckAndRequestDownloadAsyncOperation> request,
                           MergeMode mergeMode)
      : LoadAddressableAsyncOperationBase<std::vector<Ref<T>>>(std::move(request)), _mergeMode(mergeMode) {}

 protected:
  Operation<std::vector<Ref<T>>> Load() override {
    // The merge mode matters only in this lookup, where it decides how the matches of several keys
    // are combined.
    return chain(AssetSystem::locations<T>(this->GetKeys(), _mergeMode),
                 [](const Operation<AssetSystem::Locations>& found) {
                   if (found.status() == OperationStatus::Failed)
                     return Operation<std::vector<Ref<T>>>::failed(
                         "Resources locations loading failed, aborting multiple assets load.");
                   // An empty list isn't treated as a failure here, unlike in
                   // LoadAssetAsyncOperation; it goes to loadAll() as it is.
                   return AssetSystem::loadAll<T>(found.result());
                 });
  }

 private:
  MergeMode _mergeMode;
};

}  // namespace Aldoran::AddressableAssets
