#pragma once
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"

namespace engine {
class Camera;
}

namespace Aldoran::UI {
class View;
}

namespace Tessarin::ViewUtils {

// Shows or hides the tooltip of a cell, such as an ItemAmountWidget, with the texts and icons from the cell.
template <std::derived_from<Component> ItemWidget>
void ShowBasicTooltip(const ItemWidget& widget, bool isActive,
                      TooltipControllerBehaviour& tooltipController) {
  if (!isActive) return tooltipController.HideTooltip();
  tooltipController.ShowTooltip(&widget.transform(),
                                {.Description = widget.TooltipDescriptionText,
                                 .Title = widget.TooltipTitleText,
                                 .IconSprite = widget.TooltipIconSprite,
                                 .IconBackgroundSprite = widget.TooltipIconBackgroundSprite});
}

// Returns where the camera shows a point of the world, in the coordinates of the view's rectangle.
Vec2 WorldToViewPoint(Vec3 worldPoint, const Camera& worldCamera, const Aldoran::UI::View& view);

// Returns the scale at which a copy of the rectangle in the view covers the original in the world. It is 0
// along z and along an axis without size.
Vec3 WorldToViewScale(const Rectangle& worldRectTransform, const Camera& worldCamera,
                      const Aldoran::UI::View& view);

}  // namespace Tessarin::ViewUtils
