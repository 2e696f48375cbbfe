#pragma once

namespace engine {
class NavVolume;
}

namespace Tessarin {

class NavMeshBaker;

struct NavMeshUpdaterFields {
  bool _stressTest = false;  // Asks for a refresh in every frame.
};

// Keeps a room's navigation meshes true to its scene: whenever a NavVolume is switched, because a crate breaks or
// a gate opens, it rebuilds the surfaces of the NavMeshBaker beside it, one after the other. However many requests
// come during a refresh, one more refresh serves them all.
class NavMeshUpdater : public Component, NavMeshUpdaterFields {
 public:
  static inline Event<NavMeshUpdater&> OnAwoken;

  void Refresh();  // It begins in the next frame, so that the changes of this one share it.

 protected:
  void onCreated() override;
  void onEnabled() override { Refresh(); }
  void onUpdate() override;

 private:
  void HandleVolumeSwitched(NavVolume&);
  Task<> RefreshAsync();

  Ref<NavMeshBaker> _navMeshBaker;
  std::optional<Task<>> _refreshTask;
  bool _wasAnyRefreshRequestedDuringRefresh = false;
};

}  // namespace Tessarin
