#pragma once
#include "support/SampleFightTest.h"
#include "support/TestLandmarks.h"

namespace Tessarin {

// A complete automatic fight in the sample game, which starts with a fresh loop: the hero runs in circles and
// shoots, three creatures help him, and enemies of up to twelve kinds attack from all sides. It is a value and not the
// base of a test, so that a test or benchmark can play several fights.
class Brawl : SampleFightTest {
 public:
  struct Options {
    int Enemies = 20;
    std::int64_t Seed = 1;
    bool IsEndless = false;  // Nobody is knocked out, and creatures that have left are summoned again.
  };
  explicit Brawl(const Options& options);

  void PlayFrame();
  std::string Describe();  // Returns the exact position, direction and health of all characters.
  int CountActive();
  using SampleFightTest::SavePicture;

 private:
  void TestBody() override {}

  bool _isEndless;
  TestLandmarks _landmarks;
  Ref<Hero> _hero;
  // Each creature with its latest summon.
  std::vector<std::pair<Ref<AICharacter>, std::optional<Task<>>>> _creatures;
};

}  // namespace Tessarin
