#pragma once
#include "framework/UI/View.h"

namespace Tessarin {

// What analytics are told of a popup that the player has closed himself: the source says how.
inline Aldoran::UI::ViewContext ClosedBy(Text source, const Aldoran::UI::View& popup) {
  return {.Source = std::move(source), .ContextId = popup.object().name(), .ContextType = "popup"};
}

}  // namespace Tessarin
