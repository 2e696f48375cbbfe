#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

struct Ray {
  Vec3 origin;
  Vec3 direction = Vec3::forward;  // A unit vector.

  constexpr Vec3 at(float distance) const { return origin + direction * distance; }
};

}  // namespace engine
