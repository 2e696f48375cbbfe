#pragma once
#include "engine/trees/TreeTask.h"

namespace engine {

// A task that runs other tasks from its onUpdate. Children that still run when it ends are ended first.
class ParentTask : public TreeTask {
 public:
  int childCount() const { return static_cast<int>(children_.size()); }

  // For assembling a tree, which must be stopped meanwhile. An index past the end appends.
  void insertChild(int index, std::shared_ptr<TreeTask> child);
  void replaceOrAppendChild(int index, std::shared_ptr<TreeTask> child);

 protected:
  // Starts the child unless it is running, updates it, and ends it when it has finished. On Running the caller must
  // ask again in the next tick.
  TreeStatus runChild(int index);

 private:
  void checkNewChild(int index, const TreeTask* child) const;
};

// A parent of exactly one child.
class DecoratorTask : public ParentTask {};

// Which conditionals directly below a composite (or below its decorators) are asked again in every tick. When an
// answer changes, the tasks that run at that moment are ended, and the tree goes on from the conditional.
enum class Abort : std::uint8_t {
  None,
  Self,           // While later children of this composite run.
  LowerPriority,  // After this composite has finished, while later children of the composite above it run.
  Both,
};

struct CompositeTaskFields {
  Abort abort = Abort::None;
};

// Runs one child at a time, chosen by the four questions below, and returns what its last child returned; when it may
// run none at all it fails. If it offers the child that has just finished again, that one waits for the next tick.
// Without overrides it runs its first child once.
class CompositeTask : public ParentTask, CompositeTaskFields {
 protected:
  virtual int currentChild() const { return 0; }
  virtual bool canExecute() const { return !lastStatus_; }  // Asked only while no child runs.
  virtual void childExecuted(TreeStatus) {}
  // The answer of a conditional in this child has changed, and the running child has been ended.
  virtual void conditionalAbort(int /*child*/) {}

 private:
  friend class TreeRun;
  void prepare() final;
  TreeStatus onUpdate() final;

  std::optional<int> runningChild_;
  std::optional<TreeStatus> lastStatus_;
};

}  // namespace engine
