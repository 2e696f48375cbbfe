#include "State/Mission/MissionReport.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Login/LoginTest.h"
#include "State/WorldMap/WorldMapState.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "support/MissionDoor.h"

namespace Tessarin {
namespace {

constexpr const char *kMission = "Mission_Harbour_02", *kReport = "POST /mission/missionFinished";

// Missions are won by a word here: their reports are all that counts.
class MissionReportTest : public LoginTest {
 protected:
  void begin() {
    const GameContent& content = services().gameDefinitionDataController->GetGameContent();
    const CharacterSplinteredState& mara =
        services().userDataController->GetOwnedCharacters().at("Hero_Mara");
    MissionDoor::lead(content, kMission, mara);
    const auto request = services().backendCore->CreateRequest<StartMissionRequest>();
    request->data.body = {.chapterId = MissionDoor::launch.Mission.ChapterId.view(),
                          .missionId = kMission,
                          .difficultyId = MissionDoor::launch.Mission.DifficultyId,
                          .characterIds = {mara.objectId}};
    ASSERT_TRUE(waitFor(services().backendCore->ManagedSend(request)));
    ASSERT_TRUE(request->GetSuccess());
  }
  Task<bool> winUnheard() {
    answerInstead({{kReport, {.cutAfter = 0}}});
    const Text run =
        services().userDataController->GetCurrentMissionDataController().GetMissionInfo()->missionUniqueId;
    return MissionReport::SendAsync(&machine(), {.missionUniqueId = run}, &ErrorHandler::SilentRetryHandler);
  }
  void winTheSecondMissionUnheard() {
    backend.withPlayer(launchAndPlay(), [](backend::game::Player& player) {
      backend::game::markAsWon(player, "Mission_Harbour_01");
    });
    begin();
    ASSERT_TRUE(waitFor(winUnheard()));
  }
  bool hasBegunNext() const { return timesAsked("POST /mission/startNewMissionV2") == 2; }
  static bool hasWon() {
    return services().userDataController->GetMissionHistoryDataController().IsMissionCompleted(kMission);
  }
};

TEST_F(MissionReportTest, NothingElseIsPlayedBeforeTheVictoryIsKnown) {
  ASSERT_NO_FATAL_FAILURE(winTheSecondMissionUnheard());
  enter<MissionDoor>();
  ASSERT_TRUE(waitUntil([] { return shows("connectionError_title"); }, 60));
  EXPECT_EQ(timesAsked("POST /mission/startNewMissionV2"), 1);
  intercept({});
  EXPECT_TRUE(playUntil(&hasWon));
}

TEST_F(MissionReportTest, AServerThatFailsForAMomentCostsNoVictory) {
  ASSERT_NO_FATAL_FAILURE(winTheSecondMissionUnheard());
  answerInstead({{kReport, {.status = 500}}});
  enter<MissionDoor>();
  ASSERT_TRUE(waitUntil([] { return shows("serverError_title"); }, 60));
  intercept({});
  EXPECT_TRUE(playUntil([this] { return hasWon() || hasBegunNext(); }));
  EXPECT_FALSE(hasBegunNext());
}

// The parameter is the status with which the backend answers the report each time.
class UnwelcomeReportTest : public MissionReportTest, public testing::WithParamInterface<int> {};

TEST_P(UnwelcomeReportTest, ItKeepsNobodyFromPlayingForEver) {
  ASSERT_NO_FATAL_FAILURE(winTheSecondMissionUnheard());
  answerInstead({{kReport, {.status = GetParam()}}});
  for (int i = 0; i < 3; ++i) {
    enter<MissionDoor>();
    ASSERT_TRUE(playUntil([this] { return isIn<WorldMapState>() || hasBegunNext(); }));
    if (hasBegunNext()) return;
  }
  FAIL() << "he has tried it often enough";
}

INSTANTIATE_TEST_SUITE_P(, UnwelcomeReportTest, testing::Values(403, 404, 409, 500, 504));

// The parameter says whether the report is still on its way when the player leaves.
class LeftReportTest : public MissionReportTest, public testing::WithParamInterface<bool> {};

TEST_P(LeftReportTest, AVictoryWaitsForItsOwnAccount) {
  const std::string anna = launchAsAnna();
  backend.withPlayer(
      anna, [](backend::game::Player& player) { backend::game::markAsWon(player, "Mission_Harbour_01"); });
  begin();
  const Task<bool> report = winUnheard();
  if (!GetParam()) ASSERT_TRUE(waitFor(report));
  forget(helper().Logout(true));
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 0; }));
  intercept({});
  ASSERT_NE(play(), anna);
  EXPECT_FALSE(hasWon());

  signInAsAnna();
  forget(helper().LinkProvider("facebook", true));
  ASSERT_TRUE(press("btn_ChangeAccount"));
  ASSERT_TRUE(waitUntil([this] { return timesEntered("RebootState") > 1; }));
  ASSERT_EQ(play(), anna);
  EXPECT_TRUE(hasWon());
}

INSTANTIATE_TEST_SUITE_P(, LeftReportTest, testing::Bool());

}  // namespace
}  // namespace Tessarin
