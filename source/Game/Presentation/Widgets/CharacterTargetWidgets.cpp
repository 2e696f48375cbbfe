/*
 * Applies one action, activating or destroying, to the objects of all four widgets of a character
 * and skips those that are null.
 */
#include "Game/Presentation/Widgets/CharacterTargetWidgets.h"

#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"

namespace Tessarin {
namespace {

// The conversion to Component* needs the complete widget classes, so the header's forward
// declarations do not suffice here.
std::array<Component*, 4> ListWidgets(const CharacterTargetWidgets& widgets) {
  return {widgets.OwnUnderfootWidget.get(), widgets.OwnTrackingUnderfootWidget.get(),
          widgets.TargetUnderfootWidget.get(), widgets.TargetOverheadWidget.get()};
}

}  // namespace

void CharacterTargetWidgets::SetActive(bool isActive) const {
  for (Component* widget : ListWidgets(*this))
    if (widget) widget->object().setActive(isActive);
}

void CharacterTargetWidgets::Clean() const {
  for (Component* widget : ListWidgets(*this))
    if (widget) widget->object().destroy();
}

}  // namespace Tessarin
