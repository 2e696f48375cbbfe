#pragma once
#include "engine/rendering/Mesh.h"

namespace engine {

class Camera;

// The axes of an object in the world, worked out once for all points of its solids.
struct Placement {
  Vec3 origin, x, y, z;

  Vec3 toWorld(Vec3 point) const { return origin + x * point.x + y * point.y + z * point.z; }
  float scale() const { return x.length(); }  // Balls stay round, whatever the other axes say.
};

struct PlacedSolid {
  Solid solid;  // As its material changes it.
  Placement placement;
  bool castsShadow = false;
};

struct ShadowBlob {
  Vec3 centre;
  float radius = 0;
};

// All that a camera's layer mask lets through: the solids of renderers and the sparks of particle effects.
struct PlacedSolids {
  static PlacedSolids seenBy(const Camera& camera);

  std::vector<PlacedSolid> solids;
  std::vector<ShadowBlob> blobs;
};

}  // namespace engine
