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

// The place of an ambient effect. It has an instance from the pools only while the place is visible. The
// CulledVfxCollectionController reports when that changes.
class CulledVfxBehaviour : public BridgedComponent, CulledVfxBehaviourFields {
 public:
  const AssetReference& GetVFXReference() const { return _vfxReference; }
  float GetBoundingSphereRadius() const { return _boundingSphereRadius; }

  // Nothing is spawned while this is null.
  const Ref<AssetReferencePoolsController>& GetAssetReferencePoolsController() const { return _pools; }
  void SetAssetReferencePoolsController(Ref<AssetReferencePoolsController> pools) {
    _pools = std::move(pools);
  }

  void HandleCullingGroupEvent(bool hasBecomeVisible);
  void ReturnVfxToPool();  // Also cancels a spawn that is still loading.

 protected:
  void onDestroyed() override;

 private:
  // Static because it must outlive the component, to return an instance that arrives too late.
  static Task<> InstantiateVfxFromPoolAsync(Ref<CulledVfxBehaviour> marker, std::stop_token cancellation);

  Ref<AssetReferencePoolsController> _pools;
  std::stop_source _vfxLoadingCancellationSource{std::nostopstate};
  Ref<SceneObject> _vfxInstance;
};

}  // namespace Tessarin
