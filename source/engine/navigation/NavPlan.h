#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// An area is a number from 0 to 31; one mesh can use 16 of them. 0 is ordinary ground. Nobody can walk on the
// area below, which wins over all others.
inline constexpr int navAreaNotWalkable = 1;

// A convex quadrangle on the ground.
struct NavShape {
  std::array<Vec3, 4> corners;
  int area = 0;
};

// The data from which a mesh is made.
struct NavPlan {
  std::vector<NavShape> ground;
  // Shapes that change the area of the ground below them. Where they overlap, the last one wins.
  std::vector<NavShape> changes;
  float agentRadius = 0.5f;    // The distance that the mesh keeps from edges and obstacles.
  float voxelSize = 1 / 15.f;  // The size of the squares in which edges are measured.
};

}  // namespace engine
