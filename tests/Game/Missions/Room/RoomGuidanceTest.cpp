/*
 * Checks how a room guides the hero: which objectives get a pointer at his feet, in what order
 * trackers hide, which waypoint visits reach analytics and when an exit fires. The fixture places
 * authored objects, makes goals with no behaviour of their own and moves the hero by a warp
 * followed by simulated time. One trackers controller and one analytics recorder are shared by a
 * test's steps; the controller is either handed to a LayoutController or initialized directly.
 * Goals and trackers must be set up before that initialization, while visits and tracking reports
 * come after it.
 */
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Missions/Objectives/ObjectiveTrackersController.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "engine/assets/AssetUse.h"
#include "engine/scene/Instantiate.h"
#include "support/AnalyticsRecorder.h"
#include "support/FightTest.h"

namespace Tessarin {
namespace {

// An objective that does nothing but be tracked.
struct TrackedGoal : Trackable, IObjective {
  using Trackable::_trackingObject;
  using Trackable::_trackingObjectTemplate;
  // Null stands for a trackable without a mission objective, a case that must not earn a pointer.
  const Objective* definition = nullptr;

  const Objective* GetMissionObjective() const override { return definition; }
  AudioProximityTrigger* GetAudioTransitionZone() const override { return nullptr; }
  SceneObject& GetSceneObject() const override { return object(); }
  void Initialize(const Objective&, Ref<Aldoran::Vantor::Time::VantorTime>, const Text&,
                  const Text&) override {}
  void SetHero(Hero&) override {}
  void StartTimer() override {}
  void Clear() override {}
  InteractiveObject* GetInteractiveObject() const override { return nullptr; }
  Text GetObjectiveTargetLocalizationId() const override { return {}; }
};

// Records the last visibility it was told. It starts visible, so a test that finds it hidden knows
// that a call did it.
struct VisibleTracker : Component, ITrackingObject {
  bool isVisible = true;
  void UpdatePosition() override {}
  void UpdateVisibility() override {}
  void SetObjectToFollow(Ref<SceneObject>) override {}
  void SetVisibility(bool visible) override { isVisible = visible; }
};

class RoomGuidanceTest : public FightTest {
 protected:
  // The key goes without its extension, which is added here.
  SceneObject& Place(const std::string& key, Vec3 position) {
    SceneObject& object = instantiate(*AssetUse::of(key + ".json").get<SceneObject>());
    object.transform().setPosition(position);
    return object;
  }
  static TrackedGoal& AddGoal(const Objective* definition) {
    auto& goal = SceneObject::create("Goal").add<TrackedGoal>();
    goal.definition = definition;
    return goal;
  }
  // The warp alone moves him without letting time pass; the simulated tenth of a second gives the
  // triggers at the new place a chance to notice him.
  static void Visit(Hero& hero, Vec3 place) {
    hero.GetMovementBehaviour()->Warp(place);
    Simulate(0.1f);
  }

  const Objective mandatory{.isMandatory = true}, optional;
  const std::shared_ptr<AnalyticsRecorder> analytics = std::make_shared<AnalyticsRecorder>();
  ObjectiveTrackersController trackers;
};

// Three goals carry the same pointer template, but the one with the mandatory objective, at index
// 2, is the one that gets a pointer.
TEST_F(RoomGuidanceTest, TheHeroIsPointedToMandatoryObjectivesUntilTheyAreDoneAlsoWithoutALayout) {
  ShowWidgets();
  Hero& hero = AddHero({});
  const AssetUse pointer = AssetUse::of("ui/mission/widgets/Pointer.json");
  const std::vector<Ref<Trackable>> goals{&AddGoal(&optional), &AddGoal(nullptr), &AddGoal(&mandatory)};
  for (const Ref<Trackable>& goal : goals)
    static_cast<TrackedGoal&>(*goal)._trackingObjectTemplate = pointer.get<TrackingUnderfootWidget>();

  LayoutController layout({.AssetLoader = GetAssetLoader(), .ObjectiveTrackers = &trackers});
  layout.InitializeTrackableComponents(goals, hero, analytics, "Run");

  const auto pointers =
      hero.GetTargetWidgets().OwnUnderfootWidget->object().findAllBelow<TrackingUnderfootWidget>(Search::All);
  ASSERT_EQ(pointers.size(), 1u);
  EXPECT_EQ(pointers[0]->TrackedTransform.get(), &goals[2]->transform());
  auto& goal = static_cast<TrackedGoal&>(*goals[2]);
  EXPECT_EQ(goal._trackingObject.get(), pointers[0]);

  // A recording tracker takes the pointer's place, so that the order to hide can be read from a
  // plain flag.
  auto& tracker = goal.object().add<VisibleTracker>();
  goal.SetTrackingObject(&tracker);
  goal.OnIsTrackingChanged(mandatory, false);
  EXPECT_FALSE(tracker.isVisible) << "it is done";
}

// Both goals share one definition, so their trackers form a queue: whichever instance reports that
// it is done, the earliest tracker still showing is hidden.
TEST_F(RoomGuidanceTest, InstancesOfOneObjectiveLoseTheirTrackersInOrder) {
  TrackedGoal &first = AddGoal(&mandatory), &second = AddGoal(&mandatory);
  auto &firstTracker = first.object().add<VisibleTracker>(),
       &secondTracker = second.object().add<VisibleTracker>();
  first.SetTrackingObject(&firstTracker);
  second.SetTrackingObject(&secondTracker);
  trackers.Initialize({}, std::array<IObjective*, 2>{&first, &second}, analytics, "Run");

  // A report that tracking is on takes nothing from the queue.
  second.OnIsTrackingChanged(mandatory, true);
  EXPECT_TRUE(firstTracker.isVisible);
  // The second goal reports, yet the first goal's tracker goes, because it heads the queue.
  second.OnIsTrackingChanged(mandatory, false);
  EXPECT_FALSE(firstTracker.isVisible);
  EXPECT_TRUE(secondTracker.isVisible);
  first.OnIsTrackingChanged(mandatory, false);
  EXPECT_FALSE(secondTracker.isVisible);
}

// The waypoints stand at 4, 8 and 12. The warp to 8 skips the first, so the report carries number
// 2 of 3, counted from one. After Clear the visit to 12 adds no event.
TEST_F(RoomGuidanceTest, WaypointsAreReportedUntilTheTrackersAreCleared) {
  Hero& hero = AddHero({});
  std::vector<Ref<Waypoint>> waypoints;
  for (const float z : {4.f, 8.f, 12.f})
    waypoints.emplace_back(Place("world/rooms/shared/Waypoint", {0, 0, z}).find<Waypoint>());
  trackers.Initialize(waypoints, {}, analytics, "Run");
  Visit(hero, {0, 0, 8});
  trackers.Clear();
  Visit(hero, {0, 0, 12});
  EXPECT_EQ(analytics->events,
            std::vector<std::string>{
                R"(mission_waypoint {"waypoint_number":2,"total_waypoints":3,"mission_id":"Run"})"});
}

TEST_F(RoomGuidanceTest, AnExitFiresOnceForEachActivation) {
  Hero& hero = AddHero({});
  Exit& exit = *Place("world/rooms/props/WayOut", {0, 0, 8}).findBelow<Exit>();
  int exits = 0;
  exit.OnExitTriggered.add(&hero, [&](bool) { ++exits; });
  Simulate(0.1f);
  // He ends back at the origin, away from the exit, so that the next walk is a new entry.
  const auto walkThrough = [&] {
    Visit(hero, {0, 0, 8});
    Visit(hero, {});
  };

  walkThrough();
  EXPECT_EQ(exits, 0);
  // The walk before this came while the exit was inactive and is not made up for now; a new entry
  // is needed.
  exit.Activate();
  walkThrough();
  walkThrough();
  EXPECT_EQ(exits, 1);
  // The exit has used up its activation, and switching it off and on arms it for one more firing,
  // which brings the count to 2.
  exit.Deactivate();
  exit.Activate();
  walkThrough();
  EXPECT_EQ(exits, 2);
}

}  // namespace
}  // namespace Tessarin
