// A launch after the first one may take 0.5 s of processor time, from the start of the program to the open
// map. This includes the local backend.
#include <benchmark/benchmark.h>
#include <sys/resource.h>

#include <cstdlib>

#include "support/TemporaryFolder.h"

namespace {

double secondsOfPrograms() {
  rusage all;
  getrusage(RUSAGE_CHILDREN, &all);
  const auto seconds = [](const timeval& time) {
    return static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_usec);
  };
  return seconds(all.ru_utime) + seconds(all.ru_stime);
}

void laterLaunch(benchmark::State& state) {
  const engine::TemporaryFolder folder;
  const std::string launch =
      "TESSARIN_DATA=" + (folder / "device") + " build/player/tessarin --fast >/dev/null 2>&1";
  if (std::system(launch.c_str()) != 0) return state.SkipWithError("the first launch fails");
  for (auto _ : state) {
    const double before = secondsOfPrograms();
    if (std::system(launch.c_str()) != 0) return state.SkipWithError("the launch fails");
    state.SetIterationTime(secondsOfPrograms() - before);
  }
}
BENCHMARK(laterLaunch)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
