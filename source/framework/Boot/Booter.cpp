#include "framework/Boot/Booter.h"

#include "framework/ReflectionCache/ReflectionCache.h"

namespace Aldoran::Boot {

namespace {

const LoopHook atStartUp(LoopPlace::StartUpBoot, [] { Booter::Run(BootStep::PostBoot); });

}  // namespace

void Booter::Run(BootStep lastStep) {
  std::multimap<std::pair<BootStep, int>, void (*)()> methods;  // equal ones stay in their order
  for (const auto& [marker, call] : ReflectionCache::GetMethods<BootMethod>())
    if (marker.step <= lastStep) methods.emplace(std::pair(marker.step, marker.order), call);
  for (const auto& [place, call] : methods) call();
}

}  // namespace Aldoran::Boot
