#pragma once
#include "engine/assets/AssetReference.h"
#include "framework/AddressableAssets/LoadAssetAsyncOperation.h"
#include "framework/AddressableAssets/LoadAssetsAsyncOperation.h"

namespace Aldoran {
namespace AddressableAssets {

// Loads assets and scenes, and keeps them in memory until they are released one by one or with the context.
//
//   const auto load = context->Load<Texture>("icons/Sword", true);
//   const Ref<Texture> icon = co_await load->GetTask();       null after a failure: see load->GetStatus()
//   …
//   context->TryRelease(load);
//
// The files may have to be downloaded first. With `allowDownloads`, the player may be asked, and the load
// waits for the answer. Without it, or when he declines, the load fails.
class ILoadingContext {
 public:
  using Keys = AssetSystem::Keys;  // Keys or labels.
  virtual ~ILoadingContext() = default;

  // T is an asset class, SceneObject for a template, or a component on the template's top object.
  template <class T>
  std::shared_ptr<IAddressableOperation<Ref<T>>> Load(std::string key, bool allowDownloads) {
    return Add(
        std::make_shared<LoadAssetAsyncOperation<T>>(RequestDownload({std::move(key)}, allowDownloads)));
  }
  template <class T>
  std::shared_ptr<IAddressableOperation<Ref<T>>> Load(const AssetReference& reference, bool allowDownloads) {
    return Load<T>(reference.runtimeKey(), allowDownloads);
  }
  template <class T>
  std::shared_ptr<IAddressableOperation<std::vector<Ref<T>>>> Load(Keys keys, bool allowDownloads,
                                                                   MergeMode mergeMode) {
    return Add(std::make_shared<LoadAssetsAsyncOperation<T>>(RequestDownload(std::move(keys), allowDownloads),
                                                             mergeMode));
  }
  template <class T>
  std::shared_ptr<IAddressableOperation<std::vector<Ref<T>>>> Load(std::span<const AssetReference> references,
                                                                   bool allowDownloads, MergeMode mergeMode) {
    Keys keys;
    for (const AssetReference& each : references) keys.push_back(each.runtimeKey());
    return Load<T>(std::move(keys), allowDownloads, mergeMode);
  }

  // The scene's components exist when the load ends, or without activateOnLoad after Scenes::activate().
  // Unload() returns null for a scene that this context has not loaded.
  virtual std::shared_ptr<IAddressableOperation<Ref<Scene>>> Load(std::string key, bool allowDownloads,
                                                                  LoadMode loadMode,
                                                                  bool activateOnLoad = true) = 0;
  virtual std::shared_ptr<IAddressableOperation<Ref<Scene>>> Unload(const Ref<Scene>& scene) = 0;

  // Downloads files so that later loads are fast. The result is whether everything is on the device.
  virtual std::shared_ptr<IAddressableOperation<bool>> DownloadDependencies(Keys keys,
                                                                            MergeMode mergeMode) = 0;

  // Returns false and the reason when the operation isn't one of this context's or can't be released now.
  virtual bool TryRelease(const std::shared_ptr<IBaseAddressableOperation>& operation,
                          std::string* errorMessage = nullptr) = 0;

 protected:
  virtual std::shared_ptr<CheckAndRequestDownloadAsyncOperation> RequestDownload(Keys keys,
                                                                                 bool allowDownloads) = 0;
  virtual void Record(std::shared_ptr<IReleasable> operation) = 0;

  template <class T>
  std::shared_ptr<T> Add(std::shared_ptr<T> operation) {
    Record(operation);
    return operation;
  }
};

}  // namespace AddressableAssets

using AddressableAssets::ILoadingContext;

}  // namespace Aldoran

namespace Tessarin {
using Aldoran::ILoadingContext;
}
