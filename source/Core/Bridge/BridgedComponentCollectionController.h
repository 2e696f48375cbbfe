#pragma once
#include "Core/Bridge/BridgedComponentDispatcher.h"

namespace Tessarin {

// Lists the components of a type that were created since this controller exists and are not destroyed yet,
// whether they are enabled or not. An override of a callback must call this version first.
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
  void Dispose() override {  // From then on the list no longer changes.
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
