#pragma once

namespace engine {

class Typeface;

// The glyph that the icon of a Look stands for.
struct Icon {
  const Typeface* face = nullptr;
  std::uint32_t id = 0;

  // From the name of a symbol, or from one emoji; none for any other text.
  static std::optional<Icon> find(std::string_view name);
};

}  // namespace engine
