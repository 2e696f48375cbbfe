/*
 * Plays tutorial steps that wait for touches, the back key, an event or a timeout, and checks
 * which of these end them. The fixture puts two buttons with ids on a canvas, and each test plays
 * a short sequence written as JSON and then acts on the buttons. The later tests cover several
 * runs waiting in one step, and elements that are hidden, destroyed or never existed.
 */
#include "State/Tutorial/GuidedScreenTest.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Instantiate.h"

namespace Tessarin {
namespace {

class ClickStatementsTest : public GuidedScreenTest {
 protected:
  // Creates a button below the screen object and gives it the id by which the steps look for it.
  // Ids need not be unique, which one test makes use of.
  SceneObject& addButton(const char* id, float x) {
    SceneObject& button = instantiate(*_button.get<SceneObject>(), &_screen);
    button.transform().setLocalPosition({x, 0, 0});
    button.add<TessarinUXInterfaceElement>().SetId(id);
    return button;
  }
  void fire(const char* event) const { stage.director->GetEvent()->FireEvent(event); }

 private:
  // The button asset and the screen must stay declared before the two buttons: members are
  // initialized in the order of their declaration, and addButton uses both.
  const AssetUse _button = AssetUse::of("ui/kit/Button.json");
  SceneObject& _screen = SceneObject::create("Screen").add<Canvas>().object();

 protected:
  // The two buttons stand far apart, so that a tap on one doesn't touch the other.
  SceneObject& yes = addButton("Yes", 300);
  SceneObject& no = addButton("No", -300);
};

TEST_F(ClickStatementsTest, EachWaitsForItsOwnTouches) {
  const auto tapYes = [this] { tap(yes), frames(); };
  const auto tapNo = [this] { tap(no), frames(); };
  const auto back = [] { pressBackKey(); };
  const auto bell = [this] { fire("Bell"), frames(); };
  // 21 frames are enough to pass the timeout of 1 used in the last case.
  const auto second = [] { frames(21); };
  // In each case the actions in notEnough are done in turn and must leave the step waiting, then
  // the one in enough must end it. For example, when both clicks are required, tapping No twice
  // doesn't count for Yes, and only the tap on Yes ends the step.
  struct {
    const char* step;
    std::vector<std::function<void()>> notEnough;
    std::function<void()> enough;
  } cases[] = {
      {R"({"WaitForUIElementClick": "Yes"})", {tapNo, back}, tapYes},
      {R"({"WaitForUIElementClickOrBackButton": "Yes"})", {tapNo}, back},
      {R"({"WaitForUIElementClickOrEvent": "Yes", "_eventId": "Bell"})", {tapNo, back}, bell},
      {R"({"WaitForUIElementClickOrEvent": "Yes", "_eventId": "Bell"})", {tapNo}, tapYes},
      {R"({"WaitForMultipleUIElementClicks": ["Yes", "No"]})", {back}, tapNo},
      {R"({"WaitForMultipleUIElementClicks": ["Yes", "No"], "_requiresOneClickOnly": false})",
       {tapNo, tapNo},
       tapYes},
      {R"({"WaitForClickOrTimeout": false})", {back, second}, [] { tapBackground(); }},
      {R"({"WaitForClickOrTimeout": true, "_timeoutDuration": 1})", {back}, second},
  };
  for (const auto& [step, notEnough, enough] : cases) {
    SCOPED_TRACE(step);
    play('[' + std::string(step) + ']');
    // Lets the step begin to wait before the first action, which would otherwise come too early to
    // be noticed.
    frames();
    for (const auto& act : notEnough) act();
    EXPECT_FALSE(isOver());
    enough();
    EXPECT_TRUE(isOver());
  }
}

TEST_F(ClickStatementsTest, OneTouchEndsAllRunsThatWaitInAStep) {
  play(R"([{"WaitForUIElementClick": "Yes"}])");
  // Starts a second run of the sequence that is already playing, so two runs wait in the same step
  // for a single tap.
  const auto second = stage.director->GetSequencePlayer("Played");
  forget(second->Execute());
  tap(yes);
  frames();
  EXPECT_TRUE(isOver());
  EXPECT_EQ(second->GetCurrentState(), RunState::Completed);
}

TEST_F(ClickStatementsTest, TheBackKeyDoesWhatTheButtonDoes) {
  int clicks = 0;
  yes.find<Button>()->onClicked.add(this, [&] { ++clicks; });
  play(R"([{"WaitForUIElementClickOrBackButton": "Yes"}])");
  pressBackKey();
  // The back key doesn't just end the step: it also clicks the button, exactly once.
  EXPECT_EQ(clicks, 1);
}

TEST_F(ClickStatementsTest, NobodyWaitsForWhatIsGone) {
  const std::pair<const char*, bool> cases[] = {
      {R"({"WaitForUIElementClick": "Yes"})", true},
      {R"({"WaitForUIElementClickOrEvent": "Yes", "_eventId": "Bell"})", false},  // The event can still come.
      {R"({"WaitForMultipleUIElementClicks": ["Yes"]})", true}};
  // Every step is tried with an element that is hidden and then destroyed, and with one that is
  // destroyed while still visible.
  for (const bool isHiddenFirst : {true, false})
    for (const auto& [step, endsWhenHidden] : cases) {
      SCOPED_TRACE(std::string(step) + (isHiddenFirst ? " hidden" : " destroyed"));
      // The fixture already has a button with the id Yes. The checks rely on the step waiting for
      // this newer one.
      SceneObject& element = addButton("Yes", 0);
      play('[' + std::string(step) + ']');
      frames(2);
      EXPECT_FALSE(isOver());
      if (isHiddenFirst) {
        element.setActive(false);
        frames(2);
        // Hiding ends the steps that only wait for the element, but not the one that an event can
        // still end.
        EXPECT_EQ(isOver(), endsWhenHidden);
      }
      // Destroying ends all three steps, also the one that would accept an event.
      element.destroy();
      frames(2);
      EXPECT_TRUE(isOver());
    }
  play(R"([{"WaitForUIElementClick": "Nobody"}])");
  // An id that nobody has makes the single-element step fail at once instead of waiting.
  EXPECT_THROW(stage.lastRun->result(), NotFoundError);
  // Without waiting for the element to be active, the step for several elements finds none and is
  // over at once, without an error.
  play(R"([{"WaitForMultipleUIElementClicks": ["Nobody"], "_waitForElementToBeActive": false}])");
  EXPECT_TRUE(isOver());
}

}  // namespace
}  // namespace Tessarin
