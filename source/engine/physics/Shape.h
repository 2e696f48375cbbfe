#pragma once
#include "engine/maths/Bounds.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Ray.h"

namespace engine {

// The shape of a collider in world space: all points within `radius` of a box, its core. The core of a sphere
// is a point, and that of a capsule a line along the z axis; a box has the radius 0.
struct Shape {
  Vec3 center;
  Quaternion rotation;
  Vec3 half;  // Half the size of the core.
  float radius = 0;

  Bounds bounds() const;
  Vec3 closestPoint(Vec3 point) const;  // Returns the point itself when it lies inside.
  bool isWithin(float distance, Vec3 point) const;
  // Returns the distance along the ray to the surface, or nullopt when the ray misses the shape or starts
  // inside it.
  std::optional<float> distanceAlong(const Ray& ray) const;
};

// Exact to 0.0001. Shapes that only touch count as overlapping.
bool overlap(const Shape& a, const Shape& b);
// Returns the fraction of the way, from 0 to 1, after which the mover first touches the other shape.
std::optional<float> firstTouch(const Shape& mover, Vec3 way, const Shape& other);

}  // namespace engine
