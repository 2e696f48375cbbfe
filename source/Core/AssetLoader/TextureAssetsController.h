#pragma once
#include "Core/AssetLoader/AssetsControllerBase.h"

namespace engine {
class Texture;
}

namespace Tessarin {

class ITextureAssetsController {
 public:
  virtual ~ITextureAssetsController() = default;
  virtual Task<Ref<Texture>> LoadTextureAsset(const AssetReference& assetReference) = 0;  // None after a failure.
};

// Loads a mission's textures when they are asked for, each once. A load that has failed isn't tried again before
// ReleaseData.
class TextureAssetsController final : public AssetsControllerBase, public ITextureAssetsController {
 public:
  using AssetsControllerBase::AssetsControllerBase;

  Task<Ref<Texture>> LoadTextureAsset(const AssetReference& assetReference) override;

  Task<> LoadDataAsync() override;  // Nothing is loaded ahead: it only waits for the next frame.
  bool IsLoaded() const override { return !_loadedTextures.empty(); }
  void ReleaseData() override;

 private:
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<Texture>>>> _loadedTextures;
};

}  // namespace Tessarin
