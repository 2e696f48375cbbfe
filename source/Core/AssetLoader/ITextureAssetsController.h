#pragma once
#include "engine/assets/AssetReference.h"
#include "engine/assets/Texture.h"

namespace Tessarin {

// Loads textures on demand, and keeps them until its owner releases all of them.
class ITextureAssetsController {
 public:
  virtual ~ITextureAssetsController() = default;
  // Returns null when the load has failed.
  virtual Task<Ref<Texture>> LoadTextureAsset(AssetReference assetReference) = 0;
};

}  // namespace Tessarin
