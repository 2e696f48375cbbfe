#pragma once
#include <deque>

#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Provides instances of an object template, for objects that appear and disappear often: damage numbers,
// effects, entries of lists. Unused instances wait below a holder; the one that was returned first is used
// first. When none is left, new ones are created.
//
//   GameObjectPooler numbers(damageNumber, {.InitialCount = 10});
//   auto& label = numbers.SpawnFromPool<Label>(&canvas);
//   …
//   numbers.ReturnToPool(label.object());               or the instance's Poolable does it: ReturnToPool()
//
// An instance has the state in which its last user has left it. Only its parent, its switch and the arguments
// of SpawnFromPool are set. When the holder is destroyed, for example with its scene, no more instances are
// created, and returned ones are destroyed.
class GameObjectPooler : public Tracked {
 public:
  struct Options {
    int InitialCount = 0;
    // The parent of the holder. Null makes it a root of the active scene.
    SceneObject* PoolStorageParent = nullptr;
    int GrowPoolBy = 1;                // The number of instances that are created at a time; at least 1.
    Keep KeepsPosition = Keep::World;  // Applied whenever an instance gets another parent.
    // Called for each instance that the pool creates.
    std::function<void(SceneObject&)> InitializePooledInstance;
  };
  // Creates a holder, which is switched off and called "<template>-Pool".
  GameObjectPooler(const SceneObject& objectToPool, Options options);
  // Uses an existing object as the holder. While that is switched on, unused instances are visible.
  GameObjectPooler(SceneObject& poolStorage, const SceneObject& objectToPool, int growPoolBy,
                   Keep keepsPosition, bool keepPoolActive,
                   std::span<SceneObject* const> initialObjectsInPool = {});

  // Returns the holder, or null when it is being destroyed.
  SceneObject* GetParent() const;

  // Makes an existing object an unused instance of the pool.
  void RegisterInstance(SceneObject& instance);
  void RegisterInstances(std::span<SceneObject* const> instances);  // Null entries are skipped.

  // Returns null when the holder is gone and no instance is left. Without a parent, the instance becomes a
  // root.
  SceneObject* SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                             std::optional<Vec3> localScale = {});
  // Returns the instance's component. Throws when it has none.
  template <class T>
  T& SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                   std::optional<Vec3> localScale = {}) {
    const SceneObject* instance = SpawnFromPool(parent, active, localPosition, localScale);
    return *Ref<T>(instance ? instance->find<T>() : nullptr);
  }
  // Does nothing for an instance that was returned already.
  void ReturnToPool(SceneObject& instance);

  void PreloadPool();  // Creates instances, so that the next spawn doesn't have to.
  void GrowPool();
  void InstantiateObjectInPool();
  void ClearPool();  // Destroys the unused instances. Those in use can still be returned.
  void ResetPoolStoragePosition();

 private:
  void Enqueue(SceneObject& instance, SceneObject& poolStorage);
  void ForgetDestroyed();

  std::deque<Ref<SceneObject>> _pool;
  int _growPoolBy;
  Ref<const SceneObject> _objectToPool;
  Ref<SceneObject> _poolStorage;
  Keep _keepsPosition;
  std::function<void(SceneObject&)> _initializePooledInstance;
};

}  // namespace Tessarin
