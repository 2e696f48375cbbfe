#include <benchmark/benchmark.h>

#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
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

}  // namespace
}  // namespace Aldoran
