#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// A Catmull-Rom curve through some points, along which something can move at an even speed.
class SmoothPath {
 public:
  explicit SmoothPath(std::vector<Vec3> points);  // Needs at least one point.

  // Returns the point at this fraction of the curve's length; values beyond 0 and 1 give the ends.
  Vec3 at(float fraction) const;

 private:
  static constexpr std::size_t samplesPerSegment = 10;
  Vec3 pointAtSample(float sample) const;

  std::vector<Vec3> points_;
  std::vector<float> distances_;  // From the start to each sample.
};

}  // namespace engine
