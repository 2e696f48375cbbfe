#pragma once
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/AddressableAssets/ISceneController.h"
#include "framework/IDisposable.h"

namespace Aldoran::AddressableAssets {

// AddressablesController creates the contexts, and initialises them when it is ready itself. Until then, and
// after Dispose(), every call throws StateError.
class AddressableContext final : public Service, public ILoadingContext, public IDisposable {
 public:
  ~AddressableContext() override;  // Disposes it.
  void Initialize(Ref<IDownloadController> downloadController, Ref<ISceneController> sceneController);

  using ILoadingContext::Load;
  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Load(std::string key, bool allowDownloads,
                                                          LoadMode loadMode,
                                                          bool activateOnLoad = true) override;
  std::shared_ptr<IAddressableOperation<Ref<Scene>>> Unload(const Ref<Scene>& scene) override;
  std::shared_ptr<IAddressableOperation<bool>> DownloadDependencies(Keys keys, MergeMode mergeMode) override;
  bool TryRelease(const std::shared_ptr<IBaseAddressableOperation>& operation,
                  std::string* errorMessage = nullptr) override;

  // Releases everything. When an operation can't be released now, it throws an AddressableException at the
  // end; that operation stays here, and the context isn't disposed.
  void Dispose() override;

 protected:
  std::shared_ptr<CheckAndRequestDownloadAsyncOperation> RequestDownload(Keys keys,
                                                                         bool allowDownloads) override;
  void Record(std::shared_ptr<IReleasable> operation) override;

 private:
  void CheckReady() const;
  void ForgetReleased();

  std::vector<std::shared_ptr<IReleasable>> _operations;
  Ref<IDownloadController> _downloadController;
  Ref<ISceneController> _sceneController;
  bool _disposed = false;
};

}  // namespace Aldoran::AddressableAssets
