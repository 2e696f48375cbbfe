#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Sprites/WwwSpritesController.h"

namespace Tessarin {

// Sprites by keys of both kinds: those of the asset server (see WwwSpritesController) and those of assets.
class MultiSourceSpriteController final : public Service, public IDisposable {
 public:
  explicit MultiSourceSpriteController(std::shared_ptr<AssetLoaderController> assetLoaderController)
      : _assetLoaderController(std::move(assetLoaderController)) {}

  // None when it can't be had.
  Task<Ref<Sprite>> GetSpriteAsync(std::string key);
  Task<Ref<Sprite>> GetSpriteWithFallbackAsync(Text spriteKey, AssetReference fallback);

  // Those from the server are counted, the others go at once.
  void ReleaseSprite(const std::string& key);
  void ReleaseAllSprites();

  // For who needs only those from the server.
  const std::shared_ptr<WwwSpritesController>& GetWwwSpritesController() const {
    return _wwwSpritesController;
  }

  void Dispose() override;  // leaves the sprites from the server to ReleaseAllSprites()

 private:
  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;  // from the first load on
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<Sprite>>>>
      _cachedLoadOperations;  // finished
  std::shared_ptr<WwwSpritesController> _wwwSpritesController = std::make_shared<WwwSpritesController>();
};

}  // namespace Tessarin
