#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// A Catmull-Rom curve through some points, measured so that it can be travelled at an even speed.
class SmoothPath {
 public:
  explicit SmoothPath(std::vector<Vec3> points);  // At least one.

  // The point at this fraction of its length; the ends for what lies beyond them.
  Vec3 at(float fraction) const;

 private:
  static constexpr std::size_t samplesPerSegment = 10;
  Vec3 pointAtSample(float sample) const;

  std::vector<Vec3> points_;
  std::vector<float> distances_;  // From the start to each sample.
};

}  // namespace engine
