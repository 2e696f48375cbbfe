#pragma once
#include <typeindex>

#include "Core/Bridge/BridgedComponent.h"
#include "Core/Bridge/ComponentListeners.h"
#include "framework/IDisposable.h"

namespace Tessarin {

// Informs the controllers of a session about the components in its scenes. A listener registers for a type, a
// base or an interface of components. The interfaces of ComponentListeners.h that it implements for this type
// decide which callbacks it gets.
//
//   class SpawnPoints : public Service, public IComponentAwakeListener<SpawnPoint> { … };
//   dispatcher->Register<SpawnPoint>(*spawnPoints);
//
// To list the existing components of a type, derive from BridgedComponentCollectionController. An error in a
// listener ends the call, so the remaining listeners are not called.
class BridgedComponentDispatcher final : public Service, public IDisposable {
 public:
  BridgedComponentDispatcher() {
    BridgedComponent::OnMoment.add(this, &BridgedComponentDispatcher::Dispatch);
  }
  void Dispose() override;

  template <class T>
  void Register(Tracked& listener) {
    Register({typeid(T), &Matches<T>, &Tell<T>, {}}, listener);
  }
  // Throws NotFoundError for a type without any registration.
  template <class T>
  void Unregister(const Tracked& listener) {
    Unregister(typeid(T), listener);
  }

 private:
  using TellFunction = void (*)(Tracked&, Component&, ComponentMoment);
  struct Kind {  // The listeners for one type of components.
    std::type_index type;
    bool (*matches)(const Component&);
    TellFunction tell;
    std::vector<Ref<Tracked>> listeners;
  };
  struct Call {
    Ref<Tracked> listener;
    TellFunction tell;
  };

  template <class T>
  static bool Matches(const Component& component) {
    return dynamic_cast<const T*>(&component);
  }
  // Looks up the listener's interfaces only when it is called, because a listener may register in the
  // constructor of its base, when it doesn't have all of them yet.
  template <class T>
  static void Tell(Tracked& listener, Component& component, ComponentMoment moment) {
    auto& typed = dynamic_cast<T&>(component);
    switch (moment) {
      case ComponentMoment::Awake:
        return TellOf(typed, listener, &IComponentAwakeListener<T>::OnComponentAwake);
      case ComponentMoment::Start:
        return TellOf(typed, listener, &IComponentStartListener<T>::OnComponentStart);
      case ComponentMoment::Enable:
        return TellOf(typed, listener, &IComponentEnableListener<T>::OnComponentEnable);
      case ComponentMoment::Disable:
        return TellOf(typed, listener, &IComponentDisableListener<T>::OnComponentDisable);
      case ComponentMoment::Destroy:
        return TellOf(typed, listener, &IComponentDestroyListener<T>::OnComponentDestroy);
    }
  }
  template <class T, class Interface>
  static void TellOf(T& component, Tracked& listener, void (Interface::*method)(T&)) {
    if (auto* hears = dynamic_cast<Interface*>(&listener)) (hears->*method)(component);
  }

  void Register(Kind kind, Tracked& listener);
  void Unregister(std::type_index type, const Tracked& listener);
  void Dispatch(Component& component, ComponentMoment moment);

  std::vector<Kind> _kinds;  // In the order of their first listeners.
  // All calls that are under way. There may be several, because a listener may create and destroy components.
  std::vector<Call> _calls;
  bool _isDisposed = false;
};

}  // namespace Tessarin
