#pragma once
#include "engine/navigation/NavPath.h"
#include "engine/navigation/NavPlan.h"

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace engine {

struct NavTile;
struct NavTileGrid;

// A position counts as on the mesh when it is this near. The ends of paths and agents are moved there.
inline constexpr float navReach = 1;

struct NavRay {
  bool stopped = false;  // Whether an edge of the mesh stopped the ray.
  Vec3 position;         // Where the ray ended.
  float distance = 0;    // Infinite when the ray starts off the mesh.
};

// The ground on which one kind of agent can walk. It is flat: heights are ignored, and all results have
// height 0. A mask has the bit 1 << area for each area that may be entered. Game code uses Navigation
// instead.
class NavMesh {
 public:
  // The grid may be empty. Throws when it has too many areas or polygons.
  explicit NavMesh(const NavTileGrid& grid);
  ~NavMesh();

  // First moves both ends to the mesh, by at most 1. Returns false, and no corners, when there is no way at
  // all.
  bool findPath(Vec3 from, Vec3 to, std::uint32_t areaMask, NavPath& path) const;
  NavRay cast(Vec3 from, Vec3 to, std::uint32_t areaMask) const;
  // Whether a ray between the two is not stopped. The goal may lie on an edge.
  bool isClear(Vec3 from, Vec3 to, std::uint32_t areaMask) const;
  std::optional<Vec3> nearestPoint(Vec3 position, float radius, std::uint32_t areaMask) const;
  // Returns where a step ends that slides along edges.
  Vec3 slide(Vec3 from, Vec3 to, std::uint32_t areaMask) const;
  // The same for somebody who is steered, and can't search for a way: he also gets past the teeth and nooks of an edge,
  // at the speed that a smooth one would leave him. Only what he heads for straight on stops him.
  Vec3 slidePast(Vec3 from, Vec3 to, std::uint32_t areaMask) const;

 private:
  struct Place {
    std::uint32_t polygon = 0;  // 0 for none.
    Vec3 position;
  };
  void addTile(const NavTileGrid& grid, int column, int row, const NavTile& tile);
  unsigned short flagFor(int area);

  void enter(std::uint32_t areaMask) const;  // Sets the filter for the functions below.
  Place placeNear(Vec3 position, float radius) const;
  NavRay castFrom(const Place& start, Vec3 goal) const;
  Vec3 slideFrom(const Place& start, Vec3 goal) const;
  std::optional<Vec3> wayPast(const Place& start, Vec3 direction) const;
  bool reaches(Vec3 from, Vec3 to) const;
  void search(const Place& start, const Place& end, NavPath& path) const;
  Place nearestSearchedPlace(Vec3 goal) const;
  void cutCorners(std::vector<Vec3>& corners) const;

  std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
  std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query_;  // Null for an empty mesh.
  std::unique_ptr<dtQueryFilter> filter_;
  std::vector<int> flaggedAreas_;  // The area for which each flag of the polygons stands.
};

}  // namespace engine
