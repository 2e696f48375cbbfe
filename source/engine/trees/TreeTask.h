#pragma once
#include "engine/tasks/Service.h"

namespace engine {

class CompositeTask;
class Component;
class SceneObject;
class Transform;
class TreeRun;
class TreeVariables;

enum class TreeStatus : std::uint8_t { Inactive, Failure, Success, Running };

// A node of a behaviour tree. Derive from ActionTask or ConditionalTask below, or from a class of
// ParentTask.h. The fields that a file sets are a plain struct, as with components; its SharedValue members
// can be bound to variables:
//
//   struct ChaseFields {
//     SharedObject Target;
//     float _reach = 2;
//   };
//   class Chase : public ActionTask, ChaseFields { TreeStatus onUpdate() override; };
//   template struct reflect::Class<Tessarin::Chase, engine::ActionTask, Tessarin::ChaseFields>;
//
// Every character has tasks of its own. An error in a callback is logged; in onStart or onUpdate it also
// makes the task fail. A callback may pause or stop its own tree: then no further task runs in this tick. A
// stop ends the running tasks, including the caller, inside the call. A task is a Service, so its coroutines
// may outlive its branch.
class TreeTask : public Service {
 public:
  bool isRunning() const { return running_; }  // True from onStart until onEnd.
  std::span<const std::shared_ptr<TreeTask>> children() const { return children_; }

 protected:
  // Called for every task when a stopped tree starts, but not after a pause.
  virtual void onAwake() {}
  // Called each time that the task is reached. Its first update follows in the same tick.
  virtual void onStart() {}
  // Called once in each tick until it returns something other than Running.
  virtual TreeStatus onUpdate() { return TreeStatus::Success; }
  // Called after every start, when the task has finished, its branch was aborted, or the tree was stopped.
  // The deepest task ends first.
  virtual void onEnd() {}
  // The counterpart of onAwake: called for every task when the tree has been stopped or has finished for
  // good.
  virtual void onBehaviorComplete() {}
  // Called for every task when the tree is paused (true) and when it continues (false).
  virtual void onPause(bool) {}

  // Available from the first onAwake on. They throw when the owner has been destroyed, which can happen while
  // a coroutine of the task is still running.
  Component& owner() const;  // The TreeRunner, on which a task can start routines.
  SceneObject& object() const;
  Transform& transform() const;

 private:
  friend class ParentTask;
  friend class TreeInstance;
  friend class TreeRun;
  virtual void prepare() {}  // Resets the engine's own state, whatever a subclass does in onStart.

  std::vector<std::shared_ptr<TreeTask>> children_;
  std::shared_ptr<TreeVariables> variables_;  // The table of the instance that it was made for.
  bool running_ = false;

  // The place in the tree, set when the tree starts.
  Ref<Component> owner_;
  TreeRun* run_ = nullptr;
  const TreeTask* parent_ = nullptr;
  CompositeTask* composite_ = nullptr;  // The nearest composite above it; decorators don't count.
  int branch_ = 0;                      // The index of the composite's child in which it lies.
  bool isConditional_ = false;
};

// A leaf that does something. When only onStart is overridden, it succeeds at once.
class ActionTask : public TreeTask {};

// A leaf that checks a condition in onUpdate. Below a composite with an abort option it is checked again in
// every tick while later tasks run, without onStart and onEnd.
class ConditionalTask : public TreeTask {};

constexpr TreeStatus successIf(bool holds) { return holds ? TreeStatus::Success : TreeStatus::Failure; }

}  // namespace engine
