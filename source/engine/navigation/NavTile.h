#pragma once

namespace engine {

// A convex quadrangle, in voxels from the corner of the whole mesh. With these units all tiles agree exactly
// on which voxels it covers.
struct VoxelShape {
  std::array<float, 12> corners{};  // The x, y and z of each corner.
  int area = 0;

  bool operator==(const VoxelShape&) const = default;
};

// A square of voxels from `low` to `high`.
struct VoxelSquare {
  int lowX = 0, lowZ = 0, highX = 0, highZ = 0;
};

// The polygons of one square of a mesh in the format of Recast, in voxels from the square's own corner.
struct NavTile {
  // Voxels along one side. Baking a tile of this size takes about a millisecond.
  static constexpr int size = 64;
  static constexpr float level = 1;  // The height of all polygons inside the library.

  // Everything that a tile depends on: the shapes that reach it or its border.
  struct Recipe {
    std::vector<VoxelShape> ground, changes;
    int margin = 0;  // The agents' radius in voxels.

    bool operator==(const Recipe&) const = default;
  };

  // Returns the tile with a border, because obstacles in that border affect it.
  static VoxelSquare surroundings(int column, int row, int margin);
  static NavTile bake(int column, int row, const Recipe& recipe);

  std::vector<unsigned short> corners, polygons;
  std::vector<int> areas;  // The area of each polygon. Empty when nobody can walk here.
};

// All tiles with ground, and their places.
struct NavTileGrid {
  struct Cell {
    int column = 0, row = 0;
    std::shared_ptr<const NavTile> tile;
  };
  float originX = 0, originZ = 0, voxelSize = 1;
  std::vector<Cell> cells;
};

}  // namespace engine
