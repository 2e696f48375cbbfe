#include <benchmark/benchmark.h>

#include "engine/scene/SceneObject.h"
#include "engine/trees/TreeRunner.h"

namespace engine::treebenchmark {

class IsCalm : public ConditionalTask {};

// The tree of an enemy during an attack, with tasks that do nothing: four levels deep, with two conditionals
// that are evaluated again in each tick.
constexpr std::string_view enemyTree = R"({"root": {"Selector": [
    {"Sequence": [{"Inverter": ["IsCalm"]}, "Idle"], "abort": "LowerPriority"},
    {"Sequence": ["IsCalm", {"Selector": [{"Sequence": ["IsCalm", "Idle"]}, "Idle"]}], "abort": "Self"},
    "Idle"]}})";

BehaviorTree& makeEnemyTree() {
  auto& tree = Asset::create<BehaviorTree>("enemy");
  reflect::fillFields(tree, Json::parse(enemyTree));
  return tree;
}

void tickOfOneTree(benchmark::State& state) {
  constexpr int runners = 200;
  Loop::reset();
  BehaviorTree& tree = makeEnemyTree();
  for (int i = 0; i < runners; ++i) {
    auto& runner = SceneObject::create("enemy").add<TreeRunner>();
    runner.tree = &tree;
    runner.start();
  }
  while (state.KeepRunningBatch(runners)) Loop::frame(1 / 30.0);
  Loop::reset();
}
BENCHMARK(tickOfOneTree);

void copyATree(benchmark::State& state) {
  Loop::reset();
  const BehaviorTree& tree = makeEnemyTree();
  for (auto _ : state) benchmark::DoNotOptimize(tree.instantiate());
  Loop::reset();
}
BENCHMARK(copyATree)->Unit(benchmark::kMicrosecond);

}  // namespace engine::treebenchmark

template struct reflect::Class<engine::treebenchmark::IsCalm, engine::ConditionalTask>;
