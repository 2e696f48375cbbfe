/*
 * Manages the children of a task and steps them through the present run. A composite repeats one
 * cycle: it asks which child is next, steps it, notes the status and tells the subclass, until a
 * child is still running or none can be chosen. The functions that change children refuse to do so
 * while run_ is set, which keeps a remembered index valid.
 */
#include "engine/trees/ParentTask.h"

#include "engine/trees/TreeRun.h"

template struct reflect::Class<engine::ParentTask, engine::TreeTask>;
template struct reflect::Class<engine::DecoratorTask, engine::ParentTask>;
template struct reflect::Class<engine::CompositeTask, engine::ParentTask, engine::CompositeTaskFields>;

namespace engine {

void ParentTask::checkNewChild(int index, const TreeTask* child) const {
  if (index < 0 || !child) throw ArgumentError("a task's new child needs a task and an index of 0 or more");
  if (run_) throw StateError("a tree has to be stopped before it gets other tasks");
}

void ParentTask::insertChild(int index, std::shared_ptr<TreeTask> child) {
  checkNewChild(index, child.get());
  // An index past the end is cut to the count: 9 among 2 children inserts at 2.
  children_.insert(children_.begin() + std::min(index, childCount()), std::move(child));
}

void ParentTask::replaceOrAppendChild(int index, std::shared_ptr<TreeTask> child) {
  if (index >= childCount()) return insertChild(index, std::move(child));
  checkNewChild(index, child.get());
  children_[static_cast<std::size_t>(index)] = std::move(child);
}

// There is no tree any more when a child has stopped it earlier in this update.
TreeStatus ParentTask::runChild(int index) {
  return run_ ? run_->step(*children_.at(static_cast<std::size_t>(index))) : TreeStatus::Running;
}

void CompositeTask::prepare() {
  runningChild_.reset();
  lastStatus_.reset();
}

TreeStatus CompositeTask::onUpdate() {
  std::optional<int> finished;
  // A running child is resumed without asking canExecute() or currentChild() again.
  while (runningChild_ || canExecute()) {
    const int child = runningChild_ ? *runningChild_ : currentChild();
    if (child < 0 || child >= childCount()) break;
    // finished starts empty in each call, so the same index can run again in the next tick.
    if (child == finished) return TreeStatus::Running;
    runningChild_ = child;
    const TreeStatus status = runChild(child);
    if (status == TreeStatus::Running) return status;
    // Cleared so that the next round asks canExecute(), which by default says no once lastStatus_
    // is set.
    finished = std::exchange(runningChild_, std::nullopt);
    lastStatus_ = status;
    childExecuted(status);
  }
  // Without children, index 0 is already out of range, and the result is Failure.
  return lastStatus_.value_or(TreeStatus::Failure);
}

}  // namespace engine
