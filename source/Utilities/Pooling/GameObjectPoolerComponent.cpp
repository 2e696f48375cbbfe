/*
 * Sets up the pool once, either the one that the shared asset gives for the template or one of its
 * own, and hands it the authored children that have a Poolable.
 */
#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::GameObjectPoolerComponent, engine::Component,
                               Tessarin::GameObjectPoolerComponentFields>;

namespace Tessarin {

void GameObjectPoolerComponent::Initialize() {
  if (_pooler) return;
  const SceneObject& objectToPool = _objectToPool->object();
  std::vector<SceneObject*> instances = object().children();
  std::erase_if(instances, [](const SceneObject* child) { return !child->find<Poolable>(); });
  // With a shared asset, the component's settings for growth, world position and staying active
  // are not passed on. They only count for a pool of its own, whose holder is this object.
  _pooler = _sharedGameObjectPoolerAsset
                ? _sharedGameObjectPoolerAsset->GetGameObjectPooler(objectToPool)
                : std::make_shared<GameObjectPooler>(object(), objectToPool, _growPoolBy,
                                                     _keepsWorldPosition ? Keep::World : Keep::Local,
                                                     _keepPoolActive);
  _pooler->RegisterInstances(instances);
}

void GameObjectPoolerComponent::validate() {
  if (!_objectToPool) logError("The pool \"" + object().name() + "\" has no object to pool", this);
}

}  // namespace Tessarin
