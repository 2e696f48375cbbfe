#pragma once
#include "engine/trees/TreeTask.h"

namespace engine {

// Makes the callbacks of a tree's tasks, from its start to its stop, and carries out conditional aborts. Only
// the TreeRunner and parent tasks use it.
class TreeRun {
 public:
  bool isStarted() const { return root_ != nullptr; }
  bool isPaused() const { return paused_; }

  void start(std::shared_ptr<TreeTask> root, Component& owner);
  void setPaused(bool paused);
  void stop();
  // Returns the result of the root. When the tree has finished, the next tick starts it again.
  TreeStatus tick();

  TreeStatus step(TreeTask& task);  // See ParentTask::runChild.

  // Returns the variable tables of all instances in the tree, each once.
  static std::vector<TreeVariables*> variablesBelow(TreeTask& root);

 private:
  // A conditional that has returned a result. When that changes, the running child of a composite is aborted.
  struct Watch {
    int number;  // Conditionals are checked in the order in which they first returned a result.
    TreeTask* conditional;
    TreeStatus answer;
    CompositeTask* composite;
    int branch;
    // A conditional that aborts only lower priorities is not checked until its own composite has finished.
    bool armed;
  };

  template <class Callback>
  static bool call(const TreeTask& task, const char* name, Callback callback);
  void place(TreeTask& task, Component& owner);
  bool begin(TreeTask& task);
  TreeStatus update(TreeTask& task);
  void end(TreeTask& task);
  void watch(TreeTask& conditional, TreeStatus answer);
  void handWatchesUp(const TreeTask& finished);
  void askWatchesAgain();
  void abortFor(const Watch& changed);

  std::shared_ptr<TreeTask> root_;
  std::vector<Watch> watches_;
  int lastWatch_ = 0;
  bool paused_ = false;
  // Set when a callback has paused or stopped the tree. Then nothing more runs in this tick.
  bool halted_ = false;
};

}  // namespace engine
