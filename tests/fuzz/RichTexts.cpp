// Texts for labels, which come from the asset server: the first byte is the length of a line.
#include "engine/canvas/RichText.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size == 0) return 0;
  const std::string_view text(reinterpret_cast<const char*>(data) + 1, size - 1);
  const engine::RichText rich(text);
  for (const auto [first, count] : rich.lines(data[0], std::vector(rich.characters().size(), 1.0f)))
    if (count > std::max<std::size_t>(data[0], 1) || first + count > rich.characters().size()) std::abort();
  for (const engine::TextLink& link : rich.links())
    if (link.start > link.firstCharacter || link.firstCharacter >= link.end || link.end > text.size())
      std::abort();
  return 0;
}
