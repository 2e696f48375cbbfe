#pragma once
#include "framework/UI/IViewProvider.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Aldoran::UI {

class ViewControllerBehaviour;

// Creates, opens, closes and destroys views, one of each type. Containers provide one. It can create views
// only when it has its behaviour. Calls with a type that it doesn't have do nothing.
class ViewController final : public Service {
 public:
  using IAnalyticsDispatcher = Aldoran::Analytics::IAnalyticsDispatcher;

  // ---- Opening and closing. Open() returns null when there is no such view, or when it refuses to open.
  View* Open(const ViewType& viewType, const Args& args = {}) const { return Open(FindView(viewType), args); }
  View* Open(View* view, const Args& args = {}) const;
  void Close(const ViewType& viewType, const Args& args = {}) const { Close(FindView(viewType), args); }
  void Close(View* view, const Args& args = {}) const;
  void Toggle(View* view, const Args& args = {}) const;
  template <class T>
    requires(!HasParameters<T>)
  T* Open(const Args& args = {}) const {
    return dynamic_cast<T*>(Open(ViewType::Of<T>(), args));
  }
  template <HasParameters T>
  T* Open(typename T::Parameters parameters) const {
    return dynamic_cast<T*>(Open(ViewType::Of<T>(), Args(std::move(parameters))));
  }
  template <TakesNoParameters T>
  T* Open() const {
    return dynamic_cast<T*>(Open(ViewType::Of<T>()));
  }
  template <class T>
  void Close(const Args& args = {}) const {
    Close(ViewType::Of<T>(), args);
  }
  template <class T>
  void Toggle(const Args& args = {}) const {
    Toggle(FindView<T>(), args);
  }

  // ---- The present views, in the order in which they were registered.
  View* FindView(const ViewType& viewType) const;  // Finds only a view of exactly this class.
  template <class T>
  T* FindView() const {
    return dynamic_cast<T*>(FindView(ViewType::Of<T>()));
  }
  std::vector<View*> GetViews() const;
  std::vector<View*> GetViewsForLayer(std::int32_t layer) const;
  std::vector<std::int32_t> GetViewLayers() const;  // Only layers that have views, in ascending order.

  // Each view informs the listeners that were there when it was registered.
  Event<View&, ViewStateChangedInfo> OnViewStateChanged;

  // ---- Loading and unloading. A type that has its view already is skipped.
  Steps LoadViewsAsync(std::vector<ViewType> requiredViewTypes);
  void DisposeViews(
      // The views are not closed first. Persistent ones stay.
      const std::vector<ViewType>& requiredViewTypes);
  Steps InitializePersistentViewsAsync();
  Steps InitializePersistentViewsAsync(ViewTemplates templates);
  // The view is in its default state and not initialised yet.
  View* InstantiateView(const View& viewTemplate);
  void RegisterViewInstance(View* view);
  void UnregisterViewInstance(View* view);

  // ---- Connections
  ViewControllerBehaviour* GetControllerBehaviour() const;
  // Also uses the view providers on its object.
  void SetViewBehaviour(Ref<ViewControllerBehaviour> behaviour);
  void SetViewProvider(Ref<IViewProvider> provider) { _viewProvider = std::move(provider); }
  void SetPersistentViewProvider(Ref<IPersistentViewProvider> provider) {
    _persistentViewProvider = std::move(provider);
  }
  IAnalyticsDispatcher* GetAnalyticsDispatcher() const { return _analyticsDispatcher.get(); }
  void SetAnalyticsDispatcher(std::shared_ptr<IAnalyticsDispatcher> dispatcher) {
    _analyticsDispatcher = std::move(dispatcher);
  }
  bool IsAnalyticsEnabled() const;

 private:
  bool HasTypeOf(const View* view) const { return view && FindView(view->GetViewType()); }

  std::map<ViewType, Ref<View>> _viewsByType;
  std::vector<Ref<View>> _views;
  std::vector<Ref<View>> _persistentViews;
  Ref<IViewProvider> _viewProvider;
  Ref<IPersistentViewProvider> _persistentViewProvider;
  std::shared_ptr<IAnalyticsDispatcher> _analyticsDispatcher;
  Ref<ViewControllerBehaviour> _viewControllerBehaviour;
};

}  // namespace Aldoran::UI
