#pragma once
#include "engine/tasks/Service.h"
#include "framework/HSM/Transition.h"
#include "framework/Names.h"

namespace Aldoran::HSM {

enum class TraceLevel : std::int32_t { None, Basic, Diagnostic };

// A stack of states, the outermost one at depth 0: root, login, world map, shop… Its owner updates it once
// per frame:
//
//   machine->Init<RootState>(this);
//   machine->Update(Loop::delta());
//
// An update first settles the stack. It asks the states for a transition, the outermost one first, and
// carries out the first one that changes anything. Then it starts again with the outermost state, until no
// state wants to go anywhere. So an outer state always comes before those inside it, and a state may be asked
// several times in a frame. After that, every state's Update() is called, the outermost one first.
//
// State.h explains what a state does. Errors of the states are thrown to the caller of the machine.
class StateMachine : public Service {
 public:
  // The initial state is entered by the next update that finds the stack empty. States that are already there
  // stay.
  template <EnterableWith InitialState>
  void Init(Tracked* owner = nullptr) {
    Init(StateType::Of<InitialState>(), owner);
  }
  void Init(StateType initialStateType, Tracked* owner = nullptr) {
    mInitialStateType = initialStateType;
    mOwner = owner;
  }

  void Update(float deltaTime);    // Seconds.
  void ProcessStateTransitions();  // Only settles the stack. For code that can't wait for the next update.
  void UpdateStates(float deltaTime);  // Only the second half of Update().
  // All states exit, the innermost one first. The next update starts again with the initial state.
  void Stop();
  void Shutdown() { Stop(); }

  bool IsStarted() const { return !mStateStack.empty(); }
  Tracked* GetOwner() const { return mOwner.get(); }

  // From the level Basic on, every transition that changes the stack is logged, such as "HSM [NoOwner]:
  // InnerEntry Tessarin::BootState". The line is indented by the depth of the stack before it.
  void SetLogger(std::shared_ptr<IAldoranLogger> logger) { mLogger = std::move(logger); }

  // Becomes Diagnostic when the stack has not settled in 95 passes, and stays so.
  TraceLevel GetTraceLevel() const { return mTraceLevel; }
  void SetTraceLevel(TraceLevel level) { mTraceLevel = level; }

  // These find states on the stack that are a T: of this class, of a derived one, or with this interface.
  template <class T>
  bool IsInState() const {
    return GetState<T>();
  }
  template <class T>
  T* GetState() const {  // The outermost one, or null.
    return FindInnerStateFromDepth<T>(-1);
  }
  template <class T = State>
  T* FindStateAtDepth(int depth) const {
    return HasStateAtDepth(depth) ? dynamic_cast<T*>(mStateStack[depth].get()) : nullptr;
  }
  template <class T>
  T* FindOuterStateFromDepth(int depth) const {  // The nearest one outside this depth.
    while (--depth >= 0)
      if (T* state = FindStateAtDepth<T>(depth)) return state;
    return nullptr;
  }
  template <class T>
  T* FindInnerStateFromDepth(int depth) const {  // The nearest one inside this depth.
    while (HasStateAtDepth(++depth))
      if (T* state = FindStateAtDepth<T>(depth)) return state;
    return nullptr;
  }

  // Whether a state of exactly this class is on the stack. For types that are known only at run time.
  bool IsInState(const std::type_info& type) const { return FindState(type); }
  State* FindState(const std::type_info& type) const;

  // Pass every state that is a T to the visitor, until it returns false:
  //   machine->VisitInnerToOuter<IBackableState>([](IBackableState& state) { return !state.GoBack(); });
  template <class T, class Visitor>
  void VisitOuterToInner(const Visitor& visitor) const {
    Visit<T>({mStateStack.begin(), mStateStack.end()}, visitor);
  }
  template <class T, class Visitor>
  void VisitInnerToOuter(const Visitor& visitor) const {
    Visit<T>({mStateStack.rbegin(), mStateStack.rend()}, visitor);
  }

  // Call a method by its name on every state that has it (State::Invoke), until one of them returns false.
  void InvokeOuterToInner(std::string_view methodName, const Args& args = {}) const;
  void InvokeInnerToOuter(std::string_view methodName, const Args& args = {}) const;

  const std::vector<std::shared_ptr<State>>& GetStateStack() const { return mStateStack; }
  std::string GetStateStackAsString() const;  // "Tessarin::RootState / Tessarin::BootState"

 private:
  template <class T, class Visitor>
  static void Visit(const std::vector<std::shared_ptr<State>>& states, const Visitor& visitor) {
    for (const auto& state : states)
      if (auto* visited = dynamic_cast<T*>(state.get()); visited && !visitor(*visited)) return;
  }
  bool HasStateAtDepth(int depth) const { return depth >= 0 && depth < std::ssize(mStateStack); }

  bool ProcessStateTransitionsOnce();  // Returns whether the stack has changed.
  bool Make(const Transition& transition, int depth);
  void Trace(const Transition& transition, int depth) const;
  void PushState(const StateType& type, const std::optional<Args>& args);
  void PopStatesFromDepth(int startDepth);
  void CountChange();

  std::vector<std::shared_ptr<State>> mStateStack;
  Ref<Tracked> mOwner;
  std::shared_ptr<IAldoranLogger> mLogger;
  TraceLevel mTraceLevel = TraceLevel::None;
  StateType mInitialStateType;
  int mStackChanges = 0;
  bool mAreStatesExiting = false;
};

}  // namespace Aldoran::HSM
