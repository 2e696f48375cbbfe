#pragma once
#include "engine/assets/AssetReference.h"
#include "engine/assets/Texture.h"

namespace Tessarin {

// Loads textures on demand, and keeps them until its owner releases them.
class ITextureAssetsController {
 public:
  virtual ~ITextureAssetsController() = default;
  // None after a failed load.
  virtual Task<Ref<Texture>> LoadTextureAsset(AssetReference assetReference) = 0;
};

}  // namespace Tessarin
