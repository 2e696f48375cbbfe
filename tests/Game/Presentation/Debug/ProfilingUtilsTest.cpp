/*
 * Checks the on-screen debug display through the static helpers that feed it: log lines that
 * expire, a frame rate coloured by its distance from the target, and switches that report how many
 * lights they changed.
 */
#include "Game/Presentation/Debug/ProfilingUtils.h"

#include "Game/Presentation/Debug/DebugDisplay.h"
#include "engine/canvas/Label.h"
#include "engine/rendering/Lighting.h"
#include "engine/scene/Scenes.h"
#include "support/LoopTest.h"
#include "support/Pictures.h"

namespace Tessarin {

class ProfilingUtilsTest : public LoopTest {
 protected:
  // A display must exist by now, since front() needs a non-empty list.
  static DebugDisplay& Display() { return *Scenes::findAll<DebugDisplay>().front(); }
};

TEST_F(ProfilingUtilsTest, LinesVanishOneFrameAfterTheOther) {
  ProfilingUtils::Log("same", 1);
  ProfilingUtils::Log("same", 1);
  ProfilingUtils::ToggleVSync(2);
  EXPECT_EQ(Display().GetLogText(), "same\nsame\nSET VSYNC TO = 2\n");
  // One second passes and both "same" lines are due, but a single line is removed per frame; the
  // next frame takes the second.
  frames(4, 0.25);
  EXPECT_EQ(Display().GetLogText(), "same\nSET VSYNC TO = 2\n");
  EXPECT_EQ(Display().object().findChild("Log")->find<Label>()->text(), Display().GetLogText());
  frames(1, 0.25);
  EXPECT_EQ(Display().GetLogText(), "SET VSYNC TO = 2\n");
}

TEST_F(ProfilingUtilsTest, TheFrameRateHasTheColourOfItsDistanceFromTheGoal) {
  Loop::targetFrameRate = 30;
  ProfilingUtils::ToggleFPS();
  const auto colorAt = [&](double framesPerSecond) {
    // The frame length is the inverse of the wanted rate, so 20 frames per second means steps of
    // 0.05 seconds.
    frames(4, 1 / framesPerSecond);
    EXPECT_NEAR(Display().GetFps(), framesPerSecond, 6);
    return Display().GetFpsColor();
  };
  EXPECT_EQ(colorAt(8), Display()._lowFPSColor);
  EXPECT_EQ(colorAt(20), Display()._limitFPSColor);
  ProfilingUtils::LogDeviceInfos();
  frames();
  savePicture("DebugDisplay");
  EXPECT_EQ(colorAt(60), Display()._defaultFPSColor);
}

TEST_F(ProfilingUtilsTest, CountsOnlyTheLightsThatItSwitches) {
  // The first of the three lamps is off from the start, so two are switched; repeating the call
  // finds none left to change.
  for (int i = 0; i < 3; ++i) SceneObject::create("Lamp").add<Light>().setEnabled(i > 0);
  ProfilingUtils::ToggleAllLights(false);
  ProfilingUtils::ToggleAllLights(false);
  ProfilingUtils::ToggleParticleSystems(true, false);
  EXPECT_EQ(Display().GetLogText(),
            "SET 2 LIGHTS ACTIVATION TO False\nSET 0 LIGHTS ACTIVATION TO False\n0 PARTICLE SYSTEMS\n");
}

}  // namespace Tessarin
