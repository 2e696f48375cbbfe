/*
 * Checks when a welcome back calendar can be shown, claimed, locked or expired, for states told by
 * the server and for a cycle that the controller simulates itself. Tell builds a state relative to
 * kNow and sends it through the dispatcher; the tests then question the controller with explicit
 * times or move the clock with Wait.
 */
#include "Data/Player/WelcomeBackController.h"

#include "engine/time/TimeZone.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class WelcomeBackControllerTest : public PlayerDataTest {
 protected:
  WelcomeBackControllerTest() {
    definitions->DefineContent(R"("WelcomeBackCalendars": {
        "Sold": {"id": "Sold", "priority": 2, "allowMissedDays": true, "days": [{}, {}]},
        "Week": {"id": "Week", "priority": 1, "days": [{}, {}, {}, {}, {}, {}, {}]}})");
  }

  // A state that began so many days ago, with a claim on each of the given days ago.
  void Tell(const char* id, int startedDaysAgo, std::vector<int> claimedDaysAgo, bool isOwned = false) {
    WelcomeBackSplinteredState state{
        {.objectId = id,
         .data = {.currentCalendarTimestamp = kNow - startedDaysAgo * kDay, .isOwned = isOwned}}};
    for (const int daysAgo : claimedDaysAgo) {
      // The size before the insertion serves as the next key, so claims are numbered from "0" in
      // the order given.
      const std::string index = std::to_string(state.data.claimedDays.size());
      state.data.claimedDays[index] = {kNow - daysAgo * kDay};
    }
    // A state for the same id replaces the earlier one, so a test can tell a calendar anew.
    userData->GetServerDataDispatcher().ProcessServerResponse({.updatedData = {.welcomeBacks = {state}}});
  }

  WelcomeBackController& calendars = userData->GetWelcomeBackController();
};

TEST_F(WelcomeBackControllerTest, TheScreenOpensOnceADayUnlessTodayIsClaimed) {
  Tell("Week", 1, {1, 0});
  EXPECT_FALSE(calendars.CanShowWelcomeBack());
  EXPECT_FALSE(calendars.IsCalendarClaimable("Week", ""));
  // Less than a full day after the claim, but past the day's border, which is what counts.
  Wait(kDay / 2 + 1);
  EXPECT_TRUE(calendars.IsCalendarClaimable("Week", ""));
  EXPECT_TRUE(calendars.CanShowWelcomeBack());
  calendars.HandleWelcomeBackWasShown();
  EXPECT_FALSE(calendars.CanShowWelcomeBack());
  Wait(kDay);
  EXPECT_TRUE(calendars.CanShowWelcomeBack());
}

TEST_F(WelcomeBackControllerTest, MissedDaysAreLostUnlessTheCalendarAllowsThem) {
  const WelcomeBackCalendar& week = Content().WelcomeBackCalendars.at("Week");
  Tell("Week", 3, {1});
  // Of the three days before today only one was claimed, and 7 days less 2 missed ones gives 5.
  // Claiming today as well and asking for tomorrow leaves the 2 missed days, so the result stays.
  EXPECT_EQ(calendars.GetLastMissedDay(week, kNow, kToday), 5);
  Tell("Week", 3, {1, 0});
  EXPECT_EQ(calendars.GetLastMissedDay(week, kNow, kToday + kDay), 5);
  // The seven days began three days ago, so the seventh is three days ahead and the calendar is
  // over one day later.
  EXPECT_FALSE(calendars.IsCalendarExpired("Week", kNow + 3 * kDay));
  EXPECT_TRUE(calendars.IsCalendarExpired("Week", kNow + 4 * kDay));

  Tell("Sold", 0, {0});
  // Where missed days are allowed, the calendar outlasts its two entries, and the limit itself
  // still belongs to it. Once both entries are claimed it expires at once.
  EXPECT_FALSE(calendars.IsCalendarExpired("Sold", kToday + 3 * kDay));
  EXPECT_TRUE(calendars.IsCalendarExpired("Sold", kToday + 3 * kDay + 1));
  Tell("Sold", 1, {1, 0});
  EXPECT_TRUE(calendars.IsCalendarExpired("Sold", kNow));
}

TEST_F(WelcomeBackControllerTest, ACalendarThatIsSoldWaitsForItsPurchase) {
  // Being locked does not by itself prevent a claim: Week is both. Sold, asked about with an
  // offer, can't be claimed until its state says that it is owned.
  EXPECT_TRUE(calendars.IsCalendarLocked("Week", "") && calendars.IsCalendarClaimable("Week", ""));
  Tell("Sold", 0, {});
  EXPECT_TRUE(calendars.IsCalendarLocked("Sold", "offer"));
  EXPECT_FALSE(calendars.IsCalendarClaimable("Sold", "offer"));
  Tell("Sold", 0, {}, /*isOwned=*/true);
  EXPECT_TRUE(calendars.IsCalendarClaimable("Sold", "offer"));
}

TEST_F(WelcomeBackControllerTest, ASimulatedCycleStartsNowAlsoEastOfGreenwich) {
  // In this notation the sign is reversed, so JST-9 lies nine hours ahead of UTC.
  setLocalTimeZone("JST-9");
  const OnExit restore{[] { setLocalTimeZone(""); }};
  EXPECT_FALSE(calendars.TryGetDefaultCalendarClaimedDays());
  EXPECT_TRUE(calendars.CanShowWelcomeBack());
  // A mistaken offset would be 9 * 3600 = 32400 seconds, far beyond this tolerance.
  EXPECT_NEAR(calendars.GetCurrentCalendarTimestamp().toUnixSeconds(), kNow, 128);
  EXPECT_FALSE(calendars.IsCalendarExpired("Week", kNow));
  EXPECT_TRUE(calendars.TryGetDefaultCalendarClaimedDays()->empty());

  definitions->DefineContent("");
  calendars.UpdateHighestPriorityCalendar();
  // Content without calendars still yields claimed days, under this id.
  EXPECT_TRUE(calendars.TryGetClaimedDays("EmptyCalendar"));
}

}  // namespace
}  // namespace Tessarin
