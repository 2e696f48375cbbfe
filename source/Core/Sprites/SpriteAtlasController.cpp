/*
 * Keeps one load for each atlas tag, and counts apart from it how often callers acquired the tag.
 * LoadAsync() starts or shares a load, and AddToContainerAsync() ends it by filling the container.
 * Requests from sprites use the same loads but aren't counted. They arrive through a static
 * listener, which passes them to the current controller or stores them until
 * ProcessPendingSpriteAtlasRequests() is called.
 */
#include "Core/Sprites/SpriteAtlasController.h"

#include "engine/reflection/Enumeration.h"
#include "engine/text/Format.h"

namespace Tessarin {

const LoopHook SpriteAtlasController::atStartUp(LoopPlace::StartUp, &SpriteAtlasController::ListenToRequests);

void SpriteAtlasController::ListenToRequests() {
  // Removed first, so that the handler isn't registered twice when start-up runs again.
  Atlas::onRequested.remove(&HandleSpriteAtlasRequested);
  Atlas::onRequested.add(&HandleSpriteAtlasRequested);
}

SpriteAtlasController::SpriteAtlasController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                             std::shared_ptr<SpritesContainer> spritesContainer, bool useHD)
    : _assetLoaderController(std::move(assetLoaderController)),
      _spritesContainer(std::move(spritesContainer)),
      _useHD(useHD) {
  *_current = this;
}

Task<Ref<Atlas>> SpriteAtlasController::AcquireSpriteAtlasAsync(std::string tag, bool useVariants) {
  const auto atlas = LoadAsync(tag, useVariants);
  ++_managedAtlasRefCount[tag];
  co_await atlas.settled();
  // A cancelled load isn't handled here, because ReleaseSpriteAtlas() has dropped the reference
  // before it cancels the load.
  if (atlas.status() == TaskStatus::Failed) DropReference(tag);
  co_return atlas.result();
}

Task<Ref<Atlas>> SpriteAtlasController::LoadAsync(const std::string& tag, bool useVariants) {
  const auto known = _loads.find(tag);
  // Later callers share the first load, finished or not, so their useVariants has no effect.
  if (known != _loads.end()) return known->second.atlas;
  if (!_assetLoaderContext) _assetLoaderContext = _assetLoaderController->CreateContext();
  // Only the asset's key gets the suffix; the maps use the plain tag.
  const std::string key = useVariants ? GetSpriteAtlasVariantKey(tag) : tag;
  const LoadOperation operation = _assetLoaderContext->Load<Atlas>(key, true);
  const auto atlas =
      _loads.emplace(tag, Load{operation, AddToContainerAsync(tag, operation)}).first->second.atlas;
  if (atlas.status() == TaskStatus::Failed) ForgetLoad(tag);  // At once, so it wasn't recorded yet.
  return atlas;
}

Task<Ref<Atlas>> SpriteAtlasController::AddToContainerAsync(std::string tag, LoadOperation operation) {
  const Ref<Atlas> atlas = co_await operation->GetTask();
  const OperationStatus status = operation->GetStatus();
  if (status == OperationStatus::None) throw TaskCancelled();  // it has just been released
  if (status == OperationStatus::Failed) {
    ForgetLoad(tag);
    throw Error(format("Error loading SpriteAtlas {0}. Result: {1}", tag, reflect::nameOf(status)));
  }
  // After ReleaseAssets() the sprites are still in the container, and AddAtlas() would throw for a
  // tag that it knows.
  if (!_spritesContainer->ContainsAtlas(atlas->tag())) _spritesContainer->AddAtlas(*atlas);
  co_return atlas;
}

bool SpriteAtlasController::DropReference(const std::string& tag) {
  const auto count = _managedAtlasRefCount.find(tag);
  // With two references, the first call leaves 1 and returns false; the second reaches 0, erases
  // the count and returns true.
  if (count == _managedAtlasRefCount.end() || --count->second > 0) return false;
  _managedAtlasRefCount.erase(count);
  return true;
}

void SpriteAtlasController::ForgetLoad(const std::string& tag) {
  if (const auto load = _loads.extract(tag)) _assetLoaderContext->TryRelease(load.mapped().operation);
}

void SpriteAtlasController::ReleaseSpriteAtlas(const std::string& tag) {
  if (!DropReference(tag)) return;
  _spritesContainer->RemoveAtlas(tag);
  ForgetLoad(tag);
}

int SpriteAtlasController::GetManagedReferenceCount(const std::string& tag) const {
  const auto count = _managedAtlasRefCount.find(tag);
  return count == _managedAtlasRefCount.end() ? 0 : count->second;
}

void SpriteAtlasController::HandleSpriteAtlasRequested(const std::string& tag, const Atlas::Answer& answer) {
  if (const Ref current = *_current; current && current->_readyToProcessAtlasRequests)
    forget(current->ProcessSpriteAtlasRequestAsync(tag, answer));
  else
    (*_pendingAtlasRequests)[tag] = answer;
}

Task<> SpriteAtlasController::ProcessSpriteAtlasRequestAsync(std::string tag, Atlas::Answer answer) {
  // ReleaseAssets() drops the loads but keeps the counts. A request for such a tag gets no answer,
  // so that it doesn't load the atlas again.
  const bool areAssetsReleased = _managedAtlasRefCount.contains(tag) && !_loads.contains(tag);
  if (areAssetsReleased) co_return;
  const Ref<Atlas> atlas = co_await LoadAsync(tag, true);
  answer(*atlas);
}

Task<> SpriteAtlasController::ProcessPendingSpriteAtlasRequests() {
  if (*_current != this) co_return;
  // Set before the first wait, so that requests which arrive during the loop are handled directly
  // and don't land in the emptied map.
  _readyToProcessAtlasRequests = true;
  for (const auto& [tag, answer] : std::exchange(*_pendingAtlasRequests, {}))
    co_await ProcessSpriteAtlasRequestAsync(tag, answer).settled();  // a failure is logged
}

void SpriteAtlasController::ReleaseAssets() {
  while (!_loads.empty()) ForgetLoad(std::string(_loads.begin()->first));
}

void SpriteAtlasController::Dispose() {
  // A newer controller may have taken over, and must stay the current one.
  if (*_current == this) *_current = nullptr;
  _spritesContainer->RemoveAllAtlases();
  ReleaseAssets();
  if (const auto context = std::exchange(_assetLoaderContext, nullptr))
    _assetLoaderController->ReleaseContext(context);
}

}  // namespace Tessarin
