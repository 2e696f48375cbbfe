#pragma once
#include <functional>

#include "engine/core/Event.h"

namespace Aldoran::UI {

// For components that subscribe to events again and again: a view for each visit, a pooled widget for each
// item that it shows. All subscriptions made with Listen() end together.
//
//   void ShopCard::Setup() { Listen(_button->onClicked, &ShopCard::Buy); }
//   void ShopCard::Teardown() { StopListening(); }
//
// Views don't have to call StopListening(), because their subscriptions end at each closing. For
// subscriptions that last as long as the component, use `event.add(this, …)`; StopListening() doesn't affect
// them.
class Subscriber {
 public:
  virtual ~Subscriber() = default;

 protected:
  // Takes a method of the component, or any other function.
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
  // While the component is being destroyed, its listeners are no longer called, although its members still
  // exist.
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

  std::unique_ptr<Tracked> _subscriptions;  // Owns the subscriptions: they end when it is destroyed.
};

}  // namespace Aldoran::UI
