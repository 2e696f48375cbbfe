/*
 * Wraps four callbacks, a load and a release for each of two kinds of asset, behind one service.
 * Loads return the callback's task unchanged and releases go straight to the matching callback.
 * Nothing here records what was handed out, so balancing loads and releases is up to the caller.
 */
#pragma once
#include "engine/rendering/Material.h"
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace Tessarin {

struct CharacterTemplate;

// Provides the models of characters to screens, which don't know how they are loaded. Release each model and
// material that you get.
class WorldMapCharacterVisualsContainer final : public Service {
 public:
  using Templates = std::vector<const CharacterTemplate*>;
  // All four functions must be set, since the methods call them without a check and an empty
  // std::function throws std::bad_function_call.
  struct Operations {
    std::function<Task<Ref<SceneObject>>(const CharacterTemplate&)> LoadVisualAsync;
    std::function<void(const CharacterTemplate&)> ReleaseVisual;
    std::function<Task<Ref<Material>>(const CharacterTemplate&)> LoadLockedMaterialAsync;
    std::function<void(const CharacterTemplate&)> ReleaseLockedMaterial;
  };

  explicit WorldMapCharacterVisualsContainer(Operations operations) : _operations(std::move(operations)) {}

  Task<Ref<SceneObject>> GetPreviewPrefabAsync(const CharacterTemplate& character) const {
    return _operations.LoadVisualAsync(character);
  }
  Task<Ref<Material>> GetLockedMaterialAsync(const CharacterTemplate& character) const {
    return _operations.LoadLockedMaterialAsync(character);
  }
  void ReleasePreviewPrefab(const CharacterTemplate& character) const {
    _operations.ReleaseVisual(character);
  }
  // Releases once per entry, so a character listed twice is released twice. Null entries aren't
  // allowed.
  void ReleasePreviewPrefab(const Templates& characters) const {
    for (const CharacterTemplate* character : characters) _operations.ReleaseVisual(*character);
  }
  void ReleaseLockedMaterial(const Templates& characters) const {
    for (const CharacterTemplate* character : characters) _operations.ReleaseLockedMaterial(*character);
  }

 private:
  Operations _operations;
};

}  // namespace Tessarin
