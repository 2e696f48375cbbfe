#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasTest.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/LayoutElement.h"
#include "engine/canvas/Pointers.h"
#include "engine/canvas/ScrollView.h"

namespace engine {
namespace {

using LayoutTest = CanvasTest;

TEST_F(LayoutTest, PutsChildrenInARowOrAColumn) {
  const struct {
    std::string fields, first, second;
  } cases[] = {
      {R"("spacing": 20)", "340 275 100 50", "460 250 200 100"},
      {R"("align": "TopLeft", "padding": {"left": 5, "top": 10})", "5 540 100 50", "105 490 200 100"},
      {R"("align": "BottomRight", "padding": {"right": 5, "bottom": 10})", "695 10 100 50", "795 10 200 100"},
      {R"("axis": "Vertical", "spacing": 10)", "450 330 100 50", "400 220 200 100"},
      {R"("axis": "Vertical", "align": "Top", "stretchesChildren": true, "padding": {"left": 50})",
       "50 550 950 50", "-425 450 1900 100"},
      {R"("fitsContent": true, "spacing": 20, "padding": {"left": 5})", "5 275 100 50", "125 250 200 100"},
  };
  for (const auto& [fields, first, second] : cases) {
    SCOPED_TRACE(fields);
    show(R"({"children": [
        {"name": "First", "components": [{"type": "Rectangle", "size": {"x": 100, "y": 50}, "align": "TopLeft"}]},
        {"active": false, "components": [{"type": "Rectangle", "size": {"x": 500, "y": 500}}]},
        {"name": "Second", "scale": {"x": 2, "y": 2}, "components": [{"type": "Rectangle", "size": {"x": 100, "y": 50}}]}],
      "components": [{"type": "Rectangle", "align": "BottomLeft", "size": {"x": 1000, "y": 600}},
        {"type": "LinearLayout", )" +
         fields + "}]}");
    frames();
    EXPECT_EQ(placeOf("First"), first);
    EXPECT_EQ(placeOf("Second"), second);
  }
}

TEST_F(LayoutTest, FollowsChangesAndThenRests) {
  show(
      R"({"name": "Row", "components": [{"type": "LinearLayout", "spacing": 0.1, "fitsContent": true}], "children": [
      {"name": "A", "components": [{"type": "Rectangle", "size": {"x": 100, "y": 50}}]},
      {"name": "Filling", "components": [{"type": "Picture"}]}]})");
  instantiate(object("A"), &object("Row")).setIndex(0);
  frames();
  EXPECT_EQ(placeOf("A"), "960 515 100 50");
  object("A(Clone)").setActive(false);
  frames();
  EXPECT_EQ(placeOf("A"), "910 515 100 50");
  object("A").transform().clearChanged();
  frames(3);
  EXPECT_FALSE(object("A").transform().changed());
}

TEST_F(LayoutTest, AWidthLimitKeepsAMenuTogetherOnALongScreen) {
  show(
      R"({"name": "Wide", "components": [{"type": "Rectangle", "stretch": "Both"}, {"type": "WidthLimit", "widest": 1000}],
      "children": [{"name": "Narrow", "components": [{"type": "Rectangle", "stretch": "Both"}, {"type": "WidthLimit"}]}]})");
  frames();
  EXPECT_EQ(placeOf("Wide"), "460 0 1000 1080");
  EXPECT_EQ(placeOf("Narrow"), placeOf("Wide"));
}

// A window of 400 × 200 in the bottom left corner, on a column of a text and a footer.
class ScrollViewTest : public CanvasTest {
 protected:
  ScrollViewTest() {
    show(
        R"({"name": "Window", "components": [{"type": "Rectangle", "align": "BottomLeft", "size": {"x": 400, "y": 200}},
        {"type": "ScrollView", "content": "#Screen/Window/Column"}], "children": [
      {"name": "Column", "components": [{"type": "Rectangle", "align": "Top", "stretch": "Width"},
        {"type": "LinearLayout", "axis": "Vertical", "stretchesChildren": true, "fitsContent": true}], "children": [
        {"name": "Text", "components": [{"type": "Label", "fontSize": 50}, {"type": "TextFitter"}]},
        {"name": "Footer", "components": [{"type": "Rectangle", "size": {"y": 40}}, {"type": "Picture"}]}]}]})");
    setLines(10);
  }
  void setLines(std::size_t count) { component<Label>("Text").setText(std::string(count - 1, '\n') + 'x'); }
};

TEST_F(ScrollViewTest, ATextMakesRoomForItselfAtOnceOnRequest) {
  Layout::rebuild(object("Text"));
  EXPECT_EQ(placeOf("Column"), "0 -440 400 640");
  EXPECT_EQ(placeOf("Text"), "0 -400 400 600");
  EXPECT_EQ(placeOf("Footer"), "0 -440 400 40");
}

TEST_F(ScrollViewTest, FollowsTheFingerAlongItsAxisAsFarAsTheContentGoes) {
  auto& view = component<ScrollView>("Window");
  resizeScreen(960, 540);
  drag({100, 20}, {150, 75});
  EXPECT_EQ(placeOf("Column"), "0 -165 200 320");
  EXPECT_NEAR(view.normalizedPosition().y, 0.75f, 1e-4f);
  drag({100, 20}, {100, 500});
  frames(30);
  EXPECT_EQ(placeOf("Footer"), "0 0 200 20");
  view.setNormalizedPosition({0, 1});
  EXPECT_EQ(placeOf("Column"), "0 -220 200 320");
}

TEST_F(ScrollViewTest, AListWithinTheListTakesOnlyWhatMovesIt) {
  // A row of 600 in a window of 400, and below it one that has room for all.
  const auto row = [](const char* name, int width) {
    return fmt::format(
        R"("/{0}": {{"Rectangle": {{"size": [400, 150]}}, "Picture": {{}},
             "ScrollView": {{"content": "#{0}/Items", "horizontal": true, "vertical": false}},
             "/Items": {{"Rectangle": {{"align": "Left", "size": [{1}, 150]}}}}}})",
        name, width);
  };
  showShort(
      R"("/List": {"Rectangle": {"align": "BottomLeft", "size": [400, 200]}, "ScrollView": {"content": "#Rows"},
    "/Rows": {"Rectangle": {"align": "Top", "size": [400, 300]}, "LinearLayout": {"axis": "Vertical"}, )" +
      row("Long", 600) + ", " + row("Short", 100) + "}}");
  frames(2);
  const auto& list = component<ScrollView>("List");
  const auto& longRow = component<ScrollView>("Long");
  drag({200, 150}, {100, 160});
  EXPECT_EQ(longRow.scrolled(), Vec2(100, 0));
  EXPECT_EQ(list.scrolled(), Vec2());
  drag({200, 100}, {210, 150});
  EXPECT_EQ(longRow.scrolled(), Vec2(100, 0));
  EXPECT_EQ(list.scrolled(), Vec2(0, 50));
  drag({200, 20}, {200, 50});
  EXPECT_EQ(list.scrolled(), Vec2(0, 80));
  Input::moveMouse({200, 20});
  Input::turnWheel({0, 1});
  frames(1);
  EXPECT_EQ(list.scrolled(), Vec2()) << "the wheel passes the short row, too";
}

TEST_F(ScrollViewTest, WhatIsScrolledOutIsNotTouchedAndAShorterContentComesBack) {
  frames();
  component<ScrollView>("Window").setNormalizedPosition({0, 0});
  EXPECT_EQ(Pointers::hitTest({100, 190}), std::vector{&object("Text")});
  EXPECT_TRUE(Pointers::hitTest({100, 210}).empty());
  setLines(1);
  frames(2);
  EXPECT_EQ(placeOf("Column"), "0 100 400 100");
}

TEST_F(ScrollViewTest, GlidesOnAfterAFlickAndStopsAtTheEdge) {
  auto& view = component<ScrollView>("Window");
  frames();
  Input::touchDown(0, {100, 20});
  frames();
  Input::touchMove(0, {100, 70});
  frames();
  Input::touchUp(0);
  frames(2);
  EXPECT_GT(view.velocity().y, 500);
  EXPECT_LT(view.velocity().y, 1000);
  frames(60);
  EXPECT_EQ(placeOf("Footer"), "0 0 400 40");
  EXPECT_EQ(view.velocity(), Vec2{});
}

TEST_F(ScrollViewTest, GivesWayBeyondItsEdgesAndSpringsBack) {
  auto& view = component<ScrollView>("Window");
  frames(2);
  const auto top = [&] { return view.content()->rectInParent().max().y - view.viewport().rect().max().y; };
  int heard = 0;
  view.onValueChanged.add(&view, [&](Vec2) { ++heard; });
  Input::touchDown(0, {100, 190});
  frames();
  std::vector<float> given;
  for (float y = 190; y >= 30; y -= 80) {
    Input::touchMove(0, {100, y});
    frames();
    given.push_back(-top());
  }
  EXPECT_GT(given[1], 20);
  EXPECT_LT(given[1], 40);  // Half of the finger's way at most,
  EXPECT_GT(given[2], given[1]);
  EXPECT_LT(given[2] - given[1], given[1]);  // and ever less.
  EXPECT_EQ(view.scrolled(), Vec2{});
  Input::touchUp(0);
  for (float before = given[2]; before > 0; before = -top()) {
    frames();
    ASSERT_LT(-top(), std::max(before, 50.0f));
    ASSERT_GT(-top(), -0.01f) << "It swings.";
  }
  EXPECT_EQ(placeOf("Column"), "0 -440 400 640");
  EXPECT_EQ(heard, 0) << "Lists would take it for scrolling.";

  view.setVelocity({0, 4000});  // It glides into the other edge.
  float most = 0;
  for (int i = 0; i < 60; ++i, most = std::max(most, top() - 440)) frames();
  EXPECT_GT(most, 20);
  EXPECT_LT(most, 67) << "A third of the window.";
  EXPECT_EQ(placeOf("Footer"), "0 0 400 40");
  EXPECT_EQ(view.velocity(), Vec2{});
}

TEST_F(ScrollViewTest, ATouchStopsAGlideAndPressesNoButton) {
  auto& view = component<ScrollView>("Window");
  auto& button = object("Footer").add<Button>();
  int clicks = 0;
  button.onClicked.add(&button, [&] { ++clicks; });
  frames();
  view.setNormalizedPosition({0, 0});
  for (const float speed : {200.0f, 20.0f, 0.0f}) {
    view.setVelocity({0, -speed});
    tapAt({100, 20});
    EXPECT_EQ(view.velocity(), Vec2{});
    EXPECT_EQ(clicks, speed > 100 ? 0 : 1) << speed;
    if (speed < 100) clicks = 0;
    view.setNormalizedPosition({0, 0});
  }
}

TEST_F(ScrollViewTest, TheWheelScrollsOnlyUnderTheMouse) {
  frames();
  for (const Vec2 mouse : {Vec2{900, 100}, Vec2{100, 100}}) {
    Input::moveMouse(mouse);
    Input::turnWheel({0, -1});
    frames(2);
  }
  EXPECT_EQ(placeOf("Column"), "0 -280 400 640");
}

TEST_F(ScrollViewTest, TellsOnceAFrameWhoeverMovedTheContent) {
  auto& view = component<ScrollView>("Window");
  frames(2);
  std::vector<float> heard;
  view.onValueChanged.add(&view, [&](Vec2 position) { heard.push_back(position.y); });
  frames();
  view.content()->moveBy({0, 110});
  view.content()->moveBy({0, 110});
  EXPECT_TRUE(heard.empty());
  frames(3);
  ASSERT_EQ(heard.size(), 1);
  EXPECT_NEAR(heard.front(), 0.5f, 1e-4f);

  view.content()->moveBy({0, 10});
  view.object().destroy();
  frames();
  EXPECT_EQ(heard.size(), 1) << "a list that goes with its screen must not fill itself again";
}

using GridAndElementTest = CanvasTest;

TEST_F(GridAndElementTest, AGridFillsRowsOrWithFixedRowsColumns) {
  const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
      {R"("constraint": "Flexible")", "0 960 330 120", "115 1025 100 50", "5 965 100 50"},
      {R"("constraint": "Columns", "constraintCount": 1)", "0 840 330 240", "5 965 100 50", "5 845 100 50"},
      {R"("constraint": "Rows", "constraintCount": 3)", "0 580 220 500", "5 965 100 50", "115 1025 100 50"},
  };
  for (const auto& [constraint, grid, second, fourth] : cases) {
    showShort(std::string(R"("/Grid": {"Rectangle": {"align": "TopLeft", "size": [330, 500]},
      "/A": {}, "/Off": {"active": false}, "/B": {}, "/C": {}, "/D": {},
      "GridLayout": {"cellSize": [100, 50], "spacing": [10, 10], "padding": [5, 5, 5, 5], "fitsContent": true, )") +
              constraint + "}}");
    frames();
    EXPECT_EQ(placeOf("Grid"), grid);
    EXPECT_EQ(placeOf("B"), second);
    EXPECT_EQ(placeOf("D"), fourth);
  }
}

TEST_F(GridAndElementTest, AMinimumSizeGrowsAndShrinksAndAnIgnoredChildStays) {
  showShort(
      R"("/Row": {"Rectangle": {"align": "BottomLeft", "size": [0, 50]}, "LinearLayout": {"fitsContent": true},
    "/Spacer": {"Rectangle": {}, "LayoutElement": {"minimumWidth": 300}},
    "/Badge": {"Rectangle": {"align": "BottomLeft", "size": [9, 9]}, "LayoutElement": {"ignored": true}},
    "/Item": {"Rectangle": {"size": [100, 50]}}})");
  frames();
  EXPECT_EQ(placeOf("Item"), "300 0 100 50");
  component<LayoutElement>("Spacer").minimumWidth = 20;
  frames();
  EXPECT_EQ(placeOf("Row"), "0 0 120 50");
  EXPECT_EQ(placeOf("Badge"), "0 0 9 9");
}

TEST_F(GridAndElementTest, TheSafeAreaFollowsTheDevice) {
  showShort(R"("/Safe": {"SafeArea": {}})");
  Device::facts().safeArea = {120, 30, 1700, 1050};
  frames();
  EXPECT_EQ(placeOf("Safe"), "120 30 1700 1050");
}

TEST_F(GridAndElementTest, AScreenLimitLeavesTheOwnPlaceOnlyAtTheEdges) {
  showShort(R"("/Isle": {"Rectangle": {}, "/Sign": {"position": [0, 60], "Rectangle": {"size": [200, 50]},
    "ScreenLimit": {}}})");
  Device::facts().safeArea = {120, 30, 1700, 1050};
  const std::pair<Vec2, const char*> cases[] = {
      {{-900, 500}, "120 1030 200 50"}, {{900, -600}, "1620 30 200 50"}, {{0, 0}, "860 575 200 50"}};
  for (const auto& [isle, sign] : cases) {
    component<Rectangle>("Isle").setAnchoredPosition(isle);
    frames();
    EXPECT_EQ(placeOf("Sign"), sign);
  }
}

}  // namespace
}  // namespace engine
