#pragma once
#include "engine/maths/Ray.h"

namespace engine {

// All points at this distance from the world's origin along the normal: Plane{Vec3::up, 2} is the horizontal
// plane at height 2.
struct Plane {
  Vec3 normal = Vec3::up;  // A unit vector.
  float distance = 0;

  struct Meeting {
    bool ahead = false;  // Whether the ray hits the plane.
    // The distance along the ray: negative when the plane lies behind the ray's origin, 0 when they never
    // meet.
    float distance = 0;
  };
  Meeting meet(const Ray& ray) const;
};

}  // namespace engine
