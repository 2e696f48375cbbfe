#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class GameObjectPooler;

// Shares one pool for each object template among all scenes of a session, which says where they stand with
// Initialize and lets go of them with Teardown. States that end call ClearAllPoolers.
class GameObjectPoolerAsset : public Asset {
 public:
  void Initialize(SceneObject* root) { _root = root; }  // null: the pools stand in the active scene
  void Teardown();
  void ClearAllPoolers();

  // Whoever keeps it can go on using it after ClearAllPoolers.
  std::shared_ptr<GameObjectPooler> GetGameObjectPooler(const SceneObject& objectToPool);

 private:
  SceneObject& GetOrCreatePoolParent(const std::string& prefabName);

  Ref<SceneObject> _root;
  std::map<std::string, Ref<SceneObject>> _poolParentByPrefabName;  // templates of the same name share one
  std::map<int, std::shared_ptr<GameObjectPooler>> _poolsByPrefab;  // by the template's id()
};

}  // namespace Tessarin
