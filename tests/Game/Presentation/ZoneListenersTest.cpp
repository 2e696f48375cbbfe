/*
 * Checks components that react when a body crosses a trigger zone: waypoints, audio zones with a
 * delayed exit, and volumes that set an audio switch. The zones stand at the origin, and a body is
 * moved between x = 0, inside, and x = 9, outside, with time after each step for the physics to
 * notice. Listeners write what they hear into a string, so order and number are checked together.
 */
#include "Game/Presentation/Hooks/AudioProximityTrigger.h"
#include "Game/Presentation/Widgets/Waypoint.h"
#include "engine/audio/Audio.h"
#include "support/WidgetTest.h"

namespace Tessarin {
namespace {

class ZoneListenersTest : public WidgetTest {
 protected:
  void WalkTo(float x, double seconds = 0.1) const {
    hero.setPosition({x, 0, 0});
    Pass(seconds);
  }

  Transform& hero =
      Place(
          R"({"name": "Hero", "layer": 9, "position": [9, 0, 0], "SphereCollider": {}, "Body": {"kinematic": true}})")
          .transform();
};

TEST_F(ZoneListenersTest, AWaypointIsReachedByTheHeroOnceOrAtEachCrossing) {
  // A walk to 0, 9, 0 and 9 goes in and out twice, which makes four crossings. Two walkers come
  // by, but the repeatable waypoint reports only four times, as many as one walk has.
  for (const auto& [isRepeatable, expected] : {std::pair{"false", "3"}, {"true", "3333"}}) {
    auto& waypoint = Place<Waypoint>(R"({"BoxCollider": {}, "TriggerZone": {"_collider": "#"},
      "Waypoint": {"_triggerZone": "#", "_isRepeatable": )" +
                                     std::string(isRepeatable) + "}}");
    std::string reached;
    waypoint.OnWaypointReached.add(&waypoint, [&](int index) { reached += std::to_string(index); });
    waypoint.SetupWaypoint(3);
    for (const char* layer : {"10", "9"}) {
      Transform& walker =
          Place(R"({"SphereCollider": {}, "Body": {"kinematic": true}, "layer": )" + std::string(layer) + "}")
              .transform();
      for (const float x : {0.0f, 9.0f, 0.0f, 9.0f}) {
        walker.setPosition({x, 0, 0});
        Pass(0.1);
      }
    }
    EXPECT_EQ(reached, expected);
    // Removed so that the next round's walkers meet a single waypoint, and because its listener
    // refers to a string that ends with this round.
    waypoint.object().destroy();
  }
}

TEST_F(ZoneListenersTest, LeavingIsToldInRealTimeUnlessTheHeroComesBack) {
  auto& trigger = Place<AudioProximityTrigger>(R"({"BoxCollider": {}, "TriggerZone": {"_collider": "#"},
    "AudioProximityTrigger": {"_audioTriggerZone": "#", "_transitionDelayOnExit": 1}})");
  std::string story;
  trigger.OnAudioTriggerEntered.add(&trigger, [&] { story += "in "; });
  trigger.OnAudioTriggerExited.add(&trigger, [&] { story += "out "; });
  frames();
  WalkTo(0);
  // 0.8 seconds outside are less than the delay of 1, so coming back cancels the pending exit. The
  // 2 seconds inside would bring it to light if it were still running.
  WalkTo(9, 0.8);
  WalkTo(0, 2);
  WalkTo(9);
  EXPECT_EQ(story, "in in ");
  // With game time stopped, only a timer that counts real time can reach the exit.
  Loop::timeScale = 0;
  Pass(1.1);
  EXPECT_EQ(story, "in in out ");
}

TEST_F(ZoneListenersTest, AVolumeSetsASwitchOnWhoWalksThrough) {
  // Bit masks of layers: 512 is 1 << 9, the hero's layer, and 1024 is 1 << 10. Both volumes are
  // crossed, but only the first may answer.
  for (const std::string mask : {"512", "1024"})
    Place(
        R"({"layer": 13, "BoxCollider": {"trigger": true}, "SwitchAudioTrigger": {"_switchGroupName": "Ground",
      "_enterSwitch": "Wood", "_exitSwitch": "Sand", "_isBindedToAnimator": true, "_collisionLayer": )" +
        mask + "}}");
  Audio::calls.clear();
  WalkTo(0);
  WalkTo(9);
  EXPECT_EQ(Audio::calls, (std::vector<std::string>{"setSwitch Ground Wood on Hero(Clone)",
                                                    "setSwitch Ground Sand on Hero(Clone)"}));
}

}  // namespace
}  // namespace Tessarin
