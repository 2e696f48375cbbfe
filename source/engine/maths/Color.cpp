/*
 * Writes a colour as hexadecimal text.
 */
#include "engine/maths/Color.h"

namespace engine {

std::string Color::hexDigits() const {
  constexpr std::string_view digits = "0123456789ABCDEF";
  std::string text;
  for (const float channel : {r, g, b}) {
    // A channel of 0.2 becomes 51, which is 3 * 16 + 3: "33".
    const int byte = roundToInt(clamp01(channel) * 255);
    text += {digits[byte / 16], digits[byte % 16]};
  }
  return text;
}

}  // namespace engine
