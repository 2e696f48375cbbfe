#pragma once
#include "View/Widgets/Tooltips/DoubleSidedTooltipWidget.h"

namespace Tessarin {

struct TooltipControllerBehaviourFields {
  Ref<DoubleSidedTooltipWidget> _doubleSidedTooltipWidget;
};

// The session's tooltip: a bubble beside an element that the player has touched. There is only one at a time.
// Views get this controller through ITooltipControllerView. When the player goes back, they close the tooltip
// first:
//
//   GetTooltipController()->ShowTooltip(&icon.transform(), {.Description = text, .Title = name});
//   …
//   if (GetTooltipController()->TryHideTooltip()) return true;
class TooltipControllerBehaviour : public Component, TooltipControllerBehaviourFields {
 public:
  void Initialize(const TooltipServices& services) { _doubleSidedTooltipWidget->Initialize(services); }

  // Logs a target without a Rectangle.
  void ShowTooltip(const Transform* target, const TooltipContent& content);
  void HideTooltip();
  void BackRequested() { HideTooltip(); }
  bool IsTooltipOpen() const { return _doubleSidedTooltipWidget->IsShowingBubble(); }
  bool TryHideTooltip();  // Returns false when none is open.

  // Its event tells whenever the tooltip has opened or closed.
  DoubleSidedTooltipWidget& GetWidget() const { return *_doubleSidedTooltipWidget; }
};

}  // namespace Tessarin
