/*
 * Plays a session against a scripted backend and checks what reaches the player around the world
 * map: toasts, creatures, fresh objectives, the jump from a notification and the reboot after an
 * absence. Tests push server data in through receive() or change the backend's answers, then let
 * time run and look at the screen or count requests. The idle tests add an absence made of a
 * pause, a clock jump and a resume.
 */
#include "State/WorldMap/GameplayState.h"

#include "Data/Player/UserDataController.h"
#include "State/Navigation/GoToController.h"
#include "State/WorldMap/EventState.h"
#include "State/WorldMap/IdleState.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/services/LocalNotifications.h"
#include "engine/services/Phone.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

class GameplayStateTest : public SessionTest {
 protected:
  static void receive(const TessarinRequestResponse::DataStructures& updatedData) {
    services().userDataController->GetServerDataDispatcher().ProcessServerResponse(
        {.updatedData = updatedData});
  }
  static void completeAchievement(const char* id) {
    receive({.achievementProgress = {{.achievementId = id, .achievementState = {.lastCompletedTier = 0}}}});
  }
  static void receiveObjective(const char* status) {
    receive({.dailyObjectives = DailyObjectivesData{.endsAt = 2'000'000'000,
                                                    .objectives = {{.id = "Daily_Win", .status = status}}}});
  }
  bool isToasted(const char* titleKey) {
    // The cast is needed because waitUntil gives a result object, not a plain bool. Waiting for
    // the title to go as well keeps a later check from taking the old toast for a new one.
    const bool isShown = static_cast<bool>(waitUntil([&] { return shows(titleKey); }, 3));
    return isShown && waitUntil([&] { return !shows(titleKey); }, 10);
  }
};

TEST_F(GameplayStateTest, ACompletedAchievementIsToastedUnlessItComesWithTheFirstListOfALogin) {
  wait(1);
  // With the flag at 0 the next list counts as the first of the login, so Victories is taken in
  // silently. Creatures then comes as news, and its repetition doesn't.
  Device::preferences().setInt("AchievementsRefreshed", 0);
  completeAchievement("Achievement_Victories");
  EXPECT_FALSE(isToasted("Achievement_Victories_title"));
  completeAchievement("Achievement_Creatures");
  EXPECT_TRUE(isToasted("Achievement_Creatures_title"));
  completeAchievement("Achievement_Creatures");
  EXPECT_FALSE(isToasted("Achievement_Creatures_title"));
}

TEST_F(GameplayStateTest, ACompletedObjectiveIsToastedOnTheDeviceThatHasSeenItPending) {
  wait(1);
  // Without the stored state the device has not seen the objective, so "completed" passes
  // silently. The pending answer leaves a state behind, and the second "completed" is a change
  // from it.
  KeyValueStoreUtils::Delete("Daily_Win_LastViewedState");
  receiveObjective("completed");
  EXPECT_FALSE(isToasted("Daily_Win_title"));
  receiveObjective("pending");
  receiveObjective("completed");
  EXPECT_TRUE(isToasted("Daily_Win_title"));
}

TEST_F(GameplayStateTest, ACreatureWhoseDNAIsCompleteComesAlsoWhenTheContentCantBeUpdated) {
  backend.give(userId(), {{"currency", 40, "DNA_Ankylosaur"}});
  answerInstead({{"/setAuthorizedContentModifier", {.status = 500}}});
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_TRUE(waitUntil(
      [] { return services().userDataController->GetOwnedCharacters().contains("Dino_Ankylosaur"); }, 5));
}

TEST_F(GameplayStateTest, WhenTheObjectivesHaveEndedNewOnesAreFetchedOnce) {
  constexpr const char* fetch = "POST /challenges/getAllDailyObjectives";
  wait(1);
  const auto timesBefore = timesAsked(fetch);
  const double now = Clock::utcNow().toUnixSeconds();
  receive({.dailyObjectives = DailyObjectivesData{.endsAt = static_cast<std::int64_t>(now) + 60}});
  wait(2);
  EXPECT_EQ(timesAsked(fetch), timesBefore);
  // At the change of day the backend may answer with a set that is over, too.
  const std::string over = std::to_string(static_cast<std::int32_t>(now) + 59);
  answerInstead({{"getAllDailyObjectives",
                  responseOf(R"({"updatedData": {"dailyObjectives": {"endsAt": )" + over + "}}}")}});
  passTime(60);
  // The waits add up: the counts are read 30, 90 and 210 seconds after the jump. The first answer
  // ends at now + 59, already past, so one more fetch follows; then the number stays at two.
  for (const auto& [seconds, times] : {std::pair(30, 1), {60, 2}, {120, 2}}) {
    wait(seconds);
    EXPECT_EQ(timesAsked(fetch), timesBefore + times);
  }
}

TEST_F(GameplayStateTest, TheNotificationThatHasBroughtThePlayerLeadsOnFromTheWorldMap) {
  for (const auto& [data, leadsOn] :
       {std::pair(R"({"location": "Shop", "focus": "Offer_Coins"})", true), {"{", false}}) {
    auto& notifications = phone<LocalNotifications>();
    notifications.registerChannel({.id = "News"});
    notifications.schedule(7, {.data = data, .channelId = "News"});
    wait(0.1);
    notifications.open(7);
    // Entered after the notification is opened, so that its data is there to be read. The broken
    // "{" must still reach the map, but leave no location to go to.
    enter<GameplayState>();
    EXPECT_EQ(machine().GetTargetContext().Type, ContextType::WorldMap);
    EXPECT_EQ(services().goToController->TryGoToDelayedLocation(), leadsOn);
  }
}

class IdleStateTest : public GameplayStateTest {
 protected:
  void stayAway(double seconds) {
    Device::notify(DeviceNotice::Paused);
    frames();
    Clock::advance(Duration::fromSeconds(seconds));
    Device::notify(DeviceNotice::Resumed);
    wait(1);
  }
};

TEST_F(IdleStateTest, ALongAbsenceEndsInAReboot) {
  // Turns false when the machine is destroyed, which shows that the reboot has replaced the
  // session. 890 seconds away leave it alive, 900 end it.
  const Ref session = &machine();
  EXPECT_TRUE(services().rebootController->CanReboot());
  stayAway(890);
  ASSERT_TRUE(isIn<IdleState>());
  stayAway(900);
  ASSERT_TRUE(waitUntil([&] { return !session && player::RunningGame::hasReachedTheEnd(); }));
}

TEST_F(IdleStateTest, TheScreenOfEventsLeadsBackToTheHub) {
  machine().SetTargetContext(ContextType::Event);
  enter<EventState>();
  wait(0.1);
  EXPECT_TRUE(isIn<EventState>());
  machine().SetTargetContext(ContextType::Idle);
  wait(0.1);
  EXPECT_TRUE(isIn<IdleState>());
}

}  // namespace
}  // namespace Tessarin
