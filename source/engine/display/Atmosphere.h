#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"

// How the scene's Lighting affects the picture of the main camera.
namespace engine {

class Camera;

// Returns the factor for the colours of solids that don't glow: the flat ambient colour plus half of the
// first directional light, at most white. It is white while the ambient light comes from the skybox.
Color daylight();

// Returns the colour of the linear fog for each horizontal stripe of the picture, from the bottom; empty
// without fog. A stripe has the fog of the ground at height 0 that it shows, which is right for a camera that
// looks down.
std::vector<Color> fogStripes(const Camera& camera, Vec2 size);
inline constexpr int fogStripeHeight = 4;  // Pixels. Plain stripes are much faster to fill than a gradient.

}  // namespace engine
