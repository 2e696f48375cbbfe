#include "engine/canvas/CanvasTest.h"
#include "engine/canvas/Label.h"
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
  void setLines(std::size_t count) { component<Label>("Text").setText(std::string(16 * count, 'x')); }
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
  EXPECT_EQ(placeOf("Footer"), "0 0 200 20");
  view.setNormalizedPosition({0, 1});
  EXPECT_EQ(placeOf("Column"), "0 -220 200 320");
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

}  // namespace
}  // namespace engine
