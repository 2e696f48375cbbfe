#pragma once
#include "Utilities/Assets/AssetReferenceToLoad.h"

namespace Tessarin {

// An object that needs assets, which somebody with a loading context loads for it.
template <class T>
class IEntityWithAssetReferencesToLoad {
 public:
  virtual ~IEntityWithAssetReferencesToLoad() = default;
  virtual std::vector<AssetReferenceToLoad<T>> GetAssetReferencesToLoad() = 0;
  virtual bool AreAssetsLoaded() const = 0;
};

}  // namespace Tessarin
