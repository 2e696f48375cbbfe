#pragma once
#include "engine/navigation/NavMesh.h"

namespace engine {

// Who asks, and which areas may be entered: the bit 1 << area for each.
struct NavFilter {
  std::int32_t agentKind = 0;
  std::uint32_t areaMask = ~0u;
};

// Questions to the navigation mesh. A scene gets one from a NavSurface and its NavVolumes; NavAgent walks on
// it. Positions are taken at height 0, and so are the answers. Without a mesh nothing is found.
namespace Navigation {

// Both ends are first moved to the mesh, by at most 1. True also for a partial path; otherwise it is left
// without corners.
bool findPath(Vec3 from, Vec3 to, const NavFilter& filter, NavPath& path);
// Straight along the mesh.
NavRay cast(Vec3 from, Vec3 to, const NavFilter& filter);
std::optional<Vec3> nearestPoint(Vec3 position, float radius, const NavFilter& filter);

}  // namespace Navigation
}  // namespace engine
