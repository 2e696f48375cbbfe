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

 private:
  std::shared_ptr<ViewController> _controller;
};

}  // namespace Tessarin
