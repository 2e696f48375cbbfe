#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/AssetLoader/SceneController.h"
#include "Utilities/Tasks/RunOnce.h"

namespace Tessarin {

// All loading of a session: assets through GetAssetLoaderController(), scenes through GetSceneController(). Of use
// as soon as it is initialised.
class AssetController final : public Service, public IDisposable {
 public:
  AssetController(std::shared_ptr<AddressablesController> addressablesController,
                  Ref<IDownloadController> downloadController);

  // Without a content version it is that of the build. Who comes while it runs waits for the same end; after a
  // failure it may be called again.
  Task<> InitializeAsync(Text contentVersionOverride = {});
  bool IsInitialized() const { return CompletedSuccessfully(_initialization); }

  const std::shared_ptr<SceneController>& GetSceneController() const { return _sceneController; }
  const std::shared_ptr<AssetLoaderController>& GetAssetLoaderController() const {
    return _assetLoaderController;
  }

  void Dispose() override;  // releases whatever was loaded

 private:
  Task<> Initialize(Text contentVersion);

  std::shared_ptr<AddressablesController> _addressablesController;
  Ref<IDownloadController> _downloadController;
  std::shared_ptr<SceneController> _sceneController;
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::optional<Task<>> _initialization;  // the last one
};

}  // namespace Tessarin
