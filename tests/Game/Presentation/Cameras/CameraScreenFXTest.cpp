/*
 * Checks the full-screen effects that tell the player of the hero's state: fading colours, the hit
 * flash, the companion and blizzard overlays and their sounds. The fixture places a cameras
 * manager and a screen with short authored durations, then reads the results from the global
 * post-process volume, the overlays' materials and the recorded audio calls. Tests start an
 * effect, let a number of frames pass and compare the strength with the authored times. The last
 * test takes the screen from the room container instead, to check that the hero's own hits and
 * health reach it.
 */
#include "Game/Presentation/Cameras/CameraScreenFX.h"

#include "Core/ActionModeGameConstants.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Presentation/Cameras/RoomCamerasTest.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Picture.h"
#include "engine/rendering/PostProcessVolume.h"

namespace Tessarin {
namespace {

class CameraScreenFXTest : public RoomCamerasTest {
 protected:
  CameraScreenFXTest() {
    ActionModeGameConstants::Initialize(
        {.minimumHeroHealthRatioBeforeCameraDesaturationFX = 0.4f, .cameraDesaturationFXFinalAmount = 60});
    // The members below are already placed when this body runs, since member initializers come
    // before it.
    screen.Initialize(&manager, true);
    screen.DefaultSaturationValue = 10;
  }

  float GetSaturation() const {
    return manager.GetGlobalPostProcessVolume()->effects().colorGrading->saturation.value;
  }
  // How strongly an overlay shows; -1 while it is hidden.
  float GetStrength(std::string_view overlay) const {
    const SceneObject& image = *screen.object().findChild(overlay);
    const Material& material = *image.find<Picture>()->material();
    // A material without _Alpha is judged by its _MainTexDissolution, so one helper serves
    // differently built overlays.
    return image.active() ? material.number("_Alpha", material.number("_MainTexDissolution")) : -1;
  }
  // Empties the record as it reads, so each check hears just the sounds since the last one. The
  // cut starts at index 9, the blank after "postEvent", so every name keeps a leading blank:
  // "postEvent Come on X" gives " Come".
  static std::string TakeSounds() {
    std::string names;
    for (const std::string& call : std::exchange(Audio::calls, {}))
      if (call.starts_with("postEvent ")) names += call.substr(9, call.find(" on ") - 9);
    return names;
  }

  // Must stay declared before the screen and after nothing that needs it: members are initialized
  // in the order of declaration.
  CamerasManager& manager = PlaceManager();
  // The hit eases are linear so that strengths in mid-flash can be worked out by hand.
  CameraScreenFX& screen =
      PlaceAuthored<CameraScreenFX>(R"({"use": "ui/mission/ScreenFX", "Canvas": {}, "CameraScreenFX": {
    "_hitIn": {"EndValue": 1, "Duration": 0.2, "Ease": "Linear"}, "_hitOut": {"Duration": 0.2, "Ease": "Linear"},
    "_companionIn": {"EndValue": 1, "Duration": 0.2}, "_companionOut": {"Duration": 0.2}, "_companionPerformDuration": 0.5,
    "_companionEnterSoundEvent": "Come", "_companionExitSoundEvent": "Go", "_blizzardTransitionSpeed": 2,
    "_blizzardEnterSoundEvent": "Storm", "_blizzardExitSoundEvent": "Calm",
    "_lowHealthEnterSoundEvent": "Pulse", "_lowHealthExitSoundEvent": "Breath"}})");
};

// Below the ratio of 0.4 the colours fade in proportion. At 0.1 a quarter of the threshold is
// left, so 10 - 60 * 0.75 = -35; at -1, clamped to 0, the full 60 is taken and -50 remains.
// Invincibility brings back the default of 10.
TEST_F(CameraScreenFXTest, TheColoursFadeWithTheHerosHealth) {
  const std::tuple<float, bool, float> cases[] = {
      {1.4f, false, 10}, {0.4f, false, 10}, {0.1f, false, -35}, {0.1f, true, 10}, {-1, false, -50}};
  for (const auto& [ratio, isInvincible, saturation] : cases) {
    screen.UpdateHealthRatio(ratio, isInvincible);
    EXPECT_FLOAT_EQ(GetSaturation(), saturation) << ratio;
  }
  // A foreign value is planted to reveal any write. The last ratio of -1 was clamped to 0, so 0
  // counts as no change, while reapplying writes regardless.
  manager.SetPostProcessSaturation(5);
  screen.UpdateHealthRatio(0, false);
  EXPECT_EQ(GetSaturation(), 5) << "the same clamped ratio changes nothing";
  screen.ReapplyCurrentHealthRatio();
  EXPECT_EQ(GetSaturation(), -50);
}

TEST_F(CameraScreenFXTest, WithoutDesaturationThereIsNoFlashAndNothingTurnsGrey) {
  screen.Initialize(&manager, false);
  screen.UpdateHealthRatio(0.1f, false);
  screen.ReapplyCurrentHealthRatio();
  screen.PlayHitFX();
  // The volume still has its untouched 0, not the screen's default of 10, so neither call has
  // written to it.
  EXPECT_EQ(GetSaturation(), 0);
  EXPECT_EQ(GetStrength("Hit"), -1);
}

TEST_F(CameraScreenFXTest, ASecondHitCutsTheFlashShortAndStartsFromItsEnd) {
  screen.UpdateHealthRatio(1, false);
  screen.PlayHitFX();
  // Two frames of 0.05 seconds are half of the 0.2 second rise.
  frames(2);
  EXPECT_NEAR(GetStrength("Hit"), 0.5, 1e-3);
  // The running flash is completed at once, which leaves the strength at 1. The new one then takes
  // its full 0.4 seconds: 7 frames (0.35) end within the fall, 10 frames (0.5) lie past it.
  screen.PlayHitFX();
  EXPECT_EQ(GetStrength("Hit"), 1);
  frames(7);
  EXPECT_GT(GetStrength("Hit"), 0);
  EXPECT_LT(GetStrength("Hit"), 0.6f);
  frames(3);
  EXPECT_EQ(GetStrength("Hit"), -1);

  // Destroying the screen in mid-flash must also free the overlay's material. The Ref does not
  // keep it alive and turns false once it is gone.
  screen.PlayHitFX();
  const Ref<Material> material = screen.object().findChild("Hit")->find<Picture>()->material();
  screen.object().destroy();
  frames(6);
  EXPECT_FALSE(material);
}

// One run takes 0.2 + 0.5 + 0.2 = 0.9 seconds, or 18 frames. The second starts at frame 8 and is
// still playing 16 frames later, when the first would long be over; after 20 it has ended. The
// interrupted run never reaches its exit, hence a single "Go".
TEST_F(CameraScreenFXTest, ASecondCompanionRestartsTheOverlayWithoutTheFirstOnesExitSound) {
  screen.PlayCompanionFX();
  frames(8);
  EXPECT_EQ(GetStrength("Companion"), 1);
  screen.PlayCompanionFX();
  frames(16);
  EXPECT_TRUE(screen.IsCompanionFXPlaying());
  frames(4);
  EXPECT_FALSE(screen.IsCompanionFXPlaying());
  EXPECT_EQ(GetStrength("Companion"), -1);
  EXPECT_EQ(TakeSounds(), " Come Come Go");
}

TEST_F(CameraScreenFXTest, TheBlizzardTurnsAroundAndSoundsWhenItHasArrived) {
  frames();
  // The overlay is already hidden, so the stop has nothing to fade and sounds at once.
  screen.StopBlizzardFX();
  EXPECT_EQ(TakeSounds(), " Calm");
  screen.PlayBlizzardFX();
  frames(4);
  screen.StopBlizzardFX();
  frames(2);
  // A value this low shows that the fade went on from where the rise was interrupted; a fade from
  // full strength would still be far higher. Neither direction has arrived yet, so no sound is
  // heard up to here.
  EXPECT_NEAR(GetStrength("Blizzard"), 0.3, 1e-3);
  screen.PlayBlizzardFX();
  frames(5);
  EXPECT_TRUE(screen.IsBlizzardFXPlaying());
  EXPECT_EQ(TakeSounds(), "");
  frames(5);
  EXPECT_EQ(GetStrength("Blizzard"), 1);
  screen.StopBlizzardFX();
  frames(12);
  EXPECT_EQ(GetStrength("Blizzard"), -1);
  EXPECT_EQ(TakeSounds(), " Storm Calm");
}

// At a speed of 2 a full transition takes half a second, so 12 frames are enough to complete one.
// Time spent inactive must not count, and a start requested while inactive must take effect on
// return.
TEST_F(CameraScreenFXTest, TheBlizzardGoesOnAfterAPause) {
  screen.PlayBlizzardFX();
  frames(12);
  screen.StopBlizzardFX();
  frames(2);
  screen.object().setActive(false);
  frames(12);
  screen.object().setActive(true);
  EXPECT_GT(GetStrength("Blizzard"), 0.5);
  frames(12);
  EXPECT_EQ(GetStrength("Blizzard"), -1);

  screen.object().setActive(false);
  screen.PlayBlizzardFX();
  frames();
  screen.object().setActive(true);
  frames(12);
  EXPECT_EQ(GetStrength("Blizzard"), 1) << "it has begun behind a scene";
  EXPECT_EQ(TakeSounds(), " Storm Calm Storm");
}

// The first false matches the initial state and the second true repeats the first, so four calls
// make two sounds.
TEST_F(CameraScreenFXTest, TheLowHealthWarningSoundsWhenItChanges) {
  for (const bool isOn : {false, true, true, false}) screen.SetIsInLowHealthWarning(isOn);
  EXPECT_EQ(TakeSounds(), " Pulse Breath");
}

// The -30 is half of the full 60, which corresponds to a ratio of 0.2, half of the threshold.
// Becoming invincible restores the colours without any healing.
TEST_F(RoomCamerasTest, TheHeroTellsTheRoomsScreenOfHisHitsAndHisHealth) {
  ShowWidgets();
  CamerasManager& manager = PlaceManager();
  CameraScreenFX& screen = *GetRoomContainer().GetCameraScreenFX();
  Hero& hero = AddHero({});
  ActionModeGameConstants::Initialize(
      {.minimumHeroHealthRatioBeforeCameraDesaturationFX = 0.4f, .cameraDesaturationFXFinalAmount = 60});
  screen.Initialize(&manager, true);
  const auto saturation = [&] {
    return manager.GetGlobalPostProcessVolume()->effects().colorGrading->saturation.value;
  };

  const EffectDataPtr blow = std::make_shared<ActionModeEffectData>(Damage(80));
  ASSERT_TRUE(hero.TryApplyEffect(blow, nullptr));
  hero.RegisterHit(nullptr, blow);
  EXPECT_NEAR(saturation(), -30, 1e-3);
  EXPECT_TRUE(screen.object().findChild("Hit")->active());
  hero.ModifyInvincibilityCounter(true);
  EXPECT_EQ(saturation(), 0);
}

}  // namespace
}  // namespace Tessarin
