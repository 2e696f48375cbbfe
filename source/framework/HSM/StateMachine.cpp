/*
 * Settles a stack of nested states and then updates them. Each pass asks from depth 0 inward and
 * ends at the first transition that alters the stack, so the next answers rest on the new stack.
 * Pushing and popping share CountChange(): its counter shows UpdateStates() that a state's
 * Update() has altered the stack, and its flag refuses changes while states exit.
 */
#include "framework/HSM/StateMachine.h"

#include <ranges>

#include "engine/core/TypeName.h"
#include "engine/reflection/Enumeration.h"
#include "framework/ErrorCollector.h"
#include "framework/HSM/State.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::HSM {

namespace {

// States with contradictory transitions would never settle, so after this many passes the frame continues.
constexpr int kMaximumPasses = 99;
constexpr int kFirstDiagnosticPass = 96;

const std::type_info& typeOf(const State& state) { return typeid(state); }

}  // namespace

void StateMachine::Update(float deltaTime) {
  ProcessStateTransitions();
  UpdateStates(deltaTime);
}

void StateMachine::ProcessStateTransitions() {
  for (int pass = 1; pass <= kMaximumPasses; ++pass) {
    // Getting here takes 95 passes that each changed the stack. Passes 96 to 99 can then be logged
    // and show which transitions keep repeating.
    if (pass == kFirstDiagnosticPass) mTraceLevel = TraceLevel::Diagnostic;
    if (!ProcessStateTransitionsOnce()) return;
  }
}

bool StateMachine::ProcessStateTransitionsOnce() {
  if (mStateStack.empty()) PushState(mInitialStateType, std::nullopt);
  for (int depth = 0; HasStateAtDepth(depth); ++depth) {
    // The copy keeps the state alive when Make() pops it for a Sibling and then still reads the
    // transition.
    const auto state = mStateStack[depth];
    if (Make(state->GetTransition(), depth)) return true;
  }
  return false;
}

bool StateMachine::Make(const Transition& transition, int depth) {
  const int innerDepth = depth + 1;
  switch (transition.type) {
    case TransitionType::Inner:
      // The same class counts as arrived even if the args differ, so a state can return one Inner
      // transition every frame without restarting its inner state.
      if (HasStateAtDepth(innerDepth) && typeOf(*mStateStack[innerDepth]) == *transition.target.type)
        return false;
      Trace(transition, innerDepth);
      PopStatesFromDepth(innerDepth);
      break;
    case TransitionType::InnerEntry:
      if (HasStateAtDepth(innerDepth)) return false;
      Trace(transition, innerDepth);
      break;
    case TransitionType::Sibling:
      Trace(transition, depth);
      PopStatesFromDepth(depth);
      break;
    default: return false;
  }
  // The stack now ends just before the target's place. With three states, a Sibling asked for at
  // depth 1 pops depths 2 and 1, and the target becomes the new depth 1.
  PushState(transition.target, transition.args);
  return true;
}

void StateMachine::Trace(const Transition& transition, int depth) const {
  if (mTraceLevel < TraceLevel::Basic || !mLogger || !mLogger->IsLogTypeAllowed(LogType::Log)) return;
  const Tracked* const owner = GetOwner();
  std::string type(reflect::nameOf(transition.type));
  type.resize(11, ' ');
  mLogger->Log("HSM [" + (owner ? typeName(typeid(*owner)) : "NoOwner") + "]:" + std::string(depth, ' ') +
               type + typeName(*transition.target.type));
}

void StateMachine::UpdateStates(float deltaTime) {
  const int changes = mStackChanges;
  for (int depth = 0; HasStateAtDepth(depth); ++depth) {
    const auto state = mStateStack[depth];
    state->Update(deltaTime);
    // The counter also catches a pop followed by a push, which would leave the size unchanged.
    if (mStackChanges != changes)
      throw StateError(typeName(typeOf(*state)) + "::Update has changed the stack of states");
  }
}

void StateMachine::PushState(const StateType& type, const std::optional<Args>& args) {
  if (!type.create) throw StateError("Init() has to give the state machine its initial state first");
  CountChange();
  const auto state = type.create();
  state->mOwnerStateMachine = this;
  state->mStackDepth = static_cast<int>(mStateStack.size());
  // The state is on the stack before Enter() runs, so it stays there if Enter() throws.
  mStateStack.push_back(state);
  state->Enter(args);
}

// All states exit, even if some of them throw. Meanwhile all of them are still on the stack.
void StateMachine::PopStatesFromDepth(int startDepth) {
  if (!HasStateAtDepth(startDepth)) return;
  CountChange();
  const std::vector popped(mStateStack.begin() + startDepth, mStateStack.end());
  ErrorCollector errors;
  mAreStatesExiting = true;
  for (const auto& state : popped | std::views::reverse) {
    errors.Try([&] { state->Exit(); });
    // Values unwind innermost first: if the outer state set 1 to 2 and the inner one 2 to 3, the
    // inner restores 2, then the outer 1. The separate Try() does this even after a failed Exit().
    errors.Try([&] { state->ResetAllStateValues(); });
  }
  mAreStatesExiting = false;
  mStateStack.resize(startDepth);
  errors.Throw();
}

void StateMachine::CountChange() {
  if (mAreStatesExiting) throw StateError("the stack of states can't change while states exit");
  ++mStackChanges;
}

void StateMachine::Stop() { PopStatesFromDepth(0); }

State* StateMachine::FindState(const std::type_info& type) const {
  const auto found =
      std::ranges::find_if(mStateStack, [&](const auto& state) { return typeOf(*state) == type; });
  return found == mStateStack.end() ? nullptr : found->get();
}

void StateMachine::InvokeOuterToInner(std::string_view methodName, const Args& args) const {
  // A state without the method counts as true, so it doesn't end the walk.
  VisitOuterToInner<State>([&](State& state) { return state.Invoke(methodName, args).value_or(true); });
}

void StateMachine::InvokeInnerToOuter(std::string_view methodName, const Args& args) const {
  VisitInnerToOuter<State>([&](State& state) { return state.Invoke(methodName, args).value_or(true); });
}

std::string StateMachine::GetStateStackAsString() const {
  std::string text;
  for (const auto& state : mStateStack) text += (text.empty() ? "" : " / ") + typeName(typeOf(*state));
  return text;
}

}  // namespace Aldoran::HSM
