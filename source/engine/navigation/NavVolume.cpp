/*
 * Flattens a volume's box to a four-cornered outline in world space and decides which agent kinds
 * it concerns.
 */
#include "engine/navigation/NavVolume.h"

#include "engine/scene/Transform.h"

template struct reflect::Class<engine::NavVolume, engine::Component, engine::NavVolumeFields>;

namespace engine {

NavShape NavVolume::shape() const {
  const Vec3 half = size / 2;
  // Each corner passes through the transform separately, so the outline turns with its object.
  const auto corner = [&](float x, float z) { return transform().toWorld(center + Vec3{x, 0, z}); };
  return {
      {corner(-half.x, -half.z), corner(-half.x, half.z), corner(half.x, half.z), corner(half.x, -half.z)},
      area};
}

bool NavVolume::affects(std::int32_t agentKind) const {
  return !agentKinds.present() || std::ranges::count(agentKinds, agentKind) > 0;
}

}  // namespace engine
