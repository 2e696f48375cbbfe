/*
 * Lays out small canvases, sends touches through Input and checks which objects are hit, what they
 * hear and what buttons and sliders make of it. Hit tests ask Pointers::hitTest directly and
 * compare the names it returns, front to back. The touch tests let frames pass so that queued
 * input is handled, then compare the notes taken meanwhile. A press lands on the frontmost object
 * and travels up to a parent that listens, so a diary on Pad hears touches on Face.
 */
#include "engine/canvas/Pointers.h"

#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasTest.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/SecondTap.h"
#include "engine/canvas/Slider.h"
#include "engine/text/Unicode.h"

namespace engine {

struct TouchDiary : Component, PressListener, DragListener {
  std::vector<std::string> entries;
  // Empties the diary while reading it, so the next check sees only what came after this one.
  std::string take() { return join(std::exchange(entries, {}), " "); }

  // Notes the object that was hit, which may be a child of the one keeping the diary.
  void onPointerDown(const PointerEvent& event) override {
    entries.push_back("down:" + event.objectUnderPointer->name());
  }
  void onPointerUp(const PointerEvent&) override { entries.emplace_back("up"); }
  void onClick(const PointerEvent&) override { entries.emplace_back("click"); }
  void onBeginDrag(const PointerEvent&) override { entries.emplace_back("begin"); }
  // Only the horizontal part is noted, as the drags checked through a diary run sideways.
  void onDrag(const PointerEvent& event) override {
    entries.push_back(fmt::format("drag:{}", event.movement.x));
  }
  void onEndDrag(const PointerEvent&) override { entries.emplace_back("end"); }
};

struct Closable : Component {
  Event<> onClosed;
  void close() const { onClosed(); }
};
struct ClosablePanel : Closable {};

}  // namespace engine

template struct reflect::Class<engine::TouchDiary>;
template struct reflect::Class<engine::ClosablePanel>;
// Lets a binding find close by its name. It is given for the base class, while the binding in
// ButtonTest names ClosablePanel, so the lookup has to include inherited methods.
template struct engine::Callable<&engine::Closable::close>;

namespace engine {
namespace {

// The centre of a screen of 1920 by 1080 pixels, counted from the bottom left corner.
constexpr Vec2 middle{960, 540};

using HitTest = CanvasTest;

std::string hitsAt(Vec2 point) {
  std::vector<std::string> names;
  for (const SceneObject* hit : Pointers::hitTest(point)) names.push_back(hit->name());
  return join(names, " ");
}

// Inner has a Canvas without a layer of its own and still comes first, thanks to the layer of High
// above it. Within a layer, later siblings lie in front of earlier ones and children in front of
// their parents.
TEST_F(HitTest, GoesByLayerAndThenByTheOrderOfChildren) {
  show(R"({"name": "High", "components": [{"type": "Canvas", "sortingLayer": 20}], "children": [
             {"name": "Inner", "components": [{"type": "Canvas"}, {"type": "Picture"}]}]},
          {"name": "First", "components": [{"type": "Picture"}], "children": [
             {"name": "Child", "components": [{"type": "Rectangle", "size": {"x": 50, "y": 50}}, {"type": "Label"}]}]},
          {"name": "Second", "components": [{"type": "Picture"}]})");
  EXPECT_EQ(hitsAt(middle), "Inner Second Child First");
  // As the first child, Second falls behind First. Child is only 50 pixels wide around the centre,
  // so the corner point misses it.
  object("Second").setIndex(0);
  EXPECT_EQ(hitsAt({5, 5}), "Inner First Second");
  EXPECT_EQ(hitsAt({-5, 5}), "");
}

// Being shown and catching touches are separate answers: a group with alpha 0 hides the picture
// but still catches, while one with blocksTouches off does the opposite. A disabled group has no
// effect, whatever its other fields say. The Viewport is 9 by 9 pixels at the top edge, so it cuts
// off touches at the centre although the picture counts as shown.
TEST_F(HitTest, WhatIsShownAndWhatCatches) {
  const struct {
    std::string onPanel, ofPicture;
    bool shown, catches;
  } cases[] = {
      {R"({"type": "CanvasGroup", "interactable": false})", "", true, true},
      {R"({"type": "CanvasGroup", "alpha": 0})", "", false, true},
      {R"({"type": "CanvasGroup", "blocksTouches": false})", "", true, false},
      {R"({"type": "CanvasGroup", "alpha": 0, "blocksTouches": false, "enabled": false})", "", true, true},
      {R"({"type": "Canvas", "enabled": false})", "", false, false},
      {R"({"type": "Rectangle", "size": {"x": 9, "y": 9}, "align": "Top"}, {"type": "Viewport"})", "", true,
       false},
      {"", R"(, "catchesTouches": false)", true, false},
      {"", R"(, "enabled": false)", false, false},
  };
  for (const auto& [onPanel, ofPicture, shown, catches] : cases) {
    SCOPED_TRACE(onPanel + ofPicture);
    // The picture has a Canvas of its own, so the settings of the panel must reach through a
    // nested canvas. Its 3000 pixels cover the centre with room to spare.
    show(fmt::format(
        R"({{"components": [{}], "children": [{{"name": "Picture", "components": [{{"type": "Canvas"}},
        {{"type": "Rectangle", "size": {{"x": 3000, "y": 3000}}}}, {{"type": "Picture" {}}}]}}]}})",
        onPanel, ofPicture));
    const auto& picture = component<Picture>("Picture");
    EXPECT_EQ(picture.shown(), shown);
    EXPECT_EQ(hitsAt(middle), catches ? "Picture" : "");
    screen->setActive(false);
    EXPECT_FALSE(picture.shown());
  }
}

// Small ends 30 pixels from the centre, yet a touch 50 away still counts for it and one 60 away
// does not. Card lies behind it and is a button too, but does not take that margin away.
TEST_F(HitTest, ASmallControlIsAlsoTouchedBesideItUnlessSomethingElseIsThere) {
  showShort(R"("/Card": {"Rectangle": {"size": [800, 600]}, "Picture": {}, "Button": {},
      "/Small": {"Rectangle": {"size": [60, 60]}, "Picture": {}, "Button": {}},
      "/Near": {"position": [80, 0], "Rectangle": {"size": [60, 60]}, "Picture": {}, "Button": {}},
      "/Plate": {"position": [0, -60], "Rectangle": {"size": [60, 50]}, "Picture": {}}})");
  EXPECT_EQ(hitsAt(middle + Vec2{-50, 0}), "Small Card");
  EXPECT_EQ(hitsAt(middle + Vec2{-60, 0}), "Card");
  // Near begins at 50. The point at 36 is 6 pixels from Small and 14 from Near, so Small gets it;
  // at 45 it is 15 against 5, so Near does.
  EXPECT_EQ(hitsAt(middle + Vec2{36, 0}), "Small Card");
  EXPECT_EQ(hitsAt(middle + Vec2{45, 0}), "Near Card");
  EXPECT_EQ(hitsAt(middle + Vec2{52, 0}), "Near Card") << "the small one ends where another one is";
  // Plate is no button, but a picture that really lies under the finger goes before the margin of
  // a neighbour.
  EXPECT_EQ(hitsAt(middle + Vec2{0, -50}), "Plate Card");
  tapAt(middle + Vec2{0, 50});
  // The margin vanishes together with its control, also after it has just been tapped.
  object("Small").setActive(false);
  EXPECT_EQ(hitsAt(middle + Vec2{-50, 0}), "Card");
}

class PointersTest : public CanvasTest {
 protected:
  PointersTest() {
    // Pad has no picture, so Face catches the touches for it. Cover comes later among the siblings
    // and therefore lies in front once it is active.
    show(
        R"({"name": "Pad", "components": [{"type": "TouchDiary"}], "children": [{"name": "Face", "components": [
               {"type": "Rectangle", "size": {"x": 400, "y": 400}}, {"type": "Picture"}]}]},
            {"name": "Cover", "active": false, "components": [{"type": "Picture"}]})");
  }
  std::string heard() const { return component<TouchDiary>("Pad").take(); }
  // Runs frames after the touch, so that the press has been handled before a test changes
  // anything.
  static void press(int finger = 0) {
    Input::touchDown(finger, middle);
    frames();
  }
  static void lift(int finger = 0) {
    Input::touchUp(finger);
    frames();
  }
};

// Down, move and up are all queued before the first frame and must still arrive in order. Moving
// by 9 pixels does not begin a drag.
TEST_F(PointersTest, ATouchBetweenTwoFramesIsATapAlsoWhenItWobbles) {
  Input::touchDown(0, middle);
  Input::touchMove(0, middle + Vec2{9, 0});
  lift();
  EXPECT_EQ(heard(), "down:Face up click");
}

// The movement arrives in two halves. Face reaches 200 pixels from the centre, so the second drag
// is outside after its first 400 and is still followed to the end.
TEST_F(PointersTest, ADragGivesNoClickAndGoesOnOutside) {
  drag(middle, middle + Vec2{40, 0});
  EXPECT_EQ(heard(), "down:Face begin drag:20 drag:20 up end");
  drag(middle, middle + Vec2{800, 0});
  EXPECT_EQ(heard(), "down:Face begin drag:400 drag:400 up end");
}

// The pressed object still hears the up, so it can drop its pressed look, but the click is
// withheld if something covers it or pointers were switched off in between, even briefly.
TEST_F(PointersTest, WhatComesBetweenPressAndLiftPreventsTheClick) {
  press();
  object("Cover").setActive(true);
  lift();
  EXPECT_EQ(heard(), "down:Face up");
  object("Cover").setActive(false);

  press();
  Pointers::setEnabled(false);
  Pointers::setEnabled(true);
  lift();
  EXPECT_EQ(heard(), "down:Face up");

  press();
  // Nobody is left to hear the lift, which must pass without an error.
  object("Pad").destroy();
  frames();
  lift();
  EXPECT_EQ(hitsAt(middle), "");
}

// Switching off stops the events, not hitTest. Shutting down the loop restores both the switch and
// the mode, so one test cannot leave them changed for the next.
TEST_F(PointersTest, SwitchedOffTheCanvasHearsNothingUntilTheLoopStartsAnew) {
  Pointers::setEnabled(false);
  tapAt(middle);
  EXPECT_EQ(heard(), "");
  EXPECT_EQ(hitsAt(middle), "Face");
  Pointers::setMode(Pointers::Mode::OnePerTouch);
  Loop::shutDown();
  EXPECT_TRUE(Pointers::enabled());
  EXPECT_EQ(Pointers::mode(), Pointers::Mode::Unified);
}

// In unified mode the second finger is ignored while the first is down. The first press outlives
// the change of mode: the last "up click" belongs to finger 0, whose "down" was read earlier.
TEST_F(PointersTest, ASecondFingerCountsOnlyAsAPointerOfItsOwn) {
  Input::multiTouch = true;
  press(0);
  press(1);
  lift(1);
  EXPECT_EQ(heard(), "down:Face");
  Pointers::setMode(Pointers::Mode::OnePerTouch);
  press(1);
  lift(1);
  lift(0);
  EXPECT_EQ(heard(), "down:Face up click up click");
}

// Without a call to ignoreSecondTap both taps count. After it, a tap 15 pixels from the last one
// is dropped, while one 85 or more pixels away, or one 0.6 seconds later, is heard.
TEST_F(PointersTest, TheSecondTapOfADoubleTapDoesNotReachWhatHasMovedThere) {
  tapAt(middle);
  tapAt(middle);
  EXPECT_EQ(heard(), "down:Face up click down:Face up click") << "nothing has changed";
  ignoreSecondTap(object("Pad"));
  tapAt(middle + Vec2{15, 0});
  EXPECT_EQ(heard(), "");
  tapAt(middle + Vec2{100, 0});
  EXPECT_EQ(heard(), "down:Face up click") << "a tap elsewhere is meant";
  ignoreSecondTap(object("Pad"));
  Loop::frame(0.6);
  tapAt(middle + Vec2{100, 0});
  EXPECT_EQ(heard(), "down:Face up click");
}

// Here nobody calls ignoreSecondTap: it is enough that Popup was not there at the first tap. A
// drag begun too early loses its down and up but keeps the drag events.
TEST_F(PointersTest, TheSecondTapOfADoubleTapDoesNotReachAScreenThatOpenedMeanwhile) {
  tapAt(middle);
  EXPECT_EQ(heard(), "down:Face up click");
  object("Pad").findAbove<Canvas>()->object().setActive(false);
  show(
      R"({"name": "Popup", "components": [{"type": "Canvas", "sortingLayer": 20}, {"type": "Picture"}, {"type": "TouchDiary"}]})");
  tapAt(middle);
  auto& popup = component<TouchDiary>("Popup");
  EXPECT_EQ(popup.take(), "");
  drag(middle, middle + Vec2{40, 0});
  EXPECT_EQ(popup.take(), "begin drag:20 drag:20 end") << "whoever drags has seen what is there now";
  Loop::frame(0.4);
  tapAt(middle);
  EXPECT_EQ(popup.take(), "down:Popup up click");
}

class ButtonTest : public CanvasTest {
 protected:
  // Puts the function name into the binding, so that a test can also ask for one that does not
  // exist. The button has no picture; its Label catches the touches.
  Button& showButton(const std::string& function = "close") {
    show(
        R"({"name": "Panel", "components": [{"type": "ClosablePanel"}, {"type": "CanvasGroup"}, {"type": "TouchDiary"}],
      "children": [{"name": "Button", "children": [{"components": [{"type": "Label"}]}], "components": [
        {"type": "Button", "bindings": [{"target": "#Screen/Panel:ClosablePanel", "function": ")" +
        function + R"("}]}]}]})");
    auto& button = component<Button>("Button");
    component<Closable>("Panel").onClosed.add(&button, [this] { heard += "closed "; });
    button.onClicked.add(&button, [this] { heard += "clicked "; });
    return button;
  }
  std::string heard;
};

// The first tap closes the panel through the binding, which removes the listeners, yet "clicked"
// still follows because that click had already begun. The second tap finds only the binding, hence
// the lone "closed".
TEST_F(ButtonTest, BindingsComeFirstAndOutlastTheListeners) {
  Button& button = showButton();
  component<Closable>("Panel").onClosed.add(&button, [&] { button.removeAllListeners(); });
  tap(button.object());
  tap(button.object());
  EXPECT_EQ(heard, "closed clicked closed ");
}

// The diary on Panel stays empty too: a tap that the button refuses does not travel on to its
// parents. The final click() works although alpha is still 0.
TEST_F(ButtonTest, OneThatIsNotInteractableSwallowsTapsButCodeMayClickIt) {
  Button& button = showButton();
  button.setInteractable(false);
  tap(button.object());
  button.setInteractable(true);
  component<CanvasGroup>("Panel").interactable = false;
  tap(button.object());
  component<CanvasGroup>("Panel").interactable = true;
  component<CanvasGroup>("Panel").alpha = 0;
  tap(button.object());
  EXPECT_EQ(heard + component<TouchDiary>("Panel").take(), "");
  button.click();
  EXPECT_EQ(heard, "closed clicked ");
}

// The first touch is still waiting when tapAt adds the second. Its click switches pointers off,
// and this must count at once, not from the next frame on.
TEST_F(ButtonTest, AClickThatBlocksInputStopsTheNextTapOfTheSameFrame) {
  showButton().onClicked.add(+[] { Pointers::setEnabled(false); });
  Input::touchDown(0, middle);
  Input::touchUp(0);
  tapAt(middle);
  EXPECT_EQ(heard, "closed clicked ");
}

// Moving 20 pixels on Row scrolls the list, which costs the click. Nothing above Open can be
// dragged, so the same movement there still ends in a click.
TEST_F(ButtonTest, APressThatSlipsIsLostOnlyWhereSomethingCanBeDragged) {
  showShort(R"(
    "/Open": {"position": [-400, 0], "Rectangle": {"size": [200, 200]}, "Picture": {}, "Button": {}},
    "/List": {"position": [400, 0], "Rectangle": {"size": [200, 200]}, "ScrollView": {"content": "#Rows"},
      "/Rows": {"Rectangle": {"size": [200, 600]}, "/Row": {"Picture": {}, "Button": {}}}})");
  for (const char* name : {"Open", "Row"})
    component<Button>(name).onClicked.add(screen.get(), [this, name] { heard += std::string(name) + ' '; });
  const Vec2 open = middle - Vec2{400, 0}, row = middle + Vec2{400, 0};
  const float before = component<Rectangle>("Rows").screenRect().y;
  drag(row, row + Vec2{0, 20});
  EXPECT_EQ(heard, "");
  EXPECT_GT(component<Rectangle>("Rows").screenRect().y, before);
  drag(open, open + Vec2{0, 20});
  EXPECT_EQ(heard, "Open ");

  Input::touchDown(0, open);
  const auto isPressedAt = [&](Vec2 point) {
    Input::touchMove(0, point);
    frames();
    return component<Button>("Open").pressed();
  };
  // Open reaches 100 pixels from its centre, so 50 is still on it, while the middle of the screen
  // is 400 away.
  EXPECT_TRUE(isPressedAt(open + Vec2{0, 50}));
  EXPECT_FALSE(isPressedAt(middle)) << "the finger has left it";
  Input::touchUp(0);
  frames();
  EXPECT_EQ(heard, "Open ") << "lifted beside it";
}

// The bad name is reported on loading without stopping it, and again when the tap tries to call
// it.
TEST_F(ButtonTest, AnUnknownFunctionIsAnErrorWhenLoadedAndWhenTapped) {
  log.expect("ClosablePanel has no Callable line for \"shut\"");
  Button& button = showButton("shut");
  log.expect("a touch on \"Button\" failed");
  tap(button.object());
}

using SliderTest = CanvasTest;

// The slider runs from x 460 to 1460, so a step takes 100 pixels. A tap at 1080 gives 16.2,
// rounded to 16; 1090 gives 16 again and stays silent. The drag sets 15 on the press, 18 halfway
// at 1280 and 20 beyond the end, and its height does not matter. setValue works even when touches
// are refused, and limits -3 to 10.
TEST_F(SliderTest, FollowsTheFingerInWholeStepsAndTellsOnlyOfChanges) {
  show(
      R"({"name": "Age", "components": [{"type": "Rectangle", "size": {"x": 1000, "y": 60}}, {"type": "Picture"},
           {"type": "Slider", "minimum": 10, "maximum": 20, "wholeNumbers": true}]})");
  auto& slider = component<Slider>("Age");
  EXPECT_EQ(slider.value(), 10);
  std::vector<float> values;
  slider.onValueChanged.add(&slider, [&](float value) { values.push_back(value); });
  tapAt({1080, 540});
  tapAt({1090, 540});
  drag(middle, {1600, 900});
  slider.setInteractable(false);
  tapAt(middle);
  slider.setValue(-3);
  EXPECT_EQ(values, (std::vector<float>{16, 15, 18, 20, 10}));
}

}  // namespace
}  // namespace engine
