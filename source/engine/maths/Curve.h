#pragma once
#include "engine/reflection/List.h"

namespace engine {

struct CurveKey {
  float time = 0, value = 0;
  float inTangent = 0, outTangent = 0;  // The slope before and after the key.
  // The editor writes these, and they are kept; the curve doesn't use them.
  float inWeight = 0, outWeight = 0;
};

// What a curve does before its first and after its last key: it keeps their values, repeats, or runs back and
// forth.
enum class CurveWrap : std::uint8_t { Clamp, Loop, PingPong };

// A value over time, drawn by a designer: Curve{{{0, 4}, {3, 1.5f}}} leads smoothly from 4 to 1.5.
struct Curve {
  List<CurveKey> keys;  // In the order of their times.
  CurveWrap wrap = CurveWrap::Clamp;

  // Returns 0 without keys.
  float at(float time) const;
};

}  // namespace engine
