#pragma once
#include <functional>

#include "engine/core/Event.h"

namespace Aldoran::UI {

// For components that subscribe to events again and again: a view for each visit, a pooled widget for each item that
// it shows. Whatever was subscribed to with Listen() ends together.
//
//   void ShopCard::Setup() { Listen(_button->onClicked, &ShopCard::Buy); }
//   void ShopCard::Teardown() { StopListening(); }
//
// Views need no second line: theirs end with each closing. Subscriptions for the component's whole life are made with
// `event.add(this, …)`, and StopListening() leaves them alone.
class Subscriber {
 public:
  virtual ~Subscriber() = default;

 protected:
  // Takes a method of the component, or anything that can be called.
  template <class E, class T, class Method>
  void Listen(E& event, Method T::* method) {
    Listen(event, std::bind_front(method, static_cast<T*>(this)));
  }
  template <class E, class Function>
  void Listen(E& event, Function function) {
    if (!_subscriptions) _subscriptions = std::make_unique<Tracked>();
    event.add(_subscriptions.get(), WhileAlive<Function>{this, std::move(function)});
  }

  void StopListening() { _subscriptions = nullptr; }
  void StopListening(EventBase& event) const {
    if (_subscriptions) event.remove(_subscriptions.get());
  }

 private:
  // A component that is being destroyed hears nothing more, although its members still exist.
  template <class Function>
  struct WhileAlive {
    Ref<const Subscriber> subscriber;
    Function function;

    template <class... A>
      requires std::invocable<Function&, A...>
    std::invoke_result_t<Function&, A...> operator()(A&&... a) {
      if (!subscriber) return std::invoke_result_t<Function&, A...>();
      return function(std::forward<A>(a)...);
    }
  };

  std::unique_ptr<Tracked> _subscriptions;  // Owns the listeners: they end with it.
};

}  // namespace Aldoran::UI
