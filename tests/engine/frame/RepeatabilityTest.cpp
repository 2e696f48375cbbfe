/*
 * Runs a physics scene with navigating agents several times and compares the runs as text, to show
 * that equal seeds give equal results. A second test follows the rhythm of fixed steps over 90
 * seconds, where rounding errors would have time to add up.
 */
#include <fmt/format.h>

#include "engine/maths/Random.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/navigation/NavVolume.h"
#include "engine/physics/PhysicsTest.h"

namespace engine {
namespace {

class RepeatabilityTest : public PhysicsTest {
 protected:
  // Agents run errands across each other. The record has every contact, and the exact places at the end.
  static std::string runCrowd(int seed) {
    Loop::reset();
    Random random(seed);
    // Braces evaluate their values from left to right, so x is drawn before z with every compiler.
    const auto somewhere = [&] { return Vec3{random.floatIn(-3, 3), 0, random.floatIn(-3, 3)}; };
    auto& floor = SceneObject::create("floor").add<NavVolume>();
    floor.size = {8, 1, 8};
    floor.ground = true;
    floor.object().add<NavSurface>();

    std::vector<NavAgent*> crowd;
    for (int i = 0; i < 8; ++i) {
      SceneObject& object = ball("", somewhere()).object();
      object.setName(std::to_string(object.id()));
      crowd.push_back(&object.add<NavAgent>());
    }
    for (int frame = 0; frame < 90; ++frame) {
      for (NavAgent* agent : crowd)
        if (!agent->hasPath()) agent->setDestination(somewhere());
      frames(1, 1 / 30.0);
    }
    // The cosmetic generator is part of the record too, so its state must also start afresh in
    // each run.
    std::string record = std::to_string(Random::cosmetic().fraction());
    for (const NavAgent* agent : crowd) {
      const Vec3 end = agent->transform().position();
      // The format a writes a float exactly, so a difference in the last bit changes the record.
      record += fmt::format("\n{} at {:a} {:a}", heardBy(*agent), end.x, end.z);
    }
    return record;
  }
};

TEST_F(RepeatabilityTest, TheSameSeedGivesTheSameRunWhateverRanBefore) {
  const std::string first = runCrowd(1);
  EXPECT_NE(first.find('+'), std::string::npos) << "they never met";
  // This run also stands between the two with seed 1, so leftovers of it would show in the next
  // check.
  EXPECT_NE(runCrowd(2), first);
  EXPECT_EQ(runCrowd(1), first);
}

TEST_F(RepeatabilityTest, FixedStepsKeepTheirPatternForMinutes) {
  struct StepCounter : Component {
    int steps = 0;
    void onFixedStep() override { ++steps; }
  };
  const auto& counter = SceneObject::create("counter").add<StepCounter>();
  for (int tenths = 1; tenths <= 900; ++tenths) {
    frames(3, 1 / 30.0);
    // Three frames of 1/30 are 0.1 seconds, or two steps of 0.05. Checking at every tenth catches
    // a step that comes one frame early or late, which the total would hide.
    ASSERT_EQ(counter.steps, 2 * tenths);
  }
}

}  // namespace
}  // namespace engine
