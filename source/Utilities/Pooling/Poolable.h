#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

class GameObjectPooler;

// Stands on every instance of a pool and knows the way back.
class Poolable : public Component {
 public:
  void SetPooler(GameObjectPooler& pooler);
  // Without a pool, or after its end, the object is destroyed.
  void ReturnToPool();

 private:
  Ref<GameObjectPooler> _pooler;
};

// For an object that may or may not have come from a pool.
void ReturnToPoolOrDestroy(SceneObject& object);

}  // namespace Tessarin
