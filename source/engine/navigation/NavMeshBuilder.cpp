/*
 * Turns a plan into the data of a single Detour tile that spans all its ground. The ground becomes
 * one flat layer of cells, shapes paint areas onto them, and Recast derives regions, contours and
 * polygons from what remains. Each of these steps reads the result of the one before, so their
 * order is fixed. A step that fails throws, and the owners free what was allocated until then.
 */
#include "engine/navigation/NavMeshBuilder.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/Recast.h>

#include <limits>

namespace engine {
namespace {

constexpr float maximumCells = 8192;  // along one side

void require(bool built) {
  if (!built) throw Error("The navigation mesh can't be built");
}

template <auto Free, class T>
auto owned(T* made) {
  require(made);
  return std::unique_ptr<T, decltype([](T* object) { Free(object); })>(made);
}

// Starts inverted, so that the first corner replaces both bounds. Without shapes it stays
// inverted, which is why buildNavTile returns early on empty ground.
struct Extent {
  float min[3]{std::numeric_limits<float>::max(), 0, std::numeric_limits<float>::max()};
  float max[3]{std::numeric_limits<float>::lowest(), 4 * navLevel, std::numeric_limits<float>::lowest()};
};

Extent extentOf(const std::vector<NavShape>& shapes) {
  Extent extent;
  for (const NavShape& shape : shapes)
    for (const Vec3 corner : shape.corners) {
      extent.min[0] = std::min(extent.min[0], corner.x);
      extent.min[2] = std::min(extent.min[2], corner.z);
      extent.max[0] = std::max(extent.max[0], corner.x);
      extent.max[2] = std::max(extent.max[2], corner.z);
    }
  return extent;
}

void mark(rcContext& context, rcCompactHeightfield& cells, const std::vector<NavShape>& shapes) {
  for (const NavShape& shape : shapes) {
    if (shape.area < 0 || shape.area > 31) throw ArgumentError("A navigation area is a number from 0 to 31");
    float corners[12];
    for (std::size_t i = 0; i < 4; ++i) {
      corners[3 * i] = shape.corners[i].x;
      corners[3 * i + 1] = 0;
      corners[3 * i + 2] = shape.corners[i].z;
    }
    // Stored as 1 to 32, areas stay apart from 0, which is no ground, and from 63, which is
    // RC_WALKABLE_AREA.
    const int area = shape.area == navAreaNotWalkable ? RC_NULL_AREA : shape.area + 1;
    // Recast skips cells that are already null, so no later shape brings ground back, and
    // navAreaNotWalkable wins in whatever order the shapes come.
    rcMarkConvexPolyArea(&context, corners, 4, 0, 4 * navLevel, static_cast<unsigned char>(area), cells);
  }
}

// One cell of floor everywhere, of which only what the plan calls ground is kept.
auto layOut(rcContext& context, const NavPlan& plan, const Extent& extent) {
  int width = 0, depth = 0;
  rcCalcGridSize(extent.min, extent.max, plan.voxelSize, &width, &depth);
  const auto field = owned<rcFreeHeightField>(rcAllocHeightfield());
  require(
      rcCreateHeightfield(&context, *field, width, depth, extent.min, extent.max, plan.voxelSize, navLevel));
  for (int z = 0; z < depth; ++z)
    for (int x = 0; x < width; ++x) require(rcAddSpan(&context, *field, x, z, 0, 1, RC_WALKABLE_AREA, 1));

  auto cells = owned<rcFreeCompactHeightfield>(rcAllocCompactHeightfield());
  require(rcBuildCompactHeightfield(&context, 1, 1, *field, *cells));
  mark(context, *cells, plan.ground);
  // Cells that no ground shape covered still have their first area. They must be null before the
  // changes are marked, or a change could make ground outside the plan's.
  std::replace(cells->areas, cells->areas + cells->spanCount, RC_WALKABLE_AREA, RC_NULL_AREA);
  mark(context, *cells, plan.changes);
  // Rounds up to whole cells: 0.5 / (1/15) = 7.5 becomes 8. Taking off 0.01 keeps a quotient such
  // as 6.00001 at 6 instead of 7.
  const int margin = toInt(std::ceil(plan.agentRadius / plan.voxelSize - 0.01f));
  if (margin > 0) require(rcErodeWalkableArea(&context, margin, *cells));
  return cells;
}

}  // namespace

NavTile buildNavTile(const NavPlan& plan) {
  if (plan.ground.empty()) return {};
  const Extent extent = extentOf(plan.ground);
  const float side = std::max(extent.max[0] - extent.min[0], extent.max[2] - extent.min[2]);
  // Written as a negation, so that NaN is refused as well.
  if (!(plan.voxelSize > 0 && side / plan.voxelSize <= maximumCells))
    throw ArgumentError("The ground is too large for navigation voxels of this size");
  // The library counts the margin in a byte.
  if (!(plan.agentRadius >= 0 && plan.agentRadius / plan.voxelSize < 127))
    throw ArgumentError("The agents' radius doesn't fit the size of the navigation voxels");

  rcContext context(false);
  const auto cells = layOut(context, plan, extent);
  require(rcBuildDistanceField(&context, *cells));
  // There is no border, as the tile has no neighbours, and no smallest size, so small islands
  // stay. Regions under 400 cells are merged into a neighbour where possible.
  require(rcBuildRegions(&context, *cells, 0, 0, 400));
  const auto contours = owned<rcFreeContourSet>(rcAllocContourSet());
  require(rcBuildContours(&context, *cells, 1, 0, *contours));
  // Happens when the margin eats all the ground, as with a strip 10 cells wide and a margin of 8.
  if (contours->nconts == 0) return {};
  const auto polygons = owned<rcFreePolyMesh>(rcAllocPolyMesh());
  require(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *polygons));
  if (polygons->npolys == 0) return {};

  dtNavMeshCreateParams parameters{};
  parameters.verts = polygons->verts;
  parameters.vertCount = polygons->nverts;
  parameters.polys = polygons->polys;
  parameters.polyFlags = polygons->flags;
  parameters.polyAreas = polygons->areas;
  parameters.polyCount = polygons->npolys;
  parameters.nvp = polygons->nvp;
  // The vertices are whole cells counted from bmin; cs and ch scale them back to world units.
  std::copy_n(polygons->bmin, 3, parameters.bmin);
  std::copy_n(polygons->bmax, 3, parameters.bmax);
  parameters.walkableHeight = parameters.walkableClimb = navLevel;
  parameters.walkableRadius = plan.agentRadius;
  parameters.cs = plan.voxelSize;
  parameters.ch = navLevel;
  parameters.buildBvTree = true;
  NavTile tile;
  require(dtCreateNavMeshData(&parameters, &tile.data, &tile.size));
  return tile;
}

}  // namespace engine
