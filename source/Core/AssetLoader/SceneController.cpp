/*
 * Passes the loading and unloading of scenes to one context, which exists from Initialize() until
 * Dispose(). Load() and Unload() throw without it, whereas Release() then does nothing.
 * UnloadAsync() builds on Unload() and turns a null or failed operation into an exception.
 */
#include "Core/AssetLoader/SceneController.h"

#include "Utilities/Constants/Missions.h"

namespace Tessarin {

void SceneController::Initialize() { _context = _addressablesController->CreateContext(); }

ILoadingContext& SceneController::GetContext() const {
  if (!_context) throw StateError("the scene controller is not initialised, or is disposed");
  return *_context;
}

std::shared_ptr<IAddressableOperation<Ref<Scene>>> SceneController::Load(std::string key, bool allowDownloads,
                                                                         LoadMode loadMode,
                                                                         bool activateOnLoad) {
  return GetContext().Load(std::move(key), allowDownloads, loadMode, activateOnLoad);
}

std::shared_ptr<IAddressableOperation<Ref<Scene>>> SceneController::Unload(const Ref<Scene>& scene) {
  return GetContext().Unload(scene);
}

Task<> SceneController::UnloadAsync(Ref<Scene> scene) {
  const auto unload = Unload(scene);
  if (!unload) throw NotFoundError("the scene to unload was not loaded here");
  co_await unload->GetTask();
  if (unload->GetStatus() == OperationStatus::Failed) throw Error(unload->GetError());
  // Checked again because Dispose() may have taken the context away during the wait.
  if (_context) _context->TryRelease(unload);
}

void SceneController::Release(const std::shared_ptr<IAddressableOperation<Ref<Scene>>>& load) {
  if (_context) _context->TryRelease(load);
}

bool SceneController::NotifyLastSceneUnload(const Ref<Scene>&) {
  // If the empty scene is already active, nothing is loaded. Otherwise it is loaded additively,
  // beside the scene that is about to go, and the result tells whether it could be made active.
  if (Scenes::active().name() == Constants::Scenes::kEmpty) return true;
  return Scenes::setActive(&Scenes::loadEmpty(LoadMode::Additive));
}

void SceneController::Dispose() {
  // The member is emptied first, so a second call releases nothing.
  if (const auto context = std::exchange(_context, nullptr)) _addressablesController->ReleaseContext(context);
}

}  // namespace Tessarin
