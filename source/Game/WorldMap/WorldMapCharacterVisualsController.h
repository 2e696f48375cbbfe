#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "engine/rendering/Material.h"

namespace Tessarin {

// The models of characters, and the look of those that the player doesn't own, for the screens around the world map.
// Each is loaded once, and stays until the last of those who asked for it has released it.
class WorldMapCharacterVisualsController final : public Service, public IDisposable {
 public:
  WorldMapCharacterVisualsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                     Ref<const CharacterDatabase> characterDatabase);

  // Null when it can't be loaded; the next request tries again.
  Task<Ref<SceneObject>> LoadVisualAsync(Ref<const CharacterTemplate> character);
  Task<Ref<Material>> LoadLockedMaterialAsync(Ref<const CharacterTemplate> character);
  void ReleaseCharacterVisual(const Ref<const CharacterTemplate>& character);
  void ReleaseCharacterLockedMaterial(const Ref<const CharacterTemplate>& character);

  Task<> LoadAllCharacterVisualsAsync();
  void ReleaseAllCharacterVisuals();  // Also those that somebody still uses.
  void Dispose() override;

  // What screens are given in place of this object.
  std::function<Task<Ref<SceneObject>>(Ref<const CharacterTemplate>)> OnLoadVisualAsync;
  std::function<void(Ref<const CharacterTemplate>)> OnReleaseVisual;
  std::function<Task<Ref<Material>>(Ref<const CharacterTemplate>)> OnLoadLockedMaterialAsync;
  std::function<void(Ref<const CharacterTemplate>)> OnReleaseLockedMaterial;

 private:
  template <class T>
  struct SharedLoad {
    std::shared_ptr<IAddressableOperation<Ref<T>>> Operation;
    int Users = 0;
  };
  template <class T>
  using Loads = std::map<Text, SharedLoad<T>>;  // By the character's id.

  template <class T>
  Task<Ref<T>> LoadAsync(Loads<T> WorldMapCharacterVisualsController::* loads, Text id, AssetReference asset);
  template <class T>
  void Release(Loads<T>& loads, const Text& id, bool whoeverUsesIt = false);

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  std::shared_ptr<ILoadingContext> _assetLoaderContext;
  Ref<const CharacterDatabase> _characterDatabase;
  Loads<SceneObject> _characterPreviewPrefabs;
  Loads<Material> _characterLockedMaterials;
};

}  // namespace Tessarin
