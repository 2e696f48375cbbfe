/*
 * Places live events around the test's present time and checks their status, visibility, badges
 * and notifications. Events come from defined content, while the backend's admission to an event
 * is sent through the core's response distributor. Moving the clock forward takes an event through
 * its phases and into its next run, which counts as a new occasion for both admission and badge.
 */
#include "Data/Player/EventDataController.h"

#include "Data/Rules/UserDataUtils.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class EventDataControllerTest : public PlayerDataTest {
 protected:
  // It is announced 100 seconds before its start, lasts 200, expires 100 later, and repeats every 1000.
  static std::string EventAt(const std::string& id, int start, const std::string& more = "") {
    // The extra fields are pasted in as they are, so a text passed for them has to end with a
    // comma. Doubled braces stand for literal ones in the format.
    return format(
        R"("{0}": {{"id": "{0}", "isEnabled": true, "repetitionOffset": 1000, "repetitionCount": -1, {1}
        "initialPreviewDate": {2}, "initialStartDate": {3}, "initialEndDate": {4}, "initialExpirationDate": {5}}})",
        id, more, kNow + start - 100, kNow + start, kNow + start + 200, kNow + start + 300);
  }
  void DefineEvents(const std::vector<std::string>& all) {
    definitions->DefineContent(R"("Events": {)" + join(all, ",") + "}");
  }
  // Goes straight to the distributor of the core rather than through the user data, so it still
  // works after the session has been disposed.
  void TellRequirements(const std::string& data) {
    userData->GetCore().GetResponseDataDistributor().Distribute(
        {{"eventRequirements", Json::parse(Dated(data))}}, {}, {});
  }

  EventDataController& events = userData->GetEventDataController();
};

// The status leaves out the first instant of a phase: it is Preview after 10 up to 20, Active
// after 20 up to 30, and Ended after 30 but before 40. Visibility includes both 10 and 40, and
// activity both 20 and 30. At 20 an event is thus active while its status still says Preview.
TEST(EventStatus, ItsBoundsDifferFromThoseOfBeingActive) {
  const TessarinEvent event{.isEnabled = true,
                            .initialPreviewDate = 10,
                            .initialStartDate = 20,
                            .initialEndDate = 30,
                            .initialExpirationDate = 40};
  using enum EventStatus;
  for (const auto& [now, status, isVisible, isActive] : {std::tuple(9, Expired, false, false),
                                                         {10, Expired, true, false},
                                                         {20, Preview, true, true},
                                                         {30, Active, true, true},
                                                         {31, Ended, true, false},
                                                         {40, Expired, true, false},
                                                         {41, Expired, false, false}}) {
    EXPECT_EQ(UserDataUtils::GetEventStatus(&event, now), status) << now;
    EXPECT_EQ(UserDataUtils::IsVisible(event, now), isVisible) << now;
    EXPECT_EQ(UserDataUtils::IsActive(event, now), isActive) << now;
  }
  EXPECT_EQ(UserDataUtils::GetEventStatus(nullptr, 25), Inactive);
}

TEST_F(EventDataControllerTest, TheSoonestOfEachStatusIsFound) {
  // Relative to now, "long" ends at 190, and "short" and "tie" both at 50, where "short" wins.
  // "coming" is in preview since -50, "over" ended at -50 and expires at 50, and "far" is not
  // announced before 400, which leaves five visible.
  DefineEvents({EventAt("long", -10), EventAt("short", -150), EventAt("tie", -150), EventAt("coming", 50),
                EventAt("over", -250), EventAt("far", 500)});
  EXPECT_EQ(events.GetVisibleEvents().size(), 5);
  EXPECT_EQ(events.GetActiveEvents().size(), 3);
  EXPECT_EQ(events.TryGetSoonestEndingActiveEvent()->id, "short");
  EXPECT_EQ(events.TryGetSoonestStartingPreviewEvent()->id, "coming");
  EXPECT_EQ(events.TryGetSoonestExpiringEndedEvent()->id, "over");
}

TEST_F(EventDataControllerTest, TheBackendAdmitsThePlayerToOneRun) {
  DefineEvents({EventAt("club", -10, R"("eventTriggers": {"enabled": true},)")});
  // With triggers enabled, the dates alone don't show the event; the backend has to admit the
  // player first.
  EXPECT_FALSE(events.HasVisibleEvents());
  TellRequirements(
      R"({"data": {"eventRequirementStates": {"club": {"areRequirementsMet": true, "startDate": NOW-10}}}})");
  EXPECT_TRUE(events.HasVisibleEvents());
  // Data of the wrong shape is logged and leaves the earlier admission in force.
  TellRequirements(R"({"data": 5})");
  EXPECT_TRUE(events.HasVisibleEvents());
  EXPECT_TRUE(log.contains("eventRequirements"));

  // The next run began at -10 + 1000 = 990, but the admission names the run that started at -10.
  Wait(1000);
  EXPECT_FALSE(events.HasVisibleEvents());
  userData->Dispose();
  // This admission matches the current run and would show the event, had the controller not
  // stopped listening when the user data was disposed.
  TellRequirements(
      R"({"data": {"eventRequirementStates": {"club": {"areRequirementsMet": true, "startDate": NOW+990}}}})");
  EXPECT_FALSE(events.HasVisibleEvents()) << "the core outlives the session";
}

TEST_F(EventDataControllerTest, TheBadgeComesBackWithEachStatusAndEachRun) {
  DefineEvents({EventAt("hunt", -10)});
  const TessarinEvent& hunt = Content().Events.at("hunt");
  EXPECT_TRUE(events.ShouldShowNotification(hunt));
  // The stored time is text with a fraction, and it has to be read as a time within the current
  // run.
  KeyValueStoreUtils::SetString("hunt_LastViewedUnixSeconds", Dated("NOW.5"));
  KeyValueStoreUtils::SetString("hunt_LastViewedState", "Active");
  EXPECT_FALSE(events.ShouldShowNotification(hunt));
  // Now 200 seconds in, the event has ended at 190, so the viewed state "Active" no longer fits.
  Wait(200);
  EXPECT_TRUE(events.ShouldShowNotification(hunt));
  // At 1000 the state is Active again, just as it was when viewed, but in the run that started at
  // 990. Only the stored time tells the two runs apart.
  Wait(800);
  EXPECT_TRUE(events.ShouldShowNotification(hunt));
  Wait(200);
  EXPECT_TRUE(events.ShouldShowNotification(hunt)) << "also when he has missed it";
}

TEST_F(EventDataControllerTest, OnlyWhatIsStillToComeIsNotified) {
  const std::string all =
      R"("showStartedLocNotif": true, "showEndingLocNotif": true, "showEndedLocNotif": true, "nameLocalizationKey": "name",)";
  DefineEvents({EventAt("running", -10, all + R"("endingLocNotifTimeDelta": 60,)"),
                EventAt("coming", 50, all + R"("endingLocNotifTimeDelta": 200,)"), EventAt("quiet", 50)});
  const auto notifications = events.GetNotificationsData();
  std::string told;
  for (const auto& each : notifications)
    told += format("{0} {1} ", each.Identifier, each.FireTime.toUnixSeconds() - kNow);
  // "running" started 10 seconds ago, so only its ending notice at 190 - 60 = 130 and its end at
  // 190 remain. For "coming" the ending notice would fall at 250 - 200 = 50, the moment it starts,
  // and is left out. "quiet" sets none of the flags and adds nothing.
  EXPECT_EQ(told,
            "LiveEventEndingTemplate 130 LiveEventEndedTemplate 190 LiveEventStartedTemplate 50 "
            "LiveEventEndedTemplate 250 ");
  EXPECT_EQ(notifications[0].MessageParams, std::vector<std::string>{"name"});
  // Both sides are parsed so that the order of the keys and the spacing don't matter.
  EXPECT_EQ(
      Json::parse(notifications[0].Data),
      Json::parse(
          R"({"notificationName": "LiveEventEndingTemplate", "location": "Event", "isExternal": false})"));
}

}  // namespace
}  // namespace Tessarin
