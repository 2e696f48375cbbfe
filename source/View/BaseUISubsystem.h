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

// Where states show and close their views. All answers are null for a view that is not loaded.
//
// Multi-touch is on while views that require it have been shown more often than closed. The calls count, not
// whether they change anything.
class BaseUISubsystem : public Service {
 public:
  View* ShowView(const ViewType& viewType, const Args& args = {});
  void CloseView(View* view);
  template <class T>
  T* ShowView(const Args& args = {}) {
    return dynamic_cast<T*>(ShowView(ViewType::Of<T>(), args));
  }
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
  void GiveLocalizationProvider(View* view) const;  // if it is an ILocalizedView

 private:
  void OnViewClosed(const View& view);

  std::shared_ptr<ViewController> _controller;
  std::shared_ptr<ILocalizationProvider> _localizationProvider;
  int _multitouchCounter = 0;
};

}  // namespace Tessarin
