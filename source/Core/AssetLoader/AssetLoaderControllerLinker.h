#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "engine/scene/Component.h"

namespace Tessarin {

// Stands on a preview model, which a widget creates: hands the session's asset loader to the model's other
// components.
class AssetLoaderControllerLinker : public Component {
 public:
  void Initialize(std::shared_ptr<AssetLoaderController> assetLoaderController) {
    _assetLoaderController = std::move(assetLoaderController);
  }
  // None before Initialize.
  const std::shared_ptr<AssetLoaderController>& GetAssetLoaderController() const {
    return _assetLoaderController;
  }

 private:
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
};

}  // namespace Tessarin
