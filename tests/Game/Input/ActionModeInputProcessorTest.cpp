/*
 * Feeds touches, mouse, keys and pad input to an ActionModeInputProcessor and checks what it
 * reports. The fixture listens to the processor's events, and each handler appends a short token
 * to one diary string. A single string comparison therefore checks which events came, how many
 * there were and in what order. Heard() lets frames pass and then empties the diary, so each
 * expectation covers what happened since the diary was last emptied.
 */
#include "Game/Input/ActionModeInputProcessor.h"

#include "engine/canvas/CanvasTest.h"
#include "engine/input/Input.h"

namespace Tessarin {
namespace {

// On a screen 1920 wide, with a joystick radius of 100 and a button in the screen's middle.
class ActionModeInputProcessorTest : public CanvasTest {
 protected:
  ActionModeInputProcessorTest() { Create(); }

  // The constructor has already built a default set-up, so a test that calls this again first gets
  // the old screen switched off; otherwise two processors would write into the same diary. The
  // fields are spliced in behind the last field of the processor's JSON, so a non-empty string
  // must begin with a comma.
  void Create(const std::string& fields = "") {
    Input::multiTouch = true;
    if (screen) screen->setActive(false);
    write(
        "Joystick.json",
        R"({"type": "JoystickConfiguration", "MinJoystickFollowSpeed": 100, "MaxJoystickFollowSpeed": 2020})");
    show(
        R"({"name": "Button", "components": [{"type": "Rectangle", "size": {"x": 100, "y": 100}}, {"type": "Picture"}]},
            {"name": "Input", "components": [{"type": "ActionModeInputProcessor", "_joystickConfiguration": "@Joystick")" +
        fields + "}]}");
    input = &component<ActionModeInputProcessor>("Input");
    // In the diary "+" stands for started or pressed, "=" for updated and "-" for ended or
    // released.
    const std::pair<Event<const InputInfo&>&, const char*> sides[] = {
        {input->OnLeftSideMoveStarted, "+L"},  {input->OnLeftSideMoveUpdated, "=L"},
        {input->OnLeftSideMoveEnded, "-L"},    {input->OnRightSideMoveStarted, "+R"},
        {input->OnRightSideMoveUpdated, "=R"}, {input->OnRightSideMoveEnded, "-R"}};
    for (const auto& [event, name] : sides)
      event.add(&listener, [this, entry = name](const InputInfo&) { diary += entry; });
    const std::pair<Event<bool>&, const char*> buttons[] = {{input->OnShootPressed, "shoot"},
                                                            {input->OnInteractPressed, "interact"},
                                                            {input->OnAbility1Pressed, "1"},
                                                            {input->OnAbility2Pressed, "2"},
                                                            {input->OnAbility3Pressed, "3"}};
    for (const auto& [event, name] : buttons)
      event.add(&listener,
                [this, entry = std::string(name)](bool pressed) { diary += (pressed ? "+" : "-") + entry; });
  }
  std::string Heard() {
    frames();
    return std::exchange(diary, {});
  }
  const InputInfo& Left() const { return input->LeftSideInputInfo; }

  Ref<ActionModeInputProcessor> input;
  std::string diary;
  Tracked listener;
};

TEST_F(ActionModeInputProcessorTest, EachFingerKeepsTheSideOnWhichItStarted) {
  // The screen's middle lies at 960, and that pixel still belongs to the left side: 961 starts the
  // right side, 960 the left.
  Input::touchDown(0, {961, 100});
  Input::touchDown(1, {960, 100});
  EXPECT_EQ(Heard(), "+R+L");
  EXPECT_EQ(Left().InputType, InputType::SecondTouch);
  EXPECT_FALSE(Left().IsNormalized);
  // This finger crosses the middle, yet it goes on updating the right side, where it began.
  Input::touchMove(0, {900, 100});
  Input::touchUp(1);
  EXPECT_EQ(Heard(), "=R-L");
  EXPECT_EQ(Left().InputType, InputType::None);
  EXPECT_EQ(input->RightSideInputInfo.MovePosition, (Vec2{900, 100}));
}

TEST_F(ActionModeInputProcessorTest, ARefusedInputStaysRefused) {
  for (const int finger : {0, Input::mouseFinger}) {
    // The button is 100 wide around (960, 540), so a touch at (950, 540) lands on it. Dragging it
    // away afterwards must not turn it into a movement.
    Input::touchDown(finger, {950, 540});
    Input::touchMove(finger, {100, 100});
    Input::touchUp(finger);
    EXPECT_EQ(Heard(), "") << "it began on the button";
  }
  Input::touchDown(0, {200, 100});
  // The left side is already taken by finger 0, so both this finger and the W key are refused.
  // They don't inherit the side when finger 0 lifts, even though they are still held and then
  // change.
  Input::touchDown(1, {300, 100});
  Input::keyDown(Key::W);
  EXPECT_EQ(Heard(), "+L");
  Input::touchUp(0);
  Input::touchMove(1, {310, 100});
  Input::keyDown(Key::D);
  EXPECT_EQ(Heard(), "-L");
}

TEST_F(ActionModeInputProcessorTest, TheMouseAndTheKeysMoveTheHeroAndTheSticksTakeTheirSides) {
  // The mouse is on the right half of the screen but drives the left side, which moves the hero.
  Input::touchDown(Input::mouseFinger, {1500, 100});
  Input::touchMove(Input::mouseFinger, {1510, 100});
  EXPECT_EQ(Heard(), "+L=L");
  EXPECT_EQ(Left().InputType, InputType::Mouse);
  Input::touchUp(Input::mouseFinger);
  Input::keyDown(Key::A);
  Input::moveStick(Stick::Right, {0, 0.5f});
  EXPECT_EQ(Heard(), "-L+L=L+R=R");
  EXPECT_EQ(Left().InputType, InputType::Keyboard);
  EXPECT_TRUE(Left().IsNormalized);
  EXPECT_EQ(Left().MovePosition, (Vec2{-1, 0}));

  // The A key still holds the left side, so the stick has to wait. Unlike a refused finger it
  // takes over as soon as the key is released, with a start and an update of its own.
  Input::moveStick(Stick::Left, {1, 0});
  EXPECT_EQ(Heard(), "");
  Input::keyUp(Key::A);
  EXPECT_EQ(Heard(), "-L+L=L");
  EXPECT_EQ(Left().InputType, InputType::Gamepad);
  // Both sticks are still pushed here; disabling the processor ends both sides, so no listener is
  // left with a movement that never stops.
  input->setEnabled(false);
  EXPECT_EQ(Heard(), "-L-R");
}

TEST_F(ActionModeInputProcessorTest, TheCentreTrailsAfterAFingerBeyondTheRadius) {
  Input::touchDown(0, {200, 100});
  // The finger is exactly 100 from its start, which is the radius and not yet beyond it, so the
  // centre gets no target.
  Input::touchMove(0, {300, 100});
  EXPECT_EQ(Heard(), "+L=L");
  EXPECT_FALSE(Left().TargetedStartPosition);

  // The finger is now 200 from the centre at 200, so the centre must come up to 400 - 100 = 300.
  // One update comes from the finger's move and the other from the trailing. At a speed of 200,
  // the 10 covered so far take 0.05 seconds.
  Input::touchMove(0, {400, 100});
  EXPECT_EQ(Heard(), "=L=L");
  EXPECT_EQ(Left().TargetedStartPosition, (Vec2{300, 100}));
  EXPECT_FLOAT_EQ(Left().StartPosition.x, 210) << "100 to go give a speed of 200";

  // With time stopped the trailing still sends its update, but the centre covers no distance.
  Loop::timeScale = 0;
  EXPECT_EQ(Heard(), "=L");
  EXPECT_FLOAT_EQ(Left().StartPosition.x, 210);
  Loop::timeScale = 1;
  // These frames suffice for the centre to arrive. After that the updates must cease, although the
  // finger is still down.
  frames(20);
  diary.clear();
  EXPECT_EQ(Heard(), "");
  EXPECT_EQ(Left().StartPosition, (Vec2{300, 100}));
}

TEST_F(ActionModeInputProcessorTest, PadButtonsRaiseTheirEvents) {
  const std::pair<Key, std::string> buttons[] = {
      {Key::PadWest, "1"}, {Key::PadLeft, "1"},  {Key::PadNorth, "2"},        {Key::PadUp, "2"},
      {Key::PadEast, "3"}, {Key::PadRight, "3"}, {Key::PadSouth, "interact"}, {Key::PadDown, "interact"}};
  for (const auto& [key, name] : buttons) {
    Input::keyDown(key);
    Input::keyUp(key);
    EXPECT_EQ(Heard(), format("+{0}-{0}", name));
  }
  // The shoulder and the trigger both shoot. Each key raises its own events, but the state stays
  // pressed until the last of the two is released.
  Input::keyDown(Key::PadRightShoulder);
  Input::keyDown(Key::PadRightTrigger);
  Input::keyUp(Key::PadRightTrigger);
  EXPECT_EQ(Heard(), "+shoot+shoot-shoot");
  EXPECT_TRUE(input->IsShootButtonPressed());
  Input::keyUp(Key::PadRightShoulder);
  frames();
  EXPECT_FALSE(input->IsShootButtonPressed());
}

TEST_F(ActionModeInputProcessorTest, EventsThatAreNotSentStillChangeTheStateAndTheTrailingIsAlwaysSent) {
  Create(R"(, "_sentEvents": "RightSideMove, Ability2")");
  Input::touchDown(0, {200, 100});
  Input::keyDown(Key::PadWest);
  Input::keyDown(Key::PadNorth);
  EXPECT_EQ(Heard(), "+2");
  EXPECT_TRUE(input->IsAbility1ButtonPressed());
  // The move itself isn't among the sent events. The one update that is heard comes from the
  // trailing, since the finger is 200 from its start; with all events sent there would be two.
  Input::touchMove(0, {400, 100});
  EXPECT_EQ(Heard(), "=L");
}

}  // namespace
}  // namespace Tessarin
