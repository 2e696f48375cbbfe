#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Sprites/WwwSpritesController.h"

namespace Tessarin {

// Loads sprites by keys of two kinds: those of the asset server (see WwwSpritesController) and those of
// assets.
class MultiSourceSpriteController final : public Service, public IDisposable {
 public:
  explicit MultiSourceSpriteController(std::shared_ptr<AssetLoaderController> assetLoaderController)
      : _assetLoaderController(std::move(assetLoaderController)) {}

  // Returns null when the sprite isn't available.
  Task<Ref<Sprite>> GetSpriteAsync(std::string key);
  Task<Ref<Sprite>> GetSpriteWithFallbackAsync(Text spriteKey, AssetReference fallback);

  // A sprite from the server is released after as many calls as there were loads, any other one at once.
  void ReleaseSprite(const std::string& key);
  void ReleaseAllSprites();

  // For code that uses only sprites from the server.
  const std::shared_ptr<WwwSpritesController>& GetWwwSpritesController() const {
    return _wwwSpritesController;
  }

  void Dispose() override;  // The sprites from the server stay until ReleaseAllSprites().

 private:
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;  // Null until the first load.
  // Loads that have finished.
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<Sprite>>>> _cachedLoadOperations;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController = std::make_shared<WwwSpritesController>();
};

}  // namespace Tessarin
