#pragma once
#include "engine/scene/Component.h"
#include "engine/trees/BehaviorTree.h"
#include "engine/trees/TreeInstance.h"
#include "engine/trees/TreeRun.h"

namespace engine {

struct TreeRunnerFields {
  Ref<BehaviorTree> tree;           // It runs a copy of this, unless code gives it an instance.
  bool startsWhenEnabled = true;    // A paused tree goes on in any case.
  bool pausesWhenDisabled = false;  // Otherwise switching off the component or its object stops the tree.
  bool repeats = false;             // A finished tree begins again in the next tick; otherwise it stops.
  bool resetsOnRestart = false;  // Each stop gives all variables the values that they had at the first start.
};

// Runs a behaviour tree for its object: one tick in each frame, after the components' updates, and none while the
// game is paused. A tree is stopped, running or paused; TreeTask.h tells what its tasks hear of that.
class TreeRunner : public Component, public TreeRunnerFields {
 public:
  // Stops the tree that it had. The new one, which may be null, waits for start() or the next enabling.
  void setInstance(std::shared_ptr<TreeInstance> instance);
  const std::shared_ptr<TreeInstance>& instance();  // Null without a tree.
  TreeVariables& variables();                       // Those of the instance; an empty table without one.

  // Starts a stopped tree or lets a paused one go on. Nothing happens unless the component is active and enabled.
  void start();
  void pause() { run_.setPaused(true); }  // The running tasks stay as they are. A stopped tree stays stopped.
  void stop();
  void saveValues();   // For resetsOnRestart: the present values take the place of those at the first start.
  void resetValues();  // Puts those values back, as stop() does.

  bool hasActiveTasks() const { return run_.isStarted(); }  // It is running or paused.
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
  std::optional<std::shared_ptr<TreeInstance>> instance_;  // Unset until the authored tree is first needed.
  TreeRun run_;
  TreeVariables noVariables_;
  std::optional<std::vector<SavedValue>> savedValues_;
};

}  // namespace engine
