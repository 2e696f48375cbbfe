/*
 * Measures a lookup of a named service through nested containers, an update of nested states, and
 * the dispatch of an update to many listeners. Each benchmark prepares its objects first and
 * repeats a single call in the loop.
 */
#include <benchmark/benchmark.h>

#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/HSM/State.h"
#include "framework/Lifecycle/LifecycleDispatcher.h"
#include "framework/Logger/IAldoranLogger.h"

// Calls of the framework that happen in each frame.
namespace Aldoran {
namespace {

void findServiceInGrandparent(benchmark::State& state) {
  Loop::reset();
  Boot::Booter::Run(BootStep::PreBoot);
  // Asked for once beforehand, so that a first creation doesn't fall into the measured time.
  Resolver::GetInstance<IAldoranLogger>("Net");
  const auto container = Resolver::CreateContainer("session")->CreateChild("screen");
  for (auto _ : state) benchmark::DoNotOptimize(container->GetInstance<IAldoranLogger>("Net"));
  Loop::reset();
}
BENCHMARK(findServiceInGrandparent);

// Each level names the next one as its inner state: 1 enters 2, 2 enters 3, and 3 enters 4. The
// specialisation for 4 has no transition and ends the chain, which would otherwise instantiate
// templates without end.
template <int Depth>
class Nested : public State {
  Transition GetTransition() override { return _next; }
  void Update(float deltaTime) override { _time += deltaTime; }
  Transition _next = Transition::InnerEntry<Nested<Depth + 1>>("argument");
  float _time = 0;
};
template <>
class Nested<4> : public State {};

void frameOfStatesFourDeep(benchmark::State& state) {
  const auto machine = std::make_shared<StateMachine>();
  machine->Init<Nested<1>>();
  for (auto _ : state) machine->Update(0.03f);
}
BENCHMARK(frameOfStatesFourDeep);

struct Counter : Service, IUpdateListener {
  void OnUpdate(float) override { ++updates; }
  int updates = 0;
};
void dispatchUpdateTo100Listeners(benchmark::State& state) {
  LifecycleDispatcher dispatcher;
  std::vector<std::shared_ptr<Counter>> listeners(100);
  for (auto& listener : listeners) {
    listener = std::make_shared<Counter>();
    dispatcher.Register(listener.get());
  }
  for (auto _ : state) dispatcher.DispatchUpdate(0.03f);
  // Uses a counter, so that the updates count as needed.
  benchmark::DoNotOptimize(listeners.front()->updates);
}
BENCHMARK(dispatchUpdateTo100Listeners);

}  // namespace
}  // namespace Aldoran
