#pragma once
#include "framework/UI/IViewProvider.h"

namespace Aldoran::Analytics {
class IAnalyticsDispatcher;
}

namespace Aldoran::UI {

class ViewControllerBehaviour;

// Knows one view of each type: creates, opens, closes and destroys them. Containers give one; it needs its
// behaviour before it can create anything. What is asked of a type that it doesn't have does nothing.
class ViewController final : public Service {
 public:
  using IAnalyticsDispatcher = Aldoran::Analytics::IAnalyticsDispatcher;

  // ---- Opening and closing. Open() returns null when there is no such view, or when it refuses.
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

  // ---- The views that it has, in the order of registration.
  View* FindView(const ViewType& viewType) const;  // Only one of exactly this class counts.
  template <class T>
  T* FindView() const {
    return dynamic_cast<T*>(FindView(ViewType::Of<T>()));
  }
  std::vector<View*> GetViews() const;
  std::vector<View*> GetViewsForLayer(std::int32_t layer) const;
  std::vector<std::int32_t> GetViewLayers() const;  // Only those that have views, in ascending order.

  // A view tells those who listened when it was registered.
  Event<View&, ViewStateChangedInfo> OnViewStateChanged;

  // ---- Coming and going. A type that has its view is neither created nor initialised again.
  Steps LoadViewsAsync(std::vector<ViewType> requiredViewTypes);
  void DisposeViews(
      const std::vector<ViewType>& requiredViewTypes);  // Without closing; persistent ones stay.
  Steps InitializePersistentViewsAsync();
  Steps InitializePersistentViewsAsync(ViewTemplates templates);
  View* InstantiateView(const View& viewTemplate);  // In its default state, not yet initialised.
  void RegisterViewInstance(View* view);
  void UnregisterViewInstance(View* view);

  // ---- What it works with.
  ViewControllerBehaviour* GetControllerBehaviour() const;
  void SetViewBehaviour(Ref<ViewControllerBehaviour> behaviour);  // Also takes the providers on its object.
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
