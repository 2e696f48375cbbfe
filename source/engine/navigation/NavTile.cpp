/*
 * Bakes the polygons of one square of the mesh from the shapes in its recipe. Shapes are measured
 * in voxels from the mesh's corner, so cells have size 1. The square is laid out with a border,
 * painted with areas, eroded by the margin and then turned into regions, contours and polygons.
 * The result is copied into plain vectors, and Recast's own objects are freed on return or when a
 * step throws.
 */
#include "engine/navigation/NavTile.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/Recast.h>

#include "engine/navigation/NavPlan.h"

namespace engine {
namespace {

constexpr float fieldHeight = 4 * NavTile::level;
constexpr int smallestRegion = 0, largestMergedRegion = 400;  // In voxels.
constexpr float edgeError = 1;                                // How far, in voxels, an edge may cut a corner.

// Erosion treats the rim of the field as an edge and eats `margin` voxels there. The border must
// be wider than that, or the tile itself would shrink.
int borderFor(int margin) { return margin + 3; }

void requireBaked(bool built) {
  if (!built) throw Error("The navigation mesh can't be built");
}

template <auto Free, class T>
auto ownedByRecast(T* made) {
  requireBaked(made);
  return std::unique_ptr<T, decltype([](T* object) { Free(object); })>(made);
}

// Recast's areas are one more than ours, because its 0 means that there is no ground.
void markAreas(rcContext& context, rcCompactHeightfield& cells, const std::vector<VoxelShape>& shapes) {
  for (const VoxelShape& shape : shapes) {
    const int area = shape.area == navAreaNotWalkable ? RC_NULL_AREA : shape.area + 1;
    rcMarkConvexPolyArea(&context, shape.corners.data(), 4, 0, fieldHeight, static_cast<unsigned char>(area),
                         cells);
  }
}

// Makes one cell of floor everywhere, and keeps only what the recipe calls ground.
auto layOutVoxels(rcContext& context, const VoxelSquare& square, const NavTile::Recipe& recipe) {
  const int side = square.highX - square.lowX;
  const float low[] = {static_cast<float>(square.lowX), 0, static_cast<float>(square.lowZ)};
  const float high[] = {static_cast<float>(square.highX), fieldHeight, static_cast<float>(square.highZ)};
  const auto field = ownedByRecast<rcFreeHeightField>(rcAllocHeightfield());
  requireBaked(rcCreateHeightfield(&context, *field, side, side, low, high, 1, NavTile::level));
  for (int z = 0; z < side; ++z)
    for (int x = 0; x < side; ++x) requireBaked(rcAddSpan(&context, *field, x, z, 0, 1, RC_WALKABLE_AREA, 1));

  auto cells = ownedByRecast<rcFreeCompactHeightfield>(rcAllocCompactHeightfield());
  requireBaked(rcBuildCompactHeightfield(&context, 1, 1, *field, *cells));
  markAreas(context, *cells, recipe.ground);
  // Clears what lies outside the ground before the changes could turn it into ground. An area of
  // 62 would be stored as 63, which is RC_WALKABLE_AREA, and be cleared here too.
  std::replace(cells->areas, cells->areas + cells->spanCount, RC_WALKABLE_AREA, RC_NULL_AREA);
  markAreas(context, *cells, recipe.changes);
  // Comes after the changes, so that the margin also surrounds shapes on which nobody can walk.
  if (recipe.margin > 0) requireBaked(rcErodeWalkableArea(&context, recipe.margin, *cells));
  return cells;
}

}  // namespace

// With a margin of 8 the border is 11, so column 1 reaches from 53 to 139. Neighbours overlap
// there and see the same voxels along their common side.
VoxelSquare NavTile::surroundings(int column, int row, int margin) {
  const int border = borderFor(margin);
  return {column * size - border, row * size - border, (column + 1) * size + border,
          (row + 1) * size + border};
}

NavTile NavTile::bake(int column, int row, const Recipe& recipe) {
  // Changes can't make ground, so without any there is nothing to bake.
  if (recipe.ground.empty()) return {};
  rcContext context(false);
  const auto cells = layOutVoxels(context, surroundings(column, row, recipe.margin), recipe);
  requireBaked(rcBuildDistanceField(&context, *cells));
  // Told of the border, Recast keeps it out of the walkable regions, and the contours then count
  // from the square's own corner.
  requireBaked(
      rcBuildRegions(&context, *cells, borderFor(recipe.margin), smallestRegion, largestMergedRegion));
  const auto contours = ownedByRecast<rcFreeContourSet>(rcAllocContourSet());
  requireBaked(rcBuildContours(&context, *cells, edgeError, 0, *contours));
  if (contours->nconts == 0) return {};
  const auto mesh = ownedByRecast<rcFreePolyMesh>(rcAllocPolyMesh());
  requireBaked(rcBuildPolyMesh(&context, *contours, DT_VERTS_PER_POLYGON, *mesh));

  NavTile tile;
  tile.corners.assign(mesh->verts, mesh->verts + std::ptrdiff_t{3} * mesh->nverts);
  // Each polygon has DT_VERTS_PER_POLYGON corner indices and then as many entries for its
  // neighbours, which also mark sides that lead into the next tile.
  tile.polygons.assign(mesh->polys, mesh->polys + std::ptrdiff_t{2} * DT_VERTS_PER_POLYGON * mesh->npolys);
  for (int i = 0; i < mesh->npolys; ++i) tile.areas.push_back(mesh->areas[i] - 1);
  return tile;
}

}  // namespace engine
