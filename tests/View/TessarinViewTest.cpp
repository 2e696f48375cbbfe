#include "View/TessarinView.h"

#include "Utilities/Logging/Loggers.h"
#include "Utilities/Widgets/UIInputUtils.h"
#include "engine/animation/Animator.h"
#include "engine/audio/Audio.h"
#include "engine/canvas/Button.h"
#include "framework/Sound/SoundApiLinker.h"
#include "support/Touches.h"
#include "support/UITest.h"

namespace Tessarin {
namespace {

using UIInputUtils::GetBlockCount;

class TessarinViewTest : public UITest {
 protected:
  TessarinViewTest() { Hear(Loggers::UIViewController); }

  static float SecondsBlocked() {
    int count = 0;
    for (; GetBlockCount() > 0 && count < 200; ++count) frames();
    return static_cast<float>(count) * 0.05f;
  }
  std::string InputLog() const {
    std::string text;
    for (const auto& line : log.lines) text += line.text + "; ";
    return text;
  }
};

TEST_F(TessarinViewTest, WithoutAnimationsItOpensAndClosesInsideTheCall) {
  Aldoran::Sound::SoundApiLinker::LinkSoundAPI();
  auto& view = Add<FirstScreen>(R"("_openViewEvent": "Hello", "_closeViewEvent": "Bye")");
  Audio::calls.clear();
  view.Open();
  EXPECT_EQ(view.GetState(), ViewState::Opened);
  view.Close();
  EXPECT_EQ(view.GetState(), ViewState::Closed);
  EXPECT_EQ(Audio::calls,
            (std::vector<std::string>{"postEvent Hello on FirstScreen", "postEvent Bye on FirstScreen"}));
  EXPECT_EQ(InputLog(), "");
}

TEST_F(TessarinViewTest, TouchesAndTheBackKeyWaitForTheAnimation) {
  auto& view = Add<FirstScreen>(kAnimated);
  const SceneObject& button = *view.object().findChild("Button");
  int clicks = 0;
  button.find<Button>()->onClicked.add(&view, [&] { ++clicks; });
  view.OnBackRequested.add(&view, [] { return true; });

  view.Open();
  tap(button);
  EXPECT_FALSE(view.BackRequested(false));
  EXPECT_TRUE(view.RequestBack());
  EXPECT_NEAR(SecondsBlocked(), 0.5, 0.11);
  EXPECT_EQ(view.GetState(), ViewState::Opened);
  EXPECT_FALSE(view.object().find<Animator>()->enabled());
  tap(button);
  EXPECT_EQ(clicks, 1);
  EXPECT_TRUE(view.BackRequested(false));
  EXPECT_FALSE(view.BackRequested(true));
}

TEST_F(TessarinViewTest, NoAnimationHoldsItLongerThanItMay) {
  auto& view = Add<FirstScreen>();
  view.Open();
  const struct {
    std::vector<int> states;
    float seconds;
  } cases[] = {{{nameHash("Missing")}, 0},
               {{nameHash("Stuck")}, 5},
               {{nameHash("Tab"), nameHash("Missing"), nameHash("Glow")}, 1.1f}};
  for (const auto& [states, seconds] : cases) {
    const auto routine = view.startRoutine(view.DoParallelAnimationsAsync(states));
    EXPECT_NEAR(SecondsBlocked(), seconds, 0.11);
    EXPECT_TRUE(routine->ended());
  }
}

TEST_F(TessarinViewTest, AClosingAnimationEndsTheOpeningOne) {
  auto& view = Add<FirstScreen>(kAnimated);
  view.Open();
  frames(3);
  view.Close();
  EXPECT_EQ(GetBlockCount(), 1);
  EXPECT_NEAR(SecondsBlocked(), 0.6, 0.11);
  EXPECT_EQ(view.GetState(), ViewState::Closed);
  const std::string animation =
      "START anim FirstScreen - disable input; END anim FirstScreen - enable input; ";
  EXPECT_EQ(InputLog(), animation + animation);
}

TEST_F(TessarinViewTest, AnEndedAnimationLeavesTheNextOneAlone) {
  auto& view = Add<FirstScreen>();
  view.Open();
  const auto first = view.startRoutine(view.DoAnimationAsync(nameHash("Tab")));
  frames(2);
  view.startRoutine(view.DoAnimationAsync(nameHash("Glow")));
  EXPECT_NEAR(SecondsBlocked(), 1.1, 0.11);
  EXPECT_TRUE(first->ended());
}

TEST_F(TessarinViewTest, EveryWayOutOfAnAnimationGivesTheInputBack) {
  const struct {
    void (*cutShort)(View&);
    const char* line;
  } cases[] = {
      {[](View& view) { view.Close(); }, "CLOSE FirstScreen - enable input"},
      {[](View& view) { view.object().setActive(false); }, "INTERRUPT anim FirstScreen - enable input"},
      {[](View& view) { view.object().destroy(); }, "INTERRUPT anim FirstScreen - enable input"}};
  auto& view = Add<FirstScreen>(R"("_isOpeningAnimationEnabled": true)");
  UIInputUtils::RequestDisableInput();  // somebody else's
  for (const auto& [cutShort, line] : cases) {
    view.CloseImmediate();
    view.Open();
    EXPECT_EQ(GetBlockCount(), 2);
    cutShort(view);
    frames();
    EXPECT_EQ(GetBlockCount(), 1) << line;
    EXPECT_EQ(log.lines.back().text, line);
  }
}

TEST_F(TessarinViewTest, OpenedPlainlyDuringItsClosingAnimationItGivesTheInputBack) {
  auto& view = Add<FirstScreen>(R"("_isClosingAnimationEnabled": true)");
  view.Open();
  view.Close();
  view.Open();
  frames();
  EXPECT_EQ(GetBlockCount(), 0);
  EXPECT_EQ(view.GetState(), ViewState::Opened);
}

TEST_F(TessarinViewTest, APauseAndAnAnimationEachTakeTheirOwnBlockBack) {
  auto& view = Add<FirstScreen>();
  view.Open();
  view.startRoutine(view.PauseInputForSeconds(0.2f));
  view.startRoutine(view.DoAnimationAsync(nameHash("Tab")));
  frames(6);
  EXPECT_EQ(GetBlockCount(), 1);
  EXPECT_NEAR(SecondsBlocked(), 0.3, 0.11);

  Loop::timeScale = 0;
  view.startRoutine(view.PauseInputForSeconds(1));
  EXPECT_NEAR(SecondsBlocked(), 1, 0.06);
}

TEST_F(TessarinViewTest, APauseThatOutlastsTheVisitTakesNoOtherBlockBack) {
  auto& view = Add<FirstScreen>();
  view.Open();
  const auto pause = Routine::start(view.PauseInputForSeconds(0.2f));
  view.Close();
  EXPECT_EQ(GetBlockCount(), 0);
  view.Open();
  view.startRoutine(view.PauseInputForSeconds(1));
  frames(6);
  EXPECT_TRUE(pause->ended());
  EXPECT_EQ(GetBlockCount(), 1);
}

TEST_F(TessarinViewTest, TheBackKeyIsAllowedAgainAtEveryVisit) {
  auto& view = Add<FirstPopup>();
  view.Open();
  view.CanRequestBackAction = false;
  view.Open();
  frames(60);  // A popup that has just opened ignores the key.
  EXPECT_FALSE(view.BackRequested(false));
  view.Close();
  view.Open();
  EXPECT_TRUE(view.BackRequested(false));

  view.Close();
  view.atOpening = [&](const Args&) { view.CanRequestBackAction = false; };
  view.Open();
  frames(60);
  EXPECT_FALSE(view.BackRequested(false));
}

TEST_F(TessarinViewTest, TheTutorialWaitsForEachOpeningAnew) {
  auto& view = Add<SecondScreen>();
  std::vector<bool> seen;
  view.OnViewOpeningDone.add(&view,
                             [&](FTUEView& it) { seen.push_back(it.IsViewOpeningAnimationFinished()); });
  for (int visit = 0; visit < 2; ++visit) {
    view.Open();
    Binding{&view, "HandleViewOpeningAnimationFinished"}.call();
    EXPECT_TRUE(view.IsViewOpeningAnimationFinished());
    view.Close();
  }
  EXPECT_EQ(seen, (std::vector{false, false}));
}

using UIInputUtilsTest = LoopTest;

TEST_F(UIInputUtilsTest, InputComesBackWithTheLastBlock) {
  UIInputUtils::RequestEnableInput();
  UIInputUtils::RequestDisableInput();
  UIInputUtils::RequestDisableInput();
  UIInputUtils::RequestEnableInput();
  EXPECT_FALSE(Pointers::enabled());
  UIInputUtils::RequestEnableInput();
  EXPECT_TRUE(Pointers::enabled());

  for (const auto reset : {&UIInputUtils::ResetInput, &Loop::reset}) {
    UIInputUtils::RequestDisableInput();
    UIInputUtils::RequestDisableInput();
    reset();
    EXPECT_EQ(GetBlockCount(), 0);
    EXPECT_TRUE(Pointers::enabled());
  }
}

}  // namespace
}  // namespace Tessarin
