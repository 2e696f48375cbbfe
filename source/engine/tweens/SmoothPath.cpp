/*
 * Measures a curve once in short straight steps, so that a fraction of its length can be turned
 * into a point. The constructor adds up the distance at each sample, at() searches that table, and
 * pointAtSample() evaluates the curve.
 */
#include "engine/tweens/SmoothPath.h"

namespace engine {

SmoothPath::SmoothPath(std::vector<Vec3> points) : points_(std::move(points)), distances_{0} {
  // A point that is given twice would make the curve loop around it.
  points_.erase(std::unique(points_.begin(), points_.end()), points_.end());
  Vec3 previous = points_.front();
  for (std::size_t sample = 1; sample <= (points_.size() - 1) * samplesPerSegment; ++sample) {
    const Vec3 point = pointAtSample(static_cast<float>(sample));
    distances_.push_back(distances_.back() + distanceBetween(previous, point));
    previous = point;
  }
}

Vec3 SmoothPath::at(float fraction) const {
  const float distance = std::max(fraction, 0.0f) * distances_.back();
  // The table starts with 0 and distance is at least 0, so next[-1] exists. A single point leaves
  // only that 0, and the search ends at points_.back().
  const auto next = std::ranges::upper_bound(distances_, distance);
  if (next == distances_.end()) return points_.back();
  const auto sample = static_cast<float>(next - distances_.begin() - 1);
  return pointAtSample(sample + inverseLerp(next[-1], *next, distance));
}

Vec3 SmoothPath::pointAtSample(float sample) const {
  const float place = sample / samplesPerSegment;
  // With three points, sample 20 gives place 2, which has no segment; min() makes it t = 1 of
  // segment 1.
  const std::size_t segment = std::min(static_cast<std::size_t>(place), points_.size() - 2);
  const float t = place - static_cast<float>(segment);
  const Vec3 from = points_[segment], to = points_[segment + 1], way = to - from;
  // At the ends of the path it leaves and arrives straight.
  const Vec3 leaving = segment == 0 ? way : (to - points_[segment - 1]) / 2;
  const Vec3 arriving = segment + 2 == points_.size() ? way : (points_[segment + 2] - from) / 2;
  return from + way * (t * t * (3 - 2 * t)) + (leaving * (1 - t) - arriving * t) * (t * (1 - t));
}

}  // namespace engine
