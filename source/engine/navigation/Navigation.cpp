/*
 * Answers each query on the mesh of the filter's agent kind, passing the area mask on.
 */
#include "engine/navigation/Navigation.h"

#include <limits>

#include "engine/navigation/NavSurface.h"

namespace engine::Navigation {

bool findPath(Vec3 from, Vec3 to, const NavFilter& filter, NavPath& path) {
  // Cleared first, so that a missing mesh leaves no corners of an earlier path.
  path.clear();
  const NavMesh* mesh = NavSurface::meshOf(filter.agentKind);
  return mesh && mesh->findPath(from, to, filter.areaMask, path);
}

NavRay cast(Vec3 from, Vec3 to, const NavFilter& filter) {
  const NavMesh* mesh = NavSurface::meshOf(filter.agentKind);
  // The infinity stands in where no mesh could measure anything.
  if (!mesh) return {true, {from.x, 0, from.z}, std::numeric_limits<float>::infinity()};
  return mesh->cast(from, to, filter.areaMask);
}

std::optional<Vec3> nearestPoint(Vec3 position, float radius, const NavFilter& filter) {
  const NavMesh* mesh = NavSurface::meshOf(filter.agentKind);
  return mesh ? mesh->nearestPoint(position, radius, filter.areaMask) : std::nullopt;
}

}  // namespace engine::Navigation
