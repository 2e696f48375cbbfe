/*
 * Checks how a small number of lights is shared among muzzle flashes. Each flash gets a new muzzle
 * object, and the manager is expected to put a light below it, which is where the tests look for
 * it. With a maximum of 2, any further flash must go without or take a light from another.
 */
#include "Game/Presentation/MuzzleLightsManager.h"

#include "engine/rendering/Lighting.h"
#include "support/DressingTest.h"

namespace Tessarin {
namespace {

class MuzzleLightsManagerTest : public DressingTest {
 protected:
  // The manager is a member and so is already placed when these frames run.
  MuzzleLightsManagerTest() { frames(); }

  // A new muzzle, for which a flash is asked.
  SceneObject& Flash(const MuzzleFlash& flash) {
    SceneObject& muzzle = SceneObject::create("Muzzle");
    lights.PlaceMuzzleLight(muzzle.transform(), flash);
    return muzzle;
  }
  // A light that is attached but disabled or at zero intensity counts as dark.
  static bool IsLit(const SceneObject& muzzle) {
    const auto* light = muzzle.findBelow<Light>();
    return light && light->enabled() && light->intensity > 0;
  }

  MuzzleLightsManager& lights = Place<MuzzleLightsManager>(
      R"({"MuzzleLightsManager": {"MuzzleLightTemplate": "@world/weather/MuzzleLight", "MaximumMuzzleLights": 2}})");
};

// The lights go to flashes of 3 and 2 seconds, so a plain third one stays dark. The important one
// takes the light of the 2 second flash, which would end first.
TEST_F(MuzzleLightsManagerTest, OnlyAnImportantFlashTakesTheBusyLightThatEndsFirst) {
  const SceneObject &slow = Flash({.Duration = 3}), &quick = Flash({.Duration = 2});
  EXPECT_FALSE(IsLit(Flash({.Duration = 1})));
  const SceneObject& important =
      Flash({.Intensity = 5, .Duration = 1, .IntensityVariation = 1, .IsImportant = true});
  EXPECT_TRUE(IsLit(slow));
  EXPECT_FALSE(IsLit(quick));
  ASSERT_TRUE(IsLit(important));
  // A variation of 1 around 5 allows 4 to 6.
  EXPECT_NEAR(important.findBelow<Light>()->intensity, 5, 1);

  Pass(1.1);
  EXPECT_FALSE(IsLit(important));
  EXPECT_TRUE(IsLit(slow));
  // A duration of 0 means no end: the light still burns after 3 seconds.
  const SceneObject& endless = Flash({.Duration = 0});
  Pass(3);
  EXPECT_TRUE(IsLit(endless));
}

// There are four rounds for two lights, so if destroyed lights kept their places the third muzzle
// would be dark.
TEST_F(MuzzleLightsManagerTest, ALightThatWentWithItsCharacterIsReplaced) {
  for (int i = 0; i < 4; ++i) {
    SceneObject& muzzle = Flash({.Duration = 5});
    EXPECT_TRUE(IsLit(muzzle));
    muzzle.destroy();
    frames(2);
  }
}

}  // namespace
}  // namespace Tessarin
