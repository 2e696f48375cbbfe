#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// Returns the context that analytics reports when the player has closed a popup. The source tells how.
inline Aldoran::UI::ViewContext ClosedBy(Text source, const Aldoran::UI::View& popup) {
  return {.Source = std::move(source), .ContextId = popup.object().name(), .ContextType = "popup"};
}

}  // namespace Tessarin
