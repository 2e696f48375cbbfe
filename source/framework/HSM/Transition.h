#pragma once
#include "framework/Args.h"
#include "framework/Names.h"

namespace Aldoran::HSM {

class State;

enum class TransitionType : std::int32_t {
  None,   // Everything stays as it is.
  Inner,  // Puts the target directly inside the asking state. A state of another class there is replaced.
  InnerEntry,  // Puts the target directly inside the asking state, unless there is any state already.
  Sibling,     // Puts the target in place of the asking state and everything inside it.
};

// A class of states: StateType::Of<RootState>().
struct StateType {
  const std::type_info* type = nullptr;
  std::shared_ptr<State> (*create)() = nullptr;

  template <class T>
  static StateType Of() {
    return {&typeid(T), []() -> std::shared_ptr<State> { return std::make_shared<T>(); }};
  }
};

// Loose values are allowed only for states that don't declare Parameters.
template <class T, class... Values>
concept EnterableWith = !HasParameters<T> || (TakesNoParameters<T> && sizeof...(Values) == 0);

// A state's answer to the question where to go:
//
//   return Transition::None();
//   return Transition::InnerEntry<BootState>();
//   return Transition::Sibling<ShopState>({.ShopId = id});        a state that declares Parameters (Args.h)
//   return Transition::Sibling<PlainState>(missionId, hero);      any other state, through its OnEnter(args)
//
// A state may create a transition once and return it again and again. When the transition has arguments, even
// an empty Args, the target's OnEnter(args) is called; without arguments it is OnEnter().
struct Transition {
  TransitionType type = TransitionType::None;
  StateType target;
  std::optional<Args> args;

  static Transition None() { return {}; }

  template <HasParameters T>
  static Transition Inner(typename T::Parameters parameters) {
    return {TransitionType::Inner, StateType::Of<T>(), Args(std::move(parameters))};
  }
  template <class T, class... Values>
    requires EnterableWith<T, Values...>
  static Transition Inner(Values&&... args) {
    return {TransitionType::Inner, StateType::Of<T>(), Pack(std::forward<Values>(args)...)};
  }

  template <HasParameters T>
  static Transition InnerEntry(typename T::Parameters parameters) {
    return {TransitionType::InnerEntry, StateType::Of<T>(), Args(std::move(parameters))};
  }
  template <class T, class... Values>
    requires EnterableWith<T, Values...>
  static Transition InnerEntry(Values&&... args) {
    return {TransitionType::InnerEntry, StateType::Of<T>(), Pack(std::forward<Values>(args)...)};
  }

  template <HasParameters T>
  static Transition Sibling(typename T::Parameters parameters) {
    return {TransitionType::Sibling, StateType::Of<T>(), Args(std::move(parameters))};
  }
  template <class T, class... Values>
    requires EnterableWith<T, Values...>
  static Transition Sibling(Values&&... args) {
    return {TransitionType::Sibling, StateType::Of<T>(), Pack(std::forward<Values>(args)...)};
  }

 private:
  template <class... Values>
  static std::optional<Args> Pack(Values&&... args) {
    if constexpr (sizeof...(Values) == 0)
      return std::nullopt;
    else
      return Args(std::forward<Values>(args)...);
  }
};

}  // namespace Aldoran::HSM
