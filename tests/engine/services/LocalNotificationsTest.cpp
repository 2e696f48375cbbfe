/*
 * Checks scheduled notifications against a simulated clock. A notification is scheduled until its
 * time comes and displayed from then on, and this decides which calls reach it. The tests advance
 * the clock themselves and read the remaining ids as one string.
 */
#include "engine/services/LocalNotifications.h"

#include "engine/device/Clock.h"
#include "engine/services/Phone.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

class LocalNotificationsTest : public LoopTest {
 protected:
  LocalNotificationsTest() {
    Clock::simulate();
    phone_.registerChannel({.id = "game"});
  }
  void schedule(int id, double seconds, Text data) {
    phone_.schedule(id, {.fireTime = Clock::localNow() + Duration::fromSeconds(seconds),
                         .data = std::move(data),
                         .channelId = "game",
                         .shouldAutoCancel = true});
  }
  std::string ids() const {
    std::string all;
    // Joins the ids without a separator, which stays readable because the tests use single digits.
    for (const auto& [id, notification] : phone_.notifications()) all += std::to_string(id);
    return all;
  }

  LocalNotifications& phone_ = phone<LocalNotifications>();
};

TEST_F(LocalNotificationsTest, KeepsOneForEachIdUntilItIsCancelled) {
  for (int id = 1; id <= 4; ++id) schedule(id, id * 10, nullptr);
  // Replaces the first one, which was due after 10 seconds and is now due after 50.
  schedule(1, 50, nullptr);
  phone_.cancel(4);
  // Cancelling an id that is already gone does nothing.
  phone_.cancel(4);
  EXPECT_EQ(ids(), "123");
  // At 20 seconds the second one is just due. The first waits until 50 and the third until 30, so
  // clearing the displayed ones leaves 1 and 3.
  Clock::advance(Duration::fromSeconds(20));
  phone_.cancelAllDisplayed();
  EXPECT_EQ(ids(), "13") << "the second one was displayed";
  phone_.cancelAllScheduled();
  EXPECT_EQ(ids(), "");
}

TEST_F(LocalNotificationsTest, TellsWhichOneOpenedTheGame) {
  schedule(1, 10, "shop");
  EXPECT_THROW(phone_.open(1), ArgumentError) << "nobody sees it yet";
  Clock::advance(Duration::fromSeconds(10));
  EXPECT_EQ(phone_.lastOpenedData(), nullptr);
  phone_.open(1);
  EXPECT_EQ(phone_.lastOpenedData(), "shop");
  // Opening also removed it, as it was scheduled with shouldAutoCancel.
  EXPECT_EQ(ids(), "");
}

TEST_F(LocalNotificationsTest, ShowsNothingOnAnUnknownChannel) {
  // The fixture registers "game" alone, so this id is unknown. The call logs that and drops the
  // notification instead of throwing.
  phone_.schedule(1, {.title = "Hello", .channelId = "gmae"});
  EXPECT_EQ(ids(), "");
  EXPECT_TRUE(log.contains("no notification channel \"gmae\""));
}

}  // namespace
}  // namespace engine
