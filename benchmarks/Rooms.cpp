// Preparing a mission's room, with its objectives, characters and animation clips, may take 0.5 s of
// processor time. During the mission no frame may take more than 10 ms without drawing.
#include <benchmark/benchmark.h>

#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Missions/Interactive/HittableInteractiveObject.h"
#include "support/PlayedMissionTest.h"

namespace Tessarin {
namespace {

class Attempt : PlayedMissionTest {
 public:
  using PlayedMissionTest::Begin;

  // A wave begins with each visit, and the crates around it are shot to pieces.
  void VisitEncounter(std::size_t index) {
    GetHero().ModifyInvincibilityCounter(true);
    const auto& all = GetMonitor().GetEncounters();
    const Vec3 place = all[index % all.size()]->transform().position();
    GetHero().GetMovementBehaviour()->Warp(place);
    for (const auto* crate : FindAllInRoom<HittableInteractiveObject>())
      if (distanceBetween(crate->transform().position(), place) < 8) crate->object().destroy();
  }

  // The hero shoots at whoever is near, and summons whom he can.
  void PlayFrame() {
    GetHero().GetShootingBehaviour()->PressShooting();
    for (int i = 0; i < 3; ++i) static_cast<void>(characters->GetCompanionsController().Spawn(i));
    frames(1, 1.f / 30);
  }

 private:
  void TestBody() override {}
};

void prepareRoom(benchmark::State& state, const char* missionId) {
  for (auto _ : state) {
    state.PauseTiming();
    std::optional<Attempt> attempt(std::in_place);
    state.ResumeTiming();
    attempt->Begin(missionId);
    state.PauseTiming();
    attempt.reset();
    state.ResumeTiming();
  }
}
BENCHMARK_CAPTURE(prepareRoom, Marsh, "Mission_Marsh_02")->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(prepareRoom, Lighthouse, "Mission_Harbour_04")
    ->Iterations(5)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(prepareRoom, Dredge, "Mission_Marsh_04")->Iterations(5)->Unit(benchmark::kMillisecond);

void frameOfAMission(benchmark::State& state) {
  Attempt attempt;
  attempt.Begin("Mission_Marsh_04");
  double slowest = 0;
  int frame = 0;
  for (auto _ : state) {
    if (frame % 300 == 0) attempt.VisitEncounter(static_cast<std::size_t>(frame / 300));
    const auto start = std::chrono::steady_clock::now();
    attempt.PlayFrame();
    const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
    if (++frame > 30) slowest = std::max(slowest, taken.count());
  }
  state.counters["slowestMilliseconds"] = slowest;
}
BENCHMARK(frameOfAMission)->Iterations(1800)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Tessarin
