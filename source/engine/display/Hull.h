#pragma once
#include "engine/maths/Vec2.h"

// The outline of a convex body. Filling it is much quicker than stroking the body's edges.
namespace engine {

using Hull = std::vector<Vec2>;  // Counter-clockwise.

Hull hullAround(std::vector<Vec2> points);
// Returns a polygon that covers the sides as a stroke of this width would, with the corners cut a little.
std::vector<Vec2> bandAlong(const Hull& hull, float width);

}  // namespace engine
