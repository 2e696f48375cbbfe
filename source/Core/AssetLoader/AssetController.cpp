/*
 * Builds the scene and asset loader controllers on one shared addressables controller, and starts
 * and ends them in a fixed order.
 */
#include "Core/AssetLoader/AssetController.h"

namespace Tessarin {

AssetController::AssetController(std::shared_ptr<AddressablesController> addressablesController,
                                 Ref<IDownloadController> downloadController)
    : _addressablesController(std::move(addressablesController)),
      _downloadController(std::move(downloadController)),
      _sceneController(std::make_shared<SceneController>(_addressablesController)),
      _assetLoaderController(std::make_shared<AssetLoaderController>(_addressablesController)) {}

Task<> AssetController::InitializeAsync(Text contentVersionOverride) {
  // A call that joins a running initialisation doesn't run the lambda, so its own content version
  // is ignored.
  return RunOnce(_initialization, [&] { return Initialize(std::move(contentVersionOverride)); });
}

Task<> AssetController::Initialize(Text contentVersion) {
  co_await _addressablesController->InitializeAsync(_downloadController, _sceneController.get(),
                                                    std::move(contentVersion));
  // Creates a context from the addressables controller, so it waits until that is ready.
  _sceneController->Initialize();
}

void AssetController::Dispose() {
  _assetLoaderController->Dispose();
  _sceneController->Dispose();
  // Comes last, because the scene controller has just given its context back to it.
  _addressablesController->Dispose();
}

}  // namespace Tessarin
