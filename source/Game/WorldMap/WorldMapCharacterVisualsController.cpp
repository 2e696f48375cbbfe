/*
 * Shares the loaded models and locked looks of characters among the screens that ask for them.
 * LoadAsync keeps one operation and a count of users for a character's id, and Release gives the
 * asset back when the count reaches zero. A request and its release must therefore come in pairs,
 * unless ReleaseAllCharacterVisuals sweeps everything away. The four callbacks set up in the
 * constructor pass screens on to the same methods, until Dispose clears them.
 */
#include "Game/WorldMap/WorldMapCharacterVisualsController.h"

#include "engine/rendering/Material.h"

namespace Tessarin {

using Visuals = WorldMapCharacterVisualsController;

Visuals::WorldMapCharacterVisualsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                            Ref<const CharacterDatabase> characterDatabase)
    : _assetLoaderController(std::move(assetLoaderController)),
      _assetLoaderContext(_assetLoaderController->CreateContext()),
      _characterDatabase(std::move(characterDatabase)) {
  const Ref<Visuals> self = this;
  using Character = Ref<const CharacterTemplate>;
  OnLoadVisualAsync = [self](const Character& character) { return self->LoadVisualAsync(character); };
  OnLoadLockedMaterialAsync = [self](const Character& character) {
    return self->LoadLockedMaterialAsync(character);
  };
  // A screen may close after the map has gone.
  OnReleaseVisual = [self](const Character& character) {
    if (self) self->ReleaseCharacterVisual(character);
  };
  OnReleaseLockedMaterial = [self](const Character& character) {
    if (self) self->ReleaseCharacterLockedMaterial(character);
  };
}

// The user is counted before the wait, so a release by another screen during the load leaves the
// operation alone. After the wait the entry is looked up anew, because it may have been erased or
// replaced meanwhile. If two callers wait for a load that fails, the first drops the entry for
// both; the second finds none, or a newer operation, and leaves that as it is.
template <class T>
Task<Ref<T>> Visuals::LoadAsync(Loads<T> WorldMapCharacterVisualsController::* loads, Text id,
                                AssetReference asset) {
  SharedLoad<T>& shared = (this->*loads)[id];
  if (!shared.Operation)
    shared.Operation = _assetLoaderContext->template Load<T>(asset, /*allowDownloads=*/true);
  ++shared.Users;
  const auto operation = shared.Operation;
  const Ref<T> loaded = co_await operation->GetTask();
  if (!loaded) {
    const auto failed = (this->*loads).find(id);
    if (failed != (this->*loads).end() && failed->second.Operation == operation)
      Release(this->*loads, id, /*whoeverUsesIt=*/true);
  }
  co_return loaded;
}

// An unknown id does nothing. With two users, the first release brings the count to 1 and returns,
// and the second brings it to 0 and frees the asset.
template <class T>
void Visuals::Release(Loads<T>& loads, const Text& id, bool whoeverUsesIt) {
  const auto shared = loads.find(id);
  if (shared == loads.end() || (--shared->second.Users > 0 && !whoeverUsesIt)) return;
  if (_assetLoaderContext) _assetLoaderContext->TryRelease(shared->second.Operation);
  loads.erase(shared);
}

Task<Ref<SceneObject>> Visuals::LoadVisualAsync(Ref<const CharacterTemplate> character) {
  return LoadAsync(&Visuals::_characterPreviewPrefabs, character->Id, character->PreviewPrefab);
}
Task<Ref<Material>> Visuals::LoadLockedMaterialAsync(Ref<const CharacterTemplate> character) {
  return LoadAsync(&Visuals::_characterLockedMaterials, character->Id, character->LockedMaterial);
}
void Visuals::ReleaseCharacterVisual(const Ref<const CharacterTemplate>& character) {
  if (character) Release(_characterPreviewPrefabs, character->Id);
}
void Visuals::ReleaseCharacterLockedMaterial(const Ref<const CharacterTemplate>& character) {
  if (character) Release(_characterLockedMaterials, character->Id);
}

// Loads one after another and counts as one more user of each model, so a second call raises the
// counts again.
Task<> Visuals::LoadAllCharacterVisualsAsync() {
  const List<Ref<CharacterTemplate>> all = _characterDatabase->GetAllTemplates();
  for (const Ref<CharacterTemplate>& character : all)
    if (character) co_await LoadVisualAsync(character);
}

void Visuals::ReleaseAllCharacterVisuals() {
  while (!_characterPreviewPrefabs.empty())
    Release(_characterPreviewPrefabs, Text(_characterPreviewPrefabs.begin()->first), true);
  while (!_characterLockedMaterials.empty())
    Release(_characterLockedMaterials, Text(_characterLockedMaterials.begin()->first), true);
}

void Visuals::Dispose() {
  // The exchange leaves null behind: a second Dispose skips this, and a later Release merely
  // erases its entry.
  if (_assetLoaderContext)
    _assetLoaderController->ReleaseContext(std::exchange(_assetLoaderContext, nullptr));
  OnLoadVisualAsync = nullptr;
  OnReleaseVisual = nullptr;
  OnLoadLockedMaterialAsync = nullptr;
  OnReleaseLockedMaterial = nullptr;
}

}  // namespace Tessarin
