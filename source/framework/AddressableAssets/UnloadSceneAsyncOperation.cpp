/*
 * Unloads a scene through the handle of its load, or follows an operation that has already failed.
 */
#include "framework/AddressableAssets/UnloadSceneAsyncOperation.h"

namespace Aldoran::AddressableAssets {

namespace {

Operation<Ref<Scene>> Unload(const LoadSceneAsyncOperation& load) {
  if (!load.IsSceneLoaded()) return Operation<Ref<Scene>>::failed("Scene to unload is not loaded.");
  // Asked second, because it may make the scene controller prepare another scene, which is
  // pointless if nothing is loaded.
  if (!load.PrepareUnload())
    return Operation<Ref<Scene>>::failed(
        "Cannot unload last scene, and could not prepare another scene before unloading.");
  return AssetSystem::unloadScene(load.GetHandle());
}

}  // namespace

UnloadSceneAsyncOperation::UnloadSceneAsyncOperation(const LoadSceneAsyncOperation& matchingLoad) {
  Follow(Unload(matchingLoad));
}

}  // namespace Aldoran::AddressableAssets
