/*
 * Checks that a lesson which falls due while the player is at the live events leaves him alone
 * there and starts once he comes to the map. The backend is moved to the event before the session
 * starts, and a lesson is made due while the game is running. A trip to the heroes and back then
 * gives the lesson an occasion to begin, first from the events and later from the map.
 */
#include "State/Menus/CharacterState.h"
#include "State/Sequences/DialogManager.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Events/EventView.h"
#include "View/Popups/PopupController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "backend/game/Deed.h"
#include "backend/game/Player.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "support/SessionTest.h"
#include "support/StormWeek.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// Lessons that start on the map, and a player who spends his time at the live events.
class PlayerAtTheEvents : public SessionTest {
 protected:
  void SetUp() override {
    advanceToTheStorm(backend);
    SessionTest::SetUp();
    wait(2);
  }

  // Brings about what the given lesson waits for. FTUE_Name is reopened in the session itself,
  // while the others change the player on the backend and reach the session only through the fetch
  // at the end. FTUE_RankUp needs both halves: the currencies and a raptor of level 10.
  void makeDue(std::string_view lesson) {
    if (lesson == "FTUE_Name") services().ftueController->SetSequenceNotCompleted("FTUE_Name");
    if (lesson == "FTUE_FirstCrate") backend.give(userId(), {{"currency", 1, "GachaKey"}});
    if (lesson == "FTUE_RankUp")
      backend.give(userId(), {{"currency", 30, "DNA_Raptor"}, {"currency", 500, "SC"}});
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      if (lesson == "FTUE_RankUp") player.record.characters.at("Dino_Raptor").data.level = 10;
      if (lesson == "FTUE_FirstReward")
        report(player, {"missionFinished", {{"missionState", "Successful"}}, 3});
    });
    fetchPlayerData();
  }

  static bool isAtTheEvents() {
    return services().sessionUI->FindView<EventView>()->GetState() == Aldoran::UI::ViewState::Opened;
  }
  void lookAtTheHeroes() {
    ASSERT_TRUE(press("hub_heroes"));
    ASSERT_TRUE(waitUntil([] { return isIn<CharacterState>(); }, 5));
    wait(1);
  }
  // The three seconds give a lesson time to begin by mistake. After that neither a sequence nor a
  // spotlight, dialog or popup may be there.
  void expectToBeLeftAloneAtTheEvents() {
    ASSERT_TRUE(waitUntil(&isAtTheEvents, 5));
    wait(3);
    EXPECT_FALSE(services().ftueController->IsAnyFTUEFlowSequencePlaying());
    EXPECT_FALSE(services().spotlightController->IsSpotlightActive());
    EXPECT_FALSE(services().dialogManager->IsPlayingDialog());
    EXPECT_FALSE(services().popupController->GetCurrentPopup());
  }
};

class LessonsAndEventsTest : public PlayerAtTheEvents, public testing::WithParamInterface<const char*> {};

TEST_P(LessonsAndEventsTest, ALessonWaitsUntilThePlayerComesToTheMap) {
  ASSERT_TRUE(press("hub_events"));
  ASSERT_TRUE(waitUntil([] { return shows("event_storm_desc"); }, 5));
  wait(1);
  pressBackKey();  // Closes what the event tells about itself.
  wait(1);
  makeDue(GetParam());
  ASSERT_NO_FATAL_FAILURE(lookAtTheHeroes());
  pressBackKey();
  ASSERT_NO_FATAL_FAILURE(expectToBeLeftAloneAtTheEvents());

  // The same trip as before, but begun on the map, so that the back key returns him there and the
  // lesson has to run to its completion.
  ASSERT_TRUE(press("events_toMap"));
  ASSERT_NO_FATAL_FAILURE(lookAtTheHeroes());
  pressBackKey();
  EXPECT_TRUE(playUntil([] { return services().ftueController->IsSequenceCompleted(GetParam()); }, 60));
}

// The name of each case skips the five characters of "FTUE_", so "FTUE_RankUp" becomes "RankUp".
INSTANTIATE_TEST_SUITE_P(Lessons, LessonsAndEventsTest,
                         testing::Values("FTUE_RankUp", "FTUE_FirstReward", "FTUE_FirstCrate", "FTUE_Name"),
                         [](const auto& each) { return std::string(each.param + 5); });

TEST_F(PlayerAtTheEvents, IsLeftAloneAlsoWhenANotificationHasLedHimThere) {
  makeDue("FTUE_FirstCrate");
  ASSERT_NO_FATAL_FAILURE(lookAtTheHeroes());
  // The link takes him from the heroes straight to the events, without the back key and without a
  // stop at the map.
  phone<Attribution>().openLink("https://tessarin.example/open?action=goto&location=Event&focus=Event_Storm");
  expectToBeLeftAloneAtTheEvents();
}

}  // namespace
}  // namespace Tessarin
