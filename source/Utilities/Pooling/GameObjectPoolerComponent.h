#pragma once
#include "Utilities/Pooling/GameObjectPooler.h"
#include "Utilities/Pooling/GameObjectPoolerAsset.h"
#include "Utilities/Pooling/Poolable.h"

namespace Tessarin {

struct GameObjectPoolerComponentFields {
  std::int32_t _growPoolBy = 1;
  Ref<Poolable> _objectToPool;  // A component on the top object of the template.
  bool _keepsWorldPosition = true;
  bool _keepPoolActive = false;
  // Has the pool. When it is null, the component has a pool of its own.
  Ref<GameObjectPoolerAsset> _sharedGameObjectPoolerAsset;
};

// An authored pool. Its own object is the holder, and is switched off unless it has to stay active. Children
// with a Poolable are the first instances.
class GameObjectPoolerComponent : public Component, GameObjectPoolerComponentFields {
 public:
  // Creates the pool. Further calls do nothing. It is called by itself when the object is first active or the
  // pool is first used; call it earlier to hide the authored instances.
  void Initialize();
  GameObjectPooler& GetGameObjectPooler() {
    Initialize();
    return *_pooler;
  }

  // See GameObjectPooler.
  SceneObject* SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                             std::optional<Vec3> localScale = {}) {
    return GetGameObjectPooler().SpawnFromPool(parent, active, localPosition, localScale);
  }
  template <class T>
  T& SpawnFromPool(SceneObject* parent, bool active = true, std::optional<Vec3> localPosition = {},
                   std::optional<Vec3> localScale = {}) {
    return GetGameObjectPooler().SpawnFromPool<T>(parent, active, localPosition, localScale);
  }
  void ReturnToPool(SceneObject& instance) { GetGameObjectPooler().ReturnToPool(instance); }
  void ClearPool() { GetGameObjectPooler().ClearPool(); }

 protected:
  void onCreated() override { Initialize(); }
  void validate() override;

 private:
  std::shared_ptr<GameObjectPooler> _pooler;
};

}  // namespace Tessarin
