/*
 * Runs physics frame by frame and reads what a collider heard as one string, such as
 * "+thin+far-thin", so that kind, order and number of contacts are checked together. The fixture's
 * helpers create the colliders. stepHeardBy() runs a frame and then empties the diary it returns,
 * so anything left unread piles up until the next call. Later tests cover sweeps, free flight and
 * a comparison with a search through all pairs.
 */
#include "engine/maths/Random.h"
#include "engine/physics/PhysicsTest.h"

namespace engine {
namespace {

using ContactsTest = PhysicsTest;

TEST_F(ContactsTest, AContactEntersOnceStaysAndExits) {
  wall("wall", {0, 0, 1});  // They touch exactly.
  auto& bullet = shot();
  EXPECT_EQ(stepHeardBy(bullet), "+wall");
  EXPECT_EQ(stepHeardBy(bullet), "=wall");
  // A gap of 0.01 is enough to end the contact.
  bullet.transform().setPosition({0, 0, -0.01f});
  EXPECT_EQ(stepHeardBy(bullet), "-wall");
  EXPECT_EQ(stepHeardBy(bullet), "");
}

TEST_F(ContactsTest, SolidCollidersMeetOnlyWhenBothBodiesAreKinematic) {
  wall("wall", {});
  auto& first = ball("first", {});
  auto& second = ball("second", {});
  // The wall overlaps too, but it has no body and neither side is a trigger, so it isn't heard.
  EXPECT_EQ(stepHeardBy(first), "+second");
  second.body()->kinematic = false;
  // The contact ends without an exit when a body stops being kinematic.
  EXPECT_EQ(stepHeardBy(first), "");
}

TEST_F(ContactsTest, AnyOtherEndThanTheOverlapsIsSilentAndEntersAgainAfterwards) {
  auto& other = ball("other", {});
  auto& bullet = shot();
  // Each entry can end the contact and restore it while the two still overlap. The last one
  // ignores from one side and undoes it from the other, so the setting belongs to the pair.
  const std::pair<const char*, std::function<void(bool)>> switches[] = {
      {"enabled", [&](bool on) { other.setEnabled(on); }},
      {"active", [&](bool on) { other.object().setActive(on); }},
      {"layer", [&](bool on) { other.object().setLayer(on ? movers : elsewhere); }},
      {"reports", [&](bool on) { other.body()->reportsContacts = on; }},
      {"ignored", [&](bool on) { on ? other.ignore(bullet, false) : bullet.ignore(other); }}};
  ASSERT_EQ(stepHeardBy(bullet), "+other");
  for (const auto& [name, turn] : switches) {
    turn(false);
    EXPECT_EQ(stepHeardBy(bullet), "") << name;
    turn(true);
    EXPECT_EQ(stepHeardBy(bullet), "+other") << name;
  }
  other.object().destroy();
  // The destroyed object is still met in this frame and is gone in the next, again without an
  // exit.
  EXPECT_EQ(stepHeardBy(bullet), "=other");
  EXPECT_EQ(stepHeardBy(bullet), "");
}

TEST_F(ContactsTest, AColliderThatComesOutOfItsPoolWithinAFrameEntersAgain) {
  wall("wall", {});
  auto& bullet = shot();
  frames();
  bullet.object().setActive(false);
  bullet.object().setActive(true);
  // The first enter is left from the unread frame. The second shows that switching off and on
  // forgot the old contact, which would otherwise give "=wall".
  EXPECT_EQ(stepHeardBy(bullet), "+wall+wall");
}

TEST_F(ContactsTest, TheBodysObjectHearsOfItsCollidersWhichNeverMeetEachOther) {
  auto& trunk = ball("trunk", {});
  SceneObject& head = trunk.object().addChild("head");
  head.setLayer(movers);
  // At 0.9 the head overlaps the trunk, whose radius is 0.5 as well, but both belong to one body.
  // The shot at 1.5 reaches only the head.
  head.transform().setLocalPosition({0, 0.9f, 0});
  head.add<SphereCollider>().setTrigger(true);
  auto& ownDiary = head.add<ContactDiary>();
  auto& bullet = shot({0, 1.5f, 0});

  EXPECT_EQ(stepHeardBy(trunk), "+shot");
  EXPECT_EQ(ownDiary.heard, "+shot");
  // The shot is told of the collider it touched, not of the body above it.
  EXPECT_EQ(heardBy(bullet), "+head");
}

TEST_F(ContactsTest, BothSidesHearEvenWhenTheFirstSwitchesOffOrFails) {
  auto& bullet = shot();
  auto& first = ball("first", {0.9f, 0, 0});
  auto& second = ball("second", {-0.9f, 0, 0});
  // The first contact switches the shot off and throws. Its partner must still hear of it, the
  // second ball must not, and the error ends up in the log.
  diaryOf(bullet).afterEnter = [&](Collider&) {
    bullet.object().setActive(false);
    throw Error("no such effect");
  };
  EXPECT_EQ(stepHeardBy(first), "+shot");
  EXPECT_EQ(heardBy(second), "");
  log.expect("no such effect");
}

TEST_F(ContactsTest, ASweepReportsWhatItPassesNearestFirst) {
  wall("far", {0, 0, 6});
  wall("thin", {0, 0, 3}).setSize({1, 1, 0.01f});
  // Its side is at x = 0.6, just outside the path of a sphere with radius 0.5.
  wall("beside", {1.1f, 0, 4});
  auto& bullet = shot();
  bullet.body()->sweepTo({0, 0, 6});
  // The thin wall is entered and left within one step, which comparing only start and end would
  // miss. Exits follow after all enters.
  EXPECT_EQ(stepHeardBy(bullet), "+thin+far-thin");
  EXPECT_EQ(bullet.transform().position(), (Vec3{0, 0, 6}));
  EXPECT_EQ(stepHeardBy(bullet), "=far");
}

TEST_F(ContactsTest, ASweepEndsWhereTheMoverIsSwitchedOff) {
  wall("near", {0, 0, 3});
  wall("far", {0, 0, 6});
  auto& bullet = shot();
  diaryOf(bullet).afterEnter = [&](Collider&) { bullet.setEnabled(false); };
  bullet.body()->sweepTo({0, 0, 10});
  EXPECT_EQ(stepHeardBy(bullet), "+near");
  // The wall's face is at 2.5, and the sphere touches it when its centre is 0.5 before that.
  EXPECT_NEAR(bullet.transform().position().z, 2, 0.01);
}

TEST_F(ContactsTest, AShotThatIsFiredAgainDuringItsSweepDoesNotFinishTheOldWay) {
  wall("wall", {0, 0, 3});
  auto& bullet = shot();
  diaryOf(bullet).afterEnter = [&](Collider&) {
    bullet.object().setActive(false);
    bullet.transform().setPosition({20, 0, 0});
    bullet.object().setActive(true);
  };
  bullet.body()->sweepTo({0, 0, 10});
  frames();
  // The sweep must not overwrite the position that was set during its own callback.
  EXPECT_EQ(bullet.transform().position(), (Vec3{20, 0, 0}));
}

TEST_F(ContactsTest, AThrownBodyFollowsItsParabolaAndSpins) {
  Body& body = *shot().body();
  body.kinematic = false;
  body.gravity = true;
  body.velocity = {2, 4.905f, 0};
  body.angularVelocity = {0, toRadians(90), 0};
  // Twenty frames make one second, half of which the body rises: 4.905 - 9.81 / 2 is 0, so it is
  // back at its height with its speed reversed.
  frames(20);
  EXPECT_LT(distanceBetween(body.transform().position(), Vec3{2, 0, 0}), 1e-4);
  EXPECT_NEAR(body.velocity.y, -4.905, 1e-4);
  EXPECT_LT(distanceBetween(body.transform().forward(), Vec3::right), 1e-4);
}

TEST_F(ContactsTest, AFlyingBodyIsSeenToMoveEvenlyBetweenTheSteps) {
  Body& body = *shot().body();
  body.kinematic = false;
  body.velocity = Vec3::right * 30;
  Loop::frame(0.1);
  for (float last = 0; const int frame : {1, 2, 3, 4, 5, 6}) {
    Loop::frame(1.0 / 30);
    const std::vector<Body::Lag> lags = Body::lags();
    // The position moves only in steps, so the lag is added to get what is seen. At 30 per second
    // and 30 frames per second that must grow by 1 per frame.
    const float seen = body.transform().position().x + (lags.empty() ? 0 : lags.front().way.x);
    // The first frame has no earlier position to compare with.
    if (frame > 1) EXPECT_NEAR(seen - last, 1, 1e-3f) << "in frame " << frame;
    last = seen;
  }
}

TEST_F(ContactsTest, APositionThatIsNoNumberTouchesNothing) {
  wall("wall", {});
  auto& bullet = shot({NAN, 0, 0});
  bullet.body()->sweepTo({NAN, 0, 0});
  EXPECT_EQ(stepHeardBy(bullet), "");
}

TEST_F(ContactsTest, TheSearchFindsExactlyThePairsThatOverlap) {
  Random random(3);
  std::vector<SphereCollider*> balls;
  for (int i = 0; i < 60; ++i) {
    balls.push_back(&ball("<" + std::to_string(i) + ">", random.inUnitBall() * 5));
    balls.back()->setRadius(random.floatIn(0.1f, 1.5f));
  }
  frames();
  for (const SphereCollider* one : balls) {
    std::string expected;
    for (const SphereCollider* other : balls) {
      const float apart = distanceBetween(one->transform().position(), other->transform().position());
      // Compares each pair directly, and touching counts as overlap. The names are joined in order
      // of creation, so the search must report in that order too.
      if (one != other && apart <= one->radius() + other->radius()) expected += "+" + other->object().name();
    }
    EXPECT_EQ(heardBy(*one), expected);
  }
}

}  // namespace
}  // namespace engine
