#include <benchmark/benchmark.h>

#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/HSM/State.h"
#include "framework/Logger/IAldoranLogger.h"

// What the framework does in every frame.
namespace Aldoran {
namespace {

void findServiceInGrandparent(benchmark::State& state) {
  Loop::reset();
  Boot::Booter::Run(BootStep::PreBoot);
  Resolver::GetInstance<IAldoranLogger>("Net");
  const auto container = Resolver::CreateContainer("session")->CreateChild("screen");
  for (auto _ : state) benchmark::DoNotOptimize(container->GetInstance<IAldoranLogger>("Net"));
  Loop::reset();
}
BENCHMARK(findServiceInGrandparent);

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

}  // namespace
}  // namespace Aldoran
