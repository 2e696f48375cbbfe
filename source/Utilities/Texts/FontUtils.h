#pragma once
#include "engine/canvas/Font.h"

namespace Tessarin::FontUtils {

// What neither the font nor its fallbacks can draw, as often as it occurs, in UTF-16. An emoji counts as two
// that are missing. Empty: everything can be shown.
std::u16string GetWrongCharacters(const Font& font, std::string_view text);

}  // namespace Tessarin::FontUtils
