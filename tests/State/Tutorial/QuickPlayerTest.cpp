/*
 * Plays lessons with a player who taps the next button before the hand points at it, and checks
 * that he is never left stuck under the spotlight. Each lesson is described by what it needs and
 * by the buttons it leads to. The fixture prepares the player on the backend, relaunches the game
 * and waits until the lesson is running; after that the tests mix following the hand with touching
 * as early as possible. The last three tests disturb a lesson by another tab, a closed popup and
 * missing coins.
 */
#include "Data/Player/UserDataController.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "View/Tutorial/UISpotlightController.h"
#include "backend/game/Deed.h"
#include "backend/game/Player.h"
#include "engine/canvas/Pointers.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using player::Screen;

struct Lesson {
  std::string id;
  List<backend::Models::Reward> gifts;  // What the player needs for it.
  std::vector<const char*> buttons;     // What the hand points at, by its name in the lesson.
  // For such a lesson reach() presses btn_Skip before the test goes on.
  bool hasDialog = false;
};
const Lesson reward{"FTUE_FirstReward",
                    {},
                    {"ChallengesButton", "AchievementsTab", "ClaimAchievement_Achievement_Victories"}};
const Lesson rank{"FTUE_RankUp",
                  {{"currency", 30, "DNA_Raptor"}, {"currency", 500, "SC"}},
                  {"CreaturesButton", "Creature_Dino_Raptor", "RankUpButton", "ConfirmRankUp"},
                  true};
const Lesson level{"FTUE_LevelUp", {}, {"HeroesButton", "LevelUpHeroButton", "ConfirmHeroLevelUp"}, true};
const Lesson crate{"FTUE_FirstCrate", {{"currency", 1, "GachaKey"}}, {"ShopButton"}};

// Somebody who knows his way doesn't wait for the hand.
class QuickPlayer : public SessionTest {
 protected:
  // Gifts and changes to the record are made on the backend first, so that the relaunched session
  // loads them and finds the lesson due.
  void reach(const Lesson& lesson) {
    backend.give(userId(), lesson.gifts);
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      if (lesson.id == "FTUE_RankUp") player.record.characters.at("Dino_Raptor").data.level = 10;
      if (lesson.id == "FTUE_FirstReward")
        report(player, {"missionFinished", {{"missionState", "Successful"}}, 3});
    });
    skipsTheTutorialMission = lesson.id != "FTUE_LevelUp";
    relaunch();
    // The id is copied, so the condition doesn't depend on the lesson object. It is also true
    // before the lesson has begun, which is why the next line waits for it to become false.
    isOver_ = [id = lesson.id] { return !services().ftueController->IsSequencePlaying(id); };
    ASSERT_TRUE(waitUntil([&] { return player::RunningGame::hasReachedTheEnd() && !isOver_(); }));
    if (lesson.hasDialog) { ASSERT_TRUE(press("btn_Skip")); }
  }

  void waitForTheHand() {
    ASSERT_TRUE(waitUntil([] { return services().ftueController->IsFTUECallToActionShowing(); }, 10));
    wait(0.5);
  }

  // Finds where the named element can be touched now, and nothing while input is disabled or no
  // such element exists. The first element with that id decides. It also listens for the click
  // that touch() waits for, and removing the listener first keeps repeated calls from adding it
  // twice.
  std::optional<Vec2> findTouchPoint(std::string_view button) {
    if (!Pointers::enabled()) return std::nullopt;
    for (auto* element : Scenes::findAll<TessarinUXInterfaceElement>()) {
      if (element->GetId() != button) continue;
      element->OnClicked.remove(this);
      element->OnClicked.add(this, [this](auto&) { isAnswered_ = true; });
      return Screen::findTouchPoint(element->object());
    }
    return std::nullopt;
  }

  // Taps it as soon as that is possible, and again until it answers.
  void touch(std::string_view button) {
    isAnswered_ = false;
    bool isDown = false;
    const auto tapOnce = [&] {
      const auto point = isDown || isAnswered_ ? std::nullopt : findTouchPoint(button);
      // Press and release fall on separate calls: the first finds a point and puts the finger
      // down, the second finds none because the finger is down, and lifts it. The third presses
      // again unless the click has been answered by then.
      if (std::exchange(isDown, point.has_value())) Input::touchUp(0);
      if (point) Input::touchDown(0, *point);
      return isAnswered_;
    };
    EXPECT_TRUE(waitUntil(tapOnce, 15)) << button;
  }

  // Over means that the lesson no longer plays, whether it was completed or not. A test that cares
  // about the difference asks for it separately.
  void expectTheEnd() {
    EXPECT_TRUE(playUntil(isOver_, 30));
    EXPECT_FALSE(services().spotlightController->IsSpotlightActive());
  }

 private:
  Condition isOver_;
  bool isAnswered_ = false;
};

// He follows the hand up to a button, and from there on he is quicker.
using LessonAndButton = std::tuple<Lesson, int>;
class QuickPlayerTest : public QuickPlayer, public testing::WithParamInterface<LessonAndButton> {};
// Names a case after the first button he touches without the hand: FTUE_RankUp with 2 gives
// "FTUE_RankUp_RankUpButton".
static std::string nameOf(const testing::TestParamInfo<LessonAndButton>& test) {
  const auto& [lesson, quickFrom] = test.param;
  return lesson.id + '_' + lesson.buttons[quickFrom];
}

TEST_P(QuickPlayerTest, EndsEachLesson) {
  const auto& [lesson, quickFrom] = GetParam();
  ASSERT_NO_FATAL_FAILURE(reach(lesson));
  // With quickFrom at 1 he waits for the hand before the first button only; with 0 he doesn't wait
  // at all.
  for (int i = 0; i < std::ssize(lesson.buttons); ++i) {
    if (i < quickFrom) ASSERT_NO_FATAL_FAILURE(waitForTheHand());
    touch(lesson.buttons[i]);
  }
  expectTheEnd();
}

// Three lessons with the starts 0, 1 and 2 make nine cases. A lesson listed here needs at least
// three buttons, as the start is used as an index into them.
INSTANTIATE_TEST_SUITE_P(Lessons, QuickPlayerTest,
                         testing::Combine(testing::Values(reward, rank, level), testing::Range(0, 3)),
                         nameOf);

TEST_F(QuickPlayer, LooksIntoAnotherTabJustBeforeTheCrateIsLit) {
  ASSERT_NO_FATAL_FAILURE(reach(crate));
  ASSERT_NO_FATAL_FAILURE(waitForTheHand());
  touch("ShopButton");
  ASSERT_TRUE(waitUntil([this] { return findTouchPoint("OpenOffer_Offer_Crate_Harbour").has_value(); }, 10));
  wait(0.35);  // If the crate isn't lit yet, it will be as the list begins to scroll it away.
  // The tab may already be out of reach under the spotlight. Then there is nothing to tap, and the
  // lesson still has to end.
  if (const auto tab = Screen::findButton(Screen::wording("shop_tab_CalendarPacks"))) tapAt(*tab);
  expectTheEnd();
}

TEST_F(QuickPlayer, WantsToCloseThePopupBeforeItsButtonIsLit) {
  ASSERT_NO_FATAL_FAILURE(reach(level));
  for (const char* button : {"HeroesButton", "LevelUpHeroButton"}) {
    ASSERT_NO_FATAL_FAILURE(waitForTheHand());
    touch(button);
  }
  ASSERT_TRUE(waitUntil([this] { return findTouchPoint("ConfirmHeroLevelUp").has_value(); }, 10));
  if (const auto cross = Screen::findIconButton("close")) tapAt(*cross);
  expectTheEnd();
  // Level 2 proves that the hero was really levelled up, since a lesson that was merely dropped
  // would also pass expectTheEnd().
  EXPECT_EQ(services().userDataController->GetOwnedCharacters().find("Hero_Mara")->data.level, 2);
}

TEST_F(QuickPlayer, HasSpentHisCoinsOnAnotherDevice) {
  ASSERT_NO_FATAL_FAILURE(reach(rank));
  // Spends the whole balance on the backend while the lesson is running. The session notices only
  // with the fetch, and by then the lesson can't be paid for any more.
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.pay({{"SC", player.GetSynchedBalance("SC").value(), "currency"}});
  });
  fetchPlayerData();
  touch("CreaturesButton");
  touch("Creature_Dino_Raptor");
  expectTheEnd();
  EXPECT_FALSE(services().ftueController->IsSequenceCompleted(rank.id)) << "it comes again when he can pay";
}

}  // namespace
}  // namespace Tessarin
