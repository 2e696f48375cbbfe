/*
 * Opens and closes views through the controller and keeps multi-touch in step with them. ShowView
 * and CloseView report to OnViewOpened and OnViewClosed, which share one counter of views that
 * need several touches.
 */
#include "View/BaseUISubsystem.h"

#include "Utilities/Widgets/UIInputUtils.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {

namespace {

bool RequiresMultitouch(const View& view) {
  // A view that isn't a TessarinView gives null here and counts as not needing multi-touch.
  const auto* gameView = dynamic_cast<const TessarinView*>(&view);
  return gameView && gameView->IsRequiringMultitouch();
}

}  // namespace

BaseUISubsystem::BaseUISubsystem(const UISubsystemDependencies& dependencies)
    : _controller(dependencies.viewController), _localizationProvider(dependencies.localizationProvider) {
  _controller->SetViewBehaviour(dependencies.viewControllerBehaviour);
}

View* BaseUISubsystem::ShowView(const ViewType& viewType, const Args& args) {
  View* view = _controller->Open(viewType, args);
  if (view) OnViewOpened(*view);
  return view;
}

void BaseUISubsystem::CloseView(View* view) {
  if (!view) return;
  _controller->Close(view);
  OnViewClosed(*view);
}

// An override has to call this one, or the counter misses the view.
void BaseUISubsystem::OnViewOpened(View& view) {
  if (!RequiresMultitouch(view)) return;
  // Just the step from 0 to 1 switches the mode; a second such view only raises the counter.
  if (++_multitouchCounter == 1) UIInputUtils::SetInputModuleMultitouchEnabled(true);
}

void BaseUISubsystem::OnViewClosed(const View& view) {
  // A surplus close must not take the counter to -1, or the next view would bring it to 0 and not
  // switch multi-touch on.
  if (!RequiresMultitouch(view) || _multitouchCounter == 0) return;
  if (--_multitouchCounter == 0) UIInputUtils::SetInputModuleMultitouchEnabled(false);
}

void BaseUISubsystem::GiveLocalizationProvider(View* view) const {
  if (auto* localized = dynamic_cast<ILocalizedView*>(view))
    localized->SetLocalizationProvider(_localizationProvider.get());
}

}  // namespace Tessarin
