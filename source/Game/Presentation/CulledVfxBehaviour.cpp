/*
 * Borrows an effect from a pool while the marker is visible, and gives it back when it no longer
 * is. Each visibility event first cancels the load in progress and returns the current instance,
 * so a marker holds at most one. An instance that arrives after its cancellation goes straight
 * back.
 */
#include "Game/Presentation/CulledVfxBehaviour.h"

#include "Game/Presentation/AssetReferencePoolsController.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Pooling/Poolable.h"

template struct reflect::Class<Tessarin::CulledVfxBehaviour, Tessarin::BridgedComponent,
                               Tessarin::CulledVfxBehaviourFields>;

namespace Tessarin {

void CulledVfxBehaviour::HandleCullingGroupEvent(bool hasBecomeVisible) {
  ReturnVfxToPool();
  if (!hasBecomeVisible) return;
  // A stop request can't be undone, so each load needs a new source.
  _vfxLoadingCancellationSource = std::stop_source();
  forget(InstantiateVfxFromPoolAsync(this, _vfxLoadingCancellationSource.get_token()));
}

Task<> CulledVfxBehaviour::InstantiateVfxFromPoolAsync(Ref<CulledVfxBehaviour> marker,
                                                       std::stop_token cancellation) {
  // The marker may be destroyed during an await, so it is tested again after each one.
  const auto isWanted = [&] { return marker && !cancellation.stop_requested(); };
  while (isWanted() && !marker->_pools) co_await nextFrame();
  if (!isWanted()) co_return;

  const Ref<Transform> place = &marker->transform();
  const Ref<SceneObject> instance =
      co_await FxHelper::SpawnObjectAsync(marker->_vfxReference, place, place->position(), place->forward());
  if (!instance) co_return;
  if (isWanted()) {
    marker->_vfxInstance = instance;
    instance->transform().setLocalScale({1, 1, 1});
  } else {
    // If the marker is shown, hidden and shown again quickly, the first load ends here and the
    // second one fills _vfxInstance.
    ReturnToPoolOrDestroy(*instance);
  }
}

void CulledVfxBehaviour::ReturnVfxToPool() {
  _vfxLoadingCancellationSource.request_stop();
  // An effect that has ended by itself is back in its pool, and may serve another marker by now.
  const Ref<SceneObject> instance = std::exchange(_vfxInstance, nullptr);
  if (instance && instance->parent() == &object()) ReturnToPoolOrDestroy(*instance);
}

void CulledVfxBehaviour::onDestroyed() {
  BridgedComponent::onDestroyed();
  ReturnVfxToPool();
  _pools = nullptr;
}

}  // namespace Tessarin
