/*
 * Keeps one operation for each runtime key, so repeated requests for a texture share a load until
 * ReleaseData() empties the map.
 */
#include "Core/AssetLoader/TextureAssetsController.h"

namespace Tessarin {

Task<Ref<Texture>> TextureAssetsController::LoadTextureAsset(AssetReference assetReference) {
  // A reference into the map, so the assignment below stores the load for later calls.
  auto& operation = _loadedTextures[assetReference.runtimeKey()];
  if (!operation) operation = GetLoadingContext().Load<Texture>(assetReference, /*allowDownloads=*/true);
  return operation->GetTask();
}

Task<> TextureAssetsController::LoadDataAsync() { co_await nextFrame(); }

void TextureAssetsController::ReleaseData() {
  for (const auto& [key, operation] : std::exchange(_loadedTextures, {}))
    GetLoadingContext().TryRelease(operation);
}

}  // namespace Tessarin
