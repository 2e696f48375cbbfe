#pragma once
#include "engine/trees/ParentTask.h"
#include "engine/trees/SharedValue.h"

// Tasks that every tree can use.
namespace engine::stock {

// Runs its children in order until one of them returns the deciding status.
class OrderedComposite : public CompositeTask {
 protected:
  explicit OrderedComposite(TreeStatus deciding) : deciding_(deciding) {}
  void onStart() override { goOnFrom(0); }
  int currentChild() const override { return child_; }
  bool canExecute() const override { return !decided_ && child_ < childCount(); }
  void childExecuted(TreeStatus status) override;
  void conditionalAbort(int child) override { goOnFrom(child); }

 private:
  void goOnFrom(int child);

  TreeStatus deciding_;
  int child_ = 0;
  bool decided_ = false;
};

// "And": fails at the first child that fails, and succeeds when all have succeeded.
class Sequence : public OrderedComposite {
 public:
  Sequence() : OrderedComposite(TreeStatus::Failure) {}
};

// "Or": succeeds at the first child that succeeds, and fails when all have failed.
class Selector : public OrderedComposite {
 public:
  Selector() : OrderedComposite(TreeStatus::Success) {}
};

// Runs all its children in every tick. It fails as soon as one fails, and succeeds when all have succeeded.
class Parallel : public ParentTask {
 protected:
  void onStart() override { succeeded_.assign(children().size(), false); }
  TreeStatus onUpdate() override;

 private:
  std::vector<bool> succeeded_;
};

// Runs all its children in every tick, and returns what the first one to finish returns.
class Race : public ParentTask {
 protected:
  TreeStatus onUpdate() override;
};

struct RepeaterFields {
  SharedInt times = 0;        // 0 repeats for ever.
  bool untilFailure = false;  // When true, it also ends as soon as the child fails.
};

// Starts its child again in the tick after it has finished. It returns the result of the last round.
class Repeater : public DecoratorTask, RepeaterFields {
 protected:
  void onStart() override { rounds_ = 0; }
  TreeStatus onUpdate() override;

 private:
  std::int64_t rounds_ = 0;
};

// Turns its child's success into failure, and the other way round.
class Inverter : public DecoratorTask {
 protected:
  TreeStatus onUpdate() override;
};

// Succeeds when its child has finished, even if that one failed.
class Succeeder : public DecoratorTask {
 protected:
  TreeStatus onUpdate() override;
};

struct WaitFields {
  SharedFloat seconds = 1.0f;  // Game time. It stops while the tree is paused.
};

class Wait : public ActionTask, WaitFields {
 protected:
  void onStart() override { waited_ = 0; }
  TreeStatus onUpdate() override;

 private:
  double waited_ = 0;
};

// Keeps running until its branch is ended.
class Idle : public ActionTask {
 protected:
  TreeStatus onUpdate() override { return TreeStatus::Running; }
};

}  // namespace engine::stock
