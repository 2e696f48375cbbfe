#pragma once
#include "framework/UI/ViewController.h"

namespace Aldoran::UI {
class ViewControllerBehaviour;
}

namespace Tessarin {

using Aldoran::UI::View;
using Aldoran::UI::ViewController;
using Aldoran::UI::ViewControllerBehaviour;
using Aldoran::UI::ViewType;

struct UISubsystemDependencies {
  std::shared_ptr<ViewController> viewController;
  std::shared_ptr<ILocalizationProvider> localizationProvider;
  Ref<ViewControllerBehaviour> viewControllerBehaviour;
};

// Shows, finds and closes views. Showing or finding a view that is not loaded returns null.
//
// Multi-touch is on while views that require it have been shown more often than closed. Every call counts,
// even one for a view that is already open or closed.
class BaseUISubsystem : public Service {
 public:
  // Example: ShowView<AppUpdateView>({.IsMandatory = true}). Analytics reports the context as the reason for
  // showing the view.
  template <Aldoran::HasParameters T>
  T* ShowView(typename T::Parameters parameters, std::optional<Aldoran::UI::ViewContext> context = {}) {
    const Args args = context ? Args(std::move(parameters), *context) : Args(std::move(parameters));
    return dynamic_cast<T*>(ShowView(ViewType::Of<T>(), args));
  }
  template <class T>
    requires(Aldoran::TakesNoParameters<T> || !Aldoran::HasParameters<T>)
  T* ShowView() {
    return dynamic_cast<T*>(ShowView(ViewType::Of<T>()));
  }
  // For a view whose class is known only at run time. The type of the arguments is not checked.
  View* ShowView(const ViewType& viewType, const Args& args = {});

  void CloseView(View* view);
  template <class T>
  void CloseView() {
    CloseView(FindView<T>());
  }
  template <class T>
  T* FindView() const {
    return _controller->FindView<T>();
  }
  const std::shared_ptr<ViewController>& GetViewController() const { return _controller; }

 protected:
  explicit BaseUISubsystem(const UISubsystemDependencies& dependencies);
  virtual void OnViewOpened(View& view);
  void GiveLocalizationProvider(View* view) const;  // Does nothing unless the view is an ILocalizedView.

 private:
  void OnViewClosed(const View& view);

  std::shared_ptr<ViewController> _controller;
  std::shared_ptr<ILocalizationProvider> _localizationProvider;
  int _multitouchCounter = 0;
};

}  // namespace Tessarin
