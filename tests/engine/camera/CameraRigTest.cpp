#include "engine/camera/CameraRig.h"

#include "engine/camera/Camera.h"
#include "engine/camera/VisibilityGroup.h"
#include "engine/scene/SceneObject.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

class CameraRigTest : public LoopTest {
 protected:
  static RigCamera& rigCameraAt(Vec3 position, int priority = 0) {
    auto& made = SceneObject::create("rig camera").add<RigCamera>();
    made.transform().setPosition(position);
    made.priority = priority;
    return made;
  }
  Vec3 eyeAfter(int frameCount) const {
    frames(frameCount);
    return camera.transform().position();
  }

  Camera& camera = SceneObject::create("camera").add<Camera>();
  CameraRig& rig = camera.object().add<CameraRig>();
  Transform& target = SceneObject::create("target").transform();
};

TEST_F(CameraRigTest, TheHighestPriorityIsLiveAndOfEqualsTheLastEnabled) {
  auto& first = rigCameraAt({1, 0, 0}, 1);
  auto& second = rigCameraAt({2, 0, 0}, 1);
  rigCameraAt({3, 0, 0});
  second.fieldOfView = 30;
  EXPECT_EQ(eyeAfter(1).x, 2);
  EXPECT_EQ(camera.fieldOfView(), 30);
  first.setEnabled(false);
  first.setEnabled(true);
  EXPECT_EQ(eyeAfter(1).x, 1);
  first.object().setLayer(4);
  rig.layers = 1;
  second.object().destroy();
  EXPECT_EQ(eyeAfter(2).x, 3);
}

TEST_F(CameraRigTest, ABlendLeadsFromWhatWasShownToTheNewCamera) {
  rig.blendSeconds = 1;
  auto& first = rigCameraAt({10, 0, 0});
  EXPECT_EQ(eyeAfter(1).x, 10) << "there is nothing to blend from at the start";
  rigCameraAt({20, 0, 0});
  EXPECT_NEAR(eyeAfter(10).x, 15, 1e-3);
  first.priority = 1;
  EXPECT_NEAR(eyeAfter(1).x, 15, 0.1);
  EXPECT_EQ(eyeAfter(20).x, 10);
}

TEST_F(CameraRigTest, FramingJumpsToANewTargetAndThenTrailsAfterIt) {
  auto& above = rigCameraAt({});
  above.transform().turn({90, 0, 0});
  above.framing = {.distance = 8, .damping = 0.2f};
  above.follow = &target;
  target.setPosition({5, 0, 0});
  EXPECT_LT(distanceBetween(eyeAfter(1), Vec3{5, 8, 0}), 1e-4);
  target.setPosition({9, 0, 0});
  EXPECT_LT(eyeAfter(1).x, 6);
  EXPECT_NEAR(eyeAfter(40).x, 9, 1e-3);
}

TEST_F(CameraRigTest, AimingPutsTheTargetAtItsScreenPositionWithoutRoll) {
  auto& aiming = rigCameraAt({3, 4, -6});
  aiming.aim = {.screenPosition = {0.7f, 0.4f}};
  aiming.lookAt = &target;
  frames();
  const Vec3 seen = camera.worldToViewport(target.position());
  EXPECT_NEAR(seen.x, 0.7, 1e-4);
  EXPECT_NEAR(seen.y, 0.4, 1e-4);
  EXPECT_NEAR(camera.transform().right().y, 0, 1e-5);
}

TEST_F(CameraRigTest, NoiseShakesWithinItsAmplitudeAndLeavesNothingBehind) {
  auto& profile = Asset::create<CameraNoiseProfile>("rumble");
  profile.position = {1, 0, 0};
  auto& shaking = rigCameraAt({});
  shaking.noise = {.profile = &profile, .amplitudeGain = 2};
  float farthest = 0;
  for (int i = 0; i < 60; ++i) farthest = std::max(farthest, eyeAfter(1).length());
  EXPECT_GT(farthest, 0.5f);
  EXPECT_LE(farthest, 2);
  shaking.noise->amplitudeGain = 0;
  EXPECT_EQ(eyeAfter(1), Vec3{});
  EXPECT_EQ(camera.transform().forward(), Vec3::forward);
}

TEST_F(CameraRigTest, AVisibilityGroupReportsTheSpheresThatComeAndGo) {
  camera.setFieldOfView(90);
  auto group = std::make_unique<VisibilityGroup>(
      &camera,
      std::vector<VisibilityGroup::Sphere>{{{0, 0, 10}}, {{0, 11.3f, 10}}, {{0, 11.5f, 10}}, {{0, 0, -10}}});
  std::string heard;
  group->onChanged.add(
      &camera, [&](int index, bool visible) { heard += (visible ? "+" : "-") + std::to_string(index); });
  frames(2);
  EXPECT_EQ(std::exchange(heard, {}), "+0+1");
  camera.transform().turn({0, 180, 0});
  frames();
  EXPECT_EQ(std::exchange(heard, {}), "-0-1+3");

  group->onChanged.add(&camera, [&](int, bool) { group.reset(); });
  camera.transform().turn({0, 180, 0});
  frames();
  EXPECT_EQ(heard, "+0");
}

}  // namespace
}  // namespace engine
