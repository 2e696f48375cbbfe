#pragma once

namespace engine {
class NavVolume;
}

namespace Tessarin {

class NavMeshBaker;

struct NavMeshUpdaterFields {
  bool _stressTest = false;  // Requests an update in each frame.
};

// Updates a room's navigation meshes when a NavVolume is enabled or disabled, because a crate breaks or a
// gate opens. It rebuilds the surfaces of the NavMeshBaker on the same object, one after the other. If any
// requests arrive during an update, a single further update follows.
class NavMeshUpdater : public Component, NavMeshUpdaterFields {
 public:
  static inline Event<NavMeshUpdater&> OnAwoken;

  void Refresh();  // The update starts in the next frame, so that it includes all changes of this frame.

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
