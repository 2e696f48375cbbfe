/*
 * Stops the launch in its first states and checks what happens before the boot goes on: old
 * sprites are deleted, a wanted reboot goes first and the launch time is measured. Failing storage
 * must delay the cleaning without holding up the launch.
 */
#include "State/StartUp/RootState.h"

#include "Core/Sprites/WwwSpritesController.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/StartUp/BootState.h"
#include "engine/device/Files.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

class RootStateTest : public GameTest {
 protected:
  // With 12 configured, sprites in the folder 11 count as expired.
  RootStateTest() : GameTest({.configuration = {{"VER_SPRITES_IOS_LOCAL_1.0.0_1", "12"}}}) {}

  void launchIntoRootState() {
    launch();
    ASSERT_TRUE(waitUntil(&isIn<RootState>));
  }
};

TEST_F(RootStateTest, SpritesThatCantBeDeletedWaitForTheNextStart) {
  launchIntoRootState();
  const std::string expired =
      WwwSpritesController::GetBasePath() + WwwSpritesController::GetEnvironment() + "/11/a.png";
  Files::write(expired, "picture");

  Files::failAfter(0, Files::Failure::Crash);
  log.allow("the device can't store the preferences");
  // The result is kept and asserted only after the storage works again, since a failed assertion
  // would leave the test with the failure still switched on.
  const Result goesOn = waitUntil(&isIn<BootState>);
  Files::failAfter(0, Files::Failure::None);
  ASSERT_TRUE(goesOn);
  EXPECT_TRUE(Files::exists(expired));

  relaunch();
  ASSERT_TRUE(waitUntil(&isIn<BootState>));
  EXPECT_FALSE(Files::exists(expired));
}

TEST_F(RootStateTest, ARebootThatIsWantedAlreadyComesBeforeTheBootState) {
  launchIntoRootState();
  machine().SetTargetContext(ContextType::Reboot);
  // Gives the BootState ample time to appear wrongly.
  wait(5);
  EXPECT_EQ(machine().GetStateStackAsString(), "Tessarin::RebootState");
  EXPECT_EQ(timesEntered("BootState"), 0);
}

TEST_F(RootStateTest, OnlyTheFirstSessionMeasuresTheLaunch) {
  const auto isMeasured = [] {
    return services().loadingTimeHelper->IsStepRunning("app_boot", "launch_app_loading_time");
  };
  launch();
  // On entering the world map the measuring still runs; it ends once the map is reached.
  ASSERT_TRUE(playUntil([&] { return timesEntered("WorldMapState") > 0; }));
  EXPECT_TRUE(isMeasured());
  ASSERT_TRUE(playToTheEnd());
  EXPECT_FALSE(isMeasured()) << "it ends on the map";

  // The second session begins in the same process, and its loading must not be measured as a
  // launch.
  forget(forceReboot());
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(services().loadingTimeHelper->GetCurrentStepsPerContext().empty());
}

}  // namespace
}  // namespace Tessarin
