#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/AssetLoader/SceneController.h"
#include "Utilities/Tasks/RunOnce.h"

namespace Tessarin {

// The root of all loading in a session: assets through GetAssetLoaderController(), scenes through
// GetSceneController(). It must be initialised first.
class AssetController final : public Service, public IDisposable {
 public:
  AssetController(std::shared_ptr<AddressablesController> addressablesController,
                  Ref<IDownloadController> downloadController);

  // Without a content version, that of the build is used. A call during an initialisation waits for its end.
  // After a failure it may be called again.
  Task<> InitializeAsync(Text contentVersionOverride = {});
  bool IsInitialized() const { return CompletedSuccessfully(_initialization); }

  const std::shared_ptr<SceneController>& GetSceneController() const { return _sceneController; }
  const std::shared_ptr<AssetLoaderController>& GetAssetLoaderController() const {
    return _assetLoaderController;
  }

  void Dispose() override;  // Releases everything that was loaded.

 private:
  Task<> Initialize(Text contentVersion);

  std::shared_ptr<AddressablesController> _addressablesController;
  Ref<IDownloadController> _downloadController;
  std::shared_ptr<SceneController> _sceneController;
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::optional<Task<>> _initialization;  // The last initialisation; absent before the first.
};

}  // namespace Tessarin
