#pragma once
#include "engine/canvas/Font.h"

namespace Tessarin::FontUtils {

// Whether the font or its fallbacks can draw all of the text. wrongCharacters receives every occurrence of what
// they can't, in UTF-16, so an emoji counts as two.
bool HasCharacters(const Font& font, std::string_view text, std::u16string* wrongCharacters = nullptr);

}  // namespace Tessarin::FontUtils
