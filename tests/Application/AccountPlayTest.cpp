#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/AchievementDataController.h"
#include "Data/Player/CurrentMissionDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Data/Player/UnlockablesDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Requests/Challenges.h"
#include "Data/Requests/Characters.h"
#include "Data/Requests/Missions.h"
#include "Data/Requests/Player.h"
#include "Data/Requests/Store.h"
#include "Data/Requests/WelcomeBack.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/ContentChoice.h"
#include "Data/Rules/RequirementsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "backend/game/Player.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

// An account is played in the running game without any screen: it does what the client's rules allow, through the
// session's own services. The scripted player only answers the popups of a failing network.
class AccountPlayTest : public GameTest {
 protected:
  static UserDataController& userData() { return *services().userDataController; }
  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }

  // False when it was refused, or the player has given up.
  template <class TEndpoint>
  bool send(TEndpoint asked) {
    const auto request = services().backendCore->CreateRequest<TEndpoint>();
    request->data = std::move(asked);
    const Task<> sending = services().backendCore->ManagedSend(request);
    EXPECT_TRUE(playUntil([&] { return sending.done(); }, 3600));
    const bool hasSucceeded = request->GetState() == Network::RequestState::Succeeded;
    if (!hasSucceeded) failures.emplace_back(TEndpoint::endpoint.path);
    return hasSucceeded;
  }

  void load() {
    send(FullDataRequest());
    send(GetAllAchievementsRequest());
    send(GetAllDailyObjectivesRequest());
    send(GetStoreOffersRequest());
  }

  void playTheNextMission() {
    const Chapter* chapter = UserDataUtils::GetLastUnlockedChapterAndGroup(userData(), content()).Chapter;
    const Mission* next = RequirementsUtils::TryGetLastAvailableMission(chapter, userData(), content());
    ASSERT_TRUE(next);
    const Mission& mission = *next;
    const MissionDifficulty& difficulty = *chapter->TryGetDifficulty(mission);
    const Text hero = userData().GetOwnedCharacters().at(content().GetGameConstants().fTUEHeroId).objectId;
    CurrentMissionDataController& run = userData().GetCurrentMissionDataController();
    run.ForgetMissionInfo();
    if (!send(StartMissionRequest{
            .body = {chapter->identifier.view(), mission.identifier.view(), difficulty.id, {hero}}}))
      return;

    ASSERT_TRUE(run.IsCurrentMissionValid());
    RewardController& rewards = *services().rewardController;
    for (ObjectiveRewardsInfo& objective : run.GetMissionInfo()->objectiveRewards)
      for (List<ClaimableReward>& step : objective.rewards) rewards.ClaimRewards(step);
    if (send(MissionFinishedRequest{.body = {.collectedRewardIds = rewards.GetCollectedRewardUniqueIds()}}))
      ++wins;
    rewards.ClearCollectedRewards();
  }

  void levelUpIfAffordable(const Text& definitionId) {
    CharacterSplinteredState predicted = userData().GetOwnedCharacters().at(definitionId);
    const Character& definition = content().Characters.at(definitionId);
    const CostList price =
        UserDataUtils::GetLevelUpCosts(definition, predicted, content(), predicted.data.level);
    if (UserDataUtils::IsAtCurrentMaxLevel(definition, predicted, content()) ||
        !UserDataUtils::CanAfford(price, userData()))
      return;
    ++predicted.data.level;
    ++predicted.version;
    userData().GetUnlockablesDataController().PredictData(predicted);
    if (send(LevelUpRequest{.body = {predicted.objectId}}))
      ++levelUps;
    else
      userData().GetUnlockablesDataController().RevertPredictedData(predicted);
  }

  void claimWhatIsDue() {
    if (userData().GetDailyObjectiveDataController().AreAnyDailyObjectivesClaimable())
      claims += send(ClaimAllDailyObjectivesRequest());
    if (userData().GetAchievementDataController().AreAnyAchievementsClaimable())
      claims += send(ClaimAllAchivementsRequest());
    const WelcomeBackCalendar& calendar = GetDefaultCalendar(content().WelcomeBackCalendars);
    if (userData().GetWelcomeBackController().IsCalendarClaimable(calendar.id, calendar.shopOfferId))
      claims += send(ClaimWelcomeBackDayRequest{.body = {calendar.id}});
  }

  void playAnEvening() {
    load();
    send(PurchaseStoreOfferRequest{.path = {Text("Offer_Currency_Stamina")},
                                   .body = Models::PurchasePost{1, "HC"}});
    for (int round = 0; round < 4; ++round) {
      playTheNextMission();
      levelUpIfAffordable(content().GetGameConstants().fTUEHeroId);
      levelUpIfAffordable(content().GetGameConstants().fTUECompanionId);
      claimWhatIsDue();
    }
  }

  void expectTheMirrorToEqualTheBackend() {
    expectWhatTheBackendKnows();
    backend.withPlayer(userId(), [this](backend::game::Player& account) {
      int levelsGained = 0, missionsWon = 0;
      for (const auto& [id, character] : account.GetOwnedCharacters())
        levelsGained += character.data.level - 1;
      for (const auto& [id, history] : account.record.histories)
        missionsWon += account.GetMissionHistory(id)->repetitionCount;
      EXPECT_EQ(levelsGained, levelUps) << "each request counts once, however often it was sent";
      EXPECT_EQ(missionsWon, wins);
    });
  }

  std::vector<std::string> failures;  // The paths of those requests.
  int wins = 0, levelUps = 0, claims = 0;
};

TEST_F(AccountPlayTest, EveryAnswerKeepsTheMirrorEqualToTheBackend) {
  launch();
  ASSERT_TRUE(playToTheEnd());
  playAnEvening();
  EXPECT_EQ(failures, std::vector<std::string>()) << "the backend allows what the client's rules allow";
  EXPECT_EQ(wins, 4);
  EXPECT_GE(levelUps, 2);
  EXPECT_GE(claims, 2);
  expectTheMirrorToEqualTheBackend();

  relaunch();
  ASSERT_TRUE(playToTheEnd());
  load();
  expectTheMirrorToEqualTheBackend();
}

class BadNetworkAccountPlayTest : public AccountPlayTest, public testing::WithParamInterface<int> {};

TEST_P(BadNetworkAccountPlayTest, TheNextFullDataEqualsTheBackend) {
  using namespace std::chrono_literals;
  launch();
  ASSERT_TRUE(playToTheEnd());
  goThrough({.seed = GetParam(), .silence = 15s, .inLoopTime = true});
  playAnEvening();
  ASSERT_TRUE(send(FullDataRequest()));
  EXPECT_GE(wins, 2);
  EXPECT_GE(levelUps, 1);
  EXPECT_GT(timesAsked("POST /mission/startNewMissionV2") + timesAsked("POST /mission/missionFinished") +
                timesAsked("POST /character/levelUp"),
            2 * wins + levelUps)
      << "this seed makes nothing be sent again";
  expectTheMirrorToEqualTheBackend();
}
INSTANTIATE_TEST_SUITE_P(Seeds, BadNetworkAccountPlayTest, testing::Range(1, 5));

}  // namespace
}  // namespace Tessarin
