/*
 * Guards the release of a loaded scene.
 */
#include "framework/AddressableAssets/LoadSceneAsyncOperation.h"

namespace Aldoran::AddressableAssets {

void LoadSceneAsyncOperation::Release() {
  // The order matters: PrepareUnload() may call the scene controller, so it is skipped when no
  // scene is loaded.
  if (!IsSceneLoaded() || PrepareUnload()) LoadAddressableAsyncOperationBase::Release();
}

bool LoadSceneAsyncOperation::IsSceneLoaded() const {
  const Ref<Scene> scene = GetResult();
  return scene && scene->loaded();
}

bool LoadSceneAsyncOperation::PrepareUnload() const {
  return Scenes::count() > 1 || (_sceneController && _sceneController->NotifyLastSceneUnload(GetResult()));
}

}  // namespace Aldoran::AddressableAssets
