/*
 * Shows tooltips beside items on a screen of 1920 by 1080 and checks which side they take, what
 * closes them and which taps reach the things behind. The fixture places one tooltip with a left
 * and a right side and writes its events into a story, whose order the tests compare. The last
 * test stands apart: it converts positions and sizes of the world into the units of a view.
 */
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "support/Touches.h"
#include "support/UITest.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class TooltipTest : public WidgetTest {
 protected:
  TooltipTest() {
    // The tooltip is a member with an initializer, so it is already there when this body runs.
    auto& sides = *tooltip.object().findBelow<DoubleSidedTooltipWidget>(Search::All);
    sides.OnTooltipToggled.add(&sides, [this](bool isShown) { story += isShown ? "shown " : "hidden "; });
    sides.OnButtonClicked.add(&sides, [this] { story += "clicked "; });
  }
  // Of 100 × 100, with its right edge here.
  const Transform* ShowItem(int rightEdge) {
    return &Show(R"({"Rectangle": {"align": "Left", "size": [100, 100]}, "position": [)" +
                 std::to_string(rightEdge - 100) + ", 60]}")
                .transform();
  }
  const TooltipWidget& Side(const char* name) const { return *Part(tooltip, name).find<TooltipWidget>(); }

  TooltipControllerBehaviour& tooltip = Place<TooltipControllerBehaviour>("ui/widgets/Tooltip");
  std::string story;
};

TEST_F(TooltipTest, StandsRightOfItsTargetWhileItFitsAndNeverOnBothSides) {
  // With 604 units to the right of the item the tooltip still fits, with 603 it doesn't. It then
  // stands at the item's left edge, 1317 - 100 = 1217. The height is the middle of the screen plus
  // 60.
  tooltip.ShowTooltip(ShowItem(1920 - 604), {.Description = "Shiny"});
  EXPECT_EQ(Side("Right").transform().position(), (Vec3{1316, 600, 0}));
  EXPECT_EQ(TextOf(Side("Right"), "Description"), "Shiny");
  // Parts for which the content has nothing are switched off, not left empty.
  for (const char* absent : {"Title", "Icon", "IconPlate", "Action"})
    EXPECT_FALSE(Part(Side("Right"), absent).active()) << absent;

  EXPECT_TRUE(tooltip.TryHideTooltip());
  EXPECT_FALSE(tooltip.IsTooltipOpen());
  EXPECT_FALSE(tooltip.TryHideTooltip()) << "the back key is the screen's again";
  tooltip.ShowTooltip(ShowItem(1920 - 603), {.Title = "Gem"});
  EXPECT_EQ(Side("Left").transform().position(), (Vec3{1217, 600, 0}));
  EXPECT_FALSE(Side("Right").object().active());
  EXPECT_TRUE(tooltip.IsTooltipOpen());
}

TEST_F(TooltipTest, ItsButtonActsOnceAndATapBesideItClosesIt) {
  const TooltipContent content{
      .Description = "Shiny", .UseButton = true, .ButtonAction = [this] { story += "acted "; }};
  tooltip.ShowTooltip(ShowItem(300), content);
  // Closing and opening again with the same content must not leave the action registered twice, so
  // "acted" appears once in the story. The action runs before the click is reported, and the
  // tooltip hides last.
  tooltip.HideTooltip();
  tooltip.ShowTooltip(ShowItem(300), content);
  tap(Part(Side("Right"), "Action"));
  EXPECT_EQ(std::exchange(story, {}), "shown hidden shown acted clicked hidden ");

  tooltip.ShowTooltip(ShowItem(300), content);
  // A tap on the tooltip itself, away from its button, leaves it open.
  tap(Part(Side("Right"), "Description"));
  EXPECT_TRUE(tooltip.IsTooltipOpen());
  tapAt({1800, 100});
  EXPECT_EQ(story, "shown hidden ");
  EXPECT_FALSE(tooltip.IsTooltipOpen()) << "or it would swallow the next back key";
}

TEST_F(TooltipTest, ATapBesideItOnlyClosesItAndTheNextOneCountsAtOnce) {
  // Covers the whole screen, so any tap that the tooltip lets through is written down as
  // "pressed".
  auto& behind = Show<Button>(R"({"Rectangle": {"stretch": "Both"}, "Picture": {}, "Button": {}})");
  behind.onClicked.add(&behind, [this] { story += "pressed "; });
  tooltip.ShowTooltip(ShowItem(300), {.UseButton = true});
  tapAt({1800, 100});
  EXPECT_EQ(std::exchange(story, {}), "shown hidden ");
  // Follows at once, with no frames asked for in between: the closed tooltip must not hold back
  // the next tap.
  tapAt({1800, 100});
  EXPECT_EQ(std::exchange(story, {}), "pressed ");

  tooltip.ShowTooltip(ShowItem(300), {.UseButton = true});
  // The point is kept because the button is gone after the first tap. The second must not reach
  // the button behind it.
  const Vec2 action = middleOf(Part(Side("Right"), "Action"));
  tapAt(action);
  tapAt(action);
  EXPECT_EQ(story, "shown clicked hidden ") << "both halves of a double tap are meant for the hint's button";
}

TEST_F(TooltipTest, ATargetThatIsNotOnAScreenShowsNothing) {
  log.expect("not a UI rectangle");
  tooltip.ShowTooltip(&Place("{}").transform(), {});
  // The first target has no rectangle at all; this one has, but stands in no screen. Both are
  // refused.
  tooltip.ShowTooltip(&Place(R"({"Rectangle": {}})").transform(), {});
  EXPECT_FALSE(tooltip.IsTooltipOpen());
}

TEST_F(TooltipTest, PlacesAndSizesOfTheWorldAreToldInAViewsUnits) {
  // With a field of view of 90 degrees, a camera 10 away sees 20 units of height at z = 0. On 1080
  // that is 54 for each unit, so 5 becomes 270, counted from the middle of the view.
  const Camera& camera = Place<Camera>(R"({"position": [0, 0, -10], "Camera": {"fieldOfView": 90}})");
  const auto& view = Show(R"({"Rectangle": {"stretch": "Both"}})").add<DiaryView>();
  EXPECT_LT(distanceBetween(ViewUtils::WorldToViewPoint({5, -5, 0}, camera, view), {270, -270}), 0.01);
  const auto& sign = Place<Rectangle>(R"({"Rectangle": {"size": [0, 4]}})");
  EXPECT_LT(distanceBetween(ViewUtils::WorldToViewScale(sign, camera, view), {0, 54, 0}), 0.01);
}

}  // namespace
}  // namespace Tessarin
