#pragma once
#include "engine/display/Brush.h"

namespace engine {

class Camera;

// Paints what the camera sees between (0, 0) and `size` of a brush whose y goes up: what lies flat, lines, shadows,
// then what stands, from back to front. There is no depth for each pixel, so of two solids that cut through each
// other one is drawn whole. Rain comes last. `light` multiplies the colours of solids that don't glow.
void paintWorld(const Brush& brush, const Camera& camera, Vec2 size, Color light = Color::white);

}  // namespace engine
