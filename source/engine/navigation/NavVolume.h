#pragma once
#include "engine/navigation/NavPlan.h"
#include "engine/reflection/List.h"
#include "engine/scene/Component.h"

namespace engine {

struct NavVolumeFields {
  Vec3 center, size{1, 1, 1};  // A box in the object's space; its height doesn't matter.
  int area = 0;                // 1 makes it an obstacle
  // When true, the volume is ground itself; otherwise it changes the ground that it covers.
  bool ground = false;
  List<std::int32_t> agentKinds;  // The kinds whose meshes it belongs to. When it is absent, all.
};

// A piece of a scene that the navigation meshes are made from: ground, an obstacle, or a stretch of another
// area. A change of it shows when the surfaces are updated.
class NavVolume : public Component, public NavVolumeFields {
 public:
  NavShape shape() const;
  bool affects(std::int32_t agentKind) const;

  // A volume has been enabled or disabled, by its own switch or its object's. For whoever updates the surfaces.
  static inline Event<NavVolume&> onSwitched;

 protected:
  void onEnabled() override { onSwitched(*this); }
  void onDisabled() override { onSwitched(*this); }
};

}  // namespace engine
