#pragma once
#include "support/SampleFightTest.h"
#include "support/TestLandmarks.h"

namespace Tessarin {

// A whole fight of the sample game that runs by itself, from a fresh loop: the hero circles and shoots, three
// creatures help him, and enemies of all kinds, taken in turn, attack from around them. It is no base of tests but a
// value, so that a test can play several one after the other, and a benchmark one.
class Brawl : SampleFightTest {
 public:
  struct Options {
    int Enemies = 20;
    std::int64_t Seed = 1;
    bool IsEndless = false;  // Nobody is knocked out, and a creature that has left is summoned again.
  };
  explicit Brawl(const Options& options);

  void PlayFrame();
  std::string Describe();  // The exact place, direction and health of everybody.
  int CountActive();
  using SampleFightTest::SavePicture;

 private:
  void TestBody() override {}

  bool _isEndless;
  TestLandmarks _landmarks;
  Ref<Hero> _hero;
  // Each with its latest summoning.
  std::vector<std::pair<Ref<AICharacter>, std::optional<Task<>>>> _creatures;
};

}  // namespace Tessarin
