/*
 * Collects references to clips, starts one load for each distinct key and hands the clips back
 * through the callbacks of the entries. Entities must be added before LoadDataAsync(), which goes
 * through the list before it waits. ReleaseData() empties both the list and the map of operations.
 */
#include "Core/AssetLoader/CharacterAnimationAssetsController.h"

#include "engine/animation/AnimationClip.h"
#include "engine/text/Unicode.h"

namespace Tessarin {

void CharacterAnimationAssetsController::AddEntityWithAnimationClipsToLoad(Entity& entity) {
  std::ranges::move(entity.GetAssetReferencesToLoad(), std::back_inserter(_animationClipAssetsToLoad));
}

void CharacterAnimationAssetsController::AddEntitiesWithAnimationClipsToLoad(
    std::span<Entity* const> entities) {
  for (Entity* entity : entities) AddEntityWithAnimationClipsToLoad(*entity);
}

Task<> CharacterAnimationAssetsController::LoadDataAsync() {
  std::vector<AssetReferenceToLoad<AnimationClip>> entries;
  std::vector<Task<Ref<AnimationClip>>> loads;
  for (const auto& entry : _animationClipAssetsToLoad) {
    const std::string key = entry.Reference.runtimeKey();
    if (isBlank(key)) continue;
    // Entries with the keys A, B, A start two loads but add three tasks, so both entries for A get
    // the clip.
    auto& operation = _loadedAnimationClips[key];
    if (!operation)
      operation = GetLoadingContext().Load<AnimationClip>(entry.Reference, /*allowDownloads=*/true);
    // Both vectors grow together and skip blank keys, so clips[i] belongs to entries[i].
    entries.push_back(entry);
    loads.push_back(operation->GetTask());
  }

  const std::vector<Ref<AnimationClip>> clips = co_await whenAll(std::move(loads));
  // Dispose() may have released the context during the wait; the templates then get no clips.
  if (IsDisposed()) co_return;
  for (std::size_t i = 0; i < entries.size(); ++i)
    if (clips[i]) entries[i].OnLoad(clips[i]);
  _isLoaded = true;
}

void CharacterAnimationAssetsController::ReleaseData() {
  if (!std::exchange(_isLoaded, false)) return;
  // Also reaches entries that never got OnLoad, because their key was blank or their clip was
  // null.
  for (const auto& entry : std::exchange(_animationClipAssetsToLoad, {})) entry.OnRelease();
  for (const auto& [key, operation] : std::exchange(_loadedAnimationClips, {}))
    GetLoadingContext().TryRelease(operation);
}

}  // namespace Tessarin
