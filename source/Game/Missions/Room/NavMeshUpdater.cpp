/*
 * Updates a room's navigation surfaces when a navigation volume is switched. Requests set a shared
 * flag, and one task at a time works until the flag stays clear. A failed update ends that task,
 * and the next request starts a new one.
 */
#include "Game/Missions/Room/NavMeshUpdater.h"

#include "Game/Missions/Room/NavMeshBaker.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/navigation/NavVolume.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::NavMeshUpdater, engine::Component, Tessarin::NavMeshUpdaterFields>;

namespace Tessarin {

void NavMeshUpdater::onCreated() {
  LinkRequired(*this, _navMeshBaker, "_navMeshBaker");
  NavVolume::onSwitched.add(this, &NavMeshUpdater::HandleVolumeSwitched);
  OnAwoken(*this);
}

void NavMeshUpdater::onUpdate() {
  if (_stressTest) Refresh();
}

void NavMeshUpdater::HandleVolumeSwitched(NavVolume&) {
  if (activeAndEnabled()) Refresh();
}

void NavMeshUpdater::Refresh() {
  // Set before the check, so a running task sees the request and goes round once more.
  _wasAnyRefreshRequestedDuringRefresh = true;
  if (!_refreshTask || _refreshTask->done()) Catch(*(_refreshTask = RefreshAsync()));
}

Task<> NavMeshUpdater::RefreshAsync() {
  while (_wasAnyRefreshRequestedDuringRefresh) {
    co_await nextFrame();
    // Cleared after the wait and before the updates: requests of one frame are combined, and those
    // made during the updates cause another round.
    _wasAnyRefreshRequestedDuringRefresh = false;
    // A copy, because the loop is suspended between surfaces.
    const List<Ref<NavSurface>> surfaces = _navMeshBaker->GetSurfaces();
    for (const Ref<NavSurface>& surface : surfaces) {
      if (!surface) continue;
      const Operation<bool> update = surface->update();
      co_await update.ended();
      if (update.status() == OperationStatus::Failed) throw Error(update.error());
    }
  }
}

}  // namespace Tessarin
