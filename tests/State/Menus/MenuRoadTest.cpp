/*
 * Leads differently equipped players through the menus and takes pictures on the way, while the
 * fixture's base watches the layout. The test runs once per Visitor: SetUp sets language and
 * screen, starts the session and, for an old player, fills the backend's record and relaunches.
 * After that visit goes to a place and remembers its name, and look and lookAt press buttons there
 * and name their pictures after it. Buttons that a player lacks are passed over, so one route
 * serves all visitors.
 */
#include "State/Navigation/GoToController.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "backend/game/Characters.h"
#include "backend/game/Deed.h"
#include "backend/game/Inbox.h"
#include "backend/game/Missions.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "support/Club.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using player::Screen;

// One row of the table at the end. The name becomes both the suffix of the test's name and the
// folder of its pictures.
struct Visitor {
  const char* name;
  const char* language;
  int width, height;
  // He owns almost everything, in large numbers, but one hero and one creature are still to come.
  bool isOld;
};

// Leads a player through all menus of the running game, and GameTest reports every layout fault on the way. Their
// pictures go to build/pictures/played/New/ and Old/.
class MenuRoadTest : public SessionTest, public testing::WithParamInterface<Visitor> {
 protected:
  void SetUp() override {
    // Language and screen must be set before the session starts, so that the game starts up with
    // them.
    Device::facts().language = GetParam().language;
    Device::facts().setScreenSize(GetParam().width, GetParam().height);
    ASSERT_NO_FATAL_FAILURE(SessionTest::SetUp());
    // These tutorials would otherwise step in on the way and get between the test and the menus.
    services().ftueController->ForceCompleteSequences({"FTUE_LevelUp", "FTUE_FirstCrate", "FTUE_RankUp",
                                                       "FTUE_FirstReward", "FTUE_HarbourFree",
                                                       "FTUE_MarshFree"});
    wait(2);  // The cover over the map has gone.
    if (!GetParam().isOld) return;
    // Changes only the backend's record, so the relaunch is needed to bring the wealth into the
    // game.
    backend.withPlayer(userId(), &MakeOld);
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);
  }

  // Works on the backend's player in an order that matters: the characters have to be added before
  // the loop that sets their ranks and levels.
  static void MakeOld(backend::game::Player& player) {
    using namespace backend::game;
    player.record.name = "Wilhelmine#1234";
    // Brings each balance to about eight ninths of its limit, whatever it was before: a limit of
    // 999,999 gives 888,888. Dividing first keeps the intermediate value below the limit.
    // Currencies without a balance are left alone.
    for (const Currency& currency : player.definitions.GetCurrencies())
      if (const auto balance = player.GetSynchedBalance(currency.id);
          balance && currency.id != "DNA_Pterosaur")  // Events offer it to those who still need it.
        player.changeBalance(currency.id, currency.maxLimit / 9 * 8 - *balance);
    // The two that are left out are visited later, to show the menus of characters he doesn't own
    // yet.
    for (const auto& [id, character] : player.content.Characters)
      if ((character.type == "Hero" || character.type == "Companion") && id != "Hero_Ilka" &&
          id != "Dino_Triceratops")
        addCharacter(player, id);
    int count = 0;
    // Heroes get rank 1 and level 30. The creatures take ranks 1 to 3 in turn, and odd counts stay
    // one level below the full ten: count 4 gives rank 2 and level 20, count 5 gives rank 3 and
    // level 29. Dino_Pterosaur keeps rank 1.
    for (auto& [id, character] : player.record.characters) {
      const bool isHero = id.view().starts_with("Hero");
      character.data.rank = isHero || id == "Dino_Pterosaur" ? 1 : 1 + count % 3;
      character.data.level = isHero ? 30 : 10 * character.data.rank - count % 2;
      ++count;
    }
    for (const char* group : {"Group_Harbour", "Group_Marsh"})
      for (const Chapter& chapter : player.content.ChapterGroups.at(group).chapters)
        for (const Mission& mission : chapter.missions) markAsWon(player, mission.identifier);
    backend::game::joinTheClub(player, 30);
    player.record.progress.data.sanctuary = {.level = 14, .xp = 30};
    player.record.progress.data.masteries = {{"M1", {.level = 9}}, {"M2", {.level = 4, .xp = 20}}};
    report(player, {"missionFinished", {{"missionState", "Successful"}}, 40});
    report(player, {"characterLevelUp", noItems, 30});
    report(player, {"enemyDefeated", noItems, 250});
    for (int i = 0; i < 6; ++i)
      send(player, {"inbox_gift_title", "inbox_gift_body", {{{"HC", 10, "currency"}}}});
  }

  // The name is made of player, place and part, as in "played/Old/Shop-Gift".
  void picture(std::string_view part) const {
    savePictureIfAsked(format("played/{0}/{1}{2}", GetParam().name, place_, part));
  }
  // Goes by way of the map, so that each place is entered from the same state whatever was open
  // before. A sale may open by itself there and is closed before the picture. The place is kept as
  // a bare pointer, so it has to be a literal or something else that outlives the test.
  void visit(const char* place, std::string_view focus = "") {
    const auto& goTo = services().goToController;
    goTo->GoToLocation({.location = "MissionSelection"});
    wait(1);
    goTo->GoToLocation({.location = place, .focus = focus});
    wait(2);
    if (shows("sale_title")) back();
    place_ = place;
    picture(focus.empty() ? "" : format("-{0}", focus));
  }
  // These press a button by its text or its name for the tutorial. A new player lacks some of them.
  void look(const char* key) {
    if (const auto button = Screen::findButton(Screen::wording(key))) show(key, *button);
  }
  // Takes the first element with this id that is active, since hidden ones can't be pressed. If
  // there is none, nothing happens.
  void lookAt(std::string_view id) {
    for (const auto* element : Scenes::findAll<TessarinUXInterfaceElement>())
      if (element->GetId() == id && element->activeAndEnabled()) return show(id, middleOf(element->object()));
  }
  void back() {
    pressBackKey();
    wait(0.8);
  }

 private:
  // The pause lets the menu finish opening, so that the picture doesn't catch it halfway.
  void show(std::string_view part, Vec2 button) {
    tapAt(button);
    wait(1.2);
    picture(format("-{0}", part));
  }
  const char* place_ = "Map";
};

// Has no checks of its own, so it fails only through the layout faults that are reported on the
// way.
TEST_P(MenuRoadTest, EveryMenuHoldsWhatThePlayerHas) {
  picture("");
  for (const char* focus : {"Gift", "Crate", "Offer_Coins", "VIP"}) visit("Shop", focus);
  visit("Shop", "Crate");
  lookAt("OpenOffer_Offer_Crate_Harbour");
  lookAt("BuyOffer_Offer_Crate_Harbour");
  // The steps of opening a crate, in the order in which they appear. A player who couldn't buy it
  // has none of these buttons and just moves on.
  for (const char* button : {"btn_OpenCrate", "btn_Continue", "btn_Collect"}) {
    wait(1.5);
    look(button);
  }
  visit("Character", "Hero_Teo");
  visit("Character", "Hero_Ilka");
  visit("Character", "Hero_Mara");
  lookAt("HeroInfoButton");
  // Closes the info that was opened over the hero, so that the button beneath can be pressed.
  back();
  look("characterScreen_improve");
  visit("Dinosaur", "Dino_Pterosaur");
  lookAt("FindDnaButton");
  visit("Dinosaur", "Dino_Triceratops");
  visit("Dinosaur", "Dino_Raptor");
  lookAt("CreatureInfoButton");
  back();
  look("btn_LevelUp");
  back();
  look("btn_RankUp");
  visit("Sanctuary");
  look("sanctuary_masteries");
  visit("Challenges");
  look("challenges_achievements");
  visit("Inbox");
  look("inbox_gift_title");
  visit("News");
  visit("WelcomeBack");
  visit("SquadMissionList");
  visit("MapSettings");
  for (const char* tab : {"settings_Notifications_title", "settings_Privacy_title", "settings_Support_title"})
    look(tab);
  visit("MissionSelection");
  for (const char* part : {"hub_events", "events_goals", "events_ranking", "leagues_title"}) look(part);
}

// The last argument names each run after its visitor. Test names must be unique and may hold only
// letters, digits and underscores, which limits what a Visitor can be called.
INSTANTIATE_TEST_SUITE_P(, MenuRoadTest,
                         testing::Values(Visitor{"New", "en-US", 1600, 720, false},
                                         Visitor{"Old", "de-DE", 1280, 720, true},
                                         Visitor{"OldEnglish", "en-US", 1280, 720, true}),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace Tessarin
