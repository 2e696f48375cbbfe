#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"
#include "Game/Presentation/CulledVfxBehaviour.h"
#include "engine/camera/VisibilityGroup.h"

namespace Tessarin {

// Shows a room's ambient effects only where they are visible. The mission creates it before the room is
// loaded, and initialises it when the weather has been applied.
class CulledVfxCollectionController final : public BridgedComponentCollectionController<CulledVfxBehaviour> {
 public:
  CulledVfxCollectionController(Ref<AssetReferencePoolsController> assetReferencePoolsController,
                                Ref<BridgedComponentDispatcher> dispatcher);

  // Uses the present effects and their positions: those that are added later are ignored, and the visible
  // area of one that moves is not updated. Effects that can't be loaded are logged and left out.
  Task<> InitializeAsync(Ref<Camera> targetCamera,
                         std::function<void(SceneObject&)> initializePooledVfxInstance);
  void Dispose() override;

 private:
  void HandleCullingGroupStateChanged(int index, bool hasBecomeVisible);
  void ForgetMarkersOf(const AssetReference& effect);

  Ref<AssetReferencePoolsController> _assetReferencePoolsController;
  std::unique_ptr<VisibilityGroup> _cullingGroup;
  std::vector<Ref<CulledVfxBehaviour>> _culledVfxBehaviours;  // In the order of the culling group's spheres.
  bool _isDisposed = false;
};

}  // namespace Tessarin
