#pragma once
#include "View/WorldMap/WorldMapHeaderView.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"

namespace Tessarin {

// Returns the text in the counter of a currency, in the bar above the map and its menus.
inline std::string shownInHeader(const char* currencyId) {
  const auto* header = Scenes::find<WorldMapHeaderView>();
  return player::Screen::textsOf(header->GetCurrencyWidgetTransform(currencyId, "")->object()).front();
}

}  // namespace Tessarin
