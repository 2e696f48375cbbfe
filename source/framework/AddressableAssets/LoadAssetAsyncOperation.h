/*
 * Loads a single asset in two steps: it looks up the locations for the key, then loads from the
 * first one found.
 */
#pragma once
#include "framework/AddressableAssets/LoadAddressableAsyncOperationBase.h"

namespace Aldoran::AddressableAssets {

// Loads the first asset of its type that has the key.
template <class T>
class LoadAssetAsyncOperation final : public LoadAddressableAsyncOperationBase<Ref<T>> {
 public:
  explicit LoadAssetAsyncOperation(std::shared_ptr<CheckAndRequestDownloadAsyncOperation> request)
      : LoadAddressableAsyncOperationBase<Ref<T>>(std::move(request)) {}

 protected:
  Operation<Ref<T>> Load() override {
    // Needs at least one key; ILoadingContext::Load() passes exactly one. The callback below
    // captures a copy of the string, not this reference.
    const std::string& key = this->GetKeys().front();
    return chain(
        AssetSystem::locations<T>({key}, MergeMode::None),
        [key](const Operation<AssetSystem::Locations>& found) {
          if (found.status() == OperationStatus::Failed)
            return Operation<Ref<T>>::failed("Resource location loading failed, aborting asset load.");
          // A lookup can succeed without finding anything, and front() must not be called on an
          // empty list.
          if (found.result().empty())
            return Operation<Ref<T>>::failed(
                "Resource location loading succeeded, but the list is empty. Asset key: '" + key + "'.");
          return AssetSystem::load<T>(found.result().front());
        });
  }
};

}  // namespace Aldoran::AddressableAssets
