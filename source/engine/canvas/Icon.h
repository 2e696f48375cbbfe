#pragma once

namespace engine {

struct Image;
class Typeface;

// What the icon of a Look stands for: a glyph of a font, or a picture of ours.
struct Icon {
  const Typeface* face = nullptr;
  std::uint32_t id = 0;
  const Image* picture = nullptr;  // When it is set, it is drawn in place of the glyph.

  // Finds an icon by the name of a symbol, by one emoji, or by the key of a picture in the folder of authored
  // data, such as "characters/Mara/Portrait". Returns nullopt for any other text.
  static std::optional<Icon> find(std::string_view name);
};

}  // namespace engine
