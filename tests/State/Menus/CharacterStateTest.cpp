/*
 * Plays through the heroes' screen by touch, from unlocking and levelling up to the shop, and
 * compares what the game shows with what the backend has recorded. SetUp fills the purse in the
 * backend and openHeroes then starts the game and walks to the screen, so further changes to the
 * player belong before openHeroes. The game shows an upgrade before it is confirmed; several tests
 * therefore refuse, delay or lose answers with intercept and check that level, price and balance
 * agree with the backend afterwards. Only one interceptor is in force at a time, and an empty one
 * removes it.
 */
#include "State/Menus/CharacterState.h"

#include <atomic>
#include <semaphore>

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "GameData/GameContent.h"
#include "State/Menus/ShopState.h"
#include "State/Mission/MissionHelper.h"
#include "State/Mission/MissionState.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/Navigation/GoToController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Roster/CharacterSelectionWidget.h"
#include "View/Roster/CharacterView.h"
#include "View/Roster/LevelUpRosterWidget.h"
#include "View/Shop/ConfirmPaymentPopup.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "View/Widgets/FloatingTextWidget.h"
#include "backend/game/Player.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "support/MapNodes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// By touches from the world map, with something in the purse.
class CharacterStateTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    // These amounts decide several tests: the 40 letters pay for Hero_Teo, while other heroes get
    // none, and 3,000 SC fall short of the price of 9,000 that one test adds.
    backend.give(
        userId(),
        {{"currency", 500, "HandlerXP"}, {"currency", 3'000, "SC"}, {"currency", 40, "Blueprint_Teo"}});
  }
  // Starts the game anew, so that it loads what SetUp and the test have changed in the backend,
  // and then goes through the hub to the heroes.
  void openHeroes() {
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);
    ASSERT_TRUE(press("hub_heroes"));
    ASSERT_TRUE(waitUntil([] { return isIn<CharacterState>(); }));
    wait(1);
  }

  // The character as the game sees it, which can be ahead of the backend while requests are under
  // way. It is null as long as the player doesn't own the hero.
  static const CharacterSplinteredState* hero(const char* id = "Hero_Mara") {
    return services().userDataController->GetOwnedCharacters().find(id);
  }
  // Taps the card of this hero. If no card has the id, nothing is tapped and the test goes on with
  // the hero chosen before.
  void choose(const char* id) {
    for (const auto* card : Scenes::findAll<HandlerSelectionWidget>())
      if (card->GetCharacterId() == id) tap(card->object());
    wait(1);
  }
  // By the name that it has for the tutorial.
  [[nodiscard]] Result touch(std::string_view id) {
    // Set by the condition below once an active element with this id exists. It stays null if the
    // wait runs out, which is why the tap depends on isThere.
    const SceneObject* found = nullptr;
    Result isThere = waitUntil([&] {
      for (const auto* element : Scenes::findAll<TessarinUXInterfaceElement>())
        if (element->GetId() == id && element->activeAndEnabled()) found = &element->object();
      return found != nullptr;
    });
    // The element gets half a second between being found and being tapped.
    wait(0.5);
    if (isThere) tap(*found);
    return isThere;
  }
};

TEST_F(CharacterStateTest, AHeroIsUnlockedRaisedAndEquippedAndFightsBetter) {
  openHeroes();
  savePictureIfAsked("Heroes");
  choose("Hero_Teo");
  savePictureIfAsked("HeroesLocked");
  ASSERT_TRUE(touch("UnlockHeroButton"));
  ASSERT_TRUE(touch("PayButton"));
  ASSERT_TRUE(waitUntil([] { return hero("Hero_Teo") != nullptr; }));
  wait(2);
  savePictureIfAsked("HeroesUnlocked");
  // The price has taken all 40 letters from SetUp.
  EXPECT_EQ(foreseenBalance("Blueprint_Teo"), 0);

  choose("Hero_Mara");
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  ASSERT_TRUE(touch("ConfirmHeroLevelUp"));
  EXPECT_EQ(hero()->data.level, 2) << "before the backend has answered";
  wait(1);
  savePictureIfAsked("HeroesLevelUp");
  pressBackKey();
  wait(1);
  // The first press opens the equipment, the second one, on the same text, carries out the
  // upgrade.
  ASSERT_TRUE(press("characterScreen_improve"));
  wait(1);
  savePictureIfAsked("HeroesEquipment");
  ASSERT_TRUE(press("characterScreen_improve"));
  wait(1);
  EXPECT_EQ(hero()->data.equipments[0].level, 2);
  pressBackKey();
  wait(1);
  ASSERT_TRUE(touch("HeroInfoButton"));
  wait(1);
  savePictureIfAsked("HeroesInfo");
  pressBackKey();
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
  wait(2);

  tapNode("Mission_Harbour_01");
  ASSERT_TRUE(press("btn_Play"));
  ASSERT_TRUE(waitUntil([] { return isIn<PlayingMissionState>(); }));
  // Read from the hero in the running mission and not from the roster, so the values show that the
  // upgrades have reached the fight.
  const ActionModeCharacterData& fighter = *machine()
                                                .GetState<MissionState>()
                                                ->GetMissionHelper()
                                                ->GetCharactersController()
                                                ->GetHero()
                                                ->GetCharacterData();
  EXPECT_FLOAT_EQ(fighter.GetMaxHealth(), 990);
  EXPECT_FLOAT_EQ(fighter.DamageRatio, 1.06f);
}

TEST_F(CharacterStateTest, TheReasonForARefusalCoversNeitherPricesNorHeroes) {
  openHeroes();
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  wait(1);
  CharacterView& view = *services().sessionUI->FindView<CharacterView>();
  const auto areaOf = [&](std::string_view path) {
    return Rectangle::of(*Ref(view.object().childAt(path))).screenRect();
  };
  // The same refusal in two languages, since the length of the text differs. The first three
  // letters name the pictures: HeroRefusal-Not and HeroRefusal-Nic.
  for (const char* reason : {"Not enough hero experience", "Nicht genug Helden-Erfahrung"}) {
    view.object().findBelow<ErrorFloatingTextWidget>()->ShowText(reason);
    wait(0.5);
    savePictureIfAsked(format("HeroRefusal-{0}", std::string_view(reason).substr(0, 3)));
  }
  // The plate has to fit between the two neighbours: its left edge not before the right edge of
  // the one, its right edge not beyond the left edge of the other. Touching edges are allowed.
  EXPECT_GE(areaOf("Error/Plate").min().x, areaOf("Safe/Third").max().x);
  EXPECT_LE(areaOf("Error/Plate").max().x, areaOf("Popup/Safe/Area").min().x);
}

TEST_F(CharacterStateTest, QuickUpgradesEndAtTheBackendsLevelAndBalance) {
  openHeroes();
  int asked = 0;
  intercept([&](const ServerRequest& request) -> std::optional<ServerAnswer> {
    // The path is tested first, so that only level-up requests are counted. The second of them is
    // refused; the others get no answer here and go on to the backend.
    if (!request.path.ends_with("/character/levelUp") || ++asked != 2) return std::nullopt;
    return ServerAnswer{.status = 400, .body = R"({"message": "no"})"};
  });
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  wait(1);
  // Three taps from level 1, of which the second is refused: the backend goes to 2, stays there
  // and goes to 3. The game has foreseen more in the meantime and must come back to 3.
  for (int i = 0; i < 3; ++i) ASSERT_TRUE(touch("ConfirmHeroLevelUp"));
  EXPECT_TRUE(waitUntil([] { return shows("genericError_Transaction_Incomplete_desc"); }));
  // The refusal of the second request must not keep the third from being sent.
  ASSERT_TRUE(waitUntil([&] { return asked == 3; }));
  wait(2);
  // The level and both currencies are compared with the backend's own record, so a price that was
  // taken in advance for the refused upgrade must have been given back.
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    EXPECT_EQ(hero()->data.level, player.record.characters.at("Hero_Mara").data.level);
    for (const char* currency : {"SC", "HandlerXP"})
      EXPECT_EQ(foreseenBalance(currency), player.GetSynchedBalance(currency));
  });
  EXPECT_EQ(hero()->data.level, 3);
  const auto* shown = Ref(services().sessionUI->FindView<CharacterView>()->object().childAt(
                              "Popup/Safe/Area/LevelUp/Steps/Current/Number"))
                          ->find<Label>();
  EXPECT_EQ(shown->visibleText(), "3") << "its price is that of the next level";
  pressBackKey();
  wait(1);

  // Takes the place of the interceptor above; from here on purchases are refused instead of
  // upgrades.
  intercept([](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (!request.path.ends_with("/character/buy")) return std::nullopt;
    return ServerAnswer{.status = 400, .body = R"({"message": "no"})"};
  });
  choose("Hero_Teo");
  ASSERT_TRUE(touch("UnlockHeroButton"));
  ASSERT_TRUE(touch("PayButton"));
  wait(3);
  EXPECT_TRUE(touch("UnlockHeroButton")) << "he is as locked as before";
}

TEST_F(CharacterStateTest, WhileUpgradesWaitThePriceIsThatOfTheLevelWhichComesNext) {
  // Enough for all rounds. Each round sends four upgrades and loses one, so the hero rises by 3
  // levels a round and by 12 in total.
  backend.give(userId(), {{"currency", 50'000, "HandlerXP"}, {"currency", 50'000, "SC"}});
  openHeroes();
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  wait(1);
  // The number shown must be the backend's level plus the upgrades that still wait for their
  // answer. With the backend at 1 and three waiting it is 4. If the first is then refused, two
  // wait and it is 3; if it is granted, the backend is at 2 and it stays 4.
  const auto expectRightLevel = [&](int waiting) {
    const auto* shown = Ref(services().sessionUI->FindView<CharacterView>()->object().childAt(
                                "Popup/Safe/Area/LevelUp/Steps/Current/Number"))
                            ->find<Label>();
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      EXPECT_EQ(shown->visibleText(),
                std::to_string(player.record.characters.at("Hero_Mara").data.level + waiting))
          << waiting << " wait";
    });
  };
  constexpr int count = 4;
  // Each round refuses another one of the four requests, from the first to the last, because the
  // upgrades that wait behind the refused one differ each time.
  for (int refused = 1; refused <= count; ++refused) {
    SCOPED_TRACE(format("number {0} is refused", refused));
    // Atomic because the interceptor counts while the test goes on and reads the number.
    std::atomic<int> asked = 0;
    // Starts at zero, so each request is held until the test releases it, one answer for one
    // release.
    std::counting_semaphore<> answers(0);
    intercept([&](const ServerRequest& request) -> std::optional<ServerAnswer> {
      if (!request.path.ends_with("/character/levelUp")) return std::nullopt;
      // Counted before the request is held. The test can thus see that it has arrived while its
      // answer is still outstanding.
      const bool isRefused = ++asked == refused;
      answers.acquire();
      return isRefused ? std::optional(responseOf(R"({"message": "no"})", 400)) : std::nullopt;
    });
    // Kept short while answers are held back, and raised again once the last one is released.
    patience = std::chrono::milliseconds(5);
    for (int i = 1; i < count; ++i) ASSERT_TRUE(touch("ConfirmHeroLevelUp"));
    expectRightLevel(count - 1);
    answers.release();
    // The second request arrives only after the first has been answered: upgrades are sent one
    // after the other.
    ASSERT_TRUE(waitUntil([&] { return asked == 2; }));
    expectRightLevel(count - 2);
    ASSERT_TRUE(touch("ConfirmHeroLevelUp"));  // He taps on.
    // After the additional tap three are waiting again. Answer 2 leaves 4 - 2 = 2 of them, answer
    // 3 leaves one, and each time the arrival of the next request shows that the answer has been
    // dealt with.
    for (int answered = 2; answered < count; ++answered) {
      answers.release();
      ASSERT_TRUE(waitUntil([&] { return asked == answered + 1; }));
      expectRightLevel(count - answered);
    }
    answers.release();
    patience = std::chrono::seconds(20);
    wait(1);
    expectRightLevel(0);
    // The interceptor refers to the counter and the semaphore of this round, which end with the
    // loop's body, so it has to be removed first.
    intercept({});
  }
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    for (const char* currency : {"SC", "HandlerXP"})
      EXPECT_EQ(foreseenBalance(currency), player.GetSynchedBalance(currency));
  });
}

// The backend has carried out each of them.
TEST_F(CharacterStateTest, AnUpgradeWhoseAnswerIsLostIsPaidOnceAndStays) {
  openHeroes();
  const std::int32_t coins = foreseenBalance("SC");
  ASSERT_TRUE(touch("LevelUpHeroButton"));
  wait(1);
  // With 1 only the first answer is lost and a repeated request gets through. With 100 the
  // repetitions are meant to fail as well, so the game has to settle the matter without an answer
  // to the request itself.
  const struct {
    const char* name;
    ServerAnswer answer;
    int lostAnswers;
  } cases[] = {{"one broken connection", {.cutAfter = 0}, 1},
               {"each connection breaks", {.cutAfter = 0}, 100},
               {"a gateway without an answer", {.status = 502}, 1},
               {"a server that fails afterwards", {.status = 500}, 100}};
  int level = 1;
  for (const auto& [name, answer, lostAnswers] : cases) {
    SCOPED_TRACE(name);
    int left = lostAnswers;
    intercept([&, this](const ServerRequest& request) -> std::optional<ServerAnswer> {
      // Only level-up requests use up the number. With lostAnswers at 1, the first request finds 1
      // and is lost, the next one finds 0 and goes its normal way.
      if (!request.path.ends_with("/character/levelUp") || left-- <= 0) return std::nullopt;
      (void)backend.answer(request);
      // The backend has just carried out the request, but its answer is thrown away and the broken
      // one is returned in its place.
      return answer;
    });
    ASSERT_TRUE(touch("ConfirmHeroLevelUp"));
    wait(3);
    // Removed before the next case, as the interceptor refers to variables of this one.
    intercept({});
    ++level;
    // Exactly one level for each case, however often the request was repeated. A repetition that
    // counted again would show in the backend's level and in the balance below.
    EXPECT_EQ(hero()->data.level, level);
    EXPECT_FALSE(shows("genericError_Transaction_Incomplete_desc"));
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      EXPECT_EQ(player.record.characters.at("Hero_Mara").data.level, level);
      EXPECT_EQ(foreseenBalance("SC"), player.GetSynchedBalance("SC"));
    });
  }
  EXPECT_LT(foreseenBalance("SC"), coins);

  HttpRequest::forgetCookies("http://127.0.0.1");  // The backend has closed the session.
  ASSERT_TRUE(touch("ConfirmHeroLevelUp"));
  wait(3);
  // Four cases have led from level 1 to 5, so this one must reach 6, with a new session opened on
  // the way and no error shown.
  EXPECT_EQ(hero()->data.level, level + 1);
  EXPECT_FALSE(shows("genericError_Transaction_Incomplete_desc"));
}

TEST_F(CharacterStateTest, WhatIsMissingIsSoldInTheShop) {
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    // Takes away exactly what is there, including the coins from SetUp, so that the balance is 0.
    player.changeBalance("SC", -*player.GetSynchedBalance("SC"));
  });
  openHeroes();
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  // The first press has opened the level-up popup. This one tries to buy, and the lack of coins
  // leads to the offer of the shop.
  ASSERT_TRUE(press("btn_LevelUp"));
  ASSERT_TRUE(press("btn_ToShop"));
  ASSERT_TRUE(waitUntil([] { return isIn<ShopState>(); }));
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil([] { return isIn<CharacterState>(); }));
  wait(1);
  EXPECT_FALSE(Scenes::find<LevelUpRosterWidget>()) << "the visit begins anew";
  choose("Hero_Teo");
  ASSERT_TRUE(touch("UnlockHeroButton"));
  wait(1);
  ASSERT_TRUE(Scenes::find<ConfirmPaymentPopup>());
  // Leaves the screen while the payment popup is open, without a touch on the popup.
  services().goToController->GoToLocation({.location = "Shop"});  // A link, for one.
  ASSERT_TRUE(waitUntil([] { return isIn<ShopState>(); }));
  wait(1);
  EXPECT_FALSE(Scenes::find<ConfirmPaymentPopup>()) << "nobody would unlock the hero now";
}

TEST_F(CharacterStateTest, WhoLacksAHerosLettersReadsWhereTheyAreWon) {
  openHeroes();
  // SetUp has given letters for Hero_Teo only.
  choose("Hero_Ilka");
  ASSERT_TRUE(touch("UnlockHeroButton"));
  ASSERT_TRUE(waitUntil([] { return shows("notEnoughCurrency_title"); }, 5));
  wait(1);
  savePictureIfAsked("HeroesNoLetters");
  EXPECT_FALSE(shows("btn_ToShop")) << "it doesn't sell them";
  ASSERT_TRUE(press("btn_Continue"));
  wait(1);
  pressBackKey();
  EXPECT_TRUE(waitUntil([] { return isIn<MissionSelectionState>(); }));
}

TEST_F(CharacterStateTest, OfTwoPricesTheMissingOneIsNamed) {
  openHeroes();
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  // Adds a second price to the content of the running game. The player has the letters for the
  // first one, so only the coins are missing.
  const_cast<CostList&>(content.Costs.at("Costs_Unlock_Teo")).costs.push_back({"SC", 9'000, "currency"});
  choose("Hero_Teo");
  ASSERT_TRUE(touch("UnlockHeroButton"));
  ASSERT_TRUE(waitUntil([] { return shows("btn_ToShop"); }, 5)) << "he has the letters";
  // With a balance of 3,000 it would be 6,000. The space after the number in the pattern below
  // keeps a longer number from matching.
  const std::string missing = formatValue(9'000 - foreseenBalance("SC"), "n0");
  EXPECT_TRUE(std::ranges::any_of(player::Screen::texts(), [&](const std::string& text) {
    return text.starts_with(format("Still missing: {0} ", missing));
  }));
}

TEST_F(CharacterStateTest, TheTutorialEndsWithTheFirstLevel) {
  // Has to be set before the relaunch. openHeroes isn't used here, because the tutorial itself
  // leads to the heroes.
  skipsTheTutorialMission = false;
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  EXPECT_FALSE(services().ftueController->IsSquadMissionLockSequenceCompleted());
  for (const char* line : {"LevelUp_1_1", "LevelUp_1_2"}) {
    ASSERT_TRUE(waitUntil([&] { return shows(line); }, 10)) << line;
    wait(1);
    // A tap near the corner, away from the buttons, moves on from one line to the next.
    tapAt({20, 20});
  }
  // The buttons in the order in which the tutorial asks for them; touch finds them by the ids that
  // the tutorial uses.
  for (const char* button : {"HeroesButton", "LevelUpHeroButton", "ConfirmHeroLevelUp"}) {
    wait(2);
    savePictureIfAsked(format("tutorial/{0}", button));
    ASSERT_TRUE(touch(button)) << button;
  }
  ASSERT_TRUE(waitUntil([] { return shows("LevelUp_2_1"); }, 10));
  EXPECT_EQ(hero()->data.level, 2);
  EXPECT_TRUE(services().ftueController->IsLastMainFTUESequenceCompleted());
  EXPECT_TRUE(services().ftueController->IsSquadMissionLockSequenceCompleted());
}

}  // namespace
}  // namespace Tessarin
