/*
 * Checks the widgets that lead a player to a goal: rings and markers that sit on it, a pointer on
 * the ground and arrows at the border of the screen. The tests share one camera, one floor object
 * as parent for the ground widgets, and one goal. A test hands the goal to a widget, moves it,
 * lets time pass so that the widget can catch up, and then reads visibility, opacity or direction.
 */
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingArrow.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/navigation/NavSurface.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class GuidanceTest : public WidgetTest {
 protected:
  template <class Arrow>
  Arrow& PlaceArrow(const std::string& json) {
    auto& canvas = Place<GameScreenCanvasController>(
        R"({"Canvas": {}, "GameScreenCanvasController": {"_planeDistance": 1}})");
    auto& arrow = Place<Arrow>(json);
    arrow.SetObjectToFollow(&goal);
    arrow.Initialize(&canvas, &camera, {});
    return arrow;
  }
  void MoveGoal(Vec3 position, double seconds = 0.1) const {
    goal.transform().setPosition(position);
    Pass(seconds);
  }

  // Pitched down 55 degrees from a height of 14, it meets the ground 14 / tan 55 = 9.8 ahead, at z
  // = -0.2, so the origin is about the middle of the picture.
  Camera& camera =
      Place<Camera>(R"({"position": [0, 14, -10], "rotation": [55, 0, 0], "Camera": {"main": true}})");
  // Turned by 90 degrees so that the up direction of a widget below it lies in the ground plane.
  SceneObject& floor = Place(R"({"rotation": [90, 0, 0]})");
  SceneObject& goal = SceneObject::create("Goal");
};

TEST_F(GuidanceTest, RingsAndMarkersShowOnlyWithATargetAndFollowIt) {
  auto& ring = Place<UnderfootWidget>("ui/mission/widgets/TargetRing", &floor);
  auto& marker = Place<OverheadTarget>("ui/mission/widgets/TargetMarker", &floor);
  frames(2);
  for (TargetWidget* widget : std::array<TargetWidget*, 2>{&ring, &marker}) {
    const Component& visible =
        widget == &ring ? static_cast<Component&>(ring) : *marker.object().find<Picture>();
    EXPECT_FALSE(visible.activeAndEnabled());
    widget->SetTarget(&goal.transform());
    // The move is relative, so the marker sees a change too, not the place where the ring's round
    // left the goal.
    MoveGoal(goal.transform().position() + Vec3{1, 0, 2});
    EXPECT_TRUE(visible.activeAndEnabled());
    EXPECT_LT(distanceBetween(widget->transform().position(), goal.transform().position()), 1e-4);
    widget->SetTarget(nullptr);
    EXPECT_FALSE(visible.activeAndEnabled());
  }
}

TEST_F(GuidanceTest, ThePointerFadesWithDistanceAndPointsStraightAtWhatIsNearOrHasNoPath) {
  auto& pointer = Place<TrackingUnderfootWidget>("ui/mission/widgets/Pointer", &floor);
  pointer.SetObjectToFollow(&goal);
  const float& alpha = pointer.object().find<CanvasGroup>()->alpha;
  // The distances from the origin are 12, 5.5, 1.5 and about 42: full opacity far away, half at
  // 5.5 and none close by.
  for (const auto& [place, expected] :
       {std::pair{Vec3{12, 0, 0}, 1.0f}, {{0, 0, -5.5f}, 0.5f}, {{-1.5f, 0, 0}, 0.0f}, {{30, 0, 30}, 1.0f}}) {
    MoveGoal(place, 6);
    EXPECT_NEAR(alpha, expected, 1e-3);
    EXPECT_LT(angleBetween(pointer.transform().up(), place), 1);
  }
  pointer.SetObjectToFollow(nullptr);
  Pass(0.5);
  EXPECT_NEAR(alpha, 0.5f, 1e-3);
}

TEST_F(GuidanceTest, ThePointerLeadsAroundAWallAndThroughBurningGroundOnlyWhenThereIsNoOtherWay) {
  // At z = 10 the wall covers x from -32 to 0 and the fire 0 to 12, so the free way to the goal
  // passes x = 12. Its near corner (12, 9) lies atan(12 / 9) = 53 degrees to the right, hence the
  // limit of 50.
  auto& ground = Place<NavSurface>(R"({"NavSurface": {}, "NavVolume": {"size": [60, 1, 60], "ground": true},
    "/Wall": {"position": [-16, 0, 10], "NavVolume": {"size": [32, 2, 2], "area": 1}},
    "/Fire": {"position": [6, 0, 10], "NavVolume": {"size": [12, 2, 2], "area": 7}}})");
  auto& pointer = Place<TrackingUnderfootWidget>("ui/mission/widgets/Pointer", &floor);
  pointer.SetObjectToFollow(&goal);
  MoveGoal({0, 0, 20}, 6);
  EXPECT_GT(signedAngle(Vec3::forward, pointer.transform().up(), Vec3::up), 50);

  // This wall covers x from 12 to 30 and closes the gap, which leaves only the fire, almost
  // straight ahead.
  Place(R"({"position": [21, 0, 10], "NavVolume": {"size": [18, 2, 2], "area": 1}})");
  ground.update();
  Pass(6);
  EXPECT_LT(signedAngle(Vec3::forward, pointer.transform().up(), Vec3::up), 20);
}

TEST_F(GuidanceTest, AnArrowStandsAtTheBorderPointsOutwardsAndOnlyAsksToBeHidden) {
  auto& arrow = PlaceArrow<TrackingArrow>("ui/mission/widgets/Arrow");
  const Rectangle& tip = *Part(arrow, "Tip").find<Rectangle>();
  int requests = 0;
  arrow.OnShouldHideTrackingObject.add(&arrow, [&] { ++requests; });
  EXPECT_FALSE(tip.object().active());

  MoveGoal({40, 0, 0});
  ASSERT_TRUE(tip.object().active());
  EXPECT_NEAR(tip.toScreen({}).x, 0.97f * 1920, 1);
  EXPECT_LT(angleBetween(tip.toScreen({0, 10}) - tip.toScreen({}), Vec2{1, 0}), 2);
  // The goal is now in view. The arrow raises its event once and leaves the tip active, so hiding
  // is up to the listener.
  MoveGoal({});
  EXPECT_EQ(requests, 1);
  EXPECT_TRUE(tip.object().active());
}

TEST_F(GuidanceTest, AnArrowPointsTheRightWayAlsoWhenItsGoalIsBehindTheCamera) {
  auto& arrow = PlaceArrow<TrackingArrow>("ui/mission/widgets/Arrow");
  const Rectangle& tip = *Part(arrow, "Tip").find<Rectangle>();
  // Seen along the camera's axis, z = -14 is still 9 units in front of it but below the picture,
  // while z = -60 is 17 units behind, where a plain projection would flip the direction. Both must
  // give an arrow at the lower border.
  for (const float z : {-14.0f, -60.0f}) {
    MoveGoal({0, 0, z});
    ASSERT_TRUE(tip.object().active()) << z;
    EXPECT_LT(tip.screenRect().y, 100) << z;
    EXPECT_LT(angleBetween(tip.toScreen({0, 10}) - tip.toScreen({}), Vec2{0, -1}), 2) << z;
  }
}

TEST_F(GuidanceTest, AnEnemysArrowHidesItselfAndStaysHiddenWhileTrackingIsOff) {
  auto& arrow = PlaceArrow<TrackingArrowMob>(R"({"TrackingArrowMob": {"_arrowObject": "#Tip"}, "/Tip": {}})");
  const Ref trackable = &goal.add<Trackable>();
  trackable->SetTrackingObject(&arrow);
  const SceneObject& tip = Part(arrow, "Tip");
  EXPECT_FALSE(tip.active());
  MoveGoal({-40, 0, 0});
  EXPECT_TRUE(tip.active());
  trackable->SetIsTrackingObjectEnabled(false);
  MoveGoal({-41, 0, 0});
  EXPECT_FALSE(tip.active());
  trackable->SetIsTrackingObjectEnabled(true);
  goal.setActive(false);
  MoveGoal({-42, 0, 0});
  EXPECT_FALSE(tip.active());

  trackable->DestroyTrackable();
  frames();
  // False only if both are gone: the trackable, through a Ref that empties itself, and the arrow
  // component beside the tip.
  EXPECT_FALSE(trackable || tip.parent()->find<TrackingArrow>());
}

}  // namespace
}  // namespace Tessarin
