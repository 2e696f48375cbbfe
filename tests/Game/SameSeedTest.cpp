/*
 * Checks that a fight depends on nothing but its options, by recording a description of each frame
 * and comparing two runs with the same seed.
 */
#include "support/Brawl.h"

namespace Tessarin {
namespace {

std::vector<std::string> RecordBrawl(const Brawl::Options& options, int frames) {
  Brawl brawl(options);
  std::vector<std::string> record;
  while (std::ssize(record) < frames) {
    brawl.PlayFrame();
    record.push_back(brawl.Describe());
  }
  return record;
}

TEST(SameSeedTest, GivesTheSameFightFrameByFrameAlsoAfterAnotherFight) {
  constexpr int kFrames = 240;
  const auto first = RecordBrawl({.Enemies = 12, .Seed = 5}, kFrames);
  // Played in between, so that state left behind by one fight would show in the next.
  const auto other = RecordBrawl({.Enemies = 12, .Seed = 6}, kFrames / 4);
  const auto again = RecordBrawl({.Enemies = 12, .Seed = 5}, kFrames);

  EXPECT_NE(first[other.size() - 1], other.back());
  // Once a fight stood still, equal frames would prove little.
  EXPECT_NE(first[kFrames - 2], first.back()) << "the fight is still going on";
  for (std::size_t frame = 0; frame < first.size(); ++frame)
    ASSERT_EQ(first[frame], again[frame]) << "frame " << frame;
}

}  // namespace
}  // namespace Tessarin
