#pragma once
#include "engine/trees/TreeTask.h"

namespace engine {

// Makes the callbacks of a tree's tasks, from the tree's start to its stop, and carries out the conditional aborts.
// Only the TreeRunner and parent tasks use it.
class TreeRun {
 public:
  bool isStarted() const { return root_ != nullptr; }
  bool isPaused() const { return paused_; }

  void start(std::shared_ptr<TreeTask> root, Component& owner);
  void setPaused(bool paused);
  void stop();
  TreeStatus tick();  // What the root answered. After it has finished, the next tick starts it again.

  TreeStatus step(TreeTask& task);  // See ParentTask::runChild.

  static std::vector<TreeVariables*> variablesBelow(
      TreeTask& root);  // The table of every instance in the tree, each once.

 private:
  // A conditional that has answered, and whose changed answer would abort the running child of a composite.
  struct Watch {
    int number;  // They are asked in the order in which they answered.
    TreeTask* conditional;
    TreeStatus answer;
    CompositeTask* composite;
    int branch;
    // A conditional that only aborts lower priorities waits until its own composite has finished.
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
  bool halted_ = false;  // A callback has paused or stopped the tree, so nothing more runs in this tick.
};

}  // namespace engine
