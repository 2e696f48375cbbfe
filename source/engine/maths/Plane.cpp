#include "engine/maths/Plane.h"

namespace engine {

Plane::Meeting Plane::meet(const Ray& ray) const {
  const float along = (distance - dot(normal, ray.origin)) / dot(normal, ray.direction);
  if (!std::isfinite(along)) return {};  // they run side by side
  return {along > 0, along};
}

}  // namespace engine
