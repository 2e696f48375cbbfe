/*
 * Hands out one shared pool per template, and creates pools and their holders on demand. Pools are
 * found by the template's id and holders by its name, so two templates with equal names have
 * separate pools below one holder.
 */
#include "Utilities/Pooling/GameObjectPoolerAsset.h"

#include "Utilities/Pooling/GameObjectPooler.h"

template struct reflect::Class<Tessarin::GameObjectPoolerAsset, engine::Asset>;

namespace Tessarin {

void GameObjectPoolerAsset::Teardown() {
  ClearAllPoolers();
  _poolParentByPrefabName.clear();
}

void GameObjectPoolerAsset::ClearAllPoolers() {
  // Only the asset's own pointers are dropped. The holders stay known, and the next pool for the
  // same template uses them again.
  for (const auto& [_, pooler] : std::exchange(_poolsByPrefab, {})) pooler->ClearPool();
}

std::shared_ptr<GameObjectPooler> GameObjectPoolerAsset::GetGameObjectPooler(
    const SceneObject& objectToPool) {
  auto& pooler = _poolsByPrefab[objectToPool.id()];
  // A pool can outlive its holder, for example when a scene ends. It could create nothing more, so
  // a new one takes its place.
  if (!pooler || !pooler->GetParent())
    pooler = std::make_shared<GameObjectPooler>(GetOrCreatePoolParent(objectToPool.name()), objectToPool, 1,
                                                Keep::Local, false);
  return pooler;
}

SceneObject& GameObjectPoolerAsset::GetOrCreatePoolParent(const std::string& prefabName) {
  auto& parent = _poolParentByPrefabName[prefabName];
  if (!parent || parent->beingDestroyed()) {
    const std::string name = prefabName + "-Pool";
    parent = _root ? &_root->addChild(name) : &SceneObject::create(name);
  }
  return *parent;
}

}  // namespace Tessarin
