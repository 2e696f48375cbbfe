#include "engine/canvas/Icon.h"

#include "engine/assets/AssetFolder.h"
#include "engine/assets/Image.h"
#include "engine/canvas/TextLayout.h"
#include "engine/canvas/Typeface.h"

namespace engine {
namespace {

// The picture stays in memory, like the fonts.
const Image* findPicture(std::string_view key) {
  static std::map<std::string, std::optional<Image>, std::less<>> pictures;
  auto found = pictures.find(key);
  if (found == pictures.end()) {
    const std::optional<std::string> file = AssetFolder::find(key);
    found = pictures.emplace(key, file ? Image::decode(AssetFolder::read(*file)) : std::nullopt).first;
  }
  return found->second ? &*found->second : nullptr;
}

}  // namespace

std::optional<Icon> Icon::find(std::string_view name) {
  if (name.find('/') != name.npos) {
    const Image* picture = findPicture(name);
    return picture ? std::optional(Icon{.picture = picture}) : std::nullopt;
  }
  if (const std::uint32_t id = Typeface::symbols().glyphNamed(name)) return Icon{&Typeface::symbols(), id};
  const auto glyphs = TextLayout(name, 1, false).place({0, 0, 100, 100}, {}, 1);
  if (glyphs.empty() || glyphs.front().face != &Typeface::emoji() || glyphs.front().id == 0)
    return std::nullopt;
  return Icon{glyphs.front().face, glyphs.front().id};
}

}  // namespace engine
