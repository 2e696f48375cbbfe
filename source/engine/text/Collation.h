#pragma once
#include "engine/text/Culture.h"

namespace engine {

// The order in which a player expects names in a list: "Éclair" beside "eclair", not behind "Zorn". Below 0
// when a comes first, above 0 when b does. Main thread only.
int compareNames(std::string_view a, std::string_view b, const Culture& culture = currentCulture());

}  // namespace engine
