// A frame of a complete fight with the sample game's characters, behaviour trees and widgets, without
// drawing. To run at 100 times real time, it may take 333 microseconds.
#include "support/Brawl.h"

#include <benchmark/benchmark.h>

namespace Tessarin {

// A minute with the hero, three creatures and the given number of enemies.
void frameOfABrawl(benchmark::State& state) {
  Brawl brawl({.Enemies = static_cast<int>(state.range()), .IsEndless = true});
  for (int frame = 0; frame < 150; ++frame) brawl.PlayFrame();  // All have arrived, and the pools are warm.
  for (auto _ : state) brawl.PlayFrame();
  state.counters["characters"] = brawl.CountActive();
  brawl.SavePicture("Brawl" + std::to_string(state.range()));
}
BENCHMARK(frameOfABrawl)->Arg(20)->Arg(40)->Arg(80)->Iterations(1800)->Unit(benchmark::kMicrosecond);

}  // namespace Tessarin
