#include "engine/maths/Bounds.h"

namespace engine {

Vec3 Bounds::closestPoint(Vec3 point) const {
  const Vec3 low = min();
  const Vec3 high = max();
  // Not std::clamp: a negative extent would stop the program.
  const auto nearest = [](float value, float lowest, float highest) {
    return std::max(lowest, std::min(value, highest));
  };
  return {nearest(point.x, low.x, high.x), nearest(point.y, low.y, high.y), nearest(point.z, low.z, high.z)};
}

}  // namespace engine
