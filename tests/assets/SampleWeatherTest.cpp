#include "Game/Presentation/Weather/LightningController.h"
#include "engine/camera/Camera.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/rendering/Precipitation.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Scenes.h"
#include "support/Pictures.h"
#include "support/RoomTest.h"

namespace Tessarin {
namespace {

struct WeatherInRoom {
  std::string Mission, Weather;
  bool IsWet = false;
  bool HasAmbientEffects = true;
};

class SampleWeatherTest : public RoomTest, public testing::WithParamInterface<WeatherInRoom> {};

TEST_P(SampleWeatherTest, DressesTheRoom) {
  const auto& [missionId, weather, isWet, hasAmbientEffects] = GetParam();
  UseSampleContent();
  Launch(missionId);
  PrepareRoom(1);
  SetWeather(weather);
  LookAt({0, 0, 10});
  savePictureIfAsked(weather + "_" + missionId);

  const SceneObject& shell = collections->Shells.GetShell().object();
  EXPECT_TRUE(collections->MuzzleLights.GetScenarioContainer());
  EXPECT_TRUE(Camera::main()->object().findBelow<Precipitation>());
  EXPECT_EQ(shell.findChild("Puddle1")->findBelow<Renderer>() != nullptr, isWet);
  EXPECT_EQ(shell.findBelow<ParticleEffect>() != nullptr, hasAmbientEffects);
  auto* lightning = Camera::main()->object().findBelow<LightningController>();
  ASSERT_EQ(lightning != nullptr, isWet);
  if (lightning) {
    lightning->TriggerLightning();
    frames(1, 0.03);
    savePictureIfAsked(weather + "_" + missionId + "_Flash");
  }
  ReleaseRoom();
  EXPECT_FALSE(Lighting::current().fog.enabled);
}

INSTANTIATE_TEST_SUITE_P(, SampleWeatherTest,
                         testing::Values(WeatherInRoom{"Mission_Harbour_01", "Weather_Clear"},
                                         WeatherInRoom{"Mission_Harbour_01", "Weather_Storm", true},
                                         WeatherInRoom{"Mission_Marsh_02", "Weather_Clear"},
                                         WeatherInRoom{"Mission_Marsh_02", "Weather_Storm", true, false}),
                         [](const auto& each) { return each.param.Weather + "_" + each.param.Mission; });

}  // namespace
}  // namespace Tessarin
