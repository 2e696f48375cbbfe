/*
 * Walks agents over a baked mesh and checks where they go, how fast, and what they answer on the
 * way. A test places its volumes, calls build() and then creates agents, because an agent without
 * a mesh under it refuses destinations. Volumes that are placed or turned later need
 * surface->update() and some frames before agents notice them. Agents walk only during frames(),
 * so checks made before it show the effect of the setters alone.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/maths/Random.h"
#include "engine/navigation/NavigationTest.h"

namespace engine {
namespace {

constexpr int gateArea = 30;

class NavAgentTest : public NavigationTest {
 protected:
  NavAgent& agentAt(Vec3 position) {
    SceneObject& object = SceneObject::create("agent");
    object.transform().setPosition(position);
    return object.add<NavAgent>();
  }
  // Gives up after 400 frames, so an agent that never arrives fails the caller's checks instead of
  // hanging the test. While there is a path, the distance left must be above 0.
  static void walk(NavAgent& agent) {
    for (int i = 0; i < 400 && agent.hasPath(); ++i) {
      EXPECT_GT(agent.remainingDistance(), 0);
      frames();
    }
  }
};

TEST_F(NavAgentTest, WalksToItsDestinationAndStands) {
  place({1, 1, 10}, {0, 0, 0}, navAreaNotWalkable);
  build();
  // The agent of the first round stays, so the second one walks to a goal on which another already
  // stands.
  for (const bool braking : {true, false}) {
    NavAgent& agent = agentAt({-5, 0, 0});
    agent.autoBraking = braking;
    ASSERT_TRUE(agent.setDestination({5, 0, 0}));
    // The straight line is only 10 long. More than 14 proves that the path leads around the end of
    // the wall.
    EXPECT_GT(agent.remainingDistance(), 14);
    walk(agent);
    EXPECT_FALSE(agent.hasPath());
    EXPECT_EQ(agent.remainingDistance(), 0);
    expectNear(agent.transform().position(), {5, 0, 0}, 1e-4f);
    frames();
    EXPECT_EQ(agent.velocity().squaredLength(), 0);
  }
}

TEST_F(NavAgentTest, StopsAtItsStoppingDistance) {
  build();
  NavAgent& agent = agentAt({0, 0, 0});
  agent.stoppingDistance = 2;
  ASSERT_TRUE(agent.setDestination({6, 0, 0}));
  walk(agent);
  // The distance left is counted to the stopping point, so it is 0 although the goal is still 2
  // away.
  EXPECT_EQ(agent.remainingDistance(), 0);
  expectNear(agent.transform().position(), {4, 0, 0}, 0.01f);
}

TEST_F(NavAgentTest, StandsWhileStopped) {
  build();
  NavAgent& agent = agentAt({0, 0, 0});
  agent.stopped = true;
  ASSERT_TRUE(agent.setDestination({6, 0, 0}));
  frames(3);
  // Being stopped doesn't prevent the path from being found. It is kept at its full length until
  // the agent may walk.
  EXPECT_FLOAT_EQ(agent.remainingDistance(), 6);
  EXPECT_EQ(agent.velocity().squaredLength(), 0);
  agent.stopped = false;
  frames(3);
  EXPECT_GT(agent.velocity().x, 0);
}

TEST_F(NavAgentTest, ASetVelocityHoldsForOneMoveAndSlidesAlongEdges) {
  build();
  NavAgent& agent = agentAt({9, 0, 0});
  agent.setVelocity({2, 0, 0});
  frames();
  expectNear(agent.velocity(), {2, 0, 0}, 1e-3f);
  frames();
  EXPECT_EQ(agent.velocity().squaredLength(), 0);
  // The velocity has to be set again before each frame, since it is used up by one move. At the
  // edge at x = 9.5 the x part is lost and the z part stays whole.
  for (int i = 0; i < 10; ++i) {
    agent.setVelocity({4, 0, 4});
    frames();
  }
  expectNear(agent.velocity(), {0, 0, 4}, 0.05f);
  EXPECT_NEAR(agent.transform().position().x, 9.5f, 0.1f);
}

TEST_F(NavAgentTest, FindsANewPathAfterAnUpdate) {
  build();
  NavAgent& agent = agentAt({-5, 0, 0});
  ASSERT_TRUE(agent.setDestination({5, 0, 0}));
  frames(2);
  place({1, 1, 10}, {0, 0, 0}, navAreaNotWalkable);
  surface->update();
  frames(2);
  // Slightly less than the 14 of a fresh path, because the agent has already walked for a few
  // frames. Without a new path, less than 10 would be left.
  EXPECT_GT(agent.remainingDistance(), 13);
  walk(agent);
  expectNear(agent.transform().position(), {5, 0, 0}, 1e-4f);
}

TEST_F(NavAgentTest, OffTheMeshOrDisabledItAnswersFalseAndZero) {
  build();
  NavAgent& lost = agentAt({15, 0, 0});
  EXPECT_FALSE(lost.onMesh() || lost.setDestination({0, 0, 0}) || lost.warp({20, 0, 0}));
  // The mesh ends at 9.5, so 10.2 is close enough to be moved onto it, while 20 was refused above.
  EXPECT_TRUE(lost.warp({10.2f, 0, 0}));
  expectNear(lost.transform().position(), {9.5f, 0, 0});

  ASSERT_TRUE(lost.setDestination({0, 0, 0}));
  // A refused destination also drops the path that was there before.
  EXPECT_FALSE(lost.setDestination({30, 0, 0}));
  EXPECT_FALSE(lost.hasPath()) << "a destination without a way is seen as no path and 0 left";
  ASSERT_TRUE(lost.setDestination({0, 0, 0}));
  lost.setEnabled(false);
  EXPECT_FALSE(lost.onMesh() || lost.hasPath() || lost.setDestination({0, 0, 0}));
  EXPECT_EQ(lost.remainingDistance(), 0);
}

TEST_F(NavAgentTest, AGoalThatShiftsBehindAWallIsReachedAroundIt) {
  place({0.1f, 1, 10}, {}, gateArea);
  build();
  NavAgent& agent = agentAt({-5, 0, 0});
  // Only area 0 is open to this agent, so the thin gate is a wall for it.
  agent.areaMask = 1;
  ASSERT_TRUE(agent.setDestination({-0.4f, 0, 0}));
  ASSERT_TRUE(agent.setDestination({-0.4f, 0, 0.5f}));
  EXPECT_EQ(agent.nextCorner(), (Vec3{-0.4f, 0, 0.5f}));
  // The goal shifts by less than 1 but lands on the other side. The way there is about 7.1 to the
  // wall's end at z = 5 and 5 back, together 12.1, whereas merely moving the last corner would
  // give about 5.4.
  ASSERT_TRUE(agent.setDestination({0.4f, 0, 0}));
  EXPECT_GT(agent.remainingDistance(), 11);
}

TEST_F(NavAgentTest, ItWalksAroundAnotherWithoutPushingItUnlessItCharges) {
  build();
  const NavAgent& standing = agentAt({});
  for (const bool givesWay : {true, false}) {
    NavAgent& walker = agentAt({-4, 0, 0});
    walker.givesWay = givesWay;
    ASSERT_TRUE(walker.setDestination({4, 0, 0}));
    float nearest = INFINITY;
    for (int i = 0; i < 200 && walker.hasPath(); ++i) {
      frames();
      // The other agent stands at the origin, so the length of the position is the distance
      // between the two.
      nearest = std::min(nearest, walker.transform().position().length());
      EXPECT_LE(walker.velocity().length(), walker.speed + 1e-3f);
    }
    EXPECT_TRUE(givesWay ? nearest > 0.6f : nearest < 0.2f) << nearest;
    expectNear(walker.transform().position(), {4, 0, 0}, 1e-4f);
    // Takes the walker out, so that it isn't in the way of the next round.
    walker.setEnabled(false);
  }
  EXPECT_EQ(standing.transform().position(), Vec3{});
}

TEST_F(NavAgentTest, APackThatChasesOneTargetSpreadsOut) {
  build();
  std::vector<NavAgent*> pack(10);
  // All ten start on the same point, where no direction leads away from a neighbour.
  for (NavAgent*& agent : pack) agent = &agentAt({-8, 0, -8});
  for (int frame = 0; frame < 200; ++frame) {
    // The target circles at a distance of 8, by 3 degrees per frame, so the pack never comes to
    // rest.
    const Vec3 target = Quaternion::about(Vec3::up, static_cast<float>(frame) * 3) * Vec3{0, 0, 8};
    for (NavAgent* agent : pack) agent->setDestination(target);
    frames();
  }
  for (const NavAgent* one : pack)
    for (const NavAgent* other : pack)
      if (one != other)
        EXPECT_GT(distanceBetween(one->transform().position(), other->transform().position()), 0.25f);
}

TEST_F(NavAgentTest, ACrowdGetsThroughANarrowDoorAndNeverLeavesTheMesh) {
  // The walls reach from 0.8 to 10 on both sides and leave a gap of 1.6. After the margin of 0.5
  // on each side, a lane 0.6 wide is left.
  place({1, 1, 9.2f}, {0, 0, 5.4f}, navAreaNotWalkable);
  place({1, 1, 9.2f}, {0, 0, -5.4f}, navAreaNotWalkable);
  build();
  Random random(4);
  std::vector<std::pair<NavAgent*, Vec3>> errands;
  for (int i = 0; i < 16; ++i) {
    // Even and odd agents start on opposite sides and swap them, so two streams meet in the door.
    // Eight share each goal.
    const float side = i % 2 ? 1.0f : -1.0f;
    errands.emplace_back(&agentAt({side * random.floatIn(2, 5), 0, random.floatIn(-4, 4)}),
                         Vec3{side * -6, 0, 3});
    ASSERT_TRUE(errands.back().first->setDestination(errands.back().second));
  }
  for (int frame = 0; frame < 300; ++frame) {
    frames();
    // The small radius makes this a test of whether the agent is still on the mesh.
    for (const auto& [agent, goal] : errands)
      ASSERT_TRUE(Navigation::nearestPoint(agent->transform().position(), 0.02f, {}));
  }
  for (const auto& [agent, goal] : errands) expectNear(agent->transform().position(), goal, 1e-4f);
}

// The mesh's edges are as jagged as its voxels, most of all along what stands at an angle to them.
TEST_F(NavAgentTest, WhoIsSteeredAgainstARockSlidesAlongItAtTheSpeedThatHisDirectionLeavesHim) {
  NavVolume& rock = place({3, 1, 3}, {}, navAreaNotWalkable);
  build();
  for (float turn = 0; turn < 90; turn += 7) {
    rock.transform().setRotation(Quaternion::about(Vec3::up, turn));
    surface->update();
    frames(2);
    const Vec3 along = rock.transform().rotation() * Vec3::forward;
    for (const float angle : {-70.f, -45.f, -20.f, 20.f, 45.f, 70.f}) {
      const Vec3 way = rock.transform().rotation() * (Quaternion::about(Vec3::up, angle) * Vec3::right);
      // The part of the direction that runs along the rock. Dividing by it below also removes its
      // sign, so one check serves both ways: at 20 degrees the share is 0.34 in size, and a speed
      // of 4 must leave at least 1.09 of the ideal 1.37.
      const float share = dot(way, along);
      NavAgent& agent = agentAt(rock.transform().rotation() * Vec3{-2.3f, 0, 0});
      // Ends before the rock's corner at 1.5, where there would be nothing left to slide along.
      while (std::abs(dot(agent.transform().position(), along)) < 1.3f) {
        agent.setVelocity(way * 4);
        frames();
        ASSERT_GT(dot(agent.velocity(), along) / share, 0.8f * 4) << turn << ' ' << angle;
      }
      // The next agent starts at the same spot and must find it free.
      agent.setEnabled(false);
    }
  }
}

TEST_F(NavAgentTest, WhoIsSteeredIntoACornerOfTheRoomStandsStillThere) {
  build();
  NavAgent& agent = agentAt({7, 0, 9});
  const auto steer = [&](int count) {
    for (int i = 0; i < count; ++i) {
      agent.setVelocity({4, 0, 2});
      frames();
    }
  };
  steer(20);
  const Vec3 corner = agent.transform().position();
  expectNear(corner, {9.5f, 0, 9.5f});
  // Pushing on into the corner must not make the agent tremble between the two edges.
  steer(5);
  EXPECT_EQ(agent.transform().position(), corner);
}

}  // namespace
}  // namespace engine
