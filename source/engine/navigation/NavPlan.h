#pragma once
#include "engine/maths/Vec3.h"

namespace engine {

// The areas of a mesh are numbers from 0 to 31, of which one mesh can use 16. 0 is ordinary ground; nobody walks on
// this one, and it wins over all others.
inline constexpr int navAreaNotWalkable = 1;

// A convex quadrangle on the ground.
struct NavShape {
  std::array<Vec3, 4> corners;
  int area = 0;
};

// What a mesh is made from.
struct NavPlan {
  std::vector<NavShape> ground;
  std::vector<NavShape> changes;  // These shapes give the ground another area type; the last one wins.
  float agentRadius = 0.5f;       // The distance that the mesh keeps from edges and obstacles.
  float voxelSize = 1 / 15.f;     // The precision of the mesh's edges.
};

}  // namespace engine
