/*
 * Checks the searches for targets by ray, shell, field of view and camera, and the choice and
 * order of bodies by distance, angle and walking distance. The tests place mobs on the layer that
 * the searches are given, then compare the bodies found with the expected list. Expected lists are
 * in the order in which the mobs were created, except where a test sorts them. The last test also
 * builds a navigation mesh.
 */
#include "Game/Combat/TargetingUtils.h"

#include "Game/Combat/Target.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/Layers.h"
#include "engine/camera/Camera.h"
#include "engine/maths/Curve.h"
#include "engine/navigation/NavigationTest.h"
#include "engine/physics/Physics.h"

namespace Tessarin {
namespace {

class TargetingUtilsTest : public NavigationTest {
 protected:
  using Bodies = std::vector<Ref<Body>>;
  static constexpr std::uint32_t mobs = ShiftedLayerIds::Mob;

  // Has a collider on the mobs' layer but neither a body nor a target, so a search may report its
  // collider but never a body.
  static Collider& Obstacle(Vec3 position) {
    SceneObject& object = SceneObject::create("Obstacle");
    object.setLayer(LayerIds::Mob);
    object.transform().setPosition(position);
    return object.add<SphereCollider>();
  }
  static Body* Mob(Vec3 position) {
    SceneObject& object = SceneObject::create("Mob");
    object.setLayer(LayerIds::Mob);
    object.transform().setPosition(position);
    Body& body = object.add<Body>();
    object.add<SphereCollider>();
    object.add<Target>();
    return &body;
  }
  // Empties the list before each search, so that `found` holds the bodies of the latest one only.
  TargetingLists Into() {
    found.clear();
    return {.RigidbodyHits = &found};
  }

  Bodies found;
};

TEST_F(TargetingUtilsTest, FindsEachValidBodyOnceUnlessItIsIgnored) {
  // Two colliders on one body: they count as two collider hits but give the body only once.
  Body* twoParts = Mob({1, 0, 0});
  twoParts->object().add<BoxCollider>();
  Mob({2, 0, 0})->object().find<Target>()->SetIsValid(false);
  const Ref<Body> ignoredBodies[] = {Mob({3, 0, 0})};
  const Ref<Collider> ignoredColliders[] = {Mob({4, 0, 0})->object().find<Collider>()};
  Obstacle({5, 0, 0});

  std::vector<ColliderHit> hits;
  const TargetingResult result =
      TargetingUtils::Raycast({}, {9, 0, 0}, mobs, {&hits, &found, ignoredColliders, ignoredBodies});
  EXPECT_EQ(found, Bodies{twoParts});
  EXPECT_EQ(result.NumberOfRigidbodyHits, 1);
  // The two parts of the first mob and the obstacle. The test has to stop here on a mismatch,
  // because back() needs a list that isn't empty. The last hit is the obstacle, whose sphere
  // around x = 5 begins at 4.5.
  ASSERT_EQ(result.NumberOfColliderHits, 3);
  expectNear(hits.back().Hit, {4.5f, 0, 0}, 0.001f);
  // A ray without length hits nothing.
  EXPECT_FALSE(TargetingUtils::Raycast({}, {}, mobs).HasHit());
}

TEST_F(TargetingUtilsTest, ShellAndFieldOfViewTestPositions) {
  const auto at = [](float degrees, float distance) {
    return Mob(Quaternion::about(Vec3::up, degrees) * Vec3::forward * distance);
  };
  Body *ahead = at(0, 9), *nearSide = at(30, 2.8f), *farSide = at(30, 8), *outside = at(61, 4);

  // The outer radius is compared with the collider, the inner one with the position. The mob at 9
  // counts because its sphere of 0.5 reaches in to 8.5, but the one at 2.8 doesn't, although its
  // sphere reaches out to 3.3.
  TargetingUtils::OverlapSphericalShell({}, 3, 8.7f, mobs, Into());
  EXPECT_EQ(found, (Bodies{ahead, farSide, outside}));
  // The mob at 61 degrees is left out by its position, although its sphere extends into the field.
  TargetingUtils::FieldOfView({}, Vec3::forward, 60, 10, mobs, nullptr, Into());
  EXPECT_EQ(found, (Bodies{ahead, nearSide, farSide}));
  // Maps the angle to a percentage of the distance. At 30 degrees it leaves 50 percent of 10, so
  // the mob at 8 drops out and the one at 2.8 stays. Straight ahead the full 10 remain.
  const Curve narrowing{{{0, 100}, {30, 50}}};
  TargetingUtils::FieldOfView({}, Vec3::forward, 60, 10, mobs, &narrowing, Into());
  EXPECT_EQ(found, (Bodies{ahead, nearSide}));
}

TEST_F(TargetingUtilsTest, TheCameraFindsWhatItShowsWithinItsMargins) {
  auto& camera = SceneObject::create("Camera").add<Camera>();
  camera.transform().setPosition({0, 10, 0});
  camera.transform().lookAlong(-Vec3::up, Vec3::forward);
  const auto at = [&](Vec2 point) { return Mob(*CameraUtils::ViewPortToWorldSpace(camera, point)); };
  Body *inside = at({0.5f, 0.9f}), *left = at({-0.05f, 0.5f}), *right = at({1.05f, 0.5f});
  at({0.5f, 1.15f});
  // Lies in the middle of the view but adds nothing to the collider hits below, unlike the
  // obstacle in the test of the ray.
  Obstacle({});

  // A margin of 0.1 widens the view to -0.1 to 1.1, which takes in -0.05 and 1.05 but not 1.15.
  EXPECT_EQ(TargetingUtils::CameraView(camera, mobs, 0.1f, Into()).NumberOfColliderHits, 3);
  EXPECT_EQ(found, (Bodies{inside, left, right}));
  TargetingUtils::CameraView(camera, mobs, OffscreenBufferRatios{.Left = 0.1f}, Into());
  EXPECT_EQ(found, (Bodies{inside, left}));

  camera.transform().lookAlong(Vec3::up, Vec3::forward);
  EXPECT_FALSE(TargetingUtils::CameraView(camera, mobs, 0.1f).HasHit());
}

TEST_F(TargetingUtilsTest, OrdersByDistanceAngleAndWay) {
  // The wall has to be placed before the mesh is built, or the mesh would lead straight through
  // it.
  place({1, 1, 16}, {2, 0, 0}, navAreaNotWalkable);
  build();
  // In a straight line they are 30, about 6.1 and 4 away, and about 0, 81 and 90 degrees off the
  // forward direction. On foot the last one is farther than the second, because the way leads
  // around the wall.
  Body *offMesh = Mob({0, 0, 30}), *open = Mob({-6, 0, 1}), *behindWall = Mob({4, 0, 0});
  Bodies bodies{offMesh, open, behindWall};

  EXPECT_EQ(TargetingUtils::GetClosestToPosition(bodies, {}), behindWall);
  EXPECT_EQ(TargetingUtils::GetClosestToVectorByAngle(bodies, {}, Vec3::forward), offMesh);
  EXPECT_EQ(TargetingUtils::GetClosestByNavMeshDistance(bodies, {}, ~0u), open);
  // Without a way to any body there is no closest one. Sorting keeps such a body and puts it at
  // the end.
  EXPECT_EQ(TargetingUtils::GetClosestByNavMeshDistance(Bodies{offMesh}, {}, ~0u), nullptr);

  TargetingUtils::SortByClosestToPosition(bodies, {});
  EXPECT_EQ(bodies, (Bodies{behindWall, open, offMesh}));
  TargetingUtils::SortByNavMeshDistance(bodies, {}, ~0u);
  EXPECT_EQ(bodies, (Bodies{open, behindWall, offMesh}));
  TargetingUtils::SortByClosestToVectorByAngle(bodies, {}, Vec3::forward);
  EXPECT_EQ(bodies, (Bodies{offMesh, open, behindWall}));
}

}  // namespace
}  // namespace Tessarin
