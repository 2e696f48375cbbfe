#pragma once
#include "engine/navigation/NavMesh.h"

namespace engine {

inline constexpr float navLevel = 1;  // the height of all polygons inside the mesh library

// The tile data from which the mesh library makes a mesh; whoever gets it frees it with dtFree. A polygon's
// area is one more than ours, because 0 means "no ground" there. Null when nothing can be walked on.
struct NavTile {
  unsigned char* data = nullptr;
  int size = 0;
};
NavTile buildNavTile(const NavPlan& plan);

}  // namespace engine
