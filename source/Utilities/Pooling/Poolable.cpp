/*
 * Sends an instance back to the pool that was set with SetPooler, and destroys the object when it
 * has no pool or no Poolable.
 */
#include "Utilities/Pooling/Poolable.h"

#include "Utilities/Pooling/GameObjectPooler.h"

template struct reflect::Class<Tessarin::Poolable, engine::Component>;

namespace Tessarin {

void Poolable::SetPooler(GameObjectPooler& pooler) { _pooler = &pooler; }

void Poolable::ReturnToPool() {
  if (_pooler)
    _pooler->ReturnToPool(object());
  else
    object().destroy();
}

void ReturnToPoolOrDestroy(SceneObject& object) {
  if (auto* poolable = object.find<Poolable>())
    poolable->ReturnToPool();
  else
    object.destroy();
}

}  // namespace Tessarin
