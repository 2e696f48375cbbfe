/*
 * Passes the clicks of the wrapped button on through OnClick, and leaves the choice of its look,
 * by state index, to the caller.
 */
#include "View/Mission/WaitButtonWidget.h"

#include "View/Widgets/ButtonWithStates.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::WaitButtonWidget, engine::Component,
                               Tessarin::WaitButtonWidgetFields>;

namespace Tessarin {

void WaitButtonWidget::onCreated() {
  _button->GetStateButton()->onClicked.add(this, [this] { OnClick(); });
}

void WaitButtonWidget::SetupButton(Ref<const ILocalizationProvider> localizationProvider) {
  _button->Setup(std::move(localizationProvider), 0);
}

void WaitButtonWidget::SetButtonInteractable(bool isInteractable) {
  // The two objects are switched in opposition, so each call leaves exactly one of them set
  // active.
  _button->object().setActive(isInteractable);
  _loadingWidget->setActive(!isInteractable);
}

void WaitButtonWidget::SetButtonState(int stateIndex) { _button->ShowState(stateIndex); }

}  // namespace Tessarin
