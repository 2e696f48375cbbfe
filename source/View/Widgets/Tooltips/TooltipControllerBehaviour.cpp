#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"

template struct reflect::Class<Tessarin::TooltipControllerBehaviour, engine::Component,
                               Tessarin::TooltipControllerBehaviourFields>;

namespace Tessarin {

void TooltipControllerBehaviour::ShowTooltip(const Transform* target, const TooltipContent& content) {
  const Rectangle* rectangle = target ? target->object().find<Rectangle>() : nullptr;
  if (!rectangle) return logError("The target is not a UI rectangle. The tooltip cannot be shown.", this);
  _doubleSidedTooltipWidget->object().setActive(true);
  _doubleSidedTooltipWidget->Show(*rectangle, content);
}

void TooltipControllerBehaviour::HideTooltip() {
  _doubleSidedTooltipWidget->Hide();
  _doubleSidedTooltipWidget->object().setActive(false);
}

bool TooltipControllerBehaviour::TryHideTooltip() {
  if (!IsTooltipOpen()) return false;
  BackRequested();
  return true;
}

}  // namespace Tessarin
