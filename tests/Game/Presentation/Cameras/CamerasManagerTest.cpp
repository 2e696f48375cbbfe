/*
 * Checks camera selection, following, trigger zones, the confiner that keeps a view inside a box,
 * and camera shakes. The cameras manager, placed from its asset, tracks the enabled virtual
 * cameras and marks the active one by its priority. Zone and follow tests warp or place the hero
 * and simulate a moment before they read the result. The confiner is called directly with a camera
 * state made by hand, and shakes are sampled frame by frame from the rig's noise gains.
 */
#include "Game/Presentation/Cameras/AngledViewPlaneConfiner.h"
#include "Game/Presentation/Cameras/CameraShakePlayer.h"
#include "Game/Presentation/Cameras/CameraTriggerZones.h"
#include "Game/Presentation/Cameras/FollowMainCameraBehaviour.h"
#include "Game/Presentation/Cameras/RoomCamerasTest.h"
#include "Game/Presentation/FxHelper.h"

namespace Tessarin {
namespace {

// The third camera is the manager's own default one. One camera is placed before the manager and
// one after, so both ways of becoming known are covered.
TEST_F(RoomCamerasTest, TheManagerKnowsTheEnabledCamerasWhicheverCameFirst) {
  auto& early = Place<VirtualCamera>("world/rooms/RoomCamera");
  CamerasManager& manager = PlaceManager();
  auto& late = Place<VirtualCamera>("world/rooms/RoomCamera");
  EXPECT_EQ(manager.GetVirtualCameras().size(), 3);

  manager.SetActiveCamera(&early);
  // A disabled camera cannot become active: the request is ignored and the earlier choice keeps
  // its priority of 1.
  late.setEnabled(false);
  manager.SetActiveCamera(&late);
  EXPECT_EQ(early.GetPriority(), 1);
  EXPECT_EQ(late.GetPriority(), 0);
  EXPECT_EQ(manager.GetDefaultVirtualCamera()->GetPriority(), 0);

  EXPECT_FALSE(manager.IsMainCameraRendering());
  manager.SetIsMainCameraRendering(true);
  EXPECT_EQ(manager.GetMainCamera()->layerMask(), ~0u);
  EXPECT_EQ(manager.GetMainCamera()->eventMask(), 0);
}

TEST_F(RoomCamerasTest, ACameraFollowsTheHeroOnlyIfItIsAuthoredTo) {
  CamerasManager& manager = PlaceManager();
  auto& fixed = PlaceAuthored<VirtualCamera>(
      R"({"use": "world/rooms/RoomCamera", "VirtualCamera": {"_isFollowingHero": false}})");
  auto& rain = SceneObject::create("rain").add<FollowMainCameraBehaviour>();
  Hero& hero = AddHero({6, 0, 2});
  for (const auto& each : manager.GetVirtualCameras()) each->Initialize(hero, nullptr);
  Simulate(0.1f);

  const Camera& main = *manager.GetMainCamera();
  // A viewport x of 0.5 is the middle of the screen, so the hero is centred sideways.
  EXPECT_NEAR(main.worldToViewport(hero.transform().position()).x, 0.5, 1e-4);
  EXPECT_EQ(rain.transform().position(), main.transform().position());
  // The follower takes over the camera's position but keeps its own direction.
  EXPECT_EQ(rain.transform().forward(), Vec3::forward);
  EXPECT_FALSE(fixed.GetFollowedTarget() || fixed.IsFollowingHero());
  EXPECT_FALSE(manager.GetDefaultVirtualCamera()->IsRestrictedByCameraConfiner());

  // The follower outlives its camera and must move on to the main camera of the next manager.
  manager.object().destroy();
  const Camera& next = *PlaceManager().GetMainCamera();
  Simulate(0.2f);
  EXPECT_EQ(rain.transform().position(), next.transform().position());
}

TEST_F(RoomCamerasTest, OnlyTheHeroSwitchesCamerasAndOnlyByEnteringAZone) {
  CamerasManager& manager = PlaceManager();
  // East leads to the close camera and West back to the default one. The empty third entry has
  // neither zone nor camera and must be tolerated.
  auto& zones = PlaceAuthored<CameraTriggerZones>(R"({
    "CameraTriggerZones": {"_cameraTriggerZones": [
      {"_virtualCamera": "#Close", "_triggerZone": "#East"}, {"_isTriggeringDefaultCamera": true, "_triggerZone": "#West"}, {}]},
    "/Close": {"use": "world/rooms/RoomCamera"},
    "/East": {"position": [8, 0, 0], "BoxCollider": {}, "TriggerZone": {}},
    "/West": {"position": [-8, 0, 0], "BoxCollider": {}, "TriggerZone": {}}})");
  zones.Initialize(&manager);
  Hero& hero = AddHero({});
  const auto isDefaultActiveAt = [&](float x) {
    hero.GetMovementBehaviour()->Warp({x, 0, 0});
    Simulate(0.2f);
    return manager.GetDefaultVirtualCamera()->GetPriority() == CamerasManager::kActiveCameraPriority;
  };
  // A mob stands in the east zone from the start, yet the default camera stays active, as the
  // first check shows.
  AddMob({8, 0, 0});
  EXPECT_TRUE(isDefaultActiveAt(0));
  EXPECT_FALSE(isDefaultActiveAt(8));
  // Leaving the east zone does not switch back; it takes an entry into the west zone to do that.
  EXPECT_FALSE(isDefaultActiveAt(0));
  EXPECT_TRUE(isDefaultActiveAt(-8));
  zones.setEnabled(false);
  // With the zones disabled, entering East changes nothing and the default camera chosen in the
  // west stays.
  EXPECT_TRUE(isDefaultActiveAt(8));
}

TEST_F(RoomCamerasTest, TheConfinerKeepsTheViewInsideTheBox) {
  auto& confiner = PlaceAuthored<AngledViewPlaneConfiner>(
      R"({"RigCamera": {}, "AngledViewPlaneConfiner": {"ViewPlane": "#Plane"},
                                                              "/Plane": {"BoxCollider": {}}})");
  // Each case turns the confiner. Detached from it, the plane stays level instead of turning
  // along.
  confiner.ViewPlane->object().setParent(nullptr, Keep::Local);
  // The x of 100 equals the raw position's in the states below, so corrections in x are measured
  // from the box's centre. The box's bottom lies at y = 2, and the height of 10 above it makes the
  // expected 12.
  confiner.ViewPlane->setCenter({100, 3, 0});
  RigCamera& rigCamera = *confiner.object().find<RigCamera>();
  struct Case {
    const char* name;
    float pitch;
    Vec3 size, offset, expected;
  };
  // At a height of 10, with an angle of view of 60 and an aspect of 2.
  const Case cases[] = {{"inside", 60, {80, 2, 80}, {5, 7, 5}, {5, 12, 5}},
                        {"beyond the far corner", 60, {80, 2, 80}, {90, 0, 90}, {20, 12, 22.679f}},
                        {"beyond the near corner", 60, {80, 2, 80}, {-90, 0, -90}, {-20, 12, -40}},
                        {"a box smaller than the view", 60, {10, 2, 10}, {4, 0, 4}, {0, 12, -8.660f}},
                        {"straight down", 90, {80, 2, 80}, {90, 0, -90}, {28.453f, 12, -34.226f}},
                        {"the horizon in view", 20, {80, 2, 80}, {90, 0, 90}, {90, 12, 90}}};
  const auto confined = [&](Vec3 offset, RigStage stage) {
    CameraState state{.rawPosition = {100, 0, 0}, .positionCorrection = offset, .aspect = 2};
    confiner.afterStage(rigCamera, stage, state, 0);
    return state.positionCorrection;
  };
  EXPECT_EQ(confined({90, 0, 0}, RigStage::Final), (Vec3{90, 0, 0})) << "it has no framing";
  rigCamera.framing.emplace();
  // Stages other than the final one must leave the correction alone, even with a framing.
  EXPECT_EQ(confined({90, 0, 0}, RigStage::Noise), (Vec3{90, 0, 0}));
  for (const Case& each : cases) {
    confiner.transform().setRotation(Quaternion::fromEuler({each.pitch, 0, 0}));
    confiner.ViewPlane->setSize(each.size);
    EXPECT_LT(distanceBetween(confined(each.offset, RigStage::Final), each.expected), 0.02f) << each.name;
  }
}

// A shake lasts two frames of 0.125 seconds and the pause one, so a sequence reads 11011011. The
// second begins at frame 3 and the overlapping shakes add up to 2; its third shake is alone at
// frame 9.
TEST_F(RoomCamerasTest, ShakesAddUpAndLeaveTheCameraAtRest) {
  auto& player = Place<CameraShakePlayer>("world/rooms/RoomCamera");
  const RigNoise& noise = *player.object().find<RigCamera>()->noise;
  auto& shake = Asset::create<CameraShakeTemplate>("stomp");
  shake.AmplitudeGain = 0.3f;
  shake.QuantityOfShakes = 3;
  shake.ShakeDuration = 0.25f;
  shake.SecondsBetweenShakes = 0.125f;

  FxHelper::TriggerCameraShake(&shake);
  std::string gains;
  for (int i = 0; i < 10; ++i) {
    // Triggered before the gain is read, so the new shake already counts in this frame's digit.
    if (i == 3) player.Trigger(shake);
    gains += std::to_string(roundToInt(noise.frequencyGain));
    frames(1, 0.125);
  }
  EXPECT_EQ(gains, "1102202201") << "the second sequence begins with the first one's second shake";
  frames(2, 0.125);
  EXPECT_EQ(noise.amplitudeGain, 0);

  // Deactivating the player ends its shakes for good; they do not resume with it, and no gain is
  // left behind.
  player.Trigger(shake);
  player.object().setActive(false);
  player.object().setActive(true);
  frames(3, 0.125);
  EXPECT_EQ(noise.amplitudeGain, 0);
  EXPECT_EQ(noise.frequencyGain, 0);
}

}  // namespace
}  // namespace Tessarin
