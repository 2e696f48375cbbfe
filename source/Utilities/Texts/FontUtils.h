#pragma once
#include "engine/canvas/Font.h"

namespace Tessarin::FontUtils {

// Whether the font or its fallbacks have all characters of the text. wrongCharacters receives every missing
// one, in UTF-16, so an emoji counts as two.
bool HasCharacters(const Font& font, std::string_view text, std::u16string* wrongCharacters = nullptr);

}  // namespace Tessarin::FontUtils
