#include "engine/assets/TextAsset.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::TextAsset, engine::Asset>;

namespace engine {

std::string_view TextAsset::text() const {
  constexpr std::string_view mark = "\xef\xbb\xbf";
  std::string_view text = bytes_;
  if (text.starts_with(mark)) text.remove_prefix(mark.size());
  return text;
}

}  // namespace engine
