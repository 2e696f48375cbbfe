#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/CulledVfxBehaviour.h"
#include "engine/camera/VisibilityGroup.h"

namespace Tessarin {

// Shows a room's ambient effects only where the camera looks. The mission makes it before the room loads, and
// initialises it once the weather is applied.
class CulledVfxCollectionController final : public BridgedComponentCollectionController<CulledVfxBehaviour> {
 public:
  CulledVfxCollectionController(Ref<AssetReferencePoolsController> assetReferencePoolsController,
                                Ref<BridgedComponentDispatcher> dispatcher);

  // Takes the markers as they stand now: later ones are not watched, and one that moves keeps its old sphere. An effect
  // that can't be loaded is logged, and its markers stay empty.
  Task<> InitializeAsync(Ref<Camera> targetCamera,
                         std::function<void(SceneObject&)> initializePooledVfxInstance);
  void Dispose() override;

 private:
  void HandleCullingGroupStateChanged(int index, bool hasBecomeVisible);
  void ForgetMarkersOf(const AssetReference& effect);

  Ref<AssetReferencePoolsController> _assetReferencePoolsController;
  std::unique_ptr<VisibilityGroup> _cullingGroup;
  std::vector<Ref<CulledVfxBehaviour>> _culledVfxBehaviours;  // In the order of the group's spheres.
  bool _isDisposed = false;
};

}  // namespace Tessarin
