/*
 * Decides, tick by tick, when the stock tasks go on, succeed or fail. An OrderedComposite keeps a
 * position that its base queries through currentChild and canExecute, while the other parents call
 * runChild from onUpdate themselves. Running from a child means that it has to be run again in a
 * later tick.
 */
#include "engine/trees/StockTasks.h"

template struct reflect::Class<engine::stock::Sequence, engine::CompositeTask>;
template struct reflect::Class<engine::stock::Selector, engine::CompositeTask>;
template struct reflect::Class<engine::stock::Parallel, engine::ParentTask>;
template struct reflect::Class<engine::stock::Race, engine::ParentTask>;
template struct reflect::Class<engine::stock::Repeater, engine::DecoratorTask, engine::stock::RepeaterFields>;
template struct reflect::Class<engine::stock::Inverter, engine::DecoratorTask>;
template struct reflect::Class<engine::stock::Succeeder, engine::DecoratorTask>;
template struct reflect::Class<engine::stock::Wait, engine::ActionTask, engine::stock::WaitFields>;
template struct reflect::Class<engine::stock::Idle, engine::ActionTask>;

namespace engine::stock {

// Serves both a fresh start and a conditional abort. Without clearing decided_, canExecute would
// refuse the branch that the abort goes back to.
void OrderedComposite::goOnFrom(int child) {
  child_ = child;
  decided_ = false;
}

void OrderedComposite::childExecuted(TreeStatus status) {
  ++child_;
  decided_ = status == deciding_;
}

TreeStatus Parallel::onUpdate() {
  TreeStatus answer = TreeStatus::Success;
  for (std::size_t child = 0; child < succeeded_.size(); ++child) {
    // Running a child that has finished would start it again, so its success is remembered.
    if (succeeded_[child]) continue;
    const TreeStatus status = runChild(static_cast<int>(child));
    // Children that are still running need no care here: TreeRun ends them together with this
    // task.
    if (status == TreeStatus::Failure) return status;
    if (status == TreeStatus::Running) answer = status;
    succeeded_[child] = status == TreeStatus::Success;
  }
  return answer;
}

TreeStatus Race::onUpdate() {
  for (int child = 0; child < childCount(); ++child)
    if (const TreeStatus status = runChild(child); status != TreeStatus::Running) return status;
  // Without children nothing could ever finish, so an empty race fails at once.
  return childCount() > 0 ? TreeStatus::Running : TreeStatus::Failure;
}

TreeStatus Repeater::onUpdate() {
  const TreeStatus status = runChild(0);
  if (status == TreeStatus::Running) return status;
  ++rounds_;
  // With times at 3, the third finished round makes rounds_ 3 and ends the task. Zero or less sets
  // no limit.
  const bool isDone =
      (times.get() > 0 && rounds_ >= times.get()) || (untilFailure && status == TreeStatus::Failure);
  return isDone ? status : TreeStatus::Running;
}

TreeStatus Inverter::onUpdate() {
  const TreeStatus status = runChild(0);
  return status == TreeStatus::Running ? status : successIf(status == TreeStatus::Failure);
}

TreeStatus Succeeder::onUpdate() {
  return runChild(0) == TreeStatus::Running ? TreeStatus::Running : TreeStatus::Success;
}

TreeStatus Wait::onUpdate() {
  constexpr double rounding = 1e-5;  // Thirty frames of a thirtieth of a second are one second.
  // The check comes before the addition: at 30 frames a second, one second is filled by thirty
  // ticks and the thirty-first succeeds. Zero seconds succeed in the first tick.
  if (waited_ + rounding >= seconds.get()) return TreeStatus::Success;
  waited_ += Loop::delta();
  return TreeStatus::Running;
}

}  // namespace engine::stock
