#pragma once
#include <stop_token>

#include "Core/Bridge/BridgedComponent.h"
#include "engine/assets/AssetReference.h"

namespace Tessarin {

class AssetReferencePoolsController;

struct CulledVfxBehaviourFields {
  AssetReference _vfxReference;
  float _boundingSphereRadius = 1;  // Metres.
};

// Marks where an ambient effect belongs. It holds a pooled instance only while the camera sees the place, which the
// CulledVfxCollectionController tells it.
class CulledVfxBehaviour : public BridgedComponent, CulledVfxBehaviourFields {
 public:
  const AssetReference& GetVFXReference() const { return _vfxReference; }
  float GetBoundingSphereRadius() const { return _boundingSphereRadius; }

  // Nothing is spawned before the mission has pools.
  const Ref<AssetReferencePoolsController>& GetAssetReferencePoolsController() const { return _pools; }
  void SetAssetReferencePoolsController(Ref<AssetReferencePoolsController> pools) {
    _pools = std::move(pools);
  }

  void HandleCullingGroupEvent(bool hasBecomeVisible);
  void ReturnVfxToPool();  // Also cancels a spawn that is under way.

 protected:
  void onDestroyed() override;

 private:
  // It is static so that it outlives the marker, and can still give back an instance that arrives too late.
  static Task<> InstantiateVfxFromPoolAsync(Ref<CulledVfxBehaviour> marker, std::stop_token cancellation);

  Ref<AssetReferencePoolsController> _pools;
  std::stop_source _vfxLoadingCancellationSource{std::nostopstate};
  Ref<SceneObject> _vfxInstance;
};

}  // namespace Tessarin
