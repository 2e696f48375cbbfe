/*
 * Strips from a text the characters that a font or one of its listed fallbacks has, so what is
 * left is what is missing.
 */
#include "Utilities/Texts/FontUtils.h"

#include "engine/text/Unicode.h"

namespace Tessarin::FontUtils {

bool HasCharacters(const Font& font, std::string_view text, std::u16string* wrongCharacters) {
  std::u16string characters = toUtf16(text);
  std::erase_if(characters, [&](char16_t character) {
    return font.hasCharacter(character) ||
           std::ranges::any_of(font.fallbacks(), [&](const Ref<Font>& fallback) {
             return fallback && fallback->hasCharacter(character);
           });
  });
  // Also written when nothing is missing, which empties the caller's string.
  if (wrongCharacters) *wrongCharacters = characters;
  return characters.empty();
}

}  // namespace Tessarin::FontUtils
