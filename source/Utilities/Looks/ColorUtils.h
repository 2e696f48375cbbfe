/*
 * Replaces a colour's alpha and keeps its red, green and blue.
 */
#pragma once
#include "engine/maths/Color.h"

namespace Tessarin::ColorUtils {

constexpr Color WithAlpha(Color color, float alpha) { return {color.r, color.g, color.b, alpha}; }

}  // namespace Tessarin::ColorUtils
