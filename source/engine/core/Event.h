#pragma once
#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

namespace engine {

// The part of an event that does not depend on its parameters.
class EventBase {
 public:
  std::size_t size() const;           // The number of listeners that a call would reach.
  void remove(const Tracked* owner);  // Removes all listeners of this owner, lambdas included.

 protected:
  using Method = void (Tracked::*)();
  using Function = void (*)();
  struct Listener {
    Ref<const Tracked> owner;  // The listener is not called once its owner is gone.
    void* object = nullptr;    // Points to the class that declares the method.
    Method method = nullptr;
    std::shared_ptr<void> lambda;
    Function call = nullptr;  // Casts the arguments back to their types and calls the listener.
  };
  using Listeners = std::vector<Listener>;

  void add(Listener listener);
  void remove(const void* object, Method method);
  static const Tracked* forever();  // The owner of plain functions.
  static void logCurrentError() noexcept;

  std::shared_ptr<Listeners> listeners_;  // A call in progress keeps the list that it began with.

 private:
  Listeners& writable();
};

template <class Result, class... A>
class EventCall : public EventBase {
 protected:
  using Call = Result (*)(const Listener&, A...);

 public:
  using EventBase::remove;

  // Adds a method of a component, a service or anything else that is Tracked.
  template <class T, class Base, class R, class... P>
    requires std::derived_from<T, Base> && std::derived_from<T, Tracked>
  void add(T* object, R (Base::*method)(P...)) {
    const Call call = [](const Listener& listener, A... a) -> Result {
      return answerOf([&] {
        return (static_cast<Base*>(listener.object)->*reinterpret_cast<R (Base::*)(P...)>(listener.method))(
            a...);
      });
    };
    EventBase::add({.owner = object,
                    .object = static_cast<Base*>(object),
                    .method = reinterpret_cast<Method>(method),
                    .call = reinterpret_cast<Function>(call)});
  }
  template <class T, class Base, class R, class... P>
    requires std::derived_from<T, Base>
  void remove(T* object, R (Base::*method)(P...)) {
    EventBase::remove(static_cast<Base*>(object), reinterpret_cast<Method>(method));
  }

  // Adds a lambda that is called as long as its owner lives.
  template <class F>
    requires std::is_invocable_r_v<Result, F&, A...>
  void add(const Tracked* owner, F function) {
    const Call call = [](const Listener& listener, A... a) -> Result {
      return answerOf([&] { return (*static_cast<F*>(listener.lambda.get()))(a...); });
    };
    EventBase::add({.owner = owner,
                    .lambda = std::make_shared<F>(std::move(function)),
                    .call = reinterpret_cast<Function>(call)});
  }

  // Adds a plain function.
  void add(Result (*function)(A...)) {
    const Call call = [](const Listener& listener, A... a) -> Result {
      return reinterpret_cast<Result (*)(A...)>(listener.object)(a...);
    };
    EventBase::add({.owner = forever(),
                    .object = reinterpret_cast<void*>(function),
                    .call = reinterpret_cast<Function>(call)});
  }
  void remove(Result (*function)(A...)) { EventBase::remove(reinterpret_cast<void*>(function), nullptr); }

  // Calls the listeners in the order in which they were added. An error ends the call and is thrown on.
  Result operator()(A... a) const { return call(false, a...); }
  // The same, but an error is logged and the next listener is called.
  Result callAll(A... a) const { return call(true, a...); }

 private:
  // Drops what a listener returns when the event doesn't ask. A task can't be dropped: forget() it.
  template <class F>
  static Result answerOf(const F& listener) {
    if constexpr (std::is_void_v<Result>)
      listener();
    else
      return listener();
  }

  Result call(bool logsErrors, A&... a) const {
    std::conditional_t<std::is_void_v<Result>, char, Result> last{};
    if (const auto listeners = listeners_) {
      for (const Listener& listener : *listeners) {
        if (!listener.owner) continue;
        try {
          const auto function = reinterpret_cast<Call>(listener.call);
          if constexpr (std::is_void_v<Result>)
            function(listener, a...);
          else
            last = function(listener, a...);
        } catch (...) {
          if (!logsErrors) throw;
          logCurrentError();
        }
      }
    }
    if constexpr (!std::is_void_v<Result>) return last;
  }
};

// Event<int, Text> informs its listeners, and drops what they return. Event<bool(int)> also asks them: it
// returns what the last one returned, or a default value when there is none. A listener is removed by itself
// when its owner is destroyed. Listeners may be added and removed at any time, also during a call, which
// reaches all that were there when it began and still live.
template <class... A>
class Event : public EventCall<void, A...> {};
template <class Result, class... A>
class Event<Result(A...)> : public EventCall<Result, A...> {
 public:
  // Returns what each listener returned. An error ends the call and is thrown on.
  std::vector<Result> askAll(A... a) const {
    std::vector<Result> answers;
    if (const auto listeners = this->listeners_)
      for (const auto& listener : *listeners)
        if (listener.owner)
          answers.push_back(reinterpret_cast<typename Event::Call>(listener.call)(listener, a...));
    return answers;
  }
};

}  // namespace engine
