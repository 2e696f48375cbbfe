/*
 * Drives the tasks of one tree. A tick first asks the watched conditionals again, which may abort
 * running branches, and then steps the root; parent tasks come back to step for their children. A
 * step begins a task if necessary, updates it and ends it once it has a result. Callbacks may
 * pause or stop the tree at any point, so the code checks halted_ and running_ again after them.
 */
#include "engine/trees/TreeRun.h"

#include "engine/core/TypeName.h"
#include "engine/scene/SceneObject.h"
#include "engine/trees/ParentTask.h"

namespace engine {
namespace {

template <class Visit>
void forEachTask(TreeTask& task, Visit visit) {
  // Parents come before their children, so onAwake, onPause and onBehaviorComplete reach them in
  // that order.
  visit(task);
  for (const auto& child : task.children()) forEachTask(*child, visit);
}

bool abortsSelf(Abort abort) { return abort == Abort::Self || abort == Abort::Both; }
bool abortsLowerPriority(Abort abort) { return abort == Abort::LowerPriority || abort == Abort::Both; }

}  // namespace

// Returns false when the callback has thrown.
template <class Callback>
bool TreeRun::call(const TreeTask& task, const char* name, Callback callback) {
  try {
    callback();
    return true;
  } catch (...) {
    // The owner may be gone by now, and object() would then throw inside this handler.
    const std::string object = task.owner_ ? task.object().name() : "";
    logError(std::current_exception(), typeName(typeid(task)) + "::" + name + " of \"" + object + "\" failed",
             task.owner_.get());
    return false;
  }
}

// ---- The whole tree

void TreeRun::start(std::shared_ptr<TreeTask> root, Component& owner) {
  root_ = root;
  paused_ = false;
  root->parent_ = root->composite_ = nullptr;
  place(*root, owner);
  forEachTask(*root, [this](TreeTask& task) {
    // An earlier onAwake may have stopped the tree; the remaining tasks are then not woken.
    if (isStarted()) call(task, "onAwake", [&] { task.onAwake(); });
  });
}

void TreeRun::place(TreeTask& task, Component& owner) {
  task.owner_ = &owner;
  task.run_ = this;
  task.isConditional_ = dynamic_cast<ConditionalTask*>(&task) != nullptr;
  const bool isDecorator = dynamic_cast<DecoratorTask*>(&task) != nullptr;
  auto* composite = dynamic_cast<CompositeTask*>(&task);
  for (int index = 0; const auto& child : task.children_) {
    child->parent_ = &task;
    // Decorators are transparent: in a Selector with an Inverter around a conditional as its first
    // child, the conditional gets the Selector as its composite and branch 0. Directly below a
    // parent that is neither composite nor decorator, such as Parallel, composite_ is null and
    // conditionals aren't watched.
    child->composite_ = isDecorator ? task.composite_ : composite;
    child->branch_ = isDecorator ? task.branch_ : index++;
    place(*child, owner);
  }
}

void TreeRun::setPaused(bool paused) {
  const auto root = root_;
  if (!root || std::exchange(paused_, paused) == paused) return;
  // Cuts short a tick in progress if a callback made this call. Outside a tick it does no harm, as
  // the next tick clears it.
  halted_ = true;
  forEachTask(*root, [paused](TreeTask& task) { call(task, "onPause", [&] { task.onPause(paused); }); });
}

void TreeRun::stop() {
  // Emptied before any callback, so that a nested stop() returns at once. The local pointer keeps
  // the tasks alive until the end.
  const auto root = std::exchange(root_, nullptr);
  if (!root) return;
  halted_ = true;
  paused_ = false;
  watches_.clear();
  forEachTask(*root, [](TreeTask& task) { task.run_ = nullptr; });
  // All running tasks get onEnd before the first task gets onBehaviorComplete.
  end(*root);
  forEachTask(*root,
              [](TreeTask& task) { call(task, "onBehaviorComplete", [&] { task.onBehaviorComplete(); }); });
}

TreeStatus TreeRun::tick() {
  const auto root = root_;  // A task may stop the tree and let go of it.
  halted_ = false;
  // Asked before the step, so that an aborted composite goes on from the changed branch within the
  // same tick.
  askWatchesAgain();
  return step(*root);
}

std::vector<TreeVariables*> TreeRun::variablesBelow(TreeTask& root) {
  std::vector<TreeVariables*> tables;
  forEachTask(root, [&](const TreeTask& task) {
    // An inserted instance brings a table of its own, while tasks of one instance share theirs.
    if (task.variables_ && !std::ranges::count(tables, task.variables_.get()))
      tables.push_back(task.variables_.get());
  });
  return tables;
}

// ---- One task

TreeStatus TreeRun::step(TreeTask& task) {
  if (halted_) return TreeStatus::Running;
  // When onStart throws, onUpdate is skipped and the task fails. It still gets its onEnd below,
  // since begin has already marked it as running.
  const bool started = task.running_ || begin(task);
  if (started && halted_) return TreeStatus::Running;
  const TreeStatus status = started ? update(task) : TreeStatus::Failure;
  if (status == TreeStatus::Running || !task.running_)
    return TreeStatus::Running;  // A callback that stopped the tree has ended the task.

  if (task.isConditional_) watch(task, status);
  // Must come before end, which removes the watches that still belong to this task.
  if (!task.children_.empty()) handWatchesUp(task);
  end(task);
  return status;
}

bool TreeRun::begin(TreeTask& task) {
  // A repeater starts a branch again whose conditionals are still watched from the last round.
  if (task.isConditional_ || !task.children_.empty())
    std::erase_if(watches_, [&](const Watch& watch) {
      // Climbs from the watched conditional to the root; meeting the task on the way means that
      // the watch lies in the branch that starts again.
      const TreeTask* above = watch.conditional;
      while (above && above != &task) above = above->parent_;
      return above != nullptr;
    });
  // Set before onStart, so that a stop from inside it ends this task too.
  task.running_ = true;
  task.prepare();
  return call(task, "onStart", [&] { task.onStart(); });
}

TreeStatus TreeRun::update(TreeTask& task) {
  // Stays Failure when onUpdate throws.
  TreeStatus status = TreeStatus::Failure;
  call(task, "onUpdate", [&] { status = task.onUpdate(); });
  return status == TreeStatus::Inactive ? TreeStatus::Failure : status;
}

void TreeRun::end(TreeTask& task) {
  // The flag is cleared first, so one start leads to one onEnd, even if a callback stops the tree
  // meanwhile.
  if (!std::exchange(task.running_, false)) return;
  if (!task.children_.empty()) {
    for (const auto& child : task.children_) end(*child);
    // Watches that were handed up now name a higher composite and survive this.
    std::erase_if(watches_, [&](const Watch& watch) { return watch.composite == &task; });
  }
  call(task, "onEnd", [&] { task.onEnd(); });
}

// ---- Conditional aborts

void TreeRun::watch(TreeTask& conditional, TreeStatus answer) {
  CompositeTask* composite = conditional.composite_;
  if (!composite || composite->abort == Abort::None) return;
  // Growing numbers keep the list sorted, which the search in askWatchesAgain needs.
  watches_.push_back(
      {++lastWatch_, &conditional, answer, composite, conditional.branch_, abortsSelf(composite->abort)});
}

void TreeRun::handWatchesUp(const TreeTask& finished) {
  if (!finished.composite_) return;
  for (Watch& watch : watches_) {
    // Take a Selector whose branch 0 is a Sequence that aborts lower priorities. When its
    // conditional fails, the watch moves to the Selector with branch 0 and is armed, so a later
    // success can interrupt branch 1. To rise another level, the Selector needs such an abort
    // option too.
    if (watch.composite != &finished || !abortsLowerPriority(watch.composite->abort)) continue;
    watch.composite = finished.composite_;
    watch.branch = finished.branch_;
    watch.armed = true;
  }
}

// An abort removes watches, so this loop finds them by their numbers.
void TreeRun::askWatchesAgain() {
  for (auto next = watches_.begin(); next != watches_.end() && !halted_;) {
    // A copy, because the callbacks and the abort below may change the list.
    const Watch watch = *next;
    // The composite is checked after the update, which may itself have stopped the tree.
    if (watch.armed && update(*watch.conditional) != watch.answer && watch.composite->running_)
      abortFor(watch);
    // Finds the first watch with a higher number, whether or not the present one is still in the
    // list.
    next = std::ranges::upper_bound(watches_, watch.number, {}, &Watch::number);
  }
}

// The running tasks end before the conditional starts again, so that it sees the effects of their end.
void TreeRun::abortFor(const Watch& changed) {
  CompositeTask& composite = *changed.composite;
  // After a change in branch 1, watches of branch 0 stay, while those of branches 1 and up go,
  // because these branches will be run afresh.
  std::erase_if(watches_, [&](const Watch& watch) {
    return watch.composite == &composite && watch.branch >= changed.branch;
  });
  for (const auto& child : composite.children_) end(*child);
  // An onEnd just called may have stopped the tree.
  if (!composite.running_) return;
  composite.prepare();
  // The composite itself keeps running and gets no new onStart; this callback moves it back to the
  // changed branch.
  call(composite, "conditionalAbort", [&] { composite.conditionalAbort(changed.branch); });
}

}  // namespace engine
