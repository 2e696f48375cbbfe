/*
 * Asks physics for rays, sphere overlaps, bounds and bodies and compares the answers with geometry
 * worked out by hand. No frame runs in these tests, so a query must see the colliders as the last
 * setter left them. Two helpers turn the hits into names, which makes their order and number part
 * of the check.
 */
#include "engine/physics/PhysicsTest.h"
#include "engine/scene/Instantiate.h"

namespace engine {
namespace {

class PhysicsQueriesTest : public PhysicsTest {
 protected:
  // Looks at the walls' layer only and answers an empty name when nothing is hit.
  static std::string nearestAhead(Vec3 origin, float length = INFINITY) {
    const auto hit = Physics::castNearest({origin, Vec3::forward}, length, 1u << walls);
    return hit ? hit->collider->object().name() : "";
  }
  static std::string around(Vec3 center, float radius, std::uint32_t mask = ~0u, std::size_t room = 8) {
    std::vector<Collider*> found(room);
    // The search writes into the given room and returns how many it found, and the list is cut to
    // that. Whatever doesn't fit is left out.
    found.resize(Physics::overlapSphere(center, radius, mask, found));
    std::string names;
    for (const Collider* each : found) names += each->object().name();
    return names;
  }
};

TEST_F(PhysicsQueriesTest, ARayHitsNeitherWhatItStartsInNorWhatLiesBeyondItsEnd) {
  wall("far", {0, 0, 6});
  wall("near", {0, 0, 3});
  EXPECT_EQ(nearestAhead({}), "near");
  EXPECT_EQ(nearestAhead({0, 0, 3}), "far");
  // The near wall's face is at 2.5, just beyond this ray's end.
  EXPECT_EQ(nearestAhead({}, 2.4f), "");
  EXPECT_EQ(nearestAhead({0, 0, 2.5f}, 0), "");

  std::array<RayHit, 4> hits;
  ASSERT_EQ(Physics::castAll({{}, Vec3::forward}, 10, ~0u, hits), 2u);
  // The far wall comes first because castAll doesn't sort by distance, unlike castNearest.
  EXPECT_EQ(hits[0].point, (Vec3{0, 0, 5.5f}));
  EXPECT_FLOAT_EQ(hits[1].distance, 2.5f);
  EXPECT_EQ(Physics::castAll({{}, Vec3::forward}, 10, ~0u, std::span(hits).first(1)), 1u);
}

TEST_F(PhysicsQueriesTest, ASphereFindsTriggersInTheOrderOfEnablingButNoSilentBodies) {
  wall("a", {1.4f, 0, 0}).setTrigger(true);
  auto& b = ball("b", {});
  wall("c", {0, 0, 1});
  // Its nearest point is (0.9, 0.9), which is 1.27 from the centre and so outside the radius of 1.
  wall("corner", {1.4f, 1.4f, 0});  // Only its bounds are within the sphere's.
  EXPECT_EQ(around({}, 1), "abc");
  EXPECT_EQ(around({}, 1, 1u << walls), "ac");
  EXPECT_EQ(around({}, 1, ~0u, 2), "ab");
  b.body()->reportsContacts = false;
  EXPECT_EQ(around({}, 1), "ac");
}

TEST_F(PhysicsQueriesTest, QueriesSeeEveryChangeAtOnce) {
  auto& box = wall("box", {0, 0, 3});
  SceneObject& carrier = SceneObject::create("carrier");
  box.object().setParent(&carrier, Keep::World);
  ASSERT_EQ(nearestAhead({}), "box");
  carrier.transform().setPosition({2, 0, 0});
  EXPECT_EQ(nearestAhead({}), "");
  // The box stays centred at x = 2 but becomes 5 wide, from -0.5 to 4.5, and covers the ray again.
  carrier.transform().setLocalScale({-5, 1, 1});
  EXPECT_EQ(nearestAhead({}), "box");
  box.setSize({0.1f, 1, 1});
  EXPECT_EQ(nearestAhead({}), "");
  // The scale of -5 mirrors and stretches the offset: 0.4 * -5 = -2 brings the box from x = 2 back
  // to 0.
  box.setCenter({0.4f, 0, 0});
  EXPECT_EQ(nearestAhead({}), "box");
  box.object().setLayer(elsewhere);
  EXPECT_EQ(nearestAhead({}), "");
}

TEST_F(PhysicsQueriesTest, ACapsuleLiesAlongItsAxisAndGrowsWithTheScale) {
  auto& capsule = place("capsule", walls, {}).add<CapsuleCollider>();
  capsule.transform().setLocalScale({1, 2, 3});
  capsule.setHeight(10);
  // The height follows the scale of its own axis, the radius the larger scale of the other two.
  // Along X that is 10 * 1 / 2 = 5 and 0.5 * 3 = 1.5, along Z it is 15 and 0.5 * 2 = 1.
  const std::pair<CapsuleAxis, Vec3> extents[] = {
      {CapsuleAxis::X, {5, 1.5f, 1.5f}}, {CapsuleAxis::Y, {1.5f, 10, 1.5f}}, {CapsuleAxis::Z, {1, 1, 15}}};
  for (const auto& [axis, expected] : extents) {
    capsule.setAxis(axis);
    EXPECT_LT(distanceBetween(capsule.bounds().extents, expected), 1e-4);
  }
}

TEST_F(PhysicsQueriesTest, AColliderBelongsToTheNearestBodyAboveIt) {
  auto& trunk = ball("trunk", {1, 0, 0});
  Body& body = *trunk.body();
  SceneObject& arm = SceneObject::create("arm");
  auto& hand = arm.addChild("hand").add<SphereCollider>();
  hand.setCenter({0, 2, 0});
  EXPECT_EQ(hand.body(), nullptr);

  // The arm keeps its local position, so the hand's sphere now lies at (1, 2, 0), and the centre
  // of mass is halfway between it and the trunk.
  arm.setParent(&trunk.object(), Keep::Local);
  EXPECT_EQ(hand.body(), &body);
  EXPECT_EQ(body.centerOfMass(), (Vec3{1, 1, 0}));
  // This is a corner of the bounds and not a point on either sphere.
  EXPECT_EQ(body.closestPoint({5, 5, 0}), (Vec3{1.5f, 2.5f, 0}));

  // A body on the arm is nearer to the hand and takes it away from the trunk's body.
  const Body& nearer = arm.add<Body>();
  EXPECT_EQ(hand.body(), &nearer);
  EXPECT_EQ(body.centerOfMass(), (Vec3{1, 0, 0}));
}

TEST_F(PhysicsQueriesTest, ACopyOfATemplateHasItsMeasures) {
  SceneObject original("shell");
  auto& capsule = original.add<CapsuleCollider>();
  // Fields that the JSON leaves out keep their defaults, such as the radius of 0.5.
  reflect::fillFields(capsule,
                      Json::parse(R"({"trigger": true, "center": {"y": 1}, "height": 4, "axis": "Z"})"));
  const auto& copy = *instantiate(original).find<CapsuleCollider>();
  EXPECT_TRUE(copy.isTrigger());
  // The centre's y of 1 plus the radius gives 1.5, and half the height along Z gives 2.
  EXPECT_EQ(copy.bounds().max(), (Vec3{0.5f, 1.5f, 2}));
}

}  // namespace
}  // namespace engine
