/*
 * Times frames with 10,000 components, the creation and destruction of objects, a world position
 * below four parents, and a search through a tree. The loop and its objects are shared by the
 * whole process, so each benchmark resets the loop before it builds its scene and again when it
 * ends.
 */
#include <benchmark/benchmark.h>

#include "engine/frame/Loop.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

struct Idle : Component {};
struct Mover : Component {
  float time = 0;
  void onUpdate() override { time += Loop::delta(); }
};

template <class T>
void frameWithObjects(benchmark::State& state) {
  Loop::reset();
  for (int i = 0; i < 10'000; ++i) SceneObject::create("object").add<T>();
  // One frame runs before the timing, so work that is done once in a first frame is not measured.
  Loop::frame(0.03);
  for (auto _ : state) Loop::frame(0.03);
  Loop::reset();
}
void frameWith10000Updates(benchmark::State& state) { frameWithObjects<Mover>(state); }
// Idle has no onUpdate() of its own, so the difference from Mover shows what the updates cost.
void frameWith10000IdleComponents(benchmark::State& state) { frameWithObjects<Idle>(state); }
BENCHMARK(frameWith10000Updates)->Unit(benchmark::kMicrosecond);
BENCHMARK(frameWith10000IdleComponents)->Unit(benchmark::kMicrosecond);

void createAndDestroy10000Objects(benchmark::State& state) {
  Loop::reset();
  for (auto _ : state) {
    for (int i = 0; i < 10'000; ++i) SceneObject::create("object").add<Mover>().object().destroy();
    Loop::frame(0.03);
  }
  Loop::reset();
}
BENCHMARK(createAndDestroy10000Objects)->Unit(benchmark::kMillisecond);

void worldPositionFourParentsDeep(benchmark::State& state) {
  Loop::reset();
  SceneObject* object = &SceneObject::create("root");
  for (int i = 0; i < 4; ++i) object = &object->addChild("child");
  for (auto _ : state) benchmark::DoNotOptimize(object->transform().position());
  Loop::reset();
}
BENCHMARK(worldPositionFourParentsDeep);

void findComponentInTree(benchmark::State& state) {
  Loop::reset();
  SceneObject& root = SceneObject::create("root");
  for (int i = 0; i < 100; ++i) root.addChild("child").add<Idle>();
  // No child has a Mover, so the search cannot end early and has to pass all 100.
  for (auto _ : state) benchmark::DoNotOptimize(root.findBelow<Mover>());
  Loop::reset();
}
BENCHMARK(findComponentInTree);

}  // namespace
}  // namespace engine
