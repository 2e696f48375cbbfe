#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "engine/frame/Static.h"

namespace Tessarin {

// Loads atlases by their tags, for whoever acquires them, and puts them into the SpritesContainer:
//
//   co_await atlases->AcquireSpriteAtlasAsync("UI_ShopOffers", true);
//   …
//   atlases->ReleaseSpriteAtlas("UI_ShopOffers");     once for each time it was acquired
//
// It also brings the atlases for which loaded sprites wait, as soon as the game has said that it is ready. The
// newest controller does that; what was asked for before there was one waits for it.
class SpriteAtlasController final : public Service, public IDisposable {
 public:
  SpriteAtlasController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                        std::shared_ptr<SpritesContainer> spritesContainer, bool useHD);

  const std::shared_ptr<SpritesContainer>& GetSpritesContainer() const { return _spritesContainer; }

  // Most atlases come in two variants, for high and for standard definition. A failed load counts for nothing:
  // it is not to be released, and the next one tries again.
  Task<Ref<Atlas>> AcquireSpriteAtlasAsync(std::string tag, bool useVariants);
  void ReleaseSpriteAtlas(const std::string& tag);
  int GetManagedReferenceCount(const std::string& tag) const;
  std::string GetSpriteAtlasVariantKey(const std::string& tag) const {
    return tag + (_useHD ? "_HD" : "_SD");
  }

  Task<> ProcessPendingSpriteAtlasRequests();  // from now on it is ready

  void ReleaseAssets();     // before a reboot. The sprites stay in the container
  void Dispose() override;  // empties it

 private:
  using LoadOperation = std::shared_ptr<IAddressableOperation<Ref<Atlas>>>;
  struct Load {
    LoadOperation operation;
    Task<Ref<Atlas>> atlas;  // ends when that is in the container
  };

  static void ListenToRequests();
  static void HandleSpriteAtlasRequested(const std::string& tag, const Atlas::Answer& answer);
  Task<> ProcessSpriteAtlasRequestAsync(std::string tag, Atlas::Answer answer);

  Task<Ref<Atlas>> LoadAsync(const std::string& tag, bool useVariants);
  Task<Ref<Atlas>> AddToContainerAsync(std::string tag, LoadOperation operation);
  bool DropReference(const std::string& tag);  // true: it was the last one
  void ForgetLoad(const std::string& tag);

  static const LoopHook atStartUp;
  static inline Static<Ref<SpriteAtlasController>> _current;
  static inline Static<std::map<std::string, Atlas::Answer>> _pendingAtlasRequests;  // by tag

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<SpritesContainer> _spritesContainer;
  bool _useHD;
  bool _readyToProcessAtlasRequests = false;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;  // from the first load on
  std::map<std::string, Load> _loads;                    // by tag
  std::map<std::string, int> _managedAtlasRefCount;      // without those that only sprites wait for
};

}  // namespace Tessarin
