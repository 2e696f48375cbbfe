#pragma once
#include "engine/assets/Asset.h"
#include "engine/maths/Bounds.h"
#include "engine/maths/Color.h"

namespace engine {

enum class SolidShape : std::uint8_t {
  Ball,   // Around `at`. With `to` it is a capsule, which may end with another radius.
  Block,  // Stands on `at`. With more sides it is a pillar, and with a taper a pyramid or a cone.
  Tile,   // Lies flat around `at`, under everything that stands. Higher ones cover lower ones.
  Disc    // A round tile. With an angle it is a sector that opens forward.
};

// One part of a thing in the world. Lengths are metres in the space of its object, angles are degrees.
struct Solid {
  SolidShape shape = SolidShape::Ball;
  Color color = Color::white;
  Vec3 at;
  std::optional<Vec3> to;
  float radius = 0.5f;  // Only balls and discs have one.
  std::optional<float> endRadius;
  Vec3 size{1, 1, 1};  // Only blocks and tiles have one.
  std::int32_t sides = 4;
  float taper = 0;  // At 1 the top of a block is a point.
  float angle = 360;
  float grid = 0;      // A tile is chequered with squares of this length.
  bool glows = false;  // A ball has a halo in place of shading; what lies flat has a bright rim.

  Bounds bounds() const;
};

struct MeshFields {
  List<Solid> solids;
  List<Text> blendShapes;  // Only the names; see SkinnedRenderer.
};

// Solids that several renderers share, or that code replaces.
class Mesh : public Asset, public MeshFields {
 public:
  Bounds bounds() const;  // Around all solids; a point when there are none.
};

}  // namespace engine
