#pragma once
#include "View/Widgets/Tooltips/TooltipWidget.h"
#include "engine/canvas/Rectangle.h"

namespace Tessarin {

struct DoubleSidedTooltipWidgetFields {
  Ref<TooltipWidget> _rightTooltip;
  Ref<Rectangle> _rightRect;  // Its width decides whether the right bubble fits.
  Ref<TooltipWidget> _leftTooltip;
};

// Stands on a canvas of its own. It shows the right bubble at the middle of the target's right edge if that fits on
// the screen, and else the left bubble at the left edge.
class DoubleSidedTooltipWidget : public Component, DoubleSidedTooltipWidgetFields {
 public:
  // Those of either side.
  Event<bool> OnTooltipToggled;
  Event<> OnButtonClicked;

  void Initialize(const TooltipServices& services);
  void Show(const Rectangle& target, const TooltipContent& content);  // A target without a canvas is logged.
  bool IsShowingBubble() const;

 protected:
  void onCreated() override;
};

}  // namespace Tessarin
