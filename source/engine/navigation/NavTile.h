#pragma once

namespace engine {

// A convex quadrangle, measured in voxels from the corner of the whole mesh. In these units all tiles agree exactly on
// which voxels it covers.
struct VoxelShape {
  std::array<float, 12> corners{};  // The x, y and z of each.
  int area = 0;

  bool operator==(const VoxelShape&) const = default;
};

// A square of voxels, from `low` up to `high`.
struct VoxelSquare {
  int lowX = 0, lowZ = 0, highX = 0, highZ = 0;
};

// The polygons of one square of a mesh, as Recast lays them out, in voxels from the square's own corner.
struct NavTile {
  static constexpr int size = 64;    // Voxels along a side. One such tile is baked in about a millisecond.
  static constexpr float level = 1;  // The height of all polygons inside the library.

  // All that a tile depends on: the shapes that reach it or its border.
  struct Recipe {
    std::vector<VoxelShape> ground, changes;
    int margin = 0;  // The agents' radius in voxels.

    bool operator==(const Recipe&) const = default;
  };

  // The tile with the border from which obstacles can reach into it.
  static VoxelSquare surroundings(int column, int row, int margin);
  static NavTile bake(int column, int row, const Recipe& recipe);

  std::vector<unsigned short> corners, polygons;
  std::vector<int> areas;  // Of each polygon. Empty when nothing here can be walked on.
};

// The tiles that can be walked on, and where they lie.
struct NavTileGrid {
  struct Cell {
    int column = 0, row = 0;
    std::shared_ptr<const NavTile> tile;
  };
  float originX = 0, originZ = 0, voxelSize = 1;
  std::vector<Cell> cells;
};

}  // namespace engine
