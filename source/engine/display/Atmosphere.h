#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"

// How the scene's Lighting shows in the picture of the main camera.
namespace engine {

class Camera;

// What multiplies the colours of solids that don't glow: the flat ambient colour plus half of the first directional
// light, and at most white. It is white while the ambient light comes from the skybox.
Color daylight();

// The linear fog that lies over the world, for each of the picture's stripes from the bottom; empty without fog. A
// stripe is as hazy as the ground at height 0 that it shows, which suits a camera that looks down.
std::vector<Color> fogStripes(const Camera& camera, Vec2 size);
inline constexpr int fogStripeHeight = 4;  // Pixels. Plain stripes are much faster to fill than a gradient.

}  // namespace engine
