#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// Loads atlases by their tags, and puts them into the SpritesContainer:
//
//   co_await atlases->AcquireSpriteAtlasAsync("UI_ShopOffers", true);
//   …
//   atlases->ReleaseSpriteAtlas("UI_ShopOffers");     once for each time it was acquired
//
// It also loads the atlases for which loaded sprites wait, when the game has said that it is ready. The
// newest controller does that. Requests from before there was a controller wait for it.
class SpriteAtlasController final : public Service, public IDisposable {
 public:
  SpriteAtlasController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                        std::shared_ptr<SpritesContainer> spritesContainer, bool useHD);

  const std::shared_ptr<SpritesContainer>& GetSpritesContainer() const { return _spritesContainer; }

  // Most atlases have two variants, for high and for standard definition. A failed load must not be released,
  // and the next call tries again.
  Task<Ref<Atlas>> AcquireSpriteAtlasAsync(std::string tag, bool useVariants);
  void ReleaseSpriteAtlas(const std::string& tag);
  int GetManagedReferenceCount(const std::string& tag) const;
  std::string GetSpriteAtlasVariantKey(const std::string& tag) const {
    return tag + (_useHD ? "_HD" : "_SD");
  }

  // Call it when the game is ready to load the atlases for which sprites wait.
  Task<> ProcessPendingSpriteAtlasRequests();

  void ReleaseAssets();     // Call it before a reboot. The sprites stay in the container.
  void Dispose() override;  // Empties the container.

 private:
  using LoadOperation = std::shared_ptr<IAddressableOperation<Ref<Atlas>>>;
  struct Load {
    LoadOperation operation;
    Task<Ref<Atlas>> atlas;  // Ends when the atlas is in the container.
  };

  static void ListenToRequests();
  static void HandleSpriteAtlasRequested(const std::string& tag, const Atlas::Answer& answer);
  Task<> ProcessSpriteAtlasRequestAsync(std::string tag, Atlas::Answer answer);

  Task<Ref<Atlas>> LoadAsync(const std::string& tag, bool useVariants);
  Task<Ref<Atlas>> AddToContainerAsync(std::string tag, LoadOperation operation);
  bool DropReference(const std::string& tag);  // Returns true for the last reference.
  void ForgetLoad(const std::string& tag);

  static const LoopHook atStartUp;
  static inline Static<Ref<SpriteAtlasController>> _current;
  static inline Static<std::map<std::string, Atlas::Answer>> _pendingAtlasRequests;  // By tag.

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<SpritesContainer> _spritesContainer;
  bool _useHD;
  bool _readyToProcessAtlasRequests = false;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;  // Null until the first load.
  std::map<std::string, Load> _loads;                    // By tag.
  std::map<std::string, int> _managedAtlasRefCount;  // Doesn't include atlases for which only sprites wait.
};

}  // namespace Tessarin
