#pragma once
#include "framework/HSM/StateMachine.h"
#include "framework/HSM/StateValue.h"

namespace Aldoran::HSM {

// A place in the course of the game, such as the login or the world map. The state machine creates a new
// object each time that a transition (Transition.h) leads there, and releases it when it has left the stack.
//
//   class ShopState : public State {
//    protected:
//     void OnEnter(const Args& args) override { _shop = args.Get<Text>(0); }
//     Transition GetTransition() override {
//       return _isClosed ? Transition::Sibling<IdleState>() : Transition::InnerEntry<ShopLoadingState>();
//     }
//   };
//
// The hooks do nothing by default. When the base class of a state overrides one, the state has to call that
// version itself. `template struct reflect::Class<Tessarin::ShopState>;` in the .cpp lets authored data name
// the state.
class State : public Service {
 public:
  StateMachine* GetStateMachine() const { return mOwnerStateMachine.get(); }  // Null in the constructor.

  // These return a state on the stack that is a T: of this class, of a derived one, or with this interface.
  // Null when there is none.
  template <class T>
  T* GetState() const {  // The outermost one. It may be this state.
    return mOwnerStateMachine->GetState<T>();
  }
  template <class T>
  T* GetOuterState() const {  // The nearest one around this state.
    return mOwnerStateMachine->FindOuterStateFromDepth<T>(mStackDepth);
  }
  template <class T>
  T* GetInnerState() const {  // The nearest one inside this state, at any depth.
    return mOwnerStateMachine->FindInnerStateFromDepth<T>(mStackDepth);
  }
  template <class T = State>
  T* GetImmediateInnerState() const {  // The one directly inside this state.
    return mOwnerStateMachine->FindStateAtDepth<T>(mStackDepth + 1);
  }
  template <class T>
  bool IsInState() const {
    return GetState<T>();
  }
  template <class T>
  bool IsInOuterState() const {
    return GetOuterState<T>();
  }
  template <class T>
  bool IsInInnerState() const {
    return GetInnerState<T>();
  }
  template <class T>
  bool IsInImmediateInnerState() const {
    return GetImmediateInnerState<T>();
  }

  // Changes the value while this state is on the stack.
  template <class T>
  void SetStateValue(StateValue<T>& stateValue, std::type_identity_t<T> value) {
    if (!IsStateValueInResetterList(stateValue))
      mStateValueResetters.push_back(
          {&stateValue, [&stateValue, original = stateValue.mValue] { stateValue.mValue = original; }});
    stateValue.mValue = std::move(value);
  }

 protected:
  // Called when the state is on the stack. The version with arguments is called if the transition has any.
  virtual void OnEnter() {}
  virtual void OnEnter(const Args&) {}
  // Called when the states inside it have exited. All of them are still on the stack.
  virtual void OnExit() {}

  // Returns where to go from here. Called in every frame, sometimes more than once.
  virtual Transition GetTransition() { return Transition::None(); }
  // Called once per frame. The stack can't change meanwhile.
  virtual void Update(float /*deltaTime*/) {}
  // Calls the state's method of this name. Its result tells whether the next state has to be called, too.
  // Returns nullopt when there is no such method. A class that doesn't know the name passes the call on to
  // its base.
  virtual std::optional<bool> Invoke(std::string_view /*methodName*/, const Args&) { return std::nullopt; }

 private:
  friend class StateMachine;
  // Called by the machine. A base class of states overrides these to do its own work before and after the
  // hooks.
  virtual void Enter(const std::optional<Args>& args) { args ? OnEnter(*args) : OnEnter(); }
  virtual void Exit() { OnExit(); }

  struct StateValueResetter {
    Ref<Tracked> stateValue;
    std::function<void()> reset;
  };
  bool IsStateValueInResetterList(const Tracked& stateValue) const;
  void ResetAllStateValues();

  Ref<StateMachine> mOwnerStateMachine;
  std::vector<StateValueResetter> mStateValueResetters;
  int mStackDepth = 0;
};

}  // namespace Aldoran::HSM
