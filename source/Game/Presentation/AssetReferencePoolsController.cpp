/*
 * Creates a pool for each template key on first use and hands out instances from it.
 * GetInstanceAsync() preloads a missing pool, and SetupInstanceAsync() adds a place and a
 * direction. Two flags tell coroutines that resume after a load what has happened meanwhile: one
 * that no more pools may be created, the other that the context is gone.
 */
#include "Game/Presentation/AssetReferencePoolsController.h"

namespace Tessarin {

// The context is created from the member, because the parameter has already been moved from. The
// member must therefore be declared before the context.
AssetReferencePoolsController::AssetReferencePoolsController(
    std::shared_ptr<AssetLoaderController> assetLoaderController, Ref<Transform> poolStorageParent)
    : _assetLoaderController(std::move(assetLoaderController)),
      _poolStorageParent(std::move(poolStorageParent)),
      _context(_assetLoaderController->CreateContext()) {}

Task<> AssetReferencePoolsController::PreloadAsync(const AssetReference& reference, PoolOptions options) {
  return PreloadAsync(std::string(reference.runtimeKey().view()), std::move(options));
}

Task<> AssetReferencePoolsController::PreloadAsync(std::string key, PoolOptions options) {
  if (_areAssetsReleased || _containers.contains(key)) co_return;
  const auto load = _context->Load<SceneObject>(key, true);
  const Ref<SceneObject> original = co_await load->GetTask();
  // After Dispose() the load must not be released separately, since its context has already been
  // released.
  if (_isValueDisposed) co_return;

  // Another preload of the same key may have ended first.
  const bool isNeeded = !_areAssetsReleased && !_containers.contains(key);
  if (!isNeeded || !original) {
    // Read before the load is released. A load that is no longer needed is given back without an
    // error.
    const std::string error = load->GetError();
    _context->TryRelease(load);
    if (isNeeded) throw NotFoundError("the template \"" + key + "\" could not be loaded: " + error);
    co_return;
  }
  GameObjectPooler::Options pool{
      .InitialCount = options.InitialCount,
      .PoolStorageParent = _poolStorageParent ? &_poolStorageParent->object() : nullptr,
      .GrowPoolBy = options.GrowPoolBy,
      .InitializePooledInstance = std::move(options.InitializePooledInstance)};
  // The load is stored next to the pool, so that the template can be released together with it.
  _containers.emplace(key, Containers{load, std::make_unique<GameObjectPooler>(*original, std::move(pool))});
}

Task<Ref<SceneObject>> AssetReferencePoolsController::GetInstanceAsync(const AssetReference& reference,
                                                                       InstanceOptions options) {
  return GetInstanceAsync(std::string(reference.runtimeKey().view()), std::move(options));
}

Task<Ref<SceneObject>> AssetReferencePoolsController::GetInstanceAsync(std::string key,
                                                                       InstanceOptions options) {
  // Noted before the wait, because a parent destroyed meanwhile would otherwise look like a call
  // without a parent.
  const bool hasParent = static_cast<bool>(options.Parent);
  if (!_containers.contains(key))
    co_await PreloadAsync(key, {.InitialCount = options.InitialCount, .GrowPoolBy = options.GrowPoolBy});
  if (_areAssetsReleased || (hasParent && (!options.Parent || options.Parent->object().beingDestroyed())))
    co_return nullptr;
  co_return _containers.at(key).Pooler->SpawnFromPool(hasParent ? &options.Parent->object() : nullptr,
                                                      options.IsActiveOnSpawn, options.LocalPosition,
                                                      options.LocalScale);
}

Task<Ref<SceneObject>> AssetReferencePoolsController::SetupInstanceAsync(AssetReference reference,
                                                                         Ref<Transform> parent, Vec3 position,
                                                                         std::optional<Vec3> forward) {
  const Ref<SceneObject> instance = co_await GetInstanceAsync(reference, {.Parent = parent});
  if (!instance) co_return nullptr;
  Transform& transform = instance->transform();
  transform.setPosition(position);
  forward ? transform.lookAlong(*forward) : transform.setLocalRotation({});
  co_return instance;
}

void AssetReferencePoolsController::ReleaseAssets() {
  // Set first, so that preloads still waiting create no new pool.
  _areAssetsReleased = true;
  for (const auto& [key, containers] : _containers) {
    containers.Pooler->ClearPool();
    if (!_isValueDisposed) _context->TryRelease(containers.LoadOperation);
  }
}

void AssetReferencePoolsController::Dispose() {
  _areAssetsReleased = true;  // The context takes all templates with it.
  // The exchange lets only the first call release the context.
  if (!std::exchange(_isValueDisposed, true)) _assetLoaderController->ReleaseContext(_context);
}

}  // namespace Tessarin
