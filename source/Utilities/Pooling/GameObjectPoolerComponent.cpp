#include "Utilities/Pooling/GameObjectPoolerComponent.h"

template struct reflect::Class<Tessarin::GameObjectPoolerComponent, engine::Component,
                               Tessarin::GameObjectPoolerComponentFields>;

namespace Tessarin {

void GameObjectPoolerComponent::Initialize() {
  if (_pooler) return;
  const SceneObject& objectToPool = _objectToPool->object();
  const std::vector<SceneObject*> children = object().children();
  _pooler = _sharedGameObjectPoolerAsset
                ? _sharedGameObjectPoolerAsset->GetGameObjectPooler(objectToPool)
                : std::make_shared<GameObjectPooler>(object(), objectToPool, _growPoolBy,
                                                     _keepsWorldPosition ? Keep::World : Keep::Local,
                                                     _keepPoolActive);
  for (SceneObject* child : children)
    if (child->find<Poolable>()) _pooler->RegisterInstance(*child);
}

void GameObjectPoolerComponent::validate() {
  if (!_objectToPool) logError("The pool \"" + object().name() + "\" has no object to pool", this);
}

}  // namespace Tessarin
