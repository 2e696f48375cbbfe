#pragma once
#include "View/Widgets/Tooltips/TooltipWidget.h"
#include "engine/canvas/Rectangle.h"

namespace Tessarin {

struct DoubleSidedTooltipWidgetFields {
  Ref<TooltipWidget> _rightTooltip;
  Ref<Rectangle> _rightRect;  // Its width decides whether the right bubble fits on the screen.
  Ref<TooltipWidget> _leftTooltip;
};

// Shows the tooltip at the middle of the target's right edge if it fits on the screen there, and at the left
// edge otherwise. It needs a canvas of its own.
class DoubleSidedTooltipWidget : public Component, DoubleSidedTooltipWidgetFields {
 public:
  // Raised by the bubbles of both sides. A bubble that is replaced by another one is hidden first.
  Event<bool> OnTooltipToggled;
  Event<> OnButtonClicked;

  void Initialize(const TooltipServices& services);
  void Show(const Rectangle& target, const TooltipContent& content);  // Logs a target without a canvas.
  void Hide();
  bool IsShowingBubble() const;

 protected:
  void onCreated() override;
};

}  // namespace Tessarin
