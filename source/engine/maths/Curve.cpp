/*
 * Evaluates a curve: at() wraps the time into the range of the keys, finds the two keys around it
 * and blends them with between().
 */
#include "engine/maths/Curve.h"

#include "engine/maths/Scalar.h"

namespace engine {

namespace {

// Returns a value on the cubic curve that has the keys' slopes at its ends.
float between(const CurveKey& from, const CurveKey& to, float time) {
  const float span = to.time - from.time;
  const float t = (time - from.time) / span;
  const float rest = 1 - t;
  // With flat tangents only the first part counts: halfway from 4 to 1.5 its weight is 0.25 * 2 =
  // 0.5, which gives 2.75.
  return from.value + (to.value - from.value) * (t * t * (3 - 2 * t)) +
         t * rest * span * (rest * from.outTangent - t * to.inTangent);
}

}  // namespace

float Curve::at(float time) const {
  if (keys.empty()) return 0;
  const CurveKey& first = keys.front();
  const CurveKey& last = keys.back();
  if (time < first.time || time > last.time) {
    const float length = last.time - first.time;
    if (wrap == CurveWrap::Loop) time = first.time + repeat(time - first.time, length);
    if (wrap == CurveWrap::PingPong) time = first.time + pingPong(time - first.time, length);
  }
  // Finds the first key later than `time`. The key before it is not later, so the span in
  // between() is above 0.
  const CurveKey* next = std::upper_bound(keys.begin(), keys.end(), time,
                                          [](float t, const CurveKey& key) { return t < key.time; });
  if (next == keys.begin()) return first.value;
  if (next == keys.end()) return last.value;
  return between(next[-1], *next, time);
}

}  // namespace engine
