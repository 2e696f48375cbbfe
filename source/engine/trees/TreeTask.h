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

// A node of a behaviour tree. Derive from ActionTask or ConditionalTask below, or from a class of ParentTask.h; what
// a file sets is a plain struct, as with components, whose SharedValue members can be bound to variables:
//
//   struct ChaseFields {
//     SharedObject Target;
//     float _reach = 2;
//   };
//   class Chase : public ActionTask, ChaseFields { TreeStatus onUpdate() override; };
//   template struct reflect::Class<Tessarin::Chase, engine::ActionTask, Tessarin::ChaseFields>;
//
// Every character has tasks of its own. An error in a callback is logged; in onStart or onUpdate it also fails the
// task. A callback may pause or stop its own tree, which then runs no further task in this tick; a stop ends the
// running tasks inside the call, the caller included. A task is a Service, so its coroutines outlive its branch.
class TreeTask : public Service {
 public:
  bool isRunning() const { return running_; }  // It has started and not yet ended.
  std::span<const std::shared_ptr<TreeTask>> children() const { return children_; }

 protected:
  // For every task of the tree, each time that the tree starts from being stopped; not after a pause.
  virtual void onAwake() {}
  // Each time that the task is reached. Its first update follows in the same tick.
  virtual void onStart() {}
  // Once in each tick until it returns something other than Running.
  virtual TreeStatus onUpdate() { return TreeStatus::Success; }
  // After every start: it has finished, its branch was aborted, or the tree was stopped. The deepest task ends first.
  virtual void onEnd() {}
  // For every task, when the tree has been stopped or has finished for good. It is the counterpart of onAwake.
  virtual void onBehaviorComplete() {}
  // For every task, when the tree is paused (true) and when it goes on (false).
  virtual void onPause(bool) {}

  // From the first onAwake on. These throw once the owner is destroyed, which a coroutine can outlast.
  Component& owner() const;  // The TreeRunner, on which a task can start routines.
  SceneObject& object() const;
  Transform& transform() const;

 private:
  friend class ParentTask;
  friend class TreeInstance;
  friend class TreeRun;
  virtual void prepare() {}  // Resets the runtime's own state, whatever a subclass does in onStart.

  std::vector<std::shared_ptr<TreeTask>> children_;
  std::shared_ptr<TreeVariables> variables_;  // The table of the instance that it was made for.
  bool running_ = false;

  // Its place in the tree, set when the tree starts.
  Ref<Component> owner_;
  TreeRun* run_ = nullptr;
  const TreeTask* parent_ = nullptr;
  CompositeTask* composite_ = nullptr;  // The nearest one above it, seen through decorators.
  int branch_ = 0;                      // The child of that composite in which it lies.
  bool isConditional_ = false;
};

// A leaf that does something. With only an onStart it succeeds at once.
class ActionTask : public TreeTask {};

// A leaf that answers a question in onUpdate. Under a composite with an abort option it is asked again in every tick,
// without onStart and onEnd, while later tasks run.
class ConditionalTask : public TreeTask {};

constexpr TreeStatus successIf(bool holds) { return holds ? TreeStatus::Success : TreeStatus::Failure; }

}  // namespace engine
