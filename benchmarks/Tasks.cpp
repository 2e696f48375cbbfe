/*
 * Starts 10,000 routines or tasks that never finish and times the frames of the loop that carry
 * them. They have to outlast the measurement, or later iterations would have less to do. Further
 * benchmarks time the await of finished tasks, an event with eight listeners, and the reading of
 * objects through references.
 */
#include <benchmark/benchmark.h>

#include <random>

#include "engine/core/Event.h"
#include "engine/frame/Loop.h"
#include "engine/tasks/Routine.h"

// Operations that happen many times in each frame. The time includes the loop.
namespace engine {
namespace {

constexpr int count = 10'000;

Steps everyFrame() {
  for (;;) co_yield frame;
}
Steps nested(int depth) {
  // nested(3) yields nested(2), and so on down to nested(0), which never ends. Each routine is
  // thus a chain of four, and the outer three stay at this line.
  if (depth > 0) co_yield nested(depth - 1);
  for (;;) co_yield frame;
}
Steps longWait() { co_yield seconds(1e9); }
Steps condition(int number) {
  // The numbers run from 0 to 9999, so this is never true and the routine keeps waiting.
  co_yield until([number] { return number < 0; });
}

template <class Make>
void stepRoutines(benchmark::State& state, Make make) {
  Loop::reset();
  for (int i = 0; i < count; ++i) Routine::start(make(i));
  for (auto _ : state) Loop::frame(0.033);
  Loop::reset();
}
BENCHMARK_CAPTURE(stepRoutines, everyFrame, [](int) { return everyFrame(); })->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(stepRoutines, nested, [](int) { return nested(3); })->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(stepRoutines, longWait, [](int) { return longWait(); })->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(stepRoutines, condition, [](int i) { return condition(i); })->Unit(benchmark::kMicrosecond);

Task<> awaitEveryFrame() {
  for (;;) co_await nextFrame();
}
void resumeTasks(benchmark::State& state) {
  Loop::reset();
  for (int i = 0; i < count; ++i) forget(awaitEveryFrame());
  for (auto _ : state) Loop::frame(0.033);
  Loop::reset();
}
BENCHMARK(resumeTasks)->Unit(benchmark::kMicrosecond);

Task<int> atOnce(int value) { co_return value; }
Task<int> awaitMany(int times) {
  int sum = 0;
  for (int i = 0; i < times; ++i) sum += co_await atOnce(i);
  co_return sum;
}
void awaitWhatIsReady(benchmark::State& state) {
  constexpr int times = 1000;
  for (auto _ : state) benchmark::DoNotOptimize(awaitMany(times).result());
  // Each iteration awaits 1000 tasks, so the rate is per await and not per call of awaitMany().
  state.SetItemsProcessed(state.iterations() * times);
}
BENCHMARK(awaitWhatIsReady);

struct Listener : Tracked {
  int sum = 0;
  void hear(int value) { sum += value; }
};
void callEvent(benchmark::State& state) {
  Event<int> event;
  std::array<Listener, 8> listeners;
  for (Listener& listener : listeners) event.add(&listener, &Listener::hear);
  for (auto _ : state) event(1);
  benchmark::DoNotOptimize(listeners[0].sum);
}
BENCHMARK(callEvent);

struct Body : Tracked {
  float height = 1;
  std::array<char, 200> rest{};
};
void followRef(benchmark::State& state) {
  std::vector<std::unique_ptr<Body>> bodies(static_cast<std::size_t>(state.range(0)));
  for (auto& body : bodies) body = std::make_unique<Body>();
  std::mt19937 random(1);
  std::vector<Ref<Body>> refs(count);
  // The fixed seed gives the same order in each run. With 100 bodies many refs share one; 20,000
  // bodies fill more than 4 MB, so the reads are spread over far more memory.
  for (auto& ref : refs) ref = bodies[random() % bodies.size()].get();
  for (auto _ : state) {
    float sum = 0;
    for (const auto& ref : refs) sum += ref->height;
    benchmark::DoNotOptimize(sum);
  }
  state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(followRef)->Arg(100)->Arg(20'000);

}  // namespace
}  // namespace engine
