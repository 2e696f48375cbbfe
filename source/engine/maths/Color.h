#pragma once
#include "engine/maths/Vec4.h"

namespace engine {

// Red, green, blue and opacity, each from 0 to 1. A colour is opaque unless the fourth number says otherwise:
// Color{} is black, and Color{0, 0, 0, 0} is invisible.
struct Color {
  float r = 0, g = 0, b = 0, a = 1;

  static const Color white;

  // Returns six upper-case hexadecimal digits without the opacity, as rich text has them after "#".
  std::string hexDigits() const;

  friend constexpr Color operator+(Color c, Color d) { return {c.r + d.r, c.g + d.g, c.b + d.b, c.a + d.a}; }
  friend constexpr Color operator-(Color c, Color d) { return {c.r - d.r, c.g - d.g, c.b - d.b, c.a - d.a}; }
  friend constexpr Color operator*(Color c, float factor) {
    return {c.r * factor, c.g * factor, c.b * factor, c.a * factor};
  }
  friend constexpr bool operator==(Color c, Color d) {
    return Vec4{c.r, c.g, c.b, c.a} == Vec4{d.r, d.g, d.b, d.a};
  }
};

inline constexpr Color Color::white{1, 1, 1, 1};

}  // namespace engine
