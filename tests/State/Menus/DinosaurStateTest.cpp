/*
 * Plays through the creatures' screen: unlocking, levelling up, ranking up, and the ways from
 * there to the shop, the map and a fight. Each test sets the player up in the backend through
 * begin, which then relaunches the game so that it loads the result. Gifts made after begin reach
 * the running game only through fetchPlayerData. Several tests hold back the backend's answers
 * with a promise, tap on in the meantime, and check afterwards that nothing was bought twice and
 * that the game ends at the backend's level and balance.
 */
#include "State/Menus/DinosaurState.h"

#include <future>

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RosterUtils.h"
#include "Game/Characters/Companion.h"
#include "GameData/GameContent.h"
#include "State/Menus/ShopState.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Store/FrozenCurrenciesManager.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/Roster/DinosaurView.h"
#include "View/Roster/FindPopup.h"
#include "backend/game/Player.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Scenes.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "player/Screen.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// By touches from the world map, after the backend has changed the player's belongings.
class DinosaurStateTest : public SessionTest {
 protected:
  using Change = std::function<void(backend::game::Player&)>;

  // Gives the gifts first, then applies the change, which may therefore rely on them, and only
  // then relaunches. The change can be left out; an empty function is not called.
  void begin(const List<Aldoran::Vantor::API::Models::Reward>& gifts, const Change& change = {}) {
    backend.give(userId(), gifts);
    if (change) backend.withPlayer(userId(), change);
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);  // The cover over the map has gone.
    // The lesson about ranks may be on the map, depending on the player's creatures. It is
    // skipped, as it would stand in the way of the hub.
    if (shows("RankUp_1_1")) ASSERT_TRUE(press("btn_Skip"));
  }
  void openCreatures() {
    ASSERT_TRUE(press("hub_creatures"));
    ASSERT_TRUE(waitUntil([] { return isIn<DinosaurState>(); }));
    wait(1);
  }
  // For parts of the view that are found by the name of their object and not by a text, as press
  // does.
  static void tapPart(const char* name) {
    tap(*Ref(services().sessionUI->FindView<DinosaurView>()->object().findChild(name)));
  }
  // Starts the mission from the map. If the button can't be pressed, that failure is returned, so
  // the caller's assertion names the real cause.
  [[nodiscard]] Result fight() {
    tapNode("Mission_Harbour_01");
    if (const Result canGo = press("btn_Play"); !canGo) return canGo;
    return playUntil(&isIn<PlayingMissionState>);
  }
  // Taps the first card with this id and fails the test if there is none.
  void choose(const char* id) {
    for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())
      if (card->GetCharacterId() == id) {
        tap(card->object());
        return wait(1);
      }
    FAIL() << id << " has no card in view";
  }

  // The creature as the game sees it, or null as long as it isn't owned.
  static const CharacterSplinteredState* find(const char* id) {
    return services().userDataController->GetOwnedCharacters().find(id);
  }
};

TEST_F(DinosaurStateTest, ACreatureIsUnlockedAndRaisedAndIsStrongerInTheNextFight) {
  // Level 9 is one below the level 10 that the next rank demands, and the 30 DNA are exactly its
  // price. The test can thus be refused first, then raise the creature by one level and rank it
  // up.
  begin({{"currency", 110, "DinoXP"}, {"currency", 500, "SC"}, {"currency", 30, "DNA_Raptor"}},
        [](backend::game::Player& player) { player.record.characters.at("Dino_Raptor").data.level = 9; });
  // It would come by itself as soon as its DNA has been shown to the player.
  backend.give(userId(), {{"currency", 40, "DNA_Triceratops"}});
  // Brings the gift into the running game without a relaunch.
  fetchPlayerData();
  openCreatures();
  choose("Dino_Triceratops");
  savePictureIfAsked("screens/CreatureStranger");
  ASSERT_TRUE(press("dinoRoster_unlock"));
  ASSERT_TRUE(waitUntil([] { return find("Dino_Triceratops") != nullptr; }));
  wait(2);
  savePictureIfAsked("screens/CreatureUnlocked");
  EXPECT_EQ(foreseenBalance("DNA_Triceratops"), 0);

  choose("Dino_Raptor");
  for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())
    EXPECT_FALSE(card->object().findChild("RankUp")->active())
        << "no card may promise what the level forbids";
  savePictureIfAsked("screens/CreatureBelowLevel");
  ASSERT_TRUE(press("btn_RankUp"));
  // The first press opens the popup, this one tries to rank up and is refused because of level 9.
  ASSERT_TRUE(press("btn_RankUp"));
  EXPECT_TRUE(waitUntil([] { return shows("dinoRoster_NotEnough_Level_desc"); }, 2));
  wait(0.5);
  savePictureIfAsked("screens/CreatureTooEarly");
  pressBackKey();
  ASSERT_TRUE(press("btn_LevelUp"));
  // Again one press to open and one to pay: the creature goes from level 9 to 10.
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(3);  // The popup closes at the highest level of the rank.
  EXPECT_FALSE(shows("RankUp_1_1")) << "the lesson about it waits on the map";
  ASSERT_TRUE(press("btn_RankUp"));
  wait(1);
  savePictureIfAsked("screens/CreatureRankUp");
  ASSERT_TRUE(press("btn_RankUp"));
  wait(2);
  savePictureIfAsked("screens/CreatureRankedUp");
  ASSERT_EQ(find("Dino_Raptor")->data.level, 10);
  ASSERT_EQ(find("Dino_Raptor")->data.rank, 2);
  EXPECT_EQ(foreseenBalance("DNA_Raptor"), 0);

  pressBackKey();
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil(&isIn<MissionSelectionState>));
  wait(2);
  ASSERT_TRUE(fight());
  const auto companions = Scenes::findAll<Companion>(Search::All);
  // A companion may have no character data, so this is checked before the id is read.
  const auto raptor = std::ranges::find_if(companions, [](const Companion* each) {
    return each->GetCharacterData() && each->GetCharacterData()->CharacterId == "Dino_Raptor";
  });
  ASSERT_NE(raptor, companions.end());
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  // The fight must use the same health as the rule gives for the raised creature. The lower bound
  // after it makes sure that both haven't stayed at the initial value.
  EXPECT_EQ(toInt((*raptor)->GetMaxHealth()),
            RosterUtils::GetCharacterMaxHealth(content.Characters.at("Dino_Raptor"), content,
                                               *services().userDataController, nullptr, find("Dino_Raptor")));
  EXPECT_GT((*raptor)->GetMaxHealth(), 1000);  // It began with 600.
}

TEST_F(DinosaurStateTest, ACreatureThatIsJustBeingBoughtIsNotBoughtTwice) {
  begin({});
  backend.give(userId(), {{"currency", 40, "DNA_Triceratops"}});
  fetchPlayerData();
  openCreatures();
  choose("Dino_Triceratops");

  // The backend takes its time.
  std::promise<void> release;
  patience = {};
  // Holds every request until the promise is fulfilled and then passes it on unchanged. A shared
  // future is used because it can be copied with the function and waited for by more than one
  // request.
  intercept([released = release.get_future().share()](const ServerRequest&) -> std::optional<ServerAnswer> {
    released.wait();
    return std::nullopt;
  });
  const auto dna = services().userDataController->GetWallet().GetCurrency("DNA_Triceratops");
  // Reports the 40 DNA as shown to the player, upon which the creature is bought by itself. The
  // press that follows is the second attempt, made while the first request is still held.
  services().frozenCurrenciesManager->OnUnfrozenCurrencies({{{dna, &dna->GetBalance()}, 40}}, true, false);
  ASSERT_TRUE(press("dinoRoster_unlock"));
  wait(1);
  release.set_value();
  patience = std::chrono::seconds(20);
  ASSERT_TRUE(waitUntil([] { return find("Dino_Triceratops") != nullptr; }));
  wait(2);
  // Both ways to buy have been taken, but only one request may have been sent.
  EXPECT_EQ(timesAsked("POST /character/buy"), 1);
  EXPECT_FALSE(shows("serverError_title"));
}

// The parameter is the status with which the second one fails, however often it is sent.
class QuickUpgradesTest : public DinosaurStateTest, public testing::WithParamInterface<int> {};

// Three upgrades are tapped before the backend answers any, and the second one fails. The first
// and the third count, so the creature must end at level 3 although 4 has been shown.
TEST_P(QuickUpgradesTest, FailedOnesEndWhereTheBackendStands) {
  begin({{"currency", 1000, "DinoXP"}, {"currency", 1000, "SC"}});
  std::promise<void> release;
  std::vector<std::string> ids;
  intercept([&ids, released = release.get_future().share()](
                const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.ends_with("/character/levelUp")) return std::nullopt;
    released.wait();
    const std::string id = *request.headers.find("x-tessarin-request-id");
    // Repetitions of a request carry the same id, so the list holds each upgrade once, in the
    // order of arrival.
    if (std::ranges::count(ids, id) == 0) ids.push_back(id);
    // Compares ids and not the number of requests. With the ids A, B and C, A passes, B fails each
    // time it is sent, and C passes. The size is checked first, since there is no second entry
    // before B.
    if (ids.size() < 2 || id != ids[1]) return std::nullopt;
    return responseOf(R"({"message": "no"})", GetParam());
  });
  openCreatures();
  const auto before = foreseenBalance("DinoXP");
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  savePictureIfAsked("screens/CreatureLevelUp");
  // Looked up once and tapped directly, so that the three taps follow each other without a search
  // for a text.
  const SceneObject& button = *Ref(services().sessionUI->FindView<DinosaurView>()->object().childAt(
      "Safe/Popup/Area/LevelUp/Buttons/Affordable"));
  patience = {};  // The backend answers only after the last tap.
  for (int i = 0; i < 3; ++i) {
    tap(button);
    // Starting from level 1, the taps show 2, 3 and 4 while the backend still has 1.
    EXPECT_EQ(find("Dino_Raptor")->data.level, i + 2) << "each one is shown at once";
  }
  release.set_value();
  patience = std::chrono::seconds(20);
  // At least three, because the failed one may have been sent more than once.
  ASSERT_TRUE(waitUntil([&] { return timesAsked("POST /character/levelUp") >= 3; }));
  wait(2);
  backend.withPlayer(userId(), [&](const backend::game::Player& player) {
    EXPECT_EQ(find("Dino_Raptor")->data.level, player.record.characters.at("Dino_Raptor").data.level);
    EXPECT_EQ(find("Dino_Raptor")->data.level, 3);
  });
  // The two upgrades that count cost 30 and 40. What was foreseen for the third is back in the
  // balance.
  EXPECT_EQ(foreseenBalance("DinoXP"), before - 30 - 40);
  const auto* shown = Ref(services().sessionUI->FindView<DinosaurView>()->object().childAt(
                              "Safe/Popup/Area/LevelUp/Steps/Current/Number"))
                          ->find<Label>();
  EXPECT_EQ(shown->visibleText(), "3") << "its price is that of the next level";
  savePictureIfAsked("screens/CreatureAfterRefusal");
}

// One refusal of the request and one failure of the server, both of which must end in the same
// state.
INSTANTIATE_TEST_SUITE_P(, QuickUpgradesTest, testing::Values(409, 500));

// At the rank's highest level the popup closes, and "Rank up" appears where he taps.
TEST_F(DinosaurStateTest, WhoTapsOnAfterTheLastLevelPaysForNoRank) {
  // Two levels are left until 10, and the 30 DNA would pay for the next rank. A tap that hit "Rank
  // up" would therefore succeed and be noticed.
  begin({{"currency", 1000, "DinoXP"}, {"currency", 1000, "SC"}, {"currency", 30, "DNA_Raptor"}},
        [](backend::game::Player& player) { player.record.characters.at("Dino_Raptor").data.level = 8; });
  openCreatures();
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  const SceneObject& popup =
      *Ref(services().sessionUI->FindView<DinosaurView>()->object().findChild("Popup"));
  // Measured once while the popup is open, as the taps go on at this place after it has closed.
  const Rect button = Rectangle::of(*Ref(popup.childAt("Area/LevelUp/Buttons/Affordable"))).screenRect();
  for (int i = 0; i < 20; ++i) {
    // A third of the width to the right of the centre is still on the button, whose edge is at
    // half the width. Twenty taps are many more than the two levels need.
    tapAt({button.center().x + button.size().x / 3, button.center().y});
    wait(0.15);
  }
  EXPECT_EQ(find("Dino_Raptor")->data.level, 10);
  EXPECT_EQ(find("Dino_Raptor")->data.rank, 1);
}

TEST_F(DinosaurStateTest, ThePlayerIsLedToAMissionThatGivesTheDna) {
  begin({});
  openCreatures();
  tapPart("ShowInfo");
  wait(1);
  savePictureIfAsked("screens/CreatureAbilities");
  pressBackKey();
  wait(1);
  // The back key has closed the abilities but not left the screen.
  EXPECT_TRUE(isIn<DinosaurState>() && !shows("dinoRoster_abilities"));

  tapPart("Find");
  ASSERT_TRUE(waitUntil([] { return shows("find_go"); }));
  wait(0.5);
  savePictureIfAsked("screens/WhereToFind");
  pressBackKey();  // It closes the popup only.
  wait(1);
  EXPECT_TRUE(isIn<DinosaurState>() && !shows("find_go"));
  tapPart("Find");
  ASSERT_TRUE(press("find_go"));
  ASSERT_TRUE(waitUntil(&isIn<ShopState>)) << "the first place sells it";
  wait(2);
  pressBackKey();
  ASSERT_TRUE(waitUntil(&isIn<DinosaurState>));
  wait(1);
  tapPart("Find");
  ASSERT_TRUE(waitUntil([] { return shows("find_go"); }));
  wait(0.5);
  // The second of the places that are listed is the mission. It leads to the map, where its node
  // must be in focus.
  tap(Ref(Scenes::findAll<FindWidget>().at(1)->object().findBelow<Button>())->object());
  ASSERT_TRUE(waitUntil(&isIn<MissionSelectionState>));
  EXPECT_TRUE(waitUntil([] { return getNode("Mission_Harbour_01").IsFocused(); }));
}

TEST_F(DinosaurStateTest, WhoLacksDnaIsToldSo) {
  // Level 10 meets the condition for the next rank, and no DNA is given, so only the DNA is
  // lacking.
  begin({{"currency", 500, "SC"}},
        [](backend::game::Player& player) { player.record.characters.at("Dino_Raptor").data.level = 10; });
  openCreatures();
  ASSERT_TRUE(press("btn_RankUp"));
  wait(1);
  ASSERT_TRUE(press("btn_RankUp"));
  EXPECT_TRUE(waitUntil([] { return shows("not_enough_DNA"); }, 2));
  wait(0.5);
  savePictureIfAsked("screens/CreatureWithoutDna");
}

TEST_F(DinosaurStateTest, WhoLacksCoinsIsLedToTheShopAndFindsTheWayBack) {
  begin({{"currency", 1000, "DinoXP"}},
        [](backend::game::Player& player) { player.changeBalance("SC", -670); });
  openCreatures();
  ASSERT_TRUE(press("btn_LevelUp"));
  ASSERT_TRUE(press("btn_LevelUp"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_ToShop"); }));
  wait(1);
  pressBackKey();  // It closes the offer only.
  wait(1);
  // One press is enough here, since the level-up popup is still open beneath the offer. After the
  // visit to the shop it has to be opened anew.
  ASSERT_TRUE(press("btn_LevelUp"));
  ASSERT_TRUE(press("btn_ToShop"));
  ASSERT_TRUE(waitUntil(&isIn<ShopState>));
  wait(2);
  pressBackKey();
  ASSERT_TRUE(waitUntil(&isIn<DinosaurState>));
  wait(1);
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  // The first back key closes the popup, the second one leaves for the map.
  pressBackKey();
  wait(1);
  pressBackKey();
  EXPECT_TRUE(waitUntil(&isIn<MissionSelectionState>));
}

}  // namespace
}  // namespace Tessarin
