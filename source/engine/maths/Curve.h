#pragma once
#include "engine/reflection/List.h"

namespace engine {

struct CurveKey {
  float time = 0, value = 0;
  float inTangent = 0, outTangent = 0;  // The slope before and after the key.
  float inWeight = 0, outWeight = 0;    // Written by the editor and kept; the curve doesn't use them.
};

// What a curve does before its first and after its last key: it keeps their values, starts again, or runs
// back.
enum class CurveWrap : std::uint8_t { Clamp, Loop, PingPong };

// A value over time, drawn by a designer: Curve{{{0, 4}, {3, 1.5f}}} leads smoothly from 4 to 1.5.
struct Curve {
  List<CurveKey> keys;  // In the order of their times.
  CurveWrap wrap = CurveWrap::Clamp;

  // 0 without keys.
  float at(float time) const;
};

}  // namespace engine
