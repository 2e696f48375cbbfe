#pragma once
#include "engine/text/Culture.h"

namespace engine {

// Compares names in the order that a player expects in a list: "Éclair" beside "eclair", not behind "Zorn".
// Returns a negative number when a comes first, a positive one when b does. Main thread only.
int compareNames(std::string_view a, std::string_view b, const Culture& culture = currentCulture());

}  // namespace engine
