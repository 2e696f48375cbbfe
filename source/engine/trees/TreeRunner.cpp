#include "engine/trees/TreeRunner.h"

#include "engine/scene/EnabledList.h"

template struct reflect::Class<engine::TreeRunner, engine::Component, engine::TreeRunnerFields>;

namespace engine {
namespace {

EnabledList<TreeRunner> enabledRunners;

}  // namespace

// Some tasks turn or count in each tick whatever its length, so there must be no ticks during a pause.
const LoopHook TreeRunner::tickAll_(LoopPlace::BehaviourTrees, [] {
  if (Loop::delta() > 0) enabledRunners.forEach(&TreeRunner::tick);
});

void TreeRunner::setInstance(std::shared_ptr<TreeInstance> instance) {
  stop();
  savedValues_.reset();
  instance_ = std::move(instance);
}

const std::shared_ptr<TreeInstance>& TreeRunner::instance() {
  static const std::shared_ptr<TreeInstance> none;
  if (!instance_ && tree) instance_ = tree->instantiate();
  return instance_ ? *instance_ : none;
}

TreeVariables& TreeRunner::variables() { return instance() ? instance()->variables() : noVariables_; }

void TreeRunner::start() {
  if (!activeAndEnabled() || !instance()) return;
  if (run_.isStarted()) return run_.setPaused(false);
  if (!savedValues_) saveValues();
  run_.start(instance()->root(), *this);
}

// Restores the values here and not at the next start, because code sets some of them between the two.
void TreeRunner::stop() {
  if (!run_.isStarted()) return;
  run_.stop();
  resetValues();
}

void TreeRunner::resetValues() {
  if (resetsOnRestart && savedValues_)
    for (const SavedValue& saved : *savedValues_) saved.variable->assign(*saved.first);
}

// Called at the first start at the latest, so that the values that code has set while it built the tree are
// included.
void TreeRunner::saveValues() {
  if (!instance()) return;
  savedValues_.emplace();
  for (const TreeVariables* table : TreeRun::variablesBelow(*instance()->root()))
    for (const auto& entry : table->entries())
      savedValues_->push_back({entry.variable, entry.variable->copy()});
}

void TreeRunner::onEnabled() {
  enabledRunners.add(*this);
  if (startsWhenEnabled || isPaused()) start();
}

void TreeRunner::onDisabled() {
  enabledRunners.remove(*this);
  pausesWhenDisabled ? pause() : stop();
}

void TreeRunner::tick() {
  if (!run_.isStarted() || run_.isPaused()) return;
  if (run_.tick() != TreeStatus::Running && !repeats) stop();
}

}  // namespace engine
