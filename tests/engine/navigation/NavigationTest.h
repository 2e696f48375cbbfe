#pragma once
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavVolume.h"
#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace engine {

// A room of 20 by 20 around the origin. The navigation mesh starts 0.5 from its edges.
class NavigationTest : public LoopTest {
 protected:
  NavigationTest() { place({20, 1, 20}, {}, 0).ground = true; }

  // Call surface->update() for volumes that are added later.
  void build() { surface = &SceneObject::create("surface").add<NavSurface>(); }

  static NavVolume& place(Vec3 size, Vec3 at, int area) {
    SceneObject& object = SceneObject::create("volume");
    object.transform().setPosition(at);
    auto& volume = object.add<NavVolume>();
    volume.size = size;
    volume.area = area;
    return volume;
  }

  NavSurface* surface = nullptr;
};

// Edges are as exact as the voxels.
inline void expectNear(Vec3 actual, Vec3 expected, float tolerance = 0.1f) {
  EXPECT_LT(distanceBetween(actual, expected), tolerance)
      << actual.x << ' ' << actual.y << ' ' << actual.z << " instead of " << expected.x << ' ' << expected.y
      << ' ' << expected.z;
}

}  // namespace engine
