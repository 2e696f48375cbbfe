#pragma once
#include "engine/trees/TreeTask.h"

namespace engine {

// A task that runs other tasks in its onUpdate. Children that are still running when it ends are ended first.
class ParentTask : public TreeTask {
 public:
  int childCount() const { return static_cast<int>(children_.size()); }

  // Builds a tree in code. The tree must be stopped. An index past the end appends.
  void insertChild(int index, std::shared_ptr<TreeTask> child);
  void replaceOrAppendChild(int index, std::shared_ptr<TreeTask> child);

 protected:
  // Starts the child unless it is running, updates it, and ends it when it has finished. When it returns
  // Running, call it again in the next tick.
  TreeStatus runChild(int index);

 private:
  void checkNewChild(int index, const TreeTask* child) const;
};

// A parent of exactly one child.
class DecoratorTask : public ParentTask {};

// Which conditionals directly below a composite (or below its decorators) are checked again in every tick.
// When the result of one changes, the tasks that are running are ended, and the tree continues from that
// conditional.
enum class Abort : std::uint8_t {
  None,
  Self,  // They are checked while later children of this composite run.
  // They are checked after this composite has finished, while later children of the composite above it run.
  LowerPriority,
  Both,
};

struct CompositeTaskFields {
  Abort abort = Abort::None;
};

// Runs one child at a time, chosen by the four functions below, and returns the result of its last child; it
// fails when it can't run any. When it chooses the child that has just finished, that child waits for the
// next tick. Without overrides it runs its first child once.
class CompositeTask : public ParentTask, CompositeTaskFields {
 protected:
  virtual int currentChild() const { return 0; }
  virtual bool canExecute() const { return !lastStatus_; }  // Called only while no child runs.
  virtual void childExecuted(TreeStatus) {}
  // Called when the result of a conditional in this child has changed, after the running child has been
  // ended.
  virtual void conditionalAbort(int /*child*/) {}

 private:
  friend class TreeRun;
  void prepare() final;
  TreeStatus onUpdate() final;

  std::optional<int> runningChild_;
  std::optional<TreeStatus> lastStatus_;
};

}  // namespace engine
