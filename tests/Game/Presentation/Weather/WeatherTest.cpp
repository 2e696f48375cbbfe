/*
 * Checks what a weather scenario does to the sky, the camera, the global lighting, the post
 * effects and the sound, and how lightning plays on top of it. Apply() sets the scenario on the
 * container and applies it, and the tests then read the shared results: Lighting::current(), the
 * runtime effects of the camera's volume and Audio::calls. Many cases apply a weather twice,
 * because the second time has to replace the first without doubling objects or losing what others
 * had set meanwhile.
 */
#include "Core/ActionModeGameConstants.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Weather/WeatherScenario.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/Cameras/CamerasManager.h"
#include "Game/Presentation/Weather/LightningController.h"
#include "Game/Presentation/Weather/WeatherScenarioContainer.h"
#include "engine/camera/Camera.h"
#include "engine/display/Display.h"
#include "engine/rendering/PostProcessVolume.h"
#include "engine/rendering/Renderer.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

class WeatherTest : public DressingTest {
 protected:
  // The cameras and the sky are members and so are already placed when the sounds are initialized.
  WeatherTest() { Load<AudioUtils>("application/Sounds")->Initialize(); }

  void Apply(const Ref<WeatherScenario>& scenario) {
    sky.Scenario = scenario;
    sky.ApplyWeatherScenario();
  }
  // This is a snapshot by value. Call it again after each change, or the old effects are compared.
  PostEffects GetEffects() const { return cameras.GetGlobalPostProcessVolume()->effects(); }
  // A value that is not overridden has no effect on the picture and counts as 0. Colour grading
  // must exist, so a test that removes it cannot use this method.
  float GetExposure() const {
    const EffectParameter exposure = GetEffects().colorGrading->postExposure;
    return exposure.overridden ? exposure.value : 0;
  }
  // The list is not emptied in between, so this is a running total.
  static long CountThunder() {
    return std::ranges::count_if(Audio::calls,
                                 [](auto& call) { return call.starts_with("postEvent Weather_Thunder"); });
  }
  // Each flash lasts a second and peaks at 2, and a second one follows after half a second.
  LightningController& PlaceLightning(const std::string& doubleProbability) {
    // Every minimum equals its maximum, which takes the chance out of the timing. A probability of
    // "1" gives a double flash each time and "0" never.
    return Place<LightningController>(R"({"LightningController": {"_minMaxFlashesIntensity": [2, 2],
      "_minMaxDelayBetweenFlashes": [5, 5], "_lightningMinMaxDuration": [1, 1], "_doubleFlashesMinMaxInterval": [0.5, 0.5],
      "_doubleFlashesProbability": )" +
                                      doubleProbability + "}}");
  }

  CamerasManager& cameras = Place<CamerasManager>(R"({"use": "world/rooms/CamerasManager",
    "CamerasManager": {"_timeOfDayFilterRenderer": "#Filter"}, "/Filter": {"Renderer": {}}})");
  WeatherScenarioContainer& sky = Place<WeatherScenarioContainer>(R"({"use": "world/weather/Sky"})");
  const Ref<WeatherScenario> storm = Load<WeatherScenario>("world/weather/Weather_Storm"),
                             clear = Load<WeatherScenario>("world/weather/Weather_Clear");
};

// The storm adds two objects below the camera and clear weather one. Applying the storm twice must
// still leave two, and no weather at all leaves none.
TEST_F(WeatherTest, OneWeatherReplacesTheOtherWhole) {
  const SceneObject& camera = cameras.GetMainCamera()->object();
  Apply(storm);
  Apply(storm);
  frames();
  EXPECT_EQ(camera.childCount(), 2);
  EXPECT_TRUE(Lighting::current().fog.enabled);
  EXPECT_EQ(Lighting::current().fog.end, storm->LinearFogEnds);
  EXPECT_TRUE(sky.FogPlaneRenderer->object().active());
  EXPECT_EQ(sky.MainDirectionalLight->color, storm->DirectionalLightTemplate->find<Light>()->color);
  EXPECT_TRUE(GetEffects().vignette);

  Apply(clear);
  frames();
  EXPECT_EQ(camera.childCount(), 1);
  EXPECT_FALSE(Lighting::current().fog.enabled);
  EXPECT_EQ(Lighting::current().ambientColor, clear->AmbientColor);
  EXPECT_FALSE(sky.FogPlaneRenderer->object().active());
  EXPECT_FALSE(GetEffects().vignette);

  Apply(nullptr);
  frames();
  EXPECT_EQ(camera.childCount(), 0);
}

TEST_F(WeatherTest, TheRainIsStillHeardAfterTheWeatherWasAppliedAgain) {
  Apply(storm);
  Apply(storm);
  frames(2);
  // With other sounds removed, the last call is the last word on the rain. If the old rain were
  // silenced after the new one started, it would not contain 80.
  std::erase_if(Audio::calls, [](auto& call) { return call.find("Rain") == std::string::npos; });
  ASSERT_FALSE(Audio::calls.empty());
  EXPECT_NE(Audio::calls.back().find("80"), std::string::npos) << Audio::calls.back();
}

TEST_F(WeatherTest, TheQualityDecidesWhichEffectsRun) {
  // Bloom is added to the loaded storm so that there is one to switch.
  storm->PostProcessGlobalProfile->bloom.emplace();
  // High stands between Low and Medium, so the effects must come back on as well as go off.
  for (const Quality quality : {Low, High, Medium}) {
    SetQuality(quality);
    Apply(storm);
    EXPECT_EQ(GetEffects().bloom->active, quality == High);
    EXPECT_EQ(GetEffects().vignette->active, quality == High);
    EXPECT_TRUE(GetEffects().colorGrading->active) << "a badly hurt hero's picture fades";
    EXPECT_EQ(sky.FogPlaneRenderer->object().active(), quality != Low);
    EXPECT_EQ(sky.FogPlaneRenderer->sharedMaterial() != nullptr, quality != Low);
    EXPECT_TRUE(Lighting::current().fog.enabled);
  }
  // The effects are switched in the runtime profile. The round ends at Medium, where the vignette
  // is off, and the authored profile must still have it on.
  EXPECT_TRUE(storm->PostProcessGlobalProfile->vignette->active);
}

// White with full opacity leaves the picture unchanged, so the renderer can rest. With an alpha of
// 0.5 it must come on again. The colour is written in both cases.
TEST_F(WeatherTest, OnlyOpaqueWhiteSwitchesTheScreenFilterOff) {
  Renderer& filter = *cameras.GetTimeOfDayFilterRenderer();
  filter.ownMaterial().setColor("_MainColor", {});
  for (const Color color : {Color::white, Color{1, 1, 1, 0.5f}}) {
    clear->ScreenFilterColorOnVeryLowEnds = color;
    Apply(clear);
    EXPECT_EQ(filter.enabled(), color.a < 1);
    EXPECT_EQ(filter.sharedMaterial()->color("_MainColor"), color);
  }
}

TEST_F(WeatherTest, AWoundedHerosPictureStaysPaleWhenTheWeatherIsAppliedAgain) {
  ActionModeGameConstants::Initialize(
      {.minimumHeroHealthRatioBeforeCameraDesaturationFX = 0.4f, .cameraDesaturationFXFinalAmount = 60});
  auto& room = Place<CommonRoomContainer>(R"({"use": "world/rooms/CommonRoom"})");
  room.GetCameraScreenFX()->Initialize(&cameras, true);
  sky.SetCommonRoomContainer(&room);
  storm->PostProcessGlobalProfile->colorGrading->saturation.value = -10;
  Apply(storm);
  room.GetCameraScreenFX()->UpdateHealthRatio(0.2f, false);
  Apply(storm);
  EXPECT_EQ(room.GetCameraScreenFX()->DefaultSaturationValue, -10);
  // A health of 0.2 is half of the 0.4 threshold, so half of the 60 is taken away: -10 - 30 = -40.
  // The second Apply() must keep both the base of -10 and the paleness. Taking the pale value as
  // the new base would lower the result further.
  EXPECT_NEAR(GetEffects().colorGrading->saturation.value, -40, 1e-3);
}

TEST_F(WeatherTest, AStormDarkensThePictureUntilItsRoomIsGone) {
  Device::facts().screenWidth = 160;
  Device::facts().screenHeight = 90;
  Place(R"({"Renderer": {"solids": [{"shape": "Tile", "size": [200, 0, 200], "color": "$sand"}]}})");
  cameras.SetIsMainCameraRendering(true);
  cameras.GetMainCamera()->transform().setPosition({0, 18, -12});
  cameras.GetMainCamera()->transform().lookAt({});
  // Without its prefabs the storm changes the picture through light, fog and colour alone.
  storm->WeatherPrefabs.clear();
  // Each call draws a new picture, so it shows the state at that moment. The column is the middle
  // of the 160 pixels.
  const auto redAt = [](int y) {
    Display display;
    display.draw();
    return display.pixel(80, y).r;
  };
  const float plain = redAt(45);
  Apply(storm);
  EXPECT_LT(redAt(45), plain - 0.15f);
  // Row 88 is at the far edge of the ground and row 1 at the near one.
  EXPECT_LT(redAt(88), redAt(1)) << "the fog is thicker in the distance";
  sky.object().destroy();
  frames();
  // Lighting is global, so the container has to put it back when it is destroyed, or the next room
  // would inherit the fog.
  EXPECT_FALSE(Lighting::current().fog.enabled);
  EXPECT_EQ(Lighting::current().ambientMode, AmbientMode::Skybox);
}

// The first flash runs from 5 to 6 seconds and the second from 6.5 to 7.5. The readings fall at
// 4.9 before them, 5.25 in the first, 6.25 in the pause, 6.75 in the second and 8.75 after both.
// The next strike is not due by then.
TEST_F(WeatherTest, ADoubleStrikeFlashesAndThundersTwice) {
  PlaceLightning("1");
  Pass(4.9);
  EXPECT_EQ(CountThunder(), 0);
  Pass(0.35);
  EXPECT_EQ(CountThunder(), 1);
  EXPECT_GT(GetExposure(), 1.2f);
  Pass(1);
  EXPECT_EQ(GetExposure(), 0);
  Pass(0.5);
  EXPECT_EQ(CountThunder(), 2);
  EXPECT_GT(GetExposure(), 1.2f);
  Pass(2);
  EXPECT_EQ(GetExposure(), 0);
  EXPECT_EQ(CountThunder(), 2);
}

TEST_F(WeatherTest, LightningStillShowsAfterTheWeatherWasAppliedAgainAndEndsWithItsObject) {
  LightningController& lightning = PlaceLightning("0");
  frames();
  // The weather itself leaves the exposure alone, so the lightning has to set the override and
  // also take it away.
  clear->PostProcessGlobalProfile->colorGrading->postExposure.overridden = false;
  Apply(clear);
  lightning.TriggerLightning();
  Pass(0.2);
  EXPECT_NEAR(GetExposure(), 2, 0.01);
  // The flash is destroyed 0.2 seconds into its one second, and the override must not be left
  // behind.
  lightning.destroy();
  frames();
  EXPECT_FALSE(GetEffects().colorGrading->postExposure.overridden);
}

// With no exposure to animate, the first thunder does not wait for the delay of 5 seconds. The
// next one must keep its distance, and no colour grading may be created along the way.
TEST_F(WeatherTest, WithoutColourGradingTheFirstThunderComesAtOnce) {
  cameras.GetGlobalPostProcessVolume()->runtimeProfile().colorGrading.reset();
  PlaceLightning("0");
  Pass(0.15);
  EXPECT_EQ(CountThunder(), 1);
  Pass(4);
  EXPECT_EQ(CountThunder(), 1);
  EXPECT_FALSE(GetEffects().colorGrading);
}

}  // namespace
}  // namespace Tessarin
