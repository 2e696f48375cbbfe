#pragma once
#include "engine/maths/Color.h"

// Functions that make one colour from another.
namespace engine {

// A light below 1 makes the colour darker. The opacity stays.
constexpr Color shaded(Color color, float light) {
  return {color.r * light, color.g * light, color.b * light, color.a};
}
constexpr Color faded(Color color, float opacity) { return {color.r, color.g, color.b, color.a * opacity}; }
constexpr Color opaque(Color color) { return {color.r, color.g, color.b, 1}; }
// Multiplies each channel with that of the tint.
constexpr Color tinted(Color color, Color tint) {
  return {color.r * tint.r, color.g * tint.g, color.b * tint.b, color.a * tint.a};
}
constexpr Color mixed(Color from, Color to, float fraction) { return from + (to - from) * fraction; }

// Reads "#RGB", "#RRGGBB" or "#RRGGBBAA". Returns nullopt for any other text.
std::optional<Color> parseColor(std::string_view text);

}  // namespace engine
