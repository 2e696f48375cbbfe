#pragma once

namespace engine {

struct Image;
class Typeface;

// What the icon of a Look stands for: a glyph, or a picture of our own.
struct Icon {
  const Typeface* face = nullptr;
  std::uint32_t id = 0;
  const Image* picture = nullptr;  // In place of a glyph.

  // From the name of a symbol, from one emoji, or from the key of a picture in the folder of authored data, such as
  // "characters/Mara/Portrait"; none for any other text.
  static std::optional<Icon> find(std::string_view name);
};

}  // namespace engine
