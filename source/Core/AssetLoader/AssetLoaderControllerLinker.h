#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "engine/scene/Component.h"

namespace Tessarin {

// Passes the session's asset loader to the other components of a preview model. The widget that creates the
// model initialises it.
class AssetLoaderControllerLinker : public Component {
 public:
  void Initialize(std::shared_ptr<AssetLoaderController> assetLoaderController) {
    _assetLoaderController = std::move(assetLoaderController);
  }
  // Null before Initialize().
  const std::shared_ptr<AssetLoaderController>& GetAssetLoaderController() const {
    return _assetLoaderController;
  }

 private:
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
};

}  // namespace Tessarin
