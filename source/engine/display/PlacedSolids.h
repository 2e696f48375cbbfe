#pragma once
#include "engine/rendering/Mesh.h"

namespace engine {

class Camera;

// The axes of an object in the world, worked out once for all points of its solids.
struct Placement {
  Vec3 origin, x, y, z;

  Vec3 toWorld(Vec3 point) const { return origin + x * point.x + y * point.y + z * point.z; }
  float scale() const { return x.length(); }  // One factor for all directions, so that balls stay round.
};

struct PlacedSolid {
  Solid solid;  // The solid with the changes of its material applied.
  Placement placement;
  bool castsShadow = false;
  const void* thing = nullptr;  // The same for all solids of one renderer.
};

struct ShadowBlob {
  Vec3 centre;
  float radius = 0;
};

// All solids and sparks of the objects that a camera's layer mask includes.
struct PlacedSolids {
  static PlacedSolids seenBy(const Camera& camera);

  std::vector<PlacedSolid> solids;
  std::vector<ShadowBlob> blobs;
};

}  // namespace engine
