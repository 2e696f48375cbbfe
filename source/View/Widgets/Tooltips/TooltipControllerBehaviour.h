#pragma once
#include "View/Widgets/Tooltips/DoubleSidedTooltipWidget.h"

namespace Tessarin {

struct TooltipControllerBehaviourFields {
  Ref<DoubleSidedTooltipWidget> _doubleSidedTooltipWidget;
};

// The session's one tooltip: a bubble beside something that the player has touched. Views get it as an
// ITooltipControllerView, and ask it first when the player goes back:
//
//   GetTooltipController()->ShowTooltip(&icon.transform(), {.Description = text, .Title = name});
//   …
//   if (GetTooltipController()->TryHideTooltip()) return true;
class TooltipControllerBehaviour : public Component, TooltipControllerBehaviourFields {
 public:
  void Initialize(const TooltipServices& services) { _doubleSidedTooltipWidget->Initialize(services); }

  // One without a Rectangle is logged.
  void ShowTooltip(const Transform* target, const TooltipContent& content);
  void HideTooltip() { _doubleSidedTooltipWidget->object().setActive(false); }  // Raises no event.
  void BackRequested() { HideTooltip(); }
  bool IsTooltipOpen() const { return _doubleSidedTooltipWidget->IsShowingBubble(); }
  bool TryHideTooltip();  // False when none is open.
};

}  // namespace Tessarin
