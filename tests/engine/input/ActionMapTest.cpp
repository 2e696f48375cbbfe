#include "engine/input/ActionMap.h"

#include <fmt/format.h>

#include "support/LoopTest.h"

namespace engine {
namespace {

class ActionMapTest : public LoopTest {
 protected:
  ActionMapTest() {
    Input::multiTouch = true;
    for (InputAction& action : map->actions()) {
      action.onStarted.add(&log, [this](const ActionEvent& event) { diary += '+' + event.action.name(); });
      action.onPerformed.add(&log, [this](const ActionEvent& event) {
        diary += fmt::format("={}({:.2g},{:.2g})", event.action.name(), event.value.x, event.value.y);
      });
      action.onCanceled.add(&log, [this](const ActionEvent& event) { diary += '-' + event.action.name(); });
    }
    map->enable();
  }
  std::string heard() {
    frames();
    return std::exchange(diary, {});
  }

  std::shared_ptr<ActionMap> map = std::make_shared<ActionMap>(ActionMapDefinition{
      .actions = {{"press"},
                  {"point", InputAction::Kind::Value, true},
                  {"move", InputAction::Kind::Value, true},
                  {"use"},
                  {"fire"}},
      .bindings = {{"press", {"<Touchscreen>/primaryTouch/press"}, "Touch"},
                   {"point", {"<Touchscreen>/primaryTouch/position"}, "Touch"},
                   {"move", {"<Keyboard>/w", "<Keyboard>/s", "<Keyboard>/a", "<Keyboard>/d"}, "Keys"},
                   {"move", {"<Gamepad>/leftStick"}, "Pad"},
                   {"use", {"<Gamepad>/buttonSouth"}, "Pad"},
                   {"use", {"<Gamepad>/dpad/down"}, "Pad"},
                   {"fire", {"<Gamepad>/rightTrigger"}, "Pad", true}}});
  std::string diary;
};

TEST_F(ActionMapTest, ATapWithinOneFrameGivesItsPlaceAndThenPressAndRelease) {
  Input::touchDown(7, {30, 40});
  Input::touchUp(7);
  EXPECT_EQ(heard(), "+point=point(30,40)+press=press(1,0)-press");
  EXPECT_EQ(map->action("point").value(), (Vec2{30, 40}));
}

TEST_F(ActionMapTest, ThePrimaryTouchIsTheFingerThatBeganTheGesture) {
  Input::touchDown(1, {10, 10});
  heard();
  Input::touchDown(2, {20, 20});
  Input::touchUp(1);
  Input::touchMove(2, {25, 25});
  Input::touchDown(3, {30, 30});
  Input::touchDown(Input::mouseFinger, {50, 50});
  EXPECT_EQ(heard(), "-press");
}

TEST_F(ActionMapTest, FourKeysMakeAUnitVectorAndKeepTheActionUntilTheyRest) {
  Input::keyDown(Key::W);
  EXPECT_EQ(heard(), "+move=move(0,1)");
  Input::keyDown(Key::A);
  Input::moveStick(Stick::Left, {0.5f, 0});
  EXPECT_EQ(heard(), "=move(-0.71,0.71)");
  Input::keyUp(Key::W);
  Input::keyDown(Key::D);
  EXPECT_EQ(heard(), "=move(-1,0)-move+move=move(0.5,0)");
}

TEST_F(ActionMapTest, AButtonIsHeldAsLongAsAnyOfItsControls) {
  Input::keyDown(Key::PadSouth);
  Input::keyDown(Key::PadDown);
  Input::keyUp(Key::PadSouth);
  Input::keyDown(Key::PadRightTrigger);
  EXPECT_EQ(heard(), "+use=use(1,0)+fire=fire(1,0)");
  Input::keyUp(Key::PadDown);
  Input::keyUp(Key::PadRightTrigger);
  EXPECT_EQ(heard(), "-use=fire(0,0)-fire");
}

TEST_F(ActionMapTest, DisablingCancelsAndOnlyCheckedActionsResume) {
  Input::keyDown(Key::W);
  Input::keyDown(Key::PadSouth);
  heard();
  map->disable();
  EXPECT_EQ(heard(), "-move-use");
  map->enable();
  EXPECT_EQ(heard(), "+move=move(0,1)");
  Input::keyUp(Key::PadSouth);
  EXPECT_EQ(heard(), "");
}

TEST_F(ActionMapTest, AListenerMayDisableAndDropTheMap) {
  map->action("use").onStarted.add(&log,
                                   [this](const ActionEvent&) { std::exchange(map, nullptr)->disable(); });
  Input::keyDown(Key::PadSouth);
  Input::keyDown(Key::W);
  EXPECT_EQ(heard(), "+use-use");
}

TEST_F(ActionMapTest, AMaskOrAListOfDevicesLeavesOtherBindingsOut) {
  Input::keyDown(Key::W);
  Input::moveStick(Stick::Left, {1, 0});
  map->setBindingMask("Pad");
  EXPECT_EQ(heard(), "+move=move(1,0)");
  map->setBindingMask({});
  map->setDevices(std::vector{InputDevice::Touchscreen});
  EXPECT_EQ(heard(), "-move");
}

}  // namespace
}  // namespace engine
