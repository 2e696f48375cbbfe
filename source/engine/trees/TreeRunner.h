#pragma once
#include "engine/scene/Component.h"
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/TreeInstance.h"
#include "engine/trees/TreeRun.h"

namespace engine {

struct TreeRunnerFields {
  Ref<BehaviorTree> tree;           // It runs a copy of this tree, unless code sets an instance.
  bool startsWhenEnabled = true;    // A paused tree continues in any case.
  bool pausesWhenDisabled = false;  // When false, switching off the component or its object stops the tree.
  bool repeats = false;  // When true, a finished tree begins again in the next tick; otherwise it stops.
  // When true, each stop sets all variables back to the values that they had at the first start.
  bool resetsOnRestart = false;
};

// Runs a behaviour tree for its object: one tick in each frame, after the components' updates, but none while
// the game is paused. A tree is stopped, running or paused; TreeTask.h explains which callbacks its tasks
// get.
class TreeRunner : public Component, public TreeRunnerFields {
 public:
  // Stops the present tree. The new one, which may be null, waits for start() or until the component is
  // enabled again.
  void setInstance(std::shared_ptr<TreeInstance> instance);
  const std::shared_ptr<TreeInstance>& instance();  // Returns null without a tree.
  TreeVariables& variables();  // Returns the variables of the instance; an empty table without one.

  // Starts a stopped tree or continues a paused one. Does nothing unless the component is active and enabled.
  void start();
  // The running tasks keep their state. Does nothing for a stopped tree.
  void pause() { run_.setPaused(true); }
  void stop();
  // Remembers the present values in place of those at the first start; see resetsOnRestart.
  void saveValues();
  void resetValues();  // Restores the remembered values, as stop() does.

  bool hasActiveTasks() const { return run_.isStarted(); }  // True while the tree is running or paused.
  bool isPaused() const { return run_.isPaused(); }

 protected:
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override { stop(); }

 private:
  struct SavedValue {
    std::shared_ptr<TreeVariable> variable, first;
  };
  void tick();

  static const LoopHook tickAll_;
  std::optional<std::shared_ptr<TreeInstance>> instance_;  // Absent until the authored tree is first needed.
  TreeRun run_;
  TreeVariables noVariables_;
  std::optional<std::vector<SavedValue>> savedValues_;
};

}  // namespace engine
