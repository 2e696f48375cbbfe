/*
 * Turns a room's effect markers into bounding spheres and passes each change of a sphere's
 * visibility to the marker with the same index. InitializeAsync hands the markers the pools,
 * preloads the distinct effects one after another and creates the culling group only then, so no
 * change is reported before the preloads have ended. A marker whose effect fails to load becomes
 * null in the list.
 */
#include "Game/Presentation/CulledVfxCollectionController.h"

#include "Game/Presentation/AssetReferencePoolsController.h"
#include "engine/camera/Camera.h"

namespace Tessarin {

CulledVfxCollectionController::CulledVfxCollectionController(
    Ref<AssetReferencePoolsController> assetReferencePoolsController,
    Ref<BridgedComponentDispatcher> dispatcher)
    : BridgedComponentCollectionController(std::move(dispatcher)),
      _assetReferencePoolsController(std::move(assetReferencePoolsController)) {}

Task<> CulledVfxCollectionController::InitializeAsync(
    Ref<Camera> targetCamera, std::function<void(SceneObject&)> initializePooledVfxInstance) {
  _culledVfxBehaviours = GetItems();
  std::vector<VisibilityGroup::Sphere> spheres;
  std::vector<AssetReference> effects;
  for (const Ref<CulledVfxBehaviour>& marker : _culledVfxBehaviours) {
    marker->SetAssetReferencePoolsController(_assetReferencePoolsController);
    spheres.push_back({marker->transform().position(), marker->GetBoundingSphereRadius()});
    const AssetReference& effect = marker->GetVFXReference();
    // Two markers with the same effect lead to one preload. A marker without a valid reference
    // still has its sphere, which keeps the indexes equal.
    if (effect.valid() && std::ranges::count(effects, effect) == 0) effects.push_back(effect);
  }

  const PoolOptions pool{
      .InitialCount = 4, .GrowPoolBy = 1, .InitializePooledInstance = std::move(initializePooledVfxInstance)};
  for (const AssetReference& effect : effects) {
    // The player has paid for the mission already, so a missing decoration must not keep him out of it.
    try {
      co_await _assetReferencePoolsController->PreloadAsync(effect, pool);
    } catch (const Error&) {
      logError(std::current_exception(), "an ambient effect is left out");
      ForgetMarkersOf(effect);
    }
    // Dispose can run during the await and empties the marker list; a group made now from the full
    // list of spheres would report indexes that the list no longer has.
    if (_isDisposed) co_return;
  }

  _cullingGroup = std::make_unique<VisibilityGroup>(std::move(targetCamera), std::move(spheres));
  _cullingGroup->onChanged.add(this, &CulledVfxCollectionController::HandleCullingGroupStateChanged);
}

void CulledVfxCollectionController::ForgetMarkersOf(const AssetReference& effect) {
  // Erasing the marker instead would shift the later ones away from their spheres.
  for (Ref<CulledVfxBehaviour>& marker : _culledVfxBehaviours)
    if (marker && marker->GetVFXReference() == effect) marker = nullptr;
}

void CulledVfxCollectionController::HandleCullingGroupStateChanged(int index, bool hasBecomeVisible) {
  if (CulledVfxBehaviour* marker = _culledVfxBehaviours[static_cast<std::size_t>(index)].get())
    marker->HandleCullingGroupEvent(hasBecomeVisible);
}

void CulledVfxCollectionController::Dispose() {
  BridgedComponentCollectionController::Dispose();
  _isDisposed = true;
  // The group goes first, because its events index the list that is cleared next.
  _cullingGroup.reset();
  _culledVfxBehaviours.clear();
}

}  // namespace Tessarin
