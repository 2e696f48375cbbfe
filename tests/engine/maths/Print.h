#pragma once
#include <ostream>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vec2.h"

// Prints vectors and rotations in the messages of failed comparisons.
namespace engine {

inline void PrintTo(Vec2 v, std::ostream* out) { *out << "(" << v.x << ", " << v.y << ")"; }
inline void PrintTo(Vec3 v, std::ostream* out) { *out << "(" << v.x << ", " << v.y << ", " << v.z << ")"; }
inline void PrintTo(Quaternion q, std::ostream* out) {
  *out << "(" << q.x << ", " << q.y << ", " << q.z << "; " << q.w << ")";
}

}  // namespace engine
