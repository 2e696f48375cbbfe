#pragma once
#include "engine/navigation/NavMesh.h"

namespace engine {

// The kind of agent, and the areas that it may enter: the bit 1 << area for each.
struct NavFilter {
  std::int32_t agentKind = 0;
  std::uint32_t areaMask = ~0u;
};

// Queries on the navigation mesh. A scene gets a mesh from a NavSurface and its NavVolumes; a NavAgent walks
// on it. Heights are ignored, and all results have height 0. Without a mesh nothing is found.
namespace Navigation {

// First moves both ends to the mesh, by at most 1. Also returns true for a partial path. When it returns
// false, the path has no corners.
bool findPath(Vec3 from, Vec3 to, const NavFilter& filter, NavPath& path);
// Follows a straight line along the mesh until an edge stops it.
NavRay cast(Vec3 from, Vec3 to, const NavFilter& filter);
std::optional<Vec3> nearestPoint(Vec3 position, float radius, const NavFilter& filter);

}  // namespace Navigation
}  // namespace engine
