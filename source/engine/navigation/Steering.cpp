#include "engine/navigation/Steering.h"

namespace engine {
namespace {

// An agent that gets no farther than this in this time walks through the others until it does, so a crowd
// never blocks it.
constexpr float leastProgress = 0.5f, patienceSeconds = 1;
// The share of an overlap by which an agent is led sideways, past one that stands straight ahead.
constexpr float sidewaysShare = 0.5f;
constexpr float leastForwardShare = 0.25f;

}  // namespace

bool Steering::isStuck(Vec3 position, float seconds) {
  if (!anchor_ || distanceBetween(*anchor_, position) >= leastProgress) {
    anchor_ = position;
    secondsAtAnchor_ = 0;
  }
  secondsAtAnchor_ += seconds;
  return secondsAtAnchor_ > patienceSeconds;
}

Vec3 Steering::bend(Vec3 step, std::span<const Disc> crowd, std::size_t self, float seconds) {
  const Disc& own = crowd[self];
  const float length = step.length();
  if (isStuck(own.center, seconds) || step == Vec3{}) return step;
  const Vec3 forward = step / length, right = cross(Vec3::up, forward);

  Vec3 push;
  for (std::size_t other = 0; other < crowd.size(); ++other) {
    const Vec3 away = own.center - crowd[other].center;
    const float reach = own.radius + crowd[other].radius;
    if (away.squaredLength() >= reach * reach || other == self) continue;
    // Two that stand on the very same spot part to different sides. Two that meet head-on both keep right.
    const bool sameSpot = away == Vec3{};
    const Vec3 side = (sameSpot ? other < self : dot(away, right) < 0) ? -right : right;
    push += ((sameSpot ? side : away.normalized()) + side * sidewaysShare) * (reach - away.length());
  }
  if (push == Vec3{}) return step;

  Vec3 bent = step + push;
  if (bent.length() > length) bent = bent.normalized() * length;
  const float ahead = std::max(dot(bent, forward), leastForwardShare * length);
  const float mostAside = std::sqrt(std::max(length * length - ahead * ahead, 0.0f));
  return forward * ahead + right * std::clamp(dot(bent, right), -mostAside, mostAside);
}

}  // namespace engine
