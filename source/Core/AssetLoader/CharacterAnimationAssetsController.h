#pragma once
#include "Core/AssetLoader/AssetsControllerBase.h"
#include "Utilities/Assets/IEntityWithAssetReferencesToLoad.h"

namespace engine {
class AnimationClip;
}

namespace Tessarin {

// Loads the clips that animation templates name, each only once, and passes them to the templates.
class CharacterAnimationAssetsController final : public AssetsControllerBase {
 public:
  using Entity = IEntityWithAssetReferencesToLoad<AnimationClip>;
  using AssetsControllerBase::AssetsControllerBase;

  void AddEntityWithAnimationClipsToLoad(Entity& entity);
  void AddEntitiesWithAnimationClipsToLoad(std::span<Entity* const> entities);

  Task<> LoadDataAsync() override;  // A clip that can't be loaded is left out. The loader logs the reason.
  bool IsLoaded() const override { return _isLoaded; }
  void ReleaseData() override;

 private:
  std::vector<AssetReferenceToLoad<AnimationClip>> _animationClipAssetsToLoad;
  std::map<std::string, std::shared_ptr<IAddressableOperation<Ref<AnimationClip>>>> _loadedAnimationClips;
  bool _isLoaded = false;
};

}  // namespace Tessarin
