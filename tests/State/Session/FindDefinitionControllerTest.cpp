/*
 * Checks the list of places where a currency can be found, which a FindDefinitionController builds
 * from events, missions, objectives, achievements, a calendar and store offers. A place is listed
 * under a currency if its findDataId leads to data that names that currency. Whether it is
 * visible, can be gone to or is unlocked are separate questions, answered from the player's data
 * and the time at the moment of asking. The tests read the list through Rows and single places
 * through PlaceAt.
 */
#include "State/Session/FindDefinitionController.h"

#include "Data/Player/WelcomeBackController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "support/FakeOffer.h"
#include "support/PlayerDataTest.h"

namespace Tessarin {
namespace {

class FindDefinitionControllerTest : public PlayerDataTest {
 protected:
  FindDefinitionControllerTest() {
    // Rich names the currencies SC and HC. Unknown has no entry in FindData, so the mission
    // Unmarked never becomes a place. Hunt ends after 100 seconds but expires only after 200.
    definitions->DefineContent(Dated(R"(
      "FindData": {"Rich": {"currencyIds": ["SC", "HC"]}},
      "Events": {"Hunt": {"id": "Hunt", "isEnabled": true, "findDataId": "Rich", "initialEndDate": NOW+100, "initialExpirationDate": NOW+200}},
      "WelcomeBackCalendars": {"Week": {"id": "Week", "days": [{}, {"findDataId": "Rich"}]}},
      "ChapterGroups": {
        "Story": {"isEnabled": true, "chapters": [
          {"type": "Easy", "missions": [{"identifier": "Unmarked", "findDataId": "Unknown"},
              {"identifier": "Daily", "type": "Story", "findDataId": "Rich", "maxRepetitions": 3, "cycleDuration": 86400}]},
          {"type": "Hard", "requirements": [{"operator": "AND", "type": "PlayerLevel", "values": ["5"]}],
           "missions": [{"identifier": "Endless", "type": "Story", "findDataId": "Rich", "maxRepetitions": -1}]}]},
        "Event": {"isEnabled": true, "category": "Event", "eventId": "Hunt", "chapters": [{"missions": [{"identifier": "Boss", "findDataId": "Rich"},
          {"identifier": "Tide", "type": "EventGenerated", "findDataId": "Rich", "maxRepetitions": 2, "cycleDuration": 50}]}]}})"));
    definitions->Define("dailyObjectiveDefinition",
                        R"([{"id": "Login", "gameSpecificData": {"findDataId": "Rich"}}])");
    definitions->Define(
        "achievement",
        R"([{"id": "Slayer", "gameSpecificData": {"findDataId": "Rich", "eventId": "Hunt", "isActive": true}}])");
    // The places are built from the definitions, so these have to be complete first.
    places.CreateFindDefinitions();
  }

  std::shared_ptr<FakeOffer> Offer(const char* id) {
    auto offer = std::make_shared<FakeOffer>(id);
    offer->shown.findDataId = "Rich";
    return offer;
  }
  // The focus must belong to a listed place, since the result of the search is used without a
  // check. Where several places share a focus, the first is taken.
  const FindDefinition& PlaceAt(std::string_view focus) const {
    return **std::ranges::find_if(*places.TryGetFindDefinitions("SC"),
                                  [&](const auto& each) { return each->GetGoToData().focus == focus; });
  }
  // As the popup lists them, each with its type and the seconds on its timer.
  std::vector<std::string> Rows() const {
    std::vector<std::shared_ptr<FindDefinition>> sorted;
    for (const auto& each : *places.TryGetFindDefinitions("HC"))
      if (each->AreVisibilityRequirementsMet())
        sorted.insert(
            std::ranges::find_if(sorted, [&](const auto& other) { return each->CompareTo(*other) < 0; }),
            each);
    std::vector<std::string> rows;
    for (const auto& each : sorted) {
      // A negative end means that the place has no timer, and the row then carries no number.
      const std::int64_t end = each->GetTimerEndTime();
      rows.push_back(format("{0} {1}{2}", each->GetType(), each->GetGoToData().focus,
                            end < 0 ? "" : format(" {0}", end - kNow)));
    }
    return rows;
  }

  // The controller below takes this monitor in its initializer, so the monitor is declared first.
  const std::shared_ptr<VantorFeaturesStatusMonitor> features =
      std::make_shared<VantorFeaturesStatusMonitor>(backendCore);
  FindDefinitionController places{userData, definitions, features, texts};
};

TEST_F(FindDefinitionControllerTest, PlacesAreListedByKindWhileTheyAreOpen) {
  const auto plain = Offer("Plain"), timed = Offer("Timed"), ofEvent = Offer("OfEvent"),
             advert = Offer("Advert");
  // The limit of 60 seconds counts from this start, so the row shows 60.
  timed->startTime = kNow;
  timed->tier.timeLimit = {true, 60};
  ofEvent->shown.eventId = "Hunt";
  advert->tier.costs = {{.type = "ad"}};
  places.AddStoreOfferFindDefinitions({plain, timed, ofEvent, advert});
  // Hunt and its offer run until the expiry at 200, its missions and its achievement until the end
  // at 100. Advert costs an ad and is left out. Endless is listed although its chapter needs level
  // 5, because a place may be visible before it is unlocked.
  EXPECT_EQ(Rows(), (std::vector<std::string>{
                        "TimeLimitedStoreOffer Timed 60", "EventStoreOffer OfEvent 200", "Event Hunt 200",
                        "EventMission Boss 100", "EventMission Tide 100", "Mission Endless", "Mission Daily",
                        "StoreOffer Plain", "Generic DailyObjectives", "Generic Slayer 100"}));
  // After 201 seconds Hunt has expired and the offer of 60 seconds is over, so their places go
  // without the list being built again.
  Wait(201);
  userData->GetWelcomeBackController().UpdateHighestPriorityCalendar();
  EXPECT_EQ(Rows(), (std::vector<std::string>{"Mission Endless", "Mission Daily", "StoreOffer Plain",
                                              "Generic DailyObjectives", "Generic "}));
  // The calendar's place has an empty focus. Its title names day 2 because the second entry of
  // days carries the findDataId.
  EXPECT_EQ(PlaceAt("").GetLocalizedTitle(), "WelcomeBack_title(2)");
  EXPECT_FALSE(places.TryGetFindDefinitions("DNA"));
}

TEST_F(FindDefinitionControllerTest, ASecondLoadingListsNoPlaceTwice) {
  const std::vector<std::string> afterTheFirst = Rows();
  // Places from the first call must be replaced and not added to.
  places.CreateFindDefinitions();
  EXPECT_EQ(Rows(), afterTheFirst);
}

TEST_F(FindDefinitionControllerTest, AStoryMissionTellsItsWinsOrWhenItComesBack) {
  // The reference is kept across the update below, so the same place must answer from the new
  // data.
  const FindDefinition& daily = PlaceAt("Daily");
  EXPECT_EQ(daily.GetLocalizedTitle(), "find_difficulty_modifier_title(Daily_title, difficulties_Easy)");
  EXPECT_EQ(daily.GetLocalizedSubtitle().Text, "find_daily_wins_subtitle(0, 3)");
  // The three wins are used up and 7530 seconds remain, which is 2 hours, 5 minutes and 30
  // seconds. The text shows hours and minutes, so it next changes after 30 seconds.
  Update(
      R"("missionHistories": [{"objectId": "Daily", "data": {"missionHistories": {"0": {"repetitionCount": 3, "resetTime": NOW+7530}}}}])");
  EXPECT_EQ(daily.GetLocalizedSubtitle().Text, "find_not_available_subtitle(timer_Hours_Minutes(2, 5))");
  EXPECT_NEAR(daily.GetLocalizedSubtitle().TimeUntilNextUpdate->totalSeconds(), 30, 1);
  EXPECT_FALSE(daily.AreGoToRequirementsMet());

  // Tide has used up its 2 repetitions as well, but it is of the type EventGenerated, so it can
  // still be gone to.
  Update(
      R"("missionHistories": [{"objectId": "Tide", "data": {"missionHistories": {"0": {"repetitionCount": 2, "resetTime": NOW+100}}}}])");
  const FindDefinition& tide = PlaceAt("Tide");
  EXPECT_EQ(tide.GetLocalizedSubtitle().Text, "") << "only a story mission tells";
  EXPECT_TRUE(tide.AreGoToRequirementsMet());
  EXPECT_TRUE(tide.AreVisibilityRequirementsMet());

  // With maxRepetitions at -1 there are no wins to count, so the subtitle is empty. The chapter
  // needs level 5, which locks the mission but doesn't keep the player from being led there.
  const FindDefinition& endless = PlaceAt("Endless");
  EXPECT_EQ(endless.GetLocalizedSubtitle().Text, "");
  EXPECT_TRUE(endless.AreGoToRequirementsMet());
  EXPECT_FALSE(endless.AreUnlockRequirementsMet());
}

}  // namespace
}  // namespace Tessarin
