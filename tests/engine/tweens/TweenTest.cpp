/*
 * Checks tweens by stepping the game loop in frames of fixed length and comparing the animated
 * value with what the elapsed time demands. The fixture holds a scene object as target, a float
 * that tweens reach through a getter and a setter, and a story to which callbacks add words. A
 * test builds a tween, steps, and then reads the value and the story, which shows what callbacks
 * ran and in what order.
 */
#include "engine/scene/SceneObject.h"
#include "engine/tweens/Tweens.h"
#include "support/LoopTest.h"

namespace engine {
namespace {

class TweenTest : public LoopTest {
 protected:
  // The start is no parameter, since the tween reads it through the getter. Linear ease keeps the
  // expected values proportional to time.
  Tween to(float goal, float seconds) {
    return tweenValue<float>(
               object, [this] { return value; }, [this](float next) { value = next; }, goal, seconds)
        .ease(Ease::Linear);
  }
  // The callback keeps the pointer and not a copy of the word, so the word must outlive the tween,
  // as string literals do.
  Tween::Callback note(const char* word) {
    return [this, word] { story += word + std::string(" "); };
  }
  static void step(int count = 1) { frames(count, 0.1); }

  SceneObject& object = SceneObject::create("Target");
  float value = 0;
  std::string story;
};

TEST(EaseTest, EachEaseHasItsShape) {
  const std::pair<Ease, float> atOneQuarter[] = {
      {Ease::Linear, 0.25f},    {Ease::Flash, 0.25f},       {Ease::InSine, 0.0761f},
      {Ease::OutSine, 0.3827f}, {Ease::InOutSine, 0.1464f}, {Ease::InQuad, 0.0625f},
      {Ease::OutQuad, 0.4375f}, {Ease::InOutQuad, 0.125f},  {Ease::InExpo, 0.0055f},
      {Ease::OutExpo, 0.8232f}, {Ease::InOutExpo, 0.0156f}};
  for (const auto& [ease, expected] : atOneQuarter) {
    EXPECT_NEAR(eased(ease, 0.25f), expected, 1e-4) << static_cast<int>(ease);
    EXPECT_EQ(eased(ease, 0), 0);
    EXPECT_EQ(eased(ease, 1), 1);
  }
  // One quarter lies in the first half of an in-out ease, so this checks the second half: 1 - 2 *
  // 0.25 * 0.25 = 0.875.
  EXPECT_NEAR(eased(Ease::InOutQuad, 0.75f), 0.875f, 1e-6);
}

TEST_F(TweenTest, ReadsItsStartAfterTheDelayAndLandsExactlyInGameTime) {
  const Tween tween = to(0.3f, 0.5f).delay(0.15f).onCompleted(note("done"));
  step();
  // After one frame the delay still has 0.05 s to go, so this becomes the start. The next frame
  // spends 0.05 s on the delay and 0.05 s of 0.5 s on the way from 10.3 to 0.3, which gives 9.3.
  value = 10.3f;
  step();
  EXPECT_NEAR(value, 9.3f, 1e-4);
  Loop::timeScale = 0;
  step(10);
  EXPECT_NEAR(value, 9.3f, 1e-4);
  Loop::timeScale = 1;
  step(6);
  // Six more frames pass the end at 0.65 s. The comparison is exact, because the last step must
  // set the goal itself and not a rounded sum.
  EXPECT_EQ(value, 0.3f);
  EXPECT_FALSE(tween.active());
  EXPECT_EQ(story, "done ");
}

TEST_F(TweenTest, KillingKeepsTheValueAndCompletingJumpsToTheEnd) {
  Tween tween = to(10, 1).onCompleted(note("done")).onKilled(note("killed"));
  step(2);
  tween.kill();
  // Completing a killed tween does nothing: the value stays at 2, where two of ten frames left it,
  // and "done" is not told.
  tween.complete();
  step(10);
  EXPECT_NEAR(value, 2, 1e-4);

  // The callback replaces the very tween that is completing, so complete() must bear its handle
  // being reassigned. Completing skips the delay of 3 s and does not count as a kill.
  tween = to(5, 1).delay(3).onKilled(note("killed")).onCompleted([&] { tween = to(6, 0.1f); });
  tween.complete();
  EXPECT_EQ(value, 5);
  step();
  EXPECT_EQ(value, 6);
  EXPECT_EQ(story, "killed ");
}

TEST_F(TweenTest, EndsSilentlyWithItsTargetAndAloneAfterAnError) {
  SceneObject& other = SceneObject::create("Other");
  const Tween orphan = tweenPosition(other.transform(), {1, 0, 0}, 0.3f).onCompleted(note("done"));
  // The error ends this tween but not the loop: the scaling of the same object still reaches its
  // goal.
  const Tween faulty = to(1, 1).onUpdated([] { throw StateError("out of order"); });
  tweenScale(object.transform(), {2, 2, 2}, 0.3f);
  other.destroy();
  log.expect("out of order");
  step(4);
  EXPECT_FALSE(orphan.active());
  EXPECT_FALSE(faulty.active());
  EXPECT_EQ(story, "");
  EXPECT_EQ(object.transform().localScale(), (Vec3{2, 2, 2}));
}

TEST_F(TweenTest, ASequenceHandsLeftOverTimeToItsNextPart) {
  Tween::sequence(object)
      .appendCall(note("first"))
      .append(to(10, 0.15f))
      .appendPause(0.1f)
      .appendCall(note("second"))
      .append(to(0, 0.2f))
      .onCompleted(note("done"));
  // The first 0.2 s cover the move of 0.15 s and half of the pause. The third frame ends the pause
  // with its first 0.05 s and gives the other 0.05 s to the move of 0.2 s, a quarter of the way
  // from 10 to 0, hence 7.5.
  step(2);
  EXPECT_EQ(value, 10);
  EXPECT_EQ(story, "first ");
  step();
  EXPECT_NEAR(value, 7.5f, 1e-3);
  step(2);
  EXPECT_EQ(value, 0);
  EXPECT_EQ(story, "first second done ");
}

TEST_F(TweenTest, ASequenceThatIsCutShortSkipsItsCalls) {
  const auto make = [this] {
    return Tween::sequence(object)
        .append(to(10, 1))
        .appendCall(note("call"))
        .append(to(3, 1).onCompleted(note("last")).onKilled(note("killed")));
  };
  // Completing sets the goal of the last part and runs that part's onCompleted, but not the call
  // in between. Killing tells the last part too, although it has not begun.
  make().complete();
  EXPECT_EQ(value, 3);
  make().kill();
  step(30);
  EXPECT_EQ(value, 3);
  EXPECT_EQ(story, "last killed ");
}

TEST_F(TweenTest, OneCoordinateLeavesTheOthersFreeAndACurveMayOvershoot) {
  // Halfway through, the curve gives 1.2, so y is 1.2 * 10 = 12 before it comes back to 10.
  tweenLocalCoordinate(object.transform(), &Vec3::y, 10, 0.2f).ease(Curve{{{0, 0}, {0.5f, 1.2f}, {1, 1}}});
  step();
  EXPECT_NEAR(object.transform().localPosition().y, 12, 1e-3);
  // Moving x in the middle of the tween must last, so the tween may write nothing but y.
  object.transform().setLocalPosition({4, 0, 0});
  step();
  EXPECT_EQ(object.transform().localPosition(), (Vec3{4, 10, 0}));
}

TEST_F(TweenTest, APathIsTravelledEvenlyThroughItsPoints) {
  Transform& moved = object.addChild("Moved").transform();
  // The parent's offset tells local from world positions: the path ends at 10 locally, which is
  // 110 in the world.
  object.transform().setPosition({100, 0, 0});
  tweenLocalPath(moved, {{0, 0, 0}, {2, 2, 0}, {10, 0, 0}}, 2).ease(Ease::Linear);
  std::vector<float> strides;
  float nearest = 100;
  for (int frame = 0; frame < 40; ++frame) {
    const Vec3 before = moved.localPosition();
    frames(1, 0.05);
    strides.push_back(distanceBetween(before, moved.localPosition()));
    nearest = std::min(nearest, distanceBetween(moved.localPosition(), {2, 2, 0}));
  }
  // The middle point must be passed closely, and the longest stride may exceed the shortest by
  // less than 15 percent, although the two legs differ in length.
  EXPECT_LT(nearest, 0.15f);
  EXPECT_LT(std::ranges::max(strides), 1.15f * std::ranges::min(strides));
  EXPECT_EQ(moved.localPosition(), (Vec3{10, 0, 0}));

  // A path without points leaves the object where it is, even when completed with a duration of 0.
  tweenPath(moved, {}, 0).complete();
  EXPECT_EQ(moved.position(), (Vec3{110, 0, 0}));
}

}  // namespace
}  // namespace engine
