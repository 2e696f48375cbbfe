#pragma once
#include "Core/Bridge/BridgedComponentDispatcher.h"

namespace Tessarin {

// Knows the components of a type that were created since it was made, and are not destroyed yet. Switching them
// off and on makes no difference. Derived controllers may override what it hears, and call this version first.
//
//   class SpawnPoints : public BridgedComponentCollectionController<SpawnPoint> { … };
template <class T>
class BridgedComponentCollectionController : public Service,
                                             public IDisposable,
                                             public IComponentLifetimeListener<T> {
 public:
  explicit BridgedComponentCollectionController(Ref<BridgedComponentDispatcher> dispatcher)
      : _dispatcher(std::move(dispatcher)) {
    _dispatcher->template Register<T>(*this);
  }
  void Dispose() override {  // from here on the items stay as they are
    if (_dispatcher) _dispatcher->template Unregister<T>(*this);
    _dispatcher = nullptr;
  }

  const std::vector<Ref<T>>& GetItems() const { return _items; }

  void OnComponentAwake(T& component) override { _items.emplace_back(&component); }
  void OnComponentDestroy(T& component) override { std::erase(_items, &component); }

 protected:
  T* TryGetFirst() const { return _items.empty() ? nullptr : _items.front().get(); }

 private:
  Ref<BridgedComponentDispatcher> _dispatcher;
  std::vector<Ref<T>> _items;
};

}  // namespace Tessarin
