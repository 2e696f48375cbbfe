#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// A box whose sides run along the world's axes.
struct Bounds {
  Vec3 center;
  Vec3 extents;  // Half sizes; an infinite one leaves its axis unbounded.

  constexpr Vec3 min() const { return center - extents; }
  constexpr Vec3 max() const { return center + extents; }
  constexpr Vec3 size() const { return extents * 2; }

  // Returns the point itself when it lies inside.
  Vec3 closestPoint(Vec3 point) const;
};

}  // namespace engine
