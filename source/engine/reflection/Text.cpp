/*
 * Manages the single memory block behind a Text.
 */
#include "engine/reflection/Text.h"

#include <cstring>

namespace engine {

void Text::assign(std::string_view text) {
  auto* at = static_cast<std::size_t*>(::operator new(sizeof(std::size_t) + text.size() + 1));
  *at = text.size();
  auto* characters = reinterpret_cast<char*>(at + 1);
  if (!text.empty()) std::memcpy(characters, text.data(), text.size());
  characters[text.size()] = '\0';
  // The old block goes last, because the given text may lie inside it, and a failed allocation
  // then leaves the Text unchanged.
  if (at_) free();
  at_ = at;
}

std::string Text::join(std::string_view a, std::string_view b) {
  std::string joined;
  joined.reserve(a.size() + b.size());
  return joined.append(a).append(b);
}

void Text::free() { ::operator delete(at_); }

}  // namespace engine
