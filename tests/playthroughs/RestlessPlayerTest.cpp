#include "player/RestlessPlayer.h"

#include <fmt/format.h>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Tutorial/UISpotlightController.h"
#include "backend/game/Player.h"
#include "engine/canvas/Pointers.h"
#include "engine/input/Input.h"
#include "engine/reflection/Enumeration.h"
#include "engine/scene/Scenes.h"
#include "framework/UI/View.h"
#include "player/Screen.h"
#include "support/GameTest.h"
#include "support/Pictures.h"

namespace Tessarin {

using Aldoran::UI::View;

namespace {

int readNumber(const char* variable, int usual) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : usual;
}

// A child has got hold of the phone and presses whatever is on the screen. Afterwards its owner finds his way back to the
// map, and at the next launch the device knows exactly what the backend knows. Every other phone has a bad network.
class RestlessPlayerTest : public GameTest, public testing::WithParamInterface<int> {
 protected:
  void SetUp() override {
    Random::global() = Random(GetParam());
    skipsTheTutorialMission = GetParam() % 5 != 0;
    launch();
    ASSERT_TRUE(playToTheEnd(600));
    // Enough to buy, raise and open something of everything.
    backend.give(userId(), {{"currency", 20'000, "SC"},
                            {"currency", 500, "HC"},
                            {"currency", 20, "GachaKey"},
                            {"currency", 5'000, "HandlerXP"},
                            {"currency", 5'000, "DinoXP"}});
    relaunch();
    ASSERT_TRUE(playToTheEnd(600));
  }

  void letTheChildPlay(double seconds) {
    player::RestlessPlayer child(GetParam());
    child.onPress.add(this, [this](const std::string& what) {
      log.lines.push_back({engine::LogType::Log, "The child presses " + what});
    });
    const double end = Loop::exactRealTime() + seconds;
    (void)waitUntil(
        [&] {
          child.act();
          return Loop::exactRealTime() >= end;
        },
        seconds + 1);
    child.lift();
  }

  // He answers what asks him something, finishes a fight, and otherwise presses the back key.
  Result findTheWayBack() {
    double next = 0;
    return playUntil(
        [&] {
          if (player::RunningGame::hasReachedTheEnd() && isIn<MissionSelectionState>() && Pointers::enabled())
            return true;
          if (const double now = Loop::exactRealTime(); now >= next) {
            next = now + 4;
            goOn();
          }
          return false;
        },
        900);
  }

  static void goOn() {
    using player::Screen;
    auto wayOn = Screen::findButton(Screen::wording("btn_Collect"));
    // During a lesson the back key does nothing.
    if (!wayOn) wayOn = Screen::findButton(Screen::wording("btn_Cancel"));
    for (const char* icon : {"close", "arrow-left"})
      if (!wayOn) wayOn = Screen::findIconButton(icon);
    if (wayOn) {
      Input::touchDown(1, *wayOn);
      player::RunningGame::fastFrame(std::chrono::seconds(1));
      Input::touchUp(1);
    } else {
      Input::keyDown(Key::Escape);
      Input::keyUp(Key::Escape);
    }
  }

  void compareWithTheBackend() {
    const UserDataController& mirror = *services().userDataController;
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      for (const Currency& currency : services().gameDefinitionDataController->GetCurrencies())
        if (const auto balance = player.GetSynchedBalance(currency.id))
          EXPECT_EQ(UserDataUtils::GetForeseenBalance(mirror.GetWallet(), currency.id), *balance)
              << currency.id.view();
      for (const auto& [id, character] : player.record.characters) {
        const CharacterSplinteredState* known = mirror.GetOwnedCharacters().find(id);
        ASSERT_TRUE(known) << id.view();
        EXPECT_EQ(known->data.level, character.data.level) << id.view();
      }
    });
  }
};

TEST_P(RestlessPlayerTest, FindsNoDeadEnd) {
  if (GetParam() % 2 == 0) {
    log.allow("");
    goThrough({.seed = GetParam(), .silence = std::chrono::seconds(15), .inLoopTime = true});
  }
  letTheChildPlay(readNumber("SECONDS_OF_PLAY", 240));
  if (const Result back = findTheWayBack(); !back) {
    savePicture(fmt::format("DeadEnd_{}", GetParam()));
    for (const auto& line :
         log.lines | std::views::drop(std::max<std::ptrdiff_t>(0, std::ssize(log.lines) - 40)))
      fmt::print("{}\n", line.text);
    std::string views;
    for (const View* view : Scenes::findAll<View>())
      if (view->IsOpen()) views += " " + view->GetViewType().Name;
    FAIL() << (Pointers::enabled() ? "" : "the input is blocked; ") << "target "
           << reflect::nameOf(machine().GetTargetContext().Type)
           << (services().spotlightController->IsSpotlightActive() ? " spotlight" : "") << ", open are"
           << views << "; " << back.message() << ", after "
           << testing::PrintToString(
                  std::vector(enteredStates.end() - std::min<std::ptrdiff_t>(12, std::ssize(enteredStates)),
                              enteredStates.end()));
  }
  relaunch();
  ASSERT_TRUE(playToTheEnd(600));
  compareWithTheBackend();
}

INSTANTIATE_TEST_SUITE_P(, RestlessPlayerTest,
                         testing::Range(readNumber("FIRST_SEED", 1),
                                        readNumber("FIRST_SEED", 1) + readNumber("CHILDREN", 8)));

}  // namespace
}  // namespace Tessarin
