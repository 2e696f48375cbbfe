#include "engine/canvas/Icon.h"

#include "engine/canvas/TextLayout.h"
#include "engine/canvas/Typeface.h"

namespace engine {

std::optional<Icon> Icon::find(std::string_view name) {
  if (const std::uint32_t id = Typeface::symbols().glyphNamed(name)) return Icon{&Typeface::symbols(), id};
  const auto glyphs = TextLayout(name, 1, false).place({0, 0, 100, 100}, {}, 1);
  if (glyphs.empty() || glyphs.front().face != &Typeface::emoji() || glyphs.front().id == 0)
    return std::nullopt;
  return Icon{glyphs.front().face, glyphs.front().id};
}

}  // namespace engine
