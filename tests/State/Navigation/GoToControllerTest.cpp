/*
 * Checks how a GoToController turns a location name and a focus into a change of a shared
 * StateContext. The fixture joins the controller to a fake tutorial and to definitions read from
 * the sample document, and it counts the OnGoToUpdated events, so a followed request differs from
 * an ignored one. A request is followed at once through GoToLocation, or kept by
 * DelayedGoToLocation until TryGoToDelayedLocation. The place that was reached then fetches its
 * focus from the controller.
 */
#include "State/Navigation/GoToController.h"

#include "GameData/GameDefinitions.h"
#include "engine/device/Device.h"
#include "support/FakeTutorial.h"
#include "support/LoopTest.h"
#include "support/SampleContent.h"

namespace Tessarin {
namespace {

// With the content that the game is delivered with.
class GoToControllerTest : public LoopTest {
 protected:
  GoToControllerTest() {
    definitions->Read(sampleDocument);
    goTo->OnGoToUpdated.add(goTo.get(), [this] { ++updates; });
  }

  const std::shared_ptr<StateContext> target = std::make_shared<StateContext>();
  const std::shared_ptr<FakeTutorial> tutorial = std::make_shared<FakeTutorial>();
  const std::shared_ptr<GameDefinitions> definitions = std::make_shared<GameDefinitions>();
  const std::shared_ptr<GoToController> goTo =
      std::make_shared<GoToController>(target, tutorial, definitions);
  int updates = 0;
};

TEST_F(GoToControllerTest, ItLeadsOnlyToPlacesThatExistAndAreOpen) {
  // With both lessons untaught, the squad places and the Storm missions below count as closed. The
  // next test leaves the flags at the fake's defaults, and the same names are followed.
  tutorial->knowsSquadMissions = tutorial->knowsWaveEvents = false;
  struct Case {
    const char *location, *focus;
    std::optional<ContextType> place;
  };
  // Case doesn't matter in a name, as worldmap and INBOX show, but a number, a list of names and
  // Reboot in either case lead nowhere. MissionSelection is refused with a focus on Storm and
  // followed with a blank one.
  for (const auto& [location, focus, place] : std::initializer_list<Case>{
           {"Shop", "Offer", ContextType::Shop},
           {"worldmap", "", ContextType::WorldMap},
           {"INBOX", "", ContextType::Inbox},
           {"Nowhere", ""},
           {"", ""},
           {"4", ""},
           {"Load, Reboot", ""},
           {"Reboot", ""},
           {"reboot", ""},
           {"SkipMissionState", ""},
           {"SquadMissionList", ""},
           {"SquadMissionSetup", ""},
           {"MissionSelection", "Event_Storm"},
           {"MissionSelection", "Group_Storm"},
           {"MissionSelection", "Chapter_Storm_Easy"},
           {"StandardMissionSetup", "Mission_Storm_01"},
           {"StandardMissionSetup", "Mission_Harbour_01", ContextType::StandardMissionSetup},
           {"MissionSelection", " ", ContextType::MissionSelection},
           {"Event", "Event_Storm", ContextType::Event},
       }) {
    SCOPED_TRACE(std::string(location) + " " + focus);
    *target = {ContextType::Idle, "before"};
    updates = 0;
    goTo->GoToLocation({location, focus});
    EXPECT_EQ(target->Type, place.value_or(ContextType::Idle));
    EXPECT_EQ(target->Focus, place ? focus : "before");
    EXPECT_EQ(updates, place ? 1 : 0);
  }
}

TEST_F(GoToControllerTest, WhatTheTutorialHasTaughtIsOpen) {
  goTo->GoToLocation({"SquadMissionList"});
  goTo->GoToLocation({"StandardMissionSetup", "Mission_Storm_01"});
  EXPECT_EQ(updates, 2);
}

TEST_F(GoToControllerTest, AnAddressIsOpenedOutsideOfTheGame) {
  goTo->GoToLocation({.location = "https://news.example/", .isExternal = true});
  EXPECT_EQ(Device::openedAddresses, std::vector<std::string>{"https://news.example/"});
  EXPECT_EQ(updates, 0);
}

TEST_F(GoToControllerTest, TheFocusIsToldOnceAndOnlyToItsPlace) {
  EXPECT_FALSE(goTo->TryGetGoToContextFocus(ContextType::Load));
  goTo->GoToLocation({"Shop", "Offer"});
  // A request that is ignored must not overwrite the focus "Offer", which still waits to be
  // fetched.
  goTo->GoToLocation({"Nowhere", "Other"});
  // Asking for the wrong place gives nothing and leaves the focus for the right one, which then
  // gets it once.
  EXPECT_FALSE(goTo->TryGetGoToContextFocus(ContextType::Inbox));
  EXPECT_EQ(goTo->TryGetGoToContextFocus(ContextType::Shop), Text("Offer"));
  EXPECT_FALSE(goTo->TryGetGoToContextFocus(ContextType::Shop));
}

TEST_F(GoToControllerTest, OfThoseThatWaitTheLastOneIsFollowed) {
  goTo->DelayedGoToLocation({"Shop"});
  // The second request replaces the first, and the target stays as it is until the delayed
  // location is asked for.
  goTo->DelayedGoToLocation({"Inbox"});
  EXPECT_EQ(updates, 0);
  EXPECT_TRUE(goTo->TryGoToDelayedLocation());
  EXPECT_EQ(target->Type, ContextType::Inbox);
  EXPECT_FALSE(goTo->TryGoToDelayedLocation());

  goTo->DelayedGoToLocation({"Shop"});
  goTo->ClearDelayedLocation();
  EXPECT_FALSE(goTo->TryGoToDelayedLocation());
}

}  // namespace
}  // namespace Tessarin
