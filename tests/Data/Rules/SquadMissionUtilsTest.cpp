/*
 * Follows squad missions from the tap on start to the claim. A start marks its squad as busy at
 * once, before the backend answers; the answer then replaces this prediction with real
 * assignments, and a refusal or an exception takes it back. Other cases cover who may go, the
 * rewards a subscription adds, refreshing the list of missions and the notifications on the
 * device. All requests run against a fake server, whose answers have to be set before the request
 * is run to its end.
 */
#include "Data/Rules/SquadMissionUtils.h"

#include "Data/Player/ActionQueuesDataController.h"
#include "Data/Player/AssignmentsDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

using Network::RequestState;

class SquadMissionUtilsTest : public PlayerDataTest {
 protected:
  // Only the members of a JSON object, without its braces, so that the same text can serve as a
  // player update, as the updatedData of a start and as the deletedData of a claim. Its c1 and c2
  // are the objectIds that the constructor gives to Rex and Ada.
  static constexpr const char* kStarted = R"(
      "actionQueues": [{"instanceId": "q1", "definitionId": "Squad_Missions_Queue", "actionTimeMultiplier": 1, "size": {"threads": 2},
          "actions": [{"instanceId": "a1", "actionId": "Walk", "progress": {"updatedDate": NOW, "remaining": 600},
                       "customData": {"owner": {"id": "Patrol"}}}]}],
      "assignments": [
          {"objectId": "s1", "data": {"assignee": {"type": "character", "id": "c1"}, "assignment": {"type": "action", "id": "a1"}}},
          {"objectId": "s2", "data": {"assignee": {"type": "character", "id": "c2"}, "assignment": {"type": "action", "id": "a1"}}}])";

  SquadMissionUtilsTest() {
    // Rex can go without conditions, Ada needs level 5, which her data doesn't give her, and Pip
    // isn't owned. The perk of Club and the action Walk meet through the source "Long".
    definitions->DefineContent(R"(
        "Characters": {"Rex": {"type": "Companion"}, "Ada": {"type": "Hero"}},
        "VIPs": {"Club": {"id": "Club", "perks": [{"currencyId": "SC", "type": "Multiplication", "value": 2, "sources": [{"id": "Long"}]}]}},
        "SquadMissions": {"Patrol": {"id": "Patrol", "actionId": "Walk", "dinoRequirements": [{"characterId": "Rex"},
            {"characterId": "Ada", "requirements": [{"operator": "AND", "type": "HeroMinLevel", "values": ["5"], "requirementFailedLocKey": "weak"}]},
            {"characterId": "Pip"}]}})");
    definitions->Define(
        "action",
        R"([{"id": "Walk", "actionType": "Squad_Mission", "customData": {"perkSources": ["Long"]}, "rewards": [{"id": "SC", "amount": 10}]}])");
    Update(
        R"("characters": [{"objectId": "c1", "data": {"definitionId": "Rex"}}, {"objectId": "c2", "data": {"definitionId": "Ada"}}])");
  }

  const SquadMission& Patrol() const { return Content().SquadMissions.at("Patrol"); }
  Task<RequestState> Start() {
    return SquadMissionUtils::SendStartMissionRequestAsync(Patrol(), userData.get(), backendCore.get());
  }
  // "starting c1 c2@600": whether a start is predicted, and who is busy for how long.
  std::string Busy() const {
    std::string text =
        SquadMissionUtils::IsMissionActionPredictedToBegin("Patrol", *userData) ? "starting" : "";
    // The end is optional because a squad whose start is only predicted has no end yet. Such a
    // character is written as "c1", and one with 600 seconds left as "c1@600".
    Map<std::optional<double>> ends;
    SquadMissionUtils::FillBusyEndDatesByCharacterId(
        ends, SquadMissionUtils::GetDefaultActionQueue(*userData), *userData);
    for (const auto& [id, end] : ends) text += " " + id + (end ? format("@{0}", *end - kNow) : "");
    return text;
  }
};

TEST_F(SquadMissionUtilsTest, ASquadIsBusyFromTheTapUntilItsClaim) {
  AnswerWith("/squadMission/start", R"({"updatedData": {)" + std::string(kStarted) + "}}");
  // The task is kept and not run to its end yet, so that the next line sees the state between the
  // tap and the answer. Pip isn't owned and so isn't among the busy ones. Ada is, since starting
  // doesn't check her requirement again.
  const auto starting = Start();
  EXPECT_EQ(Busy(), "starting c1 c2");
  EXPECT_EQ(resultOf(starting), RequestState::Succeeded);
  EXPECT_EQ(Busy(), " c1@600 c2@600");

  const ActionInstance* action =
      SquadMissionUtils::GetActionForMission(SquadMissionUtils::GetDefaultActionQueue(*userData), "Patrol");
  const auto squad =
      SquadMissionUtils::GetCharactersAssignedToAction(action, *userData, *definitions, "Patrol");
  // The assignments name c1 before c2, so this order comes from sorting and not from the data.
  EXPECT_EQ(squad[0].objectId + squad[1].objectId, "c2c1") << "the hero comes first";
  const SquadCharacterState rex =
      SquadMissionUtils::GetSquadCharacterData(Patrol(), *userData, Content()).at("Rex");
  EXPECT_FALSE(rex.IsPlayable);
  EXPECT_EQ(rex.ActionAssignedToCharacter->instanceId, "a1");

  // The claim's answer deletes the queue and both assignments, and this is what frees the squad.
  // The true asks for an instant claim and the last false says that no advert is used, as the body
  // below shows.
  AnswerWith("/squadMission/claim", R"({"deletedData": {)" + std::string(kStarted) + "}}");
  resultOf(SquadMissionUtils::SendClaimMissionRequestAsync(*action, true, userData.get(), backendCore.get(),
                                                           false));
  EXPECT_EQ(server.requests().back().body,
            R"({"queueId":"q1","actionId":"a1","useInstantClaim":true,"useAd":false})");
  EXPECT_EQ(Busy(), "");
}

TEST_F(SquadMissionUtilsTest, NobodyStaysBusyAfterARefusalOrAnError) {
  // No answer has been set for this request, so it ends as Failed.
  EXPECT_EQ(resultOf(Start()), RequestState::Failed);
  EXPECT_EQ(Busy(), "");

  // The queue has a free thread and yet a waiting action, which ends the answer before its assignments.
  AnswerWith(
      "/squadMission/start",
      R"({"updatedData": {"actionQueues": [{"actionTimeMultiplier": 1, "size": {"threads": 1}, "actions": [{}]}]}})");
  // The error goes on to the caller and isn't turned into Failed, so the prediction has to be
  // taken back on this way out as well.
  EXPECT_THROW(resultOf(Start()), StateError);
  EXPECT_EQ(Busy(), "");
  EXPECT_TRUE(userData->GetAssignmentsDataController().GetAssignments().empty());
}

TEST_F(SquadMissionUtilsTest, ARefusalDoesNotFreeWhomTheBackendHasAssigned) {
  const auto starting = Start();
  // The assignment arrives by another update while the start is still under way. The refusal may
  // take back only the prediction; if it cleared the assignments too, Rex would look free while
  // the backend has him on a mission.
  Update(kStarted);
  EXPECT_EQ(resultOf(starting), RequestState::Failed);
  EXPECT_TRUE(
      SquadMissionUtils::GetActionAssignedToCharacter(userData->GetOwnedCharacters().at("Rex"), *userData,
                                                      SquadMissionUtils::GetDefaultActionQueue(*userData)));
}

TEST_F(SquadMissionUtilsTest, OnlyWhoIsOwnedFreeAndGoodEnoughCanGo) {
  // The result is keyed by the character's id in the content, not by objectId, and holds an entry
  // for Pip too, who isn't owned and so has no state.
  const auto squad = SquadMissionUtils::GetSquadCharacterData(Patrol(), *userData, Content());
  EXPECT_TRUE(squad.at("Rex").IsPlayable);
  EXPECT_FALSE(squad.at("Ada").IsPlayable);
  EXPECT_EQ(squad.at("Ada").RequirementFailureLocKey, "weak");
  EXPECT_FALSE(squad.at("Pip").IsPlayable || squad.at("Pip").UnlockedCharacterState);
}

TEST_F(SquadMissionUtilsTest, ASubscriptionRaisesTheRewardsShown) {
  Update(R"("subscriptions": [{"objectId": "Club", "data": {"endDatePerProvider": {"store": NOW+60}}}])");
  List<Reward> rewards;
  List<Text> sources;
  // The second call has to fill the lists afresh. If it built on the first, the reward would be 40
  // and the sources would be listed twice; 10 times the perk's 2 is 20 each time.
  for (int times = 0; times < 2; ++times)
    SquadMissionUtils::ApplyVIPPerksToSquadMission(Patrol(), rewards, sources, *userData, *definitions);
  EXPECT_EQ(AmountsOf(rewards), "SC 20");
  EXPECT_EQ(sources, (List<Text>{"SquadMission", "Long"}));
}

TEST_F(SquadMissionUtilsTest, ASessionRefreshesOnceAtATime) {
  AnswerWith(
      "/squadMission/get",
      R"({"updatedData": {"squadMissions": {"data": {"activeSquadMissionIds": ["Patrol"], "refreshTime": 77}}}})");
  // While this request is under way, a second one for the same core returns a task that is already
  // done, so nothing is asked twice.
  const auto first = SquadMissionUtils::GetSquadMissionsRequestAsync(backendCore.get());
  EXPECT_TRUE(SquadMissionUtils::GetSquadMissionsRequestAsync(backendCore.get()).done());
  resultOf(first);
  EXPECT_EQ(userData->GetSquadMissionsDataController().GetNextRefreshTime(), 77);

  // The first request has ended, so a new one may begin. It is left hanging on purpose when the
  // next core is made.
  const auto beforeReboot = SquadMissionUtils::GetSquadMissionsRequestAsync(backendCore.get());
  EXPECT_FALSE(beforeReboot.done());
  // Stands for the core after a reboot. The request still open on the old core must not hold back
  // the first one on this core.
  const auto nextCore = std::make_shared<BackendCore>();
  nextCore->Initialize(session->GetInstance<UserDataController::Core>(), nullptr);
  const auto afterReboot = SquadMissionUtils::GetSquadMissionsRequestAsync(nextCore.get());
  EXPECT_FALSE(afterReboot.done());
  // Both requests are run to their end while the two cores still exist.
  resultOf(whenAll({beforeReboot, afterReboot}));
}

TEST_F(SquadMissionUtilsTest, TheDeviceRemembersTheFirstQueueAndNotifiesOfItsEnds) {
  ActionQueuesDataController& queues = userData->GetActionQueuesDataController();
  Update(kStarted);
  // Walk has 600 seconds left at a multiplier of 1, so its one notification is due at kNow + 600.
  // The focus in its data is the mission, Patrol, and not the action.
  const auto notifications = queues.GetNotificationsData();
  ASSERT_EQ(notifications.size(), 1);
  EXPECT_EQ(notifications[0].FireTime.toUnixSeconds(), kNow + 600);
  EXPECT_EQ(Json::parse(notifications[0].Data)["focus"].text(), "Patrol");
  // One second past the end of Walk, so that action has nothing left to notify of.
  Wait(601);
  // The halted queue has an action without any progress or multiplier, and it must give no
  // notification either.
  Update(
      R"("actionQueues": [{"instanceId": "halted", "actions": [{"actionId": "Walk"}]}, {"instanceId": "q2", "definitionId": "Squad_Missions_Queue"}])");
  EXPECT_TRUE(queues.GetNotificationsData().empty());
  // Still true although Walk has ended and the queues have been replaced: the first queue that was
  // received decides this.
  EXPECT_TRUE(SquadMissionUtils::WereSquadMissionsInProgressOnInitialBoot());
}

}  // namespace
}  // namespace Tessarin
