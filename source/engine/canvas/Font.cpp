#include "engine/canvas/Font.h"

#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"

template struct reflect::Class<engine::Font, engine::Asset, engine::FontFields>;

namespace engine {

void Font::onEnabled() {
  for (const char16_t unit : toUtf16(characters_))
    if (unit < 0xd800 || unit > 0xdfff) own_.insert(unit);
}

void Font::removeFallback(const Ref<Font>& fallback) {
  if (const auto found = std::ranges::find(fallbacks_, fallback); found != fallbacks_.end())
    fallbacks_.erase(found);
}

}  // namespace engine
