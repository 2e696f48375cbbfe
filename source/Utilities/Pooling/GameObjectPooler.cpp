/*
 * Lends out copies of a template and takes them back, using a queue of unused instances that are
 * children of a holder object. Spawning takes from the front and returning adds to the back. Each
 * way into the queue goes through Enqueue, which also moves the instance below the holder. Scenes
 * can destroy instances or the holder at any time, so the queue is purged before a spawn, and the
 * holder is looked up through GetParent before something is added.
 */
#include "Utilities/Pooling/GameObjectPooler.h"

#include "Utilities/Pooling/Poolable.h"
#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {

GameObjectPooler::GameObjectPooler(const SceneObject& objectToPool, Options options)
    : _growPoolBy(std::max(options.GrowPoolBy, 1)),
      _objectToPool(&objectToPool),
      _keepsPosition(options.KeepsPosition),
      _initializePooledInstance(std::move(options.InitializePooledInstance)) {
  const std::string name = objectToPool.name() + "-Pool";
  SceneObject* parent = options.PoolStorageParent;
  _poolStorage = parent ? &parent->addChild(name) : &SceneObject::create(name);
  _poolStorage->setActive(false);
  // The holder must exist by now, because InstantiateObjectInPool creates nothing without one.
  for (int i = 0; i < options.InitialCount; ++i) InstantiateObjectInPool();
}

GameObjectPooler::GameObjectPooler(SceneObject& poolStorage, const SceneObject& objectToPool, int growPoolBy,
                                   Keep keepsPosition, bool keepPoolActive,
                                   std::span<SceneObject* const> initialObjectsInPool)
    : _growPoolBy(std::max(growPoolBy, 1)),
      _objectToPool(&objectToPool),
      _poolStorage(&poolStorage),
      _keepsPosition(keepsPosition) {
  poolStorage.setActive(keepPoolActive);
  RegisterInstances(initialObjectsInPool);
}

SceneObject* GameObjectPooler::GetParent() const {
  return _poolStorage && !_poolStorage->beingDestroyed() ? _poolStorage.get() : nullptr;
}

void GameObjectPooler::RegisterInstance(SceneObject& instance) {
  SceneObject* const poolStorage = GetParent();
  if (!poolStorage) return;
  // The component remembers this pool, which lets the instance return itself.
  GameObjectExtensions::GetOrAddComponent<Poolable>(instance).SetPooler(*this);
  Enqueue(instance, *poolStorage);
}

void GameObjectPooler::RegisterInstances(std::span<SceneObject* const> instances) {
  for (SceneObject* instance : instances)
    if (instance && !instance->beingDestroyed()) RegisterInstance(*instance);
}

SceneObject* GameObjectPooler::SpawnFromPool(SceneObject* parent, bool active,
                                             std::optional<Vec3> localPosition,
                                             std::optional<Vec3> localScale) {
  // If the pool is empty and grows by 3, this creates three instances: one is handed out below and
  // two keep waiting.
  PreloadPool();
  if (_pool.empty()) return nullptr;
  SceneObject& instance = *_pool.front();
  _pool.pop_front();
  // The parent comes first, because changing it can change the local position and scale. The
  // switch comes last, so that the instance wakes up in its final place.
  instance.setParent(parent, _keepsPosition);
  if (localPosition) instance.transform().setLocalPosition(*localPosition);
  if (localScale) instance.transform().setLocalScale(*localScale);
  instance.setActive(active);
  return &instance;
}

void GameObjectPooler::ReturnToPool(SceneObject& instance) {
  if (SceneObject* poolStorage = GetParent())
    Enqueue(instance, *poolStorage);
  else
    instance.destroy();
}

void GameObjectPooler::PreloadPool() {
  ForgetDestroyed();
  if (_pool.empty()) GrowPool();
}

void GameObjectPooler::GrowPool() {
  for (int i = 0; i < _growPoolBy; ++i) InstantiateObjectInPool();
}

void GameObjectPooler::InstantiateObjectInPool() {
  if (!GetParent()) return;
  SceneObject& instance = instantiate(*_objectToPool);
  RegisterInstance(instance);
  // The callback runs after the registration, so it finds the instance below the holder and with
  // its Poolable.
  if (_initializePooledInstance) _initializePooledInstance(instance);
}

void GameObjectPooler::ClearPool() {
  // The queue is emptied before the first instance is destroyed, so the pool no longer offers any
  // of them.
  for (const Ref<SceneObject>& instance : std::exchange(_pool, {}))
    if (instance) instance->destroy();
}

void GameObjectPooler::ResetPoolStoragePosition() {
  _poolStorage->transform().setLocalPosition({});
  _poolStorage->transform().setLocalScale({1, 1, 1});
}

void GameObjectPooler::Enqueue(SceneObject& instance, SceneObject& poolStorage) {
  // An instance that was queued twice would be handed to two users. The search takes longer the
  // more instances are unused.
  if (std::ranges::find(_pool, &instance, &Ref<SceneObject>::get) != _pool.end()) return;
  // The instance's own switch stays as it is. What hides it is a holder that is switched off.
  instance.setParent(&poolStorage, _keepsPosition);
  _pool.emplace_back(&instance);
}

void GameObjectPooler::ForgetDestroyed() {
  std::erase_if(_pool, [](const auto& instance) { return !instance || instance->beingDestroyed(); });
}

}  // namespace Tessarin
