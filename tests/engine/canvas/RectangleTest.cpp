/*
 * Checks where rectangles end up on the screen, given their anchors, size, parent and canvas
 * scale. Layouts are loaded or built in code, then changed by resizing, moving, copying or
 * reparenting, and placeOf gives the result as left, bottom, width and height in rounded pixels.
 * Anchored positions count from the anchor in the parent, transform positions from the parent's
 * pivot, and both must describe the same place.
 */
#include "engine/canvas/CanvasTest.h"

namespace engine {
namespace {

using RectangleTest = CanvasTest;

// The layouts are made for 1920 by 1080, and the smaller ratio sets the scale: 960 by 720 gives
// 0.5 from the width, not 0.67 from the height. The first box then starts at 480 + 5 - 50 = 435.
// On the wider screen the scale stays 1 and only the anchors move.
TEST_F(RectangleTest, HangsWhereItWasAuthoredOnScreensOfAnySize) {
  const struct {
    std::string fields, plain, wide, small;
  } cases[] = {
      {R"("size": {"x": 200, "y": 100})", "870 470 200 100", "1110 470 200 100", "435 325 100 50"},
      {R"("size": {"x": 200, "y": 100}, "align": "TopRight")", "1730 960 200 100", "2210 960 200 100",
       "865 660 100 50"},
      {R"("size": {"x": -40, "y": 100}, "align": "Bottom", "stretch": "Width")", "30 -20 1880 100",
       "30 -20 2360 100", "15 -10 940 50"},
      {R"("stretch": "Both")", "10 -20 1920 1080", "10 -20 2400 1080", "5 -10 960 720"},
      {R"("anchorMin": {"x": 0.25, "y": 0}, "anchorMax": {"x": 0.5, "y": 0.5}, "pivot": {"x": 1, "y": 0})",
       "490 -20 480 540", "610 -20 600 540", "245 -10 240 360"},
  };
  for (const auto& [fields, plain, wide, small] : cases) {
    SCOPED_TRACE(fields);
    resizeScreen(1920, 1080);
    show(R"({"name": "Holder", "children": [{"name": "Box", "position": {"x": 10, "y": -20},
             "components": [{"type": "Rectangle", )" +
         fields + "}]}]}");
    EXPECT_EQ(placeOf("Box"), plain);
    resizeScreen(2400, 1080);
    EXPECT_EQ(placeOf("Box"), wide);
    resizeScreen(960, 720);
    EXPECT_EQ(placeOf("Box"), small);
    EXPECT_EQ(screen->find<Canvas>()->scaleFactor(), 0.5f);
    EXPECT_EQ(component<Rectangle>("Box").anchoredPosition(), (Vec2{10, -20}));
  }
}

class TwoPanelsTest : public CanvasTest {
 protected:
  TwoPanelsTest() {
    show(
        R"({"name": "Small", "components": [{"type": "Rectangle", "align": "BottomLeft", "size": {"x": 200, "y": 200}}],
             "children": [{"name": "Badge", "active": false, "position": {"x": -5},
               "components": [{"type": "Rectangle", "align": "TopRight", "size": {"x": 20, "y": 20}}]}]},
            {"name": "Large", "components": [{"type": "Rectangle", "size": {"x": 1000, "y": 600}}]})");
  }
};

// Small has its pivot at its bottom left corner and Badge is anchored to the top right one, 200
// further both ways. Local position 0 is therefore anchored position -200, even if it was set
// while Badge was inactive.
TEST_F(TwoPanelsTest, TheTransformAndTheAnchoredPositionAgree) {
  auto& badge = component<Rectangle>("Badge");
  badge.transform().setLocalPosition({});  // as pools do, before it was ever active
  badge.object().setActive(true);
  EXPECT_EQ(placeOf("Badge"), "-20 -20 20 20");
  EXPECT_EQ(badge.anchoredPosition(), (Vec2{-200, -200}));

  badge.setAnchoredPosition({});
  EXPECT_EQ(badge.transform().localPosition(), (Vec3{200, 200, 0}));
  // The anchor moves to 300, 100 and Badge follows, its own top right corner staying on it.
  component<Rectangle>("Small").setSize({300, 100});
  EXPECT_EQ(placeOf("Badge"), "280 80 20 20");
}

// Large ends at 1460, 840. Keeping the anchored position of -5 puts the left edge at 1460 - 5 - 20
// = 1435; Keep::World then leaves it there under Small.
TEST_F(TwoPanelsTest, ACopyAndANewParentKeepTheAnchoredPositionUnlessTheWorldIsKept) {
  SceneObject& badge = object("Badge");
  instantiate(badge, &object("Large")).setActive(true);
  EXPECT_EQ(placeOf("Badge(Clone)"), "1435 820 20 20");

  badge.setParent(&object("Large"), Keep::Local);
  EXPECT_EQ(placeOf("Badge"), "1435 820 20 20");
  badge.setParent(&object("Small"), Keep::World);
  badge.setActive(true);
  EXPECT_EQ(placeOf("Badge"), "1435 820 20 20");
}

// Holder has no Rectangle, so Mark must find its corner through it, at 1060, 590 once Card is
// centred in Large. The tree is built outside any canvas, so nothing worked out there may stick.
TEST_F(TwoPanelsTest, WhatOnlyHoldsOthersFillsItsParentAlsoWhenItWasCreatedElsewhere) {
  const auto create = [](const char* name, SceneObject* parent) -> SceneObject& {
    SceneObject& object = SceneObject::create(name);
    object.setParent(parent, Keep::Local);
    return object;
  };
  SceneObject& card = create("Card", nullptr);
  card.add<Rectangle>().setSize({200, 100});
  auto& mark = create("Mark", &create("Holder", &card)).add<Rectangle>();
  mark.setAnchors({1, 1}, {1, 1});
  mark.setSize({20, 20});
  card.setParent(&object("Large"), Keep::Local);
  EXPECT_EQ(placeOf("Mark"), "1050 580 20 20");
}

// As the outermost canvas, the copy gives up its authored size for that of the screen. Under Small
// it takes it back at scale 0.5, even with Keep::World: the left edge is (200 - 5 - 20) / 2 =
// 87.5, rounded to 88.
TEST_F(TwoPanelsTest, ACanvasFillsTheScreenOnlyWhileItIsTheOutermost) {
  resizeScreen(960, 540);
  object("Badge").add<Canvas>();
  for (const Keep keep : {Keep::Local, Keep::World}) {
    SceneObject& copy = instantiate(object("Badge"));
    copy.setActive(true);
    EXPECT_EQ(copy.find<Rectangle>()->screenRect().size(), (Vec2{960, 540}));
    copy.setName("Copy");
    copy.setParent(&object("Small"), keep);
    EXPECT_EQ(placeOf("Copy"), "88 90 10 10");
    // Frees the name, so that the next round finds its own copy.
    copy.setName("Done");
  }
}

// Scaled to 200 and turned by 45 degrees, the square reaches 141.4 pixels from its centre, and
// placeOf gives the box around it. The point 1050, 630 lies in that box but outside the square.
TEST_F(RectangleTest, TurnsAndScalesWithItsObject) {
  show(R"({"name": "Box", "rotation": {"z": 45}, "scale": {"x": 2, "y": 2},
           "components": [{"type": "Rectangle", "size": {"x": 100, "y": 100}}]})");
  const auto& box = component<Rectangle>("Box");
  EXPECT_EQ(placeOf("Box"), "819 399 283 283");
  EXPECT_LT(distanceBetween(box.worldCorners()[0], Vec3{960, 398.58f, 0}), 0.01f);
  EXPECT_TRUE(box.contains({1090, 540}));
  EXPECT_FALSE(box.contains({1050, 630}));
  // A scale of 0 leaves no area and cannot be inverted; contains must still answer.
  box.transform().setLocalScale({});
  EXPECT_FALSE(box.contains({100, 100}));
}

}  // namespace
}  // namespace engine
