/*
 * Checks the conversions between screen, viewport and world, the framing computations, and the
 * helpers for layers, paths and components. The fixture sets round numbers: half the view is 10
 * wide and 5 deep at ground level, and shrinks in proportion for higher planes. Conversions return
 * an optional, since a ray may miss the plane.
 */
#include "Utilities/Scene/CameraUtils.h"

#include <limits>
#include <numbers>

#include "Utilities/Scene/GameObjectExtensions.h"
#include "engine/scene/Transform.h"
#include "support/LoopTest.h"

namespace Tessarin {
namespace {

using namespace CameraUtils;
using namespace GameObjectExtensions;

// From a height of 10 it looks straight down on 20 by 10 of the ground; up on the screen is forward.
class CameraUtilsTest : public engine::LoopTest {
 protected:
  CameraUtilsTest() {
    Device::facts().screenWidth = 2000;
    Device::facts().screenHeight = 1000;
    // The tangent of half the angle is 0.5, so from 10 up half the height is 5, and the 2:1 screen
    // doubles that to 10 for the width.
    camera.setFieldOfView(2 * toDegrees(std::atan(0.5f)));
    camera.transform().setPosition({0, 10, 0});
    // Looking straight down needs an up direction other than the world's, which would be parallel
    // to the view and leave the roll open.
    camera.transform().lookAlong({0, -1, 0}, Vec3::forward);
  }
  static void ExpectNear(const std::optional<Vec3>& point, Vec3 expected) {
    ASSERT_TRUE(point);
    EXPECT_LT((*point - expected).length(), 1e-3f) << point->x << ' ' << point->y << ' ' << point->z;
  }
  // Must stay above the camera, which is added to it while the members are initialized in order.
  SceneObject& object = SceneObject::create("camera");
  Camera& camera = object.add<Camera>();
};

TEST_F(CameraUtilsTest, PointsOfTheScreenLieOnThePlane) {
  ExpectNear(ViewPortToWorldSpace(camera, {1, 1}), {10, 0, 5});
  ExpectNear(ScreenSpaceToWorldSpace(camera, {0, 500}), {-10, 0, 0});
  // A plane at height 5 is only 5 below the camera, so half the width shrinks from 10 to 5.
  ExpectNear(ScreenSpaceToWorldSpace(camera, {0, 500}, Plane{Vec3::up, 5}), {-5, 5, 0});
  // 500 of 2000 pixels are a quarter of 20 units, and -250 of 1000 are a quarter of 10.
  ExpectNear(WorldSpaceDeltaFromScreenSpacePoints(camera, {1000, 500}, {1500, 250}), {5, 0, -2.5f});
  ExpectNear(camera.worldToViewport({10, 0, -5}), {1, 0, 10});

  camera.transform().lookAlong(Vec3::forward);
  EXPECT_FALSE(ViewPortToWorldSpace(camera, {0.5f, 0.9f})) << "the sky";
  EXPECT_TRUE(ViewPortToWorldSpace(camera, {0.5f, 0.1f}));
  // One point in the sky is enough to leave the whole difference empty.
  EXPECT_FALSE(WorldSpaceDeltaFromViewPortPoints(camera, {0.5f, 0.1f}, {0.5f, 0.9f}));
}

TEST_F(CameraUtilsTest, TheBorderOfTheScreen) {
  constexpr float up = std::numbers::pi_v<float> / 2;
  ExpectNear(GetWorldPositionOnScreenBorder(camera, 0, 0), {10, 0, 0});
  ExpectNear(GetWorldPositionOnScreenBorder(camera, up, 0), {0, 0, 5});
  // The margin is a share of half the view and goes inwards: 5 * (1 - 0.2) = 4.
  ExpectNear(GetWorldPositionOnScreenBorder(camera, up, 0.2f), {0, 0, 4});
  // A negative margin goes outwards. 45 degrees points at the corner (10, 5), so the angle is
  // measured in the viewport and not on the ground, and -1 doubles the distance to (20, 10).
  ExpectNear(GetWorldPositionOnScreenBorder(camera, up / 2, -1), {20, 0, 10});

  SceneObject& hero = SceneObject::create("hero");
  hero.transform().setPosition({11, 0, 0});  // at 1.05
  EXPECT_FALSE(IsInViewport(hero, camera, 0));
  EXPECT_TRUE(IsInViewport(hero, camera, 0.1f));
  // The upper limit of 1.01 in x is still below the hero's 1.05.
  EXPECT_FALSE(IsInViewport(hero, camera, 0, 1.01f, 0, 1));
}

TEST_F(CameraUtilsTest, HowMuchACameraSees) {
  // The height is 2 * 10 * tan(30°) = 11.547, and the aspect of 2 doubles it for the width.
  const Vec2 size = FrustrumSize(60, 2, 10);
  EXPECT_NEAR(size.x, 23.094f, 1e-3f);
  EXPECT_NEAR(size.y, 11.547f, 1e-3f);
  // The shorter side decides: 2 * atan(10 / 10) is a right angle. The result is in radians, while
  // FrustrumSize takes degrees.
  EXPECT_NEAR(MaxFieldOfViewWithinArea({20, 30}, 10), std::numbers::pi_v<float> / 2, 1e-5f);

  // On a plane at height 2 the camera is 8 above, so it sees 8 and 4 to each side. Taking these
  // off the extents leaves 50 - 8 = 42 and 40 - 4 = 36, the room in which the camera can move.
  const Bounds bounds = XZBoundsForPlane(camera, {{3, 2, 3}, {50, 0, 40}}, 2);
  EXPECT_NEAR(bounds.extents.x, 42, 1e-3f);
  EXPECT_EQ(bounds.extents.y, std::numeric_limits<float>::infinity());
  EXPECT_NEAR(bounds.extents.z, 36, 1e-3f);
  EXPECT_EQ(bounds.center, Vec3());
}

TEST_F(CameraUtilsTest, ObjectsAndTheirLayers) {
  // The flag tells whether the second argument is already a mask. Layer 3 is the bit 1 << 3 = 8,
  // but 3 read as a mask has bits 0 and 1, and layer 8 is bit 256.
  EXPECT_TRUE(Contains(8, 8, true) && Contains(8, 3, false));
  EXPECT_FALSE(Contains(8, 3, true) || Contains(8, 8, false));
  SceneObject& handle = object.addChild("Door").addChild("Handle");
  handle.setLayer(3);
  EXPECT_TRUE(IsPartOf(handle, 8));
  EXPECT_EQ(GetPath(handle), "camera/Door/Handle");

  // The root has a camera, but the search goes by the name of the object, and the handle has none
  // yet.
  EXPECT_EQ(GetComponentInChildren<Camera>(object, "Handle"), nullptr);
  Camera& added = GetOrAddComponent<Camera>(handle);
  EXPECT_EQ(&GetOrAddComponent<Camera>(handle), &added);
  EXPECT_EQ(GetComponentInChildren<Camera>(object, "handle", Letters::IgnoreCase), &added);
  EXPECT_EQ(GetComponentInChildren<Camera>(object, "Window"), nullptr);

  DestroyAllChildren(object);
  frames();
  EXPECT_EQ(object.childCount(), 0);
}

}  // namespace
}  // namespace Tessarin
