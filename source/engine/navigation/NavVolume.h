#pragma once
#include "engine/navigation/NavPlan.h"
#include "engine/reflection/List.h"
#include "engine/scene/Component.h"

namespace engine {

struct NavVolumeFields {
  Vec3 center, size{1, 1, 1};  // A box in the object's space; its height doesn't matter.
  int area = 0;                // 1 makes the volume an obstacle.
  // When true, the volume is ground itself; otherwise it changes the ground that it covers.
  bool ground = false;
  // The kinds of agents whose meshes it belongs to; when it is absent, all of them.
  List<std::int32_t> agentKinds;
};

// A part of a scene from which the navigation meshes are made: ground, an obstacle, or ground of another
// area. Changes take effect when the surfaces are updated.
class NavVolume : public Component, public NavVolumeFields {
 public:
  NavShape shape() const;
  bool affects(std::int32_t agentKind) const;

  // Raised when a volume has been enabled or disabled, itself or with its object, so that somebody can update
  // the surfaces.
  static inline Event<NavVolume&> onSwitched;

 protected:
  void onEnabled() override { onSwitched(*this); }
  void onDisabled() override { onSwitched(*this); }
};

}  // namespace engine
