/*
 * Lets a bird fly towards targets in a sphere, first with exact numbers for single frames, then
 * over many random frames with limits that must hold throughout.
 */
#include "Utilities/Animation/FlyRandomly.h"

#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

class FlyRandomlyTest : public LoopTest {
 protected:
  SceneObject& bird = SceneObject::create("bird");
  // Its targets lie in the sphere.
  FlyRandomly& Fly(Vec3 from, Vec3 spherePosition, float sphereRadius) {
    // Inactive while its fields are set, so the component becomes active with the sphere and
    // position already in place.
    bird.setActive(false);
    auto& fly = bird.add<FlyRandomly>();
    fly.SpherePosition = spherePosition;
    fly.SphereRadius = sphereRadius;
    bird.transform().setPosition(from);
    bird.setActive(true);
    return fly;
  }
};

TEST_F(FlyRandomlyTest, SpeedsUpTowardsTheTargetAndTurnsWhenItLiesBehind) {
  // A radius of 0 leaves the centre as the one possible target.
  Fly({0, 5, 0}, {10, 5, 0}, 0);
  frames(1, 0.1);
  const Vec3 position = bird.transform().position();
  EXPECT_NEAR(position.x, 0.02f, 1e-5f);
  EXPECT_NEAR(position.y, 5.0004f, 1e-5f) << "the ground lifts it a little";
  EXPECT_GT(bird.transform().forward().x, 0.99f);

  bird.transform().setPosition({20, 5, 10});
  // The target now lies 10 back in x and in z, a direction of -0.7071 each. The bird gains speed
  // along z but keeps its 0.02 in x.
  frames(1, 0.1);
  const Vec3 moved = bird.transform().position() - Vec3{20, 5, 10};
  EXPECT_NEAR(moved.x, 0.02f, 1e-3f) << "it doesn't brake";
  EXPECT_NEAR(moved.z, -0.05f * 0.7071f, 1e-3f);
}

TEST_F(FlyRandomlyTest, StaysInItsZoneAboveTheMinimumHeight) {
  // A fixed seed makes each run take the same path.
  Random::cosmetic() = Random(1);
  const FlyRandomly& fly = Fly({}, {}, 4);  // begins exactly at the minimum height
  for (int i = 0; i < 2000; ++i) {
    const Vec3 before = bird.transform().position();
    frames();
    const Vec3 position = bird.transform().position();
    ASSERT_LE((position - before).length(), fly.FlyMaxSpeed * 0.05f + 1e-4f);
    // Half of the sphere lies below zero, so targets there must not pull the bird down to the
    // ground.
    ASSERT_GT(position.y, 0);
    ASSERT_LT(position.length(), 12);
  }
}

}  // namespace
}  // namespace Tessarin
