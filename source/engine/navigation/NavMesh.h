#pragma once
#include "engine/navigation/NavPath.h"

class dtNavMesh;
class dtNavMeshQuery;
class dtQueryFilter;

namespace engine {

// The areas of a mesh are numbers from 0 to 31. 0 is ordinary ground; nobody walks on this one, and it wins
// over all others.
inline constexpr int navAreaNotWalkable = 1;

// A convex quadrangle on the ground.
struct NavShape {
  std::array<Vec3, 4> corners;
  int area = 0;
};

// What a mesh is made from.
struct NavPlan {
  std::vector<NavShape> ground;
  std::vector<NavShape> changes;  // These shapes give the ground another area type; the last one wins.
  float agentRadius = 0.5f;       // The distance that the mesh keeps from edges and obstacles.
  float voxelSize = 1 / 15.f;     // The precision of the mesh's edges.
};

struct NavRay {
  bool stopped = false;  // Whether an edge of the mesh stopped the ray.
  Vec3 position;         // where it ended
  float distance = 0;    // infinite when it starts off the mesh
};

// Where one kind of agent can walk. It is flat: heights are ignored, and every answer has height 0. A mask has
// the bit 1 << area for each area that may be entered. Game code asks through Navigation.
class NavMesh {
 public:
  explicit NavMesh(const NavPlan& plan);  // may be empty; throws ArgumentError when the plan can't be used
  ~NavMesh();

  // Both ends are first moved to the mesh, by at most 1. False and no corners when there is no way at all.
  bool findPath(Vec3 from, Vec3 to, std::uint32_t areaMask, NavPath& path) const;
  NavRay cast(Vec3 from, Vec3 to, std::uint32_t areaMask) const;
  std::optional<Vec3> nearestPoint(Vec3 position, float radius, std::uint32_t areaMask) const;
  // Where a step ends that slides along edges.
  Vec3 slide(Vec3 from, Vec3 to, std::uint32_t areaMask) const;

 private:
  struct Place {
    std::uint32_t polygon = 0;  // 0: none
    Vec3 position;
  };
  Place placeNear(Vec3 position, float radius) const;
  void enter(std::uint32_t areaMask) const;

  std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh_;
  std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query_;  // none for an empty mesh
  std::unique_ptr<dtQueryFilter> filter_;
  mutable std::uint32_t entered_ = 0;  // the mask that the polygons' flags stand for
};

}  // namespace engine
