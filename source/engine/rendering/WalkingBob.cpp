/*
 * Turns the distance walked over the ground into the phase of a hop, and the phase into the
 * object's local height. It needs the position of the frame before, which onEnabled resets so that
 * movement while switched off doesn't count.
 */
#include "engine/rendering/WalkingBob.h"

#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<engine::WalkingBob, engine::Component, engine::WalkingBobFields>;

namespace engine {

Vec3 WalkingBob::groundPosition() const { return scaled(transform().position(), {1, 0, 1}); }

void WalkingBob::onEnabled() {
  lastPosition_ = groundPosition();
  phase_ = 0;
}

void WalkingBob::onLateUpdate() {
  constexpr float hopsPerSecondWhenLanding = 4;
  const float walked = (groundPosition() - std::exchange(lastPosition_, groundPosition())).length();
  if (walked > 1e-4f && stride > 0)
    phase_ = repeat(phase_ + walked / stride, 1);
  else
    phase_ = moveTowards(phase_, std::round(phase_), hopsPerSecondWhenLanding * Loop::delta());
  const Vec3 place = transform().localPosition();
  // A parabola: zero at phases 0 and 1, and at 0.5 exactly `height`, as 4 * 0.5 * 0.5 = 1.
  const Vec3 raised{place.x, height * 4 * phase_ * (1 - phase_), place.z};
  if (raised != place) transform().setLocalPosition(raised);
}

}  // namespace engine
