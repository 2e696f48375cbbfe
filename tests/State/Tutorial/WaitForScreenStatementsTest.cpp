/*
 * Checks the script steps that wait for a state, a screen or a widget. A test plays a single step
 * on a stage, causes the event by calling the state machine, the screen or the widget directly,
 * and asks isOver before and after it. The fixture registers the state machine and the view
 * controller with the stage's director before any step is played.
 */
#include "State/TessarinStateBase.h"
#include "View/Tutorial/FTUEWidget.h"
#include "engine/reflection/Class.h"
#include "framework/UserExperience/UI/UXInterfaceElement.h"
#include "support/SequenceStage.h"
#include "support/UITest.h"

namespace Tessarin {

struct AwaitedState : TessarinStateBase {};
struct DerivedState final : AwaitedState {};

}  // namespace Tessarin

// Makes the state known to the scripts by its name. An explicit instantiation must stand in a
// namespace that encloses its template, which is why Tessarin is closed and opened again around
// it.
template struct reflect::Class<Tessarin::AwaitedState>;

namespace Tessarin {
namespace {

using Aldoran::UserExperience::SequencePlayer;
using Aldoran::UserExperience::UXInterfaceElement;

class WaitForScreenStatementsTest : public UITest {
 protected:
  WaitForScreenStatementsTest() {
    stage.director->RegisterDependency(machine.get());
    stage.director->RegisterDependency(sessionUI->GetViewController().get());
  }

  // Lets the frames pass itself, so calls in a row add up; with 0 it tells how things stand right
  // after play.
  bool isOver(int afterFrames = 2) const {
    frames(afterFrames);
    return run->GetCurrentState() == SequencePlayer::State::Completed;
  }
  void play(const std::string& step) { run = stage.Play('[' + step + ']'); }

  Aldoran::UserExperience::SequenceStage stage;
  std::shared_ptr<SequencePlayer> run;
  const std::shared_ptr<TessarinStateMachine> machine =
      std::make_shared<TessarinStateMachine>(std::make_shared<SessionServices>());
};

TEST_F(WaitForScreenStatementsTest, AStateCountsWhenItIsEntered) {
  play(R"({"WaitForState": "AwaitedState"})");
  DerivedState derived;
  machine->OnStateEnter(derived);
  EXPECT_FALSE(isOver());
  AwaitedState awaited;
  machine->OnStateEnter(awaited);
  EXPECT_TRUE(isOver());
}

TEST_F(WaitForScreenStatementsTest, AScreenCountsOnceItIsInItsState) {
  auto& screen = Add<SecondScreen>(kAnimated);
  play(R"({"WaitForViewState": "SecondScreen"})");
  EXPECT_FALSE(isOver());
  screen.Open();
  EXPECT_FALSE(isOver());
  EXPECT_TRUE(isOver(15));
  play(R"({"WaitForViewState": "SecondScreen"})");
  EXPECT_TRUE(isOver(0));
  play(R"({"WaitForViewState": "FirstScreen"})");  // There is none.
  EXPECT_TRUE(isOver(0));
}

TEST_F(WaitForScreenStatementsTest, AScreenTellsOfItsAnimations) {
  play(R"({"WaitForFTUEViewOpening": "Screen"})");
  EXPECT_FALSE(isOver());
  auto& screen = Add<SecondScreen>();
  screen.object().add<UXInterfaceElement>().SetId("Screen");
  screen.Open();
  EXPECT_FALSE(isOver());
  screen.HandleViewOpeningAnimationFinished();
  EXPECT_TRUE(isOver());
  play(R"({"WaitForFTUEViewOpening": "Screen"})");
  // The screen has opened already, yet the step takes until the second frame to end.
  EXPECT_FALSE(isOver(1));
  EXPECT_TRUE(isOver(1));

  const std::pair<const char*, void (FTUEView::*)()> cases[] = {
      {R"({"WaitForFTUEViewAnimation": "Screen"})", &FTUEView::HandleAnimationFinished},
      {R"({"WaitForFTUEViewOpening": "Screen", "_waitForPopup": true})",
       &FTUEView::HandlePopupOpeningAnimationFinished},
      {R"({"WaitForFTUEViewOpening": "Screen", "_waitForPopup": true, "_isClosing": true})",
       &FTUEView::HandlePopupClosingAnimationFinished},
  };
  for (const auto& [step, finish] : cases) {
    play(step);
    EXPECT_FALSE(isOver()) << step;
    (screen.*finish)();
    EXPECT_TRUE(isOver()) << step;
  }
}

TEST_F(WaitForScreenStatementsTest, AWidgetHasToBeThere) {
  play(R"({"WaitForFTUEWidgetOpening": "Widget"})");
  // The step fails while it runs, so the error is in the run's result. A widget is not waited for,
  // unlike the screen in the test above, and an element without the widget component counts as
  // missing too.
  EXPECT_THROW(stage.lastRun->result(), NotFoundError);
  auto& object = SceneObject::create("Widget");
  object.add<UXInterfaceElement>().SetId("Widget");
  play(R"({"WaitForFTUEWidgetOpening": "Widget"})");
  EXPECT_THROW(stage.lastRun->result(), NotFoundError);

  auto& widget = object.add<FTUEWidget>();
  play(R"({"WaitForFTUEWidgetOpening": "Widget"})");
  widget.HandleClosingAnimationFinished();
  EXPECT_FALSE(isOver());
  widget.HandleOpeningAnimationFinished();
  EXPECT_TRUE(isOver());
}

// Names are checked when the script is read, so play itself throws: a screen is no state, a state
// is no screen, and the third name is unknown.
TEST_F(WaitForScreenStatementsTest, ScreensAndStatesAreKnownWhenTheScriptIsRead) {
  for (const char* step : {R"({"WaitForState": "SecondScreen"})", R"({"WaitForViewState": "AwaitedState"})",
                           R"({"WaitForViewState": "NoSuchView"})"})
    EXPECT_THROW(play(step), FormatError) << step;
}

}  // namespace
}  // namespace Tessarin
