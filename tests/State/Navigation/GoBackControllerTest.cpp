/*
 * Checks where going back leads after a series of visits. Most tests replace the game's screens by
 * Place, a state that stands for whatever target it was entered with: goToController sets a
 * target, Place gives way to a new Place, and goBack names the one then active. The last test uses
 * the game's real states, to see that they report enough of themselves to be found again.
 */
#include "State/Navigation/GoBackController.h"

#include "State/Navigation/GoToController.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"
#include "engine/reflection/Enumeration.h"
#include "support/SessionTest.h"

namespace Tessarin {
namespace {

// Is whichever place was the target when it was entered.
class Place : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return _place; }

 protected:
  // The target is copied once, on entry. The copy then differs from the next target, which is how
  // GetTransition notices a move.
  void PrepareEntry() override { _place = GetTessarinStateMachine().GetTargetContext(); }
  Transition GetTransition() override {
    // The focus counts as well as the type, so going from Raptor to Pterosaur within Dinosaur
    // enters a new Place.
    const StateContext& target = GetTessarinStateMachine().GetTargetContext();
    return target.Type == _place.Type && target.Focus == _place.Focus ? Transition::None()
                                                                      : Transition::Sibling<Place>();
  }

 private:
  StateContext _place;
};

class GoBackControllerTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    // Must precede enter, as Place copies the target on entry.
    machine().SetTargetContext(ContextType::MissionSelection);
    enter<Place>();
  }
  static void visit(std::initializer_list<GoToData> places) {
    for (const GoToData& place : places) {
      services().goToController->GoToLocation(place);
      // Lets the place be entered before the next target replaces it.
      frames();
    }
  }
  static std::string goBack() {
    services().goBackController->GoBack();
    frames();
    const StateContext place = machine().GetState<Place>()->GetBackStateData();
    return std::string(reflect::nameOf(place.Type)) + "/" + std::string(place.Focus);
  }
};

TEST_F(GoBackControllerTest, TheLastThreePlacesLeadBackToTheRoot) {
  // News is current and three places are kept behind it, so Inbox has dropped out and the fourth
  // step reaches the root.
  visit({{"Inbox"}, {"Shop", "Offer"}, {"Dinosaur", "Raptor"}, {"Dinosaur", "Pterosaur"}, {"News"}});
  for (const char* place : {"Dinosaur/Pterosaur", "Dinosaur/Raptor", "Shop/Offer", "MissionSelection/"})
    EXPECT_EQ(goBack(), place);
}

TEST_F(GoBackControllerTest, AfterTheWayBackPlacesAreRememberedAgain) {
  visit({{"Inbox"}, {"Shop"}});
  EXPECT_EQ(goBack(), "Inbox/");
  visit({{"News"}});
  EXPECT_EQ(goBack(), "Inbox/");
}

TEST_F(GoBackControllerTest, TheRootForgetsAllPlacesWhateverItShows) {
  visit({{"Inbox"}, {"Shop"}, {"MissionSelection", "Mission_Harbour_01"}, {"News"}});
  EXPECT_EQ(goBack(), "MissionSelection/Mission_Harbour_01");
  visit({{"Inbox"}, {"Shop"}});
  services().goBackController->ClearStack();
  EXPECT_EQ(goBack(), "MissionSelection/");
}

// The places of the game that tell more than their name: which mission, which tab.
using WayBackTest = SessionTest;

TEST_F(WayBackTest, APlaceThatWasReachedByGoingBackIsRememberedAgain) {
  wait(2);  // The map has opened.
  const auto isAt = [](const GoToData& place) {
    const IBackableState* state = nullptr;
    // The last backable state in the stack counts. A place without focus is compared by type
    // alone.
    for (const auto& each : machine().GetStateStack())
      if (const auto* backable = dynamic_cast<const IBackableState*>(each.get())) state = backable;
    return state && reflect::nameOf(state->GetBackStateData().Type) == place.location &&
           (isBlank(place.focus) || state->GetBackStateData().Focus == place.focus);
  };
  for (const GoToData& place : std::initializer_list<GoToData>{{"StandardMissionSetup", "Mission_Harbour_01"},
                                                               {"Challenges", "DailyObjectives"}}) {
    services().goToController->GoToLocation(place);
    ASSERT_TRUE(waitUntil([&] { return isAt(place); })) << place.location.view();
    // The second menu is the real check: the place was then reached by going back.
    for (const char* menu : {"Inbox", "News"}) {
      services().goToController->GoToLocation({menu});
      ASSERT_TRUE(waitUntil([&] { return isAt({menu}); })) << menu;
      services().goBackController->GoBack();
      EXPECT_TRUE(waitUntil([&] { return isAt(place); })) << place.location.view() << " after " << menu;
    }
  }
}

}  // namespace
}  // namespace Tessarin
