#pragma once
#include "engine/display/Brush.h"

// How the scene's Lighting shows in the picture of the main camera.
namespace engine {

class Camera;

// What multiplies the colours of solids that don't glow: the flat ambient colour plus half of the first directional
// light, and at most white. It is white while the ambient light comes from the skybox.
Color daylight();

// Paints linear fog over the world, on a brush whose y goes up. Each row of the picture is as hazy as the ground at
// height 0 that it shows, which suits a camera that looks down.
void paintFog(const Brush& brush, const Camera& camera, Vec2 size);

}  // namespace engine
