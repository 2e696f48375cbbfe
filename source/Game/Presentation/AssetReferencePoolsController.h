#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Pooling/GameObjectPooler.h"

namespace Tessarin {

// The call that makes a template's pool decides its size; later calls don't change it.
struct PoolOptions {
  int InitialCount = 4;
  int GrowPoolBy = 1;
  std::function<void(SceneObject&)> InitializePooledInstance;
};

struct InstanceOptions {
  int InitialCount = 4;  // This and GrowPoolBy count only when the pool has to be made.
  int GrowPoolBy = 1;
  bool IsActiveOnSpawn = true;
  Ref<Transform> Parent;
  std::optional<Vec3> LocalPosition;
  std::optional<Vec3> LocalScale;
};

// One pool for each object template that is asked for by its key: effects, projectiles, telegraphs. A mission and
// the world map each own one, and end it with ReleaseAssets() and Dispose().
//
//   const Ref<SceneObject> shell = co_await pools->GetInstanceAsync(reference, {.IsActiveOnSpawn = false});
//
// Once a pool exists the tasks are done inside the call. An instance goes back through its Poolable.
class AssetReferencePoolsController final : public Service, public IDisposable {
 public:
  explicit AssetReferencePoolsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                         Ref<Transform> poolStorageParent = {});

  // A template that can't be loaded fails the task with NotFoundError, and the next call tries again.
  Task<> PreloadAsync(std::string key, PoolOptions options = {});
  Task<> PreloadAsync(const AssetReference& reference, PoolOptions options = {});

  // None when the parent was destroyed, or the assets were released, while the template was loading.
  Task<Ref<SceneObject>> GetInstanceAsync(std::string key, InstanceOptions options = {});
  Task<Ref<SceneObject>> GetInstanceAsync(const AssetReference& reference, InstanceOptions options = {});

  // An active instance at a world position. It looks along `forward`, or else as its parent does.
  Task<Ref<SceneObject>> SetupInstanceAsync(AssetReference reference, Ref<Transform> parent, Vec3 position,
                                            std::optional<Vec3> forward = {});

  void ReleaseAssets();  // Instances that are handed out stay.
  void Dispose() override;

 private:
  struct Containers {
    std::shared_ptr<IAddressableOperation<Ref<SceneObject>>> LoadOperation;
    std::unique_ptr<GameObjectPooler> Pooler;
  };

  std::shared_ptr<AssetLoaderController> _assetLoaderController;
  Ref<Transform> _poolStorageParent;
  std::shared_ptr<ILoadingContext> _context;
  std::map<std::string, Containers, std::less<>> _containers;
  bool _areAssetsReleased = false;
  bool _isValueDisposed = false;
};

}  // namespace Tessarin
