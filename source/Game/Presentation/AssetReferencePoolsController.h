#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Utilities/Pooling/GameObjectPooler.h"

namespace Tessarin {

// Only the options of the first call for a template have an effect on its pool.
struct PoolOptions {
  int InitialCount = 4;
  int GrowPoolBy = 1;
  std::function<void(SceneObject&)> InitializePooledInstance;
};

struct InstanceOptions {
  int InitialCount = 4;  // This and GrowPoolBy are used only when the pool is created.
  int GrowPoolBy = 1;
  bool IsActiveOnSpawn = true;
  Ref<Transform> Parent;
  std::optional<Vec3> LocalPosition;
  std::optional<Vec3> LocalScale;
};

// Pools for objects that are requested by the keys of their templates, such as effects, projectiles and
// foreshadows. A mission and the world map each own one of these controllers. At the end, call
// ReleaseAssets() and Dispose().
//
//   const Ref<SceneObject> shell = co_await pools->GetInstanceAsync(reference, {.IsActiveOnSpawn = false});
//
// If the pool exists, the task completes within the call. To return an instance, use its Poolable.
class AssetReferencePoolsController final : public Service, public IDisposable {
 public:
  explicit AssetReferencePoolsController(std::shared_ptr<AssetLoaderController> assetLoaderController,
                                         Ref<Transform> poolStorageParent = {});

  // If the template can't be loaded, the task fails with NotFoundError, and the next call tries again.
  Task<> PreloadAsync(std::string key, PoolOptions options = {});
  Task<> PreloadAsync(const AssetReference& reference, PoolOptions options = {});

  // Returns null if the parent was destroyed or the assets were released while the template was loading.
  Task<Ref<SceneObject>> GetInstanceAsync(std::string key, InstanceOptions options = {});
  Task<Ref<SceneObject>> GetInstanceAsync(const AssetReference& reference, InstanceOptions options = {});

  // Returns an active instance at a position in the world. It faces along `forward`, or in its parent's
  // direction if there is none.
  Task<Ref<SceneObject>> SetupInstanceAsync(AssetReference reference, Ref<Transform> parent, Vec3 position,
                                            std::optional<Vec3> forward = {});

  void ReleaseAssets();  // Instances in use are kept.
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
