#pragma once
#include <deque>

#include "engine/scene/SceneObject.h"

namespace Tessarin {

// Lends out instances of one object template, for what comes and goes often: damage numbers, effects, entries
// of lists. Idle instances wait below a holder, first in, first out; new ones are made when none is left.
//
//   GameObjectPooler numbers(damageNumber, {.InitialCount = 10});
//   auto& label = numbers.SpawnFromPool<Label>(&canvas);
//   …
//   numbers.ReturnToPool(label.object());               or its Poolable does it: ReturnToPool()
//
// Instances come back as their last user left them; only parent, switch and what SpawnFromPool is given are set.
// When the holder is destroyed, with its scene for example, no more instances are made, and what is returned is
// destroyed.
class GameObjectPooler : public Tracked {
 public:
  struct Options {
    int InitialCount = 0;
    SceneObject* PoolStorageParent = nullptr;  // of the holder; null: it is a root of the active scene
    int GrowPoolBy = 1;                        // instances made at a time, at least 1
    Keep KeepsPosition = Keep::World;          // whenever an instance gets another parent
    std::function<void(SceneObject&)> InitializePooledInstance;  // called for each that the pool makes
  };
  // Makes a holder of its own, switched off and called "<template>-Pool".
  GameObjectPooler(const SceneObject& objectToPool, Options options);
  // Keeps its instances below an object that is there already. While that is switched on, idle ones can be seen.
  GameObjectPooler(SceneObject& poolStorage, const SceneObject& objectToPool, int growPoolBy,
                   Keep keepsPosition, bool keepPoolActive,
                   std::span<SceneObject* const> initialObjectsInPool = {});

  // The holder; none once it is being destroyed.
  SceneObject* GetParent() const;

  // Makes an object from elsewhere an idle instance.
  void RegisterInstance(SceneObject& instance);
  void RegisterInstances(std::span<SceneObject* const> instances);  // Null entries are skipped.

  // None when the holder is gone and no instance is left. Without a parent it becomes a root.
  SceneObject* SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                             std::optional<Vec3> localScale = {});
  // The instance's component; throws when there is none.
  template <class T>
  T& SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                   std::optional<Vec3> localScale = {}) {
    const SceneObject* instance = SpawnFromPool(parent, active, localPosition, localScale);
    return *Ref<T>(instance ? instance->find<T>() : nullptr);
  }
  // An instance that is idle already stays so.
  void ReturnToPool(SceneObject& instance);

  void PreloadPool();  // so that the next spawn need not make any
  void GrowPool();
  void InstantiateObjectInPool();
  void ClearPool();  // destroys the idle instances; those handed out can still come back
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
