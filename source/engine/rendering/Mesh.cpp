/*
 * Computes the box around each kind of solid and merges these boxes for a whole mesh. Boxes are
 * built from a centre and half the size.
 */
#include "engine/rendering/Mesh.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Mesh, engine::Asset, engine::MeshFields>;

namespace engine {
namespace {

Bounds boundsAround(Bounds a, Bounds b) {
  const Vec3 low{std::min(a.min().x, b.min().x), std::min(a.min().y, b.min().y),
                 std::min(a.min().z, b.min().z)};
  const Vec3 high{std::max(a.max().x, b.max().x), std::max(a.max().y, b.max().y),
                  std::max(a.max().z, b.max().z)};
  return {(low + high) / 2, (high - low) / 2};
}

}  // namespace

Bounds Solid::bounds() const {
  constexpr Vec3 cube{1, 1, 1}, square{1, 0, 1};
  // A block stands on its position, so the centre is half its height further up: at height 0 with
  // size.y 2, it is at 1.
  if (shape == SolidShape::Block) return {at + Vec3::up * (size.y / 2), size / 2};
  if (shape == SolidShape::Tile) return {at, scaled(size, square) / 2};
  if (shape == SolidShape::Disc) return {at, square * radius};
  // Without a second end both boxes have the same centre, and the larger radius counts.
  return boundsAround({at, cube * radius}, {to.value_or(at), cube * endRadius.value_or(radius)});
}

Bounds Mesh::bounds() const {
  if (solids.empty()) return {};
  // Starts from a real solid, so that default bounds are never merged into the result.
  Bounds all = solids[0].bounds();
  for (const Solid& solid : solids) all = boundsAround(all, solid.bounds());
  return all;
}

}  // namespace engine
