#pragma once
#include "engine/maths/Bounds.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Ray.h"

namespace engine {

// A collider as it stands in the world: all points within `radius` of a box, which is called its core. A sphere's
// core is a point and a capsule's a stretch of the z axis; a box has no radius.
struct Shape {
  Vec3 center;
  Quaternion rotation;
  Vec3 half;  // Half the size of the core.
  float radius = 0;

  Bounds bounds() const;
  Vec3 closestPoint(Vec3 point) const;  // The point itself when it lies inside.
  bool isWithin(float distance, Vec3 point) const;
  // How far along the ray the surface is. None when the ray misses the shape or starts inside it.
  std::optional<float> distanceAlong(const Ray& ray) const;
};

// Exact to 0.0001. Shapes that only touch count as overlapping.
bool overlap(const Shape& a, const Shape& b);
// The share of the way, from 0 to 1, after which the mover first touches the other shape.
std::optional<float> firstTouch(const Shape& mover, Vec3 way, const Shape& other);

}  // namespace engine
