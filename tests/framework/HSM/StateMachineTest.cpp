/*
 * Drives a state machine whose states do what a shared script tells them and write each enter,
 * exit and update into its journal. The script supplies each state's wish for a transition and, if
 * a test wants it, an action at a given journal line. The tests compare the journal with the
 * expected order: transitions are settled first, then the states are updated from the outermost to
 * the innermost. As the script is global, the fixture resets it before it sets up the machine.
 */
#include "framework/HSM/StateMachine.h"

#include <gtest/gtest.h>

#include "Utilities/Logging/TessarinLogger.h"
#include "engine/core/TypeName.h"
#include "engine/text/Unicode.h"
#include "framework/HSM/State.h"
#include "framework/Logger/LogHandler.h"
#include "support/LogRecorder.h"

namespace Aldoran::HSM {
namespace {

// States that do what the test wants, and write down what happens to them.
struct Script {
  std::map<char, std::function<Transition()>> transitions;  // the answers of each state
  // What a state does at "+A", when it enters; at "-A", when it exits; at "A", in its update.
  std::map<std::string, std::function<void(State&)>> acts;
  std::vector<std::string> journal;

  // The line is written before the action runs, so it stays in the journal even if the action
  // throws.
  void write(State& state, const std::string& line) {
    journal.push_back(line);
    if (const auto act = acts.find(line); act != acts.end()) act->second(state);
  }
  std::string take() { return join(std::exchange(journal, {}), " "); }
};
Script script;

// The base can be another scripted state, which makes SpecialA an A by type while it still writes
// its own letter.
template <char Name, class Base = State>
class Scripted : public Base {
  void OnEnter() override { script.write(*this, {'+', Name}); }
  // The brackets show that a state was entered with arguments. Without a first argument they stay
  // empty, as in "+C()".
  void OnEnter(const Args& args) override {
    script.write(*this, std::string{'+', Name, '('} + args.Get<std::string>(0) + ')');
  }
  void OnExit() override { script.write(*this, {'-', Name}); }
  void Update(float) override { script.write(*this, {Name}); }
  Transition GetTransition() override {
    // A state the script doesn't mention gets an empty function here, which counts as no wish.
    const auto& answer = script.transitions[Name];
    return answer ? answer() : Transition::None();
  }
};
using Root = Scripted<'R'>;
using A = Scripted<'A'>;
using B = Scripted<'B'>;
using C = Scripted<'C'>;
class SpecialA : public Scripted<'S', A> {};

class StateMachineTest : public testing::Test {
 protected:
  StateMachineTest() {
    script = {};
    machine->Init<Root>();
  }
  // Root / A / B, from now on without any wish to go elsewhere.
  void enterB() {
    // One update settles the whole stack. Then the answers and the journal are emptied, so a test
    // starts from R A B with nothing pending.
    script.transitions = {{'R', [] { return Transition::InnerEntry<A>(); }},
                          {'A', [] { return Transition::InnerEntry<B>(); }}};
    machine->Update(0);
    script.transitions.clear();
    script.take();
  }
  std::shared_ptr<StateMachine> machine = std::make_shared<StateMachine>();
};

TEST_F(StateMachineTest, SettlesTheStackBeforeItUpdatesTheStates) {
  script.transitions = {{'R', [] { return Transition::Inner<A>("shop"); }},
                        {'A', [] { return Transition::InnerEntry<B>(); }}};
  EXPECT_FALSE(machine->IsStarted());
  machine->Update(0);
  // Everybody has entered before anybody is updated, and the argument reaches only the state that
  // the transition names.
  EXPECT_EQ(script.take(), "+R +A(shop) +B R A B");
  machine->Update(0);
  EXPECT_EQ(script.take(), "R A B");
}

TEST_F(StateMachineTest, MakesTransitions) {
  // Each case starts from R A B. Inner replaces what is inside the asked state unless that already
  // has exactly the wanted type, so SpecialA pushes out A. InnerEntry acts only where nothing is
  // inside: B takes in C, R doesn't. Sibling replaces the asked state with all that is inside it,
  // even by its own type. Given arguments, even a null, lead to the other OnEnter.
  const struct {
    char asked;
    Transition transition;
    std::string journal, stack;
  } cases[] = {
      {'R', Transition::None(), "", "R A B"},
      {'R', Transition::Inner<A>(), "", "R A B"},
      {'R', Transition::Inner<SpecialA>(), "-B -A +S", "R S"},
      {'B', Transition::Inner<C>(), "+C", "R A B C"},
      {'R', Transition::InnerEntry<C>(), "", "R A B"},
      {'B', Transition::InnerEntry<C>(), "+C", "R A B C"},
      {'A', Transition::Sibling<C>(), "-B -A +C", "R C"},
      {'A', Transition::Sibling<A>(), "-B -A +A", "R A"},
      {'R', Transition::Sibling<C>(Args()), "-B -A -R +C()", "C"},
      {'B', Transition::Sibling<C>(nullptr), "-B +C()", "R A C"},
      {'B', Transition::Sibling<C>(Args("x", 1)), "-B +C(x)", "R A C"},
  };
  for (const auto& one : cases) {
    machine->Stop();
    enterB();
    // Giving the answer removes all answers, so the transition happens once. The comma keeps the
    // removed map, which owns this very function, alive until the transition has been copied.
    script.transitions[one.asked] = [&] { return std::exchange(script.transitions, {}), one.transition; };
    // Makes the transitions without an update, so the journal shows just exits and entries. The
    // Update below then lists the resulting stack.
    machine->ProcessStateTransitions();
    EXPECT_EQ(script.take(), one.journal);
    machine->Update(0);
    EXPECT_EQ(script.take(), one.stack);
  }
}

TEST_F(StateMachineTest, HearsOuterStatesFirst) {
  enterB();
  // R is asked before B. Its wish throws out A and B, so B's own wish is never carried out.
  script.transitions = {{'B', [] { return Transition::Sibling<C>(); }},
                        {'R', [] { return Transition::Inner<C>(); }}};
  machine->Update(0);
  EXPECT_EQ(script.take(), "-B -A +C R C");
}

TEST_F(StateMachineTest, GoesOnWhenTheStackNeverSettles) {
  machine->SetTraceLevel(TraceLevel::Basic);
  int changes = 0;
  // Every new root wants to be replaced again. The machine stops asking after 99 changes, still
  // updates the state it has, and raises its trace level from Basic to Diagnostic.
  script.transitions = {{'R', [&] { return ++changes, Transition::Sibling<Root>(); }}};
  machine->Update(0);
  EXPECT_EQ(changes, 99);
  EXPECT_EQ(script.journal.back(), "R");
  EXPECT_EQ(machine->GetTraceLevel(), TraceLevel::Diagnostic);
}

TEST_F(StateMachineTest, LogsTransitionsThatAreTraced) {
  const LogRecorder log;
  machine->SetLogger(
      std::make_shared<Tessarin::TessarinLogger>("Flow", std::make_shared<Aldoran::Logger::LogHandler>()));
  enterB();
  EXPECT_TRUE(log.lines.empty());
  machine->SetTraceLevel(TraceLevel::Basic);
  // The wish of R has no effect because A is already inside it, so only B's change to C is logged.
  script.transitions = {{'R', [] { return Transition::InnerEntry<C>(); }},
                        {'B', [] { return Transition::Sibling<C>(); }}};
  machine->Update(0);
  ASSERT_EQ(log.lines.size(), 1u);
  EXPECT_EQ(log.lines[0].text, "<b>[Flow]</b> HSM [NoOwner]:  Sibling    " + typeName(typeid(C)));
}

TEST_F(StateMachineTest, AllStatesExitEvenIfSomeFail) {
  enterB();
  std::size_t sizeAtExit = 0;
  script.acts["-B"] = [](State&) { throw StateError("no way out"); };
  // B has failed by now, yet R still exits and sees all three states in the stack: it is emptied
  // only after the last exit.
  script.acts["-R"] = [&](State&) { sizeAtExit = machine->GetStateStack().size(); };
  EXPECT_THROW(machine->Stop(), StateError);
  EXPECT_EQ(script.take(), "-B -A -R");
  EXPECT_EQ(sizeAtExit, 3u);
  EXPECT_FALSE(machine->IsStarted());
  // The failed stop leaves a machine that can start anew from its root.
  machine->Update(0);
  EXPECT_EQ(script.take(), "+R R");
}

TEST_F(StateMachineTest, RefusesChangesInTheMiddleOfOthers) {
  enterB();
  // The Stop from the update of A is carried out, which is why B is never updated. The second
  // Stop, from within the exit of A, is refused with an error, but R still exits.
  script.acts["-A"] = [](State& state) { state.GetStateMachine()->Stop(); };
  script.acts["A"] = script.acts["-A"];
  EXPECT_THROW(machine->Update(0), StateError);
  EXPECT_EQ(script.take(), "R A -B -A -R");
  EXPECT_FALSE(machine->IsStarted());
}

TEST_F(StateMachineTest, FindsStates) {
  script.transitions = {{'R', [] { return Transition::InnerEntry<A>(); }},
                        {'A', [] { return Transition::InnerEntry<B>(); }},
                        {'B', [] { return Transition::InnerEntry<SpecialA>(); }}};
  machine->Update(0);
  const auto& stack = machine->GetStateStack();
  // The stack is R, A, B and SpecialA, so two of its states are an A.
  State& root = *stack[0];
  State& b = *stack[2];
  State& special = *stack[3];

  // Of the two that fit, the outermost is found.
  EXPECT_EQ(machine->GetState<A>(), stack[1].get());
  EXPECT_EQ(machine->FindState(typeid(SpecialA)), &special);
  // A type id has to match exactly: the direct base of SpecialA isn't found.
  EXPECT_FALSE(machine->IsInState(typeid(Scripted<'S', A>)));
  EXPECT_TRUE(machine->IsInState<SpecialA>());
  EXPECT_EQ(machine->FindStateAtDepth(3), &special);
  // There is a state at this depth, but of another type. Depths outside the stack, 4 here as well
  // as -1, also give null.
  EXPECT_EQ(machine->FindStateAtDepth<B>(3), nullptr);
  EXPECT_EQ(machine->FindStateAtDepth(-1), nullptr);
  EXPECT_EQ(machine->FindStateAtDepth(4), nullptr);

  // The search begins outside the asking state, so SpecialA doesn't find itself.
  EXPECT_EQ(special.GetOuterState<A>(), stack[1].get());
  EXPECT_EQ(b.GetInnerState<A>(), &special);
  EXPECT_FALSE(root.IsInOuterState<State>());
  EXPECT_TRUE(root.IsInInnerState<SpecialA>());
  EXPECT_FALSE(root.IsInImmediateInnerState<SpecialA>());
  EXPECT_EQ(b.GetImmediateInnerState(), &special);

  std::string visited;
  // The visitor sees only states that are an A, so B is left out. Inwards to outwards gives "SA";
  // the way back adds "A" and then "S", where the visitor answers false.
  const auto visit = [&](A& state) {
    return visited += &state == &special ? 'S' : 'A', !visited.ends_with("AS");
  };
  machine->VisitInnerToOuter<A>(visit);
  machine->VisitOuterToInner<A>(visit);
  EXPECT_EQ(visited, "SAAS");
}

}  // namespace
}  // namespace Aldoran::HSM
