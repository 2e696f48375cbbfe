/*
 * Gives tree files in tests a few small tasks and registers them with reflection, so that a file
 * can name them. Do and Is pass their callbacks through Noting, which writes to the static diary
 * of TreeTest and then calls onEntry; a test reads the diary after ticking. Add changes a shared
 * variable and leaves the diary alone.
 */
#include "engine/trees/TreeTest.h"

namespace engine::treetest {

template <class Base, class Fields>
class Noting : public Base, public Fields {
 protected:
  // The diary is extended before onEntry runs, so a callback already finds its own entry there.
  void note(const char* what) const {
    const std::string entry = this->name + what;
    TreeTest::diary += entry;
    if (TreeTest::onEntry) TreeTest::onEntry(entry);
  }
  void noteWholeTree(const char* what) const {
    if (TreeTest::notesWholeTree) note(what);
  }
  void onAwake() override { noteWholeTree(":awake "); }
  void onStart() override { note("("); }
  void onEnd() override { note(")"); }
  void onPause(bool paused) override { noteWholeTree(paused ? ":paused " : ":resumed "); }
  void onBehaviorComplete() override { noteWholeTree(":complete "); }
};

struct DoFields {
  Text name;
  int ticks = 1;
  bool fails = false;
};
class Do : public Noting<ActionTask, DoFields> {
  void onStart() override {
    // Counting afresh gives a task that is started again its full number of ticks.
    updates_ = 0;
    Noting::onStart();
  }
  TreeStatus onUpdate() override { return ++updates_ == ticks ? successIf(!fails) : TreeStatus::Running; }

  int updates_ = 0;
};

struct IsFields {
  Text name;
  SharedBool holds;
  bool clears = false;  // Each question uses the flag up.
};
class Is : public Noting<ConditionalTask, IsFields> {
  TreeStatus onUpdate() override {
    // The answer is taken before the flag is cleared, so a flag that was set succeeds once and
    // then fails until something sets it again.
    const bool answer = holds.get();
    if (clears) holds.set(false);
    return successIf(answer);
  }
};

struct AddFields {
  SharedInt to;
  SharedInt amount = 1;
};
class Add : public ActionTask, AddFields {
  void onStart() override { to.set(to.get() + amount.get()); }
};

// Offers its first child for ever.
class Insist : public CompositeTask {
  bool canExecute() const override { return true; }
};

}  // namespace engine::treetest

template struct reflect::Class<engine::treetest::Do, engine::ActionTask, engine::treetest::DoFields>;
template struct reflect::Class<engine::treetest::Is, engine::ConditionalTask, engine::treetest::IsFields>;
template struct reflect::Class<engine::treetest::Add, engine::ActionTask, engine::treetest::AddFields>;
template struct reflect::Class<engine::treetest::Insist, engine::CompositeTask>;
