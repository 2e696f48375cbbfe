#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

class GameObjectPooler;

// Shares one pool for each object template among all scenes of a session. The session sets the parent of the
// pools with Initialize(), and releases them with Teardown(). States call ClearAllPoolers() when they end.
class GameObjectPoolerAsset : public Asset {
 public:
  void Initialize(SceneObject* root) { _root = root; }  // With null, the pools are in the active scene.
  void Teardown();
  void ClearAllPoolers();

  // The caller may keep the pool. It still works after ClearAllPoolers().
  std::shared_ptr<GameObjectPooler> GetGameObjectPooler(const SceneObject& objectToPool);

 private:
  SceneObject& GetOrCreatePoolParent(const std::string& prefabName);

  Ref<SceneObject> _root;
  std::map<std::string, Ref<SceneObject>> _poolParentByPrefabName;  // Templates with the same name share one.
  std::map<int, std::shared_ptr<GameObjectPooler>> _poolsByPrefab;  // By the template's id().
};

}  // namespace Tessarin
