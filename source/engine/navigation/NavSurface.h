#pragma once
#include "engine/assets/Operation.h"
#include "engine/navigation/NavBaker.h"
#include "engine/navigation/NavMesh.h"
#include "engine/scene/Component.h"

namespace engine {

struct NavSurfaceFields {
  std::int32_t agentKind = 0;
  float agentRadius = 0.5f;
  float voxelSize = 1 / 15.f;
};

// Makes the navigation mesh of one kind of agent from the active NavVolumes of its scene, when it is enabled
// and at each update. When several surfaces are for the same kind, the one that was enabled last counts.
class NavSurface : public Component, public NavSurfaceFields {
 public:
  // Ends in the next frame, and bakes only the tiles around what has changed. When it fails, the old mesh
  // stays.
  Operation<bool> update();

  // Returns null without a surface. The mesh is valid until the next change.
  static const NavMesh* meshOf(std::int32_t kind);
  static int changes() noexcept { return changes_; }  // Counts the changes of all meshes.
  static inline bool collectsStaticSources = true;    // Only remembered for the game.

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  void build();

  NavBaker baker_;
  std::unique_ptr<NavMesh> mesh_;
  static inline std::vector<NavSurface*> enabled_;
  static inline int changes_ = 0;
};

}  // namespace engine
