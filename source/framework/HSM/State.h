#pragma once
#include "framework/HSM/StateMachine.h"
#include "framework/HSM/StateValue.h"

namespace Aldoran::HSM {

// A place in the course of the game, such as the login or the world map. Its machine makes a new one each time
// somebody goes there (Transition.h), and lets go of it when it has left the stack.
//
//   class ShopState : public State {
//    protected:
//     void OnEnter(const Args& args) override { _shop = args.Get<Text>(0); }
//     Transition GetTransition() override {
//       return _isClosed ? Transition::Sibling<IdleState>() : Transition::InnerEntry<ShopLoadingState>();
//     }
//   };
//
// The hooks do nothing here. A state calls those of its base class itself. `template struct
// reflect::Class<Tessarin::ShopState>;` in its .cpp lets authored data name it.
class State : public Service {
 public:
  StateMachine* GetStateMachine() const { return mOwnerStateMachine.get(); }  // Null in the constructor.

  // The states on the stack that are a T: of this class, a derived one, or with this interface. Null when
  // there is none.
  template <class T>
  T* GetState() const {  // The outermost one; it may be this one.
    return mOwnerStateMachine->GetState<T>();
  }
  template <class T>
  T* GetOuterState() const {  // The nearest one around this one.
    return mOwnerStateMachine->FindOuterStateFromDepth<T>(mStackDepth);
  }
  template <class T>
  T* GetInnerState() const {  // The nearest one anywhere inside this one.
    return mOwnerStateMachine->FindInnerStateFromDepth<T>(mStackDepth);
  }
  template <class T = State>
  T* GetImmediateInnerState() const {  // The one right inside this one.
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

  // Changes the value for as long as this state is on the stack.
  template <class T>
  void SetStateValue(StateValue<T>& stateValue, std::type_identity_t<T> value) {
    if (!IsStateValueInResetterList(stateValue))
      mStateValueResetters.push_back(
          {&stateValue, [&stateValue, original = stateValue.mValue] { stateValue.mValue = original; }});
    stateValue.mValue = std::move(value);
  }

 protected:
  // One of the two, when the state is on the stack: with arguments if the transition gave any.
  virtual void OnEnter() {}
  virtual void OnEnter(const Args&) {}
  virtual void OnExit() {}  // The states inside it have exited, but all are still on the stack.

  // Where to go from here. Asked in every frame, sometimes more than once.
  virtual Transition GetTransition() { return Transition::None(); }
  // Once per frame. The stack can't change meanwhile.
  virtual void Update(float /*deltaTime*/) {}
  // Calls the state's method of this name, whose answer says whether the next state is to be called too. None
  // when it has no such method; a class that doesn't know the name asks its base.
  virtual std::optional<bool> Invoke(std::string_view /*methodName*/, const Args&) { return std::nullopt; }

 private:
  friend class StateMachine;
  // What the machine calls. A base class replaces these to do its own work around the hooks.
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
