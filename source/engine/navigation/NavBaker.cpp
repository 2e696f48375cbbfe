/*
 * Turns a plan of ground shapes and changes into a grid of navigation tiles, and bakes only where
 * no stored tile fits. bake() measures the ground, converts the shapes to voxels counted from its
 * lowest corner, and gathers a recipe for each tile: the shapes near it and the margin. tileAt()
 * returns the tile stored for that cell if its recipe is the same, or a shared one where a single
 * shape covers the surroundings, and otherwise calls bakeTile().
 */
#include "engine/navigation/NavBaker.h"

#include "engine/maths/Vec2.h"

namespace engine {
namespace {

constexpr float mostVoxels = 8192;   // Along one side of the ground.
constexpr float widestMargin = 127;  // Recast counts twice the margin in a byte.

struct GroundExtent {
  // Starts inside out, so that the first point included sets both corners.
  Vec2 low{INFINITY, INFINITY}, high{-INFINITY, -INFINITY};

  void include(float x, float z) {
    low = {std::min(low.x, x), std::min(low.y, z)};
    high = {std::max(high.x, x), std::max(high.y, z)};
  }
};

std::vector<VoxelShape> inVoxels(const std::vector<NavShape>& shapes, Vec2 origin, float voxelSize) {
  std::vector<VoxelShape> converted;
  for (const NavShape& shape : shapes) {
    if (shape.area < 0 || shape.area > 31) throw ArgumentError("A navigation area is a number from 0 to 31");
    VoxelShape& voxels = converted.emplace_back(VoxelShape{.area = shape.area});
    for (std::size_t i = 0; i < shape.corners.size(); ++i) {
      // With an origin of 10 and voxels of 0.25, a corner at 12 becomes 8. The middle number of
      // each three, the height, is not written.
      voxels.corners[3 * i] = (shape.corners[i].x - origin.x) / voxelSize;
      voxels.corners[3 * i + 2] = (shape.corners[i].z - origin.y) / voxelSize;
    }
  }
  return converted;
}

Vec2 cornerOf(const VoxelShape& shape, std::size_t index) {
  return {shape.corners[3 * (index % 4)], shape.corners[3 * (index % 4) + 2]};
}

std::vector<VoxelShape> thoseReaching(const VoxelSquare& square, const std::vector<VoxelShape>& shapes) {
  std::vector<VoxelShape> reaching;
  for (const VoxelShape& shape : shapes) {
    GroundExtent extent;
    // Compares bounding boxes, so a slanted shape may be kept that only comes near the square.
    for (std::size_t i = 0; i < 4; ++i) extent.include(shape.corners[3 * i], shape.corners[3 * i + 2]);
    if (extent.high.x >= square.lowX && extent.low.x <= square.highX && extent.high.y >= square.lowZ &&
        extent.low.y <= square.highZ)
      reaching.push_back(shape);
  }
  return reaching;
}

// A point lies in a convex shape when it is on the same side of all its edges.
bool covers(const VoxelShape& shape, int x, int z) {
  int sides = 0;
  for (std::size_t i = 0; i < 4; ++i) {
    const Vec2 edge = cornerOf(shape, i + 1) - cornerOf(shape, i);
    const Vec2 way = Vec2{static_cast<float>(x), static_cast<float>(z)} - cornerOf(shape, i);
    const float side = edge.x * way.y - edge.y * way.x;
    // Each edge adds 1 or -1, so a sum of 4 or -4 means inside, whichever way round the corners
    // run. A point on an edge adds 0 there and is not covered.
    sides += (side > 0) - (side < 0);
  }
  return std::abs(sides) == 4;
}

bool isOpenGround(const VoxelSquare& square, const NavTile::Recipe& recipe) {
  if (recipe.ground.size() != 1 || !recipe.changes.empty()) return false;
  const VoxelShape& ground = recipe.ground.front();
  // As the shape is convex, covering the four corners covers the whole square between them.
  return covers(ground, square.lowX, square.lowZ) && covers(ground, square.lowX, square.highZ) &&
         covers(ground, square.highX, square.lowZ) && covers(ground, square.highX, square.highZ);
}

}  // namespace

NavTileGrid NavBaker::bake(const NavPlan& plan) {
  bakedTiles_ = 0;
  if (plan.ground.empty()) return {};
  GroundExtent extent;
  for (const NavShape& shape : plan.ground)
    for (const Vec3 corner : shape.corners) extent.include(corner.x, corner.z);
  const Vec2 voxels = (extent.high - extent.low) / plan.voxelSize;
  // NaN fails every one of these comparisons, so the negated form rejects it as well.
  if (!(plan.voxelSize > 0 && voxels.x <= mostVoxels && voxels.y <= mostVoxels))
    throw ArgumentError("The ground is too large for navigation voxels of this size");
  if (!(plan.agentRadius >= 0 && plan.agentRadius / plan.voxelSize < widestMargin))
    throw ArgumentError("The agents' radius doesn't fit the size of the navigation voxels");

  // The 0.01 absorbs rounding: a radius that comes out as 2.00001 voxels gives a margin of 2 and
  // not 3.
  const int margin = toInt(std::ceil(plan.agentRadius / plan.voxelSize - 0.01f));
  const auto ground = inVoxels(plan.ground, extent.low, plan.voxelSize);
  const auto changes = inVoxels(plan.changes, extent.low, plan.voxelSize);
  const int columns = toInt(std::ceil(voxels.x / NavTile::size)),
            rows = toInt(std::ceil(voxels.y / NavTile::size));
  NavTileGrid grid{extent.low.x, extent.low.y, plan.voxelSize};
  for (int row = 0; row < rows; ++row)
    for (int column = 0; column < columns; ++column) {
      const VoxelSquare square = NavTile::surroundings(column, row, margin);
      auto tile =
          tileAt(column, row, {thoseReaching(square, ground), thoseReaching(square, changes), margin});
      // A tile without areas is left out of the grid, but tileAt() still remembers it for the next
      // bake.
      if (!tile->areas.empty()) grid.cells.push_back({column, row, std::move(tile)});
    }
  return grid;
}

std::shared_ptr<const NavTile> NavBaker::tileAt(int column, int row, NavTile::Recipe recipe) {
  if (isOpenGround(NavTile::surroundings(column, row, recipe.margin), recipe)) {
    // One tile for each area serves all open places, whatever their column and row.
    auto& open = openGround_[recipe.ground.front().area];
    if (!open) open = bakeTile(column, row, recipe);
    return open;
  }
  Known& known = known_[{column, row}];
  if (!known.tile || known.recipe != recipe) {
    known.tile = bakeTile(column, row, recipe);
    // Moved only after the bake has read it. If the bake throws, the old tile and its recipe still
    // belong together.
    known.recipe = std::move(recipe);
  }
  return known.tile;
}

std::shared_ptr<const NavTile> NavBaker::bakeTile(int column, int row, const NavTile::Recipe& recipe) {
  ++bakedTiles_;
  return std::make_shared<NavTile>(NavTile::bake(column, row, recipe));
}

}  // namespace engine
