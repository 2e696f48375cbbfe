#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class GameObjectPooler;

// A component on every instance of a pool, with which the instance can be returned.
class Poolable : public Component {
 public:
  void SetPooler(GameObjectPooler& pooler);
  // Without a pool, or when the pool is gone, the object is destroyed.
  void ReturnToPool();

 private:
  Ref<GameObjectPooler> _pooler;
};

// For an object that may come from a pool or not.
void ReturnToPoolOrDestroy(SceneObject& object);

}  // namespace Tessarin
