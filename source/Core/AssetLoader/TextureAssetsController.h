#pragma once
#include "Core/AssetLoader/AssetsControllerBase.h"
#include "Core/AssetLoader/ITextureAssetsController.h"

namespace Tessarin {

// Loads a mission's textures on demand, each only once. A failed load isn't tried again before ReleaseData().
class TextureAssetsController final : public AssetsControllerBase, public ITextureAssetsController {
 public:
  using AssetsControllerBase::AssetsControllerBase;

  Task<Ref<Texture>> LoadTextureAsset(AssetReference assetReference) override;

  Task<> LoadDataAsync() override;  // Loads nothing in advance: it only waits for the next frame.
  bool IsLoaded() const override { return !_loadedTextures.empty(); }
  void ReleaseData() override;

 private:
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<Texture>>>> _loadedTextures;
};

}  // namespace Tessarin
