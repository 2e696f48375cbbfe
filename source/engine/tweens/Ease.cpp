/*
 * Computes easing curves from three accelerating shapes and derives the Out and InOut forms by
 * mirroring them.
 */
#include "engine/tweens/Ease.h"

#include <numbers>

namespace engine {
namespace {

float sineIn(float time) { return 1 - std::cos(time * std::numbers::pi_v<float> / 2); }
float quadraticIn(float time) { return time * time; }
// At time 0 this is 2^-10, about 0.001, so the exact start comes from the early return in eased().
float exponentialIn(float time) { return std::exp2(10 * (time - 1)); }

using EaseIn = float (*)(float);
float easeOut(EaseIn in, float time) { return 1 - in(1 - time); }
// With quadraticIn, 0.25 gives in(0.5) / 2 = 0.125 and 0.75 gives 1 - 0.125 = 0.875.
float easeInOut(EaseIn in, float time) { return time < 0.5f ? in(2 * time) / 2 : 1 - in(2 - 2 * time) / 2; }

}  // namespace

float eased(Ease ease, float time) {
  if (time <= 0) return 0;
  if (time >= 1) return 1;
  switch (ease) {
    case Ease::InSine: return sineIn(time);
    case Ease::OutSine: return easeOut(sineIn, time);
    case Ease::InOutSine: return easeInOut(sineIn, time);
    case Ease::InQuad: return quadraticIn(time);
    case Ease::OutQuad: return easeOut(quadraticIn, time);
    case Ease::InOutQuad: return easeInOut(quadraticIn, time);
    case Ease::InExpo: return exponentialIn(time);
    case Ease::OutExpo: return easeOut(exponentialIn, time);
    case Ease::InOutExpo: return easeInOut(exponentialIn, time);
    case Ease::Linear:
    case Ease::Flash: break;
  }
  return time;
}

}  // namespace engine
