/*
 * Plays whole starts of the game and checks what they must wait for, repeat or leave out: the
 * player's data, the advertising ids, the retention event and the download question. Several tests
 * launch once, change an answer, a stored value or the clock, and relaunch. Preferences outlast a
 * relaunch, so a start builds on what the one before has stored.
 */
#include "State/Loading/LoadingState.h"

#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Requests/Player.h"
#include "State/Loading/DownloadController.h"
#include "State/WorldMap/GameplayState.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/AdvertisingId.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "support/DownloadableAssets.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

using LoadingStateTest = GameTest;

TEST_F(LoadingStateTest, WithoutHisDataThePlayerDoesNotGoOn) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  const int level = services().userDataController->GetPlayerDataController().GetLevel();
  EXPECT_GT(level, 0);

  // An answer without the data has to stop the player just as status 500 does.
  for (const ServerAnswer& answer : {responseOf("{}"), responseOf("{}", 500)}) {
    answerInstead({{"/player/fullData", answer}});
    relaunch();
    ASSERT_TRUE(playUntil(&asksToRetry));
    // Gives the game time to go on by mistake, which an immediate check would miss.
    wait(2);
    EXPECT_FALSE(isIn<GameplayState>());
    // Takes the false answer away again, so that the next try gets the real data.
    intercept({});
    ASSERT_TRUE(playToTheEnd());
    EXPECT_EQ(services().userDataController->GetPlayerDataController().GetLevel(), level);
  }
}

TEST_F(LoadingStateTest, TheBackendLearnsTheAdvertisersIdsOnlyWhenTheyHaveChanged) {
  // Collects from all requests so far, so the counts add up over the starts: 1, 2, 2, 3.
  const auto idsWritten = [this] {
    std::vector<Json> written;
    for (const ServerRequest& request : server.requests())
      if (request.method == "PUT" && request.path.ends_with("/thirdpartyIds"))
        written.push_back(Json::parse(request.body)["data"]);
    return written;
  };
  Device::preferences().setInt("tracking_consent", 0);
  launch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_EQ(idsWritten().size(), 1);
  for (const char* id : {"idfa", "gaid", "appsflyer_id"})
    EXPECT_EQ(idsWritten()[0][id], "undefined") << "the player has forbidden it";
  // Without the stored 0 the real ids are sent instead of "undefined", and that change causes the
  // second write.
  Device::preferences().remove("tracking_consent");
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_EQ(idsWritten().size(), 2);
  EXPECT_EQ(idsWritten()[1]["appsflyer_id"], Json(Attribution::installId()));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(idsWritten().size(), 2);

  Device::preferences().remove("AdvertisingId");  // The player has asked his phone for a new one.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  ASSERT_EQ(idsWritten().size(), 3);
  EXPECT_NE(idsWritten()[1]["gaid"], idsWritten()[2]["gaid"]);
}

TEST_F(LoadingStateTest, WhoComesBackOnTheSecondDayIsCountedOnce) {
  using namespace Constants::PlayerPrefStrings;
  const auto timesTold = [] {
    return std::ranges::count(phone<Attribution>().events, "af_d2_retention", &Attribution::Event::name);
  };
  launch();
  ASSERT_TRUE(playToTheEnd());
  // Due in 86,000 seconds, while a day has 86,400: the first relaunch comes too early, the second,
  // a day later, is past it, and the third must not count again.
  KeyValueStoreUtils::SetString(kAppsFlyerDayTwoRetentionEventTime,
                                std::to_string(Clock::utcNow().toUnixSeconds() + 86'000));
  for (const int expected : {0, 1, 0}) {
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    EXPECT_EQ(timesTold(), expected);
    backend.advanceClock(Duration::fromDays(1));
  }
}

class DownloadingStateTest : DownloadableAssets, public GameTest {
 protected:
  static DownloadController& downloads() { return *services().downloadController; }
  static bool asksForDownload() { return shows("download_warning_title"); }
};

TEST_F(DownloadingStateTest, ANewPlayerDownloadsWhatTheTutorialNeedsAndTheRestLater) {
  launch();
  ASSERT_TRUE(waitUntil(&asksForDownload));
  wait(5);
  EXPECT_TRUE(isIn<LoadingState>());
  ASSERT_TRUE(press("btn_Download"));
  ASSERT_TRUE(playUntil([] { return !isIn<LoadingState>(); }));
  EXPECT_TRUE(downloads().ShouldDownloadRemoteAssetsInBackground);
  const auto size = downloads().GetDownloadSizeAsync(DownloadController::AllContentKeys);
  ASSERT_TRUE(waitFor(size));
  // What the tutorial needs is there; 5 MB are left for the background, and no heavy network
  // operation is running for them yet.
  EXPECT_EQ(size.result(), 5 << 20);
  EXPECT_FALSE(
      services().tessarinWebRequestOperationProvider->GetNetworkLoad().isHeavyNetworkOperationInProgress);
}

TEST_F(DownloadingStateTest, ARebootTakesTheQuestionAway) {
  launch();
  ASSERT_TRUE(waitUntil(&asksForDownload));
  const Ref oldMachine = &machine();
  forget(forceReboot());
  // The old machine must be gone and the question hidden first; otherwise the wait below could be
  // met by the old popup.
  ASSERT_TRUE(waitUntil([&] { return !oldMachine && player::RunningGame::machine() && !asksForDownload(); }));
  ASSERT_TRUE(waitUntil(&asksForDownload));
  ASSERT_TRUE(playToTheEnd());
}

}  // namespace
}  // namespace Tessarin
