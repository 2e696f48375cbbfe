/*
 * Checks moving and resizing a panel by touch and by direct drag events. The panel is 400 by 200
 * and starts centred at (960, 540), and its screen rectangle is measured anew after each step.
 */
#include "framework/UI/DraggableView.h"

#include "engine/device/Device.h"
#include "support/Touches.h"
#include "support/WidgetTest.h"

namespace Aldoran::UI {
namespace {

class DraggableViewTest : public Tessarin::WidgetTest {
 protected:
  DraggableViewTest() { frames(); }
  Rect Panel() const { return Rectangle::of(view.object()).screenRect(); }

  DraggableView& view = Show<DraggableView>(R"({"Rectangle": {"size": [400, 200]}, "Picture": {},
    "DraggableView": {"Resizeable": true, "MinSize": [300, 100]}})");
};

TEST_F(DraggableViewTest, FollowsOneFingerAndStaysInsideTheSafeArea) {
  drag({960, 540}, {1060, 500});
  EXPECT_EQ(Panel().center(), (Vec2{1060, 500}));

  Device::facts().safeArea = {100, 0, 1700, 1080};
  view.onBeginDrag({.pointerId = 1});
  view.onBeginDrag({.pointerId = 2});
  // The second finger neither moves the panel nor ends the drag of the first.
  view.onDrag({.pointerId = 2, .movement = {-500, 0}});
  view.onEndDrag({.pointerId = 2});
  view.onDrag({.pointerId = 1, .movement = {5000, -5000}});
  // The safe area ends at 100 + 1700 = 1800, so the left edge stops at 1800 - 400 = 1400.
  EXPECT_EQ(Panel().min(), (Vec2{1400, 0}));

  Device::facts().screenWidth = 1440;
  Device::facts().safeArea = {0, 0, 1200, 1080};
  frames();
  EXPECT_NEAR(Panel().max().x, 1200, 0.1);
}

TEST_F(DraggableViewTest, ItsCornerResizesItWithinLimitsAndTheOppositeOneStays) {
  int resizes = 0;
  view.OnResize.add(&view, [&] { ++resizes; });
  // The press is near the lower right corner at (1160, 440). Width would become 200 and is held at
  // the minimum of 300, while height grows from 200 to 300.
  drag({1150, 450}, {950, 350});
  EXPECT_EQ(Panel().size(), (Vec2{300, 300}));
  EXPECT_EQ(Panel().pointAt({0, 1}), (Vec2{760, 640}));
  EXPECT_EQ(resizes, 2);
  view.onBeginDrag({.pressPosition = Panel().pointAt({1, 0})});
  view.onDrag({.movement = {9000, -9000}});
  EXPECT_EQ(Panel().size(), (Vec2{1920, 1080}));
}

}  // namespace
}  // namespace Aldoran::UI
