#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Interactive/InteractiveObjectSpawner.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionRoadTest.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Rewards/EndMissionView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "backend/game/Player.h"
#include "support/BossHunt.h"
#include "support/Pictures.h"

// The battery dies, or the hero falls, before the results were seen. What was won counts all the same.
namespace Tessarin {
namespace {

class MissionCutShortTest : public MissionRoadTest {};

TEST_F(MissionCutShortTest, WhoFallsAfterHisVictoryHasWonAllTheSame) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  ASSERT_TRUE(playOn(&approachGoal, [] { return mission().IsVictoryDecided(); }));
  hero().Kill();
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/true);
}

TEST_F(MissionCutShortTest, AVictoryIsKeptWithAllThatWasWon) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  for (const Ref<InteractiveObject>& each : mission().GetRoom().InteractiveObjects.GetInteractiveObjects())
    if (each->GetRewardSpawner())
      for (const Ref<InteractiveObject>& found : each->GetRewardSpawner()->GetInteractiveObjects())
        found->ClaimRewards();
  ASSERT_TRUE(playOn(&approachGoal, [] { return mission().IsVictoryDecided(); }));
  const Json kept = Json::parse(KeyValueStoreUtils::GetString("MissionReport", {}))["collectedRewardIds"];
  returnToTheWorldMap(/*asWinner=*/true);
  EXPECT_FALSE(kept.list().empty());
  EXPECT_EQ(kept, lastReport()["collectedRewardIds"]);
}

// The parameter says whether the backend has heard of the victory.
class UnansweredReportTest : public MissionRoadTest, public testing::WithParamInterface<bool> {};

// The battery dies while the player looks at his results.
TEST_P(UnansweredReportTest, TheVictoryCountsAllTheSame) {
  logIn();
  const auto coins = [] {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), "SC");
  };
  const auto coinsBefore = coins();
  ASSERT_TRUE(play("Mission_Harbour_02"));
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (request.path != "/mission/missionFinished") return std::nullopt;
    if (GetParam()) (void)backend.answer(request);
    return ServerAnswer{.cutAfter = 0};
  });
  ASSERT_TRUE(win());
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(2);
  int won = 0;
  for (const Reward& reward : services().sessionUI->FindView<EndMissionView>()->GetRewards())
    if (reward.id == "SC") won += reward.amount;
  kill();
  intercept({});
  launch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(services().userDataController->GetMissionHistoryDataController().IsMissionCompleted(
      "Mission_Harbour_02"));
  EXPECT_EQ(coins() - coinsBefore, won);
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(timesAsked("POST /mission/missionFinished"), 0) << "it is known";
}

INSTANTIATE_TEST_SUITE_P(, UnansweredReportTest, testing::Bool());

// The parameter is the mission.
class WonMissionTest : public MissionRoadTest, public testing::WithParamInterface<const char*> {
 protected:
  [[nodiscard]] Result decide() {
    logIn();
    if (Result isPlayed = play(GetParam()); !isPlayed) return isPlayed;
    return playOn([] { mission().GetBossFight().GetController() ? huntBoss(mission()) : approachGoal(); },
                  [] { return mission().IsVictoryDecided(); });
  }
  static bool isWon() {
    return services().userDataController->GetMissionHistoryDataController().IsMissionCompleted(GetParam());
  }
};

TEST_P(WonMissionTest, TheGameEndsInItsLastScene) {
  ASSERT_TRUE(decide());
  backend.withPlayer(userId(), [](backend::game::Player& player) { player.record.name = "Plim#1234"; });
  kill();
  launch();
  ASSERT_TRUE(playUntil([] { return shows("generic_Reward_Unseen_desc"); })) << "what he has won";
  EXPECT_TRUE(isWon());
  EXPECT_EQ(lastReport()["isPlayerAlive"], Json(true));
  wait(2);
  savePictureIfAsked("MissionUntoldRewards");
  ASSERT_TRUE(press("btn_Collect"));
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_EQ(timesAsked("POST /mission/missionFinished"), 0) << "it is known";
  EXPECT_FALSE(shows("generic_Reward_Unseen_desc"));
}

INSTANTIATE_TEST_SUITE_P(, WonMissionTest, testing::Values("Mission_Harbour_02", "Mission_Harbour_05"));

}  // namespace
}  // namespace Tessarin
